// Rows that must be there, and rows that stand there twice.
#include "tools/check/Content.h"

#include "tables/RuleTables.h"

#include <algorithm>

namespace
{
using Key = std::pair<std::string, std::vector<const char*>>; // table and columns

// What no two rows of a table may share.
const std::vector<Key> keys = {
    {"ad_popup", {"id"}},
    {"attendance_reward_table", {"daylist"}},
    {"banned_string_table", {"id"}},
    {"base_table", {"name"}},
    {"battlepostable", {"position"}},
    {"boss_growth_stats", {"level"}},
    {"buff_table", {"buff_type", "buff_lv"}},
    {"catacomb_base_table", {"name"}},
    {"catacomb_table", {"boss_grade"}},
    {"combo_table", {"combo"}},
    {"darkcrack_base_table", {"name"}},
    {"darkcrack_rank_table", {"index"}},
    {"darkcrack_table", {"boss_grade"}},
    {"error_code", {"error_name"}},
    {"error_code", {"error_code"}},
    {"exploration_table", {"id"}},
    {"game_guide", {"name"}},
    {"hero_album", {"id"}},
    {"hero_skill_table", {"id", "level"}},
    {"hero_stats_table", {"level"}},
    {"hero_table", {"id"}},
    {"hero_taming_table", {"id"}},
    {"item_table", {"id"}},
    {"monster_growth_stats", {"level"}},
    {"monsterid_table", {"index"}},
    {"offline_time_reward", {"time"}},
    {"player_level", {"player_level"}},
    {"power_calculate", {"name"}},
    {"profile_image", {"index"}},
    {"quest_achievement", {"name", "goal"}},
    {"quest_daily", {"name"}},
    {"rewards_table", {"name"}},
    {"shop_battlepass_table", {"id"}},
    {"shop_products_table", {"category"}},
    {"shop_vip_table", {"id"}},
    {"sound_table", {"index"}},
    {"sound_table", {"name"}},
    {"special_chance_table", {"Tier"}},
    {"special_upgrade", {"grade"}},
    {"stage_an_table", {"stage_max"}},
    {"stage_fi_table", {"stage_max"}},
    {"stage_hu_table", {"stage_max"}},
    {"stage_na_table", {"stage_max"}},
    {"stage_rank_table", {"index"}},
    {"string_table", {"id"}},
    {"tutorial_info_table", {"id"}},
    {"tutorial_viewinfo_table", {"id", "step"}},
};
}

// Finds rows that share a key. A table without an entry in keys is told first, so a new table
// needs one before its rows can be compared.
void CheckKeys(Content& content)
{
    for (const AuthoredTable& table : content.Tables())
        if (!std::ranges::count(keys, table.type->TableName(), &Key::first))
            content.Complain(table.type->TableName(), "tools/check/Rows.cpp names no key of this table");

    // A table may come up twice, as sound_table does with index and with name: each of the two
    // must differ on its own, not just the pair.
    for (const auto& [name, columns] : keys)
    {
        std::map<std::string, const AuthoredRow*> found;
        for (const AuthoredTable& table = content.Named(name); const AuthoredRow& row : table.rows)
        {
            std::string key;
            // The columns are joined with a separator, so that 1 and 23 give "1, 23" and stay
            // apart from 12 and 3, which give "12, 3".
            for (const char* column : columns) key += (key.empty() ? "" : ", ") + table.Cell(row, column);
            // Lower case makes Gold and gold the same key. try_emplace keeps the row that is
            // already there, so a third copy points to the first one as well, not to the second.
            const auto [first, isNew] = found.try_emplace(ToLower(key), &row);
            if (!isNew)
                content.complaints.Add(
                    {row.file, row.line, columns[0]}, "{0} stands at {1}:{2} too", key, first->second->file, first->second->line);
        }
    }
}

// Compares the values the program asks for with those in the tables. They come from AskedRules()
// and from rows.tsv in lists, and are joined by table and column before any table is read.
void CheckAskedRows(Content& content, const std::filesystem::path& lists)
{
    std::map<std::pair<std::string, std::string>, std::set<std::string>> asked; // by table and column
    for (const std::string_view rule : AskedRules()) asked[{"base_table", "name"}].emplace(rule);
    const TabbedFile list = ReadList(lists / "rows.tsv", content.complaints);
    // Each line has a table, a column and values parted by spaces, so a value cannot hold a space
    // itself. Several lines for one place add up, and a value given twice counts once.
    for (const TabbedFile::Line& line : list.lines)
        for (const std::string_view value : Split(line.cells[2], ' ')) asked[{line.cells[0], line.cells[1]}].emplace(value);

    for (const auto& [place, values] : asked)
    {
        const auto& [name, column] = place;
        std::set<std::string> there;
        for (const AuthoredTable& table = content.Named(name); const AuthoredRow& row : table.rows)
        {
            const std::string& value = table.Cell(row, column);
            there.insert(value);
            if (name == "base_table" && !values.contains(value)) // the code's own list has all that it can hold
                content.complaints.Add({row.file, row.line, column}, "the program looks for no \"{0}\"", value);
        }
        std::string missing;
        // Each missing value brings its own space in front, so the message needs none after its
        // colon, and one complaint names them all. The match is exact: other than in CheckKeys,
        // case counts.
        for (const std::string& value : values)
            if (!there.contains(value)) missing += " " + value;
        if (!missing.empty()) content.Complain(name, "the program looks for rows with this {0}:{1}", column, missing);
    }
}
