#include "modes/catacomb/UnitBaseManagerCatacomb.h"

#include "battle/UnitBaseData.h"

COMPONENTS(UnitBaseManagerCatacomb)

float UnitBaseManagerCatacomb::FightSpeed() const { return UnitBaseData::Instance().mZOrnaCatacombMgr.mSpeed; }
void UnitBaseManagerCatacomb::MakeWave() { UnitBaseData::Instance().MakeWaveCatacomb(); }
void UnitBaseManagerCatacomb::ResetStart() { NotBuilt("UnitBaseManagerCatacomb::ResetStart"); }

bool UnitBaseManagerCatacomb::JudgeSide(int, bool)
{
    NotBuilt("UnitBaseManagerCatacomb::JudgeSide");
    return false;
}
