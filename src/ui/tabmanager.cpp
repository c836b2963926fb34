/*
 * Each method passes its own name to NotBuilt, and the two questions then answer false.
 */
#include "ui/tabmanager.h"

void TabManager::ResetMergeCardItem() { NotBuilt("TabManager::ResetMergeCardItem"); }

bool TabManager::IsActiveMerge() const
{
    NotBuilt("TabManager::IsActiveMerge");
    return false;
}

bool TabManager::IsShowUIEffect() const
{
    NotBuilt("TabManager::IsShowUIEffect");
    return false;
}
