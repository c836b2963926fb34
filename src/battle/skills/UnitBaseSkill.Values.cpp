// What the kinds work with: amounts, damage on its way, names, and something to throw.
#include "battle/skills/UnitBaseSkill.h"

#include "base/Text.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "battle/units/UnitBaseDamage.h"

namespace
{
// Relies on the four slots following one another in the enum.
bool IsSlot(eSkillType type) { return type >= eSkillType::Skill1 && type <= eSkillType::Skill4; }
}

float UnitBaseSkill::SkillValue(float curvalue) const
{
    // Type and amount come from the entry that LoadHit read last, so the answer can change from
    // hit to hit. With an amount of 30, a value of 200 becomes 170 for minus, 230 for plus and 30
    // for value. Other types leave it at 200.
    switch (mCureArouseValueType)
    {
    case eArouseValueType::minus: return curvalue - mCurSkillValue;
    case eArouseValueType::percent: return curvalue * mCurSkillValue; // a factor: 1.5 is 150 %
    case eArouseValueType::plus: return curvalue + mCurSkillValue;
    case eArouseValueType::value: return mCurSkillValue;
    default: return curvalue;
    }
}

float UnitBaseSkill::MakeSkillDamage(UnitBase* unitbasetarget, float attack, bool isdodge_immunity)
{
    // The same hit without a push: no direction and no distances.
    return MakeSkillDamage(eBackWardType::none, {}, 0, 0, unitbasetarget, attack, isdodge_immunity);
}

float UnitBaseSkill::MakeSkillDamage(eBackWardType ebackwardtype, Vector3 positioneffect, float movepos, float movepospass,
    UnitBase* unitbasetarget, float attack, bool isdodge_immunity)
{
    UnitBase* caster = LivingCaster();
    if (!caster) return 0;
    // Worked out when the hit is sent, not when its delay has passed, so the caller gets the
    // amount at once.
    const float damage = caster->MakeDamage(SkillToDamageType(), attack, unitbasetarget);
    UnitBaseDamage hit(
        SkillToDamageType(), 0, mSkillAttackDelay, caster, meSkillAttackType, unitbasetarget, damage, isdodge_immunity);
    // Has to come before the hit is handed over to the lane in the next line.
    hit.SetMovePos(ebackwardtype, positioneffect, movepos, movepospass);
    UnitBaseManager::Instance().AddDamageHeros(caster, hit);
    return damage;
}

eDamageType UnitBaseSkill::SkillToDamageType() const
{
    if (!IsSlot(meSkillType)) return eDamageType::none;
    // Carries the place within the slots over to the other enum: Skill3 is 2 behind Skill1, so it
    // becomes the damage type 2 behind Skill1 there. Both enums must keep their slots in the same
    // order.
    return eDamageType(int(eDamageType::Skill1) + int(meSkillType) - int(eSkillType::Skill1));
}

eSkillSubType UnitBaseSkill::SkillToSubType() const
{
    return IsSlot(meSkillType) ? eSkillSubType::SubSkill : eSkillSubType::None;
}

eTargetRange UnitBaseSkill::SkillToTargetRange() const
{
    switch (meArouseEffectRangeType)
    {
    case eArouseEffectRangeType::all: return eTargetRange::All;
    case eArouseEffectRangeType::only: return eTargetRange::Only;
    case eArouseEffectRangeType::range: return eTargetRange::Range;
    case eArouseEffectRangeType::sector: return eTargetRange::Sector;
    // The shapes updown and positionfront have no counterpart here and end as None too.
    default: return eTargetRange::None;
    }
}

// The number is the enum's own value, so renumbering the slots would change the names built from
// it.
std::string UnitBaseSkill::Skill() const { return IsSlot(meSkillType) ? Format("skill{0}", int(meSkillType)) : "none"; }

std::string UnitBaseSkill::SplitEndSkillName(int index) const
{
    // Checked first, because the index goes straight into the array of reserved texts below.
    if (index < 0 || index >= RESERVED) return {};
    if (!mUnitBase) return mSkillSReserved[size_t(index)];
    const std::string word = SplitEndSkillSReserved(index);
    // These three words stand alone, without unit or slot. Any other is made the skill's own:
    // "burn" in the second slot of a unit with the resource name "hero" gives "hero_skill2_burn".
    const bool isCommon = word == "stun" || word == "sleep" || word == "silence";
    return isCommon ? word : Format("{0}_{1}_{2}", mUnitBase->ResName(), Skill(), word);
}

std::string UnitBaseSkill::MakeString() const
{
    return Format("{0}[{1}:{2}]", mUnitBase ? mUnitBase->MakeString() : "", NameOf(meSkillEffectType), NameOf(meSkillSubType));
}

// ---- something to throw ------------------------------------------------------------------------------------------------

UnitBaseSkillTarget::UnitBaseSkillTarget(
    float attackpersec, const std::shared_ptr<UnitBaseSkill>& unitbaseskill, UnitBase* unitbasetarget)
    : mAttackPerSec(attackpersec),
      mUnitBaseSkill(unitbaseskill),
      mUnitBaseTarget(unitbasetarget)
{
    // Starts at the caster. Without a skill or a caster the position keeps its default.
    if (unitbaseskill && unitbaseskill->mUnitBase) mPosition = unitbaseskill->mUnitBase->mPosition;
}

bool UnitBaseSkillTarget::Update(float deltatime)
{
    constexpr float near = 0.05f;
    // The skill is held weakly, so something in flight doesn't keep it alive. The lock holds it
    // for the length of this step, through OnSkillEffect.
    const std::shared_ptr<UnitBaseSkill> skill = mUnitBaseSkill.lock();
    UnitBase* target = mUnitBaseTarget.Get();
    if (!skill || !target) return false;
    // A target that died on the way ends the flight without an effect.
    if (!target->IsAlive()) return true;
    // Units that are not long skip the flight, and the effect comes at the first update.
    if (skill->mUnitBase && skill->mUnitBase->IsLong())
    {
        // At 10 per second, a step of 0.1 brings it 1 nearer.
        mPosition = UnitBase::MoveTowards(mPosition, target->mPosition, mAttackPerSec * deltatime);
        if (UnitBase::Distance(mPosition, target->mPosition) > near) return false;
    }
    skill->OnSkillEffect(target);
    return true;
}

bool UnitBaseSkillTarget::IsClashPosition(const UnitBase* unitbase) const
{
    return unitbase && unitbase->IsClashPosition(mPosition, mRadius);
}
