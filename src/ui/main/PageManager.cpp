#include "ui/main/PageManager.h"

COMPONENTS(PageManager)

void PageManager::ShowPageCatacom() { NotBuilt("PageManager::ShowPageCatacom"); }
