// Who stands on one lane: two sides of five slots, and the monsters that have no slot. The lane owns them; the search for
// targets only reads them.
#pragma once

#include "collections/CompositeKey.h"

#include <array>
#include <memory>
#include <vector>

class UnitBase;

struct BattleField
{
    static constexpr int MANAGERCNT = 2;  // sides: 0 the player's heroes, 1 the enemies
    static constexpr int UNITBASECNT = 5; // slots of a side

    using Side = std::array<std::shared_ptr<UnitBase>, UNITBASECNT>;
    static bool IsSide(int index) { return index >= 0 && index < MANAGERCNT; }
    static bool IsSlot(int pos) { return pos >= 0 && pos < UNITBASECNT; }

    using GridKey = CompositeKey2<int>; // side and slot; (-1, -1) for a unit without a slot

    std::array<Side, MANAGERCNT> mArrsStateMachine; // a slot always has a unit, and is empty while that has no view
    std::vector<std::shared_ptr<UnitBase>> mLstUnitBaseMonster;
};
