// The pictures of characters, made when they are first needed and kept on the shared sheets. What the main font lacks
// comes from the next one; emoji keep their colours.
#pragma once

#include "engine/drawing/sheets.h"

#include <string_view>

struct Pixels;

enum class FontForms { Korean, Chinese, Japanese }; // how characters look that these languages share

struct Glyph
{
    Region region;
    float left = 0, top = 0;  // of the picture, in pixels from the pen on the base line, downwards
    bool isColored = false;   // takes no colour from the text
};

namespace Glyphs
{
// In shares of the font's size.
constexpr float Ascent = 1.16f, LineHeight = 1.448f, CapHeight = 0.733f;

// `outline`: pixels around the character; 0 is the character itself. The reference holds until Sheets::Age changes.
const Glyph& Find(char32_t character, int pixels, bool isBold, int outline);
float Advance(char32_t character, bool isBold); // in shares of the font's size

Pixels Emoji(std::string_view text);             // in the one size in which the font has it; also those of several characters

void SetForms(FontForms forms); // texts that are shown already change with it
FontForms Forms();
void Close();
}
