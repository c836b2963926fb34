#include "modes/darkcrack/UnitBaseManagerDarkCrack.h"

#include "battle/UnitBaseData.h"

COMPONENTS(UnitBaseManagerDarkCrack)

void UnitBaseManagerDarkCrack::MakeWave() { UnitBaseData::Instance().MakeWaveDarkCrack(); }
