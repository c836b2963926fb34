// The window, or its stand-in without a display, and the frame drawn on it. How large it is stands in engine/Screen.h.
#pragma once

#include "engine/sprites/Pixels.h"

#include <string>

struct SDL_Renderer;
struct SDL_Window;

namespace Window
{
// On a display it takes the height that there is room for, in the shape given. In a window wider than a tablet or narrower than
// a phone the game stands between dark bars.
void Open(const std::string& title, int width, int height, bool isOffscreen); // throws when nothing can be drawn at all
void Close();
bool IsOpen();
void SetCovered(bool isCovered); // frames go on undrawn, and the sheets keep what lies on them
bool IsSeen();                   // open and not covered
void SetIcon(const Pixels& icon);

void Resize(int width, int height); // as a user's drag of the window's edge does
void CheckSize();                   // tells Screen when the size has changed and come to rest; once a frame
float DotsPerInch();

void Clear(const Color& color);
void Present();
double PresentSeconds(); // that this thread has spent in the driver after all drawing calls, in all frames so far
Pixels Read();           // the frame as drawn so far; before Present

SDL_Renderer* Renderer();
SDL_Window* Handle();
}
