// The reward for coming every day.
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"

// Turns the attendance day, which counts from 1, into an index into the reward list, and answers
// from it which days are received and whether today's reward is open. All answers come from the
// one DataTime record of the user.
int DataTime::ATTENDANCEDAY() const
{
    const int days = int(DataGlobal::LstAttendanceReward.size());
    // With seven rewards, day 3 gives index 2, while day 0 or day 8 gives the last index, 6. An
    // empty list gives -1.
    return AttendanceDay >= 1 && AttendanceDay <= days ? AttendanceDay - 1 : days - 1;
}

bool DataTime::IsOpenAttendance() const { return DataUserMgr::Instance().IsSpecialCard(); }

bool DataTime::IsCheckAttendance() const
{
    // The range is tested on the raw day, because ATTENDANCEDAY() turns a day outside it into a
    // valid index.
    return !IsAttendance && AttendanceDay >= 1 && AttendanceDay <= int(DataGlobal::LstAttendanceReward.size()) &&
        IsOpenAttendance();
}

bool DataGlobal::IsOpenAttendance()
{
    const DataTime& time = DataUserMgr::Instance().DataTime;
    return time.IsOpenAttendance() && !time.IsAttendance;
}

bool DataGlobal::IsCompareAttendace(int day) { return day == DataUserMgr::Instance().DataTime.ATTENDANCEDAY(); }

bool DataGlobal::IsReceiveAttendance(int day)
{
    const DataTime& time = DataUserMgr::Instance().DataTime;
    // Today depends on the flag; earlier days count as received and later ones do not.
    return IsCompareAttendace(day) ? time.IsAttendance : day < time.ATTENDANCEDAY();
}
