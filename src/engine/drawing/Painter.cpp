#include "engine/drawing/Painter.h"

#include "engine/Screen.h"
#include "engine/drawing/Window.h"

#include <SDL2/SDL.h>

#include <algorithm>

namespace
{
constexpr size_t MostQuads = 16384;

Rect Overlap(const Rect& a, const Rect& b)
{
    const float left = std::max(a.x, b.x), low = std::max(a.y, b.y);
    return {left, low, std::max(0.0f, std::min(a.Right(), b.Right()) - left), std::max(0.0f, std::min(a.Top(), b.Top()) - low)};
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

Painter::Painter() : vertices_(MostQuads * 4)
{
    corners_.reserve(MostQuads * 6);
    for (int first = 0; first < int(MostQuads * 4); first += 4)
        for (int corner : {0, 1, 2, 0, 2, 3}) corners_.push_back(first + corner);
}

void Painter::StartOn(SDL_Texture* sheet, size_t count)
{
    Flush();
    sheet_ = sheet;
    if (count <= MostQuads) return;
    vertices_.resize(count * 4);
    for (int first = int(corners_.size() / 6 * 4); first < int(vertices_.size()); first += 4)
        for (int corner : {0, 1, 2, 0, 2, 3}) corners_.push_back(first + corner);
}

void Painter::Quad(const Matrix& place, const Rect& area, const Region& region, Tint tint)
{
    if (region.sheet) SetCorners(Quads(region.sheet, 1), place, area, region, tint);
}

void Painter::Fill(const Matrix& place, const Rect& area, Tint tint) { Quad(place, area, Sheets::White(), tint); }

void Painter::Flush()
{
    if (used_ == 0) return;
    const Vertex& first = vertices_[0];
    constexpr int step = sizeof(Vertex);
    SDL_RenderGeometryRaw(Window::Renderer(), sheet_, &first.x, step, reinterpret_cast<const SDL_Color*>(&first.tint), step,
        &first.u, step, int(used_), corners_.data(), int(used_ / 4 * 6), sizeof(int));
    used_ = 0;
    calls_++;
}

void Painter::PushClip(const Rect& pixels)
{
    Flush();
    clips_.push_back(clips_.empty() ? pixels : Overlap(clips_.back(), pixels));
    ApplyClip();
}

void Painter::PopClip()
{
    Flush();
    clips_.pop_back();
    ApplyClip();
}

void Painter::ApplyClip()
{
    if (clips_.empty())
    {
        SDL_RenderSetClipRect(Window::Renderer(), nullptr);
        return;
    }
    const Rect& clip = clips_.back();
    const int left = int(std::round(clip.x)), top = int(std::round(clip.y));
    const SDL_Rect pixels{left, top, int(std::round(clip.Right())) - left, int(std::round(clip.Top())) - top};
    SDL_RenderSetClipRect(Window::Renderer(), &pixels);
}

bool Painter::IsVisible(const Rect& pixels) const
{
    const Rect seen = clips_.empty() ? Rect{0, 0, Screen::Size().x, Screen::Size().y} : clips_.back();
    return pixels.x < seen.Right() && pixels.Right() > seen.x && pixels.y < seen.Top() && pixels.Top() > seen.y;
}
