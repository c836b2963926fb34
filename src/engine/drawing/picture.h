// Sprites that are pictures: a part of a packed sheet, or a whole picture from outside.
#pragma once

#include "engine/drawing/sheets.h"
#include "engine/drawing/sprite.h"

#include <array>

class Picture : public SpriteSource
{
public:
    Picture(std::shared_ptr<const Pixels> sheet, int x, int y, int width, int height);

    void Draw(Painter& painter, const Matrix& place, const Rect& area, const Brush& brush) override;
    Pixels Read(int width, int height) const override;
    Region OnSheet(float scale) override { return Place({scale, 0, 0, scale, 0, 0}, size, false); }

private:
    const Region& Place(const Matrix& place, Vector2 drawn, bool isGrey);
    const Region& PlaceStep(size_t step, bool isGrey);

    std::shared_ptr<const Pixels> sheet_;
    int x_, y_, width_, height_;
    static constexpr size_t Steps = 16;
    std::array<Region, Steps> places_, greyPlaces_; // on the shared sheets, by size
    size_t lastStep_ = 0;
    uint32_t age_ = 0;
};
