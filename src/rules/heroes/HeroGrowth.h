// What it takes to raise a special hero, as his screens show it and the bill has it. The price of a grade stands in
// JsonTableMgr::SpecialUpgrade.
#pragma once

#include <cstdint>

namespace HeroGrowth
{
int LevelLimit(int heroid);                    // the highest level of his grade
int64_t LevelGold(int level, int wanted);      // leads from the one to the other
int64_t SpentGold(int level);                  // all that a reset gives back
int CopiesAfterUpgrade(int owned, int needed); // the hero himself stays
int CopiesForExchange(bool isSameHero);        // that each of the two must have, so that one of him stays
}
