// The three boosts, each in a row of its own: automatic merging, faster charges, double battle speed.
#pragma once

#include "progress/rewards/BoostListItem.h"
#include "ui/PopupBehaviour.h"

class PopupEfficiency : public PopupBehaviour
{
public:
    std::vector<Ref<BoostListItem>> boosts_;

    void Reset() override;
    void ShowStart() override { RefreshButtonState(); }
    void RefreshButtonState(); // offers the free uses that the tutorial gives

    FIELDS_OF(PopupBehaviour, boosts_)
};
