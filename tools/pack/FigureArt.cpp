#include "tools/pack/FigureArt.h"

#include "base/Text.h"
#include "engine/sprites/Glyphs.h"
#include "tools/content/Authored.h"
#include "tools/pack/Painting.h"

#include <algorithm>
#include <sstream>

namespace
{
constexpr float Fineness = 2.6f;   // pixels of a drawing for each of its units: figures are also seen large
constexpr float InnerLine = 0.46f; // of the outline
constexpr float Enlargement = 2;   // of emoji, before they get their outline, so that this one stays sharp
constexpr float EmojiSize = 0.8f / Enlargement;

// In whole pixels of a picture that is seen at that size, so that figures of much the same size share it.
float OutlineAt(float size) { return std::round(FigureOutline / size); }

Pixels Enlarged(const Pixels& emoji)
{
    return emoji.Scaled(int(float(emoji.width) * Enlargement), int(float(emoji.height) * Enlargement));
}

uint32_t AlphaAt(const Pixels& pixels, int x, int y)
{
    return x < 0 || y < 0 || x >= pixels.width || y >= pixels.height ? 0 : pixels.At(x, y) >> 24;
}

// Takes away sparkles, balls and other bits that fly beside the thing itself.
void KeepLargestIsland(Pixels& pixels)
{
    std::vector<int> islands(pixels.data.size(), 0);
    std::vector<size_t> sizes{0}, open;
    for (size_t start = 0; start < islands.size(); start++)
    {
        if (islands[start] || pixels.data[start] >> 24 < 40) continue;
        const int island = int(sizes.size());
        sizes.push_back(0);
        open.assign(1, start);
        islands[start] = island;
        while (!open.empty())
        {
            const size_t at = open.back();
            open.pop_back();
            sizes.back()++;
            const int x = int(at) % pixels.width, y = int(at) / pixels.width;
            for (const auto& [dx, dy] : {std::pair(1, 0), std::pair(-1, 0), std::pair(0, 1), std::pair(0, -1)})
            {
                const size_t next = size_t(y + dy) * size_t(pixels.width) + size_t(x + dx);
                if (AlphaAt(pixels, x + dx, y + dy) < 40 || islands[next]) continue;
                islands[next] = island;
                open.push_back(next);
            }
        }
    }
    const int largest = int(std::max_element(sizes.begin(), sizes.end()) - sizes.begin());
    for (size_t i = 0; i < islands.size(); i++)
        if (islands[i] != largest) pixels.data[i] = 0;
}

int WidthOfRow(const Pixels& pixels, int y)
{
    int left = pixels.width, right = 0;
    for (int x = 0; x < pixels.width; x++)
        if (AlphaAt(pixels, x, y) > 128)
        {
            left = std::min(left, x);
            right = x + 1;
        }
    return std::max(right - left, 0);
}

// The row of a bust's neck, above shoulders that fill the lower edge. The height when there are none.
int NeckOf(const Pixels& pixels)
{
    const int shoulders = WidthOfRow(pixels, pixels.height - 2);
    if (shoulders < pixels.width * 6 / 10) return pixels.height;
    int neck = pixels.height;
    for (int y = pixels.height * 6 / 10; y < pixels.height * 9 / 10; y++)
        if (neck == pixels.height || WidthOfRow(pixels, y) <= WidthOfRow(pixels, neck)) neck = y;
    return WidthOfRow(pixels, neck) < shoulders * 9 / 10 ? neck : pixels.height;
}

// What is left above a row; the lower edge is round like a chin.
void CutBelow(Pixels& pixels, int row)
{
    if (row >= pixels.height) return;
    const float half = float(pixels.width) / 2;
    for (int y = 0; y < pixels.height; y++)
        for (int x = 0; x < pixels.width; x++)
        {
            const float side = (float(x) + 0.5f - half) / half;
            if (float(y) > float(row) + 6 - 24 * side * side) pixels.At(x, y) = 0;
        }
}

// A head out of a whole animal: round where it was cut off.
void RoundCorners(Pixels& pixels)
{
    const float width = float(pixels.width), height = float(pixels.height), radius = std::min(width, height) * 0.4f;
    for (int y = 0; y < pixels.height; y++)
        for (int x = 0; x < pixels.width; x++)
        {
            const float across = std::max({radius - float(x), float(x) + 1 - (width - radius), 0.0f}),
                        down = std::max({radius - float(y), float(y) + 1 - (height - radius), 0.0f});
            if (std::hypot(across, down) > radius) pixels.At(x, y) = 0;
        }
}

// "🛡️" and "🛡" are the same picture.
std::string WithoutVariants(std::string text)
{
    for (size_t at; (at = text.find("\xef\xb8\x8f")) != std::string::npos;) text.erase(at, 3);
    return text;
}

std::string SpriteName(const std::string& name)
{
    std::string sprite = WithoutVariants(name);
    std::replace(sprite.begin(), sprite.end(), ' ', '_');
    return sprite;
}

Pixels Seen(const std::string& name)
{
    std::istringstream words(name);
    std::string emoji;
    words >> emoji;
    Pixels pixels = Glyphs::Emoji(emoji).Trimmed();
    std::vector<float> part;
    float turn = 0;
    for (std::string word; words >> word;)
        if (word == "turn") words >> turn;
        else part.push_back(ReadFloat(word).value_or(1));
    const auto at = [](int length, float share) { return int(float(length) * share); };
    if (part.size() == 4)
    {
        pixels = pixels.Part(at(pixels.width, part[0]), at(pixels.height, part[1]), at(pixels.width, part[2] - part[0]),
            at(pixels.height, part[3] - part[1]));
        RoundCorners(pixels);
    }
    else CutBelow(pixels, part.empty() ? NeckOf(pixels) : at(pixels.height, part[0]));
    KeepLargestIsland(pixels);
    return (turn == 0 ? pixels : Turned(pixels, turn)).Trimmed();
}
}

