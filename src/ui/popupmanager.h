// The popups over everything else.
#pragma once

#include "foundation/scene/instance.h"

class PopupManager : public GInstance<PopupManager>
{
public:
    bool IsShowStackPopup() const
    {
        NotBuilt("PopupManager::IsShowStackPopup");
        return false;
    }
};
