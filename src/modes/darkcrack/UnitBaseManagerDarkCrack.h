// The raid's lane: the deck against a boss who never falls, until the time is up or all heroes have fallen.
#pragma once

#include "modes/ModeLane.h"
#include "modes/darkcrack/DarkCrackFight.h"

class UnitBaseManagerDarkCrack : public ModeLane
{
public:
    DarkCrackFight fight{*this};

    UnitBaseManagerDarkCrack() : ModeLane(eManagerType::darkcrack, "Scene/HeroDarkCrack", fight) {}

private:
    void MakeWave() override;
};
