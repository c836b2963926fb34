// The marks on buttons behind which something waits.
#pragma once

#include "foundation/scene/Instance.h"

class CheckPointManager : public GInstance<CheckPointManager>
{
public:
    void ResetCheckPoint() { NotBuilt("CheckPointManager::ResetCheckPoint"); } // none is shown
};
