// A run of the catacomb: one boss after another. It is never won, but it ends early when the grade has no further boss.
#pragma once

#include "modes/ModeFight.h"

class CatacombFight : public ModeFight
{
public:
    explicit CatacombFight(Lane& lane) : ModeFight(lane) {}

    float Speed() const override;
    bool JudgeSide(int index, bool isAlive) override;
    void ResetZOrnaCatacombData(); // the boss has fallen and is gone: the player is paid, and the next boss comes
    float RateHealth() const;      // of the boss

private:
    float LimitTime() const override;
    void StartWave() override;
    void PlaceSides() override;
    void StartEnemy() override;
    void Settle() override;

    void CreateZOrnaCatacombHeroData();
    void CreateZOrnaCatacombEnemyData();
};
