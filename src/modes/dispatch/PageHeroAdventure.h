// The board of today's dispatches.
#pragma once

#include "base/Log.h"
#include "ui/PageBehaviour.h"

class PageHeroAdventure : public PageBehaviour
{
public:
    void Reset() override { NotBuilt("PageHeroAdventure::Reset"); }
    void ResetDayAdvanture() { NotBuilt("PageHeroAdventure::ResetDayAdvanture"); } // says that a new day has begun, and closes
};
