// What the player owns of each currency and stone. Hu, Fi, An and Na are the tribes human, fish, animal and nature.
#pragma once

#include "base/Fields.h"

#include <cstdint>

struct DataItem
{
    int64_t Dia = 0, Gold = 0, Stone = 0;
    int64_t HuStone = 0, FiStone = 0, AnStone = 0, NaStone = 0;
    int64_t ReturnPoint = 0, VIPPoint = 0;
    int32_t VIPLevel = 0; // follows from the points
    int32_t RefreshTicket = 0, BattlePoint = 0;
    int32_t HuEnhanceStone = 0, FiEnhanceStone = 0, AnEnhanceStone = 0, NaEnhanceStone = 0;

    FIELDS(Dia, Gold, Stone, HuStone, FiStone, AnStone, NaStone, ReturnPoint, VIPPoint, VIPLevel, RefreshTicket, BattlePoint,
        HuEnhanceStone, FiEnhanceStone, AnEnhanceStone, NaEnhanceStone)
};
