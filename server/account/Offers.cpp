#include "server/account/Offers.h"

#include "base/Random.h"
#include "rules/DataGlobal.h"
#include "rules/heroes/HeroTaming.h"
#include "rules/modes/ExplorationTable.h"
#include "server/account/Standing.h"

#include <algorithm>

namespace
{
constexpr int FirstTamedHero = 1000010; // offered until the first taming, so that nobody starts with a miss

int DrawTaming(const std::vector<std::shared_ptr<HeroTaming>>& rows, bool isFirst, Random& dice)
{
    std::vector<int> weights;
    for (const auto& row : rows)
    {
        if (isFirst && row->HeroID == FirstTamedHero) return row->ID;
        weights.push_back(int(row->AppearChanceValue * 100));
    }
    const int drawn = DrawByWeight(dice, weights);
    return drawn < 0 ? 0 : rows[size_t(drawn)]->ID;
}
}

void OfferTaming(Account& account, Random& dice)
{
    account.taming.clear();
    for (const auto& [slot, rows] : DataGlobal::LstHeroTaming)
        account.taming.push_back({slot, DrawTaming(*rows, slot == 1 && !account.tamed, dice)});
}

Dispatch OfferExploration(const Account& account, int group, Random& dice)
{
    const auto& rows = DataGlobal::LstExplorationTable.FindKey(group);
    std::vector<int> weights;
    if (rows)
        for (const auto& row : *rows) weights.push_back(row->ReqHeroCount <= int(account.heroes.size()) ? row->AppearValue : 0);
    const int drawn = DrawByWeight(dice, weights);
    Dispatch offer;
    offer.group = group;
    offer.id = drawn < 0 ? 0 : (*rows)[size_t(drawn)]->ID;
    return offer;
}

void OfferExplorations(Account& account, Random& dice)
{
    std::vector<Dispatch> kept;
    for (const auto& [group, rows] : DataGlobal::LstExplorationTable)
    {
        const auto old = std::find_if(account.explore.begin(), account.explore.end(),
            [group](const Dispatch& dispatch) { return dispatch.group == group; });
        const bool isUnderWay = old != account.explore.end() && old->status == Dispatch::UnderWay;
        const Dispatch now = isUnderWay ? *old : OfferExploration(account, group, dice);
        if (now.id != 0) kept.push_back(now);
    }
    account.explore = std::move(kept);
}
