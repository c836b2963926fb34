// What happens on the board beside merging: combos, fever, gift boxes and gift cards.
#pragma once

#include "foundation/scene/Instance.h"

#include <cstdint>

class EventManager : public GInstance<EventManager>
{
public:
    bool isOpenReview = false; // the player is to be asked how he likes the game
    int32_t mSelectItem = 0;   // what the gift box on the way holds: a place in the rules' list
    void SetEventCardSlot(int) { NotBuilt("EventManager::SetEventCardSlot"); }  // the hero whose card was in the gift
    void ClearEventCardSlot() { NotBuilt("EventManager::ClearEventCardSlot"); } // that gift is over
    void ResetEventManager() { NotBuilt("EventManager::ResetEventManager"); }
    void CloseRandomMove(int, int64_t)
    {
        NotBuilt("EventManager::CloseRandomMove");
    } // the box closes, and this item flies out of it
};
