// A picture in the world: 100 of its pixels are one unit, its middle is the object's place.
#pragma once

#include "engine/drawing/Graphic.h"
#include "engine/sprites/Sprite.h"

constexpr float PixelsPerUnit = 100;

class SpriteRenderer : public Graphic
{
public:
    Sprite sprite;
    float grey = 0; // 0 in colour, 1 without
    Vector2 area;   // units that a drawn shape covers, or that a picture fills again and again; 0: once, in its own size
    Vector2 offset; // of those pictures, in shares of their size: scrolls them
    bool isMirrored = false;

    void Draw(Painter& painter, const Matrix& place, float alpha) override;
    Vector2 PreferredSize() override { return sprite.Size() * (1 / PixelsPerUnit); }
    FIELDS_OF(Graphic, sprite, grey, area, offset, isMirrored)
};
