// Paints the parts of figures. An artist gives only flat shapes; the brush adds light, shade and lines of ink, so that all
// figures look as if one hand had drawn them.
#pragma once

#include "engine/sprites/Pixels.h"

#include <span>
#include <vector>

struct Mark
{
    enum Way
    {
        Piece,  // lies on what is there, with its own line and shade
        Joined, // grows the last piece
        Upon,   // colours the last piece and ends at its edge
        Flat    // neither line nor shade
    } way = Piece;
    Color color;
    std::vector<Vector2> points;   // around an area, or along a stroke; y goes up
    float width = 0, endWidth = 0; // of a stroke
};

struct Painted
{
    Pixels pixels;
    Vector2 origin; // from the upper left corner
};

// `fineness`: pixels for one unit of the marks. `line`: pixels of ink around each piece; `outline`: how many more around the
// whole.
Painted PaintMarks(std::vector<Mark> marks, float fineness, float line, float outline);
