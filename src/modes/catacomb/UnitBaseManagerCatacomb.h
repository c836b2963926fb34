// The catacomb's lane: the deck against one boss after another, until the time is up or all heroes have fallen.
#pragma once

#include "modes/ModeLane.h"
#include "modes/catacomb/CatacombFight.h"

class UnitBaseManagerCatacomb : public ModeLane
{
public:
    CatacombFight fight{*this};

    UnitBaseManagerCatacomb() : ModeLane(eManagerType::catacomb, "Scene/HeroCatacomb", fight) {}
    void DeadHeroDamageClear(UnitBase* unit) override;

private:
    void MakeWave() override;
};
