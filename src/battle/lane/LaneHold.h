// What holds the main lane: while anything is shown that bears one of these, the lane stands still. So nobody has to set it
// going again. In a template: is="PopupReturn, LaneHold".
#pragma once

#include "engine/objects/Component.h"

template<class Kind> class Hold : public Component
{
public:
    static bool IsAny() { return shown_ > 0; }
    void OnEnabled() override { shown_++; }
    void OnDisabled() override { shown_--; }

private:
    inline static int shown_ = 0;
};

class LaneHold : public Hold<LaneHold>
{
};

// Only a boss waits: every window bears one of these for a while.
class BossHold : public Hold<BossHold>
{
};
