// What a touch leaves anywhere on the screen: marks that follow the finger, a click, and the time of the last touch, for which
// the screen saver and the board's automatic moves wait. A touch beside an open menu folds it.
#pragma once

#include "engine/animation/Animator.h"
#include "ui/RectTransformBehaviour.h"

#include <functional>
#include <string>

class TouchEffect : public RectTransformBehaviour
{
public:
    static constexpr float TOUCHTIME = 0.5f; // seconds of a mark's life

    std::string mTemplates; // path of the mark

    // Further markers that a scene may have; they begin hidden.
    Ref<SceneObject> mTouchObj, mTouchMove, mTrailMove;
    Ref<Animator> mAniTouch;
    bool PlayAnimator(Vector2 position, std::function<void()> action); // its last clip, there; false without that marker
    void DisableEffect() { GUtil::TrySetActive(mTouchObj, false); }

    void OnFirstFrame() override;
    void OnFrame() override;
    FIELDS_OF(RectTransformBehaviour, mTemplates, mTouchObj, mTouchMove, mTrailMove, mAniTouch)

private:
    void Begin(Vector2 place);
    void Move(Vector2 place);
    void Mark(Vector2 place);

    Ref<SceneObject> markTemplate_;
    Vector2 mMouseposition;
    double mPrevTime = 0; // of the last mark
};
