// Openers of popups that need no set-up call.
#include "ui/popups/PopupManager.h"
#include "engine/Engine.h"
#include "features/tutorial/TutorialManager.h"
#include "platform/studio/KRV_Helper.h"
#include "state/DataUserMgr.h"

// Opens popups by the name of their template. `Usual` gives them the scaling movement and `Still`
// none, and both carry the caller's `closed` into the PopupInfo; some openers add a `LogMenu`
// action for when the popup is shown. The alarm, the first reward and the advert check first
// whether they may open, and otherwise answer false at once or, for the advert, not at all.
void PopupManager::ShowPopupSettingProfile(Answer closed) { Open("PopupProfile", Usual(std::move(closed))); }
void PopupManager::ShowPopupChangeName(Answer closed) { Open("PopupNameChange", Usual(std::move(closed))); }
void PopupManager::ShowPopupEvent(Closed closed) { Open("PopupEvent", Usual(std::move(closed))); }
void PopupManager::ShowPopupRanking(Closed closed) { Open("PopupRanking", Usual(std::move(closed))); }
void PopupManager::ShowPopupFriend(Closed closed) { Open("PopupFriend", Usual(std::move(closed))); }
void PopupManager::ShowPopupPay(Answer closed) { Open("PopupPay", Usual(std::move(closed))); }
void PopupManager::ShowPopupStartPack(Answer closed) { Open("PopupStartPack", Usual(std::move(closed))); }
void PopupManager::ShowPopupDeckTribeInfo(Closed _close) { Open("PopupPlanInfo", Usual(std::move(_close))); }
void PopupManager::ShowPopupCatacombResult(Answer closed) { Open("PopupCatacombRewards", Usual(std::move(closed))); }
void PopupManager::ShowPopupProbabilityMerge(Answer closed) { Open("PopupProbability_01", Usual(std::move(closed))); }
void PopupManager::ShowPopupProbabilityEventCard(Answer closed) { Open("PopupProbability_02", Usual(std::move(closed))); }
void PopupManager::ShowPopupProbabilityHeroTaming(Answer closed) { Open("PopupProbability_03", Usual(std::move(closed))); }

void PopupManager::ShowPopupHeroGradeInformation(Closed closed) { Open("PopupHeroGradeInfo", Still(std::move(closed))); }
void PopupManager::ShowPopupDailyState(Answer closed) { Open("PopupDailystate", Still(std::move(closed))); }
void PopupManager::ShowPopupBattlePass(Closed closed) { Open("PopupMergepass", Still(std::move(closed))); }
// The empty braces stand for `onCreate`, so that the `LogMenu` action lands in `onShow`.
void PopupManager::ShowPopupQuest(Closed closed) { Open("PopupQuest", Still(std::move(closed)), {}, LogMenu("Sidebar_menu", 4)); }
void PopupManager::ShowPopupMail(Closed closed) { Open("PopupMail", Still(std::move(closed)), {}, LogMenu("Sidebar_menu", 3)); }
void PopupManager::ShowPopupWorldbossResult(Answer closed) { Open("PopupWorldBossRewards", Still(std::move(closed))); }
void PopupManager::ShowPopupWorldbossInfo(Answer closed)
{
    Open("PopupWorldBossInfo", Still(std::move(closed)), {}, LogMenu("dark_crack_menu", 1));
}
void PopupManager::ShowPopupWorldbossRewardInfo(Answer closed)
{
    Open("PopupWorldBossRewardInfo", Still(std::move(closed)), {}, LogMenu("dark_crack_menu", 2));
}
void PopupManager::ShowPopupWorldbossRecord(Answer closed)
{
    Open("PopupWorldBossRecord", Still(std::move(closed)), {}, LogMenu("dark_crack_menu", 4));
}

void PopupManager::ShowPopupAlarm(Answer closed)
{
    // An earlier alarm is hidden first, even when the tutorial then keeps a new one from opening.
    HidePopup("PopupAlarm");
    if (TutorialManager::IsTutorial())
    {
        // No popup will come that could answer, so the caller is told here, before the return.
        if (closed) closed(false);
        return;
    }
    PopupInfo info = Usual(std::move(closed));
    info.hide = HIDE_NONE;
    info.show = SHOW_FRONTORDER;
    info.isHookTouch = false;
    Open("PopupAlarm", std::move(info));
}

void PopupManager::ShowPopupFirstReward(Answer closed)
{
    // Opens only while `FirstJoinGift` is unset. Afterwards the caller hears false at once, so a
    // chain of popups that waits for the answer can go on.
    if (!DataUserMgr::Instance().FirstJoinGift) Open("PopupFirstReward", Usual(std::move(closed)));
    else if (closed) closed(false);
}

// Calls `closed` only with true. When no advert can be played, or its reward wasn't earned, the
// caller hears nothing, so no step that must happen may wait for this answer.
void PopupManager::ShowPopupAd(Answer closed)
{
    KRV_Helper& helper = KRV_Helper::Instance();
    if (!helper.isVideoAdsAble()) return;
    helper.ShowRewardedAds([closed = std::move(closed)](bool isEarned) {
        if (isEarned && closed) closed(true);
    });
}

void PopupManager::AskToQuit()
{
    constexpr int TextQuit = 700070;
    ShowPopupNotify(PopupNotify::appexit, TextQuit, "", "", [](bool isYes) {
        if (isYes) Engine::Quit();
    });
}
