/*
 * Draws a fight's clock only when its whole second changes, so that ShowTime may be called at
 * every step, and holds the mode's lane while the pause popup is open.
 */
#include "modes/ModeDisplay.h"

#include "battle/lane/UnitBaseManager.h"
#include "ui/popups/PopupManager.h"

void ModeDisplay::Reset()
{
    shownSeconds_ = -1;
    sheet_->SetActive(true);
}

void ModeDisplay::ShowTime(float seconds)
{
    constexpr int LastSeconds = 10;
    // Seconds are cut, not rounded: 10.9 and 10.2 are both 10, so the second call returns here,
    // and 9.9 is the first to tick.
    if (std::exchange(shownSeconds_, int(seconds)) == int(seconds)) return;
    timerText_->SetText(TimeText(shownSeconds_));
    if (shownSeconds_ >= LastSeconds) return clock_->Play("Calm");
    clock_->Play("Ticking");
    clock_->Replay();
}

void ModeDisplay::OnClickPauseButton()
{
    UnitBaseManager& lanes = UnitBaseManager::Instance();
    if (lanes.ShownLane().IsGameEnd()) return; // the result is on its way, and needs the field as it is
    const bool isCatacomb = use_ == USE_DECK::CATACOMB;
    if (isCatacomb) lanes.PauseSpeedZOrnaCatacomb();
    else lanes.PauseSpeedZOrnaDarkCrack();
    // The answer's value is ignored, so the lane runs on whichever way the popup is answered.
    PopupManager::Instance().ShowPopupCatacombPause(use_, [isCatacomb](bool) {
        if (isCatacomb) UnitBaseManager::Instance().ResumeSpeedZOrnaCatacomb();
        else UnitBaseManager::Instance().ResumeSpeedZOrnaDarkCrack();
    });
}
