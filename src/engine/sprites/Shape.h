// Sprites that are drawn and not kept as pictures: panels, buttons, gauges, cards. Each is a tinted ground with fixed lines
// over it (an outline, light under the upper edge, a darker foot, a short shadow) and is sliced, so that it looks the same
// at any size.
#pragma once

#include "engine/sprites/Sheets.h"
#include "engine/sprites/Sprite.h"

#include <map>

struct ShapeStyle // canvas units
{
    struct Line
    {
        float width = 0;
        Color color;
    };
    struct Stop // of the ground's colours, from the top
    {
        float at = 0; // 0 to 1
        Color color;
    };

    float radius = 0, lowerRadius = -1; // of the corners; -1: all are alike
    Line ink;                           // the outline
    Line rim;                           // a band inside the outline
    Line light, foot;                   // inside, under the upper and above the lower edge
    Line drop;                          // the shadow below it
    float glow = 0;                     // how much lighter the middle is, and how much darker the edges are
    Color halo{0, 0, 0, 0};             // light that fades from the middle to the edges
    std::vector<Stop> ground;
};

class Shape : public SpriteSource
{
public:
    Shape(std::string name, ShapeStyle style);

    void Draw(Painter& painter, const Matrix& place, const Rect& area, const Brush& brush) override;
    Pixels Read(int width, int height) const override; // one unit a pixel; the shadow lies below, outside the height
    float PressedShift() const { return style_.drop.width * 0.75f; } // how far it sinks

private:
    struct Parts
    {
        Region ground, lines; // none where there is nothing to see
        float cut = 0;        // how much of each side is not stretched; 0 until they are made
        float below = 0;      // of the lines: the shadow under the lower edge
    };
    const Parts& Cut(float mostRadius, bool isPressed);
    const Region& Glow(int width, int height);
    const Region& Halo();

    ShapeStyle style_;
    bool isOpaque_;                               // apart from its corners and its outline
    std::map<std::pair<int, bool>, Parts> parts_; // by radius in pixels, and whether pressed
    std::map<std::pair<int, int>, Region> glows_; // by size
};
