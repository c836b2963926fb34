// The opening story, shown once on each device: the lane stands still, the tutorial waits and the story has its own music.
#pragma once

#include "engine/animation/Animator.h"

#include <functional>

class Opening : public Component
{
public:
    using Action = std::function<void()>;
    Ref<Animator> mAnimator;

    void Show(Action action); // `action` runs when it has gone, by itself or by Hide
    void Hide(Action action); // removes it
    bool PlayAnimator(Action action);

    void OnFirstFrame() override;
    FIELDS(mAnimator)

private:
    bool mIsPlayAni = false;
};
