// A few rows of each design table that server and game need to play together. What the game's real tables say doesn't matter
// to these tests.
#pragma once

#include "base/Json.h"
#include "base/Text.h"
#include "rules/packets/ErrorNames.h"
#include "tables/TableLoader.h"

#include <nlohmann/json.hpp>

#include <map>
#include <string>

// The first line names the columns; the others are left at their defaults. "-" is an empty text.
inline const std::map<std::string, std::string> smallTables = {
    {"base_table", R"(name value1 value2 consume reward
event_present_box 60 20 50 10001=300*maxstage
event_present_card 70 60 50 1000001=1,1000002=1,1000003=1,1000004=1,1000009=1)"},
    {"hero_table", R"(id
1000001
1000002
1000003
1000004
1000009
1000010
1000011
2101001
2102001
2103001
2104001
2105001
2201002
2103003
2104003)"},
    {"hero_stats_table", R"(level consume_gold
1 0
2 100
3 200
4 300
5 400)"},
    {"special_upgrade", R"(grade upgrade_stone magic_birth rare_birth unique_birth limit_level
magic 0 0 0 0 4
rare 10 3 0 0 5
unique 20 5 3 0 5)"},
    {"special_chance_table", R"(Tier chance_01 chance_02 chance_03 battle_point
magic 1 0 0 5
rare 0 0 0 6
unique 0 1 1 7)"},
    {"hero_album", "id hero1_id hero2_id hero3_id buff_1 value_1\n101 2104003 0 0 increasestage 2"},
    {"buff_table", R"(id buff_type buff_lv require_stage requier_vip_class upgrade_coin value
1 increasestage 1 10 0 50 4
2 increasestage 2 10 2 60 8
3 immediatelystagetime 1 0 0 10 -400
4 immediatelystage 1 0 0 10 2)"},
    {"combo_table",
        "combo combo_reward_1 combo_reward_2 combo_reward_3 combo_reward_4\n2 10001=10 - - -\n3 10001=20,10002=1 - - -"},
    {"stage_hu_table", R"(stage_max wave_count gold_rewards stone_rewards return_gold return_point return_stone return2_stone
10 3 10 4 100 10 5 1
20 3 20 8 200 20 10 2
0 3 30 12 300 30 15 3)"},
    {"monsterid_table", "index monster\n1 3101001"},
    {"shop_products_table",
        "category tab_category active reward purchase_type purchase_price active_type limit_count repeat_purchase "
        R"(limit_time aos_product_id default_price
201 2 on 10001=500,2201002=1 diamond 30 0 2 0 0 - -
202 2 on 10001=50 diamond 10 1 1 1 24 - -
301 2 on 10002=100 cash 0 0 1 0 0 store.301 $0.99
1101 1 on 10002=300,10020=1,10024=80 cash 0 4 0 0 0 store.1101 $0.99
1201 1 on shop_battlepass_table cash 0 0 1 0 0 store.1201 $0.99
1901 3 on 10002=900 cash 0 5 1 0 24 store.1901 $0.99
1902 3 on 10002=950 cash 0 1 1 1 24 store.1902 $0.99)"},
    {"shop_battlepass_table",
        "id exp_point free_reward pass1_reward pass2_reward\n1 10 10001=100 10002=5 none\n2 500 10001=200 10002=6 none"},
    {"shop_vip_table", R"(id vip_exp vip_reward battle_gold battle_upgradestone offline_gold offline_upgradestone returnpoint
1 100 10002=10 0.5 0.25 0.1 0.1 0.5
2 200 10002=20 1 0.5 0.2 0.2 1
6 300 10002=30 1 0.5 0.2 0.2 1)"},
    {"quest_daily", "name count reward\ncombo 3 10002=5\ngiftbox 2 10001=50"},
    {"quest_achievement", "name goal reward\nreturn_cnt 5 10002=50\nreturn_cnt 1 10002=10"},
    {"rewards_table", "name rewards\nspecial_01 10002=100,1000004=2"},
    {"attendance_reward_table", "daylist reward\n1 10002=1\n2 10002=2"},
    {"offline_time_reward", "time reward double_diamonds\n600 10001=100 5\n3600 10001=1000,10016=20,1000003=2 15"},
    {"tutorial_info_table", "id rewards_index\n3 Special_01\n4 10001=70"},
    {"hero_taming_table", R"(id slot requier_vip_class hero_id appear_chance_velue success_rate buy_dia try_count
1 1 0 2201002 1 0 40 2
2 1 0 1000010 0 1 40 2
3 3 2 2101001 1 1 60 1)"},
    {"exploration_table", R"(id exploration_group requ_hero_count appear_chance_velue time requ_grade trib reward
11 1 0 1 3600 rare human 10002=3
21 2 0 1 600 magic fish 10001=40
31 3 9 1 600 magic fish 10001=41)"},
    {"catacomb_table", R"(boss_grade available boss_reward boss_gethero_rate
1001 mon,tue,wed,thu,fri,sat,sun 10001=50,1000002=1 1
1002 mon 10004=7,1000003=1 0
2001 - 10001=1 0)"},
    {"catacomb_base_table", R"(name value1 value2 consume
catacomb_free_count 1 - -
catacomb_free_vip_count 3 2 -
catacomb_purchase_count 2 day 1=100,2=200)"},
    {"darkcrack_table", "boss_grade damage boss_reward\n1001 100 10001=11\n1002 1000 10002=7\n2001 100 10001=12"},
    {"darkcrack_base_table", "name value1\ndarkcrack_count 2\ndarkcrack_period 7"},
    {"darkcrack_rank_table", "index rank rank_type reward\n101 1 num 10002=500\n102 50 percent 10002=100\n103 0 num 10002=10"},
    {"banned_string_table", "id KR EN CH_T\n1 - zounds -"},
    {"string_table", "id KR\n250027 cancelled"},
};

