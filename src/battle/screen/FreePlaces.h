// Where a new number can stand over the battlefield: it knows what is to be seen there already, and answers the place at which
// the number hides least. Places are relative to the middle of the battle's canvas.
#pragma once

#include "scene/Vectors.h"

#include <vector>

class FreePlaces
{
public:
    FreePlaces(Vector2 room, float headroom) : room_(room), headroom_(headroom) {} // what the number needs, also at the top

    void AddNumber(Vector2 place, Vector2 room);
    void AddUnit(Vector2 chest, Vector2 overHead, bool hasSign); // whose face lies between the two
    Vector2 Nearest(Vector2 wanted) const;

private:
    struct Obstacle
    {
        Vector2 place, reach;
        int harm;
    };
    int HarmAt(Vector2 place, Vector2 limit) const;

    Vector2 room_;
    float headroom_;
    std::vector<Obstacle> obstacles_;
};
