// What differs between installations and has no place in the program: addresses, keys, switches. Game, server and tools read
// settings.sample.txt, then settings.txt, which holds one's own values and is never committed. Lines are "name = value"; a value
// may name another setting in braces.
#pragma once

#include <string>
#include <string_view>

namespace Settings
{
std::string Get(std::string_view name, std::string_view otherwise = "");
std::string AsWritten(std::string_view name, std::string_view otherwise = ""); // "{server_url}/game", where Get fills that in
bool IsOn(std::string_view name);                                              // "on", "true" or "1"

std::string UserFolder(); // where the player's own files are, also those of the local server

// These go before what the files say.
void SetFrom(int count, char** arguments); // a program's command line: name=value
void Set(const std::string& name, const std::string& value);
}
