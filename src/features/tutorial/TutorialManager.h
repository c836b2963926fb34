// Leads new players step by step.
#pragma once

#include "foundation/scene/Instance.h"

enum class TutorialID;

class TutorialManager : public GInstance<TutorialManager>
{
public:
    void Hold() { Owner()->SetActive(false); } // nothing is explained until the restart
    void Restart() { Owner()->SetActive(true); }
    int GetCurrentID() const { return -1; } // -1: none runs

    // How far the player has come, with or without tutorials on the screen. `currentInvolve`: the one he is in counts too.
    static bool IsPassed(TutorialID checkID, bool currentInvolve);
    static bool CanOpenShop();

    enum class MessageID
    {
        OpenWindow,
        CloseWindow
    };
    void ToMessage(MessageID, std::string_view path) { (void)path; } // hears which windows open; nothing depends on it
};
