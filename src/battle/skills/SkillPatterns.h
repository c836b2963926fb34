// The few things that a skill's hit can do. Every kind of skill is one of these (SkillKinds.h).
//
// A pattern reads the free parameters of its row, each a word and a number. The first names what the skill deals in, and how
// much; without the right word there the amount is the plain one: the caster's whole attack, his whole health, a stat of 0.
#pragma once

#include "battle/skills/Buff.h"
#include "battle/skills/UnitBaseSkill.h"

#include <string_view>

class SkillPattern : public UnitBaseSkill
{
public:
    void SetUnitBaseSkillTableData(const UnitBaseSkillTableData& data) override;
    using UnitBaseSkill::OnSkillEffect;
    bool OnSkillEffect() override;

protected:
    SkillPattern(eSkillType eskilltype, UnitBase* unitbase, std::string_view keyword,
        eArouseValueType valuetype = eArouseValueType::percent);

    // One hit on one living target; `position` is where it has struck.
    virtual void Affect(UnitBase& caster, UnitBase& target, Vector3 position) = 0;

    bool Lasts(int index) const { return IsSkillSReserved(index, "effect_time"); } // that parameter is a number of seconds
    // A buff, or a debuff when the number at `index` isn't above 0, for the seconds that the next parameter gives.
    void GiveTimed(UnitBase& target, eBuff kind, int index, float amount) const;
    void HitAndPush(UnitBase& target, float attack, Vector3 position);

private:
    std::string_view keyword_;
    eArouseValueType valueType_;
};

// ---- damage: "attack_per", a share of the caster's attack. The first hit pushes. ----

class DamageSkill : public SkillPattern
{
protected:
    DamageSkill(eSkillType eskilltype, UnitBase* unitbase) : SkillPattern(eskilltype, unitbase, "attack_per") {}
    void Affect(UnitBase& caster, UnitBase& target, Vector3 position) override;
};

class HoldSkill : public DamageSkill // and "wait,stun": the target is held for so many seconds, in that pose
{
protected:
    using DamageSkill::DamageSkill;
    void Affect(UnitBase& caster, UnitBase& target, Vector3 position) override;
};

class VolleySkill : public DamageSkill // and "attack_times", "effect_time": so many hits, so many seconds apart
{
public:
    void SetUnitBaseSkillTableData(const UnitBaseSkillTableData& data) override;

protected:
    using DamageSkill::DamageSkill;
};

// A volley that also changes "defense" for an "effect_time". The caster's second figure comes forward for it.
class SunderSkill : public VolleySkill
{
public:
    using VolleySkill::OnSkillEffect;
    bool OnSkillEffect() override;
    void OnSkillTime(float deltatime) override;
    void OnSkillEnd() override { ShowInFront(false); }
    void OnSkillClear() override { ShowInFront(false); }

protected:
    using VolleySkill::VolleySkill;
    void Affect(UnitBase& caster, UnitBase& target, Vector3 position) override;

private:
    void ShowInFront(bool isInFront) const;
};

class ReflectionSkill : public SkillPattern // "reflection": until the cast ends, a share of each hit goes back
{
public:
    bool mIsReflecion = false;

    void UnitBaseToSkillDamage(UnitBase* attacker, float damage) override;
    void OnSkillEnd() override { mIsReflecion = false; }
    void OnSkillClear() override { mIsReflecion = false; }

protected:
    ReflectionSkill(eSkillType eskilltype, UnitBase* unitbase) : SkillPattern(eskilltype, unitbase, "reflection") {}
    void Affect(UnitBase&, UnitBase&, Vector3) override { mIsReflecion = true; }
};

// ---- health: a share of the caster's own ----

class HealSkill : public SkillPattern // "hp_per", of the base health
{
protected:
    HealSkill(eSkillType eskilltype, UnitBase* unitbase) : SkillPattern(eskilltype, unitbase, "hp_per") {}
    void Affect(UnitBase& caster, UnitBase& target, Vector3 position) override;
};

class GreatHealSkill : public HealSkill // of the health with all that raises it
{
protected:
    using HealSkill::HealSkill;
    void Affect(UnitBase& caster, UnitBase& target, Vector3 position) override;
};

class HealthLossSkill : public SkillPattern // "health_dec_per"; with an "effect_time", the health comes back after it
{
protected:
    HealthLossSkill(eSkillType eskilltype, UnitBase* unitbase) : SkillPattern(eskilltype, unitbase, "health_dec_per") {}
    void Affect(UnitBase& caster, UnitBase& target, Vector3 position) override;
};

class ShieldSkill : public SkillPattern // "health_inc_per", "effect_time"
{
protected:
    ShieldSkill(eSkillType eskilltype, UnitBase* unitbase) : SkillPattern(eskilltype, unitbase, "health_inc_per") {}
    void Affect(UnitBase& caster, UnitBase& target, Vector3 position) override;
};

class GiantShieldSkill : public ShieldSkill // and "scale", "effect_time": the target takes that size
{
protected:
    using ShieldSkill::ShieldSkill;
    void Affect(UnitBase& caster, UnitBase& target, Vector3 position) override;
};

// ---- others ----

template<eBuff Stat> class StatSkill : public SkillPattern // the stat's name with so much more or less, "effect_time"
{
protected:
    StatSkill(eSkillType eskilltype, UnitBase* unitbase)
        : SkillPattern(eskilltype, unitbase, NameOf(Stat), eArouseValueType::value)
    {
    }
    void Affect(UnitBase&, UnitBase& target, Vector3) override { GiveTimed(target, Stat, 0, SkillValue(0)); }
};

class CoolingSkill : public SkillPattern // "cooltime_per": the target's skills cool on, or back, by a share of their time
{
protected:
    CoolingSkill(eSkillType eskilltype, UnitBase* unitbase) : SkillPattern(eskilltype, unitbase, "cooltime_per") {}
    void Affect(UnitBase& caster, UnitBase& target, Vector3 position) override;
};
