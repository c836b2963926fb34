#include "base/storage/Files.h"

#include "base/Text.h"
#include "base/storage/Cipher.h"

#include <fcntl.h>
#include <unistd.h>

#include <fstream>

std::optional<std::string> ReadWholeFile(const std::filesystem::path& path)
{
    std::error_code failure;
    const auto size = std::filesystem::file_size(path, failure);
    std::ifstream file(path, std::ios::binary);
    if (failure || !file) return std::nullopt;
    std::string bytes(size, '\0');
    file.read(bytes.data(), std::streamsize(size));
    bytes.resize(size_t(file.gcount()));
    return bytes;
}

namespace
{
// Doesn't wait for the disk, which can take longer than a frame: the system writes a replaced file by itself, in the right order.
bool WriteAll(const std::filesystem::path& path, std::string_view bytes, int way)
{
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | way, 0600);
    if (file < 0) return false;
    while (!bytes.empty())
    {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) break;
        bytes.remove_prefix(size_t(written));
    }
    return close(file) == 0 && bytes.empty();
}

void MakeFolder(const std::filesystem::path& path)
{
    std::error_code failure;
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path(), failure);
}
}

bool AppendToFile(const std::filesystem::path& path, std::string_view bytes)
{
    MakeFolder(path);
    return WriteAll(path, bytes, O_APPEND);
}

bool ReplaceFile(const std::filesystem::path& path, std::string_view bytes)
{
    MakeFolder(path);
    std::error_code failure;
    std::filesystem::path beside = path;
    beside += ".new";
    if (WriteAll(beside, bytes, O_TRUNC)) std::filesystem::rename(beside, path, failure); // the one step that others can see
    else failure = std::make_error_code(std::errc::io_error);
    std::error_code ignored;
    if (failure) std::filesystem::remove(beside, ignored);
    return !failure;
}

std::string Seal(std::string_view kind, std::string_view content)
{
    return Format("{0} {1} {2}\n", kind, content.size(), ToHex(Md5(content))) + std::string(content);
}

std::optional<std::string> Unseal(std::string_view kind, std::string_view bytes)
{
    const size_t end = bytes.find('\n');
    if (end == std::string_view::npos) return std::nullopt;
    std::string content(bytes.substr(end + 1));
    if (Seal(kind, content).compare(0, end + 1, bytes.substr(0, end + 1)) != 0) return std::nullopt;
    return content;
}
