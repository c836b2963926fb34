// The heroes that can be tamed today.
#pragma once

#include "base/Log.h"
#include "ui/PageBehaviour.h"

class PageHeroExploration : public PageBehaviour
{
public:
    void Reset() override { NotBuilt("PageHeroExploration::Reset"); }
};
