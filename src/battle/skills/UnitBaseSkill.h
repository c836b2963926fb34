// One skill of a unit, with the settings of its table row as its own fields. It cools, becomes ready, is aroused, walks its
// unit into range, plays its hits and ends; what a hit does is up to its kind (SkillKinds.h).
#pragma once

#include "battle/units/UnitTypes.h"
#include "tables/heroes/SkillIndex.h"

#include <optional>

class UnitBaseSkillManager;

enum class eStating // how far the hits of a cast are
{
    None,
    Start,
    Continue,
    End
};

class UnitBaseSkill : public UnitBaseSkillTableData
{
public:
    using Schedule = decltype(mLstEffectTimeValue); // for each hit: the wait before it, and how its amount is worked out

    static constexpr float MINHEALTH = 1;
    static constexpr float TICKTIME = 1;
    static constexpr float SKILLTIME = 5; // of the lock that a cast by hand or in place of a blow sets

    Ref<UnitBase> mUnitBase; // the caster
    Ref<UnitBaseSkillManager> mUnitBaseSkillManager;

    bool mIsSkillStart = false;       // its unit has entered the fight
    bool mIsSkillCoolingTime = false; // ready
    bool mIsSkillArouseTime = false;  // walking into range, or playing its hits
    bool mIsSkillMove = false;        // walking into range
    bool mIsSkillEffectTime = false;  // the last hit has found somebody
    bool mIsSkillPassiveWait = false; // the kind has held a hit back, which is tried again at each step
    bool mIsSkillPassive = false;
    bool mIsSkillChange = false; // a big skill that needs no hand to cast it
    eStating mSkillStating = eStating::None;

    float mDeltaTime = 0;
    float mSkillCoolingRand = 0;       // added to the cooling value, drawn anew at each clear
    float mSkillIdleCoolingValue = 4;  // seconds that stand for the mana in the idle battles
    float mUpdateCoolingTime = 0;      // seconds cooled
    float mUpdateTickTime = 0;         // seconds since the last tick
    float mUpdateArouseEffectTime = 0; // seconds left until the next hit,
    float mUpdateSkillEndTime = 0;     // of the cast,
    float mUpdateSkillSceneTime = 0;   // of its scene
    float mUpdateSkillTime = 0;        // and of the lock

    float mCurEffectTime = 0; // the entry of the schedule that the next hit is played with
    eArouseValueType mCureArouseValueType = eArouseValueType::none;
    float mCurSkillValue = 0;
    int32_t mCurSkillArouseCnt = 0; // its index
    int32_t mCurSkillEffectCnt = 0; // hits played in this cast
    int32_t mCurSkillTime = 0;      // casts counted against mSkillTimes

    eArouseObjectType meTargetArouseObjectType = eArouseObjectType::none;     // the side that was searched
    const SharedTargets mLstUnitBaseTarget = std::make_shared<UnitTargets>(); // whom it is cast at
    UnitEffectTargets mLstUnitBaseEffectTarget;                               // whom its hits reach
    Vector3 mTargetPos, mMovePos;                                             // whom the caster walks to, and where he stops

    // The variant that ApplySubSkill sets: a schedule of its own, and a chain of casts.
    bool mIsSetSubSkill = false;
    eSkillSubType meSkillSubType = eSkillSubType::None;
    Schedule mLstSubEffectTimeValue;
    float mSkillSubArouseTime = 0, mSkillSubEndTime = 0;
    int32_t mSkillEffectTimes = 0;   // casts that follow the first
    int32_t mCurSkillEffectTime = 0; // casts of the chain so far

    UnitBaseSkill(eSkillType eskilltype, UnitBase* unitbase);
    void SetUnitBase(eSkillType eskilltype, UnitBase* unitbase);
    void SetUnitBaseSkillTableData(const UnitBaseSkillTableData& data) override;
    void SetSkillRange(float range) { mSkillAttackRange = range; }
    void SetSkillAttackRange(float range) { mSkillAttackRange = range; }

    // ---- what the unit tells and asks, through UnitBaseSkillManager ----

