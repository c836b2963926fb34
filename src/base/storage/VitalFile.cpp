/*
 * Keeps a JSON file and a second copy of it, so that damage to one doesn't lose the content. Write
 * replaces the main file each time and the copy only when that has reached a given age. Read takes
 * the first of the two that is an object and passes isGood, and mends the main file from the copy.
 * Damaged files are renamed, not deleted.
 */
#include "base/storage/VitalFile.h"

#include "base/Log.h"
#include "base/storage/Files.h"

#include <nlohmann/json.hpp>

namespace fs = std::filesystem;

namespace
{
bool IsThere(const fs::path& path)
{
    std::error_code failure;
    return fs::exists(path, failure);
}

void KeepAsDamaged(const fs::path& path)
{
    std::string aside = path.string() + ".damaged";
    // Finds a free name, so earlier ones stay: ".damaged", then ".damaged-2", ".damaged-3".
    for (int number = 2; IsThere(aside); number++) aside = Format("{0}.damaged-{1}", path.string(), number);
    std::error_code failure;
    fs::rename(path, aside, failure);
}

bool IsYounger(const fs::path& path, int seconds)
{
    std::error_code failure;
    const auto written = fs::last_write_time(path, failure);
    // A missing copy counts as old and is written at once. Through abs, so does one dated far in
    // the future, after the clock was set back.
    return !failure && std::chrono::abs(fs::file_time_type::clock::now() - written) < std::chrono::seconds(seconds);
}
}

Json VitalFile::Read(const std::function<bool(const Json&)>& isGood) const
{
    for (const fs::path& path : {path_, Copy()})
    {
        const std::string text = ReadWholeFile(path).value_or("");
        Json json = ReadJson(text);
        if (!json.is_object() || !isGood(json)) continue;
        if (path == path_) return json;
        LogWarning("{0} is damaged or gone; its last good copy is taken", path_.string());
        // Moved away first, or the next line would overwrite the damaged content. If the file is
        // gone, the rename fails without harm.
        KeepAsDamaged(path_);
        ReplaceFile(path_, text);
        return json;
    }
    if (Exists()) LogError("{0} is damaged, and there is no good copy of it", path_.string());
    return {};
}

bool VitalFile::Exists() const { return IsThere(path_) || IsThere(Copy()); }

void VitalFile::PutAside() const
{
    // The copy goes first: if the program ended in between with only the copy left, the next Read
    // would bring it back.
    KeepAsDamaged(Copy());
    KeepAsDamaged(path_);
}

bool VitalFile::Write(std::string_view text, int copySeconds) const
{
    if (!ReplaceFile(path_, text)) return false;
    // The main file is in place by now, so a failing copy doesn't make the write fail.
    if (!IsYounger(Copy(), copySeconds) && !ReplaceFileOnDisk(Copy(), text))
        LogWarning("{0} can't be written; the next change tries again", Copy().string());
    return true;
}

void VitalFile::Remove() const
{
    std::error_code failure;
    // The copy first, for the same reason as in PutAside.
    fs::remove(Copy(), failure);
    fs::remove(path_, failure);
}
