// Openers whose screens are still to come: dispatches, catacomb and raid.
#include "ui/popups/PopupManager.h"

void PopupManager::ShowPopupAdventureDispatch(const std::shared_ptr<ExplorationTable>&, Answer)
{
    NotBuilt("PopupManager::ShowPopupAdventureDispatch");
}
