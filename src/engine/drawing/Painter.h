// Collects what is drawn and hands it to the renderer at the frame's end: one call for all that follows each other on one sheet.
#pragma once

#include "engine/Geometry.h"
#include "engine/sprites/Sheets.h"

#include <optional>
#include <vector>

struct Tint // a premultiplied colour of 8 bits a part
{
    uint8_t r = 255, g = 255, b = 255, a = 255;
    Tint() = default;
    Tint(const Color& color, float alpha = 1);
};

struct Vertex
{
    float x, y; // pixels, from the upper left corner
    Tint tint;
    float u, v;
};

class Painter
{
public:
    Painter();

    // Room for quads on a sheet, four corners each, in the order upper left, upper right, lower right, lower left.
    Vertex* Quads(SDL_Texture* sheet, size_t count)
    {
        if (sheet != sheet_ || used_ + count * 4 > vertices_.size()) StartOn(sheet, count);
        Vertex* first = &vertices_[used_];
        used_ += count * 4;
        return first;
    }

    // `area` has its origin at the lower left, in the units that `place` turns into pixels.
    void Quad(const Matrix& place, const Rect& area, const Region& region, Tint tint);
    void Fill(const Matrix& place, const Rect& area, Tint tint);
    void Cover(const Rect& pixels); // what has been drawn so far can't be seen within this area of the window
    void Flush();                   // at the frame's end, when all that it needs has a place on the sheets

    // What is drawn until the matching PopClip shows only inside this area of the window, and inside all earlier ones.
    void PushClip(const Rect& pixels); // from the upper left corner of the window
    void PopClip();
    bool IsClipping() const { return !clips_.empty(); }
    bool IsVisible(const Rect& pixels) const;

    int Calls() const { return calls_; } // handed to the renderer since the program's start

private:
    struct Batch // of vertices, for one call
    {
        SDL_Texture* sheet;
        size_t first, count;
        std::optional<Rect> clip;
    };

    void StartOn(SDL_Texture* sheet, size_t count);
    size_t Thin(size_t first, size_t end, const auto& isSeen); // drops the quads that aren't seen; returns where the others end
    void EndBatch();

    SDL_Texture* sheet_ = nullptr;
    std::vector<Vertex> vertices_;
    std::vector<int> corners_; // the same for every frame
    std::vector<Rect> clips_;
    std::vector<Batch> batches_;
    size_t first_ = 0, used_ = 0; // where the open batch begins and ends
    int calls_ = 0;
};

// The four corners of one quad; `area` as above.
inline void SetCorners(Vertex* corner, const Matrix& m, const Rect& area, const Region& region, Tint tint)
{
    const float left = m.a * area.x, right = m.a * area.Right(), leftDown = m.b * area.x, rightDown = m.b * area.Right();
    const float bottom = m.c * area.y + m.x, top = m.c * area.Top() + m.x, bottomDown = m.d * area.y + m.y,
                topDown = m.d * area.Top() + m.y;
    corner[0] = {left + top, leftDown + topDown, tint, region.left, region.top};
    corner[1] = {right + top, rightDown + topDown, tint, region.right, region.top};
    corner[2] = {right + bottom, rightDown + bottomDown, tint, region.right, region.bottom};
    corner[3] = {left + bottom, leftDown + bottomDown, tint, region.left, region.bottom};
}
