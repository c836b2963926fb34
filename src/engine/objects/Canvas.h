// The rectangle on which the interface stands: it covers the whole screen, in units of the design size. Below it the world
// position of an object is its pixel on the screen, counted from the lower left corner.
#pragma once

#include "engine/objects/SceneObject.h"

class Canvas : public Component
{
public:
    void OnAdded() override;
    static void OnScreenResized();
};
