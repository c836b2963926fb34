// A skill's round: cooling, ready, aroused, cast, ended.
#include "battle/skills/UnitBaseSkill.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "foundation/GUtil.h"
#include "state/UnitBaseData.h"

#include <algorithm>

namespace
{
// Counts a running timer down; true in the step in which it gets to 0.
bool RunsOut(float& left, float step)
{
    // A timer at 0 is stopped and reports nothing, so each run is reported once. From 0.1, a step
    // of 0.25 gives 0 and true, and the next step gives false. The clamp in the next line makes
    // the comparison with 0 exact.
    if (left <= 0) return false;
    left = std::max(0.f, left - step);
    return left == 0;
}
}

// The type is a field of the table row's class, so it is assigned in the body and can't stand in
// the initializer list.
UnitBaseSkill::UnitBaseSkill(eSkillType eskilltype, UnitBase* unitbase) : mUnitBase(unitbase) { meSkillType = eskilltype; }

void UnitBaseSkill::SetUnitBase(eSkillType eskilltype, UnitBase* unitbase)
{
    mUnitBase = unitbase;
    meSkillType = eskilltype;
    // Comes last, so that OnSkillClear already finds the new unit and slot.
    ResetSkillManager();
}

void UnitBaseSkill::SetUnitBaseSkillTableData(const UnitBaseSkillTableData& data)
{
    UnitBaseSkillTableData::SetUnitBaseSkillTableData(data);
    // Drops whatever the schedule held, so entries put in before this call are lost.
    mLstEffectTimeValue.clear();
}

UnitBase* UnitBaseSkill::Living(const Ref<UnitBase>& unit)
{
    UnitBase* found = unit.Get();
    return found && found->IsAlive() ? found : nullptr;
}

void UnitBaseSkill::UnitBaseToSkillStart()
{
    mCurSkillTime = 0;
    mIsSkillStart = true;
    // Before ApplySkill, whose flags it would otherwise wipe out again.
    ClearSkill();
    if (Is(eArouseCoolingTimeType::passive)) ApplySkill();
}

void UnitBaseSkill::ClearSkill()
{
    mIsSkillPassiveWait = mIsSkillPassive = mIsSkillEffectTime = mIsSkillCoolingTime = mIsSkillArouseTime = false;
    mUpdateArouseEffectTime = 0;
    mCurSkillArouseCnt = mCurSkillEffectCnt = mCurSkillEffectTime = 0;
    mLstUnitBaseTarget->clear();
    mLstUnitBaseEffectTarget.clear();
    mSkillStating = eStating::None;
    // Has to look at the flag before ClearSubSkill takes it down. The chain length is dropped only
    // if a sub skill had set it.
    if (mIsSetSubSkill) mSkillEffectTimes = 0;
    mSkillCoolingRand = MakeSkillCoolingRand();
    // The kind is told while the sub skill is still in place, which is why ClearSubSkill comes
    // after it.
    OnSkillClear();
    ClearSubSkill();
}

void UnitBaseSkill::ResetSkillManager()
{
    // What sets this apart from ClearSkill, which keeps the seconds already cooled.
    mUpdateCoolingTime = 0;
    ClearSkill();
}

// ---- a step ------------------------------------------------------------------------------------------------------------

bool UnitBaseSkill::SkillUpdate(float time)
{
    const UnitBase* caster = LivingCaster();
    // Nothing moves on while the unit waits: neither cooling nor hits nor the timers of a running
    // cast.
    if (!mIsSkillStart || !caster || caster->IsStateWait() || caster->IsSkillWait()) return false;
    // Stored before the calls below, as cooling, hits and timers take the step from this field.
    mDeltaTime = time;
    // A walk takes up the whole step. Cooling and timers rest until the caster arrives or gives
    // up.
    if (IsSkillMove())
    {
        SkillMove(time);
        return true;
    }
    // IsSkillCoolingTime must be asked first, because it can itself start the cast or the walk
    // that the other two flags tell of.
    if (IsSkillCoolingTime() && mIsSkillArouseTime && !mIsSkillMove) StepHits();
    OnSkillTime(time);
    StepTimers();
    return true;
}

