// How much each stat counts in a hero's combat power.
#pragma once

struct DataCoefficient
{
    float Health = 1;
    float Attack = 1;
    float Defense = 1;
    float CriticalRating = 1;
    float CriticalDamage = 1;
    float IgnoreDefense = 1;
    float IgnoreAttack = 1;
    float TribalAdvantage = 1;
    float TribalWeekness = 1;
};
