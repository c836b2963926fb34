// Which special hero a merge or an exchange brings, as it is drawn and as the popup of chances tells it.
#pragma once

#include "rules/heroes/HeroId.h"

#include <initializer_list>
#include <vector>

class Random;

namespace HeroDraw
{
float Chance(eHeroGradeType grade, int shining); // of a merge of two cards of level 10, so many of them shining

std::vector<int> BornAt(eHeroGradeType grade); // the heroes whose lowest grade this is

// These answer an id; 0 when the tables have no such hero. Who was `given` in exchange never comes back, at whatever grade.
int Merged(Random& dice, int shining, bool isFirst); // the player's first one is unique
int OneBornAt(Random& dice, eHeroGradeType grade, std::initializer_list<int> given = {});
}
