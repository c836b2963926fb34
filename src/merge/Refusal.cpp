#include "merge/Refusal.h"

#include "ui/popups/PopupManager.h"

void ShowRefusal(Refusal reason, float seconds) { PopupManager::Instance().ShowPopupMessage({}, int(reason), seconds); }
