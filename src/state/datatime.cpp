/*
 * Works out what the clock fields mean for today: the place of the attendance reward, the weekday
 * and the time spent away.
 */
#include "state/datatime.h"

#include "base/log.h"
#include "modes/rules/zornacatacomb.h"
#include "state/rules/dataglobal.h"

void DataTime::InitTime() { NotBuilt("DataTime::InitTime"); }
void DataTime::AddAutoMergeTime(float) { NotBuilt("DataTime::AddAutoMergeTime"); }
void DataTime::AddCardChargeTime(float) { NotBuilt("DataTime::AddCardChargeTime"); }
void DataTime::AddBattleSpeedTime(float) { NotBuilt("DataTime::AddBattleSpeedTime"); }

int DataTime::ATTENDANCEDAY() const
{
    const int days = int(DataGlobal::LstAttendanceReward.size());
    // With 7 rewards, day 1 gives place 0, and day 8 or day 0 gives place 6. An empty registry
    // gives -1, so callers test for that before they index.
    return AttendanceDay >= 1 && AttendanceDay <= days ? AttendanceDay - 1 : days - 1;
}

eWeek DataTime::TodayWeek()
{
    const int day = Today().DayOfWeek();
    // DayOfWeek counts Sunday as 0, which goes to its own enumerator; the other days are cast by
    // number.
    return day == 0 ? eWeek::sun : eWeek(day);
}

// A save time of zero ticks means there is nothing to measure from.
int DataTime::DiffLoadSaveTime() const { return GameSaveUtcTime.ticks == 0 ? 0 : int(GameLoadUtcTime.SecondsSince(GameSaveUtcTime)); }
