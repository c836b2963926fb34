// The return to the first stages, as game and server both reckon it. What it pays is its chapter's: see ZOrnaChapter.
#pragma once

#include "rules/DataBase.h"

#include <algorithm>

namespace StageReturn
{
inline bool IsFarEnough(const DataBase& rules, int stage) { return stage > rules.return_stage; } // counted from 1

inline int64_t DoubledDia(const DataBase& rules, int stage) // diamonds for twice the pay
{
    return int64_t(float(stage) / (rules.return_cooltime_dia > 0 ? rules.return_cooltime_dia : 1.8f));
}

// The stage where a return leads, with the value of the buff of this name.
inline int HeadStart(float increasestage) { return 1 + int(increasestage); }
// The same in a land of which `beststage` stages are cleared.
inline int Target(int headstart, int beststage) { return std::min(headstart, beststage + 1); }
}
