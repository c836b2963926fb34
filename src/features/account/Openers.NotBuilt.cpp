// Openers whose screens are still to come: the account.
#include "ui/popups/PopupManager.h"

void PopupManager::ShowPopupProfile(Answer) { NotBuilt("PopupManager::ShowPopupProfile"); }
