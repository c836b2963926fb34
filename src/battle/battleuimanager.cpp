/*
 * Passes the name of the called method to NotBuilt.
 */
#include "battle/battleuimanager.h"

void BattleUIManager::HidePopupAlarm() { NotBuilt("BattleUIManager::HidePopupAlarm"); }
