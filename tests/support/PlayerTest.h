// A player with a small world around him: two merge cards, a few special heroes in their grades, a monster and a boss.
#pragma once

#include "rules/DataGlobal.h"
#include "rules/battle/DataMonster.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "tests/support/GameTest.h"
#include "tests/support/GivenTables.h"

// These ids become the rows of hero_table below; a hero that a test uses must be in both places.
constexpr int Level1 = 1'000'001, Level10 = 1'000'010, Shining = 1'000'011;
constexpr int Knight = 2'103'004, KnightEpic = 2'104'004, Eel = 2'202'001, EelMagic = 2'201'001, Carp = 2'203'002;
constexpr int Wolf = 3'300'001, Bear = 3'300'002, Dragon = 4'300'001;

class PlayerTest : public GameTest
{
protected:
    PlayerTest()
    {
        std::vector<std::string> heroes;
        // All heroes share the same numbers, so 1000001 becomes "1000001|100|10|20|2|0".
        for (const int id : {Level1, Level10, Shining, Knight, KnightEpic, EelMagic, Eel, Carp, Wolf, Bear, Dragon})
            heroes.push_back(Format("{0}|100|10|20|2|0", id));
        tables.Set("hero_table", "id|health|attack|defense|up_hp|immune_rate", heroes);
        tables.Set(
            "hero_stats_table", "level|consume_gold|unique_hp|epic_hp|rare_hp", {"1|0|50|60|5", "2|10|70|80|6", "3|20|90|100|7"});
        tables.Set("special_upgrade", "grade|upgrade_stone|unique_birth|limit_level", {"unique|0|0|2", "epic|30|2|3"});
        tables.Set("monster_growth_stats", "level|growth_hp|growth_atk|growth_def", {"7|3|2|1"});

        // Comes last, when all tables are set and none will be forgotten again.
        user.Init();
    }

    // MakeFirst has to fill the card before the user takes it in. The returned pointer lets a test
    // watch the card it gave.
    std::shared_ptr<CardCreateInformation> Own(int heroid, int64_t uid)
    {
        const auto card = std::make_shared<CardCreateInformation>();
        card->MakeFirst(heroid, uid);
        user.AddSpecialCard(card);
        return card;
    }

    // Destroyed before the GameTest part, so the loader's former source is back when the game is
    // forgotten.
    GivenTables tables;
    DataUserMgr& user = DataUserMgr::Instance();
};
