// The page from which the catacomb is entered.
#pragma once

#include "engine/Engine.h"
#include "base/Log.h"

class PageCatacomb : public Component
{
public:
    void ResetDayCatacomb() { NotBuilt("PageCatacomb::ResetDayCatacomb"); } // says that a new day has begun, and closes
};
