// The place of a ranking in the main menu. It only leads to the profile: rankings are there and on the raid's page.
#pragma once

#include "ui/PopupBehaviour.h"

class PopupRanking : public PopupBehaviour
{
public:
    void Reset() override { Create_Obj(); }
    void OnClickProfile();
    CALLS_OF(PopupBehaviour, OnClickProfile)
};

class PopupRankingPannel : public Component
{
public:
    void InitRankingPanel() {}
};
