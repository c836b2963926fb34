// A unit's two steps. Frames move it; the fixed step spends the battle's time in passes of equal length, in each of which buffs
// and skills go on and the state decides. So a fight goes alike at every speed.
#include "battle/units/UnitBase.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/Engine.h"
#include "state/UnitBaseData.h"

#include <algorithm>

namespace
{
// Time comes in through `CountTime`, scaled by `mMulti`, and piles up in `mUpdateTime` until it
// fills a pass. `Decide` then handles the current state, and by returning true it asks for another
// pass at once, so that a change of state costs no waiting. `Update` moves the unit by the state
// that the passes have left. The timers `IsWait`, `IsWalk` and their like count while they answer,
// so a second call in one pass would count that pass twice.
constexpr float onePass = Engine::FixedStepSeconds;

// True while the time isn't up. What is over stays counted.
bool IsRunning(float& elapsed, float length, float deltatime)
{
    elapsed += deltatime;
    if (elapsed < length) return true;
    // With a length of 0.5, 0.45 elapsed and a step of 0.1 the sum is 0.55: the answer is false,
    // and 0.05 is left for the next run.
    elapsed -= length;
    return false;
}
}

void UnitBase::Update(float time)
{
    if (!mIsPlay || GAMEPAUSE()) return;
    const float deltatime = mMulti * time;
    // This comes before the knock-back check, so a slide does not hold up the walk in. The switch
    // below has no case for these three states.
    if (meState == eState::Start || meState == eState::StartWait || meState == eState::SpawnWait) Start(deltatime);
    // `FourBack` is asked first, so one who is not alive can still slide.
    if (FourBack(deltatime) || !IsAlive()) return;
    switch (meState)
    {
    case eState::Walk: return Walk(deltatime);
    case eState::Slow: return Slow(deltatime);
    case eState::Move: return Move(deltatime);
    case eState::MoveForward: return MoveForward(deltatime);
    case eState::MoveEnd: return MoveEnd(deltatime);
    case eState::MoonWalk: return MoonWalk(deltatime);
    default: return;
    }
}

void UnitBase::FixedUpdate(float time)
{
    if (!mIsPlay || GAMEPAUSE()) return;
    CountTime(time);
    if (DeadUpdate()) return DeathMove(mDeltaTime);
    // The time is already counted, so what passes during a slide stays in `mUpdateTime` and is
    // made up for in passes afterwards.
    if (IsFourBack()) return;
    Recover();
    // A pass that is asked for by `isAgain` runs even without time for it. With exactly one pass
    // in store and one repeat, `mUpdateTime` ends one pass below 0, and the next steps must pay
    // that back before the unit acts again.
    for (bool isAgain = false; isAgain || mUpdateTime >= onePass; mUpdateTime -= onePass)
    {
        if (!UnitBaseManager::Instance().IsGamePauses(this)) BuffUpdate(onePass);
        SkillUpdate(onePass);
        isAgain = Decide();
    }
}

void UnitBase::CountTime(float time)
{
    mDeltaTime = mMulti * time;
    mTime += mDeltaTime;
    mRecoveryTime += mDeltaTime;
    mUpdateTime += mDeltaTime;
}

void UnitBase::Recover()
{
    if (mRecoveryTime < RECOVERYTIME) return;
    SetRecovery();
    // Only one recovery is paid per call; 1.03 seconds leave 0.03, and a longer backlog is worked
    // off step by step.
    mRecoveryTime -= RECOVERYTIME;
}

bool UnitBase::DeadUpdate()
{
    if (IsAlive()) return false;
    for (; mUpdateTime >= onePass; mUpdateTime -= onePass) LieDead();
    return true;
}

// One who is knocked out lies until the lane raises him.
void UnitBase::LieDead()
{
    if ((meState != eState::Dead && meState != eState::End) || IsDead(onePass)) return;
    // The state changes before the lane is told, so the lane finds the unit in `None` and may give
    // it a new state that nothing here overwrites.
    SetState(eState::None);
    UnitBaseManager::Instance().DeadHeroDatas(this);
}

// ---- decisions ---------------------------------------------------------------------------------------------------------

bool UnitBase::Decide()
{
    const auto retarget = [this] {
        if (UnitBaseData::Instance().mIsMoveTarget) Target();
    };
    switch (meState)
    {
    // While the time runs, `&&` stops early and the pass ends with false. Once it is over,
    // `Arrive` returns true and `Idle` decides in the very next pass.
    case eState::Spawn: return !IsSpawn(onePass) && Arrive();
    case eState::Start: return !IsStart() && Arrive();
    case eState::StartWait: return !IsStartWait() && Arrive();
    case eState::Wait: return !IsWait(onePass) && GoIdle();
    case eState::MoonWalk: return !IsMoonWalk() && EndMoonWalk();
    case eState::Walk: retarget(); return !IsWalk(onePass) && GoIdle();
    case eState::Move: retarget(); return DecideMove();
    case eState::Idle: DecideIdle(); break;
    case eState::Attack:
        if (IsSkillTarget()) break;
        if (!IsAttack()) return GoIdle();
        Attack();
        break;
    case eState::SkillAttack:
        if (!UnitBaseFromIsSkill()) return GoIdle();
        UnitBaseFromSkill(onePass);
        break;
    case eState::SpawnWait:
        if (!IsStartWait()) ResetSpawn();
        break;
    case eState::Slow:
        retarget();
        if (!IsSlow(onePass)) ChangeState(eState::Move);
        break;
    case eState::MoveForward:
    case eState::MoveEnd:
        if (!IsMoveForward()) ChangeState(eState::Stop);
        break;
    case eState::Respawn:
        if (!IsRespawn(onePass)) ChangeState(eState::Idle);
        break;
    case eState::Win: IsWin() ? Win() : ChangeState(eState::Idle); break;
    default: LieDead(); // which waits in all other states but `Dead` and `End`: it has just fallen, or never counts as dead
    }
    return false;
}

