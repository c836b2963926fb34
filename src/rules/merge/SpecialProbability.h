// The chance of one special hero, as the odds popup shows it.
#pragma once

#include "rules/heroes/HeroId.h"

struct SpecialProbability
{
    eHeroGradeType eGrade = eHeroGradeType::none;
    int32_t HeroID = 0;
    float Probability = 0; // in thousandths
};
