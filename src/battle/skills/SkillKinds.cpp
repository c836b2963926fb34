/*
 * Turns an effect type into a new skill object of the class bound to that type. The switch leads
 * from the run-time value to a class fixed at compile time; after that the caller holds only a
 * UnitBaseSkill and reaches the pattern through its virtual methods. The constructors get the
 * skill type and the unit but no table row, so a new skill has no parameters until
 * SetUnitBaseSkillTableData is called on it.
 */
#include "battle/skills/SkillKinds.h"

#include "battle/skills/UnitBaseSkillManager.h"
#include "battle/units/UnitBase.h"

// Each successful call makes a new object, which the caller owns through the shared pointer;
// nothing is kept or reused here. The result is null for `none`, `max`, `defense_skill` and a
// number that matches no enumerator, so it has to be tested before use.
std::shared_ptr<UnitBaseSkill> UnitBaseSkillManager::MakeUnitBaseSkill(
    eSkillEffectType eskilleffecttype, eSkillType eskilltype, UnitBase* unitbase)
{
    using enum eSkillEffectType;
    // There is no default label, so a compiler that warns of unhandled enumerators points here
    // when the enum grows. A value without a case falls through to the null at the end.
    switch (eskilleffecttype)
    {
    case attack_skill: return std::make_shared<UnitBaseSkill_attack_skill>(eskilltype, unitbase);
    case attack_per_skill: return std::make_shared<UnitBaseSkill_attack_per_skill>(eskilltype, unitbase);
    case attack_per_times_skill: return std::make_shared<UnitBaseSkill_attack_per_times_skill>(eskilltype, unitbase);
    case cooltime_per_skill: return std::make_shared<UnitBaseSkill_cooltime_per_skill>(eskilltype, unitbase);
    case haste_skill: return std::make_shared<UnitBaseSkill_haste_skill>(eskilltype, unitbase);
    case health_dec_per_skill: return std::make_shared<UnitBaseSkill_health_dec_per_skill>(eskilltype, unitbase);
    case health_inc_per_skill: return std::make_shared<UnitBaseSkill_health_inc_per_skill>(eskilltype, unitbase);
    case hp_per_skill: return std::make_shared<UnitBaseSkill_hp_per_skill>(eskilltype, unitbase);
    case reflection_skill: return std::make_shared<UnitBaseSkill_reflection_skill>(eskilltype, unitbase);
    case zahada_skill: return std::make_shared<UnitBaseSkill_zahada_skill>(eskilltype, unitbase);
    case acri_skill: return std::make_shared<UnitBaseSkill_acri_skill>(eskilltype, unitbase);
    case talasi_skill: return std::make_shared<UnitBaseSkill_talasi_skill>(eskilltype, unitbase);
    case tianjin_skill: return std::make_shared<UnitBaseSkill_tianjin_skill>(eskilltype, unitbase);
    case aidia_skill: return std::make_shared<UnitBaseSkill_aidia_skill>(eskilltype, unitbase);
    case leto_skill: return std::make_shared<UnitBaseSkill_leto_skill>(eskilltype, unitbase);
    case lizard_skill: return std::make_shared<UnitBaseSkill_lizard_skill>(eskilltype, unitbase);
    // Two effect types share one class. An object asked for as treant_skill2 leaves its
    // constructor with treant_skill in meSkillEffectType, because SkillKind writes its own
    // template argument there, not the value that was switched on.
    case treant_skill2:
    case treant_skill: return std::make_shared<UnitBaseSkill_treant_skill>(eskilltype, unitbase);
    case serios_skill: return std::make_shared<UnitBaseSkill_serios_skill>(eskilltype, unitbase);
    case dhahiri_skill: return std::make_shared<UnitBaseSkill_dhahiri_skill>(eskilltype, unitbase);
    case harsh_skill: return std::make_shared<UnitBaseSkill_harsh_skill>(eskilltype, unitbase);
    case lada_skill: return std::make_shared<UnitBaseSkill_lada_skill>(eskilltype, unitbase);
    case stille_skill: return std::make_shared<UnitBaseSkill_stille_skill>(eskilltype, unitbase);
    case daya_skill: return std::make_shared<UnitBaseSkill_daya_skill>(eskilltype, unitbase);
    case ataa_skill: return std::make_shared<UnitBaseSkill_ataa_skill>(eskilltype, unitbase);
    case pesado_skill: return std::make_shared<UnitBaseSkill_pesado_skill>(eskilltype, unitbase);
    case karaka_skill: return std::make_shared<UnitBaseSkill_karaka_skill>(eskilltype, unitbase);
    case blind_skill: return std::make_shared<UnitBaseSkill_blind_skill>(eskilltype, unitbase);
    case bighead_skill: return std::make_shared<UnitBaseSkill_bighead_skill>(eskilltype, unitbase);
    case titan_skill1: return std::make_shared<UnitBaseSkill_titan_skill1>(eskilltype, unitbase);
    case titan_skill2: return std::make_shared<UnitBaseSkill_titan_skill2>(eskilltype, unitbase);
    case titan_skill3: return std::make_shared<UnitBaseSkill_titan_skill3>(eskilltype, unitbase);
    case crab_skill: return std::make_shared<UnitBaseSkill_crab_skill>(eskilltype, unitbase);
    case defense_skill: // rows that change the defence are of the kind ataa_skill
    case none:
    case max: break;
    }
    return nullptr;
}
