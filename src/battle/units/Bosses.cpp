/*
 * Runs a boss that fights from its place. Update plays the entrance, while FixedUpdate works in
 * steps of UPDATETIME: buffs, then skills, then DecideFight, which moves between idling, attacking
 * and casting.
 */
#include "battle/units/Bosses.h"

StandingBoss::StandingBoss(eUnitType type) : UnitBase(eManagerType::none, -1, -1) { meUnitType = type; }

void StandingBoss::Update(float time)
{
    if (mIsPlay && IsState(eState::Start)) Start(mMulti * time);
}

void StandingBoss::FixedUpdate(float time)
{
    if (!mIsPlay) return;
    CountTime(time);
    if (DeadUpdate()) return;
    Recover();
    // A true from DecideFight brings another pass without waiting, borrowed from later time: with
    // steps of 0.1, 0.12 falls to 0.02 and then -0.08.
    for (bool isAgain = false; isAgain || mUpdateTime >= UPDATETIME(); mUpdateTime -= UPDATETIME())
    {
        BuffUpdate(UPDATETIME());
        SkillUpdate(UPDATETIME());
        isAgain = DecideFight();
    }
}

bool StandingBoss::DecideFight()
{
    switch (meState)
    {
    case eState::Idle:
        Target();
        if (!IsTarget() || IsMove()) return false;
        ChangeState(eState::Attack);
        // Boss1 strikes in this same step; the other boss waits for the next.
        if (meUnitType == eUnitType::Boss1) Attack();
        return false;
    case eState::SkillAttack: // which only the skill's end leaves
        if (UnitBaseFromIsSkill()) UnitBaseFromSkill(UPDATETIME());
        return false;
    case eState::Win: IsWin() ? Win() : ChangeState(eState::Idle); return false;
    default: break;
    }
    if (!IsBusy())
    {
        SetState(eState::Idle);
        return true;
    }
    if (IsState(eState::Attack)) Attack();
    return false;
}

bool StandingBoss::IsBusy()
{
    switch (meState)
    {
    case eState::Start: return IsStart();
    case eState::Wait: return IsWait(UPDATETIME());
    case eState::Slow:
    case eState::Move: return IsMove();
    case eState::Attack: return IsAttack();
    // Other states count as busy, so they aren't pushed back to Idle.
    default: return true;
    }
}

void UnitBaseMonsterBoss1::SetHealth(float)
{
    // Ignores the value passed in and fills up instead.
    mHealth = MAXHEALTH();
    OnUIReset();
}
