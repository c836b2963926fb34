/*
 * Reads a whole file into memory, and replaces one by writing a neighbour and renaming it over the
 * old.
 */
#include "base/files.h"

#include <fstream>

std::optional<std::string> ReadWholeFile(const std::filesystem::path& path)
{
    std::error_code failure;
    const auto size = std::filesystem::file_size(path, failure);
    std::ifstream file(path, std::ios::binary);
    if (failure || !file) return std::nullopt;
    std::string bytes(size, '\0');
    file.read(bytes.data(), std::streamsize(size));
    // The file may have shrunk since its size was asked; only what was read is kept.
    bytes.resize(size_t(file.gcount()));
    return bytes;
}

bool ReplaceFile(const std::filesystem::path& path, std::string_view bytes)
{
    std::error_code failure;
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path(), failure);
    std::filesystem::path beside = path;
    beside += ".new";
    std::ofstream file(beside, std::ios::binary | std::ios::trunc);
    file.write(bytes.data(), std::streamsize(bytes.size()));
    // Closing writes out what is still buffered, so a full disk shows before the rename.
    file.close();
    if (!file) return false;
    std::filesystem::rename(beside, path, failure); // the one step that others can see
    return !failure;
}
