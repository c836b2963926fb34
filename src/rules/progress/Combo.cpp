/*
 * Turns the four reward texts of a combo row into lists, one for each tribe, and looks them up by
 * count. MakeComboReward adds up the rows for paying, while FindComboTable gives the list of a
 * single row.
 */
#include "rules/progress/Combo.h"

#include "rules/DataGlobal.h"
#include "tables/heroes/ItemTables.h"

void Combo::SetCombo(const combo_tableData& row)
{
    Reward1 = row.combo_reward_1_;
    Reward2 = row.combo_reward_2_;
    Reward3 = row.combo_reward_3_;
    Reward4 = row.combo_reward_4_;
    TableReward::MakeRewardItem(Reward1, LstItem1);
    TableReward::MakeRewardItem(Reward2, LstItem2);
    TableReward::MakeRewardItem(Reward3, LstItem3);
    TableReward::MakeRewardItem(Reward4, LstItem4);
}

const RewardList* Combo::LstItem(eTribeType etribe) const
{
    switch (etribe)
    {
    case eTribeType::human: return &LstItem1;
    case eTribeType::fish: return &LstItem2;
    case eTribeType::animal: return &LstItem3;
    case eTribeType::nature: return &LstItem4;
    default: return nullptr;
    }
}

// A combo pays every row up to its own; a count without a row pays nothing.
const RewardList& DataGlobal::MakeComboReward(int combo, eTribeType tribe)
{
    // The list is reused, so a reference from an earlier call shows the new content.
    LstItemCombo.clear();
    // A count whose row has index 2 adds rows 0, 1 and 2; -1 skips the loop.
    const int last = combo > 0 ? LstComboTable.FindKeyIndex(combo) : -1;
    for (int i = 0; i <= last; i++)
        if (const RewardList* items = LstComboTable[size_t(i)].value->LstItem(tribe))
            TableReward::AddMakeRewardItem(*items, LstItemCombo);
    return LstItemCombo;
}

const RewardList* DataGlobal::FindComboTable(int combo, eTribeType tribe)
{
    if (combo < 1 || LstComboTable.empty()) return nullptr;
    const int place = LstComboTable.FindKeyIndex(combo);
    // Unlike MakeComboReward, a count without a row gets the last row here.
    return (place < 0 ? LstComboTable.back() : LstComboTable[size_t(place)]).value->LstItem(tribe);
}
