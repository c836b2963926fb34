// What the game reads as people write it.
#include "tools/pack/steps.h"

#include <set>

namespace fs = std::filesystem;

void PackCopies(const Folders& folders)
{
    for (const char* name : {"looks.xml", "Prefabs", "Scenes", "effects", "clips"})
    {
        const fs::path from = folders.content / name, to = folders.packed / name;
        if (!HasChanged(folders, std::string("copies-") + name, {from})) continue;
        std::error_code failure;
        fs::remove_all(to, failure); // what is gone from the content is gone from the game
        fs::copy(from, to, fs::copy_options::recursive, failure);
    }
}
