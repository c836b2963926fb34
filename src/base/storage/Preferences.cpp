/*
 * Holds the values in one map in memory and writes all of them as a JSON object on another thread.
 * Access goes through Values(), which opens the file at first use, and a change only sets
 * isChanged. Save collects the result of the last write before it starts another, so no two run at
 * once; Finish does the same but waits. This state has no lock, so the functions must not be
 * called from several threads at a time.
 */
#include "base/storage/Preferences.h"

#include "base/Device.h"
#include "base/Json.h"
#include "base/Log.h"
#include "base/OrderedMap.h"
#include "base/storage/Files.h"
#include "base/storage/VitalFile.h"

#include <nlohmann/json.hpp>

#include <chrono>
#include <future>

namespace
{
struct Value
{
    std::string text;
    // Part of the comparison: the text "5" and the number 5 are different values and are written
    // differently.
    bool isNumber = false;
    bool operator==(const Value&) const = default;
};

bool isOpen = false, isChanged = false;
std::string path; // "": kept in memory alone
OrderedMap<std::string, Value> values;
std::future<bool> writing;                     // the last save. The disk may take longer than a frame, so nobody waits for it
std::chrono::steady_clock::time_point nextTry; // after a write that failed

OrderedMap<std::string, Value>& Values()
{
    if (!isOpen) Preferences::Open();
    return values;
}

void Store(std::string_view key, Value value)
{
    const Value* stored = Values().Find(key);
    // Setting the value that is there already causes no write.
    if (stored && *stored == value) return;
    values[key] = std::move(value);
    isChanged = true;
}

void Write()
{
    Json json = Json::object();
    for (const auto& [key, value] : values)
    {
        if (value.isNumber) json[key] = ReadInt(value.text).value_or(0);
        else json[key] = value.text;
    }
    // Cleared before the write starts, so that a change made during it counts for the next one.
    // EndWriting sets it again if the write fails.
    isChanged = false;
    writing = std::async(std::launch::async,
        [path = path, text = json.dump(1, ' ', false, Json::error_handler_t::replace)] { return ReplaceFile(path, text); });
}

void EndWriting()
{
    // get() waits if the write is still going on, and leaves the future invalid, so each result is
    // handled once.
    if (!writing.valid() || writing.get()) return;
    LogError("{0} can't be written; it is tried again", path);
    isChanged = true;
    nextTry = std::chrono::steady_clock::now() + std::chrono::seconds(10);
}
}

void Preferences::Open()
{
    // Before the path changes, so that open changes still go to the file they belong to.
    Finish();
    isOpen = true;
    isChanged = false;
    nextTry = {}; // that failure was another folder's
    values.Clear();
    path = Device::Current().dataFolder;
    if (path.empty()) return;
    path += "/preferences.json";
    std::error_code failure;
    if (!std::filesystem::exists(path, failure)) return;
    const Json json = ReadJson(ReadWholeFile(path).value_or(""));
    if (!json.is_object())
    {
        LogWarning("{0} can't be read; it is put aside, and all preferences start anew", path);
        VitalFile(path).PutAside();
        return;
    }
    for (const auto& [key, value] : json.items())
        values.Add(key, {value.is_string() ? value.get<std::string>() : value.dump(), !value.is_string()});
}

bool Preferences::Has(std::string_view key) { return Values().Contains(key); }

std::optional<std::string> Preferences::Text(std::string_view key)
{
    const Value* value = Values().Find(key);
    return value ? std::optional(value->text) : std::nullopt;
}

std::optional<int32_t> Preferences::Number(std::string_view key)
{
    const Value* value = Values().Find(key);
    return value ? ReadInt(value->text) : std::nullopt;
}

void Preferences::Set(std::string_view key, std::string_view text) { Store(key, {std::string(text), false}); }
void Preferences::SetNumber(std::string_view key, int32_t number) { Store(key, {std::to_string(number), true}); }
// With |=, removing a key that isn't there doesn't forget an earlier change.
void Preferences::Remove(std::string_view key) { isChanged |= Values().Remove(key); }

void Preferences::RemoveAll()
{
    isChanged |= !Values().empty();
    values.Clear();
}

void Preferences::Save()
{
    // A wait of zero seconds only asks whether the write is done; if not, a later call looks
    // again.
    if (path.empty() || (writing.valid() && writing.wait_for(std::chrono::seconds(0)) != std::future_status::ready)) return;
    EndWriting();
    if (isChanged && std::chrono::steady_clock::now() >= nextTry) Write();
}

void Preferences::Finish()
{
    EndWriting();
    if (!isChanged || path.empty()) return;
    // Doesn't heed nextTry, as there may be no later chance.
    Write();
    EndWriting();
}
