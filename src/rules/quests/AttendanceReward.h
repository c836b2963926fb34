// What one day of attendance brings.
#pragma once

#include "rules/TableReward.h"

struct attendance_reward_tableData;

struct AttendanceReward
{
    std::string Day;
    std::string Reward;
    RewardList LstItem;
    RewardList LstHero;

    void SetAttendanceReward(const attendance_reward_tableData& row);
    bool IsItemOrHero() const { return !LstItem.empty(); } // false: only heroes
    bool IsReceive() const { return false; }
};
