/*
 * Hands the call's own name to NotBuilt and does nothing else.
 */
#include "merge/mergemanager.h"

void MergeManager::FlagAutoSet() { NotBuilt("MergeManager::FlagAutoSet"); }
