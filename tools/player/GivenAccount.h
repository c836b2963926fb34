// What a player has when he signs in, without having played for it. What is left out stays as the server has it, except
// that he has had his welcome gift and today's reward for coming, whose popups would be in the way.
//
//     player.SignIn({.stage = 128, .gold = 5000, .cards = {3, 3, 0, 7}, .lane = {2103005, 6}, .more = "{'stone':40}"});
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct GivenAccount
{
    struct Hero
    {
        int id = 0, level = 1, copies = 0;
    };

    std::optional<int> tribe{}; // whose land he is in, 1 to 4
    std::optional<int> stage{}; // at which he stands there; he has cleared those before it, in the lands before this one too
    std::optional<int64_t> gold{}, dia{};
    std::vector<int> cards{};      // the board from its first slot on: a card's level (1 to 11) or its id; 0 is empty
    std::vector<int> lane{};       // the same, or a special hero's id; he then owns that card or hero
    std::vector<Hero> heroes{};    // special ones
    std::optional<int> tutorial{}; // the next one; 28 is behind the last. Left out: nor does any other guide come
    std::string more = "{}";       // any field of server/account/Account.h, as JSON in single or double quotes

    std::string Fields() const; // all of it as JSON; std::runtime_error when `more` is none
};
