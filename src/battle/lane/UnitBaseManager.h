// The main lane: it lets heroes and enemies fight.
#pragma once

#include "foundation/scene/Instance.h"

#include <memory>

class CardCreateInformation;
class UnitBase;

class UnitBaseManager : public GSingleton<UnitBaseManager>
{
public:
    bool mIsStageChange = false;        // on the way to another stage
    bool mIsFailStage = false;          // the stage was lost
    bool mIsReturnAndImmediate = false; // the server has let a return or a rush begin
    float DamageCurDarkCrack = 0;       // of the raid's last fight
    void BeginChangeScene();            // another scene comes: game time runs, and nothing of the lane is shown
    void EndChangeScene();
    void SetSpeed(float speed); // of the battle; 0: the lane stands still
    void ResetSpeed();

    // The speed of a unit's lane, and by what waits there are divided. None means the main lane.
    float TimeScales(const UnitBase* unit) const;
    float DivideTimeScales(const UnitBase* unit) const;

    // How far the land has moved to the left since the background last followed, while the heroes walk on to the next wave.
    bool IsBGMoveTimes() const { return false; }
    float BGMoveSizes() const { return mBGMoveSize; }
    void ClearBGMoveSizes() { mBGMoveSize = 0; }

    void ReturnZOrnaData(bool, bool)
    {
        NotBuilt("UnitBaseManager::ReturnZOrnaData");
    } // the heroes leave for the stage of a return, or of a rush
    void ClearHeroData() { NotBuilt("UnitBaseManager::ClearHeroData"); }
    void ClearBattleStage() { NotBuilt("UnitBaseManager::ClearBattleStage"); } // the main lane is back from catacomb and raid
    void ResetZOrnaHeroData();                                                 // all heroes stand again with full health
    void ChangeZOrnaHeroData(int pos, const std::shared_ptr<CardCreateInformation>& card); // the card's hero has risen

private:
    float mBGMoveSize = 0;
};
