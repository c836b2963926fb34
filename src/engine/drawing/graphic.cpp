/*
 * Ties a graphic to its object and turns the names of sorting layers into their places in one
 * shared list.
 */
#include "engine/drawing/graphic.h"

#include "base/log.h"
#include "engine/sceneobject.h"

#include <algorithm>

COMPONENTS(SortingGroup)

namespace
{
std::vector<std::string> layers{"Default"};
}

void Graphic::OnAdded() { Owner()->graphic_ = this; }

void Graphic::OnRemoved()
{
    // Another graphic may have taken the place since; that one stays.
    if (Owner()->graphic_ == this) Owner()->graphic_ = nullptr;
}

void SortingLayer::SetNames(std::vector<std::string> names)
{
    // An empty list is ignored, because Name and the constructor need at least one layer.
    if (!names.empty()) layers = std::move(names);
}

SortingLayer::SortingLayer(std::string_view name)
{
    if (!ReadValue(name, *this)) LogWarning("There is no sorting layer {0}; {1} is taken", name, layers.front());
}

const std::string& SortingLayer::Name() const { return layers[size_t(std::clamp(number, 0, int(layers.size()) - 1))]; }

bool ReadValue(std::string_view text, SortingLayer& value)
{
    const auto found = std::ranges::find(layers, text);
    if (found == layers.end()) return false;
    value.number = int(found - layers.begin());
    return true;
}
