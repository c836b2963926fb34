#include "engine/widgets/Toggle.h"

#include "engine/objects/SceneObject.h"

#include <algorithm>

COMPONENTS(Toggle, ToggleGroup)

void Toggle::OnCreated() { SetGroup(group ? group.Get() : Owner()->GetAbove<ToggleGroup>()); }

void Toggle::OnEnabled()
{
    Control::OnEnabled();
    ShowOn();
}

void Toggle::SetGroup(ToggleGroup* newGroup)
{
    if (group && group.Get() != newGroup) group->Leave(*this);
    group = newGroup;
    if (group) group->Join(*this);
}

void Toggle::OnClicked(const TouchInfo&)
{
    if (!IsInteractable()) return;
    Sound();
    SetOn(!isOn);
}

void Toggle::SetOn(bool on)
{
    if (on == isOn) return;
    if (!on && group && !group->allowAllOff && IsActiveAndEnabled() && group->IsOnlyOneOn(*this)) return;
    isOn = on;
    ShowOn();
    const Ref<Toggle> self = this;
    if (on && group)
        for (const auto& other : std::vector(group->All()))
            if (other && other.Get() != this && other->isOn) other->SetOn(false);
    if (self && !change.operation.empty()) change.Run(*Owner());
    if (self) changed.Tell(*this, on);
}

void Toggle::SetOnSilently(bool on)
{
    isOn = on;
    ShowOn();
}

void Toggle::ShowOn()
{
    if (whenOn) whenOn->SetActive(isOn);
    if (whenOff) whenOff->SetActive(!isOn);
}

// ---- group -------------------------------------------------------------------------------------------------------------

const std::vector<Ref<Toggle>>& ToggleGroup::All()
{
    std::erase_if(toggles_, [](const auto& toggle) { return !toggle; });
    return toggles_;
}

Toggle* ToggleGroup::FirstOn()
{
    for (const auto& toggle : All())
        if (toggle->isOn) return toggle.Get();
    return nullptr;
}

bool ToggleGroup::IsOnlyOneOn(const Toggle& toggle)
{
    return std::ranges::none_of(All(), [&](const auto& other) { return other.Get() != &toggle && other->isOn; });
}

void ToggleGroup::SetAllOff()
{
    const bool wasAllowed = std::exchange(allowAllOff, true);
    const Ref<ToggleGroup> self = this;
    for (const auto& toggle : std::vector(All()))
        if (toggle) toggle->SetOn(false);
    if (self) allowAllOff = wasAllowed;
}

void ToggleGroup::Join(Toggle& toggle)
{
    if (std::ranges::find(toggles_, Ref<Toggle>(&toggle)) == toggles_.end()) toggles_.emplace_back(&toggle);
}

void ToggleGroup::Leave(Toggle& toggle) { std::erase(toggles_, Ref<Toggle>(&toggle)); }
