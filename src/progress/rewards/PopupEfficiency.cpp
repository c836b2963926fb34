#include "progress/rewards/PopupEfficiency.h"

#include "features/tutorial/TutorialManager.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupEfficiency)

void PopupManager::ShowPopupEfficiency(Closed closed)
{
    Open("PopupEfficiency", Usual(std::move(closed)), {}, [] {
        LogMenu("Sidebar_menu", 5)();
        TutorialManager::Report(TutorialID::UnlockCardCharge);
        TutorialManager::Report(TutorialID::UnlockBattleSpeed, 4);
        TutorialManager::Report(TutorialID::UnlockAutoPlay, 4);
    });
}

void PopupEfficiency::Reset()
{
    for (const Ref<BoostListItem>& boost : boosts_) boost->Reset();
}

void PopupEfficiency::RefreshButtonState()
{
    // A lesson whose gift is gone would point at a button that isn't there.
    for (const TutorialID lesson : {TutorialID::UnlockBattleSpeed, TutorialID::UnlockAutoPlay})
        if (TutorialManager::IsRunning(lesson) && !DataUserMgr::Instance().RemainTutorialRewards.contains(int(lesson)))
            TutorialManager::Instance().StartTutorial(lesson, false);
    for (const Ref<BoostListItem>& boost : boosts_) boost->OfferFreeUse();
}
