// The main lane's round: the heroes walk in, a wave comes and falls, its gold is paid, and the next wave or stage follows.
#include "battle/lane/UnitBaseManager.h"

#include "battle/screen/BattleUIManager.h"
#include "battle/units/UnitBase.h"
#include "net/WebPacket.h"
#include "presentation/AudioManager.h"
#include "presentation/effects/DirectionManager.h"
#include "rules/DataGlobal.h"
#include "rules/quests/Quests.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"

#include <algorithm>

// ---- a stage is built with both sides at their entry points ----

void UnitBaseManager::SetZOrnaStart()
{
    // Play isn't begun here: ResetStart() calls Begin() once this returns.
    ResetSpeed();
    UnitBaseData::Instance().StartWave();
    StartStage();
}

// The same build as at a start, but called on its own, so it has to clear the field before and
// begin play after. MakeWave() is used instead of StartWave(), and the speed is left as it is.
void UnitBaseManager::ResetZOrnaStart()
{
    ClearHeroData();
    UnitBaseData::Instance().MakeWave();
    StartStage();
    Begin();
}

void UnitBaseManager::StartStage()
{
    SetChange(false, false);
    BuildStage();
    WalkHeroesIn([this] { SetZOrnaStartDelay(); });
}

void UnitBaseManager::BuildStage()
{
    // Both halves of the clock are set together, so a new stage never inherits time used on the
    // last one. A limit of 0 means that the stage has none.
    mLimitTime = UnitBaseData::Instance().LimitTime();
    mUpdateLimitTime = 0;
    ShowStage();
    if (IsSeen()) UnitBaseData::Instance().PlayBGMSound();
    CreateZOrnaHeroData();
    CreateZOrnaEnemyData();
}

void UnitBaseManager::CreateZOrnaHeroData()
{
    UnitBaseData::Instance().MakeMDeckCombatBattle();
    PlaceHeroes(eState::DeadAlive);
}

void UnitBaseManager::CreateZOrnaEnemyData()
{
    PlaceEnemies();
    // JudgeSide() takes a wave as beaten only if placedEnemies_ is above 0. Without that an empty
    // wave would count as cleared at once, and the lane would race through the stages collecting
    // gold.
    if (placedEnemies_ == 0)
        LogWarning("stage {0}: no monster of the wave could be placed; the lane waits", UnitBaseData::Instance().CurStage());
}

void UnitBaseManager::ShowStage()
{
    BattleUIManager::Instance().SetStageInfo(UnitBaseData::Instance().CurStage(), UnitBaseData::Instance().NextStage());
}

// mIsStageChange is raised here and lowered when the new enemies start. The other two keep telling
// what the last change was, until the next call or StrikeStage().
void UnitBaseManager::SetChange(bool isPrevStage, bool isFailStage)
{
    mIsStageChange = true;
    mIsPrevStage = isPrevStage;
    mIsFailStage = isFailStage;
}

// ---- the enemies come while the heroes seem to walk towards them ----

eState UnitBaseManager::EnemyState() const
{
    return UnitBaseData::Instance().IsZoomOut() ? eState::SpawnWait : eState::StartWait;
}

void UnitBaseManager::SetZOrnaStartDelay()
{
    // The time that the enemies need to come sets the pace for all that follows: how long the
    // fallen drift away and how long the heroes walk on the spot.
    const float movetime = StartEnemies(EnemyState());
    MoonWalkHeroes();
    for (UnitBase* hero : Present(0))
        if (!hero->IsAlive()) hero->SetDeathMove(movetime); // the fallen are left behind
    SetMoonWalkTime(movetime);
    // Lowered last: from now on the round can be won or lost again, and the board may merge.
    mIsReturnAndImmediate = mIsStageChange = false;
}

// ---- a wave has fallen ----

void UnitBaseManager::EndFallenWave()
{
    if (UnitBaseData::Instance().IsWaveEnd()) ResetZOrnaData();
    else NextWaveZOrnaData();
}

void UnitBaseManager::NextWaveZOrnaData()
{
    EndWave();
    CreateZOrnaEnemyData();
    SetZOrnaStartDelay();
    DataUserMgr::Instance().SaveRegister();
}

