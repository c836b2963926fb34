// Leads from the main lane into catacomb and raid, and back.
#pragma once

#include "foundation/scene/Instance.h"

#include <memory>

class CardCreateInformation;

class AdventureManager : public GInstance<AdventureManager>
{
public:
    bool BackButton()
    {
        NotBuilt("AdventureManager::BackButton");
        return false;
    } // true: it has left the deck screen, or paused a fight
    void SetDeckSetting(int, const std::shared_ptr<CardCreateInformation>&) { NotBuilt("AdventureManager::SetDeckSetting"); }
    void RemoveDeckSetting(const std::shared_ptr<CardCreateInformation>&) { NotBuilt("AdventureManager::RemoveDeckSetting"); }
    void SetBackAdventure() { NotBuilt("AdventureManager::SetBackAdventure"); }
};
