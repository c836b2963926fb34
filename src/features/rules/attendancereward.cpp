/*
 * Takes the day and the reward from one attendance row and has MakeReward work the reward out with
 * the item and hero lists.
 */
#include "features/rules/attendancereward.h"

#include "tables/stages/questtables.h"

void AttendanceReward::SetAttendanceReward(const attendance_reward_tableData& row)
{
    Day = row.daylist_;
    Reward = row.reward_;
    TableReward::MakeReward(Reward, LstItem, LstHero);
}
