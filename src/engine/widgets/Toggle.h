// A switch that is on or off, alone or as one of a group. Listeners hear of every change, also of one that code makes.
#pragma once

#include "engine/widgets/Control.h"

class ToggleGroup;

class Toggle : public Control
{
public:
    bool isOn = false;                // code uses SetOn
    Ref<ToggleGroup> group;           // what the template doesn't say: the nearest group above
    Ref<SceneObject> whenOn, whenOff; // shown in one state only
    BoundCall change;
    Listeners<bool> changed;

    void SetOn(bool on);
    void SetOnSilently(
        bool on); // to show a state that exists already; no listener is called, nor those of toggles that it turns off
    void SetGroup(ToggleGroup* newGroup);

    void OnFilled() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnClicked(const TouchInfo&) override;
    FIELDS_OF(Control, isOn, group, whenOn, whenOff, change)

private:
    friend class ToggleGroup;
    void FindGroup();
    std::vector<Ref<Toggle>> OthersOn();
    void ShowOn();

    bool isGroupChosen_ = false; // SetGroup was called
};

class ToggleGroup : public Component
{
public:
    bool allowAllOff = false;

    const std::vector<Ref<Toggle>>& All(); // in the order in which they joined, hidden ones too
    Toggle* FirstOn();                     // null when all are off
    void SetAllOff();                      // also when that is not allowed to players

    FIELDS(allowAllOff)

private:
    friend class Toggle;
    void Join(Toggle& toggle);
    void Leave(Toggle& toggle);
    std::vector<Ref<Toggle>> toggles_;
};
