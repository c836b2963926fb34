// What the unit tells and asks its skills: which of them it reaches, and how their answers become one.
#include "battle/skills/UnitBaseSkillManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/skills/UnitBaseSkill.h"
#include "battle/units/UnitBase.h"

#include <algorithm>
#include <functional>

// Carries each call of the unit to its skills and folds their answers into one. A Reach names the
// skills that a call gets to, and First is the single walk that applies it: the fixed list in
// order, then the random skills. Each runs on First with an answer that never stops it, and Any
// and Sum run on Each, so a rule about seals changed in First holds for all of them. Wounds and
// death also go on to the observers, after the unit's own skills have heard of them.
enum class UnitBaseSkillManager::Reach
{
    Usual,    // the fixed skills and the random one whose turn it is, as far as the seals let it
    WithPool, // the same with all random ones
    Wound,    // as usual, but nothing seals the random one
    Cast,     // as usual, but only the seal on the big skill counts
    Unsealed, // as usual, whatever is sealed
    All,      // all there are, whatever is sealed
};

// Asks one skill after the other until one says yes.
template<class Ask> bool UnitBaseSkillManager::First(Reach reach, Ask ask) const
{
    if (!IsMakeSkill()) return false;
    const bool heedsSeals = reach != Reach::Unsealed && reach != Reach::All;
    // Cast passes over skill1234 but not skill234: a seal on all lets a playing skill run on,
    // while the seal on the big skill still holds back Skill1.
    const bool areAllSealed = heedsSeals && reach != Reach::Cast && Unit().IsDebuff(eBuff::skill1234);
    // Wound goes on with areAllSealed set. The loop below then makes no pass, and only the random
    // skill is asked.
    if (areAllSealed && reach != Reach::Wound) return false;

    for (size_t i = 0; i < size() && !areAllSealed; i++)
    {
        const auto& [slot, skill] = (*this)[i];
        if (heedsSeals && slot == eSkillType::Skill1 && Unit().IsDebuff(eBuff::skill234)) continue;
        if (ask(*skill)) return true;
    }
    // RemoveSkill empties the pool without resetting mRandSelect, so Usable has to be asked before
    // the index is used.
    if (reach != Reach::WithPool && reach != Reach::All)
        return mLstRandom.Usable(mRandSelect) && ask(*mLstRandom[size_t(mRandSelect)].value);
    for (size_t i = 0; i < mLstRandom.size(); i++)
        if (ask(*mLstRandom[i].value)) return true;
    return false;
}

template<class Tell> void UnitBaseSkillManager::Each(Reach reach, Tell tell) const
{
    First(reach, [&](UnitBaseSkill& skill) {
        // std::invoke lets callers hand over a member pointer instead of a lambda. First calls its
        // argument directly, so it needs a lambda.
        std::invoke(tell, skill);
        // A yes here would end the walk in First, and the skills after this one would hear
        // nothing.
        return false;
    });
}

// Asks all, also after a yes.
template<class Ask> bool UnitBaseSkillManager::Any(Reach reach, Ask ask) const
{
    bool isAny = false;
    // `|=` asks the skill even when isAny is already true; `||` would skip it.
    Each(reach, [&](UnitBaseSkill& skill) { isAny |= std::invoke(ask, skill); });
    return isAny;
}

template<class Ask> float UnitBaseSkillManager::Sum(Ask ask) const
{
    // Stays 0 when there are no skills or skill1234 seals them.
    float sum = 0;
    Each(Reach::Usual, [&](UnitBaseSkill& skill) { sum += std::invoke(ask, skill); });
    return sum;
}

template<class Tell> void UnitBaseSkillManager::TellObservers(Tell tell)
{
    const auto isLost = [](const Ref<UnitBase>& observer) { return !observer || !observer->IsAlive(); };
    // Walks a copy, because what an observer does in answer may add or remove observers and so
    // invalidate iterators into the member. One added meanwhile first hears of the next event.
    // isLost is asked just before each call, so an observer that died earlier in this round is
    // passed over.
    for (const Ref<UnitBase>& observer : std::vector(mLstUnitBaseObserver))
        if (!isLost(observer)) tell(*observer);
    // The dead are dropped for good: an observer that stands up again hears nothing until it is
    // added anew.
    std::erase_if(mLstUnitBaseObserver, isLost);
}

