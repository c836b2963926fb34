/*
 * Plays the catacomb as a chain of bosses within one time limit. Each fallen boss leads from
 * JudgeSide to the next wave, until none is placed, the heroes have fallen or the time is up; then
 * Settle closes the run's count and tells AdventureManager. On the main lane the waves and the
 * deck come from other calls of UnitBaseData than on the catacomb's own lane, so both branches
 * must be kept in step.
 */
#include "modes/catacomb/CatacombFight.h"

#include "battle/lane/Lane.h"
#include "battle/units/UnitBase.h"
#include "modes/AdventureManager.h"
#include "presentation/AudioManager.h"
#include "presentation/effects/DirectionManager.h"
#include "state/UnitBaseData.h"

float CatacombFight::Speed() const { return UnitBaseData::Instance().mZOrnaCatacombMgr.mSpeed; }
float CatacombFight::LimitTime() const { return UnitBaseData::Instance().mZOrnaCatacombMgr.mLimitTime; }
float CatacombFight::RateHealth() const { return IsTime() ? lane_.RateHealth(1) : 0; }

void CatacombFight::StartWave()
{
    if (IsOnMainLane()) UnitBaseData::Instance().StartWave();
    else UnitBaseData::Instance().StartWaveCatacomb();
}

void CatacombFight::PlaceSides()
{
    CreateZOrnaCatacombHeroData();
    CreateZOrnaCatacombEnemyData();
}

void CatacombFight::CreateZOrnaCatacombHeroData()
{
    if (IsOnMainLane()) UnitBaseData::Instance().MakeMDeckCombatToCatacomb();
    else UnitBaseData::Instance().MakeMDeckCombatCatacomb();
    lane_.PlaceHeroes(eState::Dead);
}

void CatacombFight::CreateZOrnaCatacombEnemyData()
{
    constexpr float BossSize = 1.45f, KingSize = 1.7f; // bosses come one at a time, and fill the vault
    const UnitBaseData& data = UnitBaseData::Instance();
    lane_.PlaceEnemies();
    for (UnitBase* boss : lane_.Present(1)) boss->SetScale(data.mZOrnaCatacombMgr.mIsKing ? KingSize : BossSize, false);
    // Also runs for each later boss, so the stage shown follows the wave.
    AdventureManager::Instance().SetCatacombStageInfo(data.CurCatacombStage(), data.NextCatacombStage());
}

// The heroes walk on the spot for as long as StartEnemies says.
void CatacombFight::StartEnemy() { lane_.SetMoonWalkTime(lane_.StartEnemies(eState::StartWait)); }

bool CatacombFight::JudgeSide(int index, bool isAlive)
{
    if (index == 0) return ModeFight::JudgeSide(index, isAlive);
    // A boss who is dead but still falling isn't gone yet; the next one waits until the side's
    // state is none.
    if (isAlive || !lane_.IsStateNone(1)) return false;
    if (lane_.HasPlacedEnemies()) ResetZOrnaCatacombData();
    // Asked anew and not as an else, because the call above may have found no further boss to
    // place.
    if (!lane_.HasPlacedEnemies()) GameEnd();
    return true;
}

void CatacombFight::ResetZOrnaCatacombData()
{
    // The old boss is cleared away before the data moves on, since the next one is placed from the
    // new wave.
    lane_.ClearZOrna();
    DirectionManager::Instance().MoveEnd(lane_.TimeScale(), 0);
    if (IsOnMainLane()) UnitBaseData::Instance().NextWave();
    else UnitBaseData::Instance().NextWaveCatacomb();
    CreateZOrnaCatacombEnemyData();
    StartEnemy();
    lane_.MoonWalkHeroes();
    AudioManager::Instance().PlayEffect("ui_clear");
}

// A boss who is still falling when the time is up counts.
void CatacombFight::Settle()
{
    UnitBaseData& data = UnitBaseData::Instance();
    // Must come before the count is closed. When the run ended for want of a further boss, none is
    // placed, so the last one isn't counted again here.
    if (lane_.HasPlacedEnemies() && !lane_.IsAlive(1)) data.EndCheckCatacomb();
    data.EndClearCatacomb();
    AdventureManager::Instance().SetCatacombGameEnd();
}
