/*
 * Slides the side menu between its folded and unfolded places and keeps one flag, isPanelOpen_, in
 * which true means folded. A touch on the handle flips that flag at once, while Open and Hide
 * leave it to the end of the slide. The three ways in all finish in Slide, and isPanelMove makes
 * them ignore orders until it has arrived.
 */
#include "ui/main/MenuPannel.h"

#include "engine/animation/Tween.h"
#include "features/tutorial/TutorialManager.h"
#include "platform/studio/KRV_Helper.h"

COMPONENTS(MenuPannel)

namespace
{
bool IsLessonOfMenu(TutorialID id) { return id == TutorialID::UnlockCardCharge || id == TutorialID::UnlockReturn; }
// Covers every id declared between these two, so the order of the enum decides what belongs here.
bool IsGuideOfMenu(TutorialID id) { return id >= TutorialID::UnlockBattleSpeed && id <= TutorialID::UnlockAutoPlay; }
bool LeadsIntoMenu(TutorialID id) { return IsLessonOfMenu(id) || IsGuideOfMenu(id); }

void ReportUnfolded()
{
    const TutorialID id = TutorialManager::GetCurrentID();
    if (IsLessonOfMenu(id)) TutorialManager::Report(id);
    else if (IsGuideOfMenu(id) && !TutorialManager::Report(id, GuideStep::Menu)) TutorialManager::Instance().SetHideEffect(false);
}
}

void MenuPannel::OnCreated()
{
    // Reads the starting state from the arrow: 180 degrees is how Slide leaves a folded menu, 0 an
    // unfolded one.
    isPanelOpen_ = arrowImage_ && arrowImage_->Rotation() > 0;
    if (openHideBtn_) openHideBtn_->clicked.Add([this] { OnClickOpenAndHide(); });
}

void MenuPannel::OnClickOpenAndHide()
{
    if (isPanelMove) return;
    isPanelOpen_ = !isPanelOpen_;
    GUtil::TrySetActive(cashPannel_, isPanelOpen_);
    if (isPanelOpen_) return Slide(true);

    if (LeadsIntoMenu(TutorialManager::GetCurrentID())) TutorialManager::Instance().HideEffects(true, true);
    Slide(false, ReportUnfolded);
    KRV_Helper::Instance().FA_LogMenu("stage_menu", 4);
}

void MenuPannel::Open()
{
    if (!isPanelMove && !IsOpen()) Slide(false);
}

void MenuPannel::Hide(bool _forceClose)
{
    if (isPanelMove || !IsOpen() || (!_forceClose && LeadsIntoMenu(TutorialManager::GetCurrentID()))) return;
    GUtil::TrySetActive(cashPannel_, true);
    Slide(true);
}

void MenuPannel::SetVisible(bool isVisible)
{
    GUtil::TrySetActive(mainPannel_, isVisible);
    GUtil::TrySetActive(buttonRect_, isVisible);
}

void MenuPannel::Slide(bool toFolded, std::function<void()> arrived)
{
    constexpr float seconds = CashPannel::SlideTime;
    isPanelMove = true;
    Tween::Rotate(arrowImage_.Get(), toFolded ? 180 : 0).Lasting(seconds);
    Tween::AnchoredX(buttonRect_.Get(), toFolded ? -40 : -330).Lasting(seconds);
    Tween::AnchoredX(mainPannel_.Get(), toFolded ? 150 : -140).Lasting(seconds).Then([=, this] {
        // Repeats the value after a touch, but for Open and Hide this is where the state changes.
        // The lock falls last, so an order given from `arrived` is still ignored.
        isPanelOpen_ = toFolded;
        if (arrived) arrived();
        isPanelMove = false;
    });
}
