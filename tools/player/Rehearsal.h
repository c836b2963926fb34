// Tries one skill at a time on the main lane of a player who is signed in. The skill's owner fights in a troupe that is always
// the same but for the place that he takes. `player skills` measures skills in this way, and `show cast` shows one.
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
// `number` chooses the dice, the land, and whether the enemies are endless waves or a boss who outlasts the troupe. The owner's
// earlier skill works in both cases.
double Fight(Player& player, const Skill& skill, bool hasIt, int number);

// Starts a fight in which nobody falls and nothing else is cast, and waits until the cast begins. False when it doesn't begin.
bool Cue(Player& player, const Skill& skill);
}
