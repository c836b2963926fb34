// The root of the main scene: moves the player's clocks and answers the back key.
#pragma once

#include "engine/objects/Component.h"

class Battle : public Component
{
public:
    void OnFirstFrame() override;
    void OnFixedStep() override;
    void OnFrame() override;
};
