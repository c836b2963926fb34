#include "rules/quests/AttendanceReward.h"

#include "tables/stages/QuestTables.h"

void AttendanceReward::SetAttendanceReward(const attendance_reward_tableData& row)
{
    Day = row.daylist_;
    Reward = row.reward_;
    TableReward::MakeReward(Reward, LstItem, LstHero);
}
