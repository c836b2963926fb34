// The openers of the reward popup: one for each source of a reward.
#include "ui/popups/PopupManager.h"

#include "features/rewards/PopupReward.h"

namespace
{
// Shown for a moment, while the player goes on.
PopupInfo InPassing(PopupManager::Answer closed)
{
    PopupInfo info = PopupManager::Usual(std::move(closed));
    info.isHookTouch = false;
    info.timer = 1.8f;
    return info;
}

// Quests are claimed one after the other: what each of them pays stands below the next ones.
PopupInfo BelowQuests(PopupManager::Answer closed)
{
    PopupInfo info = InPassing(std::move(closed));
    info.pos = {0, -700};
    return info;
}
}

// One that is still shown makes room for it. Both openers hear when theirs has gone.
void PopupManager::OpenReward(PopupInfo info, std::function<void(PopupReward&)> fill)
{
    DelCanvasPopup("PopupRewards");
    Open<PopupReward>("PopupRewards", std::move(info), std::move(fill));
}

void PopupManager::EndRewardInPassing()
{
    auto* reward = GetPopupComponent<PopupReward>();
    if (reward && reward->Info().IsInPassing()) reward->Close();
}

void PopupManager::OpenReward(Answer closed, std::function<void(PopupReward&)> fill)
{
    OpenReward(Usual(std::move(closed)), std::move(fill));
}

void PopupManager::ShowPopupRewardPostAll(Answer closed) { OpenReward(std::move(closed), &PopupReward::SetRewardDataPostAll); }
void PopupManager::ShowPopupRewardOffline(Answer closed) { OpenReward(std::move(closed), &PopupReward::SetRewardDataOffline); }
void PopupManager::ShowPopupRewardAttendance(Answer closed)
{
    OpenReward(std::move(closed), &PopupReward::SetRewardDataAttendance);
}
void PopupManager::ShowPopupRewardPresentCard(Answer closed)
{
    OpenReward(std::move(closed), &PopupReward::SetRewardDataPresentCard);
}
void PopupManager::ShowPopupRewardGiftFirstJoin(Answer closed) { OpenReward(std::move(closed), &PopupReward::SetGiftFirstjoin); }
void PopupManager::ShowPopupRewardExploration(Answer closed)
{
    OpenReward(std::move(closed), &PopupReward::SetRewardDataExploration);
}
void PopupManager::ShowPopupWorldBoss_RewardGet(Answer closed)
{
    OpenReward(std::move(closed), &PopupReward::SetRewardDataWorldBoss_RewardGet);
}

void PopupManager::ShowPopupRewardTutorial(Answer closed)
{
    PopupInfo info = InPassing(std::move(closed));
    info.disappear = APPEAR_NONE; // the next step needs the screen at once
    OpenReward(std::move(info), &PopupReward::SetRewardDataTutorial);
}

void PopupManager::ShowPopupRewardCatacomb(bool IsSweep, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardDataCatacomb(IsSweep); });
}

void PopupManager::ShowPopupReward(eReward _eRewardType, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(_eRewardType); });
}

void PopupManager::ShowPopupReward(const QuestDaily& questdaily, Answer closed)
{
    OpenReward(BelowQuests(std::move(closed)), [&](PopupReward& popup) { popup.SetRewardData(questdaily); });
}

void PopupManager::ShowPopupReward(const QuestAchievement& questachievement, Answer closed)
{
    OpenReward(BelowQuests(std::move(closed)), [&](PopupReward& popup) { popup.SetRewardData(questachievement); });
}

void PopupManager::ShowPopupReward(const ShopProduct& shopproduct, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(shopproduct); });
}

void PopupManager::ShowPopupReward(const ShopBattlePass& shopbattlepass, bool isFree, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(shopbattlepass, isFree); });
}

void PopupManager::ShowPopupReward(const ShopVip& shopvip, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(shopvip); });
}

void PopupManager::ShowPopupReward(const Post& post, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(post); });
}

void PopupManager::ShowPopupReward(const DataHero& datahero, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(datahero); });
}

void PopupManager::ShowPopupReward(ExplorationTable& explorationtable, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(explorationtable); });
}

void PopupManager::ShowPopupReward(
    const std::vector<std::shared_ptr<ExplorationTable>>& _lst, const RewardList& _item, const RewardList& _hero, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(_lst, _item, _hero); });
}

void PopupManager::ShowPopupReward(const RewardList& _item, const RewardList& _hero, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(_item, _hero); });
}
