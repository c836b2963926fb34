#include "merge/Refusal.h"

#include "battle/screen/BattleUIManager.h"
#include "features/tutorial/TutorialManager.h"
#include "ui/popups/PopupManager.h"

// On the main screen it lies neither over the advice after a lost stage nor over the owl's words; elsewhere in the middle.
void ShowRefusal(Refusal reason)
{
    constexpr float UnderAdvice = 856, AboveOwl = 1090; // from the lower edge
    PopupManager& popups = PopupManager::Instance();
    Vector2 place;
    if (TutorialManager::IsEmptyWindow())
        place.y = (BattleUIManager::Instance().IsPopupAlarm() ? UnderAdvice : AboveOwl) - popups.GetCanvasSize().y / 2;
    popups.ShowPopupMessage(place, int(reason), 0.5f);
}
