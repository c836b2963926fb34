// The merge pass: its levels, and what each of them brings.
#pragma once

#include "base/Log.h"
#include "ui/PopupBehaviour.h"

class PopupBattlePass : public PopupBehaviour
{
public:
    void Reset() override { NotBuilt("PopupBattlePass::Reset"); }
};
