/*
 * Handles the pause popup's ways out of a fight: a retry goes to the deck setting of the mode that
 * was paused, an exit to that mode's page. SetUseDeck must run first, since useDeck_ chooses
 * between the two modes.
 */
#include "modes/catacomb/PopupCatacombPause.h"

#include "modes/AdventureManager.h"
#include "scene/TextTable.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupCatacombPause)

void PopupManager::ShowPopupCatacombPause(USE_DECK _use, Answer closed)
{
    Open<PopupCatacombPause>(
        "PopupCatacombPause", Still(std::move(closed)), [=](PopupCatacombPause& popup) { popup.SetUseDeck(_use); });
}

// A retry is free in the catacomb, and takes another of the day's tries in the raid.
void PopupCatacombPause::SetUseDeck(USE_DECK use)
{
    constexpr int TextRetryTakesATry = 244123;
    useDeck_ = use;
    // For the catacomb, warning and retry button stay as the template has them.
    if (use != USE_DECK::DARKCRACK) return;
    TextTable::SetText(warning_, TextRetryTakesATry);
    retryButton_->SetInteractable(UnitBaseData::Instance().mZOrnaDarkCrackMgr.IsFreeCnt());
}

void PopupCatacombPause::OnClickRetryButton()
{
    // Copied first, so that nothing is read from the popup once it has answered.
    const USE_DECK use = useDeck_;
    Answer(true);
    if (use == USE_DECK::DARKCRACK) AdventureManager::Instance().SetDarkCrackDeckSetting();
    else AdventureManager::Instance().SetCatacombDeckSetting(UnitBaseData::Instance().mZOrnaCatacombMgr.mCatacombGrade);
}

void PopupCatacombPause::OnClickExitButton()
{
    const USE_DECK use = useDeck_;
    Answer(true);
    AdventureManager::Instance().BackToPage(use);
}
