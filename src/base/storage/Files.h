// Whole files. A file is replaced completely or not at all, also when the program is killed in the middle of it.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

std::optional<std::string> ReadWholeFile(const std::filesystem::path& path);       // nothing when it can't be read
bool ReplaceFile(const std::filesystem::path& path, std::string_view bytes);       // makes its folder; false leaves the old file
bool ReplaceFileOnDisk(const std::filesystem::path& path, std::string_view bytes); // and waits until a power cut can't undo it
bool AppendToFile(const std::filesystem::path& path, std::string_view bytes);      // makes the file and its folder

// Makes the folder this program's own until it ends. std::runtime_error, with a sentence for the player, when another one has it
// or nothing can be saved in it.
void ClaimFolder(const std::filesystem::path& folder);

// Content with its kind, length and check sum in front, so that a damaged file or one of another kind is recognised.
std::string Seal(std::string_view kind, std::string_view content);
std::optional<std::string> Unseal(std::string_view kind, std::string_view bytes);
