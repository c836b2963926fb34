// A run of the raid: a race for damage against one boss, who stands outside the grid and never falls.
#pragma once

#include "modes/ModeFight.h"

#include <memory>

class DataHero;
class UnitBase;
class UnitBaseObject;

class DarkCrackFight : public ModeFight
{
public:
    explicit DarkCrackFight(Lane& lane) : ModeFight(lane) {}

    float Speed() const override;
    UnitBase* CreateZOrnaDarkCrackEnemy(
        const std::shared_ptr<DataHero>& datahero, UnitBaseObject* unitbaseobject, UnitBaseObject* unitbaseobjectsub);
    void NextWave(float damage); // the boss grows stronger when the run's damage has passed a threshold
    float Damage() const;        // of the run; it stays after the end, until the field is cleared
    float RateDamage() const;    // how much is left to the next threshold

private:
    float LimitTime() const override;
    void StartWave() override;
    void PlaceSides() override;
    void StartEnemy() override;
    void Settle() override;

    void CreateZOrnaDarkCrackHeroData();
    void CreateZOrnaDarkCrackEnemyData();
};
