// What the pages of dispatches, catacomb and raid share: all that they show holds for one day.
#pragma once

#include "ui/PageBehaviour.h"

class ModePage : public PageBehaviour
{
protected:
    // Says that a new day has begun, and then closes. So do those of its `popups` that are open, which offer yesterday's things.
    void CloseForNewDay(std::vector<std::string> popups);
};
