#include "engine/widgets/Button.h"

#include "engine/objects/SceneObject.h"

COMPONENTS(Button)

void Button::Click()
{
    if (!IsActiveAndEnabled() || !IsInteractable()) return;
    const Ref<Button> self = this;
    Sound();
    if (!click.operation.empty()) click.Run(*Owner());
    if (self) clicked.Tell(*this);
}
