// What a skill has laid on a unit for a while: a better stat, a shield, a stun.
#pragma once

#include "base/enums.h"
#include "engine/ref.h"

#include <string>
#include <vector>

class UnitBase;

enum class eBuff
{
    None, accuracy, attackhaste, attack, attack_per, critical, criticaldamage, damagedec, damage_magic, damage_physical, defense, dodge,
    haste, health, hp_inc, hp_dec, hp_rate, life_leech, magic_res, mp_inc, mp_dec, physical_res, recovery, recovery_per, skill1234,
    skill234, temptation, weekness, weeknesswait, wait, health_inc, health_inc_add, health_inc_per, health_dec, health_dec_add,
    health_dec_per, cooltime, cooltime_add, cooltime_per, scale, max
};
ENUM_NAMES(eBuff, None, accuracy, attackhaste, attack, attack_per, critical, criticaldamage, damagedec, damage_magic, damage_physical,
    defense, dodge, haste, health, hp_inc, hp_dec, hp_rate, life_leech, magic_res, mp_inc, mp_dec, physical_res, recovery, recovery_per,
    skill1234, skill234, temptation, weekness, weeknesswait, wait, health_inc, health_inc_add, health_inc_per, health_dec,
    health_dec_add, health_dec_per, cooltime, cooltime_add, cooltime_per, scale, max)

struct Buff
{
    Ref<UnitBase> mUnitBase; // whose skill it was
    float mTime = 0, mValue = 0;         // left
    float mBaseTime = 0, mBaseValue = 0; // at the start
    std::vector<std::string> mLstBuff;   // the first names the effect that the unit shows
};
