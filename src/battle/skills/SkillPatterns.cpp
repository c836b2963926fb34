/*
 * Carries out the hits of all skill patterns. Loading a row fills mLstEffectTimeValue with the
 * moments and amounts of the hits; OnSkillEffect then goes through the targets reached and calls
 * the pattern's Affect for each one still alive. Affect turns a figure of the caster into an
 * amount with SkillValue and passes it on as damage, healing, or a timed buff or debuff. Derived
 * patterns call their base first and add their own effect after it.
 */
#include "battle/skills/SkillPatterns.h"

#include "battle/units/UnitBase.h"
#include "battle/view/UnitBaseObject.h"

SkillPattern::SkillPattern(eSkillType eskilltype, UnitBase* unitbase, std::string_view keyword, eArouseValueType valuetype)
    : UnitBaseSkill(eskilltype, unitbase),
      keyword_(keyword),
      valueType_(valuetype)
{
}

void SkillPattern::SetUnitBaseSkillTableData(const UnitBaseSkillTableData& data)
{
    UnitBaseSkill::SetUnitBaseSkillTableData(data);
    // The base call has to come first, since this test reads the row. Without the keyword no entry
    // is added, and a volley then has nothing to repeat.
    if (IsSkillSReserved(0, keyword_)) mLstEffectTimeValue.emplace_back(mSkillArouseTime, valueType_, SkillReserved(0));
}

bool SkillPattern::OnSkillEffect()
{
    UnitBase* caster = LivingCaster();
    if (!caster) return true;
    const UnitEffectTargets reached = mLstUnitBaseEffectTarget; // a copy: whoever dies of the hit leaves the list
    // Each target is tested when its turn comes, as an earlier hit of this pass may have killed
    // it.
    for (const UnitEffectTargets::Record& entry : reached)
        if (UnitBase* target = Living(entry.key3)) Affect(*caster, *target, entry.key4);
    return true;
}

// The sign at `index` picks the side, not `amount`, which may come from elsewhere, such as a share
// of health. Without an "effect_time" next to it nothing is given.
void SkillPattern::GiveTimed(UnitBase& target, eBuff kind, int index, float amount) const
{
    if (!Lasts(index + 1)) return;
    const float seconds = SkillReserved(index + 1);
    if (IsSkillReservedSign(index)) target.AddBuff(kind, mUnitBase.Get(), seconds, amount, msBuff1);
    else target.AddDebuff(kind, mUnitBase.Get(), seconds, amount, msBuff1);
}

void SkillPattern::HitAndPush(UnitBase& target, float attack, Vector3 position)
{
    MakeSkillDamage(meBackWardType, position, mSkillMovePos, mSkillMovePosPass, &target, attack, false);
}

// ---- damage ------------------------------------------------------------------------------------------------------------

void DamageSkill::Affect(UnitBase& caster, UnitBase& target, Vector3 position)
{
    const float attack = SkillValue(caster.mAttack);
    if (IsStartEffectCnt()) HitAndPush(target, attack, position);
    else MakeSkillDamage(&target, attack, false);
}

void HoldSkill::Affect(UnitBase& caster, UnitBase& target, Vector3 position)
{
    DamageSkill::Affect(caster, target, position);
    // Later hits of the same cast do damage but don't hold the target again.
    if (!IsStartEffectCnt() || !IsSkillSReserved(1, "wait")) return;
    const float seconds = SkillReserved(1);
    const TimedNames poses(SplitEndSkillSReserved(1), seconds), effects(msBuff2, seconds);
    target.SetStateWait(seconds, &poses, &effects);
}

void VolleySkill::SetUnitBaseSkillTableData(const UnitBaseSkillTableData& data)
{
    DamageSkill::SetUnitBaseSkillTableData(data);
    if (mLstEffectTimeValue.empty() || !IsSkillSReserved(1, "attack_times") || !Lasts(2)) return;
    // With one entry and a count of 3, two more are added, each with the amount of the first. A
    // count of 1 or less adds none, and 2.5 gives three hits.
    while (float(mLstEffectTimeValue.size()) < SkillReserved(1))
        mLstEffectTimeValue.emplace_back(SkillReserved(2), eArouseValueType::percent, SkillReserved(0));
}

