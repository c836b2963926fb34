#include "ui/main/TabManager.h"

void TabManager::ResetMergeCardItem() { NotBuilt("TabManager::ResetMergeCardItem"); }
void TabManager::ClickTab(int) { NotBuilt("TabManager::ClickTab"); }
void TabManager::Tab_Shop(int) { NotBuilt("TabManager::Tab_Shop"); }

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
