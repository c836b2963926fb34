// A walk through the game's tabs, pages and popups with a well-grown account, to look at them all.
#pragma once

#include "tools/player/Player.h"

// Saves each screen as PREFIXname.png, unless the prefix is "-", and prints its flaws (Flaws.h). True when there are none.
bool Survey(Player& player, const std::string& prefix);
