// Pictures: each file of content/pictures/ is an atlas, each of its lines a sprite with its size and its recipe (Painting.h).
// Emoji that screens use directly ("emoji/🪙") become an atlas of their own.
#include "base/Text.h"
#include "engine/drawing/Looks.h"
#include "engine/sprites/Emoji.h"
#include "tools/content/Authored.h"
#include "tools/pack/Atlas.h"
#include "tools/pack/Drawings.h"
#include "tools/pack/Painting.h"

#include <algorithm>
#include <set>

namespace fs = std::filesystem;

namespace
{
// Opaque squares of 16 pixels in two strong colours, so that a replaced picture is noticed on a
// screen while still having the expected size.
Pixels Placeholder(int width, int height)
{
    Pixels made(width, height);
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) made.At(x, y) = (x / 16 + y / 16) % 2 ? 0xffff00ff : 0xff000000;
    return made;
}

// One mistake in one layer replaces the whole picture, even if the other layers could be painted.
// The complaint also keeps the caller's Due from storing its note, so the atlas is packed again
// next time until the recipe is right.
void AddPicture(AtlasMaker& atlas, const Painting& painting, const std::string& name, std::string_view recipe, Vector2 size,
    const Place& place, Complaints& complaints)
{
    const int width = int(size.x), height = int(size.y);
    std::string wrong;
    Pixels picture = painting.Paint(recipe, width, height, wrong);
    if (!wrong.empty())
    {
        complaints.Add(place, "the picture {0} cannot be painted and is replaced:{1}", name, wrong);
        picture = Placeholder(width, height);
    }
    atlas.Add(name, std::move(picture));
}

void PackEmoji(const Folders& folders, const Drawings& drawings)
{
    // Holds each emoji once, with the first place that uses it, to which a complaint will point.
    std::map<std::string, Place> used;
    for (const fs::path& screens : {folders.content / "looks.xml", folders.content / "Prefabs", folders.content / "Scenes"})
    {
        const auto read = [&](const fs::path& file) {
            const std::string text = ReadFile(file);
            for (size_t at = text.find("emoji/"); at != std::string::npos; at = text.find("emoji/", at + 1))
            {
                const size_t begin = at + 6, end = text.find_first_of("\", ", begin);
                if (end != std::string::npos)
                    used.try_emplace(text.substr(begin, end - begin),
                        Place{file.string(), int(std::count(text.begin(), text.begin() + long(at), '\n')) + 1, ""});
            }
        };
        if (fs::is_regular_file(screens)) read(screens);
        else if (fs::is_directory(screens))
            for (const auto& entry : fs::recursive_directory_iterator(screens))
                if (entry.is_regular_file()) read(entry.path());
    }
    AtlasMaker atlas;
    for (const auto& [emoji, place] : used)
    {
        Pixels picture = PaintEmoji(drawings.Emoji(emoji));
        if (picture.IsEmpty())
            folders.complaints->Add(place, "{0} is not drawn yet; content/drawings/icons.txt has the others", emoji);
        else atlas.Add(emoji, std::move(picture));
    }
    atlas.Write(folders, "emoji");
}

// Atlases go with their file. What was noted of them goes first, or a file that comes back as it was would not be due.
void RemoveGoneAtlases(const Folders& folders)
{
    // The emoji and the figures have no table in content/pictures/, so they are kept by name;
    // otherwise this step would delete what others have packed.
    const auto stays = [&](const std::string& atlas) {
        const bool isOfOtherStep = atlas == "emoji" || atlas == "Figures" || atlas.ends_with("_figures");
        return isOfOtherStep || fs::exists(folders.content / "pictures" / (atlas + ".tsv"));
    };
    RemoveGone(folders.packed / ".sources",
        [&](const std::string& note) { return !note.starts_with("atlas-") || stays(note.substr(6)); });
    // The name ends at whichever comes first: "cards/coin.png" is cut at the slash and "cards.tsv"
    // at its ending, and both give "cards". A search that finds nothing gives npos, which loses
    // the comparison.
    RemoveGone(folders.packed / "Atlas", // "NAME.tsv" and "NAME/picture.png"
        [&](const std::string& file) { return stays(file.substr(0, std::min(file.find('/'), file.rfind(".tsv")))); });
}
}

void PackPictures(const Folders& folders)
{
    const fs::path drawings = folders.content / "pictures", looks = folders.content / "looks.xml";
    // Looks come first, because painting asks them for colours, shapes and ink.
    Looks::Read(ReadFile(looks), looks.string());
    Drawings drawn(folders);
    drawn.ReadFolder(drawings / "drawn");
    const Painting painting(drawings, folders.packed / "Atlas", drawn);

    // `screens` copies the shared sources before the SVG files join them below, so a change to an
    // SVG file does not make the emoji due.
    std::vector<fs::path> shared{looks, drawings / "drawn", folders.content / "drawings"}, screens = shared;
    screens.insert(screens.end(), {folders.content / "Prefabs", folders.content / "Scenes"});
    // `due` lives as long as this statement, so its note is stored once PackEmoji has returned.
    if (const Due due(folders, "emoji", screens); due) PackEmoji(folders, drawn);
    if (!fs::is_directory(drawings)) return;
    RemoveGoneAtlases(folders);

    // A recipe may name an SVG file from whichever folder, so they count as sources of all the
    // atlases.
    for (const auto& entry : fs::recursive_directory_iterator(drawings))
        if (entry.path().extension() == ".svg") shared.push_back(entry.path());
    for (const auto& entry : fs::directory_iterator(drawings))
    {
        if (entry.path().extension() != ".tsv") continue;
        const std::string name = entry.path().stem().string();
        std::vector<fs::path> sources = shared;
        sources.push_back(entry.path());
        const std::string recipes = ReadFile(entry.path());
        // A changed skeleton makes just those atlases due whose recipes show figures.
        if (Painting::ShowsFigures(recipes))
            for (const char* source : {"figures.tsv", "skeletons"}) sources.push_back(folders.content / source);
        // Declared in the loop's body, it outlives atlas.Write below and stores its note at the
        // end of the round.
        const Due due(folders, "atlas-" + name, sources);
        if (!due) continue;

        AtlasMaker atlas;
        const TabbedFile file = ReadTabbedFile(entry.path(), *folders.complaints);
        for (const TabbedFile::Line& line : file.lines)
        {
            const Place place{file.name, line.number, ""};
            Vector2 size;
            // The size is checked before AddPicture cuts off its fraction: 0.5 would become a
            // picture of no pixels.
            if (line.cells.size() < 3 || !ReadValue(line.cells[1], size) || size.x < 1 || size.y < 1 || size.x > 2048 ||
                size.y > 2048)
            {
                folders.complaints->Add(
                    place, "a picture has a name, a size (\"128\" or \"150 214\") and a recipe; this one is left out");
                continue;
            }
            AddPicture(atlas, painting, line.cells[0], line.cells[2], size, place, *folders.complaints);
        }
        atlas.Write(folders, name);
    }
}
