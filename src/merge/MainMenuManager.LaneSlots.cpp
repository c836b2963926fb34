// The five slots that show the heroes of the lane.
#include "ui/main/MainMenuManager.h"

void MainMenuManager::MakeLaneSlots() { NotBuilt("MainMenuManager::MakeLaneSlots"); }
void MainMenuManager::ResetLaneSlots(bool) { NotBuilt("MainMenuManager::ResetLaneSlots"); }
void MainMenuManager::SpecialSlotInfoUpdate(const Card&) { NotBuilt("MainMenuManager::SpecialSlotInfoUpdate"); }
void MainMenuManager::SpecialSlotEffectHide(bool) { NotBuilt("MainMenuManager::SpecialSlotEffectHide"); }
