/*
 * Reveals elements by setting their scale to 0 on the chosen axes and growing it back to 1, one
 * step at a time. Both components use ShowSteps::Play for a single step and differ in how the next
 * one follows: three fixed steps are chained through their end actions, a list is walked by a
 * routine that waits for bPlay to clear. Hide prepares the elements beforehand.
 */
#include "ui/widgets/ShowRectTransform.h"

#include "engine/animation/Tween.h"

#include <algorithm>

COMPONENTS(ShowRectTransform, ShowRectTransformAction)

bool ShowSteps::IsPlay(const ShowLst* step)
{
    return step && step->Time > 0 && std::ranges::any_of(step->ArrTrans, [](const auto& element) { return bool(element); });
}

void ShowSteps::Hide(const ShowLst& step)
{
    // What won't grow is made visible here, so a step with Time 0, which Play passes over, has its
    // elements shown by Hide.
    for (const Ref<SceneObject>& element : step.ArrTrans)
        if (element) element->SetActive(step.Time == 0 || !(step.isXScale || step.isYScale));
}

void ShowSteps::Play(const ShowLst* step, Action action)
{
    if (!step && action) action();
    if (!IsPlay(step)) return;
    for (const Ref<SceneObject>& element : step->ArrTrans)
    {
        if (!element) continue;
        element->SetActive(true);
        if (!Grows(*element, *step)) continue;
        element->SetScale({step->isXScale ? 0.0f : 1.0f, step->isYScale ? 0.0f : 1.0f, 1});
        Tween::Scale(element.Get(), {1, 1, 1}).Lasting(step->Time).Eased(EaseMethods::CurveOf(step->ease));
    }
    // One delay serves the whole step, since its elements share the same Time. It is tied to
    // Owner(), so StopAll(Owner()) can cancel it.
    if (action) Tween::Delay(Owner(), step->Time).Then(std::move(action));
}

// ---- three steps ----

// A list that had no size for a moment would lose its place.
bool ShowRectTransform::Grows(const SceneObject& element, const ShowLst& step) const
{
    // A "Scroll View" that would grow both ways appears at full size instead; along one axis it
    // still grows.
    return ShowSteps::Grows(element, step) && !(step.isXScale && step.isYScale && element.Name() == "Scroll View");
}

void ShowRectTransform::Hide()
{
    for (const ShowLst* step : {&StepFirst, &StepMiddle, &StepEnd}) ShowSteps::Hide(*step);
}

void ShowRectTransform::Play(Action action)
{
    Play(&StepFirst, [this, action] { Play(&StepMiddle, [this, action] { Play(&StepEnd, action); }); });
}

// ---- any number of steps ----

void ShowRectTransformAction::Hide()
{
    for (const ShowLst& step : StepAction) ShowSteps::Hide(step);
}

void ShowRectTransformAction::Play(Action action)
{
    // A run given up halfway leaves this true, and the new run would then never start its first
    // step.
    bPlay = false;
    playIdx_ = 0;
    StopRoutines();
    Tween::StopAll(Owner()); // or the end of an old step would cut a new one short
    Start(PlaySteps(std::move(action)));
}

Routine ShowRectTransformAction::PlaySteps(Action action)
{
    while (playIdx_ < StepAction.size())
    {
        // The exchange starts a step only if none was running and marks it as running in the same
        // move. The index is past the end once the last step has begun, so the loop doesn't wait
        // for that one.
        if (!std::exchange(bPlay, true)) Play(&StepAction[playIdx_++], [this] { bPlay = false; });
        co_await NextFrame();
    }
    if (action) action();
}