// ---- the lists ---------------------------------------------------------------------------------------------------------

void UnitBaseSkillManager::SetSkillClear() { Each(Reach::All, &UnitBaseSkill::ClearSkill); }
void UnitBaseSkillManager::ResetSkillManager() { Each(Reach::All, &UnitBaseSkill::ResetSkillManager); }

void UnitBaseSkillManager::SetSkillRange(float skillrange)
{
    // Sealed skills and random ones out of turn get the range too, so it is right when the seal
    // ends or their turn comes.
    Each(Reach::All, [&](UnitBaseSkill& skill) { skill.SetSkillRange(skillrange); });
}

// ---- time --------------------------------------------------------------------------------------------------------------

bool UnitBaseSkillManager::SkillUpdate(float deltatime)
{
    // Any and not First, since a yes from one skill must not keep the time from the others. Under
    // skill1234 the walk reaches none, which is what stops their timers.
    return Any(Reach::Usual, [&](UnitBaseSkill& skill) { return skill.SkillUpdate(deltatime); });
}

// Looks past the seals, so a skill that was already playing when the seal came still counts as
// playing.
bool UnitBaseSkillManager::UnitBaseFromIsSkill() const { return Any(Reach::Unsealed, &UnitBaseSkill::UnitBaseFromIsSkill); }

void UnitBaseSkillManager::UnitBaseFromSkill(float time)
{
    Each(Reach::Cast, [&](UnitBaseSkill& skill) { skill.UnitBaseFromSkill(time); });
}

void UnitBaseSkillManager::UnitBaseSkillCoolTime(float cooltime)
{
    Each(Reach::Usual, [&](UnitBaseSkill& skill) { skill.UnitBaseSkillCoolTime(cooltime); });
}

void UnitBaseSkillManager::UnitBaseSkillCoolTimePer(float cooltimeper)
{
    Each(Reach::Usual, [&](UnitBaseSkill& skill) { skill.UnitBaseSkillCoolTimePer(cooltimeper); });
}

float UnitBaseSkillManager::SkillTimeRate() const
{
    float rate = 0;
    // Whichever skill is reached first answers, and the yes ends the walk. With Skill1 in front
    // and skill234 on the unit, that is the next one; under skill1234 the rate stays 0.
    First(Reach::Usual, [&](UnitBaseSkill& skill) {
        rate = skill.SkillTimeRate();
        return true;
    });
    return rate;
}

void UnitBaseSkillManager::SetSkillCoolingMana() { Each(Reach::Usual, &UnitBaseSkill::SetSkillCoolingMana); }
// Points to a data member, which std::invoke reads as if it were called.
bool UnitBaseSkillManager::IsSkillCoolingTime() const { return Any(Reach::Usual, &UnitBaseSkill::mIsSkillCoolingTime); }
// Goes to the whole pool, while IsSkillPassiveWait asks only the random skill whose turn it is.
void UnitBaseSkillManager::SetSkillPassive() { Each(Reach::WithPool, &UnitBaseSkill::SetSkillPassive); }
bool UnitBaseSkillManager::IsSkillPassiveWait() const { return Any(Reach::Usual, &UnitBaseSkill::IsSkillPassiveWait); }

// ---- casting by hand ---------------------------------------------------------------------------------------------------

