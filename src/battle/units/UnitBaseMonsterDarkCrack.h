// The boss of the raid. He neither moves nor loses health: what he would have lost is the run's damage.
#pragma once

#include "battle/units/UnitBase.h"

class UnitBaseMonsterDarkCrack : public UnitBase
{
public:
    float mDecHealth = 0; // since the start; health that is given back takes nothing from it

    UnitBaseMonsterDarkCrack();
    void SetStart(bool isgamestart) override;
    void SetHealth(float health) override;
};
