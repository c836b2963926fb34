// The main lane: it lets heroes and enemies fight.
#pragma once

#include "foundation/scene/instance.h"

#include <memory>

class CardCreateInformation;

class UnitBaseManager : public GSingleton<UnitBaseManager>
{
public:
    bool mIsStageChange = false; // on the way to another stage
    bool mIsFailStage = false;   // the stage was lost
    void ResetZOrnaHeroData(); // all heroes stand again with full health
    void ChangeZOrnaHeroData(int pos, const std::shared_ptr<CardCreateInformation>& card); // the card's hero has risen
};
