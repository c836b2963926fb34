// The lobby of the raid, with its ranking.
#pragma once

#include "base/Log.h"
#include "engine/Engine.h"

class PageWorldBoss : public Component
{
public:
    void ResetDayWorldBoss() { NotBuilt("PageWorldBoss::ResetDayWorldBoss"); } // says that a new day has begun, and closes
};
