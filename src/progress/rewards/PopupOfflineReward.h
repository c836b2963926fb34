// Shows what the heroes have earned while the game was closed. The player claims that, or twice as much for diamonds; closing the
// popup claims it too. The tutorial is held until the claim is over.
#pragma once

#include "engine/widgets/Button.h"
#include "features/quests/QuestRewardItem.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"

#include <memory>

struct OfflineTimeReward;

class PopupOfflineReward : public PopupBehaviour
{
public:
    Ref<Text> offlineTime_, startStage_, endStage_, repeatStage_, doubledia_;
    std::vector<Ref<QuestRewardItem>> rewardMainObj_; // what doesn't fit in them is paid unseen
    Ref<Button> doubleBtn_;
    Ref<TextTable> infoText_;

    void Reset() override;
    void SetRewardData(const std::shared_ptr<OfflineTimeReward>& reward);
    void OnClickGetReward(bool isDouble);
    bool IsClosePopup() override;
    void HideEnd() override;
    void OnFixedStep() override;
    static void RestartTutorial();

    FIELDS_OF(
        PopupBehaviour, offlineTime_, startStage_, endStage_, repeatStage_, doubledia_, rewardMainObj_, doubleBtn_, infoText_)
    CALLS_OF(PopupBehaviour, OnClickGetReward)

private:
    void ShowRewards();
    void Claim(bool isDouble);

    std::shared_ptr<OfflineTimeReward> getOfflineReward;
    bool mIsClaimed = false; // the popup of the result restarts the tutorial
};
