// Cells that name something else: a text, a unit, a reward, a picture, a word the program knows. One line for each column.
#include "tools/check/Content.h"

#include "foundation/ConstClass.h"
#include "rules/heroes/HeroAlbum.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/modes/ZOrnaCatacombMgr.h"
#include "rules/progress/DataBuff.h"
#include "rules/quests/Quests.h"
#include "rules/shop/ShopProduct.h"
#include "tables/TextTables.h"
#include "tables/heroes/HeroTables.h"
#include "tables/heroes/ItemTables.h"
#include "tables/heroes/SkillTypes.h"

#include <algorithm>
#include <functional>

namespace
{
using Test = std::function<std::string(Content& content, const std::string& cell)>; // what is wrong, or ""

// Makes a test for cells that hold the id of a text. values is how many values the texts of the
// column are filled with. The highest number wins for an id: a text named by a column with
// TextId() and by one with TextId(2) keeps 2, in whichever order they are read.
Test TextId(int values = 0)
{
    return [values](Content& content, const std::string& cell) -> std::string {
        // A cell that is no number is looked up as -1, and the complaint then names -1 rather than
        // the cell.
        const int id = ReadInt(cell).value_or(-1);
        content.valuesOfText[id] = std::max(values, content.valuesOfText[id]);
        if (content.Table<string_tableData>().FindTable("id_", id)) return "";
        return "there is no text " + std::to_string(id);
    };
}

// Units are heroes, bosses and monsters alike: columns such as hero_id, boss_id and monster are
// all looked up by id in the hero table.
Test Unit()
{
    return [](Content& content, const std::string& cell) -> std::string {
        if (content.Table<hero_tableData>().FindTable("id_", ReadInt(cell).value_or(-1))) return "";
        return "there is no unit \"" + cell + "\"";
    };
}

// The cell may also name nothing.
Test Maybe(Test test)
{
    // The inner test is copied into the new one, which lives on after this call returns. Empty, 0
    // and none are let through before it runs, so with TextId such a cell leaves nothing in
    // valuesOfText.
    return [test](Content& content, const std::string& cell) {
        return cell.empty() || cell == "0" || cell == "none" ? "" : test(content, cell);
    };
}

// Makes a test for a list of rewards. isStageAllowed is false for columns whose rewards are summed
// up, where an amount that grows with the stage is refused.
Test Reward(bool isStageAllowed = true)
{
    return [isStageAllowed](Content& content, const std::string& cell) -> std::string {
        // Holds one problem for the whole cell. Each check in the loop overwrites what was there,
        // so of several faults the last one found is told.
        std::string problem;
        for (const RewardEntry& entry : ReadReward(cell, problem))
        {
            // Ids from 1000000 on are heroes, such as 1000010, and lower ones are items; each kind
            // is looked up in its own table.
            const bool isHero = entry.id > 999'999;
            if (isHero && !content.Table<hero_tableData>().FindTable("id_", entry.id))
                problem = Format("there is no hero {0}", entry.id);
            // The enhance stones are taken as one range, which holds only as long as their
            // constants run from ITEM_HU_ENHANCE_STONE up to ITEM_NA_ENHANCE_STONE with nothing
            // else between.
            if (entry.id == ConstClass::ITEM_STONE || entry.id == ConstClass::ITEM_REFRESHTICKET ||
                (entry.id >= ConstClass::ITEM_HU_ENHANCE_STONE && entry.id <= ConstClass::ITEM_NA_ENHANCE_STONE))
                problem = Format("nothing can be had for item {0}; it is no reward", entry.id);
            if (!isHero && !content.Table<item_tableData>().FindTable("id_", entry.id))
                problem = Format("there is no item {0}", entry.id);
            if (entry.isByStage && !isStageAllowed)
                problem = "rewards that are summed up cannot grow with the stage: write no *maxstage here";
        }
        return problem;
    };
}

// Makes a test for cells that hold a name of the enum, in upper or lower case. Enum{} is there for
// its type, which picks the list of names.
template<class Enum> Test Word()
{
    return [](Content&, const std::string& cell) -> std::string {
        std::string known;
        for (const EnumName& name : NamesOf(Enum{}))
        {
            // max is left out of both the match and the list, so a cell with it is refused and the
            // complaint does not offer it.
            if (EqualsIgnoringCase(name.name, "max")) continue;
            if (EqualsIgnoringCase(name.name, cell)) return "";
            known += (known.empty() ? "" : ", ") + std::string(name.name);
        }
        return "\"" + cell + "\" is none of " + known;
    };
}

// Tests the pieces between commas one by one up to the first problem: in "7,8,9" with 8 and 9
// unknown, only 8 is told. The loop runs on, but the pieces after it are not tested.
Test EachOf(Test test)
{
    return [test](Content& content, const std::string& cell) {
        std::string problem;
        for (const std::string_view piece : Split(cell, ','))
            if (problem.empty()) problem = test(content, std::string(piece));
        return problem;
    };
}

// Only the pointer to the atlas name is kept, not the text. The test outlives this call, so the
// name must too, as the literals in References() do.
Test SpriteOf(const char* atlas)
{
    return [atlas](Content& content, const std::string& cell) -> std::string {
        if (content.HasSprite(atlas, cell)) return "";
        return "there is no picture \"" + cell + "\" in " + atlas;
    };
}

// folder and cell are joined as they are, so folder must end with a slash, as "Prefabs/3_FX/Buff/"
// does.
Test Template(const char* folder)
{
    return [folder](Content& content, const std::string& cell) -> std::string {
        if (content.HasTemplate(folder + cell)) return "";
        return "there is no template " + std::string(folder) + cell;
    };
}

Test Background()
{
    return [](Content& content, const std::string& cell) -> std::string {
        // The name is tested first, in upper or lower case, so a template that exists but has no
        // "bg" in its name is still refused. The lookup after it goes by the name alone, without a
        // folder.
        if (ToLower(cell).find("bg") == std::string::npos) return "backgrounds have \"bg\" in their names";
        return content.HasTemplateNamed(cell) ? "" : "there is no background \"" + cell + "\"";
    };
}

// One test for one or more columns of a table. A column may stand in several of these:
// exploration_name is tested as a text id and as a picture in Places, so its cells must pass both.
struct Reference
{
    const char* table;
    std::vector<const char*> columns;
    Test test;
};

const std::vector<Reference>& References()
{
    // Built at the first call and kept, so the tests with their captured values are made once.
    static const std::vector<Reference> all = {
        {"ad_popup", {"hero_name", "hero_description", "skill_info_id"}, TextId()},
        {"ad_popup", {"resource_name"}, SpriteOf("NormalHeroIcon")},
        {"ad_popup", {"sprite_info", "skill_icon"}, SpriteOf("HeroDetailIcon")},
        {"ad_popup", {"tribe_icon"}, SpriteOf("CommonComponentUI")},
        {"attendance_reward_table", {"reward"}, Reward()},
        {"base_table", {"reward"}, Reward()},
        {"buff_table", {"buff_type"}, Word<eDataBuff>()},
        {"buff_table", {"buff_icon"}, SpriteOf("CommonComponentUI")},
        {"buff_table", {"buff_name_id"}, TextId()},
        {"buff_table", {"buff_value_id"}, TextId(2)}, // some rows have none
        {"buff_table", {"buff_value_max"}, TextId(1)},
        {"catacomb_base_table", {"value2"},
            Maybe([](Content& content, const std::string& cell) { return ReadInt(cell) ? "" : Word<eLimit>()(content, cell); })},
        {"catacomb_table", {"available"}, EachOf(Word<eWeek>())},
        {"catacomb_table", {"boss_id", "king_id"}, Unit()},
        {"catacomb_table", {"boss_reward", "king_reward"}, Reward(false)},
        {"catacomb_table", {"bgimage"}, Background()},
        {"combo_table", {"combo_reward_1", "combo_reward_2", "combo_reward_3", "combo_reward_4"}, Reward(false)},
        {"darkcrack_rank_table", {"rank_type"}, Word<eRank>()},
        {"darkcrack_rank_table", {"reward"}, Reward()},
        {"darkcrack_table", {"boss_id"}, Unit()},
        {"darkcrack_table", {"boss_reward"}, Reward(false)},
        {"darkcrack_table", {"bgimage"}, Background()},
        {"error_code", {"string_id"}, Maybe(TextId())},
        {"exploration_table", {"exploration_name"}, TextId()},
        {"exploration_table", {"exploration_name"}, SpriteOf("Places")},
        {"exploration_table", {"requ_grade"}, Word<eHeroGradeType>()},
        {"exploration_table", {"trib"}, EachOf(Word<eTribeType>())},
        {"exploration_table", {"reward"}, Reward()},
        {"game_guide", {"title_name", "description_01", "description_02"}, TextId()},
        {"hero_album", {"album_name_id"}, TextId()},
        {"hero_album", {"album_description_id", "string_id"}, Maybe(TextId())},
        {"hero_album", {"album_benner", "album_full_image"}, SpriteOf("HeroAlbumUI")},
        {"hero_album", {"hero1_id", "hero2_id", "hero3_id"}, Maybe(Unit())},
        {"hero_album", {"buff_1", "buff_2", "buff_3", "buff_4"}, Maybe(Word<eDataBuff>())},
        {"hero_album", {"stat_1", "stat_2", "stat_3", "stat_4"}, Maybe(Word<eStat>())},
        {"hero_album", {"velue_string_1", "velue_string_2", "velue_string_3", "velue_string_4"}, Maybe(TextId())},
        {"hero_skill_table", {"skill_name_id", "skill_info_id"}, Maybe(TextId())},
        {"hero_skill_table", {"skill_icon"}, Maybe(SpriteOf("HeroDetailIcon"))},
        {"hero_skill_table", {"effecttype"}, Word<eSkillEffectType>()},
        {"hero_skill_table", {"skill_type"}, Word<eSkillActiveType>()},
        {"hero_skill_table", {"acttype"}, Word<eSkillActType>()},
        {"hero_skill_table", {"objecttype"}, Word<eArouseObjectType>()},
        {"hero_skill_table", {"coolingtype"}, Word<eArouseCoolingTimeType>()},
        {"hero_skill_table", {"targettype"}, Word<eArouseTargetType>()},
        {"hero_skill_table", {"nontarget"}, Word<eNonTarget>()},
        {"hero_skill_table", {"atk_type"}, Word<eAttackType>()},
        {"hero_skill_table", {"effectrangetype"}, Word<eArouseEffectRangeType>()},
        {"hero_skill_table", {"g_movepos_type"}, Word<eBackWardType>()},
        {"hero_skill_table", {"buff_1", "buff_2"}, Maybe(Template("Prefabs/3_FX/Buff/"))},
        {"hero_table", {"hero_name_id", "hero_description_id"}, TextId()},
        {"hero_taming_table", {"hero_id"}, Unit()},
        {"item_table", {"item_name", "item_info"}, TextId()},
        {"item_table", {"resourcename"}, SpriteOf("RewardItemIcon")},
        {"monsterid_table", {"monster"}, EachOf(Unit())},
        {"offline_time_reward", {"reward"}, Reward()},
        {"profile_image", {"hero_name_id"}, TextId()},
        {"profile_image", {"sprite_reward"}, SpriteOf("RewardHeroIcon")},
        {"quest_achievement", {"name"}, Word<eAchievement>()},
        {"quest_achievement", {"strname"}, TextId(1)}, // filled with the goal
        {"quest_achievement", {"reward"}, Reward()},
        {"quest_daily", {"name"}, Word<eDaily>()},
        {"quest_daily", {"strname"}, TextId()},
        {"quest_daily", {"reward"}, Reward()},
        {"rewards_table", {"name"}, Word<eReward>()},
        {"rewards_table", {"rewards"}, Reward()},
        {"shop_battlepass_table", {"free_reward", "pass1_reward", "pass2_reward"}, Reward()},
        {"shop_products_table", {"active"}, Word<eActiveState>()},
        {"shop_products_table", {"purchase_type"}, Word<eShopPurchase>()},
        {"shop_products_table", {"product_label", "product_des"}, TextId()},
        {"shop_products_table", {"resourcename"}, SpriteOf("RewardItemIcon")},
        {"shop_products_table", {"resourcename_bg", "resource_more", "resource_content"}, Maybe(SpriteOf("RewardItemIcon"))},
        {"shop_products_table", {"reward"},
            [](Content& content, const std::string& cell) {
                // The pass product names a table here instead of rewards, so the cell is let
                // through; CheckShop complains when a product other than 1201 has it.
                return cell == "shop_battlepass_table" ? "" : Reward()(content, cell);
            }},
        {"shop_vip_table", {"vip_reward"}, Reward()},
        {"shop_vip_table", {"vip_description"}, TextId()},
        {"sound_table", {"name"},
            [](Content& content, const std::string& cell) {
                return content.HasSound(cell) ? "" : "there is no sound \"" + cell + "\"";
            }},
        {"special_upgrade", {"grade"}, Word<eHeroGradeType>()},
        {"tutorial_info_table", {"title_string_index"}, TextId()},
        {"tutorial_viewinfo_table", {"string_index"}, Maybe(TextId())},
    };
    return all;
}
}

// Runs each test over its columns and all rows of its table. This also fills valuesOfText through
// the TextId tests, so whoever needs those numbers must come after it.
void CheckReferences(Content& content)
{
    for (const Reference& reference : References())
    {
        const AuthoredTable& table = content.Named(reference.table);
        for (const char* column : reference.columns)
            for (size_t row = 0; row < table.rows.size(); row++)
            {
                const std::string problem = reference.test(content, table.Cell(table.rows[row], column));
                // The problem goes in as a value for {0}, not as the template itself, since it may
                // quote a cell that holds braces.
                if (!problem.empty()) content.complaints.Add(table.PlaceOf(int(row), column), "{0}", problem);
            }
    }
}
