// The hits of a cast, each at its time in the schedule.
#include "battle/skills/UnitBaseSkill.h"

#include "battle/units/UnitBase.h"

#include <algorithm>

const UnitBaseSkill::Schedule& UnitBaseSkill::CurrentSchedule() const
{
    // ApplySubSkill and ClearSubSkill flip mIsSetSubSkill together with the sub list, so that one
    // flag decides which waits and amounts the hits read.
    return mIsSetSubSkill ? mLstSubEffectTimeValue : mLstEffectTimeValue;
}

float UnitBaseSkill::TotalEffectTime() const
{
    float total = mSkillArouseTime;
    for (const auto& hit : mLstEffectTimeValue) total += hit.key1;
    return total;
}

bool UnitBaseSkill::StartCurEffectTimeValue()
{
    mCurSkillArouseCnt = 0;
    LoadHit();
    // A first entry without a wait falls back on the arouse time of the cast. If that is 0 too,
    // the answer is false and SetSkillArouse plays the hit at once.
    if (mUpdateArouseEffectTime == 0) mUpdateArouseEffectTime = mIsSetSubSkill ? mSkillSubArouseTime : mSkillArouseTime;
    return mUpdateArouseEffectTime > 0;
}

bool UnitBaseSkill::NextCurEffectTimeValue()
{
    mCurSkillArouseCnt++;
    return LoadHit();
}

// Behind the last entry its value stays, which is what a reflection goes on working with.
bool UnitBaseSkill::LoadHit()
{
    const Schedule& schedule = CurrentSchedule();
    const bool isThere = mCurSkillArouseCnt < int(schedule.size());
    const Schedule::value_type hit = isThere ? schedule[size_t(mCurSkillArouseCnt)] : Schedule::value_type();
    mUpdateArouseEffectTime = mCurEffectTime = hit.key1;
    // An empty schedule goes on past this line, so its single hit takes the default type and
    // amount, not those left over from an earlier cast.
    if (!isThere && !schedule.empty()) return false;
    mCureArouseValueType = hit.key2;
    mCurSkillValue = hit.key3;
    return isThere;
}

void UnitBaseSkill::ApplySkillEffect(bool isend)
{
    // After the last hit (End) or a clear (None), a further call does nothing.
    if (mSkillStating != eStating::Start && mSkillStating != eStating::Continue) return;
    MakeTargetEffect();
    mIsSkillEffectTime = !mLstUnitBaseEffectTarget.empty();
    if (!mIsSkillEffectTime)
    {
        mSkillStating = eStating::None;
        return meSkillNonTarget == eNonTarget::on ? CountHit(isend) : ResetSkillArouse();
    }

    // Set before the hit, so that OnSkillEffect can ask IsEndEffectTime. Continue is set after it,
    // so the first of several hits still sees Start.
    if (isend) mSkillStating = eStating::End;
    if (!OnSkillEffect())
    {
        // A hit held back is not counted. StepHits comes back to it through ApplySkillWaitEffect.
        mIsSkillPassiveWait = true;
        return mUnitBase->OnSkillPassiveWait();
    }
    CountHit(isend);
    if (!isend) mSkillStating = eStating::Continue;
}

void UnitBaseSkill::CountHit(bool isend)
{
    mIsSkillPassiveWait = false;
    mCurSkillEffectCnt++;
    // With both flags down StepHits is no longer reached, while the end timer of the cast runs on.
    if (isend) mIsSkillCoolingTime = mIsSkillArouseTime = false;
}

void UnitBaseSkill::ApplySkillWaitEffect()
{
    MakeTarget();
    MakeTargetEffect();
    mIsSkillEffectTime = !mLstUnitBaseEffectTarget.empty();
    if (!mIsSkillEffectTime) return;
    OnSkillEffect();
    mIsSkillPassive = false;
}

void UnitBaseSkill::SetSkillPassive()
{
    if (!mIsSkillPassiveWait) return;
    // Raised before the hit is tried again, so that OnSkillEffect can tell this call from the
    // retry at each step.
    mIsSkillPassive = true;
    ApplySkillWaitEffect();
}

void UnitBaseSkill::ApplySubSkill(
    int skillcnt, int attackcnt, float arousetime, float endtime, eArouseValueType earousevaluetype, float skillvalue)
{
    mIsSetSubSkill = true;
    meSkillSubType = eSkillSubType::SubSkill;
    mCurSkillEffectTime = 0;
    mSkillEffectTimes = skillcnt;
    mSkillSubArouseTime = arousetime;
    mSkillSubEndTime = endtime;
    mLstEffectTimeValue.clear();
    // The count is at least 1, which also keeps a negative one from becoming a huge size. With
    // attackcnt 3 and arousetime 0.2 there are three equal hits, 0.2 apart.
    mLstSubEffectTimeValue.assign(size_t(std::max(1, attackcnt)), {arousetime, earousevaluetype, skillvalue});
}

void UnitBaseSkill::ClearSubSkill()
{
    mIsSetSubSkill = false;
    meSkillSubType = eSkillSubType::None;
    mSkillSubArouseTime = mSkillSubEndTime = 0;
    mLstSubEffectTimeValue.clear();
}
