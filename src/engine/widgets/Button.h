// A button of the interface. Switched off, it is grey with the pictures on it.
#pragma once

#include "engine/widgets/Control.h"

class Button : public Control
{
public:
    BoundCall click;
    Listeners<> clicked;

    void Click(); // as a player does; nothing while it is switched off

    void OnClicked(const TouchInfo&) override { Click(); }
    FIELDS_OF(Control, click)

protected:
    void ShowState(bool isPressed) override;
};
