// The kinds of skill that the table can name, each with the pattern that it follows.
#pragma once

#include "battle/skills/SkillPatterns.h"

// Joins one effect type to one pattern and so gives a class that can be made: the constructors of
// the patterns are protected, and only this one is public. Kinds with the same pattern are still
// separate types. attack_skill, lada_skill and daya_skill all run StatSkill<eBuff::attack> and
// differ only in the effect type they carry. A new kind needs an alias below and a case in
// MakeUnitBaseSkill; its pattern must implement Affect and take the skill type and the unit in its
// constructor.
template<eSkillEffectType Type, class Pattern> class SkillKind final : public Pattern
{
public:
    // The effect type is a member that Pattern inherits, so it can't stand in the initializer list
    // and is set in the body. Until then the constructors of the pattern and its bases run without
    // it, and must not depend on it. The `this->` is needed because Pattern is a template
    // parameter: a bare name would not be looked up in that base, and the template would not
    // compile.
    SkillKind(eSkillType eskilltype, UnitBase* unitbase) : Pattern(eskilltype, unitbase) { this->meSkillEffectType = Type; }
};

using UnitBaseSkill_attack_skill = SkillKind<eSkillEffectType::attack_skill, StatSkill<eBuff::attack>>;
using UnitBaseSkill_attack_per_skill = SkillKind<eSkillEffectType::attack_per_skill, HoldSkill>;
using UnitBaseSkill_attack_per_times_skill = SkillKind<eSkillEffectType::attack_per_times_skill, VolleySkill>;
using UnitBaseSkill_cooltime_per_skill = SkillKind<eSkillEffectType::cooltime_per_skill, CoolingSkill>;
using UnitBaseSkill_defense_skill = SkillKind<eSkillEffectType::defense_skill, StatSkill<eBuff::defense>>;
using UnitBaseSkill_haste_skill = SkillKind<eSkillEffectType::haste_skill, StatSkill<eBuff::haste>>;
using UnitBaseSkill_health_dec_per_skill = SkillKind<eSkillEffectType::health_dec_per_skill, HealthLossSkill>;
using UnitBaseSkill_health_inc_per_skill = SkillKind<eSkillEffectType::health_inc_per_skill, GiantShieldSkill>;
using UnitBaseSkill_hp_per_skill = SkillKind<eSkillEffectType::hp_per_skill, HealSkill>;
using UnitBaseSkill_reflection_skill = SkillKind<eSkillEffectType::reflection_skill, ReflectionSkill>;
using UnitBaseSkill_zahada_skill = SkillKind<eSkillEffectType::zahada_skill, DamageSkill>;
using UnitBaseSkill_acri_skill = SkillKind<eSkillEffectType::acri_skill, DamageSkill>;
using UnitBaseSkill_talasi_skill = SkillKind<eSkillEffectType::talasi_skill, ShieldSkill>;
using UnitBaseSkill_tianjin_skill = SkillKind<eSkillEffectType::tianjin_skill, HoldSkill>;
using UnitBaseSkill_aidia_skill = SkillKind<eSkillEffectType::aidia_skill, HoldSkill>;
using UnitBaseSkill_leto_skill = SkillKind<eSkillEffectType::leto_skill, GreatHealSkill>;
using UnitBaseSkill_lizard_skill = SkillKind<eSkillEffectType::lizard_skill, VolleySkill>;
using UnitBaseSkill_treant_skill = SkillKind<eSkillEffectType::treant_skill, DamageSkill>;
using UnitBaseSkill_serios_skill = SkillKind<eSkillEffectType::serios_skill, DamageSkill>;
using UnitBaseSkill_dhahiri_skill = SkillKind<eSkillEffectType::dhahiri_skill, HealthLossSkill>;
using UnitBaseSkill_harsh_skill = SkillKind<eSkillEffectType::harsh_skill, StatSkill<eBuff::haste>>;
using UnitBaseSkill_lada_skill = SkillKind<eSkillEffectType::lada_skill, StatSkill<eBuff::attack>>;
using UnitBaseSkill_stille_skill = SkillKind<eSkillEffectType::stille_skill, CoolingSkill>;
using UnitBaseSkill_daya_skill = SkillKind<eSkillEffectType::daya_skill, StatSkill<eBuff::attack>>;
using UnitBaseSkill_ataa_skill = SkillKind<eSkillEffectType::ataa_skill, StatSkill<eBuff::defense>>;
using UnitBaseSkill_pesado_skill = SkillKind<eSkillEffectType::pesado_skill, DamageSkill>;
using UnitBaseSkill_karaka_skill = SkillKind<eSkillEffectType::karaka_skill, DamageSkill>;
using UnitBaseSkill_blind_skill = SkillKind<eSkillEffectType::blind_skill, GiantShieldSkill>;
using UnitBaseSkill_bighead_skill = SkillKind<eSkillEffectType::bighead_skill, HoldSkill>;
using UnitBaseSkill_titan_skill1 = SkillKind<eSkillEffectType::titan_skill1, HoldSkill>;
using UnitBaseSkill_titan_skill2 = SkillKind<eSkillEffectType::titan_skill2, VolleySkill>;
using UnitBaseSkill_titan_skill3 = SkillKind<eSkillEffectType::titan_skill3, SunderSkill>;
using UnitBaseSkill_crab_skill = SkillKind<eSkillEffectType::crab_skill, ReflectionSkill>;
