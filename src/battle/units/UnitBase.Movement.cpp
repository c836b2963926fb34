// How a unit walks and is pushed. Only pushes are kept inside the lane's area: walks begin and end outside it.
#include "battle/units/UnitBase.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/view/UnitBaseObject.h"
#include "engine/animation/Easing.h"
#include "state/UnitBaseData.h"

#include <algorithm>

namespace
{
// Ahead points across the lane: towards smaller x for a unit on the right, towards larger x for
// any other.
Vector3 Ahead(eDirect direct) { return {UnitBase::IsRight(direct) ? -1.0f : 1.0f, 0}; }
}

// ---- walking -----------------------------------------------------------------------------------------------------------

void UnitBase::StepTo(Vector3 to, float length) { mPositionPrev = std::exchange(mPosition, MoveTowards(mPosition, to, length)); }

void UnitBase::Start(float deltatime)
{
    meDirect = Direct(mEndPosition);
    MoveForward(deltatime);
}

void UnitBase::MoveForward(float deltatime)
{
    StepTo(mEndPosition, mStartMovePerSec * deltatime);
    OnPos();
    // The goal is drawn along with the unit. Move then finds it already there and stands still
    // until a new goal is set.
    mMovePos = mPosition;
}

void UnitBase::Move(float deltatime)
{
    if (mIsNonMove || mIsScroll || IsSamePlace(mPosition, mMovePos)) return;
    const float distance = Distance(mTargetPos), length = mMovePerSec * deltatime;
    // The unit faces its target and not its goal, so it does not turn round when the two lie on
    // different sides.
    meDirect = Direct(mTargetPos);
    // The distance to the target decides whether to step, while the step itself runs along the
    // line to mMovePos. Between mRangeMin and mRangeMax the unit holds still.
    if (distance > mRangeMax) StepTo(mMovePos, length);
    else if (distance < mRangeMin) StepTo(mMovePos, -length);
    else mPositionPrev = mPosition;
    OnPos();
}

void UnitBase::SkillMove(Vector3 point, float length)
{
    // The exact comparison works because MoveTowards lands on the point itself once it is within
    // one step.
    if (mIsNonMove || mIsScroll || mPosition == point) return;
    meDirect = Direct(point);
    StepTo(point, length);
    OnPos();
}

// Goes from 0 to 1 over the slow time. With no slow time it counts as finished, which also avoids
// dividing by 0.
float UnitBase::SlowRate() const { return mSlowTime > 0 ? std::clamp(mUpdateSlowTime / mSlowTime, 0.0f, 1.0f) : 1; }
// Rises and falls again: a rate of 0.25 gives 0.5, 0.5 gives 1, and 1 gives 0.
float UnitBase::HalfSlowRate() const { return 1 - std::abs(2 * SlowRate() - 1); }

void UnitBase::Slow(float deltatime)
{
    // Full speed at both ends of the slow time and a standstill in the middle.
    StepTo(mMovePos, mMovePerSec * deltatime * (1 - HalfSlowRate()));
    SetDirect(Direct(mMovePos));
}

void UnitBase::DeathMove(float deltatime)
{
    if (!mIsDeathMove) return;
    StepTo(mPositionDeathMove, mStartMovePerSec * deltatime);
    OnPos();
    mIsDeathMove = Distance(mPositionDeathMove) > MINMOVEDISTANCE;
    // Once within MINMOVEDISTANCE the slide ends, and the unit is put exactly on its last place.
    if (!mIsDeathMove) mPosition = mPositionDeathMove;
    mMovePos = mPosition;
}

// ---- being placed and pushed -------------------------------------------------------------------------------------------

void UnitBase::SetPOSITION(Vector3 position) { mPosition = UnitBaseManager::Instance().ClipAreas(this, position); }

void UnitBase::SetPos(Vector3 position)
{
    SetPOSITION(position);
    OnPos();
    // A dead unit or one in the middle of a skill keeps its state when it is placed.
    if (IsAlive() && !UnitBaseFromIsSkill()) ChangeState(eState::Idle);
}

void UnitBase::MovePos(eDirect direct, float movepos)
{
    if (movepos == 0 || mIsNonMove) return;
    SetPOSITION(mPosition + Ahead(direct) * movepos);
    OnPos();
}

void UnitBase::MovePos(Vector3 start, Vector3 end, float max, float cur)
{
    // A max of 0 or less goes straight to the end. With max 2 and cur 0.5 the unit stands a
    // quarter of the way along.
    SetPOSITION(start + (end - start) * (max > 0 ? std::clamp(cur / max, 0.0f, 1.0f) : 1));
    OnPos();
}

void UnitBase::MovePos(
    eBackWardType ebackwardtype, eDirect edirect, Vector3 position, Vector3 target, float movepos, float movepospass)
{
    if (movepos == 0 || mIsNonMove) return;
    const UnitBaseData& battle = UnitBaseData::Instance();
    // Outside pass battles, attack battles and raids the push is a single step of movepos.
    // Otherwise it becomes a slide of movepospass, which FourBack carries out over the next
    // frames.
    if (!battle.IsPass() && !battle.IsAttack() && !IsInRaid()) return MovePos(edirect, movepos);

    // A push of type target leads away from the target point, unless the unit stands on it and has
    // no direction from there; then position is used.
    const bool isFromEffect = ebackwardtype == eBackWardType::target && !IsSamePlace(mPosition, target);
    const Vector3 away =
        ebackwardtype == eBackWardType::none ? Ahead(edirect) : Normal(mPosition - (isFromEffect ? target : position));
    mFourBackPosStart = mPosition;
    mFourBackPosEnd = mPosition + away * movepospass;
    mUpdateFourBackTime = 0;
    // The time grows with the way, so long and short pushes have the same mean speed.
    mFourBackTime = movepospass * FOURBACKTIME;
}

// Differing start and end points are the only mark of a slide under way, so ending one means
// making them equal.
bool UnitBase::IsFourBack() const { return !IsSamePlace(mFourBackPosStart, mFourBackPosEnd); }
bool UnitBase::FourBack(float deltatime) { return Slide(deltatime, true); }

bool UnitBase::Slide(float deltatime, bool isKeptInside)
{
    if (mIsNonMove || mIsScroll || !IsFourBack()) return false;
    mPositionPrev = mPosition;
    mUpdateFourBackTime += deltatime;
    if (mUpdateFourBackTime < mFourBackTime)
    {
        const float share = EaseOutCubic(mUpdateFourBackTime / mFourBackTime);
        // Each place is worked out from the fixed start, so clipping in one frame does not build
        // up in the next.
        mPosition = Vector2(mFourBackPosStart + (mFourBackPosEnd - mFourBackPosStart) * share);
    }
    else
    {
        mPosition = mFourBackPosStart = mFourBackPosEnd;
        mUpdateFourBackTime = 0;
    }
    // Clipping follows the easing, so the slide runs its full time even when the area's edge holds
    // the unit.
    if (isKeptInside) SetPOSITION(mPosition);
    OnPos();
    return true;
}

// ---- size --------------------------------------------------------------------------------------------------------------

void UnitBase::SetScale(float scale, bool isscale)
{
    if (UnitBaseObject* view = View()) view->SetScale(scale, isscale);
}

void UnitBase::ClearScale()
{
    if (UnitBaseObject* view = View()) view->ClearScale();
}
