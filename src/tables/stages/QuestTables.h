// Tables of what a player gets for playing: quests, attendance, first cards, time away.
#pragma once

#include "tables/TableLoader.h"

// One tier of an achievement.
struct quest_achievementData
{
    int category_ = -1;
    std::string name_;
    int strname_ = -1, goal_ = -1;
    std::string reward_;

    COLUMNS(category, name, strname, goal, reward)
};
using quest_achievementLoader = TableLoader<quest_achievementData>;

struct quest_dailyData
{
    std::string name_;
    int strname_ = -1, count_ = -1;
    std::string reward_;

    COLUMNS(name, strname, count, reward)
};
using quest_dailyLoader = TableLoader<quest_dailyData>;

// A bundle by name, such as the one of the first card of a level.
struct rewards_tableData
{
    std::string name_, rewards_;

    COLUMNS(name, rewards)
};
using rewards_tableLoader = TableLoader<rewards_tableData>;

// A day of attendance: the row's position. After the last row comes the first again.
struct attendance_reward_tableData
{
    std::string daylist_, reward_;

    COLUMNS(daylist, reward)
};
using attendance_reward_tableLoader = TableLoader<attendance_reward_tableData>;

// What waits for a player who was away for so many seconds.
struct offline_time_rewardData
{
    int time_ = -1;
    std::string reward_;
    int double_diamonds_ = -1;
    int unlock_vip_ = -1, unlock_level_ = -1;

    COLUMNS(time, reward, double_diamonds, unlock_vip, unlock_level)
};
using offline_time_rewardLoader = TableLoader<offline_time_rewardData>;
