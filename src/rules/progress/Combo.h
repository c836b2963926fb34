// What a row of merges pays: one row of the combo table for each count that is rewarded, with a list for each tribe.
#pragma once

#include "rules/TableReward.h"

struct combo_tableData;

struct Combo
{
    std::string Reward1, Reward2, Reward3, Reward4; // human, fish, animal, nature
    RewardList LstItem1, LstItem2, LstItem3, LstItem4;

    void SetCombo(const combo_tableData& row);
    const RewardList* LstItem(eTribeType etribe) const; // none for no tribe
};
