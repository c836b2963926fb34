// Copies the files that the game reads as people write them.
#include "tools/pack/FigureTemplates.h"
#include "tools/pack/Steps.h"

namespace fs = std::filesystem;

void PackCopies(const Folders& folders)
{
    for (const char* name : {"looks.xml", "GameEnvData.json", "Prefabs", "Scenes", "effects", "clips", "pages"})
    {
        const fs::path from = folders.content / name, to = folders.packed / name;
        const Due due(folders, std::string("copies-") + name, {from});
        if (!due) continue;
        RemoveGone(to, [&](const std::string& file) { return fs::exists(from / file) || FigureTemplates::IsOne(file); });
        using enum fs::copy_options; // links are the locks of editors
        if (fs::exists(from)) fs::copy(from, to, recursive | overwrite_existing | skip_symlinks);
    }
}
