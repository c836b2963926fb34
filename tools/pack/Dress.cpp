#include "tools/pack/Dress.h"

#include "base/Text.h"
#include "engine/drawing/Looks.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace
{
constexpr float OnField = 1.2f; // how large size 1 is there: a person stands a little over two units high

std::string Cell(const FigureRow& row, std::string_view column)
{
    const auto found = row.find(column);
    return found == row.end() ? "" : found->second;
}

std::string Filled(const FigureRow& row, const std::string& word)
{
    for (const std::string_view each : Split(word, '|'))
    {
        const std::string value = each.starts_with('$') ? Cell(row, each.substr(1)) : std::string(each);
        if (!value.empty()) return value;
    }
    return "";
}

float Number(const FigureRow& row, const std::string& word) { return ReadFloat(Filled(row, word)).value_or(0); }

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

std::string Hex(const std::string& name)
{
    Color color;
    Looks::FindColor(name, color);
    std::string text = "#";
    for (const float part : {color.r, color.g, color.b})
    {
        const int byte = int(part * 255 + 0.5f);
        for (const int digit : {byte >> 4, byte & 15}) text += "0123456789abcdef"[digit];
    }
    return text;
}
}

Rig Rig::Read(const Folders& folders, const std::string& name)
{
    Rig rig;
    std::istringstream file(ReadFile(folders.content / "skeletons" / (name + ".txt")));
    bool isDress = false;
    std::string line;
    while (std::getline(file, line))
    {
        if (line == "dress") isDress = true;
        else (isDress ? rig.dress : rig.shared) += line + '\n';
        if (!isDress && line.starts_with("like ")) rig.dress += Read(folders, line.substr(5)).dress;
    }
    return rig;
}

std::string WithoutChanges(const std::string& cell) { return cell.substr(0, std::min(cell.find(" at "), cell.find(" size "))); }

std::string Dressed(const FigureRow& row, const Rig& rig, FigureArt& art)
{
    std::ostringstream made;
    made << "like " << Cell(row, "rig") << '\n';
    made << "bone root 0 0 size " << ReadFloat(Cell(row, "size")).value_or(1) * OnField << '\n';
    const std::string bones = Cell(row, "more");
    for (const std::string_view more : Split(bones, ';')) made << Trim(more) << '\n';
    made << "skin default\n";

    std::istringstream dress(rig.dress);
    std::string line;
    while (std::getline(dress, line))
    {
        std::istringstream words(line);
        std::string slot, name, word, across, up, tint;
        float turn = 0, wide = 1, tall = 1, upright = 0;
        bool isHeld = false;
        if (!(words >> slot >> name >> across >> up) || slot == "#") continue;
        while (words >> word)
        {
            if (word == "turn") words >> turn;
            else if (word == "upright") words >> upright;
            else if (word == "held") isHeld = true;
            else if (word == "tint" && words >> word) tint = Filled(row, word);
            else if (word == "size" && words >> word)
            {
                wide = tall = Number(row, word);
                const auto place = words.tellg();
                if (float second; words >> second) tall = second;
                else
                {
                    words.clear();
                    words.seekg(place);
                }
            }
        }
        name = Filled(row, name);
        if (name.empty()) continue;
        if (name == "none")
        {
            made << "  " << slot << " none\n"; // also when the rig is like another that shows something there
            continue;
        }
        const Vector2 shift = TakeChanges(name, wide, tall);

        const FigurePicture& picture = isHeld ? art.GetProp(name) : art.Get(name);
        turn += picture.turn + (isHeld && art.FindProp(name).isUpright ? upright : 0);
        wide *= picture.size;
        tall *= picture.size;
        const float angle = turn * 0.017453292f;
        const Vector2 middle{(float(picture.pixels.width) / 2 - picture.joint.x) * wide,
            (picture.joint.y - float(picture.pixels.height) / 2) * tall};
        const float x = Number(row, across) + shift.x + middle.x * std::cos(angle) - middle.y * std::sin(angle);
        const float y = Number(row, up) + shift.y + middle.x * std::sin(angle) + middle.y * std::cos(angle);
        made << "  " << slot << " Figures/" << picture.sprite << ' ' << x << ' ' << y << " size " << wide << ' ' << tall;
        if (turn != 0) made << " turn " << turn;
        if (picture.isTinted && !tint.empty()) made << " tint " << Hex(tint);
        made << '\n';
    }
    return made.str();
}
