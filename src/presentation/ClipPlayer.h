// A clip of an animator that something waits for: the title that arrives, a cover that closes, the opening story.
#pragma once

#include "engine/animation/Animator.h"

#include <functional>
#include <string_view>

enum class Played
{
    Yes,
    NotActive, // it has the clip, but something above it is off
    NoClip,
    NoAnimator,
};

// Plays this clip from its start, "" being the one that the animator begins with. After the clip's length `done` runs, unless
// `waiting` is deactivated before. In all cases but Yes nobody is called.
Played PlayClip(Component& waiting, const Ref<Animator>& animator, std::string_view clip, std::function<void()> done = {});
