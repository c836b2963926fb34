// Dispatches and the player's heroes.
#include "rules/modes/ExplorationTable.h"
#include "foundation/GUtil.h"
#include "rules/DataGlobal.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataUserMgr.h"

#include <algorithm>

void ExplorationTable::SetHero(const std::vector<int64_t>& uids)
{
    for (const int64_t uid : uids)
        if (const auto card = DataUserMgr::Instance().FindSpecialCardUID(uid)) AddHero(card->cardInfo_->cardID_);
}

std::vector<int> ExplorationTable::FindAutoDispach() const { return FindAutoDispach(DataUserMgr::Instance().SpecialHeroIds()); }

bool ExplorationTable::AutoDispach()
{
    const std::vector<int> heroes = FindAutoDispach();
    for (const int heroid : heroes) AddHero(heroid);
    return !heroes.empty();
}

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

// Without the server: one offer a group, drawn among those that the player has heroes enough for.
void DataGlobal::MakeExplorationTable()
{
    LstMakeExploration.clear();
    LstExplorationHero.clear();
    for (const auto& [group, tables] : LstExplorationTable)
    {
        std::vector<Shared<ExplorationTable>> open;
        int total = 0;
        for (const auto& table : *tables)
        {
            if (table->ReqHeroCount > DataUserMgr::Instance().SpecialCount()) continue;
            open.push_back(table);
            total += table->AppearValue;
        }
        int rest = GUtil::Rand(total);
        const auto drawn =
            std::find_if(open.begin(), open.end(), [&](const auto& table) { return (rest -= table->AppearValue) < 0; });
        if (drawn == open.end()) continue;
        (*drawn)->ClearTable();
        LstMakeExploration.Add(group, *drawn);
    }
}
