// What the battle shows around the lane.
#pragma once

#include "foundation/scene/instance.h"

class BattleUIManager : public GInstance<BattleUIManager>
{
public:
    void AllClearBattleUIManager() { NotBuilt("BattleUIManager::AllClearBattleUIManager"); }
    void HidePopupAlarm(); // the advice after a lost stage
};
