/*
 * Collects pixels for the sheets in a list and writes them in the order they were added, then
 * empties the list.
 */
#include "engine/sprites/Uploads.h"

#include <SDL2/SDL.h>

namespace
{
struct Upload
{
    SDL_Texture* sheet;
    SDL_Rect place;
    Pixels pixels;
};
std::vector<Upload> uploads;
}

void Uploads::Add(SDL_Texture* sheet, int x, int y, Pixels pixels)
{
    uploads.push_back({sheet, {x, y, pixels.width, pixels.height}, std::move(pixels)});
}

void Uploads::Finish()
{
    // The pitch is in bytes, four to a pixel, with no gap between rows.
    for (const auto& [sheet, place, pixels] : uploads) SDL_UpdateTexture(sheet, &place, pixels.data.data(), pixels.width * 4);
    Forget();
}

void Uploads::Forget() { uploads.clear(); }
