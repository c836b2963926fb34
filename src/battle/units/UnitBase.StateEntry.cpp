// How a unit gets into a state, and what that does to it.
#include "battle/units/UnitBase.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/view/UnitBaseObject.h"
#include "state/UnitBaseData.h"

#include <algorithm>

// ---- three ways in -----------------------------------------------------------------------------------------------------

bool UnitBase::LeaveStateFor(eState state)
{
    // A unit in its respawn state refuses every change that comes through here. The functions
    // below ask this before they touch meState, since the answer depends on the old state.
    if (IsRespawnState()) return false;
    if (IsRespawn() && state != eState::Respawn) OnReset();
    // Being held in the middle of a cast breaks it off, so the view must take its effects back.
    if (meState == eState::SkillAttack && state == eState::Wait) OnSkillArouseCancel(eSkillType::None, eSkillSubType::None);
    return true;
}

// Only swaps the state: the view is not told, and no timers or fight data are touched.
void UnitBase::SetState(eState state)
{
    if (LeaveStateFor(state)) meStatePrev = std::exchange(meState, state);
}

void UnitBase::ResetState(eState state)
{
    if (!LeaveStateFor(state)) return;
    // With the old state wiped, ChangeState cannot take the new one for a repeat, so it is shown
    // and entered afresh. The leaving step has to come before this, while the old state is still
    // known.
    meState = meStatePrev = eState::None;
    ChangeState(state);
}

void UnitBase::ChangeState(eState state, const TimedNames* lstacttype, const TimedNames* lsteffect)
{
    if (IsDeadState()) return;
    // Any change drops a death slide that is under way, even if the new state is then refused.
    mPositionDeathMove = {};
    mIsDeathMove = false;
    if (!LeaveStateFor(state)) return;
    // Looks at the state being left, so it has to stand before the exchange.
    if (IsStateWait() || (meState == eState::SkillAttack && state == eState::Wait)) OnUIReset();

    meStatePrev = std::exchange(meState, state);
    // A repeated state is not entered again, so its timers run on. Only Wait is shown once more.
    if (meStatePrev == state)
    {
        if (IsStateWait()) ShowState(lstacttype, lsteffect); // held once more, perhaps in another way
        return;
    }
    // The reset comes before showing and entering, so that it does not undo what they set.
    if (state == eState::Respawn || state == eState::Stop) Reset();
    ShowState(lstacttype, lsteffect);
    Enter(state);
}

void UnitBase::ShowState(const TimedNames* lstacttype, const TimedNames* lsteffect)
{
    UnitBaseObject* view = View();
    if (!view) return;
    // Stands in for lists that were not given, as OnWait is handed lists and not pointers. Being
    // static, it outlives the call.
    static const TimedNames none;
    switch (meState)
    {
    case eState::Spawn: return view->OnSpawn(meDirect, mPosition);
    case eState::Start: return view->OnStart(meDirect, mPosition);
    case eState::StartWait: return view->OnStartWait(meDirect, mPosition);
    case eState::Idle: return view->OnIdle(meDirect, mPosition);
    case eState::Wait: return view->OnWait(meDirect, mPosition, lstacttype ? *lstacttype : none, lsteffect ? *lsteffect : none);
    case eState::Slow: return view->OnSlow(meDirect, mPosition);
    case eState::Walk: return view->OnWalk(meDirect, mPosition);
    case eState::Move: return view->OnMove(meDirect, mPosition);
    case eState::MoveForward: return view->OnMoveForward(meDirect, mPosition);
    case eState::MoveEnd: return view->OnMoveEnd(meDirect, mPosition);
    case eState::MoonWalk: return view->OnMoonWalk(meDirect, mPosition);
    case eState::SkillMove: return view->OnSkillMove(meDirect, mPosition);
    case eState::Dead: return view->OnDead(meDirect, mPosition);
    case eState::DeadAlive: return view->OnDeadAlive(meDirect, mPosition);
    case eState::End: return view->OnEnd(meDirect, mPosition);
    case eState::Erase: return view->OnErase(meDirect, mPosition);
    case eState::Respawn: return view->OnRespawn(meDirect, mPosition);
    case eState::Win: return view->OnWin(meDirect, mPosition);
    case eState::Stop: return view->OnStop(meDirect, mPosition);
    default: return; // attacks and casts tell the view when they strike
    }
}

