// The tabs of the main screen.
#pragma once

#include "foundation/scene/instance.h"

class TabManager : public GInstance<TabManager>
{
public:
    void ResetMergeCardItem(); // the cards show their heroes alive again
    bool IsActiveMerge() const; // the board is shown
    bool IsShowUIEffect() const; // a card is being revealed on it
};
