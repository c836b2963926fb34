#include "tools/pack/FigureArt.h"

#include "base/Text.h"
#include "engine/sprites/Glyphs.h"
#include "tools/content/Authored.h"
#include "tools/pack/Painting.h"

#include <SDL2/SDL_image.h>
#include <pugixml.hpp>

#include <algorithm>
#include <sstream>

namespace
{
// Figures are also seen large: emoji are enlarged before they get their outline, so that this one stays sharp.
constexpr float PartOutline = 6, Enlargement = 2, EmojiOutline = 4 * Enlargement;
constexpr float PartSize = 0.5f, EmojiSize = 0.8f / Enlargement; // to their size on the field

Pixels Enlarged(const Pixels& emoji)
{
    return emoji.Scaled(int(float(emoji.width) * Enlargement), int(float(emoji.height) * Enlargement));
}

uint32_t AlphaAt(const Pixels& pixels, int x, int y)
{
    return x < 0 || y < 0 || x >= pixels.width || y >= pixels.height ? 0 : pixels.At(x, y) >> 24;
}

uint32_t Darker(uint32_t pixel, float share)
{
    const auto part = [&](int shift) { return uint32_t(float(pixel >> shift & 255) * share + 0.5f) << shift; };
    return (pixel & 0xff000000) | part(16) | part(8) | part(0);
}

// Light from above: a bright upper and a dark lower edge.
Pixels Shaded(const Pixels& shape)
{
    Pixels made = shape;
    for (int y = 0; y < shape.height; y++)
        for (int x = 0; x < shape.width; x++)
        {
            const float below = 1 - float(std::min(AlphaAt(shape, x + 4, y + 9), AlphaAt(shape, x - 2, y + 9))) / 255;
            const float above = 1 - float(AlphaAt(shape, x - 1, y - 6)) / 255;
            made.At(x, y) = Darker(shape.At(x, y), 0.9f - 0.2f * below + 0.1f * above * (1 - below));
        }
    return made;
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

FigureArt::FigureArt(const Folders& folders)
{
    pugi::xml_document sheet;
    const std::string file = (folders.content / "skeletons/parts.svg").string();
    if (const auto read = sheet.load_file(file.c_str()); !read) folders.complaints->Add({file, 1, ""}, "{0}", read.description());
    for (pugi::xml_node drawn : sheet.child("svg").children("svg"))
    {
        pugi::xml_document alone;
        pugi::xml_node part = alone.append_copy(drawn);
        part.remove_attribute("x");
        part.remove_attribute("y");
        part.append_attribute("fill") = sheet.child("svg").attribute("fill").value();
        std::ostringstream text;
        alone.print(text, "", pugi::format_raw);
        const std::string svg = text.str();
        SDL_RWops* bytes = SDL_RWFromConstMem(svg.data(), int(svg.size()));
        FigurePicture picture{"",
            FromSurface(IMG_LoadSizedSVG_RW(bytes, part.attribute("width").as_int(), part.attribute("height").as_int())), {}, 0,
            PartSize};
        SDL_RWclose(bytes);
        ReadValue(drawn.attribute("data-joint").value(), picture.joint);
        if (!drawn.attribute("data-plain"))
        {
            const auto margin = float(InkMargin(PartOutline));
            picture.pixels = Inked(Shaded(picture.pixels), PartOutline);
            picture.joint = picture.joint + Vector2{margin, margin};
        }
        parts_.emplace(drawn.attribute("id").value(), std::move(picture));
    }

    const TabbedFile props = ReadTabbedFile(folders.content / "props.tsv", *folders.complaints);
    for (const TabbedFile::Line& line : props.lines)
    {
        Prop prop;
        const auto cell = [&](size_t i) { return i < line.cells.size() ? line.cells[i] : std::string(); };
        const auto turn = ReadFloat(cell(2)), size = ReadFloat(cell(3));
        if (!ReadValue(cell(1), prop.joint) || !size)
        {
            folders.complaints->Add({props.name, line.number, ""}, "{0} needs a joint and a size", cell(0));
            continue;
        }
        props_[WithoutVariants(cell(0))] = {prop.joint, turn.value_or(0), *size, !turn, cell(4), cell(5), cell(6)};
    }
}

const FigurePicture& FigureArt::Get(const std::string& name)
{
    const std::string sprite = SpriteName(name);
    const auto [place, isNew] = pictures_.try_emplace(sprite);
    FigurePicture& picture = place->second;
    if (!isNew) return picture;
    if (const auto part = parts_.find(name); part != parts_.end())
    {
        picture = part->second;
        picture.isTinted = true;
    }
    else
    {
        picture.pixels = Inked(Enlarged(Seen(name)), EmojiOutline);
        picture.joint = {float(picture.pixels.width) / 2, float(picture.pixels.height - InkMargin(EmojiOutline))};
        picture.size = EmojiSize;
    }
    picture.sprite = sprite;
    return picture;
}

std::string FigureArt::ToneOf(const std::string& name)
{
    const Pixels& face = Get(name).pixels;
    std::map<uint32_t, std::vector<uint32_t>> shades; // by their leading bits
    for (int y = face.height / 2; y < face.height * 9 / 10; y++)
        for (int x = face.width / 4; x < face.width * 3 / 4; x++)
            if (const uint32_t pixel = face.At(x, y); pixel >> 24 == 255) shades[pixel & 0xe0e0e0].push_back(pixel);
    std::vector<uint32_t> commonest;
    for (auto& [bits, pixels] : shades)
        if (pixels.size() > commonest.size()) commonest = std::move(pixels);
    std::string tone = "#";
    for (const int shift : {16, 8, 0})
    {
        uint64_t sum = 0;
        for (const uint32_t pixel : commonest) sum += pixel >> shift & 255;
        const auto part = uint32_t(commonest.empty() ? 255 : sum / commonest.size());
        for (const uint32_t digit : {part >> 4, part & 15}) tone += "0123456789abcdef"[digit];
    }
    return tone;
}

const Prop& FigureArt::FindProp(const std::string& name) const
{
    static const Prop any{{68, 116}, 0, 0.45f, true, "", "", ""}; // held from below
    const auto found = props_.find(WithoutVariants(name));
    return found == props_.end() ? any : found->second;
}

const FigurePicture& FigureArt::GetProp(const std::string& name)
{
    if (parts_.contains(name)) return Get(name);
    const std::string sprite = SpriteName(name) + "_held";
    const auto [place, isNew] = pictures_.try_emplace(sprite);
    if (!isNew) return place->second;
    Pixels pixels = Glyphs::Emoji(name);
    KeepLargestIsland(pixels);
    const Prop& prop = FindProp(name);
    const auto margin = float(InkMargin(EmojiOutline));
    return place->second = {sprite, Inked(Enlarged(pixels), EmojiOutline), prop.joint * Enlargement + Vector2{margin, margin},
               prop.turn, prop.size / Enlargement};
}
