// The tab of the permanent buffs, which return points buy: a list of those for the cards, and one of those for the battle.
#pragma once

#include "engine/widgets/Scroll.h"
#include "engine/widgets/Toggle.h"
#include "progress/rewards/BuffListItem.h"
#include "ui/main/TabBehaviour.h"
#include "ui/widgets/ShownFor.h"

enum TAB_BUFF
{
    CARD_TAB,
    BATTLE_TAB
};

class Tab_BuffPanel : public RectTransformBehaviour
{
public:
    std::string buffListResources_; // the template of a row
    Ref<SceneObject> buffCardItemContents_, buffBattleItemContents_;
    Ref<Scroll> buffScrollRect_;
    std::vector<Ref<Toggle>> buffToggle_; // by TAB_BUFF
    Ref<Text> returnPoint_;

    void InitBuffPanel() { Create_Obj(); }
    void TabArrayItem(TAB_BUFF tab, bool isReset, bool iscreate); // `isReset`: the first toggle goes on; `iscreate`: rows are new

    void BuffPannelUpdate(bool card, bool battle); // the rows of these lists
    void ActiveTabBuffItem() { BuffPannelUpdate(eTabBuff_ == CARD_TAB, eTabBuff_ == BATTLE_TAB); }
    void BuffReturnPointUpdate();
    BuffListItem* FindAcquireBuff() const; // the first row of the open list that can be bought

    void OnFixedStep() override;
    FIELDS_OF(RectTransformBehaviour, buffListResources_, buffCardItemContents_, buffBattleItemContents_, buffScrollRect_,
        buffToggle_, returnPoint_)

protected:
    void OnFirstUse() override;

private:
    using Rows = std::vector<Ref<BuffListItem>>;
    void BuffPannelEnter();
    Rows MakeRows(TAB_BUFF tab);

    Rows buffCardItemList_, buffBattleItemList_;
    TAB_BUFF eTabBuff_ = CARD_TAB;
    ShownFor shownFor_; // return points, best stage and VIP level
};

class Tab_4 : public TabBehaviour
{
public:
    Ref<Tab_BuffPanel> buffPanel_;

    void Reset() override;
    Tab_BuffPanel* GetBuffPanel() const { return buffPanel_.Get(); }
    FIELDS_OF(TabBehaviour, buffPanel_)

protected:
    void OnFirstUse() override { buffPanel_->InitBuffPanel(); }
};
