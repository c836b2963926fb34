/*
 * Reads, appends to and replaces whole files, claims a folder for one process, and puts a
 * checkable first line before content. All writing goes through WriteAll. A replacement is written
 * to a neighbour ending in ".new" and then renamed over the old file, so a reader finds either the
 * old content or the new. Failures come back as false or an empty optional, except in ClaimFolder,
 * which throws.
 */
#include "base/storage/Files.h"

#include "base/Text.h"
#include "base/storage/Cipher.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstring>
#include <fstream>

std::optional<std::string> ReadWholeFile(const std::filesystem::path& path)
{
    // Opened at its end, so that tellg gives the size. A folder can be opened like a file on
    // Linux, hence the second test.
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file || std::filesystem::is_directory(path)) return std::nullopt;
    std::string bytes(size_t(file.tellg()), '\0'); // of the open file: a new one may take its place meanwhile
    file.seekg(0).read(bytes.data(), std::streamsize(bytes.size()));
    // Fewer bytes may have come than the size promised, if the file was shortened meanwhile.
    bytes.resize(size_t(file.gcount()));
    return bytes;
}

namespace
{
// Waits for the disk, which can take longer than a frame, only when `way` says so.
bool WriteAll(const std::filesystem::path& path, std::string_view bytes, int way)
{
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC | way, 0600);
    if (file < 0) return false;
    while (!bytes.empty())
    {
        // One call may take only a part, so the loop goes on with the rest; a signal before the
        // first byte only means trying again.
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) break;
        bytes.remove_prefix(size_t(written));
    }
    return close(file) == 0 && bytes.empty();
}

void MakeFolder(const std::filesystem::path& path)
{
    // Not reported, since opening the file in a missing folder fails by itself.
    std::error_code failure;
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path(), failure);
}

bool Replace(const std::filesystem::path& path, std::string_view bytes, int way)
{
    MakeFolder(path);
    std::error_code failure;
    // In the same folder, because a rename can't cross file systems. O_TRUNC clears what a killed
    // run may have left there.
    std::filesystem::path beside = path;
    beside += ".new";
    if (WriteAll(beside, bytes, O_TRUNC | way))
        std::filesystem::rename(beside, path, failure); // the one step that others can see
    else failure = std::make_error_code(std::errc::io_error);
    std::error_code ignored;
    if (failure) std::filesystem::remove(beside, ignored);
    return !failure;
}
}

bool AppendToFile(const std::filesystem::path& path, std::string_view bytes)
{
    MakeFolder(path);
    return WriteAll(path, bytes, O_APPEND);
}

bool ReplaceFile(const std::filesystem::path& path, std::string_view bytes) { return Replace(path, bytes, 0); }

bool ReplaceFileOnDisk(const std::filesystem::path& path, std::string_view bytes)
{
    if (!Replace(path, bytes, O_SYNC)) return false;
    // O_SYNC covers the content, but the rename changes the folder, which needs its own fsync. The
    // path is made absolute because a bare file name has no parent path.
    const int folder = open(std::filesystem::absolute(path).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return false;
    fsync(folder); // its new name
    close(folder);
    return true;
}

void ClaimFolder(const std::filesystem::path& folder)
{
    const auto refuse = [&] {
        // Taken first, before other calls can change errno.
        const std::string reason = std::strerror(errno);
        throw std::runtime_error(Format("nothing can be saved in {0} ({1})", folder.string(), reason));
    };
    std::error_code failure;
    std::filesystem::create_directories(folder, failure);
    // Handed over in errno, where refuse() looks for the reason.
    errno = failure.value();
    // The lock belongs to the open descriptor and ends with the process, also when it is killed. A
    // ".lock" file left behind therefore blocks nobody.
    const int lock = failure ? -1 : open((folder / ".lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600); // stays open
    if (lock < 0) refuse();
    if (flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw std::runtime_error(Format("it is running already, with {0}", folder.string()));

    constexpr size_t RoomForSaves = 256 << 10;
    // A trial write of 262144 bytes shows a full disk or a folder without write access now, not at
    // the first save.
    const bool hasRoom = WriteAll(folder / ".room", std::string(RoomForSaves, ' '), O_TRUNC);
    const int reason = errno;
    std::filesystem::remove(folder / ".room", failure);
    errno = reason;
    if (!hasRoom) refuse();
}

std::string Seal(std::string_view kind, std::string_view content)
{
    // Seal("map", "abc") gives "map 3 900150983cd24fb0d6963f7d28e17f72", a line break and "abc".
    // The kind must hold no line break, as Unseal cuts at the first one.
    return Format("{0} {1} {2}\n", kind, content.size(), ToHex(Md5(content))) + std::string(content);
}

std::optional<std::string> Unseal(std::string_view kind, std::string_view bytes)
{
    const size_t end = bytes.find('\n');
    if (end == std::string_view::npos) return std::nullopt;
    std::string content(bytes.substr(end + 1));
    // Builds the first line anew from the content found and compares it whole, so another kind,
    // length or sum gives nothing.
    if (Seal(kind, content).compare(0, end + 1, bytes.substr(0, end + 1)) != 0) return std::nullopt;
    return content;
}
