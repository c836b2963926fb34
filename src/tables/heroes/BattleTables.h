// Tables of the field: where units stand, which monsters come together, and how monsters grow.
#pragma once

#include "tables/TableLoader.h"

// One axis of one formation: x, y, z of the main lane, and the same with "catacomb_" or "darkcrack_" before them.
struct battlepostableData
{
    std::string position_;
    float deckhero_1_ = -1, deckhero_2_ = -1, deckhero_3_ = -1, deckhero_4_ = -1, deckhero_5_ = -1;
    float deckhero_diff_ = -1; // from where the heroes walk in
    float deckenemy_1_ = -1, deckenemy_2_ = -1, deckenemy_3_ = -1, deckenemy_4_ = -1, deckenemy_5_ = -1;
    float deckenemy_diff_ = -1;
    float stagemove_speed_ = -1; // read in the rows of x

    COLUMNS(position, deckhero_1, deckhero_2, deckhero_3, deckhero_4, deckhero_5, deckhero_diff, deckenemy_1, deckenemy_2,
        deckenemy_3, deckenemy_4, deckenemy_5, deckenemy_diff, stagemove_speed)
};
using battlepostableLoader = TableLoader<battlepostableData>;

// A group of monsters from which the waves of a stage are drawn: unit ids with commas between them.
struct monsterid_tableData
{
    int index_ = -1;
    std::string monster_;

    COLUMNS(index, monster)
};
using monsterid_tableLoader = TableLoader<monsterid_tableData>;

// Factors on a monster's stats at a level.
struct monster_growth_statsData
{
    int level_ = -1;
    float growth_hp_ = -1, growth_atk_ = -1, growth_def_ = -1;

    COLUMNS(level, growth_hp, growth_atk, growth_def)
};
using monster_growth_statsLoader = TableLoader<monster_growth_statsData>;

// The same for bosses.
struct boss_growth_statsData
{
    int level_ = -1;
    float growth_hp_ = -1, growth_atk_ = -1, growth_def_ = -1;

    COLUMNS(level, growth_hp, growth_atk, growth_def)
};
using boss_growth_statsLoader = TableLoader<boss_growth_statsData>;
