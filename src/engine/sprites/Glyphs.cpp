#include "engine/sprites/Glyphs.h"

#include "base/Log.h"
#include "base/Text.h"
#include "engine/sprites/Pixels.h"

#include <SDL2/SDL_ttf.h>

#include <algorithm>
#include <fcntl.h>
#include <map>
#include <memory>
#include <span>
#include <sys/mman.h>
#include <unistd.h>

namespace
{
constexpr const char* Fonts[] = {
    "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc", "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"};
constexpr const char* EmojiFont = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
constexpr int EmojiSize = 109; // the one size that it has
constexpr float EmojiAdvance = 1.25f;
constexpr int MeasureSize = 1000; // SDL_ttf rounds advances to whole pixels: at reading size a line would grow by 3 %

FontForms forms = FontForms::Korean;

struct Font
{
    TTF_Font* font = nullptr;
    int size = 0;
};
Font drawn[2], measured[2], emoji;

// From a stream, each glyph would take several calls of the system. The few files stay mapped for good.
SDL_RWops* Mapped(const char* file)
{
    static std::map<std::string, std::span<const char>> files;
    std::span<const char>& bytes = files[file];
    if (const int handle = bytes.empty() ? open(file, O_RDONLY | O_CLOEXEC) : -1; handle >= 0)
    {
        const auto size = size_t(lseek(handle, 0, SEEK_END));
        if (const void* start = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, handle, 0); start != MAP_FAILED)
            bytes = {static_cast<const char*>(start), size};
        close(handle);
    }
    return bytes.empty() ? SDL_RWFromFile(file, "rb") : SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
}

TTF_Font* Open(Font& font, const char* file, int face, int size)
{
    if (!font.font)
    {
        if (!TTF_WasInit()) TTF_Init();
        font.font = TTF_OpenFontIndexRW(Mapped(file), 1, size, face);
        if (!font.font)
        {
            LogError("The font {0} cannot be opened ({1}); its characters are missing", file, TTF_GetError());
            return nullptr;
        }
        TTF_SetFontHinting(font.font, TTF_HINTING_NONE);
        font.size = size;
    }
    if (font.size != size) TTF_SetFontSize(font.font, size);
    font.size = size;
    return font.font;
}

int Face()
{
    switch (forms)
    {
    case FontForms::Korean: return 1;
    case FontForms::Chinese: return 3;
    case FontForms::Japanese: break;
    }
    return 0;
}

std::vector<std::unique_ptr<GlyphSet>> sets;
std::vector<GlyphSet::Style> styles; // of the sets
std::unordered_map<char32_t, float> advances[2];

constexpr char32_t TableEnd = 128;
float latinAdvances[2][TableEnd]; // 0: not yet known

// Where the emoji font draws what the text font has not.
bool IsEmoji(char32_t character, bool isBold)
{
    if (character < 0x2190) return false;
    TTF_Font* text = Open(measured[isBold], Fonts[isBold], Face(), MeasureSize);
    if (text && TTF_GlyphIsProvided32(text, character)) return false;
    TTF_Font* font = Open(emoji, EmojiFont, 0, EmojiSize);
    return font && TTF_GlyphIsProvided32(font, character);
}

// Without the empty rows that SDL_ttf puts above and below.
Pixels Trimmed(const Pixels& pixels, int& top)
{
    const auto isEmpty = [&](int row) {
        return std::all_of(&pixels.data[size_t(row * pixels.width)], &pixels.data[size_t(row * pixels.width)] + pixels.width,
            [](uint32_t pixel) { return pixel == 0; });
    };
    int end = pixels.height;
    for (top = 0; top < end && isEmpty(top);) top++;
    while (end > top && isEmpty(end - 1)) end--;
    return pixels.Part(0, top, pixels.width, end - top);
}

Glyph MakeEmoji(char32_t character, int pixels, int outline)
{
    Glyph made;
    made.isColored = true;
    if (outline > 0) return made;
    std::string text;
    AppendCodePoint(text, character);
    const Pixels picture = Glyphs::Emoji(text);
    if (picture.IsEmpty()) return made;
    const int width = int(std::lround(EmojiAdvance * float(pixels))), height = width * picture.height / picture.width;
    made.region = Sheets::Place(picture.Scaled(width, height));
    made.top = -Glyphs::CapHeight / 2 * float(pixels) - float(height) / 2;
    return made;
}

Pixels Drawn(TTF_Font* font, char32_t character)
{
    return FromSurface(TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255}));
}

