// One special hero: his values and skills, and the ways to make him stronger.
#pragma once

#include "base/Log.h"
#include "ui/PopupBehaviour.h"

class PopupHeroDetail : public PopupBehaviour
{
public:
    void ResetData() { NotBuilt("PopupHeroDetail::ResetData"); } // draws the hero anew, on the tab that is open
};
