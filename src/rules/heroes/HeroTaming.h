// Hero taming: four slots, each offering one hero of its list to be won by a few tries or bought at once.
#pragma once

#include "rules/heroes/HeroId.h"

#include <cstdint>

class Random;
struct hero_taming_tableData;

// What one slot offers now, as the server says.
struct HeroTamingFind
{
    int32_t ID = 0; // of the HeroTaming
    int32_t Slot = 0;
    bool IsAcquire = false;
    int32_t TryCnt = 0;
    bool IsLockSeen = false; // the player knows the slot as locked

    void Clear()
    {
        TryCnt = 0;
        IsAcquire = false;
    }
};

struct HeroTaming
{
    int32_t ID = 0;
    int32_t Slot = 0;
    int32_t VipClass = 0;
    int32_t HeroID = 0;
    float AppearChanceValue = 0; // weight in its slot
    float SuccessRate = 0;       // of one try; 1 is certain
    int32_t BuyDia = 0;
    int32_t MaxTryCount = 0;

    static int Draw(Random& dice, int slot, bool isFirst); // the ID that the slot offers next; isFirst: nobody was tamed yet

    void SetHeroTaming(const hero_taming_tableData& row);
    bool IsWon(Random& dice) const; // one try
    bool IsAcquire() const;
    bool IsBuyDiaHeroTaming(int64_t dia) const;
    bool IsBuyDiaHeroTaming() const; // with the player's diamonds
    bool IsEnableHeroTaming(int trycount, int viplevel) const;
    bool IsEnableHeroTaming(int trycount) const; // at the player's VIP level
};