bool UnitBaseSkillManager::IsSkillCoolingMana()
{
    UnitBaseManager& lane = UnitBaseManager::Instance();
    if (lane.IsGameEnds(&Unit()) || lane.IsSkillArouses(&Unit()) || lane.IsSkillPauses(&Unit())) return false;
    bool isCastable = false;
    // Unsealed, so a sealed big skill is still found and gives its own answer.
    First(Reach::Unsealed, [&](UnitBaseSkill& skill) {
        // Goes by the skill's own type and not its slot, so the random skill in turn can match as
        // well. A changed skill is passed over and the search goes on.
        if (skill.meSkillType != eSkillType::Skill1 || skill.mIsSkillChange) return false;
        isCastable = skill.IsSkillCoolingMana();
        // Ends the search even if the answer was no; without a match isCastable stays false.
        return true;
    });
    return isCastable;
}

void UnitBaseSkillManager::SetApplySkillTimeArouse() { Each(Reach::Usual, &UnitBaseSkill::SetApplySkillTimeArouse); }
void UnitBaseSkillManager::ApplySkillTimeArouse() { Each(Reach::Usual, &UnitBaseSkill::ApplySkillTimeArouse); }
void UnitBaseSkillManager::ApplySkillArouse() { Each(Reach::Usual, &UnitBaseSkill::ApplySkillArouse); }

float UnitBaseSkillManager::TimeSkillTimeArouse() const
{
    float left = 0;
    // The assignment is also the test: the first time that isn't 0 ends the walk. Times of 0, 1.5
    // and 2 give 1.5, and if all are 0, so is the result.
    First(Reach::Usual, [&](UnitBaseSkill& skill) { return (left = skill.mUpdateSkillTime) != 0; });
    return left;
}

// ---- what happens to the unit ------------------------------------------------------------------------------------------

void UnitBaseSkillManager::UnitBaseToSkillStart() { Each(Reach::WithPool, &UnitBaseSkill::UnitBaseToSkillStart); }

void UnitBaseSkillManager::UnitBaseToSkillTarget(const UnitTargets& lstunitbase, const UnitDistances& lstunitbasedistance)
{
    Each(Reach::WithPool, [&](UnitBaseSkill& skill) { skill.UnitBaseToSkillTarget(lstunitbase, lstunitbasedistance); });
}

void UnitBaseSkillManager::UnitBaseToSkillRemoveTarget(UnitBase* unitbase)
{
    // Must not stop at seals: a skill sealed by now, or a random one out of turn, may have been
    // given this unit earlier by UnitBaseToSkillTarget.
    Each(Reach::All, [&](UnitBaseSkill& skill) { skill.UnitBaseToSkillRemoveTarget(unitbase); });
}

void UnitBaseSkillManager::UnitBaseToSkillAttacker(eDamageType damagetype, UnitBase* unitbase, bool iscritical)
{
    Each(Reach::Usual, [&](UnitBaseSkill& skill) { skill.UnitBaseToSkillAttacker(damagetype, unitbase, iscritical); });
}

void UnitBaseSkillManager::UnitBaseToSkillDamage(UnitBase* unitbase, float damage)
{
    Each(Reach::Wound, [&](UnitBaseSkill& skill) { skill.UnitBaseToSkillDamage(unitbase, damage); });
    // Observers are told whatever seals this unit has, and even if it has no skills. They learn
    // who was hit and how hard, but not by whom.
    TellObservers([&](UnitBase& observer) { observer.UnitBaseToSkillObserver(&Unit(), damage); });
}

// A seal on all silences this question entirely, while UnitBaseToSkillNextDead still gets to the
// random skill.
bool UnitBaseSkillManager::UnitBaseToSkillPrevDead() { return Any(Reach::Usual, &UnitBaseSkill::UnitBaseToSkillPrevDead); }

bool UnitBaseSkillManager::UnitBaseToSkillNextDead()
{
    // The answer is settled before the observers hear of the death, and they hear of it whether it
    // is yes or no.
    const bool isAny = Any(Reach::Wound, &UnitBaseSkill::UnitBaseToSkillNextDead);
    TellObservers([&](UnitBase& observer) { observer.UnitBaseToSkillObserverDead(&Unit()); });
    return isAny;
}

