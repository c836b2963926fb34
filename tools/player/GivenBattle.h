// The battle types that no screen starts have neither heroes nor monsters of their own. This lends them some.
#pragma once

#include "rules/battle/BattleType.h"

// The heroes of the board's lane fight the first monster of the stage's wave, in whatever numbers the type wants it.
// In a mode's type they meet that mode's enemies, on the main lane.
void StartGivenBattle(eBattleType type);
