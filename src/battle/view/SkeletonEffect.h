// An effect whose picture is a skeleton instead of particles. A bullet's animation repeats while it flies, any other is played
// once and decides how long the effect lives when nothing else does.
#pragma once

#include "battle/view/UnitBaseEffect.h"

#include <string>

class SkeletonEffect : public UnitBaseEffect
{
public:
    void Init() override;
    void SetSpeed(float value) override;
    float LifeTime() const override { return 0; }
    void PlayBase() override;
    FIELDS_OF(UnitBaseEffect)

private:
    std::string mAniName;
    float mDuration = 0;
};
