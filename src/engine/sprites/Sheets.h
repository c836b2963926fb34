// Shared sheets that hold everything visible, at the size in which it is drawn: what lies on one sheet is drawn in one
// call. Pictures and glyphs are put there when they are first needed.
#pragma once

#include <cstdint>

struct Pixels;
struct SDL_Texture;

struct Region // a place on a sheet; none without a sheet
{
    SDL_Texture* sheet = nullptr;
    float left = 0, top = 0, right = 0, bottom = 0; // shares of the sheet
    float width = 0, height = 0;                    // pixels
};

namespace Sheets
{
Region Place(const Pixels& pixels);
Region White(); // a spot of plain white, for areas of one colour

// Drops all sheets. Whoever keeps regions compares `Age`, which then has changed, and places his pictures anew.
void Clear();
inline uint32_t age = 1; // changed by Clear alone
inline uint32_t Age() { return age; }
void Tidy(); // before a frame: clears them when there are far more than what is shown needs
int Count();
}
