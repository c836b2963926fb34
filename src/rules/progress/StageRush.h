// The rush over stages that the player has cleared before, as game and server both reckon it.
#pragma once

#include "rules/DataBase.h"

#include <algorithm>

namespace StageRush
{
enum Kind // as it travels
{
    Free,
    ForDiamonds,
    ForAdvert
};

inline float Wait(const DataBase& rules, float buff) { return rules.immediate_cooltime + buff; } // until the next one

// The stage at which it ends, counted from 1 like `from`; `beststage` is the number of stages cleared.
inline int Target(int from, int reach, int beststage) { return std::min(from + std::max(0, reach), beststage + 1); }
}
