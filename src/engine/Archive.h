// Many files in one, as they are downloaded: a line for each with its path and size, an empty line, then their bytes.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Archive
{
struct Entry
{
    std::string path;
    uint64_t offset = 0, size = 0; // of its bytes in the archive
};

struct File
{
    std::string path, bytes;
};

std::string Make(const std::vector<File>& files);
std::optional<std::vector<Entry>> List(const std::string& archive); // nothing when the file is none, or incomplete
std::string Read(
    const std::string& file, uint64_t offset, uint64_t size); // part of any file; what it lacks is missing at the end
}