Glyph Make(char32_t character, const GlyphSet::Style& style)
{
    if (IsEmoji(character, style.isBold)) return MakeEmoji(character, style.pixels, style.outline);
    Glyph made;
    const int fine = style.fat > 0 ? 2 : 1; // half pixels are drawn at twice the size
    TTF_Font* font = Open(drawn[style.isBold], Fonts[style.isBold], Face(), style.pixels * fine);
    if (!font || style.pixels < 1) return made;
    TTF_SetFontOutline(font, 0);
    int left = 0;
    TTF_GlyphMetrics32(font, character, &left, nullptr, nullptr, nullptr, nullptr);
    const int ascent = TTF_FontAscent(font), around = style.outline * fine + style.fat;
    const Pixels core = style.fat > 0 && style.outline == 0 ? Drawn(font, character) : Pixels();
    TTF_SetFontOutline(font, around);
    Pixels whole = Drawn(font, character);
    for (int y = 0; y < core.height; y++) // what has been drawn is a ring along the character's edge
        for (int x = 0; x < core.width && x + around < whole.width && y + around < whole.height; x++)
            whole.At(x + around, y + around) = std::max(whole.At(x + around, y + around), core.At(x, y));
    if (whole.IsEmpty()) return made;
    int top = 0;
    Pixels picture = Trimmed(whole, top);
    if (picture.IsEmpty()) return made;
    left = std::min(0, left) - around;
    top -= around + ascent;
    if (fine > 1)
    {
        const int x = left & 1, y = top & 1; // whole pixels begin there
        picture = picture.Part(-x, -y, (picture.width + x + 1) & ~1, (picture.height + y + 1) & ~1);
        picture = picture.Scaled(picture.width / 2, picture.height / 2);
        left = (left - x) / 2;
        top = (top - y) / 2;
    }
    made.region = Sheets::Place(picture);
    made.left = float(left);
    made.top = float(top);
    return made;
}
}

const Glyph& GlyphSet::FindAny(char32_t character)
{
    const auto [found, isNew] = all_.try_emplace(character);
    Glyph& glyph = found->second;
    if (isNew || (glyph.region.sheet && !Sheets::Holds(glyph.region))) glyph = Make(character, style_);
    if (character < Latin) latin_[character] = &glyph;
    return glyph;
}

GlyphSet& Glyphs::Set(const GlyphSet::Style& wanted)
{
    const GlyphSet::Style style{
        std::clamp(wanted.pixels, 1, 2000), wanted.isBold, std::clamp(wanted.outline, 0, 100), std::clamp(wanted.fat, 0, 100)};
    const auto found = std::ranges::find(styles, style);
    if (found != styles.end()) return *sets[size_t(found - styles.begin())];
    styles.push_back(style);
    return *sets.emplace_back(std::make_unique<GlyphSet>(style));
}

float Glyphs::Advance(char32_t character, bool isBold)
{
    if (character < TableEnd && latinAdvances[isBold][character] > 0) return latinAdvances[isBold][character];
    auto& known = advances[isBold];
    if (const auto found = known.find(character); found != known.end()) return found->second;
    if (IsEmoji(character, isBold)) return known[character] = EmojiAdvance;
    int advance = 0;
    if (TTF_Font* font = Open(measured[isBold], Fonts[isBold], Face(), MeasureSize))
        TTF_GlyphMetrics32(font, character, nullptr, nullptr, nullptr, nullptr, &advance);
    if (character < TableEnd) latinAdvances[isBold][character] = float(advance) / MeasureSize;
    return known[character] = float(advance) / MeasureSize;
}

Pixels Glyphs::Emoji(std::string_view text)
{
    TTF_Font* font = Open(emoji, EmojiFont, 0, EmojiSize);
    return font && !text.empty()
        ? FromSurface(TTF_RenderUTF8_Blended(font, std::string(text).c_str(), {255, 255, 255, 255}), true)
        : Pixels();
}

void Glyphs::SetForms(FontForms wanted)
{
    if (forms == wanted) return;
    Close();
    forms = wanted;
    Sheets::age++; // labels ask for their glyphs again
}

void Glyphs::Close()
{
    for (Font* font : {&drawn[0], &drawn[1], &measured[0], &measured[1], &emoji})
    {
        if (font->font) TTF_CloseFont(font->font);
        *font = {};
    }
    sets.clear();
    styles.clear();
    for (auto& known : advances) known.clear();
    for (auto& known : latinAdvances) std::fill(std::begin(known), std::end(known), 0.0f);
}