void UnitBaseSkillManager::UnitBaseToSkillObserver(UnitBase* unitbase, float damage)
{
    // Runs on the observer, so its own seals count here and not those of the unit that was hit.
    Each(Reach::Usual, [&](UnitBaseSkill& skill) { skill.UnitBaseToSkillObserver(unitbase, damage); });
}

void UnitBaseSkillManager::UnitBaseToSkillObserverDead(UnitBase* unitbase)
{
    Each(Reach::Usual, [&](UnitBaseSkill& skill) { skill.UnitBaseToSkillObserverDead(unitbase); });
}

// ---- what the unit asks ------------------------------------------------------------------------------------------------

bool UnitBaseSkillManager::UnitBaseFromSkillTarget(Vector3& targetpos)
{
    // All skills share one targetpos, so a later skill that sets it overrides an earlier one.
    return Any(Reach::Usual, [&](UnitBaseSkill& skill) { return skill.UnitBaseFromSkillTarget(targetpos); });
}

bool UnitBaseSkillManager::UnitBaseFromSkillAttackTarget()
{
    return Any(Reach::Usual, &UnitBaseSkill::UnitBaseFromSkillAttackTarget);
}

bool UnitBaseSkillManager::UnitBaseFromSkillAttack()
{
    // Stops at the first yes, so one call starts at most one skill. The order of the list decides
    // which, with fixed skills before the random one.
    return First(Reach::Usual, [](UnitBaseSkill& skill) { return skill.UnitBaseFromSkillAttack(); });
}

float UnitBaseSkillManager::UnitBaseFromSkillIncreaseDamage(
    eDamageType edamagetype, UnitBase* unitbase, float damage, float multi, bool iscritical) const
{
    // Each skill sees the same damage and multi and not what the others add, so their order
    // doesn't matter.
    const float more = Sum([&](UnitBaseSkill& skill) {
        return skill.UnitBaseFromSkillIncreaseDamage(edamagetype, unitbase, damage, multi, iscritical);
    });
    // Skills may also answer below 0. With damage 100, multi 1.5 and answers of 20 and -200, the
    // total of -30 becomes 0.
    return std::max(0.f, damage * multi + more);
}

float UnitBaseSkillManager::UnitBaseFromSkillDecreaseDamage(float damage) const
{
    // Skills that take 30 and 80 from a damage of 100 leave 0, not -10.
    return std::max(0.f, damage - Sum([&](UnitBaseSkill& skill) { return skill.UnitBaseFromSkillDecreaseDamage(damage); }));
}

// As Sum heeds the seals, a sealed skill's share of this and the following stats is gone for as
// long as the seal lasts.
float UnitBaseSkillManager::SkillHealth() const { return Sum(&UnitBaseSkill::SkillHealth); }
float UnitBaseSkillManager::SkillAttack() const { return Sum(&UnitBaseSkill::SkillAttack); }
float UnitBaseSkillManager::SkillDefense() const { return Sum(&UnitBaseSkill::SkillDefense); }
float UnitBaseSkillManager::SkillCritical() const { return Sum(&UnitBaseSkill::SkillCritical); }
float UnitBaseSkillManager::SkillCriticalDamage() const { return Sum(&UnitBaseSkill::SkillCriticalDamage); }
float UnitBaseSkillManager::SkillAccuracy() const { return Sum(&UnitBaseSkill::SkillAccuracy); }
float UnitBaseSkillManager::SkillDodge() const { return Sum(&UnitBaseSkill::SkillDodge); }
float UnitBaseSkillManager::SkillHaste() const { return Sum(&UnitBaseSkill::SkillHaste); }
float UnitBaseSkillManager::SkillRecovery() const { return Sum(&UnitBaseSkill::SkillRecovery); }
float UnitBaseSkillManager::SkillLife_Leech() const { return Sum(&UnitBaseSkill::SkillLife_Leech); }
float UnitBaseSkillManager::SkillPhysical_res() const { return Sum(&UnitBaseSkill::SkillPhysical_res); }
float UnitBaseSkillManager::SkillMagic_res() const { return Sum(&UnitBaseSkill::SkillMagic_res); }
