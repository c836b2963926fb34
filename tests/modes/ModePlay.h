// For tests that fight in catacomb or raid: an account that may, and what a player does on the screens that both share.
#pragma once

#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"

#include <nlohmann/json.hpp>

namespace ModePlay
{
inline UnitBaseManager& Lanes() { return UnitBaseManager::Instance(); }
inline UnitBaseData& Battles() { return UnitBaseData::Instance(); }

inline GivenAccount Veteran(std::string more = "{}")
{
    return {.stage = 521,
        .gold = 0,
        .dia = 100,
        .lane = {2104005},
        .heroes = {{2104005, 150}, {2204015, 150}, {2304028, 150}, {2404041, 150}, {2104008, 150}, {2204017, 150}},
        .more = std::move(more)};
}

inline void Pick(Player& player, int heroes) // the mightiest
{
    for (int number = 1; number <= heroes; number++) player.Touch(Format("DeckHeroes/GridSpecialCardSlot_{0}", number));
}

inline void Begin(Player& player)
{
    player.Touch("gameStartButton_");
    ASSERT_TRUE(player.WaitFor("pauseButton_"));
}

inline void Wipe() { Lanes().ShownLane().SetAllDead(0); }
}
