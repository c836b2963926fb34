#include "merge/Refusal.h"

#include "ui/popups/PopupManager.h"

void ShowRefusal(Refusal reason) { PopupManager::Instance().Remark(int(reason)); }