    virtual bool SkillUpdate(float time); // false when the skill stands still
    virtual void UnitBaseToSkillStart();
    virtual void UnitBaseToSkillRemoveTarget(UnitBase* unitbase);
    virtual void UnitBaseToSkillTarget(const UnitTargets&, const UnitDistances&) {}
    virtual void UnitBaseToSkillDamage(UnitBase* /*attacker*/, float /*damage*/) {}
    virtual bool UnitBaseToSkillPrevDead() { return false; }
    virtual bool UnitBaseToSkillNextDead() { return false; }
    virtual void UnitBaseToSkillAttacker(eDamageType, UnitBase* /*victim*/, bool /*iscritical*/) {}
    virtual void UnitBaseToSkillObserver(UnitBase* /*watched*/, float /*damage*/) {}
    virtual void UnitBaseToSkillObserverDead(UnitBase* /*watched*/) {}
    virtual bool UnitBaseFromIsSkill() const { return mUpdateSkillEndTime > 0; }
    virtual void UnitBaseFromSkill(float /*deltatime*/) {}
    virtual bool UnitBaseFromSkillTarget(Vector3& /*targetpos*/) { return false; }
    virtual bool UnitBaseFromSkillAttackTarget() { return false; }
    virtual bool UnitBaseFromSkillAttack();

    // What it adds to the damage that its unit deals, takes off the damage that it suffers, and adds to its stats.
    virtual float UnitBaseFromSkillIncreaseDamage(
        eDamageType, UnitBase* /*victim*/, float /*damage*/, float /*multi*/, bool /*iscritical*/) const
    {
        return 0;
    }
    virtual float UnitBaseFromSkillDecreaseDamage(float /*damage*/) const { return 0; }
    virtual float SkillHealth() const { return 0; }
    virtual float SkillAttack() const { return 0; }
    virtual float SkillDefense() const { return 0; }
    virtual float SkillCritical() const { return 0; }
    virtual float SkillCriticalDamage() const { return 0; }
    virtual float SkillAccuracy() const { return 0; }
    virtual float SkillDodge() const { return 0; }
    virtual float SkillHaste() const { return 0; }
    virtual float SkillRecovery() const { return 0; }
    virtual float SkillLife_Leech() const { return 0; }
    virtual float SkillPhysical_res() const { return 0; }
    virtual float SkillMagic_res() const { return 0; }

    // ---- what a kind does in the course of a cast ----

    virtual void OnSkillArouse() {}
    virtual bool OnSkillEffect() { return true; }       // a hit; false holds it back
    virtual void OnSkillEffect(UnitBase* /*target*/) {} // a UnitBaseSkillTarget has arrived
    virtual void OnSkillEnd() {}
    virtual void OnSkillClear() {}
    virtual void OnSkillTime(float /*deltatime*/) {}
    virtual void OnSkillTickTime() {}

    // ---- cooling ----

    void ClearSkill(); // back to cooling; a cast or a lock that runs is still counted down
    void SetSkillClear() { ClearSkill(); }
    void ResetSkillManager();
    float SKILLCOOLINGVALUE() const { return mSkillCoolingValue + mSkillCoolingRand; } // seconds, mana or per cent
    float SkillTimeRate() const;
    void UnitBaseSkillCoolTime(float cooltime);
    void UnitBaseSkillCoolTimePer(float cooltimeper) { UnitBaseSkillCoolTime(SKILLCOOLINGVALUE() * cooltimeper); }
    bool IsSkillCoolingTime(); // cools by one step; true when that is over
    void SetSkillCoolingMana();
    bool CheckCoolingMana(); // false, and no longer ready, when the mana is short

    // ---- casting: each answers whether the skill has got that far ----

    void ApplySkill();              // makes a passive skill count as cast
    bool ApplySkillCooling();       // becomes ready, and goes on to be aroused unless it waits for a hand
    bool ApplySkillCoolingTime();   // ready, if there is a target
    bool SetApplySkillTimeArouse(); // by hand
    bool ApplySkillTimeArouse();
    bool ApplySkillArouse(); // starts the walk or the cast
    bool SetSkillArouse();   // starts the cast
    void SetSkillEnd();
    void ResetSkillArouse(); // ready, but not casting

