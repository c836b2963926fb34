// The page from which the catacomb is entered.
#pragma once

#include "base/Log.h"
#include "engine/Engine.h"

class PageCatacomb : public Component
{
public:
    void ResetDayCatacomb() { NotBuilt("PageCatacomb::ResetDayCatacomb"); } // says that a new day has begun, and closes
};
