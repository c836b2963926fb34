// The explorations on offer, as the server lists them.
#pragma once

#include "rules/packets/Exploration.h"

void TakeExplorations(const std::vector<recv_explore_list::cexplore>& explorations); // each replaces the one with its id
