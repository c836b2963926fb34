// Sprites that are pictures: packed ones, read from their file when they are first drawn, or one from outside.
#pragma once

#include "engine/sprites/Sheets.h"
#include "engine/sprites/Sprite.h"

#include <array>
#include <future>

class Picture : public SpriteSource
{
public:
    Picture(std::string resource, int width, int height);
    explicit Picture(Pixels pixels);

    void Draw(Painter& painter, const Matrix& place, const Rect& area, const Brush& brush) override;
    Pixels Read(int width, int height) const override;
    Region OnSheet(float scale) override { return Place({scale, 0, 0, scale, 0, 0}, size, false); }

    // Called by each frame. In a frame that may not wait, only a few small pictures are made at once; a second thread makes the
    // others, which until then show in a size that exists already, or not at all.
    static void SetMayWait(bool mayWait);

private:
    struct Order // for the second thread
    {
        size_t step = 0;
        bool isGrey = false;
        std::future<Pixels> pixels;
    };

    const Region& Place(const Matrix& place, Vector2 drawn, bool isGrey);
    const Region& PlaceStep(size_t step, bool isGrey);
    void PlaceAside(size_t step, bool isGrey);
    const Region& Nearest(size_t step, bool isGrey);
    std::pair<int, int> SizeAt(size_t step) const;

    std::string resource_;
    Pixels pixels_; // only without a resource
    static constexpr size_t Steps = 16;
    std::array<Region, Steps> places_, greyPlaces_; // on the shared sheets, by size
    size_t lastStep_ = 0;
    Order order_;
};
