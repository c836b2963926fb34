// The count of a catacomb run, during the fight and after it. In a template: <Use path="Prefabs/2_UI/CatacombKills"/>
#pragma once

#include "engine/drawing/Text.h"

class CatacombKills : public Component
{
public:
    Ref<Text> bossText_, kingBossText_;
    Ref<Text> maxWaveText_; // the most that ever fell in this grade

    void Show();
    FIELDS(bossText_, kingBossText_, maxWaveText_)
};
