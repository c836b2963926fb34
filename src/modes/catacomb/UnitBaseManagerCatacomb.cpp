/*
 * Feeds the lane with catacomb waves and drops coins for each unit cleared, after the base
 * clearing.
 */
#include "modes/catacomb/UnitBaseManagerCatacomb.h"

#include "state/UnitBaseData.h"

COMPONENTS(UnitBaseManagerCatacomb)

void UnitBaseManagerCatacomb::MakeWave() { UnitBaseData::Instance().MakeWaveCatacomb(); }

void UnitBaseManagerCatacomb::DeadHeroDamageClear(UnitBase* unit)
{
    Lane::DeadHeroDamageClear(unit);
    if (unit) DropCoins(*unit);
}
