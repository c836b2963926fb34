// Tables of everything that can fight or be collected: units, how heroes grow, and the album and the taming that offer them.
// A unit's id is kind x 1000000 + tribe x 100000 + grade x 1000 + number.
#pragma once

#include "tables/TableLoader.h"

// A unit: normal card, special hero, monster, boss or raid boss. Each grade of a special hero is a row of its own.
struct hero_tableData
{
    int index_ = -1, id_ = -1;
    int hero_name_id_ = -1, hero_description_id_ = -1;
    std::string sprite_name_;               // its card
    std::string sprite_flag_;               // special hero: dps, tank or heal; normal hero: the portrait in a lane slot
    std::string sprite_result_;             // large portrait of a new special hero
    std::string sprite_info_;               // figure in the detail popup
    std::string sprite_reward_;             // icon in reward lists
    std::string template_name_, skin_name_; // figure on the field
    int atk_type_ = -1;
    float movespeed_ = -1;
    float atk_speed_ = -1, hit_speed_ = -1; // in frames of the animation
    float bullet_speed_ = -1, atk_range_ = -1;
    float boss_range_ = -1; // of a boss: what near fighters get on top of their range
    float skill_size_ = -1;
    int immune_rate_ = -1; // at 100 nothing can hold the unit
    float health_ = -1, attack_ = -1, defense_ = -1;
    float crit_rating_ = -1, crit_damage_ = -1;
    float ignore_def_ = -1, ignore_atk_ = -1;
    float tribal_advantage_ = -1, tribal_weakness_ = -1; // percent
    float up_hp_ = -1, up_atk_ = -1, up_def_ = -1;       // factors on what a level adds; 0 counts as 1

    COLUMNS(index, id, hero_name_id, hero_description_id, sprite_name, sprite_flag, sprite_result, sprite_info, sprite_reward,
        template_name, skin_name, atk_type, movespeed, atk_speed, hit_speed, bullet_speed, atk_range, boss_range, skill_size,
        immune_rate, health, attack, defense, crit_rating, crit_damage, ignore_def, ignore_atk, tribal_advantage, tribal_weakness,
        up_hp, up_atk, up_def)
    static std::string_view KeyOf(std::string_view column) { return column == "template_name" ? "prefab_name" : column; }
};
using hero_tableLoader = TableLoader<hero_tableData>;

// What a special hero's level costs and adds, by grade. The row at position n is level n + 1.
struct hero_stats_tableData
{
    int level_ = -1, consume_gold_ = -1;
    float magic_hp_ = -1, magic_atk_ = -1, magic_def_ = -1;
    float rare_hp_ = -1, rare_atk_ = -1, rare_def_ = -1;
    float unique_hp_ = -1, unique_atk_ = -1, unique_def_ = -1;
    float epic_hp_ = -1, epic_atk_ = -1, epic_def_ = -1;
    float legendary_hp_ = -1, legendary_atk_ = -1, legendary_def_ = -1;
    float star1_hp_ = -1, star1_atk_ = -1, star1_def_ = -1; // stars are read by no rule
    float star2_hp_ = -1, star2_atk_ = -1, star2_def_ = -1;
    float star3_hp_ = -1, star3_atk_ = -1, star3_def_ = -1;
    float star4_hp_ = -1, star4_atk_ = -1, star4_def_ = -1;
    float star5_hp_ = -1, star5_atk_ = -1, star5_def_ = -1;
    float star6_hp_ = -1, star6_atk_ = -1, star6_def_ = -1;
    float star7_hp_ = -1, star7_atk_ = -1, star7_def_ = -1;

    COLUMNS(level, consume_gold, magic_hp, magic_atk, magic_def, rare_hp, rare_atk, rare_def, unique_hp, unique_atk, unique_def,
        epic_hp, epic_atk, epic_def, legendary_hp, legendary_atk, legendary_def, star1_hp, star1_atk, star1_def, star2_hp,
        star2_atk, star2_def, star3_hp, star3_atk, star3_def, star4_hp, star4_atk, star4_def, star5_hp, star5_atk, star5_def,
        star6_hp, star6_atk, star6_def, star7_hp, star7_atk, star7_def)
};
using hero_stats_tableLoader = TableLoader<hero_stats_tableData>;

// Price of raising a special hero to a grade, and how far its level can go there.
struct special_upgradeData
{
    std::string grade_;
    int upgrade_stone_ = -1;
    int magic_birth_ = -1, rare_birth_ = -1, unique_birth_ = -1; // copies needed, by the grade the hero was born with
    int limit_level_ = -1;

    COLUMNS(grade, upgrade_stone, magic_birth, rare_birth, unique_birth, limit_level)
};
using special_upgradeLoader = TableLoader<special_upgradeData>;

// Chances of a special merge. Three rows: magic, rare, unique. The columns: no, one and two shining cards merged.
struct special_chance_tableData
{
    std::string Tier_;
    float chance_01_ = -1, chance_02_ = -1, chance_03_ = -1;
    int battle_point_ = -1;

    COLUMNS(Tier, chance_01, chance_02, chance_03, battle_point)
};
using special_chance_tableLoader = TableLoader<special_chance_tableData>;

// One set of an album: up to three heroes, and four bonuses for owning them all. Ids are album x 100 + set.
struct hero_albumData
{
    int id_ = -1, active_ = -1;
    int album_name_id_ = -1;
    std::string album_benner_, album_full_image_;
    int album_description_id_ = -1;
    int hero1_id_ = -1, hero2_id_ = -1, hero3_id_ = -1;
    int string_id_ = -1;
    std::string buff_1_, stat_1_;
    int velue_string_1_ = -1;
    float value_1_ = -1;
    std::string buff_2_, stat_2_;
    int velue_string_2_ = -1;
    float value_2_ = -1;
    std::string buff_3_, stat_3_;
    int velue_string_3_ = -1;
    float value_3_ = -1;
    std::string buff_4_, stat_4_;
    int velue_string_4_ = -1;
    float value_4_ = -1;

    COLUMNS(id, active, album_name_id, album_benner, album_full_image, album_description_id, hero1_id, hero2_id, hero3_id,
        string_id, buff_1, stat_1, velue_string_1, value_1, buff_2, stat_2, velue_string_2, value_2, buff_3, stat_3,
        velue_string_3, value_3, buff_4, stat_4, velue_string_4, value_4)
};
using hero_albumLoader = TableLoader<hero_albumData>;

// A hero that taming can offer in one of its slots.
struct hero_taming_tableData
{
    int id_ = -1, slot_ = -1;
    int requier_vip_class_ = -1;
    int hero_id_ = -1;
    float appear_chance_velue_ = -1, success_rate_ = -1;
    int buy_dia_ = -1, try_count_ = -1;

    COLUMNS(id, slot, requier_vip_class, hero_id, appear_chance_velue, success_rate, buy_dia, try_count)
};
using hero_taming_tableLoader = TableLoader<hero_taming_tableData>;
