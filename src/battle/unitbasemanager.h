// The main lane: it lets heroes and enemies fight.
#pragma once

#include "foundation/scene/instance.h"

#include <memory>

class CardCreateInformation;

class UnitBaseManager : public GSingleton<UnitBaseManager>
{
public:
    bool mIsStageChange = false; // on the way to another stage
    bool mIsFailStage = false;   // the stage was lost
    bool mIsReturnAndImmediate = false; // the server has let a return or a rush begin
    float DamageCurDarkCrack = 0;       // of the raid's last fight
    void ReturnZOrnaData(bool, bool) { NotBuilt("UnitBaseManager::ReturnZOrnaData"); } // the heroes leave for the stage of a return, or of a rush
    void ClearHeroData() { NotBuilt("UnitBaseManager::ClearHeroData"); }
    void ClearBattleStage() { NotBuilt("UnitBaseManager::ClearBattleStage"); } // the main lane is back from catacomb and raid
    void ResetZOrnaHeroData(); // all heroes stand again with full health
    void ChangeZOrnaHeroData(int pos, const std::shared_ptr<CardCreateInformation>& card); // the card's hero has risen
};
