// Leads from the main lane into catacomb and raid, and back.
#pragma once

#include "foundation/scene/Instance.h"

class AdventureManager : public GInstance<AdventureManager>
{
public:
    bool BackButton()
    {
        NotBuilt("AdventureManager::BackButton");
        return false;
    } // true: it has left the deck screen, or paused a fight
    void SetBackAdventure() { NotBuilt("AdventureManager::SetBackAdventure"); }
};