void UnitBaseSkill::StepHits()
{
    // The step that brings the wait to 0 plays nothing, and the hit follows in the next step.
    if (mUpdateArouseEffectTime > 0) RunsOut(mUpdateArouseEffectTime, mDeltaTime);
    else if (mIsSkillPassiveWait) ApplySkillWaitEffect();
    else
    {
        // With three entries, index 2 is the last, as 2 + 1 >= 3. An empty schedule makes its one
        // hit the last, as 0 + 1 >= 0.
        ApplySkillEffect(mCurSkillArouseCnt + 1 >= int(CurrentSchedule().size()));
        // After the hit, because this loads the wait and amount of the next one over those just
        // used.
        NextCurEffectTimeValue();
    }
}

void UnitBaseSkill::StepTimers()
{
    // Ticks count only while a cast runs. The remainder is carried on: 0.9 and a step of 0.2 give
    // 1.1, one tick and 0.1 left. A long step still makes one tick.
    if (mUpdateSkillEndTime > 0 && (mUpdateTickTime += mDeltaTime) >= TICKTIME)
    {
        OnSkillTickTime();
        mUpdateTickTime -= TICKTIME;
    }
    // Before the lock is counted down, so SetSkillEnd still sees a lock that runs out in this very
    // step.
    if (RunsOut(mUpdateSkillEndTime, mDeltaTime)) SetSkillEnd();
    if (RunsOut(mUpdateSkillSceneTime, mDeltaTime)) mUnitBase->OnSkillSceneEnd(meSkillType);
    if (RunsOut(mUpdateSkillTime, mDeltaTime))
    {
        // Told before ClearSkill, which resets the sub type passed here.
        mUnitBase->OnSkillEnd(meSkillType, meSkillSubType);
        ClearSkill();
    }
}

// ---- cooling -----------------------------------------------------------------------------------------------------------

float UnitBaseSkill::SkillTimeRate() const
{
    // A skill by chance has no progress to show, and a cooling value of 0 would divide by zero.
    if (Is(eArouseCoolingTimeType::rate) || SKILLCOOLINGVALUE() == 0) return 0;
    // For example, 30 mana of 120 gives 0.25. More mana than needed stays at 1.
    return std::min(1.f, (Is(eArouseCoolingTimeType::mana) ? Mana() : mUpdateCoolingTime) / SKILLCOOLINGVALUE());
}

void UnitBaseSkill::UnitBaseSkillCoolTime(float cooltime)
{
    if (Is(eArouseCoolingTimeType::mana) || Is(eArouseCoolingTimeType::rate)) return; // they don't cool
    // A negative time sets the cooling back, but not below 0. With 8 of 10 cooled, adding 5 stops
    // at 10.
    mUpdateCoolingTime = std::max(0.f, std::min(mUpdateCoolingTime + cooltime, SKILLCOOLINGVALUE()));
}

bool UnitBaseSkill::IsSkillCoolingTime()
{
    if (Is(eArouseCoolingTimeType::passive)) return false;
    // A ready skill or a running cast adds no seconds, so the next cooling can't begin before the
    // cast has ended.
    if (mIsSkillCoolingTime || mUpdateSkillEndTime != 0) return true;
    if (!Is(eArouseCoolingTimeType::time) && !CoolsAsIdle()) return false;

    const float whole = CoolsAsIdle() ? mSkillIdleCoolingValue : SKILLCOOLINGVALUE();
    mUpdateCoolingTime += mDeltaTime;
    if (mUpdateCoolingTime < whole) return false;
    mUpdateCoolingTime = whole; // and stays there until there is somebody to cast at
    // The seconds are used up only once a walk or a cast has started. The answer below is true
    // either way, so SkillUpdate has to check for itself that something was aroused.
    if (ApplySkillCooling()) mUpdateCoolingTime = 0;
    return true;
}

