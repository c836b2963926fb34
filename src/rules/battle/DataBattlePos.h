// Where heroes and enemies stand in the main lane, the catacomb and the raid, and how fast the ground moves as a wave starts.
#pragma once

#include "rules/battle/BattleType.h"

#include <array>
#include <concepts>

// Becomes the engine's vector by itself, which this header must not know.
struct LanePoint
{
    float x = 0, y = 0, z = 0;

    template<class Vector>
    requires std::constructible_from<Vector, float, float, float>
    operator Vector() const { return Vector(x, y, z); }
    bool operator==(const LanePoint&) const = default;
};

struct DataBattlePos
{
    using Row = std::array<LanePoint, 5>;

    LanePoint PosDeckHeroDiff; // from where a hero walks in
    Row PosDeckHeros;
    LanePoint PosDeckEnemyDiff;
    Row PosDeckEnemys;
    LanePoint PosCatacombHeroDiff;
    Row PosCatacombHeros;
    LanePoint PosCatacombEnemyDiff;
    Row PosCatacombEnemys;
    LanePoint PosDarkCrackHeroDiff;
    Row PosDarkCrackHeros;
    LanePoint PosDarkCrackEnemyDiff;
    Row PosDarkCrackEnemys;
    float StartMovePerSec = 2;
    float StartCatacombMovePerSec = 2;
    float StartDarkCrackMovePerSec = 2;

    void Init(); // the built-in places of main lane and catacomb
    float GetStartMovePerSec(eManagerType lane = eManagerType::none) const;
    LanePoint GetDarkCrackHeroDiff(int i) const; // the first comes from below, two from the left, two from the right
    LanePoint GetDarkCrackEnemyDiff(int) const { return PosDarkCrackEnemyDiff; }
};
