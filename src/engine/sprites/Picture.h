// Sprites that are pictures: packed ones, read from their file when they are first drawn, or one from outside.
#pragma once

#include "engine/sprites/Sheets.h"
#include "engine/sprites/Sprite.h"

#include <array>

class Picture : public SpriteSource
{
public:
    Picture(std::string resource, int width, int height);
    explicit Picture(Pixels pixels);

    void Draw(Painter& painter, const Matrix& place, const Rect& area, const Brush& brush) override;
    Pixels Read(int width, int height) const override;
    Region OnSheet(float scale) override { return Place({scale, 0, 0, scale, 0, 0}, size, false); }

private:
    const Region& Place(const Matrix& place, Vector2 drawn, bool isGrey);
    const Region& PlaceStep(size_t step, bool isGrey);

    std::string resource_;
    Pixels pixels_; // only without a resource
    static constexpr size_t Steps = 16;
    std::array<Region, Steps> places_, greyPlaces_; // on the shared sheets, by size
    size_t lastStep_ = 0;
    uint32_t age_ = 0;
};