void SunderSkill::Affect(UnitBase& caster, UnitBase& target, Vector3 position)
{
    VolleySkill::Affect(caster, target, position);
    // Every hit of the volley gives this, yet it doesn't pile up: for one source the unit keeps
    // the longer time and the larger value.
    if (IsSkillSReserved(3, "defense")) GiveTimed(target, eBuff::defense, 3, SkillReserved(3));
}

bool SunderSkill::OnSkillEffect()
{
    VolleySkill::OnSkillEffect();
    // The caster is looked up again, because he may have died while his hits were dealt.
    if (LivingCaster()) ShowInFront(true);
    return true;
}

void SunderSkill::OnSkillTime(float)
{
    constexpr float windUp = 0.8f, withdrawal = 1; // seconds before a hit, and before the end
    // The end is tested first and wins: with 0.6 seconds left and a hit due in 0.3, the layer is
    // cleared.
    if (mUpdateSkillEndTime < withdrawal) ShowInFront(false);
    else if (mIsSkillArouseTime && mUpdateArouseEffectTime <= windUp) ShowInFront(true);
}

void SunderSkill::ShowInFront(bool isInFront) const
{
    UnitBaseObject* view = mUnitBase ? mUnitBase->mObjectHero.Get() : nullptr;
    if (view && isInFront) view->SetSubLayer("LayerBack"); // behind all units, but before the land
    else if (view) view->ClearSubLayer();
}

void ReflectionSkill::UnitBaseToSkillDamage(UnitBase* attacker, float damage)
{
    // A hit that did no harm is not answered, or two shielded reflectors would push each other to and fro in every frame.
    if (mIsReflecion && attacker && damage > 0) HitAndPush(*attacker, SkillValue(damage), attacker->mPosition);
}

// ---- health ------------------------------------------------------------------------------------------------------------

void HealSkill::Affect(UnitBase& caster, UnitBase& target, Vector3)
{
    target.IncHealth(SkillValue(caster.MAXBASEHEALTH()), &caster);
}
void GreatHealSkill::Affect(UnitBase& caster, UnitBase& target, Vector3)
{
    target.IncHealth(SkillValue(caster.MAXHEALTH()), &caster);
}

void HealthLossSkill::Affect(UnitBase& caster, UnitBase& target, Vector3)
{
    const float amount = SkillValue(caster.MAXBASEHEALTH());
    target.DecHealth(amount, &caster);
    // The debuff stores what was taken, and UpdateDebuff gives that back when the time runs out:
    // 300 lost now, 300 returned later. The loss itself may kill, hence the test.
    if (Lasts(1) && target.IsAlive()) target.AddDebuff(eBuff::health_dec, &caster, SkillReserved(1), amount, msBuff1);
}

void ShieldSkill::Affect(UnitBase& caster, UnitBase& target, Vector3)
{
    GiveTimed(target, eBuff::health_inc, 0, SkillValue(caster.MAXBASEHEALTH()));
}

void GiantShieldSkill::Affect(UnitBase& caster, UnitBase& target, Vector3 position)
{
    ShieldSkill::Affect(caster, target, position);
    if (IsSkillSReserved(2, "scale") && Lasts(3))
        target.AddBuff(eBuff::scale, &caster, SkillReserved(3), SkillReserved(2), msBuff1);
}

// ---- others ------------------------------------------------------------------------------------------------------------

void CoolingSkill::Affect(UnitBase&, UnitBase& target, Vector3)
{
    // SkillValue(1) is the bare share, as it is taken of 1. The sign of the first parameter gives
    // the direction, so 0.2 is passed on as 0.2 or -0.2.
    target.UnitBaseSkillCoolTimePer(IsSkillReservedSign(0) ? SkillValue(1) : -SkillValue(1));
}
