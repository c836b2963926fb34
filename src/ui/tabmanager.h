// The tabs of the main screen.
#pragma once

#include "foundation/scene/instance.h"

class TabManager : public GInstance<TabManager>
{
public:
    void ResetMergeCardItem(); // the cards show their heroes alive again
};
