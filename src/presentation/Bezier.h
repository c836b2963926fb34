// Curved paths that begin at the first of their points, end at the last and lean towards those between: the way of the gift box.
// A point is a Vector2, a Vector3 or a number; `t` runs from 0 to 1.
#pragma once

#include "engine/Geometry.h"

#include <array>
#include <span>
#include <vector>

namespace EaseCurve::Bezier
{
template<class Point, std::same_as<Point>... More>
Point CalculateCubicBezierPoint(float t, Point first, Point second, More... more)
{
    std::array points{first, second, more...};
    for (size_t left = points.size() - 1; left > 0; left--)
        for (size_t i = 0; i < left; i++) points[i] = points[i] + (points[i + 1] - points[i]) * t;
    return points[0];
}

// Of two to five points. Of any other number the first one, or zero.
template<class Point> Point CalculateCubicBezierPoint(float t, const std::vector<Point>& p)
{
    switch (p.size())
    {
    case 0: return {};
    case 2: return CalculateCubicBezierPoint(t, p[0], p[1]);
    case 3: return CalculateCubicBezierPoint(t, p[0], p[1], p[2]);
    case 4: return CalculateCubicBezierPoint(t, p[0], p[1], p[2], p[3]);
    case 5: return CalculateCubicBezierPoint(t, p[0], p[1], p[2], p[3], p[4]);
    default: return p[0];
    }
}

// Of the first three or four points; zero with fewer.
inline Vector3 bezier2(float t, std::span<const Vector3> p)
{
    return p.size() < 3 ? Vector3() : CalculateCubicBezierPoint(t, p[0], p[1], p[2]);
}
inline Vector3 bezier3(float t, std::span<const Vector3> p)
{
    return p.size() < 4 ? Vector3() : CalculateCubicBezierPoint(t, p[0], p[1], p[2], p[3]);
}
inline Vector3 PointOnCubicBezier(std::span<const Vector3> p, float t) { return bezier3(t, p); }

// Of exactly three or four; else zero.
inline Vector3 bezier(float t, std::span<const Vector3> p)
{
    return p.size() == 4 ? bezier3(t, p) : p.size() == 3 ? bezier2(t, p) : Vector3();
}
}
