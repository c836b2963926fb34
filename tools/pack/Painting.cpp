/*
 * Turns a recipe into one premultiplied picture, layer by layer from back to front. ReadLayer
 * makes a Layer of the words between two " + ", and Paint fetches the picture it names from a
 * shape, a packed figure, a drawing, an SVG file, letters or an emoji. Then haze, grey, tint,
 * mirror and turn are applied in this order, then the ink, and the result is drawn onto the
 * canvas. Mistakes do not stop the work: they are collected as text in `wrong`.
 */
#include "tools/pack/Painting.h"

#include "base/Text.h"
#include "engine/drawing/Looks.h"
#include "engine/drawing/Text.h"
#include "tools/pack/Drawings.h"

#include <SDL2/SDL_image.h>
#include <SDL2/SDL_ttf.h>

#include <algorithm>
#include <optional>

namespace
{
constexpr float Outline = 4;
constexpr int Shadow = 5; // pixels by which the shadow lies lower

// One layer as the recipe gives it. A width or height of 0 means that none was given; y in `at`
// points up, unlike in the pictures.
struct Layer
{
    std::string what;
    int width = 0, height = 0;
    Vector2 at;
    float turn = 0, share = 1, outline = Outline;
    bool isMirrored = false, isGrey = false, isPlain = false, isStanding = false;
    std::optional<Color> tint, haze; // the alpha of a haze is its share
};

// The next word; letters between quotes are one.
std::string_view Word(std::string_view& text)
{
    // A quoted word keeps its quotes, by which Paint tells letters from emoji. Without a closing
    // quote the rest of the text is the word.
    text = Trim(text);
    size_t end = text.starts_with('"') ? text.find('"', 1) : text.find(' ');
    if (end != std::string_view::npos && text.starts_with('"')) end++;
    const std::string_view word = text.substr(0, end);
    text.remove_prefix(word.size());
    return word;
}

Layer ReadLayer(std::string_view text, std::string& wrong)
{
    Layer layer;
    layer.what = Word(text);
    // "50%" gives 0.5 and "50" gives 50. What cannot be read counts as 0 and reading goes on, so
    // that one pass can name several mistakes.
    const auto number = [&] {
        std::string_view word = Word(text);
        const bool isShare = word.ends_with('%');
        if (isShare) word.remove_suffix(1);
        const auto value = ReadFloat(word);
        if (!value) wrong += " " + std::string(word) + " is no number;";
        return value.value_or(0) / (isShare ? 100.0f : 1.0f);
    };
    const auto color = [&] {
        const std::string_view name = Word(text);
        Color found;
        if (!Looks::FindColor(name, found)) wrong += " " + std::string(name) + " is no colour;";
        return found;
    };
    while (!Trim(text).empty())
    {
        const std::string_view word = Word(text);
        if (word == "at" || word == "stand")
        {
            layer.isStanding = word == "stand";
            layer.at.x = number();
            layer.at.y = number();
        }
        else if (word == "turn") layer.turn = number();
        else if (word == "share") layer.share = number();
        else if (word == "outline") layer.outline = number();
        else if (word == "mirror") layer.isMirrored = true;
        else if (word == "grey") layer.isGrey = true;
        else if (word == "plain") layer.isPlain = true;
        else if (word == "tint") layer.tint = color();
        else if (word == "haze")
        {
            layer.haze = color();
            layer.haze->a = number();
        }
        else
        {
            // "150x214" is split into 150 and 214; "80" has no x and leaves the height 0, to be
            // derived from the picture. Unknown words end up here too and are reported because
            // they are no numbers.
            const size_t by = word.find('x');
            const auto width = ReadInt(word.substr(0, by)),
                       height = by == std::string_view::npos ? 0 : ReadInt(word.substr(by + 1));
            if (!width || !height) wrong += " nobody knows what \"" + std::string(word) + "\" is;";
            layer.width = width.value_or(0);
            layer.height = height.value_or(0);
        }
    }
    return layer;
}

// The letters are white and cut to what is visible, so that they are centred by what shows and not
// by the line height of the font. Without the font the result is empty, which Paint reports.
Pixels Letters(const std::string& text, int height)
{
    if (!TTF_WasInit()) TTF_Init();
    TTF_Font* font = TTF_OpenFontIndex("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", std::max(height, 8), 1);
    const Pixels made = font ? FromSurface(TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255})) : Pixels();
    if (font) TTF_CloseFont(font);
    return made.Trimmed();
}

