/*
 * Picks the message for each reason that stops the start, and ties Engine::Quit to its closing.
 * The shipped texts are loaded first where the start may fail before the tables are there.
 */
#include "startup/StartFailures.h"

#include "engine/Engine.h"
#include "engine/system/Network.h"
#include "features/news/PopupInspection.h"
#include "net/Screens.h"
#include "net/WebErrCode.h"
#include "startup/NativeFunctionHelper.h"
#include "startup/tables/JsonConfigMgr.h"

namespace
{
constexpr int TextOffline = 700072, TextOldVersion = 700079, TextNoStart = 700081;
constexpr char ErrorDecipher[] = "decrypt";

void ShowAndQuit(int text) { Screens::ShowMessage({.text = text}, Engine::Quit); }
}

void StartFailures::ShowConfiguration(const std::string& error)
{
    JsonConfigMgr& config = JsonConfigMgr::Instance();
    config.LocalLoadResouceAll();
    // The popup's answer is ignored: closing it ends the game either way. An old version opens the
    // market first, since nothing runs after Quit. An unknown error falls through to TextNoStart.
    if (error == WebErrCode::ERR_INSPECT)
        PopupInspection::ShowPopupInspection(false, config.StartInspect(), config.EndInspect(), [](bool) { Engine::Quit(); });
    else if (error == WebErrCode::ERR_VERSION)
        Screens::ShowMessage({.text = TextOldVersion}, [] {
            JsonConfigMgr::Instance().OpenMarket();
            Engine::Quit();
        });
    else ShowAndQuit(error == WebErrCode::ERR_DISCONNECT ? TextOffline : TextNoStart);
    // Closed last, because StartInspect and EndInspect are read from the configuration above.
    if (error != ErrorDecipher) config.CloseConfig();
}

bool StartFailures::ShowIfOffline()
{
    if (Network::IsReachable()) return false;
    JsonConfigMgr::Instance().LocalLoadResouceAll();
    ShowAndQuit(TextOffline);
    return true;
}

void StartFailures::ShowBrokenTable(const std::string& table)
{
    // With the string table broken, a text number may find no text, so the device's own popup
    // shows fixed words.
    if (table != "string_table") return ShowAndQuit(TextNoStart);
    NativeFunctionHelper::sharedInstance().ShowPopup("Brindlemoor", "The game data could not be read.", Engine::Quit);
}
