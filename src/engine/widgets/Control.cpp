/*
 * Shows the state of a control on the Image of its own object, if it has one, whenever it is
 * touched, enabled or switched.
 */
#include "engine/widgets/Control.h"

#include "engine/drawing/Image.h"

void Control::SetInteractable(bool isInteractable)
{
    interactable = isInteractable;
    ShowState(false);
}

// One that is switched off never looks pressed.
void Control::OnPressed(const TouchInfo&) { ShowState(IsInteractable()); }
void Control::OnReleased(const TouchInfo&) { ShowState(false); }
void Control::OnEnabled() { ShowState(false); }

void Control::Sound() const
{
    if (playSound && !sound.empty()) playSound(*this);
}

void Control::ShowState(bool isPressed)
{
    auto* image = Owner()->Get<Image>();
    if (!image) return;
    image->isPressed = isPressed;
    image->isSwitchedOff = !IsInteractable();
}
