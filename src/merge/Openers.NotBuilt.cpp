// Openers whose screens are still to come: the board.
#include "ui/popups/PopupManager.h"

void PopupManager::ShowPopupPresent(Closed) { NotBuilt("PopupManager::ShowPopupPresent"); }
void PopupManager::ShowPopupPresent(const Card&, Answer) { NotBuilt("PopupManager::ShowPopupPresent"); }
void PopupManager::ShowPopup1010SMerge(Answer) { NotBuilt("PopupManager::ShowPopup1010SMerge"); }
