// A picture in memory: what is drawn, shrunk and laid out before it goes onto a sheet. Colours are premultiplied, so that
// scaled edges keep no fringe.
#pragma once

#include "engine/Geometry.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

struct SDL_Surface;

struct Pixels
{
    int width = 0, height = 0;
    std::vector<uint32_t> data; // 0xAARRGGBB, rows from the top

    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), data(size_t(width) * size_t(height)) {}
    uint32_t& At(int x, int y) { return data[size_t(y) * size_t(width) + size_t(x)]; }
    uint32_t At(int x, int y) const { return data[size_t(y) * size_t(width) + size_t(x)]; }
    bool IsEmpty() const { return data.empty(); }

    Pixels Part(int x, int y, int partWidth, int partHeight) const; // what lies outside is empty
    Pixels Scaled(int newWidth, int newHeight) const;               // smaller: mean of the covered area; larger: smooth
    Pixels Grey() const;
    Pixels Trimmed() const; // without its empty edges
    Pixels Silhouette(const Color& color) const;
    Pixels Outlined(float width, const Color& color) const; // larger by OutlineMargin on each side
    static int OutlineMargin(float width) { return int(width) + 2; }
    void Draw(const Pixels& other, int x, int y, float alpha = 1);
};

// 0xAARRGGBB, premultiplied.
uint32_t Packed(Color color);

// Nothing (an empty picture) when it cannot be read; the reason is logged.
Pixels ReadPicture(const std::string& file);
Pixels ReadPicture(std::span<const std::byte> bytes, std::string_view name = "from outside");
bool WritePicture(const Pixels& pixels, const std::string& file); // PNG
// Takes the surface over; null gives an empty picture. Colour fonts give colours that are premultiplied already.
Pixels FromSurface(SDL_Surface* surface, bool isPremultiplied = false);