void UnitBase::DecideIdle()
{
    Target();
    if (IsSkillTarget()) return;
    if (!IsTarget())
    {
        // While the land moves it goes on walking on the spot.
        if (!UnitBaseManager::Instance().IsBGMoveTimes(this)) OnCheckIdleAni();
        SetState(eState::Idle);
    }
    else if (IsMove())
    {
        // One who may not walk stays in `Idle` and looks for a target again in the next pass.
        if (!mIsNonMove) ChangeState(eState::Move);
    }
    else if (IsAttack()) BeginAttack();
}

bool UnitBase::DecideMove()
{
    if (IsSkillTarget()) return false;
    if (!IsTarget()) Target();
    if (IsMove()) return false;
    const bool isInRange = IsAttack();
    // `Idle` is entered in both cases. In range the attack follows within this pass; out of range
    // the true result lets `DecideIdle` choose anew at once.
    ChangeState(eState::Idle);
    if (isInRange) BeginAttack();
    return !isInRange;
}

void UnitBase::BeginAttack()
{
    OnCheckIdleAni(); // who waits for his next blow stands
    ChangeState(eState::Attack);
    Attack();
}

bool UnitBase::GoIdle()
{
    ChangeState(eState::Idle);
    return true;
}

// The way through `Move` starts the walk's animation, which `SetState` leaves running.
bool UnitBase::Arrive()
{
    const eState from = meState;
    UnitBaseManager& lanes = UnitBaseManager::Instance();
    if (from != eState::StartWait && !lanes.IsMoveEnds(this) && lanes.IsMoonWalkTimes(this)) ChangeState(eState::Move);
    SetState(eState::Idle);
    mIsStart = false;
    AttackTime();
    if (const auto action = mActionStart) action(from); // a copy: it may reset the unit
    return true;
}

bool UnitBase::EndMoonWalk()
{
    // Unlike `Arrive`, this neither readies the next attack nor calls `mActionStart`.
    if (UnitBaseManager::Instance().IsMoveEnds(this)) OnCheckIdleAni();
    else ChangeState(eState::Move);
    SetState(eState::Idle);
    mIsStart = false;
    return true;
}

// ---- whether a state goes on -------------------------------------------------------------------------------------------

bool UnitBase::IsWait(float deltatime) { return IsRunning(mUpdateWaitTime, mWaitTime, deltatime); }
bool UnitBase::IsWalk(float deltatime) { return IsRunning(mUpdateWalkTime, mWalkTime, deltatime); }
bool UnitBase::IsSlow(float deltatime) { return IsRunning(mUpdateSlowTime, mSlowTime, deltatime); }
bool UnitBase::IsDead(float deltatime) { return IsRunning(mUpdateEndTime, mEndTime, deltatime); }
void UnitBase::Win() { mTimerWin = std::max(0.0f, mTimerWin - onePass); }

bool UnitBase::IsSpawn(float deltatime)
{
    if (IsRunning(mUpdateSpawnTime, mSpawnTime, deltatime)) return true;
    UnitBaseToSkillStart();
    return false;
}

bool UnitBase::IsRespawn(float deltatime)
{
    // Capped instead of carried over: 2.9 and 0.2 of 3 give 3, so later calls stay false and
    // `IsRespawnState` ends too.
    mUpdateRespawnTime = std::min(mUpdateRespawnTime + deltatime, mRespawnTime);
    return mUpdateRespawnTime < mRespawnTime;
}

bool UnitBase::IsMoveForward()
{
    if (Distance(mEndPosition) > MINMOVEDISTANCE) return true;
    mPosition = mEndPosition;
    return false;
}

bool UnitBase::IsMoonWalk()
{
    if (IsMoveForward()) return true;
    mIsStart = false;
    UnitBaseToSkillStart();
    return false;
}

bool UnitBase::IsStart()
{
    if (!IsSamePlace(mPosition, mEndPosition)) meDirect = Direct(mEndPosition);
    // Set before `IsMoonWalk`, which clears it again on arrival.
    mIsStart = true;
    return IsMoonWalk();
}

bool UnitBase::IsMove()
{
    if (mIsScroll) return false;
    const UnitBase* target = mUnitBaseTarget.Get();
    mTargetPos = target ? target->mPosition : mPosition;
    if (IsSamePlace(mPosition, mTargetPos))
    {
        if (target) OnPos();
        return false;
    }
    meDirect = Direct(mTargetPos);
    mMovePos = MovePos(meMovePos);
    // `IsFarTarget` measures to `mTargetPos`, which must be set by now. With a range of 2, a
    // target 2.5 away makes the unit walk; at 1.8 it stays, and `mMovePos` falls back to its own
    // place.
    mIsMove = !IsSamePlace(mMovePos, mPosition) && IsFarTarget();
    if (mIsMove) mPositionPrev = mPosition;
    else mMovePos = mPosition;
    return mIsMove;
}
