// The place for events. It is empty, and no button that the player sees leads to it.
#pragma once

#include "ui/PopupBehaviour.h"

class PopupEvent : public PopupBehaviour
{
};

class PopupEventPannel : public Component
{
public:
    void InitEventPanel() {}
};
