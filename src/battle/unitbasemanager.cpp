/*
 * Both methods here do nothing but call NotBuilt with their own name.
 */
#include "battle/unitbasemanager.h"

void UnitBaseManager::ResetZOrnaHeroData() { NotBuilt("UnitBaseManager::ResetZOrnaHeroData"); }
void UnitBaseManager::ChangeZOrnaHeroData(int, const std::shared_ptr<CardCreateInformation>&) { NotBuilt("UnitBaseManager::ChangeZOrnaHeroData"); }
