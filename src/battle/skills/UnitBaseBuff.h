// The layer of a unit that holds its buffs and debuffs: it runs them down, says what they add to a stat, and lets them change
// a hit or a healing.
#pragma once

#include "battle/skills/Buff.h"
#include "battle/skills/UnitBaseSkillManager.h"

#include <limits>

class UnitBaseBuff : public UnitBaseSkillManager
{
public:
    static constexpr float FOREVER = std::numeric_limits<float>::max();

    using Labels = BuffLabels; // one text or a list; the first names the sign that the unit shows

    // ---- giving: of what the same source gave before, the longer time and the larger value stay ----

    void AddBuff(eBuff ebuff, UnitBase* source, float time, float value, const Labels& labels);
    void AddDebuff(eBuff ebuff, UnitBase* source, float time, float value, const Labels& labels);
    void AddBuffMax(eBuff ebuff, UnitBase* source, float value, const Labels& labels)
    {
        AddBuff(ebuff, source, FOREVER, value, labels);
    }
    void AddDebuffMax(eBuff ebuff, UnitBase* source, float value, const Labels& labels)
    {
        AddDebuff(ebuff, source, FOREVER, value, labels);
    }
    void AddBuff(eBuff ebuff, UnitBase* source, const Labels& labels) { AddBuffMax(ebuff, source, 0, labels); }
    void AddDebuff(eBuff ebuff, UnitBase* source, const Labels& labels) { AddDebuffMax(ebuff, source, 0, labels); }

    // ---- giving more: the values of one source add up to the limit, 0 being none ----

    void AddBuffIncValue(eBuff ebuff, UnitBase* source, float time, float value, const Labels& labels, float limit);
    void AddDebuffIncValue(eBuff ebuff, UnitBase* source, float time, float value, const Labels& labels, float limit);
    void AddBuffIncValueMax(eBuff ebuff, UnitBase* source, float value, const Labels& labels, float limit)
    {
        AddBuffIncValue(ebuff, source, FOREVER, value, labels, limit);
    }
    void AddDebuffIncValueMax(eBuff ebuff, UnitBase* source, float value, const Labels& labels, float limit)
    {
        AddDebuffIncValue(ebuff, source, FOREVER, value, labels, limit);
    }
    void AddBuff(eBuff ebuff, UnitBase* source, float value, const Labels& labels)
    {
        AddBuffIncValue(ebuff, source, 0, value, labels, 0);
    }
    void IncDebuff(eBuff ebuff, UnitBase* source, float value, const Labels& labels)
    {
        AddDebuffIncValue(ebuff, source, 0, value, labels, 0);
    }

    // ---- changing and taking away ----

    void ChangeBuff(eBuff ebuff, UnitBase* source, float time, float value); // only what that source has given
    void ChangeDebuff(eBuff ebuff, UnitBase* source, float time, float value);
    void DelBuff(eBuff ebuff, UnitBase* source);
    void DelDebuff(eBuff ebuff, UnitBase* source);
    float IncBuff(eBuff ebuff, float value) { return mDicBuff[ebuff].IncBuff(value); } // fills up again; what is over
    float IncDebuff(eBuff ebuff, float value) { return mDicDebuff[ebuff].IncBuff(value); }
    float DecBuff(eBuff ebuff, float value); // draws from them; 0 when one could bear it, else all of it
    float DecDebuff(eBuff ebuff, float value);
    void ClearBuff();                                            // all buffs and debuffs
    void ClearBuff(eBuff ebuff) { mDicBuff.DropIfEmpty(ebuff); } // only a kind of which nothing is left
    void ClearDebuff(eBuff ebuff) { mDicDebuff.DropIfEmpty(ebuff); }

    // ---- what it has ----

    bool IsBuff(eBuff ebuff) const { return mDicBuff.Has(ebuff); }
    bool IsDebuff(eBuff ebuff) const { return mDicDebuff.Has(ebuff); }
    bool IsBuff(eBuff ebuff, UnitBase* source) const { return mDicBuff[ebuff].IsBuff(source); }
    bool IsDebuff(eBuff ebuff, UnitBase* source) const { return mDicDebuff[ebuff].IsBuff(source); }
    bool IsBuff(eBuff ebuff, float& value) const;
    bool IsDebuff(eBuff ebuff, float& value) const;
    bool IsBaseBuff(eBuff ebuff, float& value) const;
    bool IsBaseDebuff(eBuff ebuff, float& value) const;
    float Buff(eBuff ebuff) const { return IsBuff(ebuff) ? mDicBuff[ebuff].Value() : 0; } // of all sources together
    float Debuff(eBuff ebuff) const { return IsDebuff(ebuff) ? mDicDebuff[ebuff].Value() : 0; }
    float BaseBuff(eBuff ebuff) const { return mDicBuff[ebuff].BaseValue(); } // what they began with
    float BaseDebuff(eBuff ebuff) const { return mDicDebuff[ebuff].BaseValue(); }
    float JudgeBuff(eBuff ebuff) const { return Buff(ebuff) - Debuff(ebuff); }
    UnitBase* GetBuff(eBuff ebuff) const { return mDicBuff[ebuff].First(); } // who gave the oldest
    UnitBase* GetDebuff(eBuff ebuff) const { return mDicDebuff[ebuff].First(); }

    bool IsBuffSign(std::string_view sign) const { return mDicBuff.IsSign(sign) || mDicDebuff.IsSign(sign); } // it shows it

    float BuffHealth() const { return JudgeBuff(eBuff::health); }
    float BuffAttack() const { return JudgeBuff(eBuff::attack); }
    float BuffDefense() const { return JudgeBuff(eBuff::defense); }
    float BuffCritical() const { return JudgeBuff(eBuff::critical); }
    float BuffCriticalDamage() const { return JudgeBuff(eBuff::criticaldamage); }
    float BuffAccuracy() const { return JudgeBuff(eBuff::accuracy); }
    float BuffDodge() const { return JudgeBuff(eBuff::dodge); }
    float BuffHaste() const { return JudgeBuff(eBuff::haste); }
    float BuffRecovery() const { return JudgeBuff(eBuff::recovery); }
    float BuffLife_Leech() const { return JudgeBuff(eBuff::life_leech); }
    float BuffPhysical_res() const { return JudgeBuff(eBuff::physical_res); }
    float BuffMagic_res() const { return JudgeBuff(eBuff::magic_res); }
    float BuffAttackPer() const { return Factor(eBuff::attack_per); }
    float BuffRecoveryPer() const { return Factor(eBuff::recovery_per); }
    float BuffHealth_Inc() const { return BaseBuff(eBuff::health_inc); }
    float BuffHealth_Dec() const { return BaseBuff(eBuff::health_dec); }

    // ---- what they do ----

    void BuffUpdate(float deltatime);
    float BuffEffect(eBuff ebuff, float value); // what becomes of a hit, a healing or the time between attacks
    void StartBuffEffect(eBuff ebuff);

protected:
    explicit UnitBaseBuff(eManagerType emanagertype, int index = 0, int pos = 0) : UnitBaseSkillManager(emanagertype, index, pos)
    {
    }

private:
    float Factor(eBuff ebuff) const; // 1 without any
    void UpdateDebuff(eBuff ebuff, float deltatime);
    void UpdateBuff(eBuff ebuff, float deltatime);
    float DrawBuff(eBuff ebuff, float value);

    BuffTable mDicBuff, mDicDebuff;
};
