// The raid's lane: the deck against a boss who never falls, until the time is up or all heroes have fallen.
#pragma once

#include "modes/ModeLane.h"

class UnitBaseManagerDarkCrack : public ModeLane
{
public:
    UnitBaseManagerDarkCrack() : ModeLane(eManagerType::darkcrack, "Scene/HeroDarkCrack") {}
    void ResetStart() override;

private:
    float FightSpeed() const override;
    void MakeWave() override;
    bool JudgeSide(int index, bool isAlive) override;
};
