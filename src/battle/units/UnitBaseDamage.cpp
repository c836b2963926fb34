/*
 * Counts a hit down to its landing, then hands damage and knock-back to the target. Update runs
 * two clocks in turn, first the wait before it sets out, then the delay or the flight, and its
 * result tells the caller when the hit is over. Either unit may be taken away meanwhile, so both
 * are looked up and tested again before the hit lands.
 */
#include "battle/units/UnitBaseDamage.h"

#include "battle/units/UnitBase.h"

UnitBaseDamage::UnitBaseDamage(eDamageType edamagetype, float arousetime, float delaytime, UnitBase* attacker,
    eAttackType eattacktype, UnitBase* target, float damage, bool isdodge_immunity)
    : mArouseTime(arousetime),
      mAttackDelay(delaytime),
      meDamageType(edamagetype),
      meAttackType(eattacktype),
      mUnitBase(attacker),
      mUnitBaseTarget(target),
      mDamage(damage),
      mIsDodge_Immunity(isdodge_immunity)
{
    if (!attacker) return;
    mAttackPerSec = attacker->mAttackPerSec;
    mPosition = attacker->mPosition;
}

void UnitBaseDamage::SetMovePos(eBackWardType ebackwardtype, Vector3 positioneffect, float movepos, float movepospass)
{
    knockBack_ = {ebackwardtype, positioneffect, movepos, movepospass};
}

bool UnitBaseDamage::Update(float deltatime)
{
    UnitBase* target = GetTarget();
    // With its target gone the hit is over and lands nowhere.
    if (!target) return true;
    if (mUpdateArouseTime < mArouseTime)
    {
        // The frame that fills this wait also ends here: with 0.1 s to wait and frames of 0.04 s,
        // the delay or flight starts in the fourth.
        mUpdateArouseTime += deltatime;
        return false;
    }
    mUpdateAttackDelay += deltatime;
    const bool isThere =
        meAttackType == eAttackType::Long ? Fly(deltatime, target->mPosition) : mUpdateAttackDelay >= mAttackDelay;
    if (isThere) SetDamage(target);
    return isThere;
}

bool UnitBaseDamage::Fly(float deltatime, Vector3 target)
{
    const float speed = mAttackPerSec > 0 ? mAttackPerSec : 1; // else it would never land
    mPosition = UnitBase::MoveTowards(mPosition, target, speed * deltatime);
    return UnitBase::Distance(mPosition, target) <= UnitBase::MINMOVEDISTANCE;
}

void UnitBaseDamage::SetDamage(UnitBase* target) const
{
    UnitBase* attacker = mUnitBase.Get();
    if (!target || !attacker) return;
    // Copied first, as the damage call may move this object in its list.
    const KnockBack back = knockBack_;
    target->SetDamage(meDamageType, attacker, mDamage, mIsDodge_Immunity);
    if (!target->IsFourBack())
        target->MovePos(back.type, attacker->meDirect, attacker->mPosition, back.from, back.push, back.slide);
}

void UnitBaseDamage::RemoveTarget(const UnitBase* unitbase)
{
    if (GetTarget() == unitbase) mUnitBaseTarget = nullptr;
}

void UnitBaseDamage::RemoveAttack(const UnitBase* unitbase)
{
    // Update still counts such a blow to its end, but SetDamage then returns early.
    if (meAttackType == eAttackType::Short && mUnitBase.Get() == unitbase) mUnitBase = nullptr;
}

UnitBase* UnitBaseDamage::GetTarget() const { return mUnitBaseTarget.Get(); }
eTargetRange UnitBaseDamage::GetDamage() const { return mUnitBase ? mUnitBase->meTargetRange : eTargetRange::None; }
bool UnitBaseDamage::IsClashPosition(const UnitBase* unitbase) const { return unitbase && unitbase->IsClashPosition(this); }
