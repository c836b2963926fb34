// The list of all special heroes, a face of the hero tab.
#pragma once

#include "ui/RectTransformBehaviour.h"

class Tab_HeroListPanel : public RectTransformBehaviour
{
public:
    void Reset() override { NotBuilt("Tab_HeroListPanel::Reset"); }
};
