// What ranks in the raid bring. One tab has the finished period: the player's place, and the reward to claim. The other has what
// each rank of the player's present grade will get.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/widgets/Toggle.h"
#include "rules/TableReward.h"
#include "ui/PopupBehaviour.h"

class QuestRewardItem;
class TextTable;
class TipTouchMessage;
struct DarkCrackRank;

class WorldBossRewardInformation : public Component // the row of a band of ranks
{
public:
    void InitWorldInformation(const DarkCrackRank& rankData, int minRank);

    Ref<TextTable> rankCount_, rankPercent_;
    Ref<SceneObject> rankContentTrans_;
    Ref<Image> medal_;
    std::vector<Sprite> medals_; // of the first ranks; the last entry is for all others
    FIELDS(rankCount_, rankPercent_, rankContentTrans_, medal_, medals_)

private:
    std::vector<Ref<QuestRewardItem>> cells_;
};

class PopupWorldBossRewardInfo : public PopupBehaviour
{
public:
    enum TAB_WORLD_REWARD
    {
        REWARD_TAB,
        INFOMATION_TAB
    };

    void Reset() override;
    void TabArrayItem(TAB_WORLD_REWARD eTab);
    void OnClickRewardItem();

    std::vector<Ref<SceneObject>> worldbossRankObj_; // the tabs
    std::vector<Ref<Toggle>> togglePannel_;
    Ref<SceneObject> rankingItemContents_, rewardItemContents_, rewardDisplayContents_;
    Ref<SceneObject> rankListText_, rankRewardText_; // in place of a ranking, and of a reward
    Ref<Button> getRewardBtn_;
    Ref<TextTable> getRewardText_, stoneTxt_;
    Ref<Image> stoneImg_;
    Ref<TipTouchMessage> stoneTip_;
    FIELDS_OF(PopupBehaviour, worldbossRankObj_, togglePannel_, rankingItemContents_, rewardItemContents_, rewardDisplayContents_,
        rankListText_, rankRewardText_, getRewardBtn_, getRewardText_, stoneTxt_, stoneImg_, stoneTip_)
    CALLS_OF(PopupBehaviour, OnClickRewardItem)

protected:
    void OnFirstUse() override;

private:
    void ShowStone();
    void DisplayWorldbossReward();
    void UpdateRankingItem();
    void UpdateRewardItem(const RewardList& LstItem, const RewardList& LstHero);
    void ShowClaim();

    std::vector<Ref<QuestRewardItem>> cells_;
    bool isEvent_ = false; // the lists are filled
};
