// The page from which the catacomb is entered.
#pragma once

#include "base/Log.h"
#include "ui/PageBehaviour.h"

class PageCatacomb : public PageBehaviour
{
public:
    void Reset() override { NotBuilt("PageCatacomb::Reset"); }
    void ResetDayCatacomb() { NotBuilt("PageCatacomb::ResetDayCatacomb"); } // says that a new day has begun, and closes
};
