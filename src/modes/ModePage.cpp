/*
 * Tells the player of the new day first; page and popups close when the notice is answered,
 * whatever the answer is.
 */
#include "modes/ModePage.h"

#include "ui/popups/PopupManager.h"

void ModePage::CloseForNewDay(std::vector<std::string> popups)
{
    constexpr int TextNewDay = 700044;
    PopupManager::Instance().ShowPopupNotice1(PopupNotice::Confirm, TextNewDay, WhileAlive(this, [this, popups](bool) {
        Close();
        for (const std::string& popup : popups) PopupManager::Instance().DelCanvasPopup(std::string_view(popup));
    }));
}
