// The level beside a player's name, the same for himself and for all who see him in a ranking.
#pragma once

inline int PlayerLevelAt(int beststage) { return beststage / 10 + 1; } // the best of all lands
