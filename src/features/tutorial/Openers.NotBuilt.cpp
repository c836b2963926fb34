// Openers whose screens are still to come: guides.
#include "ui/popups/PopupManager.h"

void PopupManager::ShowPopupGameGuideInfo(const std::string&, Answer) { NotBuilt("PopupManager::ShowPopupGameGuideInfo"); }
void PopupManager::ShowGuideNotice(const std::string&, const std::string&, Answer) { NotBuilt("PopupManager::ShowGuideNotice"); }
