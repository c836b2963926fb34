// The waves of the battle type TOrvo. Nothing gives it chapters, so each wave is the same one, empty unless a
// developer fills it. It counts gold for the erased.
#pragma once

#include "rules/battle/DataMonster.h"

#include <cstdint>
#include <limits>
#include <vector>

struct TOrvoChapterMgr
{
    std::vector<DataMonster> mLstCurWaveMonster;
    int64_t mGold = 0;
    int64_t mCurGold = 0; // for each kill

    void AddKill()
    {
        constexpr int64_t most = std::numeric_limits<int64_t>::max();
        mGold = mCurGold > most - mGold ? most : mGold + mCurGold;
    }
};
