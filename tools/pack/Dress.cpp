/*
 * Makes the text of one figure's skeleton from its row and the dress of its rig. Rig::Read splits
 * a rig's file into the shared skeleton and the dress; GarmentsOf turns the dress into garments by
 * slot, filled from the row. Dressed then sets gazing garments on the face of the head or body,
 * and Worn asks FigureArt for the picture that suits the wearer. The text names its rig with
 * "like", so it can be read only where the rig's skeleton is found.
 */
#include "tools/pack/Dress.h"

#include "base/Text.h"
#include "engine/animation/SkeletonData.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace
{
constexpr int DeepestLike = 8;
constexpr float OnField = 1.07f; // the scale of a figure of size 1: a person stands a little under two units high

std::string Filled(const FigureRow& row, const std::string& word)
{
    // The first alternative that is not empty wins: "$feet|boot" gives the cell "feet", or "boot"
    // when the row leaves it empty or lacks the column.
    for (const std::string_view each : Split(word, '|'))
    {
        const std::string value = each.starts_with('$') ? Cell(row, each.substr(1)) : std::string(each);
        if (!value.empty()) return value;
    }
    return "";
}

// Cuts " at 0 12" and " size 1.2" off the end of a cell.
Vector2 TakeChanges(std::string& cell, float& wide, float& tall)
{
    Vector2 shift;
    const auto take = [&](std::string_view word, auto& value) {
        const size_t at = cell.find(word);
        if (at == std::string::npos) return false;
        const size_t begin = at + word.size(),
                     end = std::min(cell.find_first_of("abcdefghijklmnopqrstuvwxyz", begin), cell.size());
        const bool isRead = ReadValue(Trim(cell.substr(begin, end - begin)), value);
        // The space keeps the next change readable: "cape at 0 12 size 1.2" becomes "cape size
        // 1.2", in which " size " is still found.
        cell = Trim(cell.substr(0, at) + " " + cell.substr(end));
        return isRead;
    };
    Vector2 size;
    take(" at ", shift);
    if (take(" size ", size))
    {
        wide *= size.x;
        tall *= size.y;
    }
    return shift;
}

struct Garment // a line of a rig's dress
{
    std::string name;
    BoneForm form;
    float upright = 0;
    bool isGaze = false;
};

std::map<std::string, Garment> GarmentsOf(const FigureRow& row, const Rig& rig)
{
    std::map<std::string, Garment> garments; // by slot
    std::istringstream dress(rig.dress);
    for (std::string line; std::getline(dress, line);)
    {
        std::istringstream words(line);
        std::string slot;
        Garment garment;
        BoneForm& form = garment.form;
        if (!(words >> slot >> garment.name >> form.x >> form.y) || slot == "#") continue;
        for (std::string word; words >> word;)
        {
            if (word == "turn") words >> form.turn;
            else if (word == "upright") words >> garment.upright;
            else if (word == "gaze") garment.isGaze = true;
            else if (word == "size" && words >> form.tall) form.wide = std::copysign(form.tall, form.wide);
            else if (word == "mirrored") form.wide = -form.wide;
        }
        // The cell is filled in first, as its changes stand in it. They come on top of the rig's:
        // a shift is added, a size multiplied.
        garment.name = Filled(row, garment.name);
        const Vector2 shift = TakeChanges(garment.name, form.wide, form.tall);
        form.x += shift.x;
        form.y += shift.y;
        // A later line for the same slot replaces the earlier one, which lets a rig change what it
        // took over from the one it is like.
        garments[slot] = garment;
    }
    return garments;
}

Palette ColorsOf(const FigureRow& row, const Drawings& drawings)
{
    Palette colors;
    for (const auto& [name, cells] : {std::pair("colour", "$colour"), {"second", "$second|$colour"}, {"skin", "$skin|$colour"}})
        colors[name] = drawings.FindColor(Filled(row, cells), {}).value_or(Color{});
    return colors;
}

// Where the eyes lie on a figure's picture, as that one is worn.
void MoveToFace(BoneForm& eyes, const Garment& picture, const Drawings& drawings)
{
    const Drawings::Drawing* drawing = drawings.Find(picture.name);
    const auto face = drawing && drawing->face ? *drawing->face : Drawings::Face{{0, 40}, 1};
    const Vector2 at = picture.form.Placed().Point(face.at);
    // The height serves for both directions, because the width is negative on a mirrored picture
    // and would turn the eyes over too.
    const float size = face.size * picture.form.tall;
    eyes = {eyes.x + at.x, eyes.y + at.y, eyes.turn, eyes.wide * size, eyes.tall * size};
}

// "Figures/boot 3 -12 size 0.4 0.4"
std::string Worn(const Garment& garment, Wearer wearer, FigureArt& art)
{
    BoneForm form = garment.form;
    // Pieces worn smaller need a thicker line in their picture: a drawing worn at size 1.07 gets
    // round(4.4 * 2.6 / 1.07) = 11 pixels of outline, at half that size 21.
    wearer.size *= form.tall;
    const FigurePicture& picture = art.Get(garment.name, wearer);
    if (art.FindProp(garment.name).isUpright) form.turn += garment.upright;
    form.wide *= picture.size;
    form.tall *= picture.size;
    // A garment is placed by its joint, the skeleton's line by the middle of the picture. Pixels
    // count downwards: with the joint on the lower edge of a picture 60 high, the middle lies 60 -
    // 30 = 30 above it.
    const Vector2 middle = form.Placed().Point(
        {float(picture.pixels.width) / 2 - picture.joint.x, picture.joint.y - float(picture.pixels.height) / 2});
    std::ostringstream line;
    line << "Figures/" << picture.sprite << ' ' << middle.x << ' ' << middle.y << " size " << form.wide << ' ' << form.tall;
    if (form.turn != 0) line << " turn " << form.turn;
    return line.str();
}
}

