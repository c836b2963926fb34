// Tables that explain and promote: tutorials and their steps, the game guide, house adverts.
#pragma once

#include "tables/TableLoader.h"

struct tutorial_info_tableData
{
    int id_ = -1, type_ = -1;
    int title_string_index_ = -1, max_step_ = -1;
    std::string rewards_index_;

    COLUMNS(id, type, title_string_index, max_step, rewards_index)
};
using tutorial_info_tableLoader = TableLoader<tutorial_info_tableData>;

// A step of a tutorial: what it says, what it points at, and how often the player must do it.
struct tutorial_viewinfo_tableData
{
    int id_ = -1, step_ = -1;
    int string_index_ = -1, repeat_ = -1, open_dialog_ = -1;
    int effect_type_ = -1, effect_index_ = -1, action_ = -1;
    std::string action_token_, action_target_node_;

    COLUMNS(id, step, string_index, repeat, open_dialog, effect_type, effect_index, action, action_token, action_target_node)
};
using tutorial_viewinfo_tableLoader = TableLoader<tutorial_viewinfo_tableData>;

// A topic of the guide: two pages with a picture each.
struct game_guideData
{
    std::string name_;
    int title_name_ = -1;
    int description_01_ = -1;
    std::string image_01_;
    int description_02_ = -1;
    std::string image_02_;

    COLUMNS(name, title_name, description_01, image_01, description_02, image_02)
};
using game_guideLoader = TableLoader<game_guideData>;

// A hero that is shown when no advert is to be had.
struct ad_popupData
{
    int id_ = -1;
    std::string resource_name_, sprite_info_, tribe_icon_;
    int hero_name_ = -1, hero_description_ = -1;
    std::string skill_icon_;
    int skill_info_id_ = -1;

    COLUMNS(id, resource_name, sprite_info, tribe_icon, hero_name, hero_description, skill_icon, skill_info_id)
};
using ad_popupLoader = TableLoader<ad_popupData>;
