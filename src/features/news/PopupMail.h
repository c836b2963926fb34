// The player's mail.
#pragma once

#include "base/Log.h"
#include "ui/PopupBehaviour.h"

class PopupMail : public PopupBehaviour
{
public:
    void Reset() override { NotBuilt("PopupMail::Reset"); }
};
