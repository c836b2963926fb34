// The catacomb's lane: the deck against one boss after another, until the time is up or all heroes have fallen.
#pragma once

#include "modes/ModeLane.h"

class UnitBaseManagerCatacomb : public ModeLane
{
public:
    UnitBaseManagerCatacomb() : ModeLane(eManagerType::catacomb, "Scene/HeroCatacomb") {}
    void ResetStart() override;

private:
    float FightSpeed() const override;
    void MakeWave() override;
    bool JudgeSide(int index, bool isAlive) override;
};