void UnitBase::Enter(eState state)
{
    // These three leave mIsStart as it was, so a unit pushed back while coming in still counts as
    // coming in.
    if (state == eState::None || state == eState::SpawnWait || state == eState::FourBack) return;
    mIsStart = state == eState::Spawn || state == eState::Start || state == eState::StartWait;
    switch (state)
    {
    case eState::Spawn:
    case eState::Start:
    case eState::StartWait:
        mUpdateSpawnTime = 0;
        AttackTime();
        return OnUIReset();
    case eState::Wait: mUpdateWaitTime = 0; return;
    case eState::Slow: mUpdateSlowTime = 0; return;
    case eState::Walk: mUpdateWalkTime = 0; return;
    case eState::Win: mTimerWin = IsEmptyHero() ? TIMERWINNONE : TIMERWINNORAML; return;
    case eState::MoveForward:
    case eState::MoveEnd: return LeaveFight();
    case eState::Respawn: mHealth = mMana = mUpdateRespawnTime = 0; return LeaveFight();
    case eState::Dead:
    case eState::DeadAlive:
    // The cases fall through from heavy to light: the dead lose health and mana, End joins at the
    // timer and keeps its health, and Stop only clears buffs and leaves the fight.
    case eState::Erase: mHealth = mMana = 0; [[fallthrough]];
    case eState::End: mUpdateEndTime = 0; [[fallthrough]];
    case eState::Stop: ClearBuff(); return LeaveFight();
    default: return;
    }
}

// Drops the running skills, has the manager clear what it holds for this unit, and lets go of the
// target.
void UnitBase::LeaveFight()
{
    ResetSkillManager();
    UnitBaseManager::Instance().DeadHeroDamageClears(this);
    ClearTartget();
}

// ---- held, let go, finished --------------------------------------------------------------------------------------------

bool UnitBase::SetStateWait(float waittime, const TimedNames* lstacttype, const TimedNames* lsteffect)
{
    // The dead, units in a skill and those with an immunity of 100 cannot be held; false tells the
    // caller so.
    if (!IsAlive() || UnitBaseFromIsSkill() || mImmuneRate == 100) return false;
    // Set here as well as in Enter, because a unit that is already waiting does not enter Wait
    // again and would keep its old count.
    mUpdateWaitTime = 0;
    mWaitTime = waittime;
    ChangeState(eState::Wait, lstacttype, lsteffect);
    OnUIReset();
    return true;
}

void UnitBase::StopWait()
{
    if (!IsAlive()) return;
    // Both times are cleared even if the unit is not waiting; only a waiting unit goes back to
    // Idle.
    mUpdateWaitTime = mWaitTime = 0;
    if (IsStateWait()) ChangeState(eState::Idle);
}

void UnitBase::SetStateIdle()
{
    // Uses ResetState, so an idle unit starts its idling over.
    if (IsAlive() && !UnitBaseFromIsSkill()) ResetState(eState::Idle);
}

void UnitBase::SetStateDead()
{
    if (IsAlive()) ChangeState(meStateDead);
}

// Has no test for IsAlive, unlike SetStateDead: health is already 0 when Fall calls it, and the
// test would block the change. A unit that ends in Erase also adds to the kill count.
void UnitBase::SetStateHpNone()
{
    ChangeState(meStateDead);
    if (meStateDead == eState::Erase) UnitBaseData::Instance().mTOrvoChapterMgr.AddKill();
}

// ---- questions ---------------------------------------------------------------------------------------------------------

bool UnitBase::IsAlive() const
{
    // In a test battle health does not matter; having a hero is enough.
    if (UnitBaseData::Instance().IsTest()) return !IsEmptyHero();
    // Respawning sets health to 0, so this has to come before the health test or the unit would
    // count as dead.
    if (IsRespawn()) return true;
    return mHealth > 0 && !IsDeadState() && (IsUnitBase() || !IsEmptyHero());
}

float UnitBase::RateRespawn() const { return std::min(1.0f, mUpdateRespawnTime / mRespawnTime); }

bool UnitBase::IsNonTarget() const
{
    // While coming in, own units cannot be targeted, and the other side can be only in a TOrvo
    // battle. Afterwards the state alone decides.
    if (mIsStart) return IsOwn() || !UnitBaseData::Instance().IsTOrvo();
    switch (meState)
    {
    case eState::Spawn:
    case eState::StartWait:
    case eState::SpawnWait:
    case eState::MoveForward:
    case eState::MoveEnd:
    case eState::MoonWalk:
    case eState::Respawn:
    case eState::Stop: return true;
    default: return false;
    }
}

// Skills never start by themselves in TOrvo. In the listed battles they do for the other side,
// with AUTO on, or for a unit without a hero. In all remaining types they always do.
bool UnitBase::IsSkillAuto() const
{
    UnitBaseData& battle = UnitBaseData::Instance();
    switch (battle.meBattleType)
    {
    case eBattleType::TOrvo: return false;
    case eBattleType::None:
    case eBattleType::DeckSetting:
    case eBattleType::Stage:
    case eBattleType::Boss1:
    case eBattleType::Boss2: return IsOther() || battle.AUTO() || IsEmptyHero();
    default: return true;
    }
}