bool UnitBaseSkill::CoolsAsIdle() const
{
    // In the idle battles a mana skill is timed by mSkillIdleCoolingValue, unless the caster is
    // his own target.
    return Is(eArouseCoolingTimeType::mana) && UnitBaseData::Instance().ISSKILLIDLE() && !IsSelfTarget();
}

float UnitBaseSkill::Mana() const { return mUnitBase ? mUnitBase->mMana : 0; }
bool UnitBaseSkill::HasMana() const { return Mana() >= SKILLCOOLINGVALUE(); }

void UnitBaseSkill::SetSkillCoolingMana()
{
    if (!Is(eArouseCoolingTimeType::mana) || CoolsAsIdle() || mUpdateSkillTime != 0) return;
    // Short of mana, the skill stops being ready, unless it is already walking or casting.
    if (!HasMana()) mIsSkillCoolingTime &= mIsSkillArouseTime;
    else if (!isStarting_ && mUpdateSkillEndTime == 0) ApplySkillCooling();
}

bool UnitBaseSkill::CheckCoolingMana()
{
    // A running lock lets the skill through without a look at the mana.
    if (!Is(eArouseCoolingTimeType::mana) || mUpdateSkillTime > 0 || HasMana()) return true;
    mIsSkillCoolingTime = false;
    return false;
}

// ---- casting -----------------------------------------------------------------------------------------------------------

void UnitBaseSkill::ApplySkill()
{
    // Sets the three flags that IsSkillApply asks for, without looking for a target or starting a
    // timer.
    if (!IsSkillTimesEnd()) mIsSkillCoolingTime = mIsSkillArouseTime = mIsSkillEffectTime = true;
}

// Of the slots, only Skill1 waits for a hand, and only while its unit doesn't cast by itself.
bool UnitBaseSkill::WaitsForHand() const { return meSkillType == eSkillType::Skill1 && mUnitBase && !mUnitBase->IsSkillAuto(); }

bool UnitBaseSkill::ApplySkillCooling()
{
    UnitBase* caster = LivingCaster();
    // A skill that is ready already is turned away, so its chain count and targets are not started
    // over.
    if (!caster || !caster->IsTargetEnemy() || mIsSkillCoolingTime || IsSkillTimesEnd()) return false;
    mCurSkillEffectTime = 0;
    ApplySkillCoolingTime();
    if (Is(eArouseCoolingTimeType::passive) || !WaitsForHand()) return ApplySkillArouse();
    // The skill now stays ready, and SetApplySkillTimeArouse takes it on from here.
    caster->OnSkillCooling();
    return false;
}

bool UnitBaseSkill::ApplySkillCoolingTime()
{
    MakeTarget();
    mIsSkillCoolingTime = !mLstUnitBaseTarget->empty();
    // ApplySkillArouse refuses a skill whose arouse flag is still up, so a newly ready one must
    // have it down.
    if (mIsSkillCoolingTime) mIsSkillArouseTime = false;
    return mIsSkillCoolingTime;
}

bool UnitBaseSkill::UnitBaseFromSkillAttack()
{
    const bool isByChance = Is(eArouseCoolingTimeType::rate);
    // A skill by chance needn't be ready beforehand, since its draw below makes it so.
    if (Is(eArouseCoolingTimeType::passive) || mUpdateSkillTime != 0 || (!isByChance && !mIsSkillCoolingTime)) return false;
    const Lane* lane = UnitBaseManager::Instance().LaneOf(mUnitBase.Get());
    if (lane && lane->IsApplySkillTimeArouse(0)) return false; // a hero's lock holds both sides of it

    // The chance is drawn first, so a blow that misses it changes nothing in the skill.
    if (isByChance && GUtil::Rand_Per(SKILLCOOLINGVALUE()) && ApplySkillCooling())
    {
        mUpdateSkillTime = SKILLTIME;
        return true;
    }
    if (!mIsSkillCoolingTime || (WaitsForHand() && !mIsSkillChange)) return false;
    // Set before the arousal, because CheckCoolingMana passes a skill whose lock runs. It goes on
    // running even if the arousal fails.
    mUpdateSkillTime = SKILLTIME;
    return ApplySkillArouse();
}