// Sizes that are not given follow from the picture's own and, without any, from the space.
void SetSize(Layer& layer, float ownWidth, float ownHeight, int spaceWidth, int spaceHeight)
{
    // In a space of 200x100 a picture of 50x50 gets min(200, 100 * 50 / 50) = 100 as its width and
    // then 100 as its height. With a given width of 80, a picture of 100x50 becomes 80x40.
    if (layer.width == 0) layer.width = int(std::min(float(spaceWidth), float(spaceHeight) * ownWidth / ownHeight));
    if (layer.height == 0) layer.height = std::max(1, int(std::lround(float(layer.width) * ownHeight / ownWidth)));
}

float WidthOf(const std::vector<Mark>& marks)
{
    // Half the stroke width counts on both sides. Without points, right - left is negative and the
    // result is 1, so that Drawn can divide by it.
    float left = 1e6f, right = -left;
    for (const Mark& mark : marks)
        for (const Vector2 point : mark.way == Mark::Upon ? std::span<const Vector2>() : mark.points)
        {
            left = std::min(left, point.x - mark.width / 2);
            right = std::max(right, point.x + mark.width / 2);
        }
    return std::max(right - left, 1.0f);
}

// A drawing without a size moves its layer, so that the drawing's own origin lies where the layer was.
Pixels Drawn(std::vector<Mark> marks, Layer& layer)
{
    constexpr float thin = 1.3f;
    const float outline = layer.isPlain || layer.haze ? 0 : layer.outline / 2;
    const float line = layer.haze && !layer.isPlain ? thin : outline;
    // Lines and outline take their room from the given width: at width 120 and outline 4 both are
    // 2, so 112 pixels remain, and marks 56 units wide are painted with 2 pixels for each unit.
    const float fineness = layer.width > 0 ? (float(layer.width) - 2 * (line + outline)) / WidthOf(marks) : 1;
    Painted painted = PaintMarks(std::move(marks), fineness, line, outline);
    const Vector2 middle{float(painted.pixels.width) / 2, float(painted.pixels.height) / 2};
    // Paint centres the picture on `at`, so `at` moves by the way from the origin to the middle,
    // with y flipped to point up. With the middle at (20, 20) and the origin at (10, 30), the
    // layer moves 10 right and 10 up.
    if (layer.width == 0) layer.at = layer.at + (middle - painted.origin) * Vector2{1, -1};
    return std::move(painted.pixels);
}

void Haze(Pixels& picture, const Color& air)
{
    for (uint32_t& pixel : picture.data)
    {
        // The air is multiplied by the pixel's opacity, which keeps the colours premultiplied and
        // leaves empty pixels empty. An opaque pixel with red 100 in air of red 1 and alpha 0.3
        // gets 70 + 76.5, cut to 146.
        const auto mixed = [&, opacity = float(pixel >> 24)](int shift, float part) {
            return uint32_t(float(pixel >> shift & 255) * (1 - air.a) + part * opacity * air.a) << shift;
        };
        pixel = (pixel & 0xff000000) | mixed(16, air.r) | mixed(8, air.g) | mixed(0, air.b);
    }
}

