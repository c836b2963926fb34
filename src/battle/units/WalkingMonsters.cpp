/*
 * Walks monsters over the field: one kind heads for a fixed end point and takes a toll there, the
 * other follows a target. Deciding is kept apart from stepping. IsMove sets the goal in mMovePos
 * and tells whether there is way left, while WalkStraight only steps towards that goal. Those who
 * pass decide at fixed intervals in FixedUpdate and walk in Update.
 */
#include "battle/units/WalkingMonsters.h"

#include "battle/lane/OtherBattles.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/lane/Walkers.h"

namespace
{
Walkers& TheWalkers() { return UnitBaseManager::Instance().GetWalkers(); }
}

WalkingMonster::WalkingMonster(eUnitType type, int pos) : UnitBase(eManagerType::none, -1, pos) { meUnitType = type; }

void WalkingMonster::SetStart(bool isgamestart)
{
    UnitBase::SetStart(isgamestart);
    RemoveSkill();
}

void WalkingMonster::DamageState(UnitBase* attacker)
{
    // A monster that is already being knocked back is not pushed again until that ends.
    if (!attacker || !IsAlive() || IsStateWait() || IsFourBack()) return;
    const float push = TheWalkers().mAttackBackWard;
    MovePos(eBackWardType::none, attacker->meDirect, attacker->mPosition, mPosition, push, push);
}

void WalkingMonster::DeadState(UnitBase* killer)
{
    const float push = TheWalkers().mDieBackWard;
    if (killer) MovePos(eBackWardType::own, killer->meDirect, killer->mPosition, mPosition, push, push);
}

void WalkingMonster::WalkStraight(float deltatime)
{
    if (IsSamePlace(mPosition, mMovePos)) return;
    meDirect = Direct(mMovePos);
    StepTo(mMovePos, mMovePerSec * deltatime);
    OnPos();
}

bool WalkingMonster::HasWayLeft()
{
    // Once near enough, the goal is pulled onto the monster itself, so WalkStraight finds nothing
    // left to do.
    mIsMove = Distance(mMovePos) > MINMOVEDISTANCE;
    if (mIsMove) mPositionPrev = mPosition;
    else mMovePos = mPosition;
    return mIsMove;
}

// ---- those who pass ----

void UnitBaseMonsterPass::SetStart(bool isgamestart)
{
    WalkingMonster::SetStart(isgamestart);
    mMultiHealth = IsKing() ? TheWalkers().MultiHealthKingPass() : TheWalkers().MultiHealthPass();
    mHealth = MAXHEALTH();
}

void UnitBaseMonsterPass::Update(float time)
{
    const float deltatime = mMulti * time;
    // While a knock-back runs it takes the whole frame, and walking waits.
    if (!mIsPlay || FourBack(deltatime)) return;
    if (IsState(eState::Start)) Start(deltatime);
    else WalkOn(deltatime);
}

void UnitBaseMonsterPass::WalkOn(float deltatime)
{
    if (IsState(eState::Slow)) Slow(deltatime);
    else if (IsState(eState::Move)) Move(deltatime);
}

void UnitBaseMonsterPass::FixedUpdate(float time)
{
    if (!mIsPlay) return;
    CountTime(time);
    if (DeadUpdate()) return;
    // A king takes this step on top of the one in Update.
    if (IsKing()) WalkOn(mDeltaTime);
    // Catches up after a long frame: with 0.25 s gathered and an interval of 0.1 s it decides
    // twice and keeps 0.05 s.
    for (; mUpdateTime >= UPDATETIME(); mUpdateTime -= UPDATETIME()) DecideWalk();
}

void UnitBaseMonsterPass::DecideWalk()
{
    constexpr float toll = 0.01f;
    // Each timer is asked only in its own state.
    const bool isFree = IsState(eState::Idle) || (IsState(eState::Start) && !IsStart()) ||
        (IsStateWait() && !IsWait(UPDATETIME())) || (IsState(eState::Slow) && !IsSlow(UPDATETIME()));
    if (isFree)
    {
        ChangeState(eState::Move);
        mMovePos = mMoveEndPos; // also after a hit on the way in, or the monster would be through where it stands
    }
    else if (IsState(eState::Move) && !IsMove())
    {
        // Leaving Move first keeps a further round of the loop from taking the toll twice.
        ChangeState(eState::End);
        TheWalkers().SetHeroDecHealthPersent(toll);
    }
}

bool UnitBaseMonsterPass::IsMove()
{
    meDirect = Direct(mMovePos);
    // Anywhere inside the end area counts as arrived, not just the exact point.
    if (UnitBaseManager::Instance().GetOtherBattles().mAreaEnd.Contains(mPosition)) mMovePos = mPosition;
    return HasWayLeft();
}

void UnitBaseMonsterPass::DamageState(UnitBase* attacker)
{
    if (!IsAlive() || IsStateWait()) return;
    // Comes before the push, so a hit without an attacker slows the monster too.
    ChangeState(eState::Slow);
    WalkingMonster::DamageState(attacker);
}

// ---- those who attack ----

bool UnitBaseMonsterAttack::IsMove()
{
    if (mIsScroll) return false;
    const UnitBase* target = mUnitBaseTarget.Get();
    mTargetPos = target ? target->mPosition : mPosition;
    if (!target) return false;
    if (IsSamePlace(mPosition, mTargetPos))
    {
        OnPos();
        return false;
    }
    // Range is tested only while standing; a monster on its way walks on to its chosen place.
    if (!mIsMove && IsRange(target, mRangeMax))
    {
        meDirect = Direct(target);
        mMovePos = mPosition;
        return false;
    }
    // A goal once chosen holds until the target moves or a new walk begins.
    if (target->mIsMove || !mIsMove)
    {
        mMovePos = MovePos(meMovePos);
        meDirect = Direct(mMovePos);
    }
    return HasWayLeft();
}

void UnitBaseMonsterAttack::Move(float deltatime)
{
    if (!mIsNonMove && !mIsScroll) WalkStraight(deltatime);
}

Vector3 UnitBaseMonsterAttack::MovePos(eMovePos&) { return mUnitBaseTarget ? mUnitBaseTarget->FindPosAngle(*this) : mPosition; }
