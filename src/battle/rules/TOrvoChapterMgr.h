// The waves of the battle type TOrvo. Nothing gives it chapters, so all that it does is to count gold for the erased.
#pragma once

#include <cstdint>
#include <limits>

struct TOrvoChapterMgr
{
    int64_t mGold = 0;
    int64_t mCurGold = 0; // for each kill

    void AddKill()
    {
        constexpr int64_t most = std::numeric_limits<int64_t>::max();
        mGold = mCurGold > most - mGold ? most : mGold + mCurGold;
    }
};
