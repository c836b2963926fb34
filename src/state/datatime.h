// The player's clock: boosters, cool-downs, the day and what belongs to it.
#pragma once

#include "base/datetime.h"

#include <cstdint>

enum class eWeek;

class DataTime
{
public:
    int32_t AttendanceDay = 1; // the day to be claimed, from 1
    bool IsAttendance = false; // it has been
    DateTime GameSaveUtcTime;
    DateTime GameLoadUtcTime;
    DateTime StageUtcTime; // when the present wave was made

    int ATTENDANCEDAY() const; // place of today's reward in the registry; the last one beyond its end
    static DateTime Today() { return Clock::UtcNow().Date(); }
    static eWeek TodayWeek();
    void SetStage() { StageUtcTime = Clock::UtcNow(); }
    int DiffLoadSaveTime() const; // seconds from the last save to this start
};
