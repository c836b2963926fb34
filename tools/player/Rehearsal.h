// Tries one skill at a time on the main lane of a player who is signed in. Its owner takes the place that suits him in a troupe
// that is always the same. `player skills` weighs the skills so, and `show cast` lets one be seen.
#pragma once

#include "state/DataHero.h"

#include <vector>

class Player;

namespace Rehearsal
{
struct Skill
{
    DataHero owner;
    eSkillType slot;
};
std::vector<Skill> Skills(); // of all heroes and bosses

// The health that the troupe takes from the enemies before it falls, so that lasting longer counts as much as hitting harder.
// `number` chooses the dice, the land, and between waves without end and a boss who outlasts them. The owner has his earlier
// skill either way.
double Fight(Player& player, const Skill& skill, bool hasIt, int number);

// Starts a fight in which nobody falls and nothing else is cast, and waits until the cast begins. False: it doesn't.
bool Cue(Player& player, const Skill& skill);
}
