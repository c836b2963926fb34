/*
 * Works out level limits, gold prices and copy counts for raising special heroes, with the gold of
 * each step taken from DataGlobal::LstLevelUpConsumeGold.
 */
#include "rules/heroes/HeroGrowth.h"

#include "rules/DataGlobal.h"
#include "tables/JsonTableMgr.h"

#include <algorithm>

int HeroGrowth::LevelLimit(int heroid)
{
    const int last = int(DataGlobal::LstLevelUpConsumeGold.size());
    int limit = last;
    JsonTableMgr::Instance().SpecialLevelUp(heroid, limit);
    return std::min(limit, last);
}

int64_t HeroGrowth::LevelGold(int level, int wanted)
{
    const auto& steps = DataGlobal::LstLevelUpConsumeGold; // the first leads to level 1
    int64_t gold = 0;
    // From level 3 to 5 this adds steps[3] and steps[4]. Levels beyond the table add nothing, and
    // a wanted level at or below the present one costs 0.
    for (int i = std::max(0, level); i < std::min(wanted, int(steps.size())); i++) gold += steps[size_t(i)];
    return gold;
}

int64_t HeroGrowth::SpentGold(int level) { return LevelGold(0, level); }
int HeroGrowth::CopiesAfterUpgrade(int owned, int needed) { return std::max(1, owned - needed); }
int HeroGrowth::CopiesForExchange(bool isSameHero) { return isSameHero ? 3 : 2; }
