// The main lane's life, its fixed step, its clocks and its camera.
#include "battle/lane/UnitBaseManager.h"

#include "battle/lane/LaneHold.h"
#include "battle/lane/OtherBattles.h"
#include "battle/lane/Walkers.h"
#include "battle/screen/BattleUIManager.h"
#include "battle/units/UnitBase.h"
#include "battle/view/UnitBaseObject.h"
#include "modes/catacomb/UnitBaseManagerCatacomb.h"
#include "modes/darkcrack/UnitBaseManagerDarkCrack.h"
#include "presentation/CameraManager.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"

COMPONENTS(UnitBaseManager, LaneHold)

namespace
{
template<class Manager> ModeLane* NewModeLane(SceneObject* parent, std::string_view name)
{
    Manager* lane = GUtil::NewGameObj<Manager>(parent, name);
    // Switched off as soon as it is made, so that a mode's lane stays idle until the mode is
    // opened.
    lane->Owner()->SetActive(false);
    return lane;
}
}

// ---- life ----

UnitBaseManager::UnitBaseManager() : Lane(*this, eManagerType::none, "Scene/Hero")
{
    ownCatacomb_ = std::make_shared<CatacombFight>(*this);
    ownDarkCrack_ = std::make_shared<DarkCrackFight>(*this);
    otherBattles_ = std::make_shared<OtherBattles>(*this);
    walkers_ = std::make_shared<Walkers>(*this);
}

void UnitBaseManager::Create_Obj()
{
    // AwakeSelf() calls this too, and others may call it earlier. The exchange lets just the first
    // call through, so the mode lanes are made once.
    if (std::exchange(isReady_, true)) return;
    mUnitBaseManagerCatacomb = NewModeLane<UnitBaseManagerCatacomb>(Owner(), "UnitBaseManagerCatacomb");
    mUnitBaseManagerDarkCrack = NewModeLane<UnitBaseManagerDarkCrack>(Owner(), "UnitBaseManagerDarkCrack");
    Init();
    otherBattles_->StartPosition();
}

void UnitBaseManager::Init()
{
    otherBattles_->mWinIndex = -1;
    mLstUnitBasePause.clear();
    JsonTableMgr::Instance().InitBattlePos();
    Lane::Init();
}

void UnitBaseManager::SetStart(eBattleType ebattletype)
{
    // Stored first, because ResetStart() takes no type and chooses the fight from the data.
    UnitBaseData::Instance().SetBattleType(ebattletype);
    ResetStart();
}

void UnitBaseManager::ResetStart()
{
    Init();
    ClearHeroData();
    switch (UnitBaseData::Instance().meBattleType)
    {
    // The two mode fights return here and so skip the shared Begin() below, which serves the main
    // battle and the other types.
    case eBattleType::ZOrna_Catacomb: return SetZOrnaCatacombStart();
    case eBattleType::ZOrna_DarkCrack: return SetZOrnaDarkCrackStart();
    case eBattleType::ZOrna: SetZOrnaStart(); break;
    default: otherBattles_->Start();
    }
    Begin();
}

void UnitBaseManager::Begin()
{
    UnitBaseData::Instance().SetCurBattleType();
    BeginPlay();
}

void UnitBaseManager::SetPlayEnd()
{
    Lane::SetPlayEnd();
    // Casters who still hold the field are forgotten together with the time of their pause, so
    // that the next play doesn't begin held by units of the last one.
    mLstUnitBasePause.clear();
    mUpdatePauseTime = 0;
    otherBattles_->ClearTick();
    walkers_->ClearHeroDataPass();
}

void UnitBaseManager::ClearZOrna()
{
    Lane::ClearZOrna();
    // Zero means "off" for both limits: no walk-off is counted and no time limit applies. A caller
    // that goes on to a new stage must load mLimitTime again afterwards.
    mMoveEndTime = mUpdateMoveEndTime = mLimitTime = mUpdateLimitTime = 0;
    mIsMoveEnd = false;
}

