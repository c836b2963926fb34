/*
 * Answers one entry of the gift box list or the gift card list by its place, through a shared
 * helper.
 */
#include "rules/DataBase.h"

namespace
{
std::pair<int, int64_t> EntryAt(const RewardList& list, int place)
{
    std::pair<int, int64_t> entry{-1, -1};
    list.Get(place, entry.first, entry.second);
    return entry;
}
}

std::pair<int, int64_t> DataBase::GetBoxItem(int select) const { return EntryAt(lstboxitem, select); }
std::pair<int, int64_t> DataBase::GetCardHero(int select) const { return EntryAt(lstcardhero, select); }
