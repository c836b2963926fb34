/*
 * Turns every loss of health into a running total and reports that total to the lane manager.
 */
#include "battle/units/UnitBaseMonsterDarkCrack.h"

#include "battle/lane/UnitBaseManager.h"

#include <algorithm>

UnitBaseMonsterDarkCrack::UnitBaseMonsterDarkCrack() : UnitBase(eManagerType::darkcrack, -1, -1)
{
    meUnitType = eUnitType::DarkCrack;
    mIsNonMove = true;
}

void UnitBaseMonsterDarkCrack::SetStart(bool isgamestart)
{
    UnitBase::SetStart(isgamestart);
    mIsNonMove = true;
    mDecHealth = 0;
}

void UnitBaseMonsterDarkCrack::SetHealth(float health)
{
    // From 1000, a call with 940 adds 60, one with 1100 adds nothing.
    mDecHealth += std::max(0.0f, mHealth - health);
    mHealth = MAXHEALTH();
    OnUIReset();
    UnitBaseManager::Instance().NextWaveZOrnaDarkCrack(mDecHealth);
}
