/*
 * Switches toggles and keeps a group to one choice. A toggle finds its group and joins it, and
 * before each change asks it which others are on. Turning one on turns those off through their own
 * SetOn, so their listeners hear of it first; listeners may destroy toggles, hence the Refs.
 */
#include "engine/widgets/Toggle.h"

#include "engine/objects/SceneObject.h"

#include <algorithm>

COMPONENTS(Toggle, ToggleGroup)

void Toggle::OnFilled() { FindGroup(); }
void Toggle::OnCreated() { FindGroup(); }

void Toggle::FindGroup()
{
    // After SetGroup(nullptr) the toggle stays alone, even below a group.
    if (!group && !isGroupChosen_) group = Owner()->GetAbove<ToggleGroup>();
    if (group) group->Join(*this);
}

std::vector<Ref<Toggle>> Toggle::OthersOn()
{
    FindGroup();
    if (!group) return {};
    std::vector<Ref<Toggle>> others = group->All();
    std::erase_if(others, [this](const auto& other) { return other.Get() == this || !other->isOn; });
    return others;
}

void Toggle::OnEnabled()
{
    Control::OnEnabled();
    ShowOn();
}

void Toggle::SetGroup(ToggleGroup* newGroup)
{
    if (group && group.Get() != newGroup) group->Leave(*this);
    group = newGroup;
    isGroupChosen_ = true;
    FindGroup();
}

void Toggle::OnClicked(const TouchInfo& touch)
{
    if (!IsInteractable() || touch.isRepeated) return; // a double touch would take back its own choice
    Sound();
    SetOn(!isOn);
}

void Toggle::SetOn(bool on)
{
    if (on == isOn) return;
    const auto others = OthersOn();
    // Players and code alike can't turn off the last one that is on, unless the group allows it or
    // the toggle is hidden or disabled.
    if (!on && group && !group->allowAllOff && IsActiveAndEnabled() && others.empty()) return;
    // Set before the others go off: each of them must find this one on, or it would refuse as the
    // last.
    isOn = on;
    ShowOn();
    const Ref<Toggle> self = this;
    for (const auto& other : others)
        if (on && other) other->SetOn(false);
    if (self) changed.Tell(*this, change, on);
}

void Toggle::SetOnSilently(bool on)
{
    isOn = on;
    ShowOn();
    if (!on) return;
    for (const auto& other : OthersOn())
        if (other) other->SetOnSilently(false);
}

void Toggle::ShowOn()
{
    if (whenOn) whenOn->SetActive(isOn);
    if (whenOff) whenOff->SetActive(!isOn);
}

// ---- group -------------------------------------------------------------------------------------------------------------

const std::vector<Ref<Toggle>>& ToggleGroup::All()
{
    for (Toggle* toggle : Owner()->GetAllBelow<Toggle>()) toggle->FindGroup(); // it may have come here without being shown
    std::erase_if(toggles_, [](const auto& toggle) { return !toggle; });
    return toggles_;
}

Toggle* ToggleGroup::FirstOn()
{
    for (const auto& toggle : All())
        if (toggle->isOn) return toggle.Get();
    return nullptr;
}

void ToggleGroup::SetAllOff()
{
    const bool wasAllowed = std::exchange(allowAllOff, true);
    const Ref<ToggleGroup> self = this;
    // A copy, since listeners may make toggles join or leave during the loop.
    for (const auto& toggle : std::vector(All()))
        if (toggle) toggle->SetOn(false);
    if (self) allowAllOff = wasAllowed;
}

void ToggleGroup::Join(Toggle& toggle)
{
    // FindGroup joins again at every call, so a toggle already listed is passed over.
    if (std::ranges::find(toggles_, Ref<Toggle>(&toggle)) == toggles_.end()) toggles_.emplace_back(&toggle);
}

void ToggleGroup::Leave(Toggle& toggle) { std::erase(toggles_, Ref<Toggle>(&toggle)); }
