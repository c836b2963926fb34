// Icons of rewards that fly to where they are counted.
#pragma once

#include "foundation/scene/instance.h"

class DirectionManager : public GInstance<DirectionManager>
{
public:
    void ClearMove() { NotBuilt("DirectionManager::ClearMove"); } // none flies on
    void ClearMoveIcon() { NotBuilt("DirectionManager::ClearMoveIcon"); } // none waits
};
