// The level beside a player's name, the same on the player's own screen and in every ranking.
#pragma once

inline int PlayerLevelAt(int beststage) { return beststage / 10 + 1; } // the best of all lands
