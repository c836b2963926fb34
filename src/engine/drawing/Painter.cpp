#include "engine/drawing/Painter.h"

#include "engine/Screen.h"
#include "engine/drawing/Window.h"
#include "engine/sprites/Uploads.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <span>

namespace
{
constexpr size_t UsualQuads = 16384;

Rect Overlap(const Rect& a, const Rect& b)
{
    const float left = std::max(a.x, b.x), low = std::max(a.y, b.y);
    return {left, low, std::max(0.0f, std::min(a.Right(), b.Right()) - left), std::max(0.0f, std::min(a.Top(), b.Top()) - low)};
}

bool Meet(const Rect& a, const Rect& b) { return a.x <= b.Right() && b.x <= a.Right() && a.y <= b.Top() && b.y <= a.Top(); }

Rect BoundsOf(std::span<const Vertex> vertices)
{
    Vector2 low{INFINITY, INFINITY}, high{-INFINITY, -INFINITY};
    for (const Vertex& vertex : vertices)
    {
        low = {std::min(low.x, vertex.x), std::min(low.y, vertex.y)};
        high = {std::max(high.x, vertex.x), std::max(high.y, vertex.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void ApplyClip(const std::optional<Rect>& clip)
{
    if (!clip)
    {
        SDL_RenderSetClipRect(Window::Renderer(), nullptr);
        return;
    }
    const int left = int(std::round(clip->x)), top = int(std::round(clip->y));
    const SDL_Rect pixels{left, top, int(std::round(clip->Right())) - left, int(std::round(clip->Top())) - top};
    SDL_RenderSetClipRect(Window::Renderer(), &pixels);
}
}

Tint::Tint(const Color& color, float alpha)
{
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
    if (sheet != sheet_) EndBatch();
    sheet_ = sheet;
    if (used_ + count * 4 <= vertices_.size()) return;
    vertices_.resize(2 * used_ + count * 4);
    for (int first = int(corners_.size() / 6 * 4); first < int(vertices_.size()); first += 4)
        for (int corner : {0, 1, 2, 0, 2, 3}) corners_.push_back(first + corner);
}

void Painter::EndBatch()
{
    const std::optional<Rect> clip = clips_.empty() ? std::nullopt : std::optional(clips_.back());
    if (clip && (clip->width <= 0 || clip->height <= 0)) used_ = first_;
    if (used_ > first_) batches_.push_back({sheet_, first_, used_ - first_, clip});
    first_ = used_;
}

void Painter::Quad(const Matrix& place, const Rect& area, const Region& region, Tint tint)
{
    if (region.sheet) SetCorners(Quads(region.sheet, 1), place, area, region, tint);
}

void Painter::Fill(const Matrix& place, const Rect& area, Tint tint) { Quad(place, area, Sheets::White(), tint); }

// A change of sheets is what a driver pays most for. So a batch moves up to the last one of its sheet, if it touches none
// between.
void Painter::GatherBatches()
{
    if (batches_.size() < 3) return;
    for (auto batch = batches_.begin(); batch != batches_.end(); ++batch)
    {
        batch->bounds = BoundsOf({&vertices_[batch->first], batch->count});
        const auto isKin = [&](const Batch& other) { return other.sheet == batch->sheet && other.clip == batch->clip; };
        auto place = batch;
        while (place != batches_.begin() && !isKin(place[-1]) && !Meet(place[-1].bounds, batch->bounds)) --place;
        if (place != batches_.begin() && isKin(place[-1])) std::rotate(place, batch, batch + 1);
    }
}

void Painter::Flush()
{
    EndBatch();
    GatherBatches();
    Uploads::Finish();
    for (const Batch& batch : batches_)
    {
        ApplyClip(batch.clip);
        const Vertex& first = vertices_[batch.first];
        constexpr int step = sizeof(Vertex);
        SDL_RenderGeometryRaw(Window::Renderer(), batch.sheet, &first.x, step, reinterpret_cast<const SDL_Color*>(&first.tint),
            step, &first.u, step, int(batch.count), corners_.data(), int(batch.count / 4 * 6), sizeof(int));
    }
    ApplyClip(std::nullopt);
    calls_ += int(batches_.size());
    batches_.clear();
    first_ = used_ = 0;
}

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
    const Rect seen = clips_.empty() ? Rect{0, 0, Screen::Size().x, Screen::Size().y} : clips_.back();
    return pixels.x < seen.Right() && pixels.Right() > seen.x && pixels.y < seen.Top() && pixels.Top() > seen.y;
}
