// Tables of rules that belong to no single screen: the game's numbers by name, the server's answers, sounds, profile pictures.
#pragma once

#include "tables/TableLoader.h"

// A named rule such as "return_cooltime": up to two numbers, a price and a reward.
struct base_tableData
{
    std::string name_;
    float value1_ = -1, value2_ = -1;
    float consume_ = -1;
    std::string reward_;

    COLUMNS(name, value1, value2, consume, reward)
};
using base_tableLoader = TableLoader<base_tableData>;
std::vector<std::string_view> AskedRules(); // the names that the game looks for

// What the game does when the server refuses something.
struct error_codeData
{
    std::string error_name_;
    int error_code_ = -1;
    int move_start_ = -1; // after the message: 1 starts the game again, 2 quits it
    int string_id_ = -1;  // of the message; 0: none

    COLUMNS(error_name, error_code, move_start, string_id)
};
using error_codeLoader = TableLoader<error_codeData>;

// A sound is played by its name. Numbers from 10000 to 19999 are music.
struct sound_tableData
{
    int index_ = -1;
    std::string name_, path_;

    COLUMNS(index, name, path)
};
using sound_tableLoader = TableLoader<sound_tableData>;

// A picture that a player can show beside his name.
struct profile_imageData
{
    int index_ = -1;
    int hero_name_id_ = -1; // its tip; from number 11 on also the special hero one must own
    std::string sprite_reward_;

    COLUMNS(index, hero_name_id, sprite_reward)
};
using profile_imageLoader = TableLoader<profile_imageData>;

// The weight of one stat in a hero's combat power.
struct power_calculateData
{
    std::string name_;
    float coefficient_ = -1;

    COLUMNS(name, coefficient)
};
using power_calculateLoader = TableLoader<power_calculateData>;

struct player_levelData
{
    int player_level_ = -1, stage_condition_ = -1;
    float offreward_persec_ = -1;

    COLUMNS(player_level, stage_condition, offreward_persec)
};
using player_levelLoader = TableLoader<player_levelData>;
