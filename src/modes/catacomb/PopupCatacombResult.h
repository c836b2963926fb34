// After a run of the catacomb: how many fell, and what the server has granted for them.
#pragma once

#include "features/rewards/PopupReward.h"
#include "modes/catacomb/CatacombKills.h"

class PopupCatacombResult : public PopupReward
{
public:
    Ref<CatacombKills> kills_;
    Ref<SceneObject> nothingWon_;

    void Reset() override;
    FIELDS_OF(PopupReward, kills_, nothingWon_)
};
