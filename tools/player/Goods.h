// Whether the game and the server agree on what the player owns.
#pragma once

#include "base/Json.h"

#include <string>
#include <vector>

// "dia is 30, and 50 at the server", for each good in which the running game differs from the saved account.
std::vector<std::string> DisputedGoods(Json account);

// The same for the board and the lane. They are on a screen, and change at every moment: ask right after a save.
std::vector<std::string> DisputedDecks(const Json& account);

// The same for the counts of quests, which the game saves once a minute and when it is left.
std::vector<std::string> DisputedQuests(const Json& account);
