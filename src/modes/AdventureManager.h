// Leads from the main lane into catacomb and raid, and back.
#pragma once

#include "foundation/scene/Instance.h"

class AdventureManager : public GInstance<AdventureManager>
{
public:
    void SetBackAdventure() { NotBuilt("AdventureManager::SetBackAdventure"); }
};
