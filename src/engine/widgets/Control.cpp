#include "engine/widgets/Control.h"

#include "engine/drawing/Image.h"

COMPONENTS(ControlGroup)

void Control::SetInteractable(bool isInteractable)
{
    interactable = isInteractable;
    ShowState(false);
}

bool Control::IsInteractable() const
{
    if (!interactable) return false;
    for (const SceneObject* object = Owner(); object; object = object->Parent())
        if (const auto* group = object->Get<ControlGroup>(); group && !group->interactable) return false;
    return true;
}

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
