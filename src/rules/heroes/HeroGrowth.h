// What it takes to raise a special hero, as his screens show it and the bill has it. The price of a grade stands in
// JsonTableMgr::SpecialUpgrade.
#pragma once

#include <cstdint>

namespace HeroGrowth
{
int LevelLimit(int heroid);                    // the highest level of his grade
int64_t LevelGold(int level, int wanted);      // the price of rising from the one to the other
int64_t SpentGold(int level);                  // all that a reset gives back
int CopiesAfterUpgrade(int owned, int needed); // at least 1: the hero is kept
int CopiesForExchange(bool isSameHero);        // needed of each of the two heroes, so that one copy stays
}
