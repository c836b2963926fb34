// The rules row: the game's single numbers. `base_table` fills it; what the table leaves out keeps the value given here.
// Times are seconds, prices diamonds; an unlock stage is compared with the best stage, return_stage with the stage shown.
#pragma once

#include "rules/TableReward.h"

#include <cstdint>
#include <utility>

struct DataBase
{
    float return_cooltime = 1800;
    float return_cooltime_dia = 1.8f; // the price of a doubled return is the stage divided by this
    float immediate_cooltime = 5400;
    int32_t immediate_cooltime_dia = 10;
    int32_t immediate_freetime = 1; // free rushes a day
    int32_t immediate_stage_cnt = 10;

    // Boosters: the most that can be held, what diamonds buy, what an advert gives, the price.
    float auto_play_max = 2400;
    float auto_play = 2400;
    float auto_play_ad = 600;
    int32_t auto_play_dia = 200;
    float charge_speed_max = 2400;
    float charge_speed = 2400;
    float charge_speed_ad = 600;
    int32_t charge_speed_dia = 200;
    float charge_base_speed = 7; // for one card charge, without boost and buffs
    float battle_speed_max = 2400;
    float battle_speed = 2400;
    float battle_speed_ad = 600;
    int32_t battle_speed_dia = 200;
    float no_touch_time = 10;
    int32_t charge_max_cnt = 7;

    // Gift boxes and gift cards on the board. 0 or less between two of them: none come.
    float event_present_box = 60;
    float event_present_box_close = 20;
    int32_t event_present_box_dia = 50;
    RewardList lstboxitem;
    float event_present_card = 70;
    float event_present_card_icon_close = 60;
    int32_t event_present_card_dia = 50;
    RewardList lstcardhero;

    float normal_speed_merge = 30;
    float normal_speed_charge = 30;
    float auto_speed_merge = 3;
    float auto_speed_charge = 3;
    int32_t hero_taming_searchcount = 10; // free ones a day
    int32_t hero_taming_searchdia = 10;
    float battle_hero_size_min = 0.8f; // of a unit at the top of the field; max at the bottom
    float battle_hero_size_max = 1.2f;
    int32_t hero_exchange_dia = 100;
    int32_t hero_reset_dia = 10;

    int32_t hero_taming_stage = 100;
    int32_t auto_play_stage = 120;
    int32_t battle_speed_stage = 100;
    int32_t charge_speed_stage = 30;
    int32_t buff_stage = 50;
    int32_t return_stage = 50; // a return needs a stage above it
    int32_t immediate_stage = 50;
    int32_t exploration_stage = 200;
    int32_t darkcrack_stage = 500;
    int32_t catacomb_stage = 300;
    int32_t arena_stage = 2000;

    float combo_time = 2; // the next merge must follow within it
    float shining_rate_basis = 50;
    float shining_rate_basis_rest = 9950;
    float battle_camera = 9.6f;
    float battle_camera_zoom = 12;
    float catacomb_camera = 9.6f;
    float catacomb_camera_zoom = 12;

    // The hint to put a card into the lane: shown while more slots than this are empty.
    int32_t normal_equip_guide_stage_start = 10;
    int32_t normal_equip_guide_stage_end = 50;
    float equip_guide_cooltime_normal = 5;
    float equip_guide_cooltime_special = 5;
    int32_t equip_guide_slot_normal = 2;
    int32_t equip_guide_slot_special = 0;

    float darkcrackrange_short = 6;
    float darkcrackrange_long = 6;

    // A tribe's chapters open when the tribe named beside has reached the stage.
    int32_t open_fi_stage = 200;
    eTribeType open_fi_stage_condition = eTribeType::human;
    int32_t open_an_stage = 200;
    eTribeType open_an_stage_condition = eTribeType::fish;
    int32_t open_na_stage = 200;
    eTribeType open_na_stage_condition = eTribeType::animal;

    int32_t fever_combo_count = 10;
    int32_t fever_time = 5;
    int32_t review_open = 3;
    float notice_display_time = 3;
    float notice_delay_time = 30;
    int32_t change_nickname = 50;

    // Id and packed count of one entry; (-1, -1) when there is none.
    std::pair<int, int64_t> GetBoxItem(int select) const;
    std::pair<int, int64_t> GetCardHero(int select) const;
};
