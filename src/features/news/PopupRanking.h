// The place for rankings of its own. It is empty, and no button that the player sees leads to it: the profile has them all.
#pragma once

#include "ui/PopupBehaviour.h"

class PopupRanking : public PopupBehaviour
{
};

class PopupRankingPannel : public Component
{
public:
    void InitRankingPanel() {}
};