// Makes the error_code table from errorNames instead of keeping rows by hand, so a new name gets a
// row by itself. Codes follow the order of the list, so a name put in the middle shifts the codes
// of those after it.
inline std::string ErrorCodes()
{
    Json rows = Json::array();
    for (const std::string_view name : errorNames)
        rows.push_back({{"error_name", name}, {"error_code", 11 + rows.size()}, {"move_start", 0}, {"string_id", 0}});
    return rows.dump();
}

// The JSON of a table; "[]" for those without rows here.
inline std::string SmallTable(const JSONLoader& table)
{
    // This table has no entry in smallTables, so without this line it would come out as "[]" and
    // no error would have a code.
    if (table.TableName() == "error_code") return ErrorCodes();
    Json rows = Json::array();
    const auto found = smallTables.find(table.TableName());
    if (found == smallTables.end()) return "[]";
    // A line break separates rows and a single space separates cells, so a value can't contain
    // either. Lists such as 10001=20,10002=1 are written without spaces and stay one cell.
    const auto lines = Split(found->second, '\n');
    const auto columns = Split(lines[0], ' ');
    for (size_t i = 1; i < lines.size(); i++)
    {
        // The reference points into rows and holds only until the next row is added, so a row is
        // finished within its own round.
        Json& row = rows.emplace_back(Json::object());
        // All columns of the table's type get a default first, so a row has every key even though
        // the text names just a few of them.
        for (const Field& column : table.Columns())
        {
            const std::string key(table.KeyOf(column));
            row[key] = column.type->kind == FieldType::Int || column.type->kind == FieldType::Float ? Json(-1) : Json("");
            // "1" is the index of the only row in monsterid_table. With the plain default these
            // columns would lead to no monster. The cells are written afterwards, so a text that
            // names such a column still has its way.
            if (key.starts_with("monsterid_")) row[key] = "1"; // each stage has the same monster
        }
        const auto cells = Split(lines[i], ' ');
        // Pairs cells with column names by position. In combo_table the row "2 10001=10 - - -"
        // gives combo "2", combo_reward_1 "10001=10" and three empty texts. A row may have fewer
        // cells than there are columns, and the rest keep their defaults, but it must not have
        // more. A column name that the table's type doesn't know makes at() throw, which shows a
        // misspelt heading at once. In a number column "-" isn't the same as leaving the column
        // out: it puts an empty text in place of -1.
        for (size_t c = 0; c < cells.size(); c++) row.at(std::string(columns[c])) = cells[c] == "-" ? "" : std::string(cells[c]);
    }
    return rows.dump();
}
