/*
 * Tells whether circles or boxes meet by comparing distances and edges, and finds a polygon's
 * signed area, which its centroid is then divided by.
 */
#include "scene/Shapes.h"

bool Circle::CirclevsCircleUnoptimized(const Circle& circle) const
{
    return radius + circle.radius < Distance(position, circle.position);
}

bool Circle::CirclevsCircleOptimized(const Circle& circle) const
{
    // Comparing squares needs radii that aren't negative. Radii 2 and 3 at an offset of (3, 4)
    // give 25 < 25, so circles that touch aren't apart.
    const float reach = radius + circle.radius;
    const Vector2 way = position - circle.position;
    return reach * reach < way.x * way.x + way.y * way.y;
}

bool AABB::AABBvsAABB(const AABB& aabb) const
{
    return max.x >= aabb.min.x && min.x <= aabb.max.x && max.y >= aabb.min.y && min.y <= aabb.max.y;
}

bool AABB::PosvsAABB(Vector2 vec) const { return vec.x >= min.x && vec.x <= max.x && vec.y >= min.y && vec.y <= max.y; }

namespace
{
float CrossOf(Vector2 a, Vector2 b) { return a.x * b.y - b.x * a.y; }
}

float Polygon::GetArea(const std::vector<Vector2>& lstVertexs)
{
    float sum = 0;
    for (size_t i = 0; i < lstVertexs.size(); i++) sum += CrossOf(lstVertexs[i], lstVertexs[(i + 1) % lstVertexs.size()]);
    return sum / 2;
}

Vector2 Polygon::CentroidOfPolygon(const std::vector<Vector2>& lstVertexs)
{
    const size_t count = lstVertexs.size();
    if (count == 0) return {};
    // Up to three corners take the plain mean, which is a triangle's centroid anyway. For more,
    // the area's sign cancels out, so either listing order works.
    const float area = count < 4 ? 0 : GetArea(lstVertexs);
    Vector2 sum;
    for (size_t i = 0; i < count; i++)
    {
        const Vector2 a = lstVertexs[i], b = lstVertexs[(i + 1) % count];
        sum = sum + (area == 0 ? a : (a + b) * CrossOf(a, b));
    }
    return sum * (1 / (area == 0 ? float(count) : 6 * area));
}
