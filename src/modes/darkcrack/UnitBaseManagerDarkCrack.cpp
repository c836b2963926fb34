/*
 * Leaves the making of the raid's wave to UnitBaseData.
 */
#include "modes/darkcrack/UnitBaseManagerDarkCrack.h"

#include "state/UnitBaseData.h"

COMPONENTS(UnitBaseManagerDarkCrack)

void UnitBaseManagerDarkCrack::MakeWave() { UnitBaseData::Instance().MakeWaveDarkCrack(); }
