/*
 * Splits the reward text of an attendance row into items and heroes, and wraps the day: of 7, 6
 * leads to 7 and 7 to 1.
 */
#include "rules/quests/AttendanceReward.h"

#include "rules/DataGlobal.h"
#include "tables/stages/QuestTables.h"

int AttendanceReward::DayAfter(int day) { return day < int(DataGlobal::LstAttendanceReward.size()) ? day + 1 : 1; }

void AttendanceReward::SetAttendanceReward(const attendance_reward_tableData& row)
{
    Day = row.daylist_;
    Reward = row.reward_;
    TableReward::MakeReward(Reward, LstItem, LstHero);
}
