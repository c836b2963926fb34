// Content bundles for games that download theirs, with the list and the date by which those see what is new. A bundle holds a
// folder; where that has folders in it, each file is a bundle of its own. Sounds stay with the app, since there is music before
// the first download has ended.
#include "tools/pack/Steps.h"

#include "base/DateTime.h"
#include "base/Text.h"
#include "base/storage/Cipher.h"
#include "engine/Archive.h"

#include <algorithm>
#include <map>
#include <set>

namespace fs = std::filesystem;

namespace
{
constexpr char Platform[] = "Android"; // also the name of the bundle that lists all others

struct Bundle
{
    std::vector<Archive::File> files;
    std::set<std::string> needed;
};
using Bundles = std::map<std::string, Bundle>; // by name, in lower case

std::string WithoutEnding(const fs::path& path) { return (path.parent_path() / path.stem()).generic_string(); }

bool HasFolders(const fs::path& folder)
{
    return std::any_of(fs::directory_iterator(folder), {}, [](const fs::directory_entry& entry) { return entry.is_directory(); });
}

void Collect(const fs::path& packed, const char* folder, Bundles& bundles)
{
    for (const auto& entry : fs::recursive_directory_iterator(packed / folder))
    {
        if (!entry.is_regular_file()) continue;
        const fs::path path = entry.path().lexically_relative(packed);
        const bool isAlone = std::string_view(folder) != "Atlas" && HasFolders(entry.path().parent_path());
        const std::string name = std::string_view(folder) == "Atlas" ? folder
            : isAlone                                                ? WithoutEnding(path)
                                                                     : path.parent_path().generic_string();
        bundles[ToLower(name)].files.push_back({path.generic_string(), ReadFile(entry.path())});
    }
}

// Whatever looks like the path of something in another bundle, or like a sprite's, makes that one needed.
void FindNeeds(Bundles& bundles)
{
    std::map<std::string, std::string, std::less<>> owners; // of resource paths and atlases
    for (const auto& [name, bundle] : bundles)
        for (const Archive::File& file : bundle.files)
        {
            const std::string path = ToLower(WithoutEnding(file.path));
            owners[path] = name;
            if (name == "atlas") owners[path.substr(0, path.find_first_of("_/", 6)).substr(6)] = name;
        }
    for (auto& [name, bundle] : bundles)
        for (const Archive::File& file : bundle.files)
        {
            if (file.path.ends_with(".png")) continue;
            const std::string text = ToLower(file.bytes);
            for (size_t slash = text.find('/'); slash != std::string::npos; slash = text.find('/', slash + 1))
            {
                constexpr char around[] = " \t\n\"'=,;|";
                const size_t start = text.find_last_of(around, slash) + 1, end = text.find_first_of(around, slash);
                for (const std::string& wanted : {text.substr(start, end - start), text.substr(start, slash - start)})
                    if (const auto owner = owners.find(wanted); owner != owners.end() && owner->second != name)
                        bundle.needed.insert(owner->second);
            }
        }
}

std::set<std::string> AllNeeded(const Bundles& bundles, const std::string& name)
{
    std::set<std::string> all;
    std::vector<std::string> open{name};
    while (!open.empty())
    {
        const std::string next = open.back();
        open.pop_back();
        for (const std::string& needed : bundles.at(next).needed)
            if (all.insert(needed).second) open.push_back(needed);
    }
    all.erase(name);
    return all;
}

std::string Joined(const auto& names)
{
    std::string all;
    for (const std::string& name : names) all += (all.empty() ? "" : ",") + name;
    return all;
}
}

void PackBundles(const Folders& folders)
{
    constexpr const char* parts[] = {"Atlas", "Prefabs", "Skeletons", "clips", "effects"};
    std::vector<fs::path> sources;
    for (const char* part : parts)
        if (fs::is_directory(folders.packed / part)) sources.push_back(folders.packed / part);
    const Due due(folders, "bundles", sources);
    if (!due) return;

    Bundles bundles;
    for (const fs::path& source : sources) Collect(folders.packed, source.filename().c_str(), bundles);
    FindNeeds(bundles);
    std::string manifest;
    for (const auto& [name, bundle] : bundles) manifest += name + "\t" + Joined(AllNeeded(bundles, name)) + "\n";
    bundles[Platform].files = {{"manifest.txt", manifest}};

    const fs::path root = folders.packed / "bundles" / Platform;
    fs::remove_all(root / "prefabs"); // else bundles would stay that the content no longer has
    std::string list;
    for (auto& [name, bundle] : bundles)
    {
        std::sort(bundle.files.begin(), bundle.files.end(), [](const auto& a, const auto& b) { return a.path < b.path; });
        const std::string bytes = Archive::Make(bundle.files), hash = ToHex(Md5(bytes));
        std::vector<std::string> assets;
        for (const Archive::File& file : bundle.files) assets.push_back(fs::path(file.path).stem().string());
        WriteFile(root / name, bytes);
        list += Format("{0}#{1}#{2}#{3}#{1}#\n", name, hash, bytes.size(), Joined(assets));
    }
    const fs::path newest = root / "PatchInfo/PatchList.txt";
    if (ReadFile(newest) != list) WriteFile(root / "PatchInfo/PatchDate.txt", Clock::UtcNow().Text("MM/dd/yy HH:mm:ss") + "\n");
    WriteFile(newest, list); // last: while this one is old, both are written again
}
