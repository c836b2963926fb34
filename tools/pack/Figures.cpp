// Heroes and monsters: each row of content/figures.tsv becomes a skeleton, and for every name that the hero table has for it
// a picture or a template.
#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/drawing/Looks.h"
#include "tools/content/Authored.h"
#include "tools/pack/Atlas.h"
#include "tools/pack/Dress.h"
#include "tools/pack/FigureTemplates.h"
#include "tools/pack/Portrait.h"
#include "tools/pack/Steps.h"

#include <algorithm>
#include <set>

namespace fs = std::filesystem;

namespace
{
constexpr int CardSide = 160, BoardSide = 300, LargeSide = 448, RewardSide = 128;

struct Hero // a line of the hero table
{
    int id = 0;
    bool isFar = false; // it fights from afar
    // "figure" is the name of a row in figures.tsv, "detail" that of a template. The others name
    // pictures in the icon atlases, where an empty name asks for none.
    std::string figure, card, portrait, large, detail, reward;
    Place place;

    // The millions of the id: 1203004 is of kind 1. PackFigures takes 1 for ordinary and 2 for
    // special heroes, 3 for mobs, more for bosses, and gives 5 a shadow as well. An unreadable id
    // has become 0.
    int Kind() const { return id / 1000000; } // as eCharacterType counts
};

struct Figure
{
    FigureRow row;
    std::shared_ptr<const SkeletonData> skeleton;
    FigureFight fight;
};
using Figures = std::map<std::string, Figure, std::less<>>;

std::string CellOf(const TabbedFile& file, const TabbedFile::Line& line, std::string_view column)
{
    const int at = file.ColumnOf(column);
    return at < 0 || at >= int(line.cells.size()) ? std::string() : line.cells[size_t(at)];
}

// Heroes cast in the colour of their tribe, foes in red.
std::string CastingColor(const Hero& hero)
{
    constexpr const char* tribes[] = {"#ffffff", "#ff6a1a", "#14a0f5", "#b8740a", "#22c048"}; // deep enough for a road of sand
    // The tribe is the digit of the hundred thousands: 1203004 / 100000 = 12, of which 2 gives
    // "#14a0f5". The last % keeps digits from 5 up inside the five colours.
    return hero.Kind() > 2 ? "#e0203c" : tribes[size_t(hero.id / 100'000 % 10) % std::size(tribes)];
}

std::vector<Hero> ReadHeroes(const fs::path& path, Complaints& complaints)
{
    std::vector<Hero> heroes;
    const TabbedFile file = ReadTabbedFile(path, complaints);
    for (const TabbedFile::Line& line : file.lines)
    {
        const auto cell = [&](std::string_view column) { return CellOf(file, line, column); };
        // The figure's name is put in lower case, since it is compared exactly with the names in
        // figures.tsv.
        heroes.push_back({ReadInt(cell("id")).value_or(0), cell("atk_type") == "2", ToLower(cell("prefab_name")),
            cell("sprite_name"), cell("sprite_flag"), cell("sprite_result"), cell("sprite_info"), cell("sprite_reward"),
            {file.name, line.number, "prefab_name"}});
    }
    return heroes;
}

std::map<std::string, std::vector<FigureSkill>> ReadSkills(const Folders& folders)
{
    std::map<std::string, std::vector<FigureSkill>> skills;
    const TabbedFile file = ReadTabbedFile(folders.content / "skills.tsv", *folders.complaints);
    for (const TabbedFile::Line& line : file.lines)
    {
        const auto cell = [&](std::string_view column) { return CellOf(file, line, column); };
        const auto number = [&](std::string_view column) { return ReadFloat(cell(column)).value_or(0); };
        // Seconds count only for "thorns" and a radius only for the area "range". Elsewhere 0
        // makes SkillEntries use its shortest time and draw no ring.
        skills[cell("figure")].push_back({int(number("slot")), cell("omen"), cell("shot"), cell("effect"),
            cell("effect") == "thorns" ? number("seconds") : 0, cell("area") == "range" ? number("radius") : 0});
    }
    return skills;
}

// How a figure strikes, shoots or throws: by what it holds in its hand, as far as its rig can do it.
FigureFight FightOf(const FigureRow& row, const SkeletonData& rig, const FigureArt& art, bool isFar)
{
    // The cell of a weapon may end with " at " or " size " and numbers, with which no prop would
    // be found.
    const std::string weapon = WithoutChanges(Cell(row, "weapon"));
    const Prop& prop = art.FindProp(weapon);
    FigureFight fight;
    if (isFar)
    {
        // The first that is not empty flies. The star at the end makes sure that a far fighter has
        // a shot, by which WriteUnit knows to send a bullet.
        for (const std::string& thing : {Cell(row, "shot"), prop.shot, weapon, std::string("⭐")})
            if (fight.shot.empty()) fight.shot = thing;
        const bool canShoot = prop.attack == "shoot" || prop.attack == "cast" || prop.attack == "throw";
        // The weapon's own way comes first, then what the rig can do: for a weapon that stabs, on
        // a rig with only "cast", "throw" and "shoot" are passed over and "cast" is taken. If the
        // rig has none of them, attack stays empty and attack_1 is the figure's own.
        for (const std::string& way : {canShoot ? prop.attack : std::string("throw"), std::string("shoot"), std::string("cast")})
            if (fight.attack.empty() && rig.FindAnimation(way)) fight.attack = way;
    }
    else if (prop.attack == "stab" && rig.FindAnimation("stab")) fight.attack = "stab";
    // What touches the target decides the effect: the shot if one flies, else the weapon.
    fight.hit = fight.shot.empty() ? prop.hit : art.FindProp(fight.shot).hit;
    if (fight.hit.empty()) fight.hit = "hit";
    return fight;
}

// Enemies are known by two signs: yellow, glaring eyes and a red shadow.
void MarkAsFoe(FigureRow& row)
{
    // Only empty cells are filled, so the row of a foe can choose its own eyes and ground, or
    // "none".
    if (row["face"].empty()) row["face"] = "eyes_foe";
    if (row["ground"].empty()) row["ground"] = "shadow_foe";
}

Figures ReadFigures(const Folders& folders, FigureArt& art, const std::vector<Hero>& heroes)
{
    std::map<std::string, Rig> rigs;
    for (const auto& entry : fs::directory_iterator(folders.content / "skeletons"))
        if (entry.path().extension() == ".txt")
        {
            const std::string name = entry.path().stem().string();
            // All rigs are written before a skeleton is loaded, as rigs and figures refer to them
            // by "like". The dress stays out of the packed file: only Dressed needs it.
            rigs[name] = Rig::Read(folders, name);
            WriteFile(folders.packed / "Skeletons" / (name + ".txt"), rigs[name].shared);
        }
    Resources::Open(folders.packed.string()); // a figure's skeleton is "like" its rig, which is found there

    const auto skills = ReadSkills(folders);
    Figures figures;
    const TabbedFile file = ReadTabbedFile(folders.content / "figures.tsv", *folders.complaints);
    for (const TabbedFile::Line& line : file.lines)
    {
        FigureRow row;
        for (size_t i = 0; i < line.cells.size(); i++) row[file.columns[i]] = line.cells[i];
        const std::string name = row["name"];
        const auto rig = rigs.find(row["rig"]);
        if (rig == rigs.end())
        {
            folders.complaints->Add(
                {file.name, line.number, "rig"}, "there is no rig \"{0}\"; {1} is left out", row["rig"], name);
            continue;
        }
        for (const char* column : {"colour", "second", "skin"})
            if (const std::string color = Cell(row, column); !color.empty() && !art.drawings.FindColor(color, {}))
                folders.complaints->Add({file.name, line.number, column}, "drawings/common.txt has no colour \"{0}\"", color);
        // The first hero with this figure decides on its side, reach and casting colour, also for
        // later ones that share it. A row that no hero uses fights at close range and gets no
        // templates.
        const auto hero = std::ranges::find(heroes, name, &Hero::figure);
        // This must come before Dressed, which reads the eyes and the ground from the row.
        if (hero != heroes.end() && hero->Kind() > 2) MarkAsFoe(row);
        FigureFight fight =
            FightOf(row, *SkeletonData::Load("Skeletons/" + rig->first), art, hero != heroes.end() && hero->isFar);
        if (hero != heroes.end()) fight.color = CastingColor(*hero);
        if (const auto known = skills.find(name); known != skills.end()) fight.skills = known->second;

        std::string text = Dressed(row, rig->second, art);
        // The templates speak of attack_1 only, so the chosen animation has to answer to that
        // name.
        if (!fight.attack.empty()) text += "animation attack_1 is " + fight.attack + "\n";
        WriteFile(folders.packed / "Skeletons" / (name + ".txt"), text);
        figures[name] = {std::move(row), std::make_shared<SkeletonData>(text, name), std::move(fight)};
    }
    RemoveGone(folders.packed / "Skeletons", [&](const std::string& file) {
        // Rigs stay too, since the skeletons of figures lean on them.
        const std::string name = fs::path(file).stem().string();
        return figures.contains(name) || rigs.contains(name);
    });
    return figures;
}

class Icons
{
public:
    explicit Icons(const FigureArt& art) : art_(art) {}

    // The whole figure, on `share` of the picture's height.
    void AddWhole(const std::string& atlas, const std::string& name, const Figure& figure, int side, float share = 1)
    {
        if (IsNew(atlas, name)) Add(atlas, name, Fitted(PortraitOf(figure).whole, side, share));
    }
    void AddBust(const std::string& atlas, const std::string& name, const Figure& figure, int side)
    {
        if (IsNew(atlas, name)) Add(atlas, name, Fitted(PortraitOf(figure).bust, side, 1));
    }
    void Write(const Folders& folders) const
    {
        for (const auto& [atlas, pictures] : atlases_) pictures.Write(folders, atlas + "_figures");
    }

private:
    bool IsNew(const std::string& atlas, const std::string& name)
    {
        // An empty name asks for nothing. Of several figures under one name the first stays, and
        // as the callers ask here first, no portrait is made in vain.
        return !name.empty() && made_.insert(atlas + "/" + name).second;
    }
    void Add(const std::string& atlas, const std::string& name, const Pixels& picture)
    {
        atlases_[atlas].Add(name, name.find("_shining") != name.npos ? Shining(picture, art_.drawings.Emoji("✨")) : picture);
    }
    const Portrait& PortraitOf(const Figure& figure)
    {
        // The sitter is known by its address, which holds because PackFigures leaves its map of
        // figures unchanged while icons are made. The portrait given back is overwritten when the
        // next figure comes.
        if (&figure != sitter_) portrait_ = Portray(*figure.skeleton, art_);
        sitter_ = &figure;
        return portrait_;
    }

    const FigureArt& art_;
    std::map<std::string, AtlasMaker> atlases_;
    std::set<std::string> made_;
    const Figure* sitter_ = nullptr; // of the last portrait: the pictures of one figure are asked for one after the other
    Portrait portrait_;
};

// The figures of low cards are smaller on their ground, so that later ones can be seen to be mightier.
float ShareOfCard(int level) { return std::min(0.66f + 0.05f * float(level), 1.0f); }
}

void PackFigures(const Folders& folders)
{
    const fs::path table = folders.packed / ".growth/hero_table.tsv";
    std::vector<fs::path> sources{table};
    // Whatever this step reads must be named here, or a change in it would not make the step run
    // again.
    for (const char* source : {"figures.tsv", "props.tsv", "skills.tsv", "looks.xml", "skeletons", "drawings", "effects"})
        sources.push_back(folders.content / source);
    if (!fs::exists(folders.content / "figures.tsv")) return;
    const Due due(folders, "figures", sources);
    if (!due) return;
    Looks::Read(ReadFile(folders.content / "looks.xml"), "looks.xml");

    FigureArt art(folders);
    const std::vector<Hero> heroes = ReadHeroes(table, *folders.complaints);
    const Figures figures = ReadFigures(folders, art, heroes);
    FigureTemplates templates(folders, art);
    templates.WriteEffects();
    Icons icons(art);
    std::set<std::string> missing;
    for (const Hero& hero : heroes)
    {
        const auto found = figures.find(hero.figure);
        if (found == figures.end())
        {
            // One complaint for each missing figure, however many heroes want it.
            if (missing.insert(hero.figure).second)
                folders.complaints->Add(hero.place, "content/figures.tsv has no figure \"{0}\"", hero.figure);
            continue;
        }
        const Figure& figure = found->second;
        const int kind = hero.Kind();
        templates.WriteUnit(kind <= 2 ? "hero" : kind == 3 ? "mob" : "boss", hero.figure, figure.fight);
        if (kind == 5) templates.WriteShadow("boss", hero.figure);
        if (kind == 1)
        {
            // The last two digits of the id serve as the level: 4 gives 0.66 + 0.2 = 0.86 of the
            // height, and from 7 on the figure fills it.
            icons.AddWhole("NormalHeroIcon", hero.card, figure, BoardSide, ShareOfCard(hero.id % 100));
            icons.AddBust("NormalHeroIcon", hero.portrait, figure, CardSide);
        }
        if (kind == 2)
        {
            icons.AddBust("SpecialHeroIcon", hero.card + "_", figure, CardSide);
            icons.AddWhole("SpecialHeroIcon", hero.large, figure, LargeSide);
        }
        // Foes get one too, if the table names a picture for them.
        icons.AddBust("RewardHeroIcon", hero.reward, figure, RewardSide);
        if (kind > 2) continue;
        templates.WriteScreen(std::to_string(hero.id), hero.figure);
        templates.WriteDetail(hero.detail, hero.figure);
    }
    // Only now are all wanted templates written; earlier, those still to come would count as gone.
    templates.RemoveOthers();
    icons.Write(folders);

    // This comes last, because templates and portraits ask art for pictures on the way, and All
    // has only those that were asked for so far.
    AtlasMaker parts;
    for (const auto& [name, picture] : art.All()) parts.Add(name, picture.pixels);
    parts.Write(folders, "Figures");
}
