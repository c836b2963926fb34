// Circles, upright boxes and polygons: whether they meet, and where their middle is.
#pragma once

#include "engine/Geometry.h"

#include <vector>

class Circle
{
public:
    float radius = 0;
    Vector2 position;

    static float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
    bool CirclevsCircleUnoptimized(const Circle& circle) const; // true when they are apart
    bool CirclevsCircleOptimized(const Circle& circle) const;   // the same without a root
};

class AABB // of a battle unit
{
public:
    Vector2 min, max;

    void Set(Vector2 pos, float x, float y) // around a centre, so far to each side
    {
        min = pos - Vector2{x, y};
        max = pos + Vector2{x, y};
    }
    bool AABBvsAABB(const AABB& aabb) const; // edges that touch count as meeting
    bool PosvsAABB(Vector2 vec) const;
};

namespace Polygon
{
Vector2 CentroidOfPolygon(const std::vector<Vector2>& lstVertexs); // of points on one line: their mean
float GetArea(const std::vector<Vector2>& lstVertexs);             // below zero when listed clockwise
}
