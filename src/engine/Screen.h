// The window's inner area in pixels, and how large a unit of the interface is on it.
#pragma once

#include "engine/Geometry.h"

namespace Screen
{
constexpr Vector2 DesignSize{1080, 1920}; // of the interface, in units

Vector2 Size();
inline Rect Area() { return {0, 0, Size().x, Size().y}; }
void SetSize(Vector2 pixels); // by the window, when it opens and when somebody resizes it
float CanvasScale();          // pixels a unit: the design just fits
}
