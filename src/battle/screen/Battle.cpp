#include "battle/screen/Battle.h"

#include "battle/screen/BattleUIManager.h"
#include "engine/Touches.h"
#include "state/DataUserMgr.h"
#include "ui/main/PageManager.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(Battle)

void Battle::OnFirstFrame() { DataUserMgr::Instance().DataTime.ResetCheck(); }
void Battle::OnFixedStep() { DataUserMgr::Instance().Update(); }

void Battle::OnFrame()
{
    if (!Keyboard::WentDown("Escape")) return;
    if (PopupManager::Instance().PopupBackButton()) return;
    if (PageManager::_isCreated() && PageManager::Instance().PageBackButton()) return;
    if (BattleUIManager::_isCreated() && BattleUIManager::Instance().BackButton()) return;
    PopupManager::Instance().AskToQuit();
}
