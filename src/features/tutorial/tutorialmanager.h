// Leads new players step by step.
#pragma once

#include "foundation/scene/instance.h"

enum class TutorialID;

class TutorialManager : public GInstance<TutorialManager>
{
public:
    // How far the player has come, with or without tutorials on the screen. `currentInvolve`: the one he is in counts too.
    static bool IsPassed(TutorialID checkID, bool currentInvolve);
};
