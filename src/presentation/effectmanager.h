// Effects on the battlefield.
#pragma once

#include "foundation/scene/instance.h"

// Its one method passes its own name to NotBuilt.
class EffectManager : public GInstance<EffectManager>
{
public:
    void ClearSkillEffect() { NotBuilt("EffectManager::ClearSkillEffect"); }
};
