/*
 * Keeps a unit's buffs and debuffs in two tables and tells the unit of each change through OnBuff,
 * OnDebuff and their Clear counterparts. Giving opens the kind and merges the value with what the
 * same source gave before. BuffUpdate runs the time down, acts on each second and reports what has
 * ended, while BuffEffect is asked in between to change a single number. A kind can stay listed
 * with nothing left in it until it is dropped, so being present and having a value are separate
 * questions.
 */
#include "battle/skills/UnitBaseBuff.h"

#include "battle/units/UnitBase.h"

// ---- giving ------------------------------------------------------------------------------------------------------------

void UnitBaseBuff::AddBuff(eBuff ebuff, UnitBase* source, float time, float value, const Labels& labels)
{
    Unit().OnBuff(ebuff, mDicBuff.Open(ebuff).SetBuff(source, time, value, labels));
}

void UnitBaseBuff::AddDebuff(eBuff ebuff, UnitBase* source, float time, float value, const Labels& labels)
{
    Unit().OnDebuff(ebuff, mDicDebuff.Open(ebuff).SetBuff(source, time, value, labels));
}

void UnitBaseBuff::AddBuffIncValue(eBuff ebuff, UnitBase* source, float time, float value, const Labels& labels, float limit)
{
    Unit().OnBuff(ebuff, mDicBuff.Open(ebuff).AddBuff(source, time, value, labels, limit));
}

void UnitBaseBuff::AddDebuffIncValue(eBuff ebuff, UnitBase* source, float time, float value, const Labels& labels, float limit)
{
    Unit().OnDebuff(ebuff, mDicDebuff.Open(ebuff).AddBuff(source, time, value, labels, limit));
}

// ---- changing and taking away ------------------------------------------------------------------------------------------

void UnitBaseBuff::ChangeBuff(eBuff ebuff, UnitBase* source, float time, float value)
{
    // The kind is not opened here, so a change can't make it present. The unit is told only if
    // that source had a value to change.
    if (const auto changed = mDicBuff[ebuff].ChangeBuff(source, time, value)) Unit().OnBuff(ebuff, changed);
}

void UnitBaseBuff::ChangeDebuff(eBuff ebuff, UnitBase* source, float time, float value)
{
    if (const auto changed = mDicDebuff[ebuff].ChangeBuff(source, time, value)) Unit().OnDebuff(ebuff, changed);
}

void UnitBaseBuff::DelBuff(eBuff ebuff, UnitBase* source)
{
    mDicBuff[ebuff].RemoveBuff(source, [&](::Buff&) { Unit().OnBuffClear(ebuff); });
    // Dropped only after the callback, which may have given the same kind anew; in that case it
    // stays.
    ClearBuff(ebuff);
}

void UnitBaseBuff::DelDebuff(eBuff ebuff, UnitBase* source)
{
    mDicDebuff[ebuff].RemoveBuff(source, [&](::Buff&) { Unit().OnDebuffClear(ebuff); });
    ClearDebuff(ebuff);
}

// Leaves an emptied kind in the table; DecBuff drops it at once, BuffEffect leaves that to the
// next walk. With one shield of 100, a hit of 60 returns 0, but one of 120 breaks it and returns
// 120.
float UnitBaseBuff::DrawBuff(eBuff ebuff, float value)
{
    return mDicBuff[ebuff].DecBuff(value, [&](::Buff&) { Unit().OnBuffClear(ebuff); });
}

float UnitBaseBuff::DecBuff(eBuff ebuff, float value)
{
    const float rest = DrawBuff(ebuff, value);
    ClearBuff(ebuff);
    return rest;
}

float UnitBaseBuff::DecDebuff(eBuff ebuff, float value)
{
    const float rest = mDicDebuff[ebuff].DecBuff(value, [&](::Buff&) { Unit().OnDebuffClear(ebuff); });
    ClearDebuff(ebuff);
    return rest;
}

// Values are thrown away without a callback for each, so health taken by health_dec is not given
// back. The unit is told once, when both tables are already empty.
void UnitBaseBuff::ClearBuff()
{
    mDicBuff.Clear();
    mDicDebuff.Clear();
    Unit().OnBuffClear();
}

// ---- what it has -------------------------------------------------------------------------------------------------------

bool UnitBaseBuff::IsBuff(eBuff ebuff, float& value) const
{
    // `value` is written even when the answer is false; it is then 0.
    value = Buff(ebuff);
    return IsBuff(ebuff);
}

