// Keeps a fight readable. The rules let units stand in each other; their views step aside until each can be seen, and the fallen
// pale and give way. No unit is changed by it.
#pragma once

#include "engine/Geometry.h"
#include "engine/objects/Ref.h"

#include <span>

class UnitBaseObject;

// One step. Nobody is eased out of `area`, and who has room again returns to where his unit stands.
void EaseApart(std::span<const Ref<UnitBaseObject>> views, const Rect& area, float seconds);
