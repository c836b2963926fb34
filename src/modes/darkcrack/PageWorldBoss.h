// The lobby of the raid, with its ranking.
#pragma once

#include "engine/Engine.h"
#include "base/Log.h"

class PageWorldBoss : public Component
{
public:
    void ResetDayWorldBoss() { NotBuilt("PageWorldBoss::ResetDayWorldBoss"); } // says that a new day has begun, and closes
};
