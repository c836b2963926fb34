// The numbers of a fight: what a hit is worth, how it is taken, and how health and mana move.
#include "battle/units/UnitBase.h"

#include "foundation/GUtil.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"

#include <algorithm>

namespace
{
// The tribes form a ring: human beats nature, nature beats animal, animal beats fish and fish
// beats human. A missing unit, missing hero data or a tribe outside the ring beats nobody. Since
// no two tribes beat each other, a pair of units gets at most one of the two tribal rates.
bool Beats(const UnitBase* one, const UnitBase* other)
{
    if (!one || !other || !one->mDataHero || !other->mDataHero) return false;
    const eTribeType beaten = other->mDataHero->eTribe;
    switch (one->mDataHero->eTribe)
    {
    case eTribeType::human: return beaten == eTribeType::nature;
    case eTribeType::nature: return beaten == eTribeType::animal;
    case eTribeType::animal: return beaten == eTribeType::fish;
    case eTribeType::fish: return beaten == eTribeType::human;
    default: return false;
    }
}
}

// ---- dealing -----------------------------------------------------------------------------------------------------------

bool UnitBase::IsCritical() const { return GUtil::Rand_Per(CRITICAL()); }
// The two tribal rates differ in the order of the arguments to Beats. Both rates are this unit's
// own, so the defender's figures play no part.
float UnitBase::TribalAdvantage(const UnitBase* defender) const { return Beats(this, defender) ? TRIBALADVANTAGE() : 0; }
float UnitBase::TribalWeekness(const UnitBase* defender) const { return Beats(defender, this) ? TRIBALWEEKNESS() : 0; }

// Defence lowers a hit by a ratio and not by subtraction, so more of it helps less and less.
// Attack 100 gives a force of 20: against defence 20 that makes 20 * 100 / 40 = 50, against
// defence 60 it makes 25, and against none the full 100. The critical factor comes before the
// tribal rates, which are fractions of the result.
float UnitBase::MakeDamage(float attack, const UnitBase* defender, bool& iscritical) const
{
    iscritical = IsCritical();
    const float force = 0.2f * attack, against = force + (defender ? defender->Defense() : 0);
    // With attack and defence both zero the division below would be 0 / 0. The critical roll has
    // already been made here, so the caller's flag is set on this way out too.
    if (against == 0) return 0;
    const float damage = force * attack / against * (iscritical ? CRITICALDAMAGE() : 1);
    return std::max(0.0f, damage + damage * TribalAdvantage(defender) - damage * TribalWeekness(defender));
}

// The inner call must come first: it fills iscritical, which the skill step then takes as an
// argument.
float UnitBase::MakeDamage(eDamageType edamagetype, UnitBase* defender, bool& iscritical)
{
    const float damage = MakeDamage(defender, iscritical);
    return UnitBaseFromSkillIncreaseDamage(edamagetype, defender, damage, 1, iscritical);
}

float UnitBase::MakeDamage(eDamageType edamagetype, float attack, UnitBase* defender)
{
    bool iscritical = false; // it counts in the number, but nobody is told
    return UnitBaseFromSkillIncreaseDamage(edamagetype, defender, MakeDamage(attack, defender, iscritical), 1, false);
}

// eDamageType::none yields the bare attack value with no defence, tribe or critical roll. Other
// types that are not attack damage yield 0. The flag is cleared at the start because these two
// ways never set it.
float UnitBase::GetDamage(eDamageType edamagetype, UnitBase* defender, bool& iscritical)
{
    iscritical = false;
    if (edamagetype == eDamageType::none) return ATTACK();
    return IsAttackDamage(edamagetype) ? MakeDamage(edamagetype, defender, iscritical) : 0;
}

// ---- taking ------------------------------------------------------------------------------------------------------------

bool UnitBase::IsOpenTo(const UnitBase* attacker) const { return attacker && attacker != this && IsAlive(); }

// True means that the hit lands; both callers below treat false as a dodge. Accuracy 95 against
// dodge 15 rolls on 80, and isdodge_immunity skips the roll.
bool UnitBase::IsDodge(const UnitBase* attacker, bool isdodge_immunity) const
{
    return attacker && (isdodge_immunity || GUtil::Rand_Per(attacker->ACCURACY() - DODGE()));
}

void UnitBase::SetDamage(eDamageType damagetype, UnitBase* attacker, float damage, bool isdodge_immunity)
{
    if (!attacker) return;
    bool iscritical = false;
    // A damage of 0 asks for the attacker's own figure, worked out with this unit as the defender.
    // With a figure given by the caller the hit stays uncritical.
    if (damage == 0) damage = attacker->GetDamage(damagetype, this, iscritical);
    SetDamage(damagetype, damage, attacker, iscritical, isdodge_immunity);
}

void UnitBase::SetDamage(eDamageType damagetype, float damage, UnitBase* attacker, bool iscritical, bool isdodge_immunity)
{
    if (!IsOpenTo(attacker)) return;
    // Read from the inside out: skills reduce first, then the weekness buff, then damagedec, each
    // working on what the one before has left.
    damage = BuffEffect(eBuff::damagedec, BuffEffect(eBuff::weekness, UnitBaseFromSkillDecreaseDamage(damage)));
    // The running total grows before the dodge roll, so it also holds hits that were dodged.
    mDamage += damage;
    if (!IsDodge(attacker, isdodge_immunity)) return OnDodge();
    AddManaDefense();
    // Two figures go on: the view is shown the reduced damage, while health loses what the
    // health_inc buff leaves of it.
    TakeHit(damagetype, damage, BuffEffect(eBuff::health_inc, damage), *attacker, iscritical);
}

