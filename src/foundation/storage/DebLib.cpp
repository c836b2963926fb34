/*
 * Makes and clears folders, and renames, deletes, saves and loads the user's files. The folder
 * functions take whole paths and ignore most errors of the file system, while the single-file
 * functions first check names with `IsWithin` and report failure by their result or in the log.
 * Cached texts are sealed when written and unsealed when read, under the same name.
 */
#include "foundation/storage/DebLib.h"

#include "base/Device.h"
#include "base/Log.h"
#include "base/storage/Cipher.h"
#include "base/storage/Files.h"

#include <algorithm>
#include <stdexcept>

namespace fs = std::filesystem;

namespace DebLib::DebUtil
{
const std::string& persistentDataPath() { return Device::Current().dataFolder; }

std::string CombinePath(const std::vector<std::string>& paths)
{
    fs::path all;
    for (const std::string& path : paths) all /= path;
    return all.string();
}

std::string MakeUri(const std::vector<std::string>& paths)
{
    std::string all;
    for (const std::string& path : paths) all += (all.empty() ? "" : "/") + path;
    if (all.starts_with("file://")) all.erase(0, 7);
    if (!all.starts_with('/')) throw std::invalid_argument("no absolute path: " + all);
    return fs::path(all).lexically_normal().string();
}

namespace
{
// Passing an error code also selects the overloads of `std::filesystem` that report errors through
// it instead of throwing.
std::error_code ignored; // a folder that can't be made or removed shows when its files are used
}

void CreateDirectory(const std::string& path) { fs::create_directories(path, ignored); }
void CreateDirectoryFromFileName(const std::string& path) { CreateDirectory(fs::path(MakeUri({path})).parent_path()); }
void DeleteDirectory(const std::string& path) { fs::remove_all(path, ignored); }

void RemoveEmptyDirectory(const std::string& path)
{
    // The folders are collected first, so that nothing is removed while the iterator still walks
    // through `path`.
    std::vector<fs::path> folders;
    for (const auto& entry : fs::directory_iterator(path, ignored))
        if (entry.is_directory() && !entry.is_symlink()) folders.push_back(entry.path());
    for (const fs::path& folder : folders)
    {
        // Going down first lets a folder that held nothing but empty folders become empty itself
        // and go too. `path` itself stays.
        RemoveEmptyDirectory(folder);
        fs::remove(folder, ignored); // only when nothing is in it
    }
}

void RemoveFile(const std::string& path)
{
    const fs::path file = MakeUri({path});
    // A plain file standing where the folder should be would keep the folder from being made.
    if (fs::is_regular_file(file.parent_path(), ignored)) fs::remove(file.parent_path(), ignored);
    CreateDirectoryFromFileName(file);
    // `remove_all` clears the name whether a file or a whole folder has it.
    DeleteDirectory(file);
}
}

bool FileExtension::IsWithin(const std::string& name)
{
    const fs::path path = name;
    // Whole parts of the path are compared: "a..b" passes, but "a/../b" is refused although it
    // would lead back inside.
    if (!name.empty() && path.is_relative() && std::find(path.begin(), path.end(), "..") == path.end()) return true;
    LogWarning("\"{0}\" is no name of a file in its folder; nothing is done", name);
    return false;
}

namespace
{
std::string CacheFile(const std::string& name) { return DebLib::DebUtil::persistentDataPath() + "/" + name + ".bytes"; }
constexpr char CachedText[] = "text";
}

bool FileExtension::FileRename(const std::string& path, const std::string& fname, const std::string& cname)
{
    std::error_code failure;
    // The new name must be free, since a rename can silently replace an existing file.
    if (!IsWithin(fname) || !IsWithin(cname) || fs::exists(fs::path(path) / cname, failure)) return false;
    fs::rename(fs::path(path) / fname, fs::path(path) / cname, failure);
    return !failure;
}

bool FileExtension::FileDelete(const std::string& path, const std::string& fname)
{
    std::error_code failure;
    // The check for a regular file keeps an empty folder of that name from being removed.
    return IsWithin(fname) && fs::is_regular_file(fs::path(path) / fname, failure) && fs::remove(fs::path(path) / fname, failure);
}

void FileExtension::Save_To_Binary(const std::string& name, const std::string& data)
{
    // An empty text returns before any writing, so an earlier file of that name stays and can
    // still be loaded.
    if (data.empty() || !IsWithin(name)) return;
    if (!ReplaceFile(CacheFile(name), Seal(CachedText, data))) LogError("{0} can't be written", CacheFile(name));
}

bool FileExtension::Load_To_Binary(const std::string& name, std::string& data)
{
    // A refused name ends the same way as a file that can't be read: false, with `data` untouched.
    const std::optional<std::string> bytes = IsWithin(name) ? ReadWholeFile(CacheFile(name)) : std::nullopt;
    if (!bytes) return false;
    std::optional<std::string> text = Unseal(CachedText, *bytes);
    if (!text) LogWarning("{0} is damaged and counts as absent", CacheFile(name));
    else data = *std::move(text);
    return text.has_value();
}

MD5Hash& MD5Hash::GetInstance()
{
    static MD5Hash instance;
    return instance;
}

std::string MD5Hash::GetHashCode(const std::string& path) const
{
    const std::optional<std::string> bytes = ReadWholeFile(path);
    return bytes ? GetHashCodeInMemory(*bytes) : "";
}

std::string MD5Hash::GetHashCodeInMemory(std::string_view bData) const
{
    // `ToHex` gives lower-case letters; the loop raises them and leaves the digits 0 to 9 alone,
    // as they sort before 'a'.
    std::string digits = ToHex(Md5(bData));
    for (char& digit : digits)
        if (digit >= 'a') digit = char(digit - 'a' + 'A');
    return digits;
}
