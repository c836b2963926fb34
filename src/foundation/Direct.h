// A side or corner of something, as bits that can be tested alone.
#pragma once

#include "base/Enums.h"

enum class eDirect
{
    None = 0,
    Left = 1,
    Right = 2,
    Top = 4,
    Bottom = 8,
    Center = 16,
    TopLeft = Top | Left,
    TopRight = Top | Right,
    BottomLeft = Bottom | Left,
    BottomRight = Bottom | Right,
    LeftCenter = Left | Center,
    RightCenter = Right | Center,
    TopCenter = Top | Center,
    BottomCenter = Bottom | Center,
};
ENUM_NAMES(eDirect, None, Left, Right, Top, Bottom, Center, TopLeft, TopRight, BottomLeft, BottomRight, LeftCenter, RightCenter,
    TopCenter, BottomCenter)
