// The board of today's dispatches.
#pragma once

#include "engine/Engine.h"
#include "base/Log.h"

class PageHeroAdventure : public Component
{
public:
    void ResetDayAdvanture() { NotBuilt("PageHeroAdventure::ResetDayAdvanture"); } // says that a new day has begun, and closes
};
