// The main screen: currencies, menu and the lane's slots.
#pragma once

#include "foundation/scene/instance.h"

#include <memory>

class CardCreateInformation;

class MainMenuManager : public GInstance<MainMenuManager>
{
public:
    void ResetMoney() { NotBuilt("MainMenuManager::ResetMoney"); } // shows gold and diamonds as they are now
    void SpecialSlotInfoUpdate(const std::shared_ptr<CardCreateInformation>&) { NotBuilt("MainMenuManager::SpecialSlotInfoUpdate"); } // the card's slot
};
