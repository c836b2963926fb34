// The daily quests and the achievements.
#pragma once

#include "base/Log.h"
#include "ui/PopupBehaviour.h"

class PopupQuest : public PopupBehaviour
{
public:
    void Reset() override { NotBuilt("PopupQuest::Reset"); }
};
