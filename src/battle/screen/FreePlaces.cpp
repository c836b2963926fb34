/*
 * Scores a few spots around a wanted one by what a number would cover there, and answers the least
 * harmful. The Add methods gather weighted rectangles, which HarmAt sums up for each spot that
 * Nearest tries, so obstacles must be added before it is asked.
 */
#include "battle/screen/FreePlaces.h"

#include "engine/Screen.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr int ForAFace = 1, ForANumber = 3, ForASign = 3, ForBeingCut = 100;
}

void FreePlaces::AddNumber(Vector2 place, Vector2 room)
{
    // The 1 taken off lets neighbours touch: two rooms 100 wide give a reach of 99, so a number
    // 100 away is free.
    obstacles_.push_back({place, (room_ + room) * 0.5f - Vector2{1, 1}, ForANumber});
}

void FreePlaces::AddUnit(Vector2 chest, Vector2 overHead, bool hasSign)
{
    constexpr Vector2 aroundFace{90, 60}, aroundSign{110, 90};
    obstacles_.push_back({chest * 0.6f + overHead * 0.4f, aroundFace, ForAFace});
    if (hasSign) obstacles_.push_back({overHead, aroundSign, ForASign});
}

int FreePlaces::HarmAt(Vector2 place, Vector2 limit) const
{
    int harm = std::abs(place.x) > limit.x || place.y > limit.y ? ForBeingCut : 0;
    for (const Obstacle& in : obstacles_)
        if (std::abs(in.place.x - place.x) < in.reach.x && std::abs(in.place.y - place.y) < in.reach.y) harm += in.harm;
    return harm;
}

Vector2 FreePlaces::Nearest(Vector2 wanted) const
{
    static constexpr Vector2 steps[] = {{0, 0}, {0, 1}, {0.6f, 0}, {-0.6f, 0}, {1, 0}, {-1, 0}, {0, 2}, {1, 1}, {-1, 1}, {1, -1},
        {-1, -1}, {1, 2}, {-1, 2}, {0, -1}}; // the nearest first
    const Vector2 limit = Screen::Size() * (0.5f / Screen::CanvasScale()) - Vector2{room_.x / 2, headroom_};
    const Vector2 seen{std::max(-limit.x, std::min(wanted.x, limit.x)), std::min(wanted.y, limit.y)};
    // Of equal sums the first wins, so the order of the steps settles ties.
    return seen + std::ranges::min(steps, {}, [&](Vector2 step) { return HarmAt(seen + step * room_, limit); }) * room_;
}
