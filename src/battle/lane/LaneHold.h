// What holds the main lane: while anything is shown that bears one of these, the lane stands still. So nobody has to set it
// going again. In a template: is="PopupReturn, LaneHold".
#pragma once

#include "engine/Engine.h"
#include "engine/Touches.h"
#include "engine/objects/Component.h"

#include <algorithm>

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

// Only a boss waits, so that nobody fights him unseen: every window bears one of these, but for those that go by themselves, and
// each tab that covers the lane. He waits as long as the player is busy there; but who has laid the phone aside wants his heroes
// to fight on.
class BossHold : public Hold<BossHold>
{
public:
    static bool IsAny() { return Hold::IsAny() && Time::RealNow() < std::max(opened_, Touches::Latest()) + UntilHeIsAway; }
    void OnEnabled() override
    {
        Hold::OnEnabled();
        opened_ = Time::RealNow();
    }

private:
    static constexpr double UntilHeIsAway = 60; // seconds
    inline static double opened_ = 0;           // the last one: it may have come by itself
};
