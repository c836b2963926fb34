// Where a developer's buttons would stand on the scenes before the game. Neither "Patch" nor "Login" has any.
#pragma once

#include "engine/Geometry.h"

struct DeveloperGrid
{
    Vector2 mGuiStart{100, 500}, mGuiSize{250, 100}, mGuiDiff{50, 100}; // the first cell's corner, a cell, the gaps
    Rect mCurArea;                                                      // the cell that was asked for last

    Rect GetArea(int line, int col) // `line` counts to the right
    {
        const Vector2 corner = mGuiStart + (mGuiSize + mGuiDiff) * Vector2(float(line), float(col));
        return mCurArea = {corner.x, corner.y, mGuiSize.x, mGuiSize.y};
    }
};
