/*
 * Centres a sprite on its object, turns its pixels into world units and hands it to the painter.
 */
#include "engine/drawing/SpriteRenderer.h"

#include "engine/drawing/Painter.h"

#include <algorithm>

COMPONENTS(SpriteRenderer)

void SpriteRenderer::Draw(Painter& painter, const Matrix& place, float alpha)
{
    if (!sprite) return;
    const bool isRepeated = area.x > 0 && area.y > 0;
    const Vector2 size = isRepeated ? area * PixelsPerUnit : sprite.Size();
    // A negative x axis mirrors the picture about its middle.
    const float across = (isMirrored ? -1 : 1) / PixelsPerUnit, up = 1 / PixelsPerUnit;
    const Matrix pixels{place.a * across, place.b * across, place.c * up, place.d * up, place.x, place.y};
    // The short way, for a plain picture with a region at hand: one quad. Ready gets the square of
    // the longer axis, so a picture shown twice as large asks with 4.
    if (!isRepeated && grey <= 0)
        if (const Region* region =
                sprite->Ready(std::max(pixels.a * pixels.a + pixels.b * pixels.b, pixels.c * pixels.c + pixels.d * pixels.d)))
            return SetCorners(
                painter.Quads(region->sheet, 1), pixels, {-size.x / 2, -size.y / 2, size.x, size.y}, *region, Tint(color, alpha));
    sprite->Draw(painter, pixels, {-size.x / 2, -size.y / 2, size.x, size.y},
        {.color = color, .alpha = alpha, .grey = grey, .shift = offset, .isRepeated = isRepeated});
}
