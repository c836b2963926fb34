/*
 * Keeps one sorted index of the content, filled from a folder by Open and from archives by
 * Include, and looks up paths in it. Keys are in lower case, while each entry keeps its own
 * spelling and tells whether to read a loose file or a part of an archive. The first entry for a
 * key wins, and Open empties the index, so the folder has to be opened before archives are
 * included.
 */
#include "engine/Resources.h"

#include "base/Log.h"
#include "base/Text.h"
#include "engine/Archive.h"

#include <algorithm>
#include <filesystem>
#include <map>

namespace fs = std::filesystem;

namespace
{
struct Found
{
    std::string path; // as it is written, with its ending
    // The loose file itself, or the archive that holds the part.
    std::string file;
    std::optional<Archive::Entry> part{}; // of an archive
};
std::map<std::string, Found, std::less<>> files; // by path in lower case, with ending

bool IsText(std::string_view path)
{
    // The endings are compared with the lower-case key, so ".TXT" counts as well.
    for (std::string_view ending : {".txt", ".xml", ".json", ".tsv"})
        if (path.ends_with(ending)) return true;
    return false;
}

const Found* Find(std::string_view path)
{
    const std::string key = ToLower(path);
    // Without its ending, a path is the beginning of the file's: the file follows it in the order of the map.
    for (auto found = files.lower_bound(key); found != files.end() && found->first.starts_with(key); ++found)
    {
        const std::string_view rest = std::string_view(found->first).substr(key.size());
        // "atlas/items" passes over "atlas/items-old.png", which sorts first, and takes
        // "atlas/items.png". With a .tsv beside it, the .png still comes first.
        if (rest.empty() || (rest[0] == '.' && rest.find('/') == std::string_view::npos)) return &found->second;
    }
    return nullptr;
}
}

void Resources::Open(const std::string& folder)
{
    files.clear();
    std::error_code error;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder, error))
    {
        const std::string path = entry.path().lexically_relative(folder).generic_string();
        const bool isOfPacker = path.starts_with('.') || path.find("/.") != std::string::npos; // the packer's notes for itself
        if (isOfPacker || !entry.is_regular_file(error)) continue;
        const auto [found, isNew] = files.try_emplace(ToLower(path), Found{path, entry.path().string()});
        if (!isNew) LogError("{0} and {1} differ only in case: the first is used", found->second.path, path);
    }
    if (error) LogError("no content in {0}: {1}", folder, error.message());
}

bool Resources::Include(const std::string& archive)
{
    const auto entries = Archive::List(archive);
    if (!entries) return false;
    for (const Archive::Entry& entry : *entries) files.try_emplace(ToLower(entry.path), Found{entry.path, archive, entry});
    return true;
}

void Resources::Exclude(const std::string& archive)
{
    // `archive` must be spelled as it was for Include; loose files have no part and stay.
    std::erase_if(files, [&](const auto& entry) { return entry.second.part && entry.second.file == archive; });
}

bool Resources::Exists(std::string_view path) { return Find(path) != nullptr; }

std::optional<std::string> Resources::File(std::string_view path)
{
    const Found* found = Find(path);
    return found && !found->part ? std::optional(found->file) : std::nullopt;
}

std::optional<std::string> Resources::Text(std::string_view path)
{
    const Found* found = Find(path);
    if (!found) return std::nullopt;
    return found->part ? Archive::Read(found->file, found->part->offset, found->part->size)
                       : Archive::Read(found->file, 0, UINT64_MAX);
}

std::vector<std::string> Resources::TextsBelow(std::string_view folder)
{
    std::string beginning = ToLower(folder);
    // The slash keeps "Clips" from also listing "Clips2/"; an empty name lists the texts of all
    // folders.
    if (!beginning.empty() && !beginning.ends_with('/')) beginning += '/';
    std::vector<std::string> paths;
    // The keys give the order, the entries the spelling. Two texts that differ only in their
    // ending give the same path twice.
    for (auto found = files.lower_bound(beginning); found != files.end() && found->first.starts_with(beginning); ++found)
        if (IsText(found->first)) paths.push_back(found->second.path.substr(0, found->second.path.rfind('.')));
    return paths;
}
