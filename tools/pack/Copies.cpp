// What the game reads as people write it.
#include "tools/pack/Steps.h"

#include <vector>

namespace fs = std::filesystem;

namespace
{
// Where the step for figures puts templates of its own.
bool IsMade(const fs::path& file)
{
    const std::string path = file.generic_string();
    return path.starts_with("1_Character/") || path.starts_with("2_UI/heroinfo/") || path.starts_with("3_FX/");
}
}

void PackCopies(const Folders& folders)
{
    for (const char* name : {"looks.xml", "GameEnvData.json", "Prefabs", "Scenes", "effects", "clips", "pages"})
    {
        const fs::path from = folders.content / name, to = folders.packed / name;
        const Due due(folders, std::string("copies-") + name, {from});
        if (!due) continue;
        std::error_code failure;
        std::vector<fs::path> gone; // from the content, and so from the game
        for (auto entry = fs::recursive_directory_iterator(to, failure); !failure && entry != fs::recursive_directory_iterator();
             entry.increment(failure))
            if (const fs::path file = entry->path().lexically_relative(to);
                entry->is_regular_file() && !fs::exists(from / file) && !IsMade(file))
                gone.push_back(entry->path());
        for (const fs::path& file : gone) fs::remove(file, failure);
        fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::overwrite_existing, failure);
    }
}