std::string Cell(const FigureRow& row, std::string_view column)
{
    const auto found = row.find(column);
    return found == row.end() ? "" : found->second;
}

Rig Rig::Read(const Folders& folders, const std::string& name, int depth)
{
    Rig rig;
    if (depth > DeepestLike)
    {
        folders.complaints->Add(
            {"content/skeletons/" + name + ".txt", 0, ""}, "a skeleton is like itself, or like too many others");
        return rig;
    }
    std::istringstream file(ReadFile(folders.content / "skeletons" / (name + ".txt")));
    bool isDress = false;
    std::string line;
    while (std::getline(file, line))
    {
        if (line == "dress") isDress = true;
        else (isDress ? rig.dress : rig.shared) += line + '\n';
        // The other rig's dress goes in front, where the own lines can replace it. Its shared part
        // is not copied, since the "like" line stays in the text.
        if (!isDress && line.starts_with("like ")) rig.dress += Read(folders, line.substr(5), depth + 1).dress;
    }
    return rig;
}

std::string WithoutChanges(const std::string& cell) { return cell.substr(0, std::min(cell.find(" at "), cell.find(" size "))); }

std::string Dressed(const FigureRow& row, const Rig& rig, FigureArt& art)
{
    const Wearer wearer{ColorsOf(row, art.drawings), ReadFloat(Cell(row, "size")).value_or(1) * OnField};
    std::ostringstream made;
    made << "like " << Cell(row, "rig") << '\n';
    made << "bone root 0 0 size " << wearer.size << '\n';
    const std::string bones = Cell(row, "more");
    for (const std::string_view more : Split(bones, ';')) made << Trim(more) << '\n';
    made << "skin default\n";

    auto garments = GarmentsOf(row, rig);
    // A copy, for the loop changes the garments. A rig with neither slot gets an empty "body"
    // here, which the loop leaves out.
    const Garment picture = garments[garments.contains("head") ? "head" : "body"];
    for (auto& [slot, garment] : garments)
    {
        // "none" clears a slot for which the rig would show something else if the cell were empty.
        if (garment.name.empty() || garment.name == "none") continue;
        if (garment.isGaze && Cell(row, "face") == "none") continue;
        if (garment.isGaze) MoveToFace(garment.form, picture, art.drawings);
        made << "  " << slot << ' ' << Worn(garment, wearer, art) << '\n';
    }
    return made.str();
}
