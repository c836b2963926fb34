// What a player has when he signs in, without having played for it. What is left out stays as in a new account, except that the
// welcome gift and today's attendance reward have been given: their popups would be in the way.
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

    std::optional<int> tribe{}; // in whose land the player is, 1 to 4
    std::optional<int>
        stage{}; // where the player stands in that land; he has cleared all before it, also in the lands before this one
    std::optional<int64_t> gold{}, dia{};
    std::vector<int> cards{};   // the board from its first slot on: a card's level (1 to 11) or its id; 0 is empty
    std::vector<int> lane{};    // levels or ids as above, or ids of special heroes; the player then owns that card or hero
    std::vector<Hero> heroes{}; // special ones
    std::optional<int>
        tutorial{};          // the next tutorial; 28 is behind the last. Left out: neither a tutorial nor any other guide comes
    std::string more = "{}"; // any field of server/account/Account.h, as JSON in single or double quotes

    std::string Fields() const; // all of it as JSON; std::runtime_error when `more` is none
};
