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

    static int DayAfter(int day); // counted from 1; the last one is followed by the first

    void SetAttendanceReward(const attendance_reward_tableData& row);
    bool IsItemOrHero() const { return !LstItem.empty(); } // false: only heroes
    bool IsReceive() const { return false; }
};
