// The main lane: it lets heroes and enemies fight.
#pragma once

#include "foundation/scene/instance.h"

class UnitBaseManager : public GSingleton<UnitBaseManager>
{
public:
    void ResetZOrnaHeroData(); // all heroes stand again with full health
};