FigureArt::FigureArt(const Folders& folders) : drawings(folders)
{
    const TabbedFile props = ReadTabbedFile(folders.content / "props.tsv", *folders.complaints);
    for (const TabbedFile::Line& line : props.lines)
    {
        Prop prop;
        const auto cell = [&](size_t i) { return i < line.cells.size() ? line.cells[i] : std::string(); };
        const auto turn = ReadFloat(cell(5)), size = ReadFloat(cell(6));
        if (!cell(4).empty() && (!ReadValue(cell(4), prop.joint) || !size))
        {
            folders.complaints->Add({props.name, line.number, ""}, "{0} needs a joint and a size", cell(0));
            continue;
        }
        props_[WithoutVariants(cell(0))] = {prop.joint, turn.value_or(0), size.value_or(prop.size),
            drawings.Find(cell(0)) ? cell(5) == "upright" : !turn, cell(1), cell(2), cell(3)};
    }
}

const FigurePicture& FigureArt::Get(const std::string& name, const Wearer& wearer)
{
    if (const auto* drawing = drawings.Find(name)) return Paint(name, *drawing, wearer);
    const float outline = OutlineAt(wearer.size * EmojiSize);
    const std::string sprite = SpriteName(name) + "_" + ShortestText(outline);
    const auto [place, isNew] = pictures_.try_emplace(sprite);
    if (!isNew) return place->second;
    Pixels pixels = Inked(Enlarged(Seen(name)), outline);
    const Vector2 foot{float(pixels.width) / 2, float(pixels.height - InkMargin(outline))};
    return place->second = {sprite, std::move(pixels), foot, 0, EmojiSize};
}

const FigurePicture& FigureArt::Paint(const std::string& name, const Drawings::Drawing& drawing, const Wearer& wearer)
{
    std::vector<Mark> marks = drawings.Marks(drawing, wearer.colors);
    uint32_t colors = 0; // figures share the picture when it has the same colours on both
    for (const Mark& mark : marks) colors = colors * 31 + Packed(mark.color);
    const float outline = OutlineAt(wearer.size / Fineness), line = outline * InnerLine;
    const std::string sprite = Format("{0}_{1}_{2}", name, outline, colors);
    const auto [place, isNew] = pictures_.try_emplace(sprite);
    if (!isNew) return place->second;
    Painted painted = PaintMarks(std::move(marks), Fineness, line, drawing.isBare ? 0 : outline - line);
    return place->second = {sprite, std::move(painted.pixels), painted.origin, 0, 1 / Fineness, true};
}

const Prop& FigureArt::FindProp(const std::string& name) const
{
    static const Prop any{{68, 116}, 0, 0.45f, false, "", "", ""}; // held from below
    const auto found = props_.find(WithoutVariants(name));
    return found == props_.end() ? any : found->second;
}

const FigurePicture& FigureArt::GetProp(const std::string& name, const Wearer& wearer)
{
    if (drawings.Find(name)) return Get(name, wearer);
    const Prop& prop = FindProp(name);
    const float size = prop.size / Enlargement, outline = OutlineAt(wearer.size * size);
    const std::string sprite = SpriteName(name) + "_held_" + ShortestText(outline);
    const auto [place, isNew] = pictures_.try_emplace(sprite);
    if (!isNew) return place->second;
    Pixels pixels = Glyphs::Emoji(name);
    KeepLargestIsland(pixels);
    const auto margin = float(InkMargin(outline));
    return place->second = {
               sprite, Inked(Enlarged(pixels), outline), prop.joint * Enlargement + Vector2{margin, margin}, prop.turn, size};
}
