// What a player works with: buttons, toggles, sliders, fields. One that is switched off still takes its touches, so that
// tips can explain it, but does nothing and looks grey.
#pragma once

#include "engine/widgets/Touchable.h"

// Switches off all controls below it.
class ControlGroup : public Component
{
public:
    bool interactable = true;
    FIELDS(interactable)
};

class Control : public Touchable
{
public:
    bool interactable = true;   // its own flag; code uses SetInteractable
    std::string sound;          // by its name in the game; heard when a player uses the control
    bool isSoundForced = false; // it is heard also while the game keeps other sounds quiet
    inline static void (*playSound)(const Control& control) = nullptr;

    void SetInteractable(bool isInteractable);
    bool IsInteractable() const; // with all groups around it

    void OnPressed(const TouchInfo& touch) override;
    void OnReleased(const TouchInfo& touch) override;
    void OnEnabled() override;
    FIELDS_OF(Touchable, interactable, sound, isSoundForced)

protected:
    void Sound() const;
    virtual void ShowState(bool isPressed);
};

// Those who want to know of a change, besides the operation that the template names.
template<class... Values> class Listeners
{
public:
    void Add(std::function<void(Values...)> listener) { all_.push_back(std::move(listener)); }
    void Clear() { all_.clear(); }
    size_t Count() const { return all_.size(); }
    void Tell(const Component& teller, Values... values) const;

private:
    std::vector<std::function<void(Values...)>> all_;
};

void GuardListener(const Component& teller, const std::function<void()>& call);

template<class... Values> void Listeners<Values...>::Tell(const Component& teller, Values... values) const
{
    const Ref<const Component> alive = &teller;
    for (const auto& listener : std::vector(all_)) // they may change the list, and destroy the teller
        if (alive) GuardListener(teller, [&] { listener(values...); });
}
