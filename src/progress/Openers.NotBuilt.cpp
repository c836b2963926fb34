// Openers whose screens are still to come: stages.
#include "ui/main/PageManager.h"
#include "ui/popups/PopupManager.h"

// Reports a call to an opener by handing its qualified name to NotBuilt; the arguments are unnamed
// and dropped, so a Closed or Answer callback passed here is never called.
void PopupManager::ShowPopupReturn(Closed) { NotBuilt("PopupManager::ShowPopupReturn"); }
void PopupManager::ShowPopupImmediate(Closed) { NotBuilt("PopupManager::ShowPopupImmediate"); }
void PopupManager::ShowPopupStage(eTribeType, Answer) { NotBuilt("PopupManager::ShowPopupStage"); }
void PopupManager::ShowPopupOfflineReward(const std::shared_ptr<OfflineTimeReward>&, Answer)
{
    NotBuilt("PopupManager::ShowPopupOfflineReward");
}
void PageManager::ShowPageStageSelect(Answer) { NotBuilt("PageManager::ShowPageStageSelect"); }
