// Leads new players step by step.
#pragma once

#include "foundation/scene/instance.h"

enum class TutorialID;

class TutorialManager : public GInstance<TutorialManager>
{
public:
    void Hold() { NotBuilt("TutorialManager::Hold"); } // nothing is explained until the restart
    void Restart() { NotBuilt("TutorialManager::Restart"); }
    int GetCurrentID() const { return -1; } // -1: none runs

    // How far the player has come, with or without tutorials on the screen. `currentInvolve`: the one he is in counts too.
    static bool IsPassed(TutorialID checkID, bool currentInvolve);
};