void UnitBaseManager::BeginChangeScene()
{
    UnitBaseData::Instance().BeginChangeScene();
    CancelCalls();
    mIsView = false;
}

void UnitBaseManager::EndChangeScene() { UnitBaseData::Instance().EndChangeScene(); }

// ---- speed ----

float UnitBaseManager::TimeScale() const { return UnitBaseData::Instance().TIMESCALE(); }
float UnitBaseManager::DivideTimeScale() const { return UnitBaseData::Instance().DIVIDETIMESCALE(); }

void UnitBaseManager::SetSpeed(float speed) { UnitBaseData::Instance().SetSpeed(speed); }
void UnitBaseManager::ResetSpeed() { UnitBaseData::Instance().ResetSpeed(); }

void UnitBaseManager::OnFrame()
{
    FollowSpeed();
    UpdateField();
}

// A hold, a boost or a switch may have changed it.
void UnitBaseManager::FollowSpeed()
{
    // The exchange stores the present speed and hands back the one shown before. On a change from
    // 1 to 2 it returns 1 and the views are updated; on the next frame it returns 2 and nothing is
    // done.
    if (std::exchange(shownSpeed_, TimeScale()) == TimeScale()) return;
    ShowSpeed();
    if (!BattleUIManager::_isCreated()) return;
    // Numbers resume at any speed but 0, seen or not, while they are paused only if this lane is
    // in view. Over a mode they are that mode's numbers and must keep moving.
    if (TimeScale() != 0) BattleUIManager::Instance().ResumeTxtDamage();
    else if (IsSeen()) BattleUIManager::Instance().PauseTxtDamage();
}

// ---- the fixed step: its first outcome ends it ----

void UnitBaseManager::OnFixedStep()
{
    if (!IsRunning()) return;
    // Battle time: at double speed each fixed step counts for twice its length, and at speed 0 it
    // counts for nothing.
    const float deltatime = Engine::FixedStepSeconds * TimeScale();
    if (GAMEPAUSE()) return StepPausedField(deltatime);
    // The order decides who ends the step: if the timer reports an end, the sides aren't stepped,
    // and if a side reports one, the monsters aren't.
    if (!otherBattles_->SetTimer(deltatime) || !StepSides(deltatime)) return;
    const bool isMonsterAlive = StepMonsters(deltatime);
    if (!UnitBaseData::Instance().IsZOrna()) otherBattles_->Step(deltatime, isMonsterAlive);
    // Asked again because the steps above may have ended play.
    if (mIsStart) EndStep(deltatime);
}

bool UnitBaseManager::JudgeSide(int index, bool isAlive)
{
    UnitBaseData& data = UnitBaseData::Instance();
    // True means that an outcome was reached and the fixed step must stop. The open mode's fight
    // is asked first, then the other battle types; the rules below are for the main battle alone.
    if (ModeFight* fight = OwnFight()) return fight->JudgeSide(index, isAlive);
    if (!data.IsZOrna()) return otherBattles_->JudgeSide(index, isAlive);
    if (mIsReturnAndImmediate || isAlive) return false;

    // Having no living enemy isn't enough: all of side 1 must have reached the empty state, so
    // those still falling delay the win. The check on placedEnemies_ keeps an empty wave from
    // counting.
    const bool isCleared = index == 1 && placedEnemies_ > 0 && IsStateNone(1);
    if (IsState(0, eState::DeadAlive) && !IsAlive(0)) FailResetZOrnaData(); // also when the wave is gone in the same step
    else if (!isCleared) return false;
    else EndFallenWave();
    return true;
}

void UnitBaseManager::DeadHeroData(UnitBase* unit)
{
    if (!unit) return;
    // The key is taken while the view is still known, because the other battles need to learn
    // which place has become free.
    const GridKey key = RemoveHeroData(unit->mObjectHero.Get());
    std::erase_if(mLstUnitBaseMonster, [unit](const auto& monster) { return monster.get() == unit; }); // one without a view
    otherBattles_->HasLeft(key);
}