bool UnitBaseBuff::IsDebuff(eBuff ebuff, float& value) const
{
    value = Debuff(ebuff);
    return IsDebuff(ebuff);
}

bool UnitBaseBuff::IsBaseBuff(eBuff ebuff, float& value) const
{
    value = BaseBuff(ebuff);
    return IsBuff(ebuff);
}

bool UnitBaseBuff::IsBaseDebuff(eBuff ebuff, float& value) const
{
    value = BaseDebuff(ebuff);
    return IsDebuff(ebuff);
}

float UnitBaseBuff::Factor(eBuff ebuff) const
{
    // The net value is the factor itself: a buff of 1.5 multiplies by 1.5. A net of 0 counts as no
    // change, also when buff and debuff cancel out.
    const float net = JudgeBuff(ebuff);
    return net != 0 ? net : 1;
}

// ---- what they do ------------------------------------------------------------------------------------------------------

void UnitBaseBuff::BuffUpdate(float deltatime)
{
    if (!Unit().IsAlive()) return;
    // Debuffs go first, so a poison takes its health before a healing buff of the same frame
    // restores any.
    mDicDebuff.Walk([&](eBuff ebuff) { UpdateDebuff(ebuff, deltatime); });
    mDicBuff.Walk([&](eBuff ebuff) { UpdateBuff(ebuff, deltatime); });
}

void UnitBaseBuff::UpdateDebuff(eBuff ebuff, float deltatime)
{
    UnitBase& unit = Unit();
    const auto tick = [&unit, ebuff](::Buff& debuff) {
        // The full value is taken each second: 20 for 5 seconds costs 100 in all. The source may
        // be gone by then, and null is passed on.
        if (ebuff == eBuff::hp_dec) unit.DecHealth(debuff.mValue, debuff.mUnitBase.Get());
        if (ebuff == eBuff::mp_dec) unit.DecManaPesent(debuff.mValue);
    };
    const auto clear = [&unit, ebuff](::Buff& debuff) {
        // Only running out returns the health; DelDebuff and DecDebuff report the end without it.
        // A dead unit gets nothing back.
        if (ebuff == eBuff::health_dec && unit.IsAlive()) unit.IncHealth(debuff.mBaseValue, debuff.mUnitBase.Get());
        unit.OnDebuffClear(ebuff);
    };
    mDicDebuff[ebuff].UpdateBuff(deltatime, tick, clear);
}

void UnitBaseBuff::UpdateBuff(eBuff ebuff, float deltatime)
{
    UnitBase& unit = Unit();
    const auto tick = [&unit, ebuff](::Buff& buff) {
        if (ebuff == eBuff::hp_inc) unit.IncHealth(buff.mValue, buff.mUnitBase.Get());
        if (ebuff == eBuff::mp_inc) unit.IncManaPesent(buff.mValue);
    };
    mDicBuff[ebuff].UpdateBuff(deltatime, tick, [&unit, ebuff](::Buff&) { unit.OnBuffClear(ebuff); });
}

float UnitBaseBuff::BuffEffect(eBuff ebuff, float value)
{
    // attackhaste and weekness are factors and need the presence test, since an absent kind reads
    // as 0 and would wipe out the value. damagedec and hp_rate are shares: 0.3 of damagedec turns
    // 100 into 70, and an hp_rate buff of 0.2 against a debuff of 0.5 also gives 70.
    switch (ebuff)
    {
    case eBuff::attackhaste: return IsBuff(ebuff) ? Buff(ebuff) * value : value;
    case eBuff::damagedec: return std::max(value - Buff(ebuff) * value, 0.0f); // more than all of a hit doesn't heal
    case eBuff::hp_rate: return value + JudgeBuff(ebuff) * value;
    case eBuff::health_inc: return DrawBuff(ebuff, value);
    case eBuff::weekness: return IsDebuff(ebuff) ? Debuff(ebuff) * value : value;
    case eBuff::weeknesswait:
        // Here the debuff's value is a length in seconds, not an amount. The unit is stunned for
        // that long and the number passed in comes back unchanged.
        if (float seconds = 0; IsDebuff(ebuff, seconds))
        {
            const TimedNames act("stun", seconds);
            Unit().SetStateWait(seconds, &act);
        }
        return value;
    default: return value;
    }
}

void UnitBaseBuff::StartBuffEffect(eBuff ebuff)
{
    // Takes the value the buff began with; a unit without the buff keeps its size.
    if (ebuff == eBuff::scale && IsBuff(ebuff)) Unit().SetScale(BaseBuff(ebuff), true);
}
