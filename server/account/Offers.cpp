/*
 * Draws the taming slots and explorations of a new day from the rule tables. Taming starts over
 * completely, while the explorations are rebuilt group by group, so that a group which the table
 * no longer has drops out.
 */
#include "server/account/Offers.h"

#include "rules/DataGlobal.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/modes/ExplorationTable.h"

#include <algorithm>

void OfferTaming(Account& account, Random& dice)
{
    account.taming.clear();
    for (const int slot : DataGlobal::LstHeroTaming.ToListKey())
        account.taming.push_back({slot, HeroTaming::Draw(dice, slot, !account.tamed)});
}

Dispatch OfferExploration(const Account& account, int group, Random& dice)
{
    const auto drawn = ExplorationTable::Draw(dice, group, int(account.heroes.size()));
    Dispatch offer;
    offer.group = group;
    // Id 0 means that nothing was drawn; OfferExplorations leaves such an offer out.
    offer.id = drawn ? drawn->ID : 0;
    return offer;
}

void OfferExplorations(Account& account, Random& dice)
{
    std::vector<Dispatch> kept;
    for (const auto& [group, rows] : DataGlobal::LstExplorationTable)
    {
        const auto old = std::find_if(account.explore.begin(), account.explore.end(),
            [group](const Dispatch& dispatch) { return dispatch.group == group; });
        // The stored status is asked, not StatusNow: a dispatch whose end has passed is still
        // UnderWay here and stays until it is claimed.
        const bool isUnderWay = old != account.explore.end() && old->status == Dispatch::UnderWay &&
            DataGlobal::FindExplorationTable(old->id); // one that the table has lost could never be claimed
        const Dispatch now = isUnderWay ? *old : OfferExploration(account, group, dice);
        if (now.id != 0) kept.push_back(now);
    }
    account.explore = std::move(kept);
}
