// The pictures of characters, made when they are first needed and kept on the shared sheets. What the main font lacks
// comes from the next one; emoji keep their colours.
#pragma once

#include "engine/sprites/Sheets.h"

#include <string_view>
#include <unordered_map>

struct Pixels;

enum class FontForms
{
    Korean,
    Chinese,
    Japanese
}; // how characters look that these languages share

struct Glyph
{
    Region region;
    float left = 0, top = 0; // of the picture, in pixels from the pen on the base line, downwards
    bool isColored = false;  // takes no colour from the text
};

// All characters of one size, weight and outline.
class GlyphSet
{
public:
    struct Style
    {
        int pixels;
        bool isBold;
        int outline; // 64ths of a pixel around the character; 0 is the character itself
        int fat = 0; // 64ths of a pixel by which that has grown on all sides
        bool operator==(const Style&) const = default;
    };
    explicit GlyphSet(const Style& style) : style_(style) {}

    const Glyph& Find(char32_t character)
    {
        if (character < Latin && latin_[character] && latin_[character]->region.age == Sheets::Age()) return *latin_[character];
        return FindAny(character);
    }

private:
    const Glyph& FindAny(char32_t character);

    static constexpr char32_t Latin = 128; // numbers change most often: their alphabet is found without a search
    Style style_;
    const Glyph* latin_[Latin] = {};
    std::unordered_map<char32_t, Glyph> all_;
};

namespace Glyphs
{
// In shares of the font's size.
constexpr float Ascent = 1.16f, LineHeight = 1.448f, CapHeight = 0.733f;
float Advance(char32_t character, bool isBold);

GlyphSet& Set(const GlyphSet::Style& style); // it stays until the forms change
Pixels Emoji(std::string_view text);         // in the one size in which the font has it; also those of several characters

void SetForms(FontForms forms); // texts that are shown already change with it
void Close();
}
