/*
 * Fills a rectangle around a hole that has the shape of another image's sprite. Draw puts up to
 * four plain rectangles around the hole and an inverted copy of the picture into it, which is kept
 * between frames.
 */
#include "engine/drawing/Curtain.h"

#include "engine/Screen.h"
#include "engine/drawing/Painter.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>

COMPONENTS(Curtain)

void Curtain::OnAdded()
{
    Graphic::OnAdded();
    Owner()->MakeRect();
}

// Below one pixel a hole counts as none. The area may be written even when the answer is false, so
// use it only after true.
bool Curtain::FindHole(Rect& area) const
{
    const Image* image = hole.Get();
    if (!image || !image->sprite || !image->IsActiveAndEnabled()) return false;
    area = image->Owner()->WorldRect();
    return area.width >= 1 && area.height >= 1;
}

// The hole lets touches through in its whole rectangle, whatever the picture's shape.
bool Curtain::IsHit(Vector2 point) const
{
    Rect area;
    return !FindHole(area) || !area.Contains(point);
}

void Curtain::Draw(Painter& painter, const Matrix&, float alpha)
{
    const Tint tint(color, alpha);
    const Matrix down{1, 0, 0, -1, 0, Screen::Size().y}; // whole pixels of the screen, so that no seam shows
    // Rounds the edges, not the size, so that neighbours meet: from 10.4 to 15.7 becomes 10 to 16,
    // 6 wide, where the rounded width would be 5.
    const auto edge = [](const Rect& r) {
        return Rect{
            std::round(r.x), std::round(r.y), std::round(r.Right()) - std::round(r.x), std::round(r.Top()) - std::round(r.y)};
    };
    const Rect all = edge(Owner()->WorldRect());
    Rect area;
    if (!FindHole(area)) return painter.Fill(down, all, tint);

    area = edge(area);
    const Vector2 size{area.width, area.height};
    // Made anew only when the sheets have dropped it or the sprite or the size in pixels has
    // changed.
    if (!Sheets::Holds(around_) || cut_ != hole->sprite || cutSize_ != size)
    {
        cut_ = hole->sprite;
        cutSize_ = size;
        Pixels pixels = cut_->Read(int(size.x), int(size.y)).Part(0, 0, int(size.x), int(size.y));
        // The inverted alpha goes into all four bytes: 255 becomes 0, and 64 becomes 191 in each.
        for (uint32_t& pixel : pixels.data) pixel = (255 - (pixel >> 24)) * 0x1010101;
        around_ = Sheets::Place(pixels);
    }
    const auto fill = [&](float left, float low, float right, float top) {
        if (right > left && top > low) painter.Fill(down, {left, low, right - left, top - low}, tint);
    };
    // Below and above over the full width, then left and right between them. None overlap, so a
    // translucent colour isn't laid on twice. Where the hole reaches past an edge, the strip is
    // empty and skipped.
    fill(all.x, all.y, all.Right(), std::min(area.y, all.Top()));
    fill(all.x, std::max(area.Top(), all.y), all.Right(), all.Top());
    const float low = std::max(area.y, all.y), top = std::min(area.Top(), all.Top());
    fill(all.x, low, std::min(area.x, all.Right()), top);
    fill(std::max(area.Right(), all.x), low, all.Right(), top);
    painter.Quad(down, area, around_, tint);
}
