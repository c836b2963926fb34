/*
 * Passes what the protocol wants shown or read on to the managers of the interface, or to standIn
 * where its functions are set. A message holds the tutorial before it opens and releases it when
 * it is closed, just ahead of the caller's own call-back.
 */
#include "net/Screens.h"

#include "features/tutorial/TutorialManager.h"
#include "net/NetworkDongle.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

void Screens::ShowMessage(const Message& message, const std::function<void()>& closed)
{
    HoldTutorial(true);
    const auto goOn = [closed] {
        HoldTutorial(false);
        if (closed) closed();
    };
    if (standIn.answer) return standIn.answer(message, goOn);
    PopupManager::Instance().ShowPopupNotify(message.kind, message.text, message.values, message.added, [goOn](bool) { goOn(); });
}

void Screens::ShowWaiting(bool isWaiting)
{
    if (NetworkDongle::_isCreated()) NetworkDongle::Instance().SetNetworkState(isWaiting);
}

void Screens::ShowMoney()
{
    if (MainMenuManager::_isCreated()) MainMenuManager::Instance().ResetMoney();
}

void Screens::HoldTutorial(bool isHeld)
{
    if (!TutorialManager::_isCreated()) return;
    if (isHeld) TutorialManager::Instance().Hold();
    else TutorialManager::Instance().Restart();
}

std::string Screens::Board()
{
    if (standIn.board) return standIn.board();
    return TabManager::_isCreated() ? TabManager::Instance().MakeStringNormalCardSlot() : "";
}
