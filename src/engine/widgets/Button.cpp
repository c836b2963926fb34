#include "engine/widgets/Button.h"

#include "engine/drawing/Image.h"
#include "engine/objects/SceneObject.h"

COMPONENTS(Button)

void Button::Click()
{
    if (!IsActiveAndEnabled() || !IsInteractable()) return;
    Sound();
    clicked.Tell(*this, click);
}

void Button::EndRepeat() { repeating_.Stop(); }

void Button::OnPressed(const TouchInfo& touch)
{
    Control::OnPressed(touch);
    hasRepeated_ = false;
    if (repeat > 0) repeating_ = Start(Repeat());
}

void Button::OnReleased(const TouchInfo& touch)
{
    EndRepeat();
    Control::OnReleased(touch);
}

void Button::OnClicked(const TouchInfo&)
{
    if (!hasRepeated_) Click();
}

Routine Button::Repeat()
{
    constexpr double Resting = 0.4; // seconds until a touch is more than a click
    const double every = repeat;    // a click may destroy the button
    for (double wait = Resting;; wait = every)
    {
        co_await RealSeconds(wait);
        if (!IsUnderFinger()) continue;
        hasRepeated_ = true;
        Click();
    }
}

// False while the finger is off it, or something lies between them: a window, or the cover under which an answer is awaited.
bool Button::IsUnderFinger() const
{
    const SceneObject* top = Touching::TopmostAt(Touching::Current().position);
    return top && top->GetAbove<Button>() == this;
}

void Button::ShowState(bool isPressed)
{
    Control::ShowState(isPressed);
    for (const SceneObject* child : Owner()->Children())
        if (auto* picture = child->Get<Image>(); picture && !child->Get<Control>()) picture->isSwitchedOff = !IsInteractable();
}
