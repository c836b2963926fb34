// The small values that the game keeps on the device between runs. A value is a text or a whole number.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Preferences
{
// Reads "preferences.json" in the device's data folder. A damaged file counts as none, and is kept beside the new one.
// Done by itself before the first use.
void Open();

bool Has(std::string_view key);
std::optional<std::string> Text(std::string_view key); // a number as its digits
std::optional<int32_t> Number(std::string_view key);
void Set(std::string_view key, std::string_view text);
void SetNumber(std::string_view key, int32_t number);
void Remove(std::string_view key);
void RemoveAll();

// Writes what has changed, while the program goes on. The engine calls this after every frame; nobody else has to.
void Save();
void Finish(); // the same, and waits for it: before the program pauses or ends
}
