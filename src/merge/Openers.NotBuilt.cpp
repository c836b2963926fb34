// Openers whose screens are still to come: the board.
#include "ui/popups/PopupManager.h"

void PopupManager::ShowPopup1010SMerge(Answer) { NotBuilt("PopupManager::ShowPopup1010SMerge"); }
