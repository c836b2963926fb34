// Tables of the modes beside the main lane: catacomb, dark-crack raid, dispatches.
#pragma once

#include "tables/TableLoader.h"

// A wave of the catacomb: its boss, and the king that may stand in its place. boss_grade is grade x 1000 + wave.
struct catacomb_tableData
{
    int boss_grade_ = -1;
    std::string bgimage_;
    std::string available_; // weekdays on which the grade is open; its first row counts
    float king_rate_ = -1;
    int boss_level_ = -1, boss_id_ = -1;
    float boss_gethero_rate_ = -1;
    int boss_rwd_gold_ = -1, boss_rwd_rpoint_ = -1; // the rwd columns are read by no rule
    std::string boss_rwd_hero_, boss_reward_;
    int king_id_ = -1;
    float king_gethero_rate_ = -1;
    int king_rwd_gold_ = -1, king_rwd_rpoint_ = -1;
    std::string king_reward_;

    COLUMNS(boss_grade, bgimage, available, king_rate, boss_level, boss_id, boss_gethero_rate, boss_rwd_gold, boss_rwd_rpoint,
        boss_rwd_hero, boss_reward, king_id, king_gethero_rate, king_rwd_gold, king_rwd_rpoint, king_reward)
};
using catacomb_tableLoader = TableLoader<catacomb_tableData>;

// A named rule of the catacomb.
struct catacomb_base_tableData
{
    std::string name_;
    float value1_ = -1;
    std::string value2_;
    std::string consume_; // prices: "1=100,2=200"

    COLUMNS(name, value1, value2, consume)
};
using catacomb_base_tableLoader = TableLoader<catacomb_base_tableData>;

// A step of the raid: the boss until the run's damage reaches the threshold. boss_grade is grade x 1000 + step.
struct darkcrack_tableData
{
    int boss_grade_ = -1;
    std::string bgimage_;
    int boss_level_ = -1, boss_id_ = -1;
    int damage_ = -1;
    int boss_rwd_gold_ = -1, boss_rwd_dia_ = -1, boss_rwd_stone_ = -1; // read by no rule
    std::string boss_reward_;

    COLUMNS(boss_grade, bgimage, boss_level, boss_id, damage, boss_rwd_gold, boss_rwd_dia, boss_rwd_stone, boss_reward)
};
using darkcrack_tableLoader = TableLoader<darkcrack_tableData>;

// A named rule of the raid.
struct darkcrack_base_tableData
{
    std::string name_;
    float value1_ = -1;

    COLUMNS(name, value1)
};
using darkcrack_base_tableLoader = TableLoader<darkcrack_base_tableData>;

// A band of the raid's ranking and its reward. index is grade x 100 + number; rank ends the band, as place or in percent.
struct darkcrack_rank_tableData
{
    int index_ = -1, rank_ = -1;
    std::string rank_type_, reward_;

    COLUMNS(index, rank, rank_type, reward)
};
using darkcrack_rank_tableLoader = TableLoader<darkcrack_rank_tableData>;

// A dispatch that the adventure board can offer: which heroes it wants, how long it takes, what it brings.
struct exploration_tableData
{
    int id_ = -1, exploration_group_ = -1;
    int exploration_name_ = -1;
    int requ_exproration_lv_ = -1;
    int requ_hero_count_ = -1; // special heroes one must own before it is offered
    float appear_chance_velue_ = -1;
    int time_ = -1; // seconds
    int requ_hero_ = -1;
    std::string requ_grade_;
    std::string trib_; // a tribe for each hero: "human,fish"
    std::string reward_;
    int exproation_exp_ = -1;

    COLUMNS(id, exploration_group, exploration_name, requ_exproration_lv, requ_hero_count, appear_chance_velue, time, requ_hero,
        requ_grade, trib, reward, exproation_exp)
};
using exploration_tableLoader = TableLoader<exploration_tableData>;
