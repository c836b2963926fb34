// The rush over stages that the player has cleared before, as game and server both reckon it. Stages count from 1.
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

inline int Dia(const DataBase& rules, Kind kind) { return kind == ForDiamonds ? rules.immediate_cooltime_dia : 0; }

// How many stages a rush skips, and the seconds until the next rush; each takes the value of the buff of that name.
inline int Reach(const DataBase& rules, float immediatelystage)
{
    const int reach = rules.immediate_stage_cnt + int(immediatelystage);
    return reach > 0 ? reach : rules.immediate_stage_cnt; // a negative buff can't take all of it
}
inline float Wait(const DataBase& rules, float immediatelystagetime) { return rules.immediate_cooltime + immediatelystagetime; }

inline int Target(int from, int reach, int beststage) { return std::min(from + reach, beststage + 1); } // best: stages cleared

// `used`: the rushes of today, whatever they cost.
inline bool IsFreeLeft(const DataBase& rules, int used) { return used < rules.immediate_freetime; }
inline int CountUsed(const DataBase& rules, int used) { return std::min(used + 1, rules.immediate_freetime); }
}
