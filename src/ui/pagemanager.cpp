/*
 * Supplies the PageManager component and its ShowPageCatacom, which calls NotBuilt.
 */
#include "ui/pagemanager.h"

COMPONENTS(PageManager)

void PageManager::ShowPageCatacom() { NotBuilt("PageManager::ShowPageCatacom"); }
