/*
 * Packs files into one archive and finds them again without unpacking it. Make writes the index
 * and then the joined bytes; List reads only the index and turns the sizes into positions, which
 * Read can then use to fetch one file's bytes.
 */
#include "engine/Archive.h"

#include "base/Text.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

std::string Archive::Make(const std::vector<File>& files)
{
    std::string made;
    for (const File& file : files) made += file.path + "\t" + std::to_string(file.bytes.size()) + "\n";
    made += "\n";
    for (const File& file : files) made += file.bytes;
    return made;
}

std::optional<std::vector<Archive::Entry>> Archive::List(const std::string& archive)
{
    std::ifstream in(archive, std::ios::binary);
    std::vector<Entry> entries;
    std::string line;
    uint64_t offset = 0;
    while (std::getline(in, line) && !line.empty())
    {
        // The last tab is the separator, so a path may contain tabs itself.
        const size_t tab = line.rfind('\t');
        const auto size = tab == std::string::npos ? std::nullopt : ReadLong(line.substr(tab + 1));
        if (!size || *size < 0) return std::nullopt;
        entries.push_back({line.substr(0, tab), offset, uint64_t(*size)});
        offset += uint64_t(*size);
    }
    if (!in) return std::nullopt;
    const uint64_t start = uint64_t(in.tellg());
    std::error_code failure;
    // For sizes 3 and 5 after a 9-byte index, the archive must have exactly 17 bytes; the offsets
    // 0 and 3 then become 9 and 12.
    if (std::filesystem::file_size(archive, failure) != start + offset || failure) return std::nullopt;
    for (Entry& entry : entries) entry.offset += start;
    return entries;
}

std::string Archive::Read(const std::string& file, uint64_t offset, uint64_t size)
{
    std::error_code failure;
    const uint64_t all = std::filesystem::file_size(file, failure);
    if (failure || offset >= all) return "";
    // Compared with what is left, because offset + size could overflow.
    std::string bytes(size_t(std::min(size, all - offset)), 0);
    std::ifstream in(file, std::ios::binary);
    in.seekg(std::streamoff(offset)).read(bytes.data(), std::streamsize(bytes.size()));
    bytes.resize(size_t(in.gcount()));
    return bytes;
}
