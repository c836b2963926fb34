// Pixels on their way onto the sheets. Writing to a texture makes the driver finish all that it was told to draw from it, so
// they wait, and go together before a frame's first call.
#pragma once

#include "engine/sprites/Pixels.h"

struct SDL_Texture;

namespace Uploads
{
void Add(SDL_Texture* sheet, int x, int y, Pixels pixels);
void Finish();
void Forget(); // when the sheets are dropped
}
