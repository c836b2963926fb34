// The three boosts that last for some minutes: what the screens offer is what is paid and granted.
#pragma once

#include "base/Enums.h"
#include "rules/DataBase.h"
#include "rules/packets/PaidBy.h"
#include "tables/stages/TutorialTypes.h"

enum class eBoost // as it travels
{
    none,
    AutoMerge,
    CardCharge,
    BattleSpeed
};
ENUM_NAMES(eBoost, none, AutoMerge, CardCharge, BattleSpeed)

struct Boost
{
    int32_t stage = 0; // at which it opens
    int32_t price = 0;
    float bought = 0; // seconds, also of the tutorial's gift
    float forAdvert = 0;
    TutorialID lesson = TutorialID::Invalid; // whose gift is a free one

    static Boost Of(eBoost boost, const DataBase& rules);
    int Dia(PaidBy how) const { return how == PaidBy::Diamonds ? price : 0; }
    float Seconds(PaidBy how) const { return how == PaidBy::Advert ? forAdvert : bought; }
};
