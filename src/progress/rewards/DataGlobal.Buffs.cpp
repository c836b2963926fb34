// The order in which the player's buffs are shown.
#include "rules/DataGlobal.h"
#include "rules/progress/TableBuff.h"
#include "state/DataUserMgr.h"

#include <algorithm>

void DataGlobal::SortBuffList()
{
    const auto byLevel = [](const auto& a, const auto& b) { return a->level <=> b->level; };
    const auto needs = [](const auto& entry) { // of the level that the player has, or else of the first one
        const int level = DataUserMgr::Instance().Buff.BuffValue(entry.key);
        const auto row =
            std::find_if(entry.value->begin(), entry.value->end(), [=](const auto& buff) { return buff->level == level; });
        return (row == entry.value->end() ? entry.value->front() : *row)->SortValue();
    };
    const auto byNeeds = [&](const auto& a, const auto& b) { return needs(a) <=> needs(b); };
    for (auto* buffs : {&LstTableBuff, &LstTableBuffCard, &LstTableBuffBattle}) buffs->SortCompares(byLevel);
    LstTableBuffCard.SortCompare(byNeeds);
    LstTableBuffBattle.SortCompare(byNeeds);
}
