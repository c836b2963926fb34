/*
 * Turns characters into pictures on the shared sheets and tells how far each one moves the pen.
 * Letters come as outlines from a plain or a bold font and are stroked if the style asks for it;
 * higher characters that this font lacks come from the emoji font, in colour. Fonts are opened at
 * first use. Fonts, sets and advances are kept in globals here, which Close empties together and
 * later calls fill again.
 */
#include "engine/sprites/Glyphs.h"

#include "base/Log.h"
#include "base/Text.h"
#include "engine/sprites/Pixels.h"

#include <SDL2/SDL_ttf.h>
#include <freetype/ftadvanc.h>
#include <freetype/ftglyph.h>
#include <freetype/ftstroke.h>

#include <algorithm>
#include <memory>
#include <utility>

namespace
{
constexpr const char* Fonts[] = {
    "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc", "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"};
constexpr const char* EmojiFile = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
constexpr int EmojiSize = 109; // the only size in the emoji font
constexpr float EmojiAdvance = 1.25f;

FontForms forms = FontForms::Korean;

// FreeType draws the letters, since SDL_ttf has advances and outlines in whole pixels only. SDL_ttf draws emoji, some of which
// are several characters.
FT_Library library;
FT_Face faces[2]; // plain and bold
FT_Stroker stroker;
TTF_Font* emoji;

// The text fonts are collections with a face for each language, and this is the index of the face.
// It counts only when a face is opened, so a change of forms has to close the faces first.
int IndexOfForms()
{
    switch (forms)
    {
    case FontForms::Korean: return 1;
    case FontForms::Chinese: return 3;
    case FontForms::Japanese: break;
    }
    return 0;
}

// Null when the font cannot be opened.
FT_Face TextFont(bool isBold)
{
    FT_Face& face = faces[isBold];
    if (face) return face;
    const bool isReady = library || (FT_Init_FreeType(&library) == 0 && FT_Stroker_New(library, &stroker) == 0);
    if (!isReady || FT_New_Face(library, Fonts[isBold], IndexOfForms(), &face) != 0)
        LogError("The font {0} cannot be opened; its characters are missing", Fonts[isBold]);
    return face;
}

TTF_Font* EmojiFont()
{
    if (emoji) return emoji;
    if (!TTF_WasInit()) TTF_Init();
    emoji = TTF_OpenFont(EmojiFile, EmojiSize);
    if (!emoji) LogError("The font {0} cannot be opened ({1}); its characters are missing", EmojiFile, TTF_GetError());
    return emoji;
}

// Sets and styles run in parallel and must grow and be cleared together. The sets are held by
// pointer, so that a reference from Glyphs::Set outlives the growth of the vector.
std::vector<std::unique_ptr<GlyphSet>> sets;
std::vector<GlyphSet::Style> styles; // the style of each set
std::unordered_map<char32_t, float> advances[2];

constexpr char32_t TableEnd = 128;
float latinAdvances[2][TableEnd]; // 0: not yet known

// Where the emoji font draws what the text font has not.
bool IsEmoji(char32_t character, bool isBold)
{
    // Common letters end here, without a look into either font.
    if (character < 0x2190) return false;
    FT_Face text = TextFont(isBold);
    if (text && FT_Get_Char_Index(text, character) != 0) return false;
    TTF_Font* font = EmojiFont();
    return font && TTF_GlyphIsProvided32(font, character);
}

Glyph MakeEmoji(char32_t character, int pixels, int outline)
{
    Glyph made;
    made.isColored = true;
    // An emoji has no outline: its glyph stays without a region.
    if (outline > 0) return made;
    std::string text;
    AppendCodePoint(text, character);
    const Pixels picture = Glyphs::Emoji(text);
    if (picture.IsEmpty()) return made;
    // At 40 pixels the width is 50, and a picture of 100 by 80 becomes 40 high. Its middle lies at
    // half the height of a capital, so its top is 14.66 + 20 = 34.66 above the base line.
    const int width = int(std::lround(EmojiAdvance * float(pixels))), height = width * picture.height / picture.width;
    made.region = Sheets::Place(picture.Scaled(width, height));
    made.top = -Glyphs::CapHeight / 2 * float(pixels) - float(height) / 2;
    return made;
}

Glyph Make(char32_t character, const GlyphSet::Style& style)
{
    if (IsEmoji(character, style.isBold)) return MakeEmoji(character, style.pixels, style.outline);
    Glyph made;
    FT_Face face = TextFont(style.isBold);
    FT_Glyph form;
    // Any failure gives a glyph without a region. Hinting is off, so that shapes keep their
    // proportions at every size, as the unscaled advances do.
    if (!face || FT_Set_Pixel_Sizes(face, 0, FT_UInt(style.pixels)) != 0 ||
        FT_Load_Char(face, character, FT_LOAD_NO_HINTING) != 0 || FT_Get_Glyph(face->glyph, &form) != 0)
        return made;
    if (const int around = style.outline + style.fat; around > 0)
    {
        // The radius is in 64ths of a pixel, like the style: outline 128 and fat 64 reach 3 pixels
        // out, so that the ring still shows 2 pixels around the fattened character.
        FT_Stroker_Set(stroker, around, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        if (style.outline > 0) FT_Glyph_Stroke(&form, stroker, true); // a ring along the edge: the character covers the rest
        else FT_Glyph_StrokeBorder(&form, stroker, false, true);
    }
    // The calls that change `form` free the glyph they replace, so one FT_Done_Glyph at the end is
    // enough, even if this one fails.
    if (FT_Glyph_To_Bitmap(&form, FT_RENDER_MODE_NORMAL, nullptr, true) == 0)
    {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(form);
        Pixels picture(int(drawn->bitmap.width), int(drawn->bitmap.rows));
        // The coverage goes into all four bytes, which is white multiplied by its opacity: 0x80
        // becomes 0x80808080. Rows lie `pitch` bytes apart, which may be more than the width.
        for (int y = 0; y < picture.height; y++)
            for (int x = 0; x < picture.width; x++)
                picture.At(x, y) = drawn->bitmap.buffer[y * drawn->bitmap.pitch + x] * 0x01010101u;
        made.region = Sheets::Place(picture);
        made.left = float(drawn->left);
        // FreeType counts upwards from the base line, a Glyph downwards.
        made.top = float(-drawn->top);
    }
    FT_Done_Glyph(form);
    return made;
}
}

const Glyph& GlyphSet::FindAny(char32_t character)
{
    const auto [found, isNew] = all_.try_emplace(character);
    Glyph& glyph = found->second;
    // Made anew only if the sheets have dropped it; a glyph that got no region is not tried again.
    // Entries of the map stay where they are when it grows, so the pointers in latin_ remain
    // valid.
    if (isNew || (glyph.region.sheet && !Sheets::Holds(glyph.region))) glyph = Make(character, style_);
    if (character < Latin) latin_[character] = &glyph;
    return glyph;
}

GlyphSet& Glyphs::Set(const GlyphSet::Style& wanted)
{
    constexpr int Widest = 100 * 64;
    // Limited before the search, so that sizes 0 and 1 share one set.
    const GlyphSet::Style style{std::clamp(wanted.pixels, 1, 2000), wanted.isBold, std::clamp(wanted.outline, 0, Widest),
        std::clamp(wanted.fat, 0, Widest)};
    const auto found = std::ranges::find(styles, style);
    if (found != styles.end()) return *sets[size_t(found - styles.begin())];
    styles.push_back(style);
    return *sets.emplace_back(std::make_unique<GlyphSet>(style));
}

float Glyphs::Advance(char32_t character, bool isBold)
{
    // A character whose advance really is 0 falls through to the map, which remembers zeros too.
    if (character < TableEnd && latinAdvances[isBold][character] > 0) return latinAdvances[isBold][character];
    auto& known = advances[isBold];
    if (const auto found = known.find(character); found != known.end()) return found->second;
    if (IsEmoji(character, isBold)) return known[character] = EmojiAdvance;
    FT_Fixed units = 0;
    FT_Face face = TextFont(isBold);
    if (face) FT_Get_Advance(face, FT_Get_Char_Index(face, character), FT_LOAD_NO_SCALE, &units);
    // Font units become shares of the size: 500 units of 1000 are 0.5. Without a face, 0 is
    // remembered until Close.
    const float advance = face ? float(units) / float(face->units_per_EM) : 0;
    if (character < TableEnd) latinAdvances[isBold][character] = advance;
    return known[character] = advance;
}

Pixels Glyphs::Emoji(std::string_view text)
{
    TTF_Font* font = EmojiFont();
    return font && !text.empty()
        ? FromSurface(TTF_RenderUTF8_Blended(font, std::string(text).c_str(), {255, 255, 255, 255}), true)
        : Pixels();
}

void Glyphs::SetForms(FontForms wanted)
{
    if (forms == wanted) return;
    // Faces, advances and sets all depend on the forms. References to sets and glyphs end here.
    Close();
    forms = wanted;
    Sheets::age++; // labels ask for their glyphs again
}

void Glyphs::Close()
{
    if (emoji) TTF_CloseFont(std::exchange(emoji, nullptr));
    // The stroker belongs to the library and must go before it. The handles become null, so that
    // the next use opens everything again.
    FT_Stroker_Done(std::exchange(stroker, nullptr));
    FT_Done_FreeType(std::exchange(library, nullptr)); // with its faces
    std::ranges::fill(faces, nullptr);
    sets.clear();
    styles.clear();
    for (auto& known : advances) known.clear();
    for (auto& known : latinAdvances) std::fill(std::begin(known), std::end(known), 0.0f);
}
