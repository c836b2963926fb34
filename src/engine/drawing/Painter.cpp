/*
 * Gathers quads in one vertex array and cuts it into batches wherever the sheet or the clip
 * changes. EndBatch closes the open batch and drops the quads that can't show; Cover later removes
 * those hidden behind something drawn over them. Flush sends the batches in the order of drawing
 * and starts the array afresh. A pointer from Quads must be filled before the next call that may
 * end the batch or enlarge the array.
 */
#include "engine/drawing/Painter.h"

#include "engine/Screen.h"
#include "engine/drawing/Window.h"

#include <SDL2/SDL.h>

#include <algorithm>

namespace
{
constexpr size_t UsualQuads = 16384;

// Areas that don't meet give a size of 0, not a negative one.
Rect Overlap(const Rect& a, const Rect& b)
{
    const float left = std::max(a.x, b.x), low = std::max(a.y, b.y);
    return {left, low, std::max(0.0f, std::min(a.Right(), b.Right()) - left), std::max(0.0f, std::min(a.Top(), b.Top()) - low)};
}

// Whether a quad may colour a pixel of this area. The driver spends as much time on a quad that can't be seen.
bool Shows(const Vertex* quad, const Rect& seen)
{
    const Vertex &first = quad[0], &opposite = quad[2];
    const bool isInside = first.x > seen.x && first.x < seen.Right() && first.y > seen.y && first.y < seen.Top();
    if (isInside && first.tint.a > 0 && first.x != opposite.x && first.y != opposite.y) return true; // the usual case
    // Only a quad with all four corners transparent is dropped for its colour.
    if ((quad[0].tint.a | quad[2].tint.a) == 0 && (quad[1].tint.a | quad[3].tint.a) == 0) return false;
    const auto reaches = [quad](float Vertex::*axis, float from, float to) {
        const float a = quad[0].*axis, b = quad[1].*axis, c = quad[2].*axis, d = quad[3].*axis;
        const float least = std::min(std::min(a, b), std::min(c, d)), most = std::max(std::max(a, b), std::max(c, d));
        // Strict, so a quad without width or height, or one that just touches the edge, is
        // dropped. For a turned quad this tests its bounding box, which may keep one too many but
        // loses none.
        return std::max(least, from) < std::min(most, to);
    };
    return reaches(&Vertex::x, seen.x, seen.Right()) && reaches(&Vertex::y, seen.y, seen.Top());
}

void ApplyClip(const std::optional<Rect>& clip)
{
    if (!clip)
    {
        SDL_RenderSetClipRect(Window::Renderer(), nullptr);
        return;
    }
    const int left = int(std::round(clip->x)), top = int(std::round(clip->y));
    // The edges are rounded, not the size, so that clips sharing an edge meet without a gap: from
    // 10.4 to 20.6 becomes 10 to 21, 11 pixels wide.
    const SDL_Rect pixels{left, top, int(std::round(clip->Right())) - left, int(std::round(clip->Top())) - top};
    SDL_RenderSetClipRect(Window::Renderer(), &pixels);
}
}

