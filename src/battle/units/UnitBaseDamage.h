// One hit on its way to one target: a blow that lands after a delay, or a projectile that follows its target and never misses.
// The attacker's lane keeps it and moves it in every frame.
#pragma once

#include "battle/units/UnitTypes.h"

class UnitBaseDamage
{
public:
    float mArouseTime;       // seconds before it sets out
    float mAttackPerSec = 0; // speed of a projectile
    float mAttackDelay;      // seconds that any other hit takes from then on
    eDamageType meDamageType;
    eAttackType meAttackType; // `Long` flies
    Ref<UnitBase> mUnitBase, mUnitBaseTarget;
    Vector3 mPosition;
    float mRadius = 0.01f;
    float mAttackRange = 0; // of a blast
    float mDamage;          // 0: worked out from the attacker when it lands
    bool mIsDodge_Immunity;

    UnitBaseDamage(eDamageType edamagetype, float arousetime, float delaytime, UnitBase* attacker, eAttackType eattacktype,
        UnitBase* target, float damage, bool isdodge_immunity);

    // It pushes its target by `movepos`, or lets it slide by `movepospass` where the battle has slides.
    void SetMovePos(eBackWardType ebackwardtype, Vector3 positioneffect, float movepos, float movepospass);
    void SetBombRange(float range) { mAttackRange = range; }

    // True when it is done. What it sets off when it lands may add hits to the list that holds it: it reads nothing of itself
    // from then on, so that list may move.
    bool Update(float deltatime);
    void SetDamage(UnitBase* target) const; // lands

    void RemoveTarget(const UnitBase* unitbase);
    void RemoveAttack(const UnitBase* unitbase); // a blow comes to nothing; a projectile flies on
    bool IsTarget() const { return bool(mUnitBaseTarget); }
    bool IsAttack() const { return bool(mUnitBase); }
    UnitBase* GetTarget() const;
    eTargetRange GetDamage() const; // whom its attacker hits
    bool IsClashPosition(const UnitBase* unitbase) const;

private:
    struct KnockBack
    {
        eBackWardType type = eBackWardType::none;
        Vector3 from;
        float push = 0, slide = 0;
    };

    bool Fly(float deltatime, Vector3 target); // true when it is there

    float mUpdateArouseTime = 0, mUpdateAttackDelay = 0;
    KnockBack knockBack_;
};
