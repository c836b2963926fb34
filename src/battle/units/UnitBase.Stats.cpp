// What a unit's stats come to with its skills and buffs.
#include "battle/units/UnitBase.h"

#include "state/DataHero.h"

#include <algorithm>

// Each getter works its value out anew from the base field, the skills and the buffs, so nothing
// has to be refreshed when a buff ends. For attack and defence the skills add a flat amount, while
// the buffs add a share of the base: 10 with 5 from skills and a buff of 0.2 gives 17.
float UnitBase::ATTACK() const { return std::max(0.0f, mAttack + SkillAttack() + mAttack * BuffAttack()); }
float UnitBase::DEFENSE() const { return std::max(0.0f, mDefense + SkillDefense() + mDefense * BuffDefense()); }
float UnitBase::CRITICAL() const { return std::min(100.0f, mCriticalRating + SkillCritical() + BuffCritical()); }
float UnitBase::CRITICALDAMAGE() const { return mCriticalDamage + SkillCriticalDamage() + BuffCriticalDamage(); }
float UnitBase::ACCURACY() const { return CPACCURACY() / 1000 + 100; }
float UnitBase::DODGE() const { return CPDODGE() / 1000; }
// A sum of 50 gives 1.5.
float UnitBase::HASTE() const { return 1 + CPHASTE() / 100; }
float UnitBase::RECOVERY() const { return BuffRecovery() + SkillRecovery() + mRecovery * BuffRecoveryPer(); }
float UnitBase::TRIBALADVANTAGE() const { return std::min(1.0f, mTribalAdvantage / 100); }
float UnitBase::TRIBALWEEKNESS() const { return std::min(1.0f, mTribalWeekness / 100); }

float UnitBase::CPACCURACY() const { return mAccuracy + SkillAccuracy() + BuffAccuracy(); }
float UnitBase::CPDODGE() const { return mDodge + SkillDodge() + BuffDodge(); }
float UnitBase::CPHASTE() const { return mHaste + SkillHaste() + BuffHaste(); }
float UnitBase::CPLIFE_LEECH() const { return std::min(100.0f, mLife_Leech + SkillLife_Leech() + BuffLife_Leech()); }
float UnitBase::CPHYSICAL_RES() const { return std::min(100.0f, mPhysical_res + SkillPhysical_res() + BuffPhysical_res()); }
float UnitBase::CMAGIC_RES() const { return std::min(100.0f, mMagic_res + SkillMagic_res() + BuffMagic_res()); }

float UnitBase::DefenseRateOld() const
{
    const float ofLevel = 20 * float(mDataHero ? std::max(1, mDataHero->Level) : 1);
    // At level 10 a defence of 50 gives 50 / (200 + 50) = 0.2. The level counts as at least 1, so
    // the divisor is never below 20.
    return std::min(1.0f, DEFENSE() / (ofLevel + DEFENSE()));
}

float UnitBase::MAXBASEHEALTH() const { return mDataHero ? mDataHero->Health : 0; }
float UnitBase::MAXHEALTH() const { return MaxHealthWith(0); }
float UnitBase::MAXHEALTH_SHIELD() const { return MaxHealthWith(BuffHealth_Inc()); }

float UnitBase::MaxHealthWith(float shield) const
{
    // `mMultiHealth` scales the hero's own health alone; what skills, buffs and shields give is
    // added unscaled.
    return mDataHero ? std::max(0.0f, SkillHealth() + mDataHero->Health * mMultiHealth + BuffHealth() + shield) : 0;
}

float UnitBase::HealthRate() const
{
    const float whole = MAXHEALTH_SHIELD();
    // Without a hero the whole is 0, and the rate is then 0 instead of a division by zero.
    return whole == 0 ? 0 : mHealth / whole;
}

float UnitBase::HealthShieldRate() const
{
    const float whole = MAXHEALTH_SHIELD();
    return whole == 0 ? 0 : (mHealth + Buff(eBuff::health_inc)) / whole;
}
