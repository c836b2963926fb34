#include "modes/darkcrack/UnitBaseManagerDarkCrack.h"

#include "battle/UnitBaseData.h"

COMPONENTS(UnitBaseManagerDarkCrack)

float UnitBaseManagerDarkCrack::FightSpeed() const { return UnitBaseData::Instance().mZOrnaDarkCrackMgr.mSpeed; }
void UnitBaseManagerDarkCrack::MakeWave() { UnitBaseData::Instance().MakeWaveDarkCrack(); }
void UnitBaseManagerDarkCrack::ResetStart() { NotBuilt("UnitBaseManagerDarkCrack::ResetStart"); }

bool UnitBaseManagerDarkCrack::JudgeSide(int, bool)
{
    NotBuilt("UnitBaseManagerDarkCrack::JudgeSide");
    return false;
}
