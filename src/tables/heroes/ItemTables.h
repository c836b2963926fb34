// Tables of what a player gathers besides heroes: items, permanent buffs, rewards for combos.
#pragma once

#include "tables/TableLoader.h"

// An item or currency, such as 10001 gold.
struct item_tableData
{
    int id_ = -1;
    int item_name_ = -1, item_info_ = -1; // texts: name and tip
    std::string resourcename_;            // icon in RewardItemIcon

    COLUMNS(id, item_name, item_info, resourcename)
};
using item_tableLoader = TableLoader<item_tableData>;

// One level of a permanent buff, and what it asks of the player.
struct buff_tableData
{
    int id_ = -1;
    std::string buff_type_, buff_icon_;
    int buff_name_id_ = -1;
    int buff_value_id_ = -1, buff_value_max_ = -1; // value line with "now" and "then", and the one of the top level
    int buff_lv_ = -1;
    int require_stage_ = -1, requier_vip_class_ = -1;
    int upgrade_coin_ = -1;
    float default_value_ = -1, value_ = -1;
    std::string description_;

    COLUMNS(id, buff_type, buff_icon, buff_name_id, buff_value_id, buff_value_max, buff_lv, require_stage, requier_vip_class,
        upgrade_coin, default_value, value, description)
};
using buff_tableLoader = TableLoader<buff_tableData>;

// What a combo of so many merges adds to the reward, by tribe: human, fish, animal, nature.
struct combo_tableData
{
    int combo_ = -1;
    std::string combo_reward_1_, combo_reward_2_, combo_reward_3_, combo_reward_4_;

    COLUMNS(combo, combo_reward_1, combo_reward_2, combo_reward_3, combo_reward_4)
};
using combo_tableLoader = TableLoader<combo_tableData>;
