// Sending heroes out to explore.
#include "rules/packets/Exploration.h"

#include "rules/DataGlobal.h"
#include "rules/modes/ExplorationTable.h"
#include "server/account/Offers.h"
#include "server/packets/Packets.h"

#include <algorithm>

namespace
{
std::vector<recv_explore_list::cexplore> ExploreRows(const std::vector<Dispatch>& dispatches)
{
    std::vector<recv_explore_list::cexplore> rows;
    for (const Dispatch& dispatch : dispatches)
    {
        // The difference turns negative once the heroes are back, and is then told as 0.
        const int64_t left = std::max(int64_t{0}, int64_t(dispatch.end.SecondsSince(Clock::UtcNow())));
        std::string heroes;
        for (const int64_t hero : dispatch.heroes) heroes += (heroes.empty() ? "" : ",") + std::to_string(hero);
        // The stored status stays UnderWay after the time is over, while StatusNow also looks at
        // the clock; that is why the game gets the latter.
        rows.push_back({std::to_string(dispatch.id), std::to_string(dispatch.StatusNow()),
            std::to_string(dispatch.status == Dispatch::UnderWay ? left : 0), heroes});
    }
    return rows;
}

// The pointer leads into the account's list and holds only until that list grows or shrinks. Null
// if there is no such id.
Dispatch* FindDispatch(Account& account, int id)
{
    const auto found = std::find_if(
        account.explore.begin(), account.explore.end(), [id](const Dispatch& dispatch) { return dispatch.id == id; });
    return found == account.explore.end() ? nullptr : &*found;
}

Reply ExploreList(const explore_list&, Account& account, Realm& realm)
{
    // Offers are made when the list is first asked for, and later only if it is empty.
    if (account.explore.empty()) OfferExplorations(account, realm.dice);
    return Accept().With("explore", ExploreRows(account.explore));
}

// Heroes who are back are free, although their reward has not been claimed yet.
bool IsBusy(const Account& account, int64_t hero)
{
    return std::any_of(account.explore.begin(), account.explore.end(), [hero](const Dispatch& dispatch) {
        return dispatch.StatusNow() == Dispatch::UnderWay && std::ranges::count(dispatch.heroes, hero) > 0;
    });
}

// All of them leave, or none.
Reply ExploreDispatch(const explore_dispatch& ask, Account& account)
{
    if (ask.dispatch.empty()) return Refuse("explore_dispatch_noid");
    std::vector<recv_explore_dispatch::cdispatch> started;
    for (const explore_dispatch::cdispatch& wanted : ask.dispatch)
    {
        Dispatch* dispatch = FindDispatch(account, StringToInt(wanted.explore_id));
        // An unknown dispatch gives no row either, so one check refuses both.
        const auto row = dispatch ? DataGlobal::FindExplorationTable(dispatch->id) : nullptr;
        if (!row) return Refuse("explore_dispatch_findid");
        if (dispatch->status != Dispatch::Offered) return Refuse("explore_dispatch_alreday");
        const std::string* slots[] = {&wanted.hero_inst_id1, &wanted.hero_inst_id2, &wanted.hero_inst_id3};
        // The row's tribes set how many heroes go: with two tribes, the third id isn't read.
        for (size_t slot = 0; slot < std::min(std::size(slots), row->LstTribe.size()); slot++)
        {
            const Hero* hero = account.FindHero(*slots[slot]);
            // IsBusy can't see a hero named twice in one dispatch, because this one isn't UnderWay
            // until its slots are filled. A hero from an earlier dispatch of the same request is
            // found by IsBusy.
            const bool isTwice = hero && std::count(dispatch->heroes.begin(), dispatch->heroes.end(), hero->iid) > 0;
            if (!hero || isTwice || IsBusy(account, hero->iid)) return Refuse("explore_dispatch_conditionhero");
            if (!row->IsFit(int(slot), hero->tid)) return Refuse("explore_dispatch_diff");
            dispatch->heroes.push_back(hero->iid);
        }
        dispatch->status = Dispatch::UnderWay;
        dispatch->begun = Clock::UtcNow();
        dispatch->end = dispatch->begun.AddSeconds(row->Time);
        started.push_back({wanted, std::to_string(int64_t(row->Time))});
    }
    return Accept().With("dispatch", started);
}

Reply ExploreReward(const explore_reward& ask, Account& account, Realm& realm)
{
    const int id = StringToInt(ask.explore_id); // 0: every finished one
    const auto refuse = [&account](ErrorName error) { return Refuse(error).With("explore", ExploreRows(account.explore)); };
    // With id 0 the search result is ignored, and the loop below takes all that are finished.
    if (const Dispatch* wanted = FindDispatch(account, id); id != 0)
    {
        if (wanted && wanted->StatusNow() == Dispatch::Claimed) return refuse("explore_reward_findreward");
        if (!wanted || wanted->StatusNow() != Dispatch::Finished) return refuse("explore_reward_notend");
    }

    Payout paid(account);
    std::string ids;
    std::vector<Dispatch> offers;
    for (Dispatch& dispatch : account.explore)
    {
        // The status is checked again here, since with id 0 nothing has been checked before.
        if (dispatch.StatusNow() != Dispatch::Finished || (id != 0 && dispatch.id != id)) continue;
        ids += (ids.empty() ? "" : ",") + std::to_string(dispatch.id);
        if (const auto row = DataGlobal::FindExplorationTable(dispatch.id)) paid.Add(row->Reward);
        dispatch.status = Dispatch::Claimed;
        dispatch.heroes.clear();
        // Begun yesterday at 23:00 and claimed today at 08:00, it makes room for a new offer;
        // begun today at 09:00, it stays in the list as claimed. Days change at midnight UTC.
        if (dispatch.begun >= Clock::UtcNow().Date()) continue; // the group's offer of today
        // The new offer takes the place of the old one, so the list keeps its size while the loop
        // runs over it. An id of 0 means that there is none, and the claimed one stays.
        if (const Dispatch next = OfferExploration(account, dispatch.group, realm.dice); next.id != 0)
            offers.push_back(dispatch = next);
    }
    if (ids.empty()) return refuse("explore_reward_noend");
    // Only the new offers are sent here, while a refusal sends the whole list.
    return Accept().With("explore_id", ids).With(paid).With("explore", ExploreRows(offers));
}
}

void AddExplorationPackets(Packets& packets)
{
    packets.Add(ExploreList);
    packets.Add(ExploreDispatch);
    packets.Add(ExploreReward);
}
