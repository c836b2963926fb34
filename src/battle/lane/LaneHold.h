// Holds the main lane: while anything is shown that bears one of these, the lane stands still. So nobody has to set it going
// again. In a template: is="PopupReturn, LaneHold".
#pragma once

#include "engine/objects/Component.h"

class LaneHold : public Component
{
public:
    static bool IsAny() { return shown_ > 0; }
    void OnEnabled() override { shown_++; }
    void OnDisabled() override { shown_--; }

private:
    inline static int shown_ = 0;
};