void UnitBaseManager::SetAllDead(int index)
{
    Lane::SetAllDead(index);
    if (IsSide(index) && UnitBaseData::Instance().IsBattles()) otherBattles_->GameEnd(index);
}

// ---- clocks ----

void UnitBaseManager::FixedUpdateZOrna(float deltatime, float nontimescaledeltatime)
{
    if (!UnitBaseData::Instance().IsZOrnas()) return;
    // While the enemies walk off, this countdown replaces the whole step: the base lane isn't
    // advanced and the limit clock stands, so a return can't turn into a loss on time.
    if (mMoveEndTime > 0)
    {
        if (RunsOut(mMoveEndTime, mUpdateMoveEndTime, deltatime)) ReturnResetZOrnaData();
        return;
    }
    Lane::FixedUpdateZOrna(deltatime, nontimescaledeltatime);
    // A mode's fight counts the player's seconds, untouched by battle speed. The main battle's
    // limit counts scaled time and runs only while an enemy lives.
    if (ModeFight* fight = OwnFight()) fight->Step(nontimescaledeltatime);
    else if (IsAlive(1) && RunsOut(mLimitTime, mUpdateLimitTime, deltatime)) FailResetZOrnaData(); // who still falls is beaten
}

float UnitBaseManager::RateLimitTime() const
{
    // With a limit of 60 and 15 seconds used this gives 45 / 60 = 0.75. Without a limit it gives
    // 1, which also avoids a division by zero.
    return mLimitTime == 0 || mUpdateLimitTime > mLimitTime ? 1 : (mLimitTime - mUpdateLimitTime) / mLimitTime;
}

const Rect& UnitBaseManager::Area() const { return UnitBaseData::Instance().IsZOrnas() ? mAreaZOrna : otherBattles_->Area(); }

// ---- while the land moves, the camera draws back for a boss, or comes near again after one ----

void UnitBaseManager::UpdateZOrna(float deltatime)
{
    if (!IsBGMoveTime() || !UnitBaseData::Instance().IsZOrnas()) return;
    Lane::UpdateZOrna(deltatime);
    // The base step may just have finished the movement, so it is asked again. One second into a
    // move of four gives a rate of 0.25, and the last call gets exactly 1, so the camera reaches
    // its goal.
    if (!IsSeen()) mBGMoveSize = 0;
    else if (UnitBaseData::Instance().IsZOrna()) Zoom(IsBGMoveTime() ? mUpdateBGMoveTime / mBGMoveTime : 1);
}

void UnitBaseManager::Zoom(float rate)
{
    if (!CameraManager::_isCreated()) return;
    CameraManager& camera = CameraManager::Instance();
    const UnitBaseData& data = UnitBaseData::Instance();
    if (data.IsZoomOut())
    {
        camera.RateOrthographicSize(camera.CurOrthographicSize, data.ZoomOut(), rate);
        // The rest happens once per move: UpdateZOrna() calls here a last time when the movement
        // has ended, and on later frames it returns before it gets this far.
        if (IsBGMoveTime()) return;
        const float seconds = SpawnTime();
        const Vector3 place = std::ranges::min(mPositionEnd[1], {}, &Vector3::x); // a boss stands at the tip of the wedge
        camera.SetShakeTime(seconds);
        // The landing is given half of the longest spawn time, converted by the lane's speed
        // divisor: 2 seconds of spawning become 1 before the division.
        BattleUIManager::Instance().ShowBossLanding(place, seconds / 2 / DivideTimeScale());
    }
    else if (!camera.IsBaseOrthographicSize())
        camera.RateOrthographicSize(camera.EndOrthographicSize, camera.CurOrthographicSize, rate);
}

// The longest counts, so the camera shakes until the last enemy has landed. With no enemies it is
// 0.
float UnitBaseManager::SpawnTime() const
{
    float longest = 0;
    for (const UnitBase* enemy : Present(1)) longest = std::max(longest, enemy->mSpawnTime);
    return longest;
}