// Turned counter-clockwise; the picture grows as it needs to.
Pixels Turned(const Pixels& from, float degrees)
{
    const float angle = degrees * Degree, cos = std::cos(angle), sin = std::sin(angle);
    // The extent of the turned rectangle along one axis: 100x20 turned by 90 degrees needs about
    // 20x100.
    const auto side = [](float a, float b) { return int(std::ceil(std::abs(a) + std::abs(b))); };
    Pixels made(side(float(from.width) * cos, float(from.height) * sin), side(float(from.width) * sin, float(from.height) * cos));
    const auto read = [&](int x, int y, int shift) {
        return x < 0 || y < 0 || x >= from.width || y >= from.height ? 0.0f : float(from.At(x, y) >> shift & 255);
    };
    for (int y = 0; y < made.height; y++)
        for (int x = 0; x < made.width; x++)
        {
            const float right = float(x) + 0.5f - float(made.width) / 2, down = float(y) + 0.5f - float(made.height) / 2;
            // Goes backwards from the pixel made to its place in the source, so that no holes are
            // left. Pixel centres lie at half coordinates, hence the 0.5 added before the turn and
            // taken off after it.
            const float fromX = right * cos - down * sin + float(from.width) / 2 - 0.5f,
                        fromY = right * sin + down * cos + float(from.height) / 2 - 0.5f;
            const int left = int(std::floor(fromX)), top = int(std::floor(fromY));
            const float u = fromX - float(left), v = fromY - float(top);
            uint32_t pixel = 0;
            // Blends the four neighbours in each channel. Outside the source `read` gives 0, so
            // the edges fade out; since the colours are premultiplied, this does not darken them.
            for (int shift = 0; shift < 32; shift += 8)
                pixel |= uint32_t((read(left, top, shift) * (1 - u) + read(left + 1, top, shift) * u) * (1 - v) +
                             (read(left, top + 1, shift) * (1 - u) + read(left + 1, top + 1, shift) * u) * v + 0.5f)
                    << shift;
            made.At(x, y) = pixel;
        }
    return made;
}

// The shadow of a thing that stands at (x, y): a little wider than what touches the ground.
void ShadeGround(Pixels& picture, const Pixels& thing, int x, int y)
{
    constexpr int Beyond = 12;
    // Looks for pixels more than half opaque in the lowest tenth. If there are none, left stays at
    // the thing's width and right at 0, and a thing of 24 pixels or more gets no shadow.
    int left = thing.width, right = 0;
    for (int row = thing.height * 9 / 10; row < thing.height; row++)
        for (int column = 0; column < thing.width; column++)
            if (thing.At(column, row) >> 24 > 127)
            {
                left = std::min(left, column);
                right = std::max(right, column);
            }
    // Feet from column 20 to 80 give a width of 60 + 24 = 84 and a height of 14, of which 9 pixels
    // lie above the foot line.
    const int width = right - left + 2 * Beyond, height = std::clamp(width / 6, 12, 22);
    const Sprite shade = Sprites::Find("shapes", "feet"); // a round shape: flattened, it becomes an oval
    if (shade && width > 0)
        picture.Draw(shade->Read(width, width).Scaled(width, height), x + left - Beyond, y + thing.height - height * 2 / 3);
}
}

Pixels Inked(const Pixels& shape, float outline) { return shape.Outlined(outline, Looks::Ink()); }

