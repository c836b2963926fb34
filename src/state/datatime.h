// The player's clock: boosters, cool-downs, the day and what belongs to it.
#pragma once

#include "base/datetime.h"

#include <cstdint>

enum class eWeek;

class DataTime
{
public:
    // Boosters in seconds: what was granted, and (Update...) how much of it is used up.
    float AutoMergeTime = 0;
    float CardChargeTime = 0;
    float BattleSpeedTime = 0;
    float UpdateAutoMergeTime = 0;
    float UpdateCardChargeTime = 0;
    float UpdateBattleSpeedTime = 0;
    DateTime ReturnUtcTime;    // the end of the wait after a return
    DateTime ImmediateUtcTime; // and after a rush
    DateTime ResetUtcTime;     // the next midnight
    int32_t MaxNormalCardMergeLevel = 0;
    int32_t Current_Count = 7; // card charges
    int32_t ProfileIndex = 0;
    int32_t FreeImmediateCnt = 0; // rushes used today
    int32_t AttendanceDay = 1; // the day to be claimed, from 1
    int32_t HeroCardCnt = 0;
    bool IsAutoPlay = false; // automatic merging without end
    bool IsAutoPlayMonthly = false;
    bool IsMonthlyReward = false; // today's payout has come
    DateTime MonthlyUtcTime;
    bool IsAttendance = false; // it has been
    DateTime GameSaveUtcTime;
    DateTime GameLoadUtcTime;
    DateTime StageUtcTime; // when the present wave was made

    void InitTime(); // after a load: boosters that are used up end, and the battle gets its speed
    void AddAutoMergeTime(float addtime);
    void AddCardChargeTime(float addtime);
    void AddBattleSpeedTime(float addtime);
    void SetIsAutoPlayMonthly(bool isautoplaymonthly) { IsAutoPlay = IsAutoPlayMonthly = isautoplaymonthly; }
    void ClearResetTime() { ResetUtcTime = {}; }
    void SetOfflineReward() { GameLoadUtcTime = GameSaveUtcTime = {}; } // nothing is reckoned for that time again

    int ATTENDANCEDAY() const; // place of today's reward in the registry; the last one beyond its end
    static DateTime Today() { return Clock::UtcNow().Date(); }
    static eWeek TodayWeek();
    void SetStage() { StageUtcTime = Clock::UtcNow(); }
    int DiffLoadSaveTime() const; // seconds from the last save to this start
};
