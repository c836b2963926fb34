// The lobby of the raid, with its ranking.
#pragma once

#include "engine/engine.h"
#include "base/log.h"

class PageWorldBoss : public Component
{
public:
    void ResetDayWorldBoss() { NotBuilt("PageWorldBoss::ResetDayWorldBoss"); } // says that a new day has begun, and closes
};
