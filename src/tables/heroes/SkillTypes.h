// The words with which the skill table says what a skill does, when, to whom and how far.
#pragma once

#include "base/Enums.h"

enum class eAttackType
{
    None,
    Short,
    Long,
    Bomb,
    Max
}; // of units too; None fights as Short
ENUM_NAMES(eAttackType, None, Short, Long, Bomb, Max)

enum class eSkillType
{
    None,
    Skill1,
    Skill2,
    Skill3,
    Skill4,
    Max
}; // a hero's skill slots
ENUM_NAMES(eSkillType, None, Skill1, Skill2, Skill3, Skill4, Max)

enum class eSkillActiveType
{
    none,
    random,
    Max
}; // random: one of these is picked for each unit
ENUM_NAMES(eSkillActiveType, none, random, Max)

enum class eSkillEffectType // the behaviour that runs the skill
{
    none,
    attack_skill,
    attack_per_skill,
    attack_per_times_skill,
    cooltime_per_skill,
    defense_skill,
    haste_skill,
    health_dec_per_skill,
    health_inc_per_skill,
    hp_per_skill,
    reflection_skill,
    zahada_skill,
    acri_skill,
    talasi_skill,
    tianjin_skill,
    aidia_skill,
    leto_skill,
    lizard_skill,
    treant_skill,
    treant_skill2,
    serios_skill,
    dhahiri_skill,
    harsh_skill,
    lada_skill,
    stille_skill,
    daya_skill,
    ataa_skill,
    pesado_skill,
    karaka_skill,
    blind_skill,
    bighead_skill,
    titan_skill1,
    titan_skill2,
    titan_skill3,
    crab_skill,
    max,
};
ENUM_NAMES(eSkillEffectType, none, attack_skill, attack_per_skill, attack_per_times_skill, cooltime_per_skill, defense_skill,
    haste_skill, health_dec_per_skill, health_inc_per_skill, hp_per_skill, reflection_skill, zahada_skill, acri_skill,
    talasi_skill, tianjin_skill, aidia_skill, leto_skill, lizard_skill, treant_skill, treant_skill2, serios_skill, dhahiri_skill,
    harsh_skill, lada_skill, stille_skill, daya_skill, ataa_skill, pesado_skill, karaka_skill, blind_skill, bighead_skill,
    titan_skill1, titan_skill2, titan_skill3, crab_skill, max)

enum class eSkillActType
{
    none,
    air,
    all,
    bleed,
    cocoon,
    down,
    hp,
    knockback,
    physical,
    restriction,
    stun,
    max
};
ENUM_NAMES(eSkillActType, none, air, all, bleed, cocoon, down, hp, knockback, physical, restriction, stun, max)

enum class eArouseObjectType
{
    none,
    enemy,
    own,
    max
}; // the side on which the targets stand
ENUM_NAMES(eArouseObjectType, none, enemy, own, max)

enum class eArouseCoolingTimeType // what makes the skill fire
{
    none,
    chaindeath,
    damage,
    damage_hp,
    hit,
    kill,
    killenemy,
    killsummons,
    mana,
    passive,
    rate,
    start,
    target_noenemy,
    time,
    max
};
ENUM_NAMES(eArouseCoolingTimeType, none, chaindeath, damage, damage_hp, hit, kill, killenemy, killsummons, mana, passive, rate,
    start, target_noenemy, time, max)

enum class eArouseTargetType // how the targets are chosen
{
    none,
    all,
    attacker,
    attackmax,
    attackmin,
    chainalive,
    distancemin,
    distancemax,
    area,
    frontrandom,
    hpmax,
    hpmin,
    narrowangle,
    noinnersight,
    opposite,
    piercing,
    positionfront,
    random,
    self,
    sector,
    updown,
    skillnum1,
    skillnum2,
    skillnum3,
    skillnum4,
    Max
};
ENUM_NAMES(eArouseTargetType, none, all, attacker, attackmax, attackmin, chainalive, distancemin, distancemax, area, frontrandom,
    hpmax, hpmin, narrowangle, noinnersight, opposite, piercing, positionfront, random, self, sector, updown, skillnum1,
    skillnum2, skillnum3, skillnum4, Max)

enum class eNonTarget
{
    off,
    on
};
ENUM_NAMES(eNonTarget, off, on)

enum class eArouseEffectRangeType
{
    none,
    all,
    linkage,
    only,
    range,
    sector,
    updown,
    positionfront,
    max
};
ENUM_NAMES(eArouseEffectRangeType, none, all, linkage, only, range, sector, updown, positionfront, max)

enum class eBackWardType
{
    none,
    own,
    target
}; // a push: where the attacker faces, away from the attacker, away from the hit
ENUM_NAMES(eBackWardType, none, own, target)

enum class eArouseValueType
{
    none,
    distance,
    minus,
    percent,
    plus,
    value,
    max
}; // of a step of an effect
ENUM_NAMES(eArouseValueType, none, distance, minus, percent, plus, value, max)
