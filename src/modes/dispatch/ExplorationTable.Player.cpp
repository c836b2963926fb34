// Dispatches and the player's heroes.
#include "rules/modes/ExplorationTable.h"
#include "base/Random.h"
#include "rules/DataGlobal.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataUserMgr.h"

#include <algorithm>

// Turns the unique ids of cards into hero ids, which are what an offer keeps. An id without a card
// is passed over, so fewer heroes may be added than were given.
void ExplorationTable::SetHero(const std::vector<int64_t>& uids)
{
    for (const int64_t uid : uids)
        if (const auto card = DataUserMgr::Instance().FindSpecialCardUID(uid)) AddHero(card->cardInfo_->cardID_);
}

std::vector<int> ExplorationTable::FindAutoDispach() const { return FindAutoDispach(DataUserMgr::Instance().SpecialHeroIds()); }

bool ExplorationTable::AutoDispach()
{
    // The whole proposal is made before the first hero is added. An empty one adds nobody and
    // gives false.
    const std::vector<int> heroes = FindAutoDispach();
    for (const int heroid : heroes) AddHero(heroid);
    return !heroes.empty();
}

// A started offer is never enabled, whichever heroes are free.
bool ExplorationTable::IsEnableDispatch() const { return eFind == ::eFind::none && !FindAutoDispach().empty(); }

bool DataGlobal::IsExplorationDispatch(int id)
{
    return std::any_of(LstMakeExploration.begin(), LstMakeExploration.end(),
        [id](const auto& offer) { return offer.value->ID == id && offer.value->IsEnableDispatch(); });
}

bool DataGlobal::IsExplorationEnableDispatch()
{
    return std::any_of(
        LstMakeExploration.begin(), LstMakeExploration.end(), [](const auto& offer) { return offer.value->IsEnableDispatch(); });
}

// Without the server: one offer a group.
void DataGlobal::MakeExplorationTable()
{
    LstMakeExploration.clear();
    LstExplorationHero.clear();
    // A group for which Draw gives nothing gets no entry, so there can be fewer offers than
    // groups.
    for (const int group : LstExplorationTable.ToListKey())
        if (const auto drawn = ExplorationTable::Draw(Random::Shared(), group, DataUserMgr::Instance().SpecialCount()))
        {
            drawn->ClearTable();
            LstMakeExploration.Add(group, drawn);
        }
}
