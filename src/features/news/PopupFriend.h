// The place for friends. It is empty, and no button that the player sees leads to it.
#pragma once

#include "ui/PopupBehaviour.h"

class PopupFriend : public PopupBehaviour
{
};

class PopupFriendPannel : public Component
{
public:
    void InitFriendPanel() {}
};
