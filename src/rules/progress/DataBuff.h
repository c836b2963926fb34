// The permanent buffs that the player buys with return points, and the levels he has of them.
#pragma once

#include "base/Enums.h"

#include <array>
#include <cstdint>

// Up to cardmergegrade they act on the board and the stages, from humanattack on in battle. The tribes stand in another
// order here than in eTribeType: map them by name.
enum class eDataBuff
{
    none,
    getshinytier,
    cardmax,
    increasestage,
    immediatelystage,
    immediatelystagetime,
    cardchargetime,
    fevertimeup,
    cardcreategrade,
    cardmergegrade,
    humanattack,
    humandefense,
    humanhealth,
    natureattack,
    naturedefense,
    naturehealth,
    animalattack,
    animaldefense,
    animalhealth,
    fishattack,
    fishdefense,
    fishhealth,
    max,
};
ENUM_NAMES(eDataBuff, none, getshinytier, cardmax, increasestage, immediatelystage, immediatelystagetime, cardchargetime,
    fevertimeup, cardcreategrade, cardmergegrade, humanattack, humandefense, humanhealth, natureattack, naturedefense,
    naturehealth, animalattack, animaldefense, animalhealth, fishattack, fishdefense, fishhealth, max)

struct DataBuff
{
    std::array<int32_t, 40> Buff{}; // by eDataBuff - 1

    int BuffValue(eDataBuff edatabuff) const; // -1 for a buff that is none
    void SetBuffValue(eDataBuff edatabuff, int value);
    void ClearBuff() { Buff.fill(0); }
};
