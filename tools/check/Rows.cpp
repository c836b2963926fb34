// Rows that must be there, and rows that stand there twice.
#include "tools/check/Content.h"

namespace
{
// What no two rows of a table may share. Tables that are left out may repeat everything.
const std::vector<std::pair<std::string, std::vector<const char*>>> keys = {
    {"ad_popup", {"id"}},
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
    {"special_upgrade", {"grade"}},
    {"string_table", {"id"}},
    {"tutorial_info_table", {"id"}},
    {"tutorial_viewinfo_table", {"id", "step"}},
};

const std::string& CellOf(const AuthoredTable& table, const AuthoredRow& row, std::string_view key)
{
    return row.cells.at(size_t(table.ColumnOf(key)));
}
}

void CheckKeys(Content& content)
{
    for (const AuthoredTable& table : content.Tables())
        for (const auto& [name, columns] : keys)
        {
            if (name != table.type->TableName()) continue;
            std::map<std::string, const AuthoredRow*> found;
            for (const AuthoredRow& row : table.rows)
            {
                std::string key;
                for (const char* column : columns) key += (key.empty() ? "" : ", ") + CellOf(table, row, column);
                const auto [first, isNew] = found.try_emplace(ToLower(key), &row);
                if (!isNew)
                    content.complaints.Add({row.file, row.line, columns[0]}, "{0} stands at {1}:{2} too", key,
                        first->second->file, first->second->line);
            }
        }
}

void CheckAskedRows(Content& content, const std::filesystem::path& lists)
{
    std::map<std::pair<std::string, std::string>, std::string> missing; // by table and column
    const TabbedFile asked = ReadTabbedFile(lists / "rows.tsv", content.complaints);
    for (const TabbedFile::Line& line : asked.lines)
        for (const AuthoredTable& table : content.Tables())
        {
            if (table.type->TableName() != line.cells[0]) continue;
            std::set<std::string> there;
            for (const AuthoredRow& row : table.rows) there.insert(CellOf(table, row, line.cells[1]));
            for (const std::string_view value : Split(line.cells[2], ' '))
                if (!there.contains(std::string(value))) missing[{line.cells[0], line.cells[1]}] += " " + std::string(value);
        }
    for (const auto& [place, values] : missing)
        content.Complain(place.first, "the program looks for rows with this {0}:{1}", place.second, values);
}
