#include "base/Noise.h"

#include <cmath>
#include <cstdint>
#include <numbers>

namespace
{
// The height at (dx, dy) from a corner of the grid, on a slope whose direction follows from the corner alone.
float SlopeAt(int64_t cornerX, int64_t cornerY, float dx, float dy)
{
    uint32_t bits = uint32_t(cornerX) * 0x9E3779B1u ^ uint32_t(cornerY) * 0x85EBCA77u;
    bits = (bits ^ bits >> 15) * 0x2C1B3C6Du;
    const float angle = float(bits >> 16) / 65536 * 2 * std::numbers::pi_v<float>;
    return std::cos(angle) * dx + std::sin(angle) * dy;
}

float Smoothed(float t) { return t * t * t * (t * (t * 6 - 15) + 10); }
}

float PerlinNoise(float x, float y)
{
    const auto left = int64_t(std::floor(x)), low = int64_t(std::floor(y));
    const float dx = x - std::floor(x), dy = y - std::floor(y);
    const float below = std::lerp(SlopeAt(left, low, dx, dy), SlopeAt(left + 1, low, dx - 1, dy), Smoothed(dx));
    const float above = std::lerp(SlopeAt(left, low + 1, dx, dy - 1), SlopeAt(left + 1, low + 1, dx - 1, dy - 1), Smoothed(dx));
    return 0.5f + std::lerp(below, above, Smoothed(dy)) / std::numbers::sqrt2_v<float>;
}
