// The way into one grade of the catacomb.
#pragma once

#include "base/Log.h"
#include "ui/PopupBehaviour.h"

class PopupCatacombEntrance : public PopupBehaviour
{
public:
    void InitCatacombEnter(int /*grade, from 0*/) { NotBuilt("PopupCatacombEntrance::InitCatacombEnter"); }
};
