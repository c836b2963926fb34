#include "modes/catacomb/PopupCatacombPause.h"

#include "modes/AdventureManager.h"
#include "state/UnitBaseData.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupCatacombPause)

void PopupManager::ShowPopupCatacombPause(USE_DECK _use, Answer closed)
{
    Open<PopupCatacombPause>(
        "PopupCatacombPause", Still(std::move(closed)), [=](PopupCatacombPause& popup) { popup.SetUseDeck(_use); });
}

void PopupCatacombPause::OnClickRetryButton()
{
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
