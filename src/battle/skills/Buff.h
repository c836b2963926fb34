// What skills have laid on a unit for a while: a better stat, a shield, a poison.
#pragma once

#include "base/Enums.h"
#include "engine/objects/Ref.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class UnitBase;

enum class eBuff
{
    None,
    accuracy,
    attackhaste,
    attack,
    attack_per,
    critical,
    criticaldamage,
    damagedec,
    damage_magic,
    damage_physical,
    defense,
    dodge,
    haste,
    health,
    hp_inc,
    hp_dec,
    hp_rate,
    life_leech,
    magic_res,
    mp_inc,
    mp_dec,
    physical_res,
    recovery,
    recovery_per,
    skill1234,
    skill234,
    temptation,
    weekness,
    weeknesswait,
    wait,
    health_inc,
    health_inc_add,
    health_inc_per,
    health_dec,
    health_dec_add,
    health_dec_per,
    cooltime,
    cooltime_add,
    cooltime_per,
    scale,
    max
};
ENUM_NAMES(eBuff, None, accuracy, attackhaste, attack, attack_per, critical, criticaldamage, damagedec, damage_magic,
    damage_physical, defense, dodge, haste, health, hp_inc, hp_dec, hp_rate, life_leech, magic_res, mp_inc, mp_dec, physical_res,
    recovery, recovery_per, skill1234, skill234, temptation, weekness, weeknesswait, wait, health_inc, health_inc_add,
    health_inc_per, health_dec, health_dec_add, health_dec_per, cooltime, cooltime_add, cooltime_per, scale, max)

// One value from one unit. The same unit renews its own; those of several add up.
struct Buff
{
    Ref<UnitBase> mUnitBase;             // whose skill it was; it may be gone
    float mTime = 0, mValue = 0;         // left
    float mBaseTime = 0, mBaseValue = 0; // at the start
    std::vector<std::string> mLstBuff;   // the first names the effect that the unit shows

    using Action = std::function<void(Buff&)>;

    Buff(UnitBase* source, float time, float value, std::vector<std::string> labels);
    bool Updata(float deltatime, const Action& tick);   // true when its time is over; `tick` for each second of it
    void AddBuff(float time, float value, float limit); // 0: no limit
    void SetBuff(float time, float value);              // the longer time and the larger value
    void ChangeBuff(float time, float value);
    bool IsEnd() const { return mValue <= 0; }
};

// All values of one kind on a unit. `clear` is told of each that ends, when it has left.
class BuffManager
{
public:
    using Entry = std::shared_ptr<Buff>;
    using Labels = std::vector<std::string>;

    Entry AddBuff(UnitBase* source, float time, float value, const Labels& labels, float limit = 0);
    Entry SetBuff(UnitBase* source, float time, float value, const Labels& labels);
    Entry ChangeBuff(UnitBase* source, float time, float value); // none when that unit has given none
    void RemoveBuff(UnitBase* source, const Buff::Action& clear);
    bool UpdateBuff(float deltatime, const Buff::Action& tick, const Buff::Action& clear); // true when none is left

    float IncBuff(float value);                            // fills them up again; what is over
    float DecBuff(float value, const Buff::Action& clear); // takes it from them; 0 when one of them could bear it

    bool IsEnd() const { return mDicBuff.empty(); }
    bool IsBuff(UnitBase* source) const { return Find(source) != nullptr; }
    float Value() const;
    float BaseValue() const;
    UnitBase* First() const { return IsEnd() ? nullptr : mDicBuff[0]->mUnitBase.Get(); } // who gave the oldest

private:
    Entry Find(UnitBase* source) const;
    Entry Add(UnitBase* source, float time, float value, const Labels& labels);
    void Remove(const std::vector<Entry>& ended, const Buff::Action& clear);

    std::vector<Entry> mDicBuff;
};
