// The openers of the reward popup: one for each source of a reward.
#include "ui/popups/PopupManager.h"

#include "features/rewards/PopupReward.h"

// Opens the reward popup with the usual settings and hands `fill` on to be called with it. The
// openers below pass lambdas that hold their parameters by reference, so `fill` has to run before
// the opener returns; to defer it, they would have to capture copies.
void PopupManager::OpenReward(Answer closed, std::function<void(PopupReward&)> fill)
{
    Open<PopupReward>("PopupRewards", Usual(std::move(closed)), std::move(fill));
}

// A pointer to a member function fits into std::function<void(PopupReward&)>, which calls it on
// the popup it is given. This works for setters that take no argument and whose name isn't
// overloaded.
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
    // Builds its PopupInfo itself because OpenReward offers no way to change the usual settings
    // before opening.
    PopupInfo info = Usual(std::move(closed));
    info.disappear = APPEAR_NONE; // the next step needs the screen at once
    Open<PopupReward>("PopupRewards", std::move(info), &PopupReward::SetRewardDataTutorial);
}

void PopupManager::ShowPopupRewardCatacomb(bool IsSweep, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardDataCatacomb(IsSweep); });
}

void PopupManager::ShowPopupReward(eReward _eRewardType, Answer closed)
{
    // SetRewardData is overloaded, so its bare address would be ambiguous here. The lambda lets
    // the type of the argument choose the overload, here the one for eReward, which also gives the
    // player the reward. The openers below work in the same way.
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(_eRewardType); });
}

void PopupManager::ShowPopupReward(const QuestDaily& questdaily, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(questdaily); });
}

void PopupManager::ShowPopupReward(const QuestAchievement& questachievement, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(questachievement); });
}

void PopupManager::ShowPopupReward(const ShopProduct& shopproduct, Answer closed)
{
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(shopproduct); });
}

void PopupManager::ShowPopupReward(const ShopBattlePass& shopbattlepass, bool isFree, Answer closed)
{
    // `isFree` tells which of the level's two lists of rewards, the free one or that of the pass,
    // stands in when the server's reply brings no goods.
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
    // Taken by non-const reference because the popup calls SetReward on the dispatch before it
    // reads its lists.
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(explorationtable); });
}

void PopupManager::ShowPopupReward(
    const std::vector<std::shared_ptr<ExplorationTable>>& _lst, const RewardList& _item, const RewardList& _hero, Answer closed)
{
    // The two lists are what is shown; the dispatches just have SetReward called on them. If there
    // are no dispatches, the popup isn't filled, whatever the lists hold.
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(_lst, _item, _hero); });
}

void PopupManager::ShowPopupReward(const RewardList& _item, const RewardList& _hero, Answer closed)
{
    // Shows the lists as they are. This overload gives the player nothing and leaves meRewardType
    // alone, so a new popup keeps `none` and nothing special follows when it closes. Gold appears
    // in its short form, since isFullGold keeps its default.
    OpenReward(std::move(closed), [&](PopupReward& popup) { popup.SetRewardData(_item, _hero); });
}
