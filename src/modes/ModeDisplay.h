// What the screens over both fights have: a clock that ticks in its last ten seconds, and the pause.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Text.h"
#include "modes/USE_DECK.h"
#include "ui/RectTransformBehaviour.h"

class ModeDisplay : public RectTransformBehaviour
{
public:
    Ref<Text> timerText_;
    Ref<Animator> clock_;
    Ref<SceneObject> sheet_; // what the fight has done and won so far, until its result tells that

    void Reset() override;         // a fight begins
    virtual void RewardUpdate() {} // the run has won something
    void OnClickPauseButton();

    FIELDS_OF(RectTransformBehaviour, timerText_, clock_, sheet_)
    CALLS_OF(RectTransformBehaviour, OnClickPauseButton)

protected:
    explicit ModeDisplay(USE_DECK use) : use_(use) {}

    void ShowTime(float seconds);
    virtual std::string TimeText(int seconds) const = 0;

private:
    USE_DECK use_;
    int shownSeconds_ = -1;
};
