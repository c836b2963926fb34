#include "merge/Refusal.h"

#include "ui/popups/PopupManager.h"

void ShowRefusal(Refusal reason) { PopupManager::Instance().ShowPopupMessage({}, int(reason), 0.5f); }
