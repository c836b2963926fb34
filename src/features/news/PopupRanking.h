// The place of a ranking in the main menu, which shows nothing: rankings are in the profile and on the raid's page.
#pragma once

#include "ui/PopupBehaviour.h"

class PopupRanking : public PopupBehaviour
{
public:
    void Reset() override { Create_Obj(); }
};

class PopupRankingPannel : public Component
{
public:
    void InitRankingPanel() {}
};
