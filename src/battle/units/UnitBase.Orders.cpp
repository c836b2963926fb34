// What the lane tells a unit: where it belongs, how it comes in, where to walk between fights.
#include "battle/units/UnitBase.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/view/UnitBaseObject.h"

// ---- its place ---------------------------------------------------------------------------------------------------------

void UnitBase::SetStartPosition(Vector3 start, Vector3 end)
{
    ChangeStartEndPosition(start, end);
    SetPosition(start, end);
}

// Changes the lane's ends and the walking goal but leaves the unit where it stands. It has to run
// before SetPosition, which reads both ends to find the facing.
void UnitBase::ChangeStartEndPosition(Vector3 start, Vector3 end)
{
    mStart = start;
    mEnd = mEndPosition = end;
}

void UnitBase::SetPosition(Vector3 start, Vector3 end)
{
    // The unit is put at start at once; only end is left to walk to.
    mPosition = start;
    mEndPosition = end;
    SetMovePos(end);
    FaceAlongLane(Direct(end));
    OnPos();
}

// `direct` holds for a unit that comes in where it stands.
void UnitBase::FaceAlongLane(eDirect direct)
{
    // A direction with neither side gets one, left for the own side and right for the other, and
    // keeps its top or bottom part.
    if (!IsLeft(direct) && !IsRight(direct)) direct = eDirect(int(direct) | int(IsOwn() ? eDirect::Left : eDirect::Right));
    // The way from mStart to mEnd decides, and the direction passed in also fills in when both
    // have the same x.
    meDirect = IsSamePlace(mStart, mEnd) ? direct : Direct(mStart, mEnd, direct);
}

// ---- coming in ---------------------------------------------------------------------------------------------------------

void UnitBase::SetStart(bool)
{
    // Both fields are emptied first, so nothing of an earlier fight's state is handled as being
    // left.
    meState = meStatePrev = eState::None;
    if (mDataHero)
    {
        HeroToStat(true);
        SetStartPosition(mStart, mEnd);
        ResetState(meStateStart);
    }
    // A unit that waits for its spawn stays hidden until ResetSpawn shows it.
    if (UnitBaseObject* view = View()) view->SetActive(meStateStart != eState::SpawnWait);
    BeginFight();
}

void UnitBase::SetSpawn(bool)
{
    meState = meStatePrev = eState::None;
    // Appears directly at its end place, without the walk from mStart.
    if (mDataHero) SpawnAt(mEnd);
    BeginFight();
}

// Brings the unit in where it stands. BeginFight is not called, so the fight's counters are not
// set anew here.
void UnitBase::ResetSpawn()
{
    if (!mDataHero) return;
    if (UnitBaseObject* view = View()) view->SetActive(true); // first: a hidden view leaves out the effects of its spawn
    SpawnAt(mPosition);
}

void UnitBase::SpawnAt(Vector3 position)
{
    HeroToStat(true);
    SetPosition(position, position);
    ResetState(eState::Spawn);
    // The spawn lasts as long as the view's animation. Without a view mSpawnTime keeps its value.
    if (UnitBaseObject* view = View()) mSpawnTime = view->PlayAnimationTime("spawn");
}

void UnitBase::BeginFight()
{
    mIsPlay = IsUnitBase();
    if (!mIsPlay) // it only holds the place
    {
        // The health keeps the placeholder above zero, while zero attack and defence give it no
        // strength of its own.
        mHealth = 10000;
        mAttack = mDefense = 0;
    }
    mIsGamePause = mIsPlaySkill = mIsMove = false;
    mMana = mDamage = 0;
    // -1 means that no place in a target's fan is held. The fan around this unit is emptied in the
    // next line, where 0 marks a free place.
    mFindAngle = -1;
    mPosAngle.assign(size_t(mMaxTargetCnt), 0);
    // With the goal on the spot, Move does nothing until a target gives a new one.
    SetMovePos(mPosition);
}

void UnitBase::SetDeckSetting()
{
    if (!mDataHero) return;
    HeroToStat(true);
    SetPosition(mEnd, mEnd);
    ResetState(eState::Idle);
}

void UnitBase::SetScroll()
{
    constexpr float range = 5;
    mRangeMax = range;
    UnitBaseSkillAttackRange(range);
    // Both sides get the same range, but only own units are held by mIsScroll, which stops Move,
    // SkillMove and Slide.
    if (IsOwn()) mIsScroll = true;
}

void UnitBase::SetStartChargeMP(float persent)
{
    mMana = 0;
    // persent is a fraction: 0.5 fills half of MAXMANA.
    if (persent != 0) SetMana(persent * MAXMANA);
}

// ---- walks between fights ----------------------------------------------------------------------------------------------

void UnitBase::SetMoveForward(Vector3 point) { WalkTo(point, eState::MoveForward); }
void UnitBase::SetMoveEnd() { WalkTo(mStart, eState::MoveEnd); }

void UnitBase::WalkTo(Vector3 point, eState state)
{
    SetPosition(mPosition, point);
    // SetPosition has just turned the unit along the lane; this turns it towards where it walks,
    // which matters on the way back.
    meDirect = Direct(point);
    mIsStart = false;
    // ResetState, unlike ChangeState, starts the walk anew even if the unit is already in that
    // state.
    ResetState(state);
}

void UnitBase::SetMoonWalk()
{
    SetPosition(mPosition, mEnd);
    FaceAlongLane(eDirect::None); // it keeps looking ahead while it falls back
    mIsStart = false;
    ResetState(eState::MoonWalk);
}

void UnitBase::SetWalkState(float walktime)
{
    ChangeState(eState::Walk);
    mWalkTime = walktime;
}

// Call this after the change to the dead state, because ChangeState clears both death move fields.
// A unit off the screen gets no slide.
void UnitBase::SetDeathMove(float movetime)
{
    UnitBaseManager& lanes = UnitBaseManager::Instance();
    mIsDeathMove = lanes.IsScreenArea(mPosition);
    mPositionDeathMove = mPosition;
    if (!mIsDeathMove) return;
    const float share = lanes.IsClipAreas(this) ? 1 : 1.0f / 3;
    // The slide leads back from the lane's end towards its start. Speed 3 for 2 seconds gives 6,
    // or 2 with the share of a third.
    mPositionDeathMove = mPosition - Normal(mEnd - mStart) * (mStartMovePerSec * movetime * share);
}

float UnitBase::TimeStartMove() const { return (mEnd - mStart).Length() / mStartMovePerSec; }
// Counts what is left from the present place, where TimeStartMove counts the whole way in.
float UnitBase::TimeMove() const { return (mEndPosition - mPosition).Length() / mStartMovePerSec; }
