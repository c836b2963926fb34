// A button of the interface. Switched off, it is grey with the pictures on it.
#pragma once

#include "engine/objects/Routine.h"
#include "engine/widgets/Control.h"

class Button : public Control
{
public:
    BoundCall click;
    Listeners<> clicked;
    float repeat = 0; // seconds from click to click while a finger rests on it; 0: one for each touch

    void Click();     // as a player does; nothing while it is switched off
    void EndRepeat(); // until the next touch

    void OnPressed(const TouchInfo& touch) override;
    void OnReleased(const TouchInfo& touch) override;
    void OnClicked(const TouchInfo& touch) override;
    FIELDS_OF(Control, click, repeat)

protected:
    void ShowState(bool isPressed) override;

private:
    Routine Repeat();
    bool IsUnderFinger() const;

    RoutineHandle repeating_;
    bool hasRepeated_ = false; // by repeating: the finger's end is no further click
};
