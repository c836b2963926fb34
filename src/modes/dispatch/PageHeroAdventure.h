// The board of today's dispatches.
#pragma once

#include "base/Log.h"
#include "engine/Engine.h"

class PageHeroAdventure : public Component
{
public:
    void ResetDayAdvanture() { NotBuilt("PageHeroAdventure::ResetDayAdvanture"); } // says that a new day has begun, and closes
};
