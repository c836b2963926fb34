// What a player works with: buttons, toggles, sliders, fields. One that is switched off still takes its touches, so that
// tips can explain it, but does nothing and looks grey.
#pragma once

#include "engine/widgets/Touchable.h"

class Control : public Touchable
{
public:
    bool interactable = true;   // code changes it by SetInteractable
    std::string sound;          // by its name in the game; heard when a player uses the control
    bool isSoundForced = false; // it is heard also while the game keeps other sounds quiet
    inline static void (*playSound)(const Control& control) = nullptr;

    void SetInteractable(bool isInteractable);
    bool IsInteractable() const { return interactable; }

    void OnPressed(const TouchInfo& touch) override;
    void OnReleased(const TouchInfo& touch) override;
    void OnEnabled() override;
    FIELDS_OF(Touchable, interactable, sound, isSoundForced)

protected:
    void Sound() const;
    virtual void ShowState(bool isPressed);
};
