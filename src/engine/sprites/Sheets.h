// Where everything visible lies, at the size in which it is drawn. A driver pays most for a change of textures, so in ordinary
// play it all shares one tall sheet. Pictures and glyphs are put there when they are first needed; when it is full, what has
// not been seen for longest makes room.
//
//     if (!Sheets::Holds(region_)) region_ = Sheets::Place(Paint());
#pragma once

#include <cstdint>

struct Pixels;
struct SDL_Texture;

struct Region // a place on a sheet; none without a sheet
{
    SDL_Texture* sheet = nullptr;
    float left = 0, top = 0, right = 0, bottom = 0; // shares of the sheet
    float width = 0, height = 0;                    // pixels
    uint32_t number = 0, age = 0;                   // for Holds: which one it is, and when it was last asked for
};

namespace Sheets
{
// While this number stays the same, every region that was placed or asked for is still valid. Code that keeps copies of regions
// compares it.
inline uint32_t age = 1;
inline uint32_t Age() { return age; }

Region Place(const Pixels& pixels);
Region White(); // a spot of plain white, for areas of one colour

bool Renew(Region& region); // the slow half of Holds
// Whether the region still shows what was placed there; if not, it becomes none. Asking tells the sheets that it is still needed.
inline bool Holds(Region& region) { return region.age == age || Renew(region); }

void BeginFrame();
void Clear(); // drops all sheets
int Count();
}
