/*
 * Keeps the window's size and tells the canvases only after a new one is stored.
 */
#include "engine/Screen.h"

#include "engine/objects/Canvas.h"

#include <algorithm>

namespace
{
Vector2 size = Screen::DesignSize;
}

Vector2 Screen::Size() { return size; }

void Screen::SetSize(Vector2 pixels)
{
    if (pixels == size || pixels.x < 1 || pixels.y < 1) return;
    size = pixels;
    Canvas::OnScreenResized();
}

// 540 x 1200 pixels give min(0.5, 0.625) = 0.5.
float Screen::CanvasScale() { return std::min(size.x / DesignSize.x, size.y / DesignSize.y); }
