// The tutorial among the game's windows: which of them it runs over, and which it waits for.
#include "features/tutorial/TutorialManager.h"

#include "battle/screen/BattleUIManager.h"
#include "merge/board/TabUIEffect.h"
#include "merge/board/Tab_MergePanel.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/markers/CheckPointManager.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

int TutorialManager::WindowCount()
{
    PopupManager& popups = PopupManager::Instance();
    // A popup found on top of the stack adds one to the two counts, however many lie below it.
    const bool isAsking = popups.GetPopupStackTopMostComponent<PopupBehaviour>();
    return popups.PopupCount() + PageManager::Instance().PopupCount() + int(isAsking);
}

bool TutorialManager::IsRevealing()
{
    const Tab_MergePanel* board = TabManager::Board();
    // Without a board only the effect shown by the tabs can count as a reveal.
    return TabManager::Instance().IsShowUIEffect() || (board && board->tabUIEffect_->IsFirstCardShown());
}

bool TutorialManager::IsEmptyWindow() { return TabManager::Instance().IsActiveMerge() && WindowCount() == 0 && !IsRevealing(); }

bool TutorialManager::IsOpenUI(std::string_view uiName)
{
    PopupManager& popups = PopupManager::Instance();
    PageManager& pages = PageManager::Instance();
    if (uiName.empty()) return true;
    // One of the two managers must hold exactly one window, and the name may be known to either of
    // them.
    return (pages.PopupCount() == 1 || popups.PopupCount() == 1) && (pages.GetPageObject(uiName) || popups.IsShowPopup(uiName));
}

// Takes what follows the last slash: "Canvas/PopupA" gives "PopupA". A path without a slash, or
// with its only slash in front, gives an empty name, which IsOpenUI lets pass.
std::string_view TutorialManager::GetWindowName(std::string_view str)
{
    const size_t slash = str.rfind('/');
    return slash == std::string_view::npos || slash == 0 ? std::string_view() : str.substr(slash + 1);
}

bool TutorialManager::IsAllowOpenedWindow() const
{
    // No window is always fine and two or more never are; only a single one is compared with the
    // list. An empty list allows whichever it is.
    if (const int open = WindowCount(); open != 1) return open == 0;
    const auto allowed = TutorialExceptionManager::GetAllowUINames(GetCurrentID());
    return allowed.empty() || std::ranges::any_of(allowed, [](std::string_view path) { return IsOpenUI(GetWindowName(path)); });
}

bool TutorialManager::UpdateGuideTutorial() const
{
    using enum TutorialID;
    const TutorialID id = GetCurrentID();
    if (!IsAllowOpenedWindow()) return false;

    const TabManager& tabs = TabManager::Instance();
    // IsAllowOpenedWindow has passed by now, so a single open window is one that this tutorial
    // allows.
    const bool isInItsWindow = WindowCount() == 1;
    switch (id)
    {
    case UseGiftCard: return IsEmptyWindow();
    case UnlockBattleSpeed:
    case TamingHero:
    // The menu's window must be open at its own step, and the board must be clear at every other.
    case UnlockAutoPlay: return mCurrentStep == GuideStep::MenuWindow ? isInItsWindow : IsEmptyWindow();
    case UnlockExploration:
    case UnlockCataComb:
    case UnlockDarkCrack:
        // Up to the tab step nothing more is asked. After it the adventure tab must be in front,
        // and at the TabWindow step one window must be open as well.
        return mCurrentStep <= GuideStep::Tab ||
            (tabs.IsActiveAdventure() && (mCurrentStep != GuideStep::TabWindow || isInItsWindow));
    case GradeupSpecialHero: return mCurrentStep <= GuideStep::Tab ? IsEmptyWindow() : tabs.IsActiveHeroList();
    default: return true;
    }
}

// Type reads the current row, so a tutorial must be running.
bool TutorialManager::ProcessExceptionFreeTypeEffect() const { return Type() == TutorialType::Free && !IsEmptyWindow(); }

// The target lies under a window, under the panel of special heroes, or under what the board or a return shows.
bool TutorialManager::IsTargetCovered() const
{
    if (!TabManager::IsActive() || BattleUIManager::Instance().HasTouchGuide()) return true;
    // The caller must have found mCurrentActionNode before asking.
    const bool isInWindow = mCurrentActionNode->GetAbove<WindowBehaviour>();
    if (IsRevealing() && !isInWindow) return true; // windows lie over a reveal
    const bool leadsIntoPanel = IsRunning(TutorialID::RegistSpecialHero);
    // A target inside a window allows for that one window, a target on the board for none. With
    // two windows open either kind is covered.
    if (WindowCount() > int(isInWindow) || (TabManager::Instance().IsActiveNewSpecial() && !leadsIntoPanel)) return true;
    return ProcessExceptionFreeTypeEffect() || (IsGuideTutorial() && !UpdateGuideTutorial());
}

// The board comes to the front. Only a window into which the tutorial itself leads may stay.
void TutorialManager::PreprocessToStart()
{
    PopupManager& popups = PopupManager::Instance();
    TabManager& tabs = TabManager::Instance();
    const auto isOpen = [&](std::string_view path) { return popups.IsShowPopup(GetWindowName(path)); };
    // The allowed names depend on the running tutorial, so Begin sets the row before it calls
    // this.
    if (std::ranges::none_of(TutorialExceptionManager::GetAllowUINames(GetCurrentID()), isOpen)) popups.DelShowCanvasPopup();
    if (!tabs.IsActiveMerge()) tabs.ClickMergePanel();
    PageManager::Instance().RemoveAllSubPageNoMove();
    tabs.TouchReturnMergePanel();
    MainMenuManager::Instance().SetHideMainBtn(true);
    // IsTargetCovered takes the target as covered as long as the battle has a touch guide of its
    // own.
    BattleUIManager::Instance().SetTouchGuide(false);
    BattleUIManager::Instance().HidePopupAlarm();
    CheckPointManager::Instance().ClearCheck();
}