Tint::Tint(const Color& color, float alpha)
{
    // Adding 0.5 rounds to the nearest step: white at alpha 0.5 becomes 128 in all four parts.
    const auto byte = [](float value) { return uint8_t(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
    const float whole = color.a * alpha;
    r = byte(color.r * whole);
    g = byte(color.g * whole);
    b = byte(color.b * whole);
    a = byte(whole);
}

Painter::Painter() { StartOn(nullptr, UsualQuads); }

void Painter::StartOn(SDL_Texture* sheet, size_t count)
{
    // Must come before sheet_ changes, as the open batch belongs to the old sheet. It may also
    // free room, so the size is checked afterwards.
    if (sheet != sheet_) EndBatch();
    sheet_ = sheet;
    if (used_ + count * 4 <= vertices_.size()) return;
    vertices_.resize(2 * used_ + count * 4);
    // Two triangles for each quad. Six indices stand for four vertices, so the loop goes on where
    // the earlier ones end.
    for (int first = int(corners_.size() / 6 * 4); first < int(vertices_.size()); first += 4)
        for (int corner : {0, 1, 2, 0, 2, 3}) corners_.push_back(first + corner);
}

// Moves the kept quads together in place, in their old order. `kept` is never ahead of `quad`, so
// nothing unread is overwritten.
size_t Painter::Thin(size_t first, size_t end, const auto& isSeen)
{
    size_t kept = first;
    for (size_t quad = first; quad < end; quad += 4)
    {
        if (!isSeen(&vertices_[quad])) continue;
        if (kept != quad) std::copy_n(&vertices_[quad], 4, &vertices_[kept]);
        kept += 4;
    }
    return kept;
}

void Painter::EndBatch()
{
    const std::optional<Rect> clip = clips_.empty() ? std::nullopt : std::optional(clips_.back());
    const Rect seen = clip.value_or(Screen::Area());
    const size_t end = Thin(first_, used_, [&](const Vertex* quad) { return Shows(quad, seen); });
    if (end > first_) batches_.push_back({sheet_, first_, end - first_, clip});
    // The room of dropped quads is used again by the next batch.
    first_ = used_ = end;
}

void Painter::Quad(const Matrix& place, const Rect& area, const Region& region, Tint tint)
{
    if (region.sheet) SetCorners(Quads(region.sheet, 1), place, area, region, tint);
}

void Painter::Fill(const Matrix& place, const Rect& area, Tint tint) { Quad(place, area, Sheets::White(), tint); }

void Painter::Cover(const Rect& pixels)
{
    constexpr float LeastShare = 0.1f; // of the window: below that it isn't worth the search
    const Vector2 window = Screen::Size();
    // Under a clip the covering picture may itself be cut off, so nothing can be said about what
    // lies behind it.
    if (IsClipping() || pixels.width * pixels.height < window.x * window.y * LeastShare) return;
    EndBatch();
    const auto holds = [&](float x, float y) {
        return x >= pixels.x && x <= pixels.Right() && y >= pixels.y && y <= pixels.Top();
    };
    const auto isSeen = [&](const Vertex* quad) {
        // A rectangle that holds all four corners holds the whole quad.
        return !std::all_of(quad, quad + 4, [&](const Vertex& corner) { return holds(corner.x, corner.y); });
    };
    std::erase_if(batches_, [&](Batch& batch) {
        if (batch.clip && holds(batch.clip->x, batch.clip->y) && holds(batch.clip->Right(), batch.clip->Top())) return true;
        // The batch shrinks but stays where it begins; the gap in the array remains until Flush.
        batch.count = Thin(batch.first, batch.first + batch.count, isSeen) - batch.first;
        return batch.count == 0;
    });
}

void Painter::Flush()
{
    EndBatch();
    for (const Batch& batch : batches_)
    {
        ApplyClip(batch.clip);
        const Vertex& first = vertices_[batch.first];
        constexpr int step = sizeof(Vertex);
        // The vertices are passed from the batch's first one, so the same indices, counted from 0,
        // serve every batch.
        SDL_RenderGeometryRaw(Window::Renderer(), batch.sheet, &first.x, step, reinterpret_cast<const SDL_Color*>(&first.tint),
            step, &first.u, step, int(batch.count), corners_.data(), int(batch.count / 4 * 6), sizeof(int));
    }
    ApplyClip(std::nullopt);
    calls_ += int(batches_.size());
    batches_.clear();
    first_ = used_ = 0;
}

// The batch ends first because EndBatch reads the clip on top. Each entry is already cut by the
// one below, so the top alone is enough for drawing.
void Painter::PushClip(const Rect& pixels)
{
    EndBatch();
    clips_.push_back(clips_.empty() ? pixels : Overlap(clips_.back(), pixels));
}

void Painter::PopClip()
{
    EndBatch();
    clips_.pop_back();
}

bool Painter::IsVisible(const Rect& pixels) const
{
    const Rect seen = clips_.empty() ? Screen::Area() : clips_.back();
    return pixels.x < seen.Right() && pixels.Right() > seen.x && pixels.y < seen.Top() && pixels.Top() > seen.y;
}
