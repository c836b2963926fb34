#include "battle/unitbasemanager.h"

void UnitBaseManager::ResetZOrnaHeroData() { NotBuilt("UnitBaseManager::ResetZOrnaHeroData"); }