// The land stays still, so the enemies enter from their middle positions instead of the far entry
// points and start in eState::Start, whatever EnemyState() says. Living heroes get their attack
// time set anew rather than walking on the spot.
void UnitBaseManager::NextWaveZOrnaDataWait()
{
    EndWave();
    CreateZOrnaEnemyData();
    for (UnitBase* enemy : Present(1))
        enemy->SetStartPosition(mPositionMiddle[1][size_t(enemy->mPos)], mPositionEnd[1][size_t(enemy->mPos)]);
    StartEnemies(eState::Start);
    for (UnitBase* hero : Present(0))
        if (hero->IsAlive()) hero->AttackTime();
    DataUserMgr::Instance().SaveRegister();
    mIsReturnAndImmediate = mIsStageChange = false;
}

// The stage's time runs on through its waves.
void UnitBaseManager::EndWave()
{
    ClearHeroData(1);
    PayWave();
    UnitBaseData::Instance().CurWave();
    SetChange(false, false);
    // Only the limit is read again, while mUpdateLimitTime is left alone. If 20 of 60 seconds are
    // used when a wave falls, the next one has 40.
    mLimitTime = UnitBaseData::Instance().LimitTime();
}

void UnitBaseManager::ResetZOrnaData()
{
    UnitBaseData& data = UnitBaseData::Instance();
    // Paid before anything moves on: ClearZOrna() zeroes mUpdateLimitTime, the time the boss took,
    // and after NextWave() the data speaks of the following stage.
    if (data.IsBossStage()) PayBoss(mUpdateLimitTime);
    else PayWave();
    ClearZOrna();

    data.NextWave();
    // The data has already advanced, so this asks whether the coming stage is a boss's, not the
    // one just cleared.
    if (IsSeen() && data.IsBossStage()) AudioManager::Instance().PlayBGM("bgm_stage_boss");
    // ClearZOrna() left the limit at 0, which would let the new stage run without one.
    mLimitTime = data.LimitTime();
    ShowStage();
    DataGlobal::AddQuestDaily(eDaily::stageclear, 1);
    BattleUIManager::Instance().ClearAnimation();
    SetChange(false, false);

    CreateZOrnaEnemyData();
    for (UnitBase* hero : Present(0)) // after the enemies, so that they learn a boss's range. The fallen stand up
    {
        hero->Reset();
        hero->SetMoonWalk();
    }
    SetZOrnaStartDelay();
    DataUserMgr::Instance().SaveRegister();
    AudioManager::Instance().PlayEffect("ui_clear");
}

void UnitBaseManager::PayWave()
{
    const int64_t gold = UnitBaseData::Instance().RewardGold();
    DataUserMgr::Instance().Gold() += gold;
    ShowGold(gold);
}

// A boss's gold comes with the server's answer, for which the lane doesn't wait.
void UnitBaseManager::PayBoss(float seconds)
{
    UnitBaseData& data = UnitBaseData::Instance();
    DataGlobal::AddQuestAchievement(eAchievement::daily_boss, 1);
    DataGlobal::AddQuestDaily(eDaily::dailyboss, 1);
    // Integer division rounds the stage down to a multiple of ten: 37 gives 30, and 40 stays 40.
    WebPacket::Instance().Send_stage_bossclear(data.CurStage() / 10 * 10, {}, {}, {});
    if (IsSeen())
    {
        MainMenuManager::Instance().SetBossStageEnd(data.RewardGold(), seconds);
        data.PlayBGMSound();
    }
    ShowGold(data.RewardGold());
}

void UnitBaseManager::ShowGold(int64_t gold)
{
    // Refreshed even when the lane is unseen, since the money belongs to the player and not to the
    // lane. Only the flying gold needs the lane in view.
    MainMenuManager::Instance().ResetMoney();
    if (IsSeen()) DirectionManager::Instance().MoveEnd(TimeScale(), gold);
}

void UnitBaseManager::DeadHeroDamageClear(UnitBase* unit)
{
    if (!unit) return;
    Lane::DeadHeroDamageClear(unit);
    const UnitBaseData& data = UnitBaseData::Instance();
    if (data.IsZOrna() || data.IsZOrna_Catacomb()) DropCoins(*unit);
    if (data.IsTOrvo() && unit->IsState(eState::Erase)) mLstEraseObjectHero.push_back(unit->mObjectHero);
    // A caster who falls in the middle of a skill can't end it, so the hold is released here.
    // Otherwise the field would stay paused for a unit that is gone.
    if (IsSkillPause(unit)) SetGameResume(unit);
}
