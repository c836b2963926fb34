// Heroes and monsters: each row of content/figures.tsv becomes a skeleton, and for every name that the hero table has for it
// a picture or a template.
#include "base/text.h"
#include "engine/drawing/looks.h"
#include "engine/resources.h"
#include "tools/content/authored.h"
#include "tools/pack/atlas.h"
#include "tools/pack/dress.h"
#include "tools/pack/portrait.h"
#include "tools/pack/steps.h"

#include <set>

namespace fs = std::filesystem;

namespace
{
constexpr int CardSide = 160, LargeSide = 300, RewardSide = 128;

struct Figure
{
    FigureRow row;
    std::shared_ptr<const SkeletonData> skeleton;
};
using Figures = std::map<std::string, Figure, std::less<>>;

// Works in two passes: first all rigs are read and their shared texts packed, then each row of the
// table is dressed in its rig. A row whose rig is unknown is reported and skipped. Of two rows
// with the same name the later one stays.
Figures ReadFigures(const Folders& folders, FigureArt& art)
{
    std::map<std::string, Rig> rigs;
    for (const auto& entry : fs::directory_iterator(folders.content / "skeletons"))
        if (entry.path().extension() == ".txt")
        {
            const std::string name = entry.path().stem().string();
            rigs[name] = Rig::Read(folders, name);
            WriteFile(folders.packed / "Skeletons" / (name + ".txt"), rigs[name].shared);
        }
    Resources::Open(folders.packed.string()); // figures are like their rigs

    Figures figures;
    const TabbedFile file = ReadTabbedFile(folders.content / "figures.tsv", *folders.complaints);
    for (const TabbedFile::Line& line : file.lines)
    {
        FigureRow row;
        for (size_t i = 0; i < line.cells.size(); i++) row[file.columns[i]] = line.cells[i];
        const auto rig = rigs.find(row["rig"]);
        if (rig == rigs.end())
        {
            folders.complaints->Add({file.name, line.number, "rig"}, "there is no rig \"{0}\"; {1} is left out", row["rig"], row["name"]);
            continue;
        }
        if (!row["picture"].empty())
        {
            // Cuts off what follows the name, whichever of the two comes first: "wolf at 3 size 2"
            // gives "wolf". When neither is there, both searches give npos, the largest number,
            // and the whole cell is the name.
            const std::string picture = row["picture"].substr(0, std::min(row["picture"].find(" at "), row["picture"].find(" size ")));
            const FigurePicture& head = art.Get(picture);
            // A head 100 pixels high at size 0.5 counts as 50, which puts the top at about 43 and
            // the middle at about 22.5. Both replace whatever the table has in columns of these
            // names.
            const float height = float(head.pixels.height) * head.size;
            row["tone"] = art.ToneOf(picture);
            row["top"] = std::to_string(height * 0.86f); // where a hat sits
            row["middle"] = std::to_string(height * 0.45f);
        }
        const std::string text = Dressed(row, rig->second, art);
        WriteFile(folders.packed / "Skeletons" / (row["name"] + ".txt"), text);
        // A copy, because the row is moved away in the next statement while the name still serves
        // as the key.
        const std::string name = row["name"];
        figures[name] = {std::move(row), std::make_shared<SkeletonData>(text, name)};
    }
    return figures;
}

// The set holds "ATLAS/NAME" for each icon; PackFigures also puts the bare names of figures it
// could not find there.
struct Icons
{
    std::map<std::string, AtlasMaker> atlases;
    std::set<std::string> made;

    void Add(const std::string& atlas, const std::string& name, const Figure& figure, const FigureArt& art, int side)
    {
        // The first figure to claim a name in an atlas keeps it, and later rows with the same name
        // cost no second portrait. An empty name means that the row wants no such icon.
        if (name.empty() || !made.insert(atlas + "/" + name).second) return;
        const Pixels portrait = Portrait(*figure.skeleton, art, side);
        atlases[atlas].Add(name, name.ends_with("_shining") ? Shining(portrait) : portrait);
    }
};
}

void PackFigures(const Folders& folders)
{
    const fs::path table = folders.packed / ".growth/hero_table.tsv", templates = folders.packed / "Prefabs/1_Character";
    const std::vector<fs::path> sources{folders.content / "figures.tsv", folders.content / "props.tsv", folders.content / "skeletons", folders.content / "looks.xml", table};
    if (!HasChanged(folders, "figures", sources) && fs::exists(templates)) return;
    if (!fs::exists(folders.content / "figures.tsv")) return;
    Looks::Read(ReadFile(folders.content / "looks.xml"), "looks.xml");

    FigureArt art(folders);
    const Figures figures = ReadFigures(folders, art);
    Icons icons;
    const TabbedFile heroes = ReadTabbedFile(table, *folders.complaints);
    for (const TabbedFile::Line& line : heroes.lines)
    {
        // A column that the table lacks and a line that is too short both read as empty, which
        // Icons::Add skips and ReadInt below turns into 0.
        const auto cell = [&](std::string_view column) {
            const int at = heroes.ColumnOf(column);
            return at < 0 || at >= int(line.cells.size()) ? std::string() : line.cells[size_t(at)];
        };
        const std::string name = ToLower(cell("prefab_name"));
        const auto figure = figures.find(name);
        if (figure == figures.end())
        {
            // Many rows can share one prefab; the set lets each missing figure be reported once.
            if (icons.made.insert(name).second) folders.complaints->Add({heroes.name, line.number, "prefab_name"}, "content/figures.tsv has no figure \"{0}\"", name);
            continue;
        }
        // The millions of the id tell the kind: 1000023 is of kind 1 and 2000005 of kind 2. An id
        // that can't be read gives 0, which still gets the reward icon but no other.
        const int kind = ReadInt(cell("id")).value_or(0) / 1000000;
        if (kind == 1)
            for (const char* column : {"sprite_name", "sprite_flag"}) icons.Add("NormalHeroIcon", cell(column), figure->second, art, CardSide);
        if (kind == 2)
        {
            icons.Add("SpecialHeroIcon", cell("sprite_name") + "_", figure->second, art, CardSide);
            icons.Add("SpecialHeroIcon", cell("sprite_result"), figure->second, art, LargeSide);
        }
        if (kind <= 2) icons.Add("RewardHeroIcon", cell("sprite_reward"), figure->second, art, RewardSide);
    }
    // The suffix gives these icons sheets of their own, so they don't overwrite one that another
    // step writes under the plain name.
    for (const auto& [atlas, pictures] : icons.atlases) pictures.Write(folders, atlas + "_figures");

    AtlasMaker parts;
    for (const auto& [name, picture] : art.All()) parts.Add(name, picture.pixels);
    parts.Write(folders, "Figures");
}
