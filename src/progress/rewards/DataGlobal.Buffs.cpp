// The order in which the player's buffs are shown.
#include "rules/DataGlobal.h"
#include "rules/progress/TableBuff.h"
#include "state/DataUserMgr.h"

#include <algorithm>

void DataGlobal::SortBuffList()
{
    const auto byLevel = [](const auto& a, const auto& b) { return a->level <=> b->level; };
    const auto owned = [](const auto& entry) -> Shared<TableBuff> {
        const int level = DataUserMgr::Instance().Buff.BuffValue(entry.key);
        const auto row =
            std::find_if(entry.value->begin(), entry.value->end(), [=](const auto& buff) { return buff->level == level; });
        return row == entry.value->end() ? nullptr : *row;
    };
    const auto byNeeds = [&](const auto& a, const auto& b) {
        const auto ofA = owned(a), ofB = owned(b);
        if (ofA && ofB) return ofA->SortValue() <=> ofB->SortValue();
        return a.value->front()->SortValue() <=> b.value->front()->SortValue();
    };
    for (auto* buffs : {&LstTableBuff, &LstTableBuffCard, &LstTableBuffBattle}) buffs->SortCompares(byLevel);
    LstTableBuffCard.SortCompare(byNeeds);
    LstTableBuffBattle.SortCompare(byNeeds);
}
