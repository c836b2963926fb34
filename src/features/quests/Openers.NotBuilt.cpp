// Openers whose screens are still to come: quests.
#include "ui/popups/PopupManager.h"

void PopupManager::ShowPopupAttendance(bool, Answer) { NotBuilt("PopupManager::ShowPopupAttendance"); }
