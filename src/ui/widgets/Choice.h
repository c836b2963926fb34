// One of several: the row of toggles with which a screen offers its tabs, and the faces of which it shows one at a time.
#pragma once

#include "engine/widgets/Toggle.h"

#include <functional>
#include <vector>

namespace Choice
{
// `chosen` hears the place of each toggle that goes on.
void WhenMade(const std::vector<Ref<Toggle>>& toggles, const std::function<void(int index)>& chosen);

// The face at this place is shown and all others are hidden; with a place that they don't have, all are.
void Show(const std::vector<Ref<SceneObject>>& faces, int index);
}
