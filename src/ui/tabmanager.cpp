#include "ui/tabmanager.h"

void TabManager::ResetMergeCardItem() { NotBuilt("TabManager::ResetMergeCardItem"); }
