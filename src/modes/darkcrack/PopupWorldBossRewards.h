// The result of a raid's fight: the damage, and what the server has granted for it. That flies to its counters at the end.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "ui/PopupBehaviour.h"

class TipTouchMessage;

class PopupWorldBossRewards : public PopupBehaviour
{
public:
    void Reset() override;
    void HideStart() override;

    std::vector<Ref<Text>> damageText_; // of this fight, of today, of the period
    Ref<Text> goldRewardText_, upgradeRewardText_, diaRewardText_;
    Ref<Image> goldRewardImage_, upgradeRewardImage_, diaRewardImage_;
    Ref<TipTouchMessage> stoneTip_;
    FIELDS_OF(PopupBehaviour, damageText_, goldRewardText_, upgradeRewardText_, diaRewardText_, goldRewardImage_,
        upgradeRewardImage_, diaRewardImage_, stoneTip_)

private:
    void ShowStone(int id);
    void ShowReward(int id, int64_t count);
};
