// Whole files. A file is replaced completely or not at all, also when the program ends in the middle of it.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

std::optional<std::string> ReadWholeFile(const std::filesystem::path& path); // nothing when it can't be read
bool ReplaceFile(const std::filesystem::path& path, std::string_view bytes); // makes its folder; false leaves the old file
