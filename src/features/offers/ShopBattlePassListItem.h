// A level in the list of the merge pass: its number on the path, the free reward on the left, the premium one on the right.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "rules/TableReward.h"
#include "ui/widgets/TipTouchMessage.h"

struct ShopBattlePass;

class MergePassRewardItem : public Component
{
public:
    enum State
    {
        Open,
        Taken,
        Locked
    };

    void Show(const RewardList& items, const RewardList& heroes, State state); // the first of them; without one it is hidden
    void ResetItemUpdate(const Sprite& sprite, int64_t count, State state, int tip);
    void SetCheckItem(State state);
    State GetRewardCheckIdx() const { return checkIdx_; }

    Ref<Image> rewardImg_;
    Ref<Text> rewardCount_;
    Ref<SceneObject> checkObj_, LockObject_;
    Ref<TipTouchMessage> rewardTipMsg_;
    FIELDS(rewardImg_, rewardCount_, checkObj_, LockObject_, rewardTipMsg_)

private:
    State checkIdx_ = Open;
};

class ShopBattlePassListItem : public Component
{
public:
    void InitShopBattlePassItem(std::shared_ptr<ShopBattlePass> level);
    void UpdateShopBattlePassItemInfo();
    MergePassRewardItem::State GetCheckStatus(bool freeItem) const;
    void OnClickClaim(bool freeItem);
    void OnClickQuestDailyItem(); // for a button that only sounds
    const std::shared_ptr<ShopBattlePass>& GetQuestData() const { return ShopBattlePass_; }

    Ref<SceneObject> progressObject_; // the path from the level before
    Ref<Image> progressImg_, medal_;
    Ref<Text> countTxt_;
    Ref<MergePassRewardItem> PopupRewardItemFree_, PopupRewardItemPass1_;
    Ref<Button> freeItemBtn_, passItemBtn_;
    Ref<SceneObject> freeEffect_, passEffect_;
    FIELDS(progressObject_, progressImg_, medal_, countTxt_, PopupRewardItemFree_, PopupRewardItemPass1_, freeItemBtn_,
        passItemBtn_, freeEffect_, passEffect_)
    CALLS(OnClickClaim, OnClickQuestDailyItem)

private:
    bool IsTaken(bool freeItem) const;
    bool CanClaim(bool freeItem) const;
    float PathWalked() const; // 0 to 1

    std::shared_ptr<ShopBattlePass> ShopBattlePass_;
};
