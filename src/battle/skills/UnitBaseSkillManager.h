// The skills of a unit, and the lowest of the layers that a unit is made of. The unit never talks to a skill: it tells and asks
// this layer, which passes it on to the fixed skills and to the one random skill whose turn it is, and adds up the answers.
//
// Two debuffs seal skills: `skill234` the fixed big skill, `skill1234` all. Sealed skills keep their timers.
#pragma once

#include "battle/units/UnitTypes.h"
#include "collections/KeyPairOfList.h"
#include "engine/objects/Ref.h"
#include "rules/battle/BattleType.h"

#include <memory>
#include <vector>

class UnitBaseSkill;
class UnitBaseSkillTableData;

using SkillList = KeyPairOfList<eSkillType, std::shared_ptr<UnitBaseSkill>>;

class UnitBaseSkillManager : public Object, public SkillList // the list is that of the fixed skills
{
public:
    eManagerType meManagerType = eManagerType::none; // the unit's lane
    int32_t mIndex = 0;                              // its side, 0 being the player's; -1 outside the grid
    int32_t mPos = 0;                                // its slot there, or a walker's number
    int32_t mPosStart = 0;                           // the end of the idle lane at which it came in
    SkillList mLstRandom;                            // the skills that take turns
    int32_t mRandSelect = 0;                         // whose turn it is
    std::vector<Ref<UnitBase>> mLstUnitBaseObserver; // those whose skills hear of this unit's wounds and death

    CompositeKey2<int> COMPOSITEKEY() const { return {mIndex, mPos}; }

    // ---- the lists ----

    bool MakeTableToSkillManager(); // false, with nothing changed, when the table doesn't know the unit's hero
    static std::shared_ptr<UnitBaseSkill> MakeUnitBaseSkill( // null for a kind that makes no skill
        eSkillEffectType eskilleffecttype, eSkillType eskilltype, UnitBase* unitbase);
    void AddSkill(const UnitBaseSkillTableData& row);
    void RemoveSkill();
    bool IsMakeSkill() const { return !empty() || !mLstRandom.empty(); }
    bool IsSkillManager() const { return IsMakeSkill(); }
    int FindSkillLevel(eSkillType eskilltype) const; // of a fixed skill, else 0
    void OnUnitBaseSkillEnd();                       // draws whose turn it is
    void AddSkillObserver(UnitBase* unitbase);
    void RemoveSkillObserver(UnitBase* unitbase);

    void SetSkillClear();
    void ResetSkillManager(); // also forgets how far they have cooled
    void SetSkillRange(float skillrange);
    void UnitBaseSkillAttackRange(float range) { SetSkillRange(range); }

    // ---- time ----

    bool SkillUpdate(float deltatime);
    bool UnitBaseFromIsSkill() const;   // a skill is playing, sealed or not
    void UnitBaseFromSkill(float time); // each step while one is
    void UnitBaseSkillCoolTime(float cooltime);
    void UnitBaseSkillCoolTimePer(float cooltimeper); // a share of the whole cooling; below 0 it goes back
    float SkillTimeRate() const;                      // how far the first skill has cooled, 0 to 1
    void SetSkillCoolingMana();                       // the unit's mana has changed
    bool IsSkillCoolingTime() const;                  // a skill is ready
    void SetSkillPassive();                           // tries held hits again
    bool IsSkillPassiveWait() const;

    // ---- casting by hand, and the lock that a cast sets ----

    bool IsSkillCoolingMana(); // the big skill can be cast now
    void SetApplySkillTimeArouse();
    void ApplySkillTimeArouse();
    void ApplySkillArouse();
    bool IsApplySkillTimeArouse() const { return TimeSkillTimeArouse() != 0; }
    float TimeSkillTimeArouse() const; // what is left of the first lock

    // ---- what happens to the unit ----

    void UnitBaseToSkillStart();
    void UnitBaseToSkillTarget(const UnitTargets& lstunitbase, const UnitDistances& lstunitbasedistance);
    void UnitBaseToSkillRemoveTarget(UnitBase* unitbase);
    void UnitBaseToSkillAttacker(eDamageType damagetype, UnitBase* unitbase, bool iscritical); // it has hit `unitbase`
    void UnitBaseToSkillDamage(UnitBase* unitbase, float damage);                              // `unitbase` has hit it
    bool UnitBaseToSkillPrevDead();                                                            // after each loss of health
    bool UnitBaseToSkillNextDead();                                                            // its health has run out
    void UnitBaseToSkillObserver(UnitBase* unitbase, float damage);                            // one that it watches was hit
    void UnitBaseToSkillObserverDead(UnitBase* unitbase);

    // ---- what the unit asks ----

    bool UnitBaseFromSkillTarget(Vector3& targetpos); // a skill has set the point that the unit aims at
    bool UnitBaseFromSkillAttackTarget();             // a skill keeps the unit's list of targets as it is
    bool UnitBaseFromSkillAttack();                   // a skill is cast in place of the unit's next move or blow
    float UnitBaseFromSkillIncreaseDamage(
        eDamageType edamagetype, UnitBase* unitbase, float damage, float multi, bool iscritical) const;
    float UnitBaseFromSkillDecreaseDamage(float damage) const;

    float SkillHealth() const; // what the skills add to each stat
    float SkillAttack() const;
    float SkillDefense() const;
    float SkillCritical() const;
    float SkillCriticalDamage() const;
    float SkillAccuracy() const;
    float SkillDodge() const;
    float SkillHaste() const;
    float SkillRecovery() const;
    float SkillLife_Leech() const;
    float SkillPhysical_res() const;
    float SkillMagic_res() const;

protected:
    UnitBaseSkillManager() = default; // only as a layer of a UnitBase
    UnitBaseSkillManager(eManagerType emanagertype, int index, int pos) : meManagerType(emanagertype), mIndex(index), mPos(pos) {}

    UnitBase& Unit(); // the whole of which this is a layer
    const UnitBase& Unit() const;

private:
    enum class Reach;
    template<class Ask> bool First(Reach reach, Ask ask) const;
    template<class Tell> void Each(Reach reach, Tell tell) const;
    template<class Ask> bool Any(Reach reach, Ask ask) const;
    template<class Ask> float Sum(Ask ask) const;
    template<class Tell> void TellObservers(Tell tell);
};
