// The monsters of the battle types Pass and Attack. They come in crowds, have no slot and no skills, and slide back when they
// are hit, also out of the lane's area.
#pragma once

#include "battle/units/UnitBase.h"

class WalkingMonster : public UnitBase
{
public:
    Vector3 mMoveEndPos; // where one who passes leaves the field

    void SetMoveEndPos(Vector3 moveendpos) { mMoveEndPos = moveendpos; }
    void SetStart(bool isgamestart) override;
    bool FourBack(float deltatime) override { return Slide(deltatime, false); }
    void DamageState(UnitBase* attacker) override;
    void DeadState(UnitBase* killer) override;

protected:
    WalkingMonster(eUnitType type, int pos); // `pos` numbers those of a kind, from 1
    void WalkStraight(float deltatime);
    bool HasWayLeft(); // to `mMovePos`
};

// Walks across the field without fighting. If it gets through, all heroes lose a hundredth of their health.
class UnitBaseMonsterPass : public WalkingMonster
{
public:
    explicit UnitBaseMonsterPass(int pos, eUnitType type = eUnitType::Pass) : WalkingMonster(type, pos) {}

    void SetStart(bool isgamestart) override;
    void Update(float time) override;
    void FixedUpdate(float time) override;
    bool IsMove() override;
    void Move(float deltatime) override { WalkStraight(deltatime); }
    void DamageState(UnitBase* attacker) override;

private:
    bool IsKing() const { return meUnitType == eUnitType::KingPass; }
    void WalkOn(float deltatime);
    void DecideWalk();
};

// Walks in fixed steps as well as in frames, and so twice as fast.
class UnitBaseMonsterKingPass : public UnitBaseMonsterPass
{
public:
    explicit UnitBaseMonsterKingPass(int pos) : UnitBaseMonsterPass(pos, eUnitType::KingPass) {}
};

// Takes a free place on the ring around its target, and fights from there.
class UnitBaseMonsterAttack : public WalkingMonster
{
public:
    explicit UnitBaseMonsterAttack(int pos) : WalkingMonster(eUnitType::Attack, pos) {}

    bool IsMove() override;
    void Move(float deltatime) override;
    Vector3 MovePos(eMovePos&) override;
    using UnitBase::MovePos;
};

// Goes for its target as any enemy does.
class UnitBaseMonsterKingAttack : public WalkingMonster
{
public:
    explicit UnitBaseMonsterKingAttack(int pos) : WalkingMonster(eUnitType::KingAttack, pos) {}
};
