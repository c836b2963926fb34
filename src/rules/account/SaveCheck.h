// What happens to a player only once, and how often he was asked for a review. The game server keeps it.
#pragma once

#include "base/Fields.h"

#include <cstdint>

struct SaveCheck
{
    bool IsFirstApp = false; // the first board has been built
    bool IsAdventure = false;
    bool IsBuff = false;
    bool IsMain = false;
    bool IsReturn = false;
    bool IsFreeCharging = false;
    bool IsFreeBattleSpeed = false;
    bool IsFreeAutoPlay = false;
    bool IsHeroTaming = false;
    bool IsGetHilightNormalCard = false;
    int32_t IsInAppReviewOpen = 0; // 1 was asked, 2 went to the store's page
    int32_t IsInAppReviewOpenDay = 0;
    int32_t IsInAppReviewTermsCount = 0;
    bool IsFirstJoinGiftReceive = false;

    void Clear() { *this = {}; }

    FIELDS(IsFirstApp, IsAdventure, IsBuff, IsMain, IsReturn, IsFreeCharging, IsFreeBattleSpeed, IsFreeAutoPlay, IsHeroTaming,
        IsGetHilightNormalCard, IsInAppReviewOpen, IsInAppReviewOpenDay, IsInAppReviewTermsCount, IsFirstJoinGiftReceive)
};