Pixels Painting::Paint(std::string_view recipe, int width, int height, std::string& wrong) const
{
    Pixels picture(width, height);
    for (size_t begin = 0; begin < recipe.size();)
    {
        const size_t end = std::min(recipe.find(" + ", begin), recipe.size());
        Layer layer = ReadLayer(recipe.substr(begin, end - begin), wrong);
        // Skips the three characters of " + ". After the last layer, end is the recipe's size, so
        // begin lies beyond it and the loop stops.
        begin = end + 3;

        Pixels drawn;
        // What the ink adds on both sides; an emoji is scaled to that much less, so that it has
        // the size of its layer once it is inked.
        const int room = layer.isPlain ? 0 : 2 * Pixels::OutlineMargin(Outline);
        bool isInked = !layer.isPlain;
        if (layer.what.starts_with("shapes/"))
        {
            const Sprite shape = Sprites::Find("shapes", layer.what.substr(7));
            if (layer.width == 0) layer.width = width;
            if (layer.height == 0) layer.height = height;
            if (shape) drawn = shape->Read(layer.width, layer.height);
            isInked = false;
        }
        else if (ShowsFigures(layer.what))
        {
            const size_t slash = layer.what.find('/');
            // "SpecialHeroIcon/leo" is read from "SpecialHeroIcon_figures/leo.png" among the
            // packed atlases, so the figures have to be packed before a recipe can show them.
            const std::string file = layer.what.substr(0, slash) + "_figures" + layer.what.substr(slash) + ".png";
            if (const Pixels own = ReadPicture((atlases_ / file).string()).Trimmed(); !own.IsEmpty())
            {
                SetSize(layer, float(own.width), float(own.height), width, height);
                drawn = own.Scaled(layer.width, layer.height);
            }
            isInked = false;
        }
        else if (layer.what.starts_with("drawn/"))
        {
            if (const auto* drawing = drawings_.Find(layer.what.substr(6))) drawn = Drawn(drawings_.Marks(*drawing, {}), layer);
            isInked = false;
        }
        else if (layer.what.ends_with(".svg"))
        {
            const std::string file = (folder_ / layer.what).string();
            // Loaded once for its own proportions and a second time at the final size, so that the
            // vector drawing is rendered sharply instead of being scaled as pixels.
            if (Pixels own = FromSurface(IMG_Load(file.c_str())); !own.IsEmpty())
            {
                SetSize(layer, float(own.width), float(own.height), width, height);
                SDL_RWops* bytes = SDL_RWFromFile(file.c_str(), "rb");
                drawn = FromSurface(IMG_LoadSizedSVG_RW(bytes, layer.width, layer.height));
                // The loader leaves the stream open, so it is closed here.
                SDL_RWclose(bytes);
            }
            isInked = false;
        }
        else
        {
            const bool isText = layer.what.starts_with('"');
            // The quotes at both ends are cut off. For letters the width of the layer serves as
            // the font size, and they are not scaled afterwards.
            const Pixels own =
                isText ? Letters(layer.what.substr(1, layer.what.size() - 2), layer.width) : drawings_.Emoji(layer.what);
            if (isText && !own.IsEmpty()) drawn = own;
            else if (!own.IsEmpty())
            {
                SetSize(layer, float(own.width), float(own.height), width, height);
                drawn = own.Scaled(std::max(1, layer.width - room), std::max(1, layer.height - room));
            }
        }
        if (drawn.IsEmpty())
        {
            wrong += " there is no picture " + layer.what + ";";
            continue;
        }
        // These effects come before the ink, so that the outline keeps its colour and its even
        // thickness.
        if (layer.haze) Haze(drawn, *layer.haze);
        if (layer.isGrey) drawn = drawn.Grey();
        if (layer.tint) drawn = drawn.Silhouette(*layer.tint);
        if (layer.isMirrored)
            for (int y = 0; y < drawn.height; y++) std::reverse(&drawn.At(0, y), &drawn.At(0, y) + drawn.width);
        if (layer.turn != 0) drawn = Turned(drawn, layer.turn);
        if (isInked) drawn = Inked(drawn, Outline);

        // Without its empty border, the lowest visible row is the foot and can be put on the
        // ground.
        if (layer.isStanding) drawn = drawn.Trimmed();

        // On a canvas 200 high, a thing 80 high with "stand 10 20" has above = 120 and y = 100:
        // its foot is at 180, 20 above the lower edge. A layer that does not stand starts from the
        // middle.
        const int above = layer.isStanding ? height - drawn.height : (height - drawn.height) / 2;
        const int x = int(std::lround(float(width - drawn.width) / 2 + layer.at.x)),
                  y = int(std::lround(float(above) - layer.at.y));
        // The ground shadow and the drop shadow are drawn before the layer itself, so that they
        // lie behind it but over the layers already painted.
        if (layer.isStanding && !layer.what.starts_with("drawn/")) ShadeGround(picture, drawn, x, y);
        if (isInked) picture.Draw(drawn.Silhouette(Looks::Ink()), x, y + Shadow, 0.35f * layer.share);
        picture.Draw(drawn, x, y, layer.share);
    }
    return picture;
}
