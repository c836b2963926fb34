/*
 * Updates the player's data on each fixed step and gives Escape to one taker at a time.
 */
#include "battle/battle.h"

#include "battle/battleuimanager.h"
#include "engine/touches.h"
#include "state/datausermgr.h"
#include "ui/pagemanager.h"
#include "ui/popupmanager.h"

COMPONENTS(Battle)

void Battle::OnFirstFrame() { DataUserMgr::Instance().DataTime.ResetCheck(); }
void Battle::OnFixedStep() { DataUserMgr::Instance().Update(); }

void Battle::OnFrame()
{
    if (!Keyboard::WentDown("Escape")) return;
    // Popup, page, then battle: the first to return true ends the search, and quitting is asked
    // last.
    if (PopupManager::Instance().PopupBackButton()) return;
    if (PageManager::_isCreated() && PageManager::Instance().PageBackButton()) return;
    if (BattleUIManager::_isCreated() && BattleUIManager::Instance().BackButton()) return;
    PopupManager::Instance().AskToQuit();
}
