// What the game reports of the board and the lane, which run on the device. The server believes it as far as it can be true,
// and gives it back at the next login.
#pragma once

#include "foundation/GUtil.h"
#include "server/account/Account.h"

#include <algorithm>

std::vector<int> ReadIds(std::string_view text);         // "1000004,0,2103005"
std::vector<CardCount> ReadCards(std::string_view text); // "1000004=2,..." without cards that do not exist

void StoreBoard(Account& account, const std::vector<int>& merge, std::string_view extra);
void StoreLane(Account& account, const std::vector<int>& battle, int tribe, int stage, int best);

// Stores board and lane from a ping or a full save. Both are empty while the game shows no lane.
template<class Ask> void StoreReport(Account& account, const Ask& ask)
{
    if (ask.merge_slot.empty()) return;
    StoreBoard(account, ReadIds(ask.merge_slot), ask.extra_slot);
    StoreLane(account, ReadIds(ask.battle_hero), GUtil::StringToInt(ask.current_tribe), GUtil::StringToInt(ask.current_stage),
        GUtil::StringToInt(ask.max_stage));
    account.hero_card = std::max(int64_t{0}, GUtil::StringToLong(ask.hero_card));
}
