#include "merge/MergeManager.h"

void MergeManager::FlagAutoSet() { NotBuilt("MergeManager::FlagAutoSet"); }
void MergeManager::EmptySlotAutoMakeCard() { NotBuilt("MergeManager::EmptySlotAutoMakeCard"); }
