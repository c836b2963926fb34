// Presents a feature that has just opened: its button shows in the middle of the screen and then flies to its place.
#pragma once

#include "engine/animation/Animator.h"
#include "ui/RectTransformBehaviour.h"

class UnlockBtns : public RectTransformBehaviour
{
public:
    enum eUnlockBtn
    {
        none,
        returnstage,
        autocharge,
        immediatly,
        herotaming,
        battlespeed,
        autoplay,
        max
    };
    using Action = std::function<void()>;

    bool Unlock(eUnlockBtn eunlock, Action action); // false: there is nothing to present, and `action` doesn't run
    void HideAll();
    Routine CheckAnimationState(float movetime, int array, Vector3 pos, Action action); // waits `movetime`, then flies as long

    std::vector<Ref<Animator>> mArrAniUnlock;   // one for each feature, from `returnstage` on
    std::vector<Ref<SceneObject>> mArrRTTarget; // the real buttons, in the same order
    Ref<SceneObject> mRTTarget;                 // where they all fly while the side menu is folded
    FIELDS_OF(RectTransformBehaviour, mArrAniUnlock, mArrRTTarget, mRTTarget)

protected:
    void OnFirstUse() override { HideAll(); }

private:
    void Fly(int array, Vector3 pos, float seconds, Action action);
};
