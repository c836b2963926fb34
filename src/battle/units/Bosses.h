// The bosses of the battle types Boss1 and Boss2. They walk in, and then fight from where they stand with all their skills.
#pragma once

#include "battle/units/UnitBase.h"

class StandingBoss : public UnitBase
{
public:
    void Update(float time) override;
    void FixedUpdate(float time) override;

protected:
    explicit StandingBoss(eUnitType type);

private:
    bool DecideFight(); // true: another pass follows at once
    bool IsBusy();      // with what its state says
};

// Can't be hurt: the heroes only hold out for as long as they can.
class UnitBaseMonsterBoss1 : public StandingBoss
{
public:
    UnitBaseMonsterBoss1() : StandingBoss(eUnitType::Boss1) {}
    void SetHealth(float health) override;
};

class UnitBaseMonsterBoss2 : public StandingBoss
{
public:
    UnitBaseMonsterBoss2() : StandingBoss(eUnitType::Boss2) {}
};
