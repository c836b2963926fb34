// Covers its rectangle with one colour, but for a hole in the shape of a picture: what lies under the hole can be seen and
// touched.
#pragma once

#include "engine/drawing/Image.h"

class Curtain : public Graphic
{
public:
    Ref<Image> hole; // its rectangle and sprite; it need not be drawn itself (alpha 0). None, or switched off: no hole

    void Draw(Painter& painter, const Matrix& place, float alpha) override;
    bool IsHit(Vector2 point) const override;
    void OnAdded() override;
    FIELDS_OF(Graphic, hole)

private:
    bool FindHole(Rect& area) const; // on the screen

    Region around_; // the picture inverted: opaque where it is clear
    Sprite cut_;
    Vector2 cutSize_;
};
