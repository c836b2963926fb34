#include "tables/AllTables.h"

#include "tables/RuleTables.h"
#include "tables/TextTables.h"
#include "tables/heroes/BattleTables.h"
#include "tables/heroes/HeroTables.h"
#include "tables/heroes/ItemTables.h"
#include "tables/heroes/SkillTable.h"
#include "tables/stages/GuideTables.h"
#include "tables/stages/ModeTables.h"
#include "tables/stages/QuestTables.h"
#include "tables/stages/ShopTables.h"
#include "tables/stages/StageTables.h"

namespace
{
template<class... Loaders> std::vector<std::unique_ptr<JSONLoader>> Make()
{
    std::vector<std::unique_ptr<JSONLoader>> made;
    (made.push_back(std::make_unique<Loaders>()), ...);
    return made;
}
}

std::vector<std::unique_ptr<JSONLoader>> MakeAllTables()
{
    return Make<ad_popupLoader, attendance_reward_tableLoader, banned_string_tableLoader, base_tableLoader, battlepostableLoader,
        boss_growth_statsLoader, buff_tableLoader, catacomb_base_tableLoader, catacomb_tableLoader, combo_tableLoader,
        darkcrack_base_tableLoader, darkcrack_rank_tableLoader, darkcrack_tableLoader, error_codeLoader, exploration_tableLoader,
        game_guideLoader, hero_albumLoader, hero_skill_tableLoader, hero_stats_tableLoader, hero_tableLoader,
        hero_taming_tableLoader, item_tableLoader, monster_growth_statsLoader, monsterid_tableLoader, offline_time_rewardLoader,
        player_levelLoader, power_calculateLoader, profile_imageLoader, quest_achievementLoader, quest_dailyLoader,
        rewards_tableLoader, shop_battlepass_tableLoader, shop_products_tableLoader, shop_vip_tableLoader, sound_tableLoader,
        special_chance_tableLoader, special_upgradeLoader, stage_an_tableLoader, stage_fi_tableLoader, stage_hu_tableLoader,
        stage_na_tableLoader, stage_rank_tableLoader, string_tableLoader, tutorial_info_tableLoader,
        tutorial_viewinfo_tableLoader>();
}

std::unique_ptr<JSONLoader> MakeTable(std::string_view name)
{
    for (auto& table : MakeAllTables())
        if (table->TableName() == name) return std::move(table);
    return nullptr;
}
