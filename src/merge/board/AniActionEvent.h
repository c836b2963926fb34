// Sits on the animation of a reveal, which calls it at its key moments.
#pragma once

#include "engine/objects/Component.h"

class Animator;
class Button;

class AniActionEvent : public Component
{
public:
    Ref<Animator> playAnimator_;
    Ref<Button> skipButton_;
    bool btnSMergeClickFlag_ = false;  // the closed card waits for the tap
    bool btnAddCardClickFlag_ = false; // the hero waits for the tap

    void SetActionEvent(std::function<void()> opened) { specialCardAction_ = std::move(opened); }
    void SetSkipButton(std::function<void()> skip);
    void SetSkipButtonDisable();

    // ---- for the clips ----

    void OnClickSMergeClick() { btnSMergeClickFlag_ = true; }
    void OnClickAddSpecialCard() { btnAddCardClickFlag_ = true; }
    void ActionAddSpecialCard();
    void ThisObjectDisable(); // it is over, and the board is uncovered
    void ObjectDisable() { ThisObjectDisable(); }
    void DisableAniamtor();

    void OnEnabled() override { btnSMergeClickFlag_ = btnAddCardClickFlag_ = false; }
    FIELDS(playAnimator_, skipButton_)
    CALLS(OnClickSMergeClick, OnClickAddSpecialCard, ActionAddSpecialCard, ThisObjectDisable, ObjectDisable, DisableAniamtor)

private:
    std::function<void()> specialCardAction_;
};
