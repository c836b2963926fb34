// Two ways to reveal the elements of a screen in steps. In each step some of them grow out of nothing, across, upwards or both.
#pragma once

#include "presentation/EaseMethods.h"
#include "ui/RectTransformBehaviour.h"

#include <functional>
#include <vector>

struct ShowLst // a step
{
    std::vector<Ref<SceneObject>> ArrTrans;
    bool isXScale = false, isYScale = false; // with neither, its elements are only shown
    float Time = 0;
    EaseStyle ease = EaseStyle::Linear;
    FIELDS(ArrTrans, isXScale, isYScale, Time, ease)
};

class ShowSteps : public RectTransformBehaviour // what both share
{
public:
    using Action = std::function<void()>;

    static bool IsPlay(const ShowLst* step);       // it has an element, and takes time
    void Play(const ShowLst* step, Action action); // `action` runs at its end, at once without a step, never if it can't play

protected:
    static void Hide(const ShowLst& step); // those that will grow
    virtual bool Grows(const SceneObject&, const ShowLst& step) const { return step.isXScale || step.isYScale; }
};

class ShowRectTransform : public ShowSteps
{
public:
    ShowLst StepFirst, StepMiddle, StepEnd;

    void Hide();
    void Play(Action action); // when the third step has ended
    using ShowSteps::Play;
    FIELDS_OF(RectTransformBehaviour, StepFirst, StepMiddle, StepEnd)

private:
    bool Grows(const SceneObject& element, const ShowLst& step) const override;
};

class ShowRectTransformAction : public ShowSteps
{
public:
    std::vector<ShowLst> StepAction;

    void Hide();
    void Play(Action action); // when the last step has begun; a run that is under way is given up
    using ShowSteps::Play;
    FIELDS_OF(RectTransformBehaviour, StepAction)

private:
    Routine PlaySteps(Action action);

    size_t playIdx_ = 0;
    bool bPlay = false; // a step runs
};
