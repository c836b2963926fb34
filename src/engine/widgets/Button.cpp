/*
 * Adds to a Control the click, with its sound and listeners, and the greying of pictures on it.
 */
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

void Button::ShowState(bool isPressed)
{
    Control::ShowState(isPressed);
    // A child that is a Control itself shows its own state and is left alone.
    for (const SceneObject* child : Owner()->Children())
        if (auto* picture = child->Get<Image>(); picture && !child->Get<Control>()) picture->isSwitchedOff = !IsInteractable();
}