bool UnitBaseSkill::IsSkillCoolingMana() const
{
    return mIsSkillCoolingTime && !mIsSkillMove && !mIsSkillArouseTime && mSkillStating == eStating::None && mUnitBase &&
        !mUnitBase->IsStateWait();
}

bool UnitBaseSkill::SetApplySkillTimeArouse()
{
    if (!mIsSkillCoolingTime) return false;
    // A lock that runs already is not made longer.
    if (mUpdateSkillTime == 0) mUpdateSkillTime = SKILLTIME;
    return ApplySkillTimeArouse();
}

bool UnitBaseSkill::ApplySkillTimeArouse() { return mUpdateSkillTime != 0 && mUpdateSkillEndTime == 0 && ApplySkillArouse(); }

bool UnitBaseSkill::ApplySkillArouse()
{
    const UnitBase* caster = LivingCaster();
    // Order matters here: CheckCoolingMana takes the readiness away when mana is short, so it is
    // asked only of a ready skill whose caster can act.
    if (!caster || caster->IsStateWait() || !mIsSkillCoolingTime || !CheckCoolingMana() || mIsSkillArouseTime) return false;
    // Searched again, since a skill that waited for a hand may have been made ready long before.
    MakeTarget();
    mIsSkillArouseTime = !mLstUnitBaseTarget->empty();
    return mIsSkillArouseTime && (CheckSkillMove() ? SetSkillMove() : SetSkillArouse());
}

bool UnitBaseSkill::SetSkillArouse()
{
    isStarting_ = true;
    mUpdateSkillEndTime = mIsSetSubSkill ? mSkillSubEndTime : mSkillEndTime;
    mUpdateSkillSceneTime = mSkillSceneTime;
    mCurSkillEffectCnt = 0;
    mSkillStating = eStating::Start;
    // Loads the first hit before OnSkillArouse and the hit below, both of which may read its
    // amount.
    const bool isFirstHitLater = StartCurEffectTimeValue();

    FaceFirstTarget();
    mUnitBase->OnSkillStart(meSkillType, meSkillSubType, mSkillEndTime, mLstUnitBaseTarget, mIsSkillChange);
    OnSkillArouse();
    // Nothing to wait for, so the hit is played here, and as the last one of the cast.
    if (!isFirstHitLater) ApplySkillEffect(true);
    // Only the first cast of a chain costs mana, so this has to stand before the count goes up.
    if (Is(eArouseCoolingTimeType::mana) && mCurSkillEffectTime == 0) mUnitBase->OnSkillMana(SKILLCOOLINGVALUE());
    mUnitBase->OnSkillPlay(meSkillType, meSkillSubType);
    // With mSkillEffectTimes at 2 the count goes 1, 2, 3. IsSkillEffectTimes holds at 1 and 2 and
    // fails at 3, which makes three casts: the first and two that follow.
    mCurSkillEffectTime = mSkillEffectTimes >= 1 ? mCurSkillEffectTime + 1 : 0;
    isStarting_ = false;
    return true;
}

void UnitBaseSkill::SetSkillEnd()
{
    mUpdateSkillEndTime = 0;
    OnSkillEnd();
    if (mUnitBase) mUnitBase->OnSkillEnd();
    if (mUnitBaseSkillManager) mUnitBaseSkillManager->OnUnitBaseSkillEnd();

    // With neither a further cast nor a lock the round is over. A lock that still runs leaves the
    // clearing to StepTimers.
    if (!IsSkillEffectTimes() && mUpdateSkillTime <= 0) return ClearSkill();
    ResetSkillArouse(); // for the next cast of the chain, or until the lock has run out
    // Depends on the reset just before it, since ApplySkillArouse wants the skill ready and not
    // aroused.
    if (IsSkillEffectTimes()) ApplySkillArouse();
}

void UnitBaseSkill::ResetSkillArouse()
{
    // Stopped by hand, so RunsOut doesn't report it and SetSkillEnd is not called for a cast that
    // found nobody.
    mUpdateSkillEndTime = 0;
    mIsSkillCoolingTime = true;
    mIsSkillArouseTime = false;
}
