/*
 * Opens the popup and hands each Reset and each offer of free uses on to the rows, which do the
 * work themselves.
 */
#include "progress/rewards/PopupEfficiency.h"

#include "features/tutorial/TutorialManager.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupEfficiency)

void PopupManager::ShowPopupEfficiency(Closed closed)
{
    Open("PopupEfficiency", Usual(std::move(closed)), {}, [] {
        // LogMenu returns a function, and the second pair of brackets calls it here.
        LogMenu("Sidebar_menu", 5)();
        TutorialManager::Report(TutorialID::UnlockCardCharge);
        TutorialManager::Report(TutorialID::UnlockBattleSpeed, GuideStep::MenuEntry);
        TutorialManager::Report(TutorialID::UnlockAutoPlay, GuideStep::MenuEntry);
    });
}

void PopupEfficiency::Reset()
{
    for (const Ref<BoostListItem>& boost : boosts_) boost->Reset();
}

void PopupEfficiency::RefreshButtonState()
{
    for (const Ref<BoostListItem>& boost : boosts_) boost->OfferFreeUse();
}
