// The chapters of the four tribes, one row each with its ten stages.
#pragma once

#include "tables/TableLoader.h"

struct StageRow
{
    int stage_max_ = -1; // the stage number behind the chapter; 0: it repeats for ever
    // Of each stage: the monsters' level, how many come in a wave, and their group, as "12" or with fixed places "12(0,2)".
    int level_01_ = -1, num_01_ = -1;
    std::string monsterid_01_;
    int level_02_ = -1, num_02_ = -1;
    std::string monsterid_02_;
    int level_03_ = -1, num_03_ = -1;
    std::string monsterid_03_;
    int level_04_ = -1, num_04_ = -1;
    std::string monsterid_04_;
    int level_05_ = -1, num_05_ = -1;
    std::string monsterid_05_;
    int limittime_05_ = -1;
    int level_06_ = -1, num_06_ = -1;
    std::string monsterid_06_;
    int level_07_ = -1, num_07_ = -1;
    std::string monsterid_07_;
    int level_08_ = -1, num_08_ = -1;
    std::string monsterid_08_;
    int level_09_ = -1, num_09_ = -1;
    std::string monsterid_09_;
    int level_10_ = -1, num_10_ = -1;
    std::string monsterid_10_;
    int limittime_10_ = -1;
    int wave_count_ = -1;
    int gold_rewards_ = -1, stone_rewards_ = -1; // a cleared wave; a beaten boss
    int return_gold_ = -1, return_point_ = -1;
    int return_stone_ = -1, return2_stone_ = -1; // of the own tribe; of each other one
    float zoom_out_ = -1;                        // the camera in boss stages
    std::string bgimage_;

    COLUMNS(stage_max, level_01, num_01, monsterid_01, level_02, num_02, monsterid_02, level_03, num_03, monsterid_03, level_04,
        num_04, monsterid_04, level_05, num_05, monsterid_05, limittime_05, level_06, num_06, monsterid_06, level_07, num_07,
        monsterid_07, level_08, num_08, monsterid_08, level_09, num_09, monsterid_09, level_10, num_10, monsterid_10,
        limittime_10, wave_count, gold_rewards, stone_rewards, return_gold, return_point, return_stone, return2_stone, zoom_out,
        bgimage)
};

struct stage_hu_tableData : StageRow
{
};
struct stage_fi_tableData : StageRow
{
};
struct stage_an_tableData : StageRow
{
};
struct stage_na_tableData : StageRow
{
};
using stage_hu_tableLoader = TableLoader<stage_hu_tableData>;
using stage_fi_tableLoader = TableLoader<stage_fi_tableData>;
using stage_an_tableLoader = TableLoader<stage_an_tableData>;
using stage_na_tableLoader = TableLoader<stage_na_tableData>;

// Bands of a stage ranking. The server ranks without it; nothing loads this table.
struct stage_rank_tableData
{
    int index_ = -1, rank_ = -1;
    std::string rank_type_, reward_;

    COLUMNS(index, rank, rank_type, reward)
};
using stage_rank_tableLoader = TableLoader<stage_rank_tableData>;
