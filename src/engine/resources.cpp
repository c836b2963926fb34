/*
 * Finds content files by path without regard to case, with or without their ending. Open walks the
 * folder once and fills a sorted index; the other functions look only there, so files added later
 * stay unknown until the next Open. Texts are read from disk on each call.
 */
#include "engine/resources.h"

#include "base/log.h"
#include "base/text.h"

#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

namespace fs = std::filesystem;

namespace
{
struct Entry
{
    std::string path; // as stored, below the folder
    std::string file;
};
// A file Scenes/Main.xml stands under both "scenes/main.xml" and "scenes/main".
std::map<std::string, Entry> entries; // by path in lower case, with the ending and without

std::string WithoutEnding(const std::string& path)
{
    // Whichever comes last decides: in "a.b/c" it is the slash, so the dot of the folder is no
    // ending. Of "a/b.c.d" only ".d" goes.
    const size_t dot = path.find_last_of("./");
    return dot == std::string::npos || path[dot] == '/' ? path : path.substr(0, dot);
}
}

void Resources::Open(const std::string& folder)
{
    entries.clear();
    std::error_code failure;
    // With an error code the walk does not throw; a failure ends the loop, and what was found
    // until then stays.
    for (auto entry = fs::recursive_directory_iterator(folder, failure); !failure && entry != fs::recursive_directory_iterator(); entry.increment(failure))
    {
        if (entry->path().filename().string().starts_with('.')) // the packer's own notes
        {
            // Without this the walk would skip the folder's own entry but still go into it.
            if (entry->is_directory()) entry.disable_recursion_pending();
            continue;
        }
        if (!entry->is_regular_file()) continue;
        const std::string path = entry->path().lexically_relative(folder).generic_string();
        const Entry found{WithoutEnding(path), entry->path().string()};
        // The full name wins over a short one already there. The short name goes to whoever comes
        // first, so for a.png and a.xml it depends on the order of the walk which of them "a"
        // means.
        entries.insert_or_assign(ToLower(path), found);
        entries.emplace(ToLower(found.path), found);
    }
    if (failure) LogError("The content folder {0} cannot be read: {1}", folder, failure.message());
}

std::optional<std::string> Resources::File(std::string_view path)
{
    const auto found = entries.find(ToLower(path));
    if (found == entries.end()) return {};
    return found->second.file;
}

std::optional<std::string> Resources::Text(std::string_view path)
{
    const auto file = File(path);
    if (!file) return {};
    std::ifstream stream(*file, std::ios::binary);
    std::ostringstream text;
    text << stream.rdbuf();
    return text.str();
}

std::vector<std::string> Resources::TextsBelow(std::string_view folder)
{
    std::string begin = ToLower(folder);
    // The slash keeps "scenes" from matching "scenes2/main". An empty folder name matches
    // everything.
    if (!begin.empty() && !begin.ends_with('/')) begin += '/';
    std::vector<std::string> paths;
    // Keys with the same beginning lie together in the sorted map, so the walk can stop at the
    // first that differs. Only the key without ending equals the stored path, which keeps a file
    // from being listed twice.
    for (auto entry = entries.lower_bound(begin); entry != entries.end() && entry->first.starts_with(begin); ++entry)
        if (ToLower(entry->second.path) == entry->first) paths.push_back(entry->second.path);
    return paths;
}