    bool IsSkillCoolingMana() const; // it waits for a hand
    bool IsApplySkillTimeArouse() const { return mUpdateSkillTime != 0; }
    bool IsSkillApply() const { return mIsSkillCoolingTime && mIsSkillArouseTime && mIsSkillEffectTime; }
    bool IsSkillTimesEnd() const { return mSkillTimes != 0 && mCurSkillTime >= mSkillTimes; }
    bool IsSkillEffectTimes() const { return mSkillEffectTimes != 0 && mSkillEffectTimes >= mCurSkillEffectTime; }

    // ---- targets, and the walk into range ----

    bool IsSelfTarget() const;
    void MakeTarget();
    void MakeTargetEffect();
    bool CheckSkillMove(); // true when the caster has to walk
    bool SetSkillMove();
    bool IsSkillMove(); // each step: true while the walk goes on; starts the cast on arrival
    void SkillMove(float deltatime);
    Vector3 SkillMovePos() const;

    // ---- hits ----

    bool StartCurEffectTimeValue(); // true when the first hit has to wait
    bool NextCurEffectTimeValue();  // false when there is no further hit
    void ApplySkillEffect(bool isend);
    void ApplySkillWaitEffect();
    void SetSkillPassive();
    void ApplySubSkill(
        int skillcnt, int attackcnt, float arousetime, float endtime, eArouseValueType earousevaluetype, float skillvalue);
    void ClearSubSkill();

    bool IsSkillPassiveWait() const { return mIsSkillPassiveWait; }
    bool IsStartEffectCnt() const { return mCurSkillEffectCnt == 0; }
    bool IsEndEffectCnt() const { return mCurSkillEffectCnt == int(mLstEffectTimeValue.size()) - 1; }
    bool IsStartEffectTime() const { return mSkillStating == eStating::Start; }
    bool IsEndEffectTime() const { return mSkillStating == eStating::End; }
    float TotalEffectTime() const;

    // ---- amounts and names ----

    float SkillValue() const { return mCurSkillValue; }
    float SkillValue(float curvalue) const; // as the present hit changes it
    // Sends a hit on its way and answers its damage; the second form also pushes the target.
    float MakeSkillDamage(UnitBase* unitbasetarget, float attack, bool isdodge_immunity);
    float MakeSkillDamage(eBackWardType ebackwardtype, Vector3 positioneffect, float movepos, float movepospass,
        UnitBase* unitbasetarget, float attack, bool isdodge_immunity);
    eDamageType SkillToDamageType() const;
    eSkillSubType SkillToSubType() const;
    eTargetRange SkillToTargetRange() const;
    std::string Skill() const;                      // "skill1"
    std::string SplitEndSkillName(int index) const; // of the effect that a reserved text ends with
    std::string MakeString() const;

protected:
    UnitBase* LivingCaster() const { return Living(mUnitBase); }
    static UnitBase* Living(const Ref<UnitBase>& unit); // null when he is gone or dead

private:
    bool Is(eArouseCoolingTimeType kind) const { return meArouseCoolingTimeType == kind; }
    bool CoolsAsIdle() const;
    bool WaitsForHand() const;
    float Mana() const; // the caster's
    bool HasMana() const;
    void StepHits();
    void StepTimers();

    bool IsOwnSide() const { return meTargetArouseObjectType == eArouseObjectType::own; }
    std::optional<UnitTargets> SearchTargets() const;
    std::optional<UnitEffectTargets> SearchAround(const UnitTargets::Record& target) const;
    bool AimWalk();
    void FaceFirstTarget();

    const Schedule& CurrentSchedule() const;
    bool LoadHit();
    void CountHit(bool isend);

    bool isStarting_ = false; // inside SetSkillArouse, where mana changes hands
};

// Something that a skill throws at one unit, and that has the skill take effect on arrival.
class UnitBaseSkillTarget
{
public:
    float mAttackPerSec;
    std::weak_ptr<UnitBaseSkill> mUnitBaseSkill;
    Vector3 mPosition;
    float mRadius = 0.1f;
    Ref<UnitBase> mUnitBaseTarget;

    UnitBaseSkillTarget(float attackpersec, const std::shared_ptr<UnitBaseSkill>& unitbaseskill, UnitBase* unitbasetarget);
    bool Update(float deltatime); // true when it is done
    bool IsClashPosition(const UnitBase* unitbase) const;
};