// Skips the skill and buff reductions, so the shown and the unshielded figure are the same. The
// attacker's mana is paid only after the dodge roll, so a dodged hit earns none.
void UnitBase::SetDamageNoDecrease(
    eDamageType damagetype, float damage, UnitBase* attacker, bool iscritical, bool isdodge_immunity, float mana)
{
    if (!IsOpenTo(attacker)) return;
    mDamage += damage;
    if (!IsDodge(attacker, isdodge_immunity)) return OnDodge();
    attacker->IncMana(mana);
    AddManaDefense();
    TakeHit(damagetype, damage, damage, *attacker, iscritical);
}

// The hit is shown before health falls, and both sides' skills hear of it last, even when it was
// deadly. With an unshielded hit of 100 and a leech share of 0.2, taken is 80.
void UnitBase::TakeHit(eDamageType damagetype, float shown, float unshielded, UnitBase& attacker, bool iscritical)
{
    const float taken = unshielded - SetLife_Leech(unshielded);
    OnDamage(damagetype, shown, iscritical, &attacker);
    DecHealth(taken, &attacker);
    if (!IsAlive())
    {
        // A kill made under temptation pays its mana to the unit behind that debuff. If none is
        // found, the attacker gets it.
        UnitBase* charmer = attacker.IsTemptation(this) ? attacker.GetDebuff(eBuff::temptation) : nullptr;
        (charmer ? *charmer : attacker).AddManaAttackDead();
        if (mUnitBaseTarget) mUnitBaseTarget->RemoveTarget(this);
    }
    attacker.UnitBaseToSkillAttacker(damagetype, this, iscritical);
    UnitBaseToSkillDamage(&attacker, taken);
    DamageState(&attacker);
}

// Health is not raised here: the share is returned and TakeHit subtracts it from the loss. Without
// hero data the share is 0.
float UnitBase::SetLife_Leech(float damage)
{
    const float share = LIFE_LEECH();
    if (share <= 0 || !mDataHero) return 0;
    OnLife_Leech(share * damage);
    return share * damage;
}

// ---- health ------------------------------------------------------------------------------------------------------------

void UnitBase::SetHealth(float health)
{
    // Health stays between 0 and MAXHEALTH, and reaching 0 empties the mana as well. The hero data
    // mirrors the result, so changes should go through here to keep the two in step.
    mHealth = health > 0 ? std::min(health, MAXHEALTH()) : 0;
    if (health <= 0) mMana = 0;
    if (mDataHero)
    {
        mDataHero->PlayHealth = mHealth;
        mDataHero->IsPlayDeath = mHealth <= 0;
    }
    OnUIReset();
}

void UnitBase::DecHealth(float health, UnitBase* attacker)
{
    const bool isImmortal = mIndex >= 0 && UnitBaseData::Instance().IsNoDead(mIndex);
    // A unit marked as undying is refilled to its maximum instead of losing health.
    SetHealth(isImmortal ? MAXHEALTH() : mHealth - health);
    UnitBaseToSkillPrevDead(); // which may save it
    if (mHealth > 0) BuffEffect(eBuff::weeknesswait, health);
    else Fall(attacker);
    // The view gets the whole loss, not what was left to lose: a hit of 50 on 30 health reports
    // -50.
    OnHealth(-health);
}

// The state changes before the skill and death hooks run, and skills and buffs are cleared only
// after them.
void UnitBase::Fall(UnitBase* killer)
{
    SetStateHpNone();
    UnitBaseToSkillNextDead();
    DeadState(killer);
    SetSkillClear();
    ClearBuff();
    OnUIReset();
}

// The hp_rate buff alters this gain, whereas SetHealing and SetRecovery add theirs unaltered. The
// reported figure is the one before the cap at MAXHEALTH.
void UnitBase::IncHealth(float health, UnitBase*)
{
    const float healed = BuffEffect(eBuff::hp_rate, health);
    SetHealth(mHealth + healed);
    OnHealth(healed);
}

void UnitBase::SetHealing(float health)
{
    SetHealth(mHealth + health);
    OnHealing(health);
}

void UnitBase::SetRecovery()
{
    const float recovery = RECOVERY();
    if (recovery <= 0 || !mDataHero) return;
    SetHealth(mHealth + recovery);
    OnRecovery(recovery);
}

// ---- mana --------------------------------------------------------------------------------------------------------------

void UnitBase::SetMana(float mana)
{
    mMana = std::clamp(mana, 0.0f, MAXMANA);
    SetSkillCoolingMana();
    OnUIReset();
}

// Takes negative amounts too, which is how DecMana spends. Zero returns early and spares the view
// a redraw.
void UnitBase::IncMana(float mana)
{
    if (mana == 0) return;
    SetMana(mMana + mana);
    OnMana(mana);
}

void UnitBase::DecMana(float mana)
{
    if (IsAlive()) IncMana(-mana);
}

void UnitBase::AddManaAttack()
{
    if (IsAlive()) IncMana(mManaAttack);
}

// In pass and attack battles a kill brings neither mana nor the OnKilled effect.
void UnitBase::AddManaAttackDead()
{
    const UnitBaseData& battle = UnitBaseData::Instance();
    if (battle.IsPass() || battle.IsAttack()) return;
    IncMana(mManaAttackDead);
    OnKilled();
}
