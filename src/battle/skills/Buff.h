// What skills have laid on a unit for a while: a better stat, a shield, a poison.
#pragma once

#include "base/Enums.h"
#include "engine/objects/Ref.h"

#include <array>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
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

// What a skill calls its buff: one text or several. The first names the sign that the unit shows.
struct BuffLabels : std::vector<std::string>
{
    BuffLabels() = default;
    BuffLabels(const char* label) : vector{label} {}
    BuffLabels(const std::string& label) : vector{label} {}
    BuffLabels(std::initializer_list<std::string> labels) : vector(labels) {}
    BuffLabels(std::vector<std::string> labels) : vector(std::move(labels)) {}
};

// One value from one unit. The same unit renews its own; those of several add up.
struct Buff
{
    Ref<UnitBase> mUnitBase;             // whose skill it was; it may be gone
    float mTime = 0, mValue = 0;         // left
    float mBaseTime = 0, mBaseValue = 0; // at the start
    BuffLabels mLstBuff;

    using Action = std::function<void(Buff&)>;

    Buff(UnitBase* source, float time, float value, BuffLabels labels);
    bool Updata(float deltatime, const Action& tick);   // true when its time is over; `tick` for each second of it
    void AddBuff(float time, float value, float limit); // 0: no limit
    void SetBuff(float time, float value);              // the longer time and the larger value
    void ChangeBuff(float time, float value);
    float IncBuff(float value); // fills it up again; what is over
    float DecBuff(float value); // 0 when it could bear it; else it breaks and lets all of it through
    bool IsEnd() const { return mValue <= 0; }
};

// All values of one kind on a unit. `clear` is told of each that ends, when it has left. Both actions may add and remove
// values, but must not destroy the manager.
class BuffManager
{
public:
    using Entry = std::shared_ptr<Buff>;
    using Labels = BuffLabels;

    Entry AddBuff(UnitBase* source, float time, float value, const Labels& labels, float limit = 0);
    Entry SetBuff(UnitBase* source, float time, float value, const Labels& labels);
    Entry ChangeBuff(UnitBase* source, float time, float value); // none when that unit has given none
    void RemoveBuff(UnitBase* source, const Buff::Action& clear);
    void Clear() { mDicBuff.clear(); }
    bool UpdateBuff(float deltatime, const Buff::Action& tick, const Buff::Action& clear); // true when none is left

    float IncBuff(float value);                            // fills them up again; what is over
    float DecBuff(float value, const Buff::Action& clear); // takes it from them; 0 when one of them could bear it

    bool IsEnd() const { return mDicBuff.empty(); }
    bool IsBuff(UnitBase* source) const { return Find(source) != nullptr; }
    float Value() const;
    float BaseValue() const;
    UnitBase* First() const { return IsEnd() ? nullptr : mDicBuff[0]->mUnitBase.Get(); } // who gave the oldest
    bool IsSign(std::string_view sign) const;                                            // one of them calls for it

private:
    Entry Find(UnitBase* source) const;
    Entry Add(UnitBase* source, float time, float value, const Labels& labels);
    void Remove(const std::vector<Entry>& ended, const Buff::Action& clear);

    std::vector<Entry> mDicBuff;
};

// The buffs, or the debuffs, of one unit by kind. The managers never move or go, so a buff may kill its unit in mid-pass.
class BuffTable
{
public:
    BuffManager& operator[](eBuff ebuff) { return managers_[size_t(ebuff)]; }
    const BuffManager& operator[](eBuff ebuff) const { return managers_[size_t(ebuff)]; }
    bool Has(eBuff ebuff) const { return (present_ >> int(ebuff) & 1) != 0; }
    BuffManager& Open(eBuff ebuff); // the kind is there from now on
    void DropIfEmpty(eBuff ebuff);
    void Clear();
    bool IsSign(std::string_view sign) const;

    // The kinds that are there now, the oldest first, without those that have gone when their turn comes. Drops the emptied.
    template<class Step> void Walk(const Step& step)
    {
        if (count_ == 0) return;
        const auto kinds = order_;
        const std::span walked(kinds.data(), count_);
        for (const eBuff ebuff : walked)
            if (Has(ebuff)) step(ebuff);
        for (const eBuff ebuff : walked) DropIfEmpty(ebuff);
    }

private:
    static constexpr size_t kindCount = size_t(eBuff::max) + 1;

    uint64_t present_ = 0; // a bit for each kind
    size_t count_ = 0;
    std::array<eBuff, kindCount> order_{};
    std::array<BuffManager, kindCount> managers_;
};
