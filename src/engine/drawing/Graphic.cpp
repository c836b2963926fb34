/*
 * Ties a graphic to its object, whose graphic_ field Drawing reads, and turns the names of sorting
 * layers into their position in the list from Looks and back.
 */
#include "engine/drawing/Graphic.h"

#include "base/Log.h"
#include "engine/drawing/Looks.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>

COMPONENTS(SortingGroup)

void Graphic::OnAdded() { Owner()->graphic_ = this; }

void Graphic::OnRemoved()
{
    // Another graphic may have taken the place since; that one stays.
    if (Owner()->graphic_ == this) Owner()->graphic_ = nullptr;
}

SortingLayer::SortingLayer(std::string_view name)
{
    // On failure ReadValue leaves the number at 0.
    if (!ReadValue(name, *this)) LogWarning("There is no sorting layer {0}; {1} is taken", name, Name());
}

const std::string& SortingLayer::Name() const
{
    // Numbers out of range give the nearest layer. The list must not be empty.
    return Looks::Layers()[size_t(std::clamp(number, 0, int(Looks::Layers().size()) - 1))];
}

bool ReadValue(std::string_view text, SortingLayer& value)
{
    const auto& layers = Looks::Layers();
    const auto found = std::ranges::find(layers, text);
    if (found == layers.end()) return false;
    value.number = int(found - layers.begin());
    return true;
}
