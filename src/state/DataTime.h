// The player's clock: his boosters, the waits after a return and a rush, and the day, which ends at midnight UTC. It runs on
// the device's time, in the battle scene only; the server's replies write into its fields.
#pragma once

#include "base/DateTime.h"
#include "base/Fields.h"

#include <cstdint>
#include <functional>
#include <string>

enum class eWeek;

class DataTime
{
public:
    // Boosters, in seconds: what was granted, and how much of it has passed. A booster that holds more than its limit counts
    // down what was granted instead, until the limit is reached.
    float AutoMergeTime = 0;
    float CardChargeTime = 0;
    float BattleSpeedTime = 0;
    float UpdateAutoMergeTime = 0;
    float UpdateCardChargeTime = 0;
    float UpdateBattleSpeedTime = 0;
    bool IsAutoPlay = false;        // cards merge by themselves without end
    bool IsAutoPlayMonthly = false; // thanks to the monthly package,
    DateTime MonthlyUtcTime;        // which ends then
    bool IsMonthlyReward = false;   // and has paid for today

    DateTime ReturnUtcTime; // the next return and the next rush are possible from then on
    DateTime ImmediateUtcTime;
    int32_t FreeImmediateCnt = 0; // rushes of today, paid ones too
    DateTime ResetUtcTime;        // the end of the day; not set: it is armed and saved by the next step

    int32_t AttendanceDay = 1; // the day to be claimed, from 1
    bool IsAttendance = false; // it has been

    int32_t Current_Count = 7;           // charges to make cards with
    int32_t HeroCardCnt = 0;             // bought ones, on top of them
    int32_t MaxNormalCardMergeLevel = 0; // the best card made by a merge; it unlocks profile pictures
    int32_t ProfileIndex = 0;

    DateTime GameSaveUtcTime;
    DateTime GameLoadUtcTime;
    DateTime StageUtcTime; // when the present wave was made
    DateTime StartUtcTime = Clock::UtcNow();

    void InitTime();   // after a load: boosters that have run out end, and the battle gets its speed
    void Update();     // once a fixed step
    void ClearTimer(); // the account's data go

    // ---- boosters ----

    void AddAutoMergeTime(float addtime);
    void AddCardChargeTime(float addtime);
    void AddBattleSpeedTime(float addtime);
    bool IsAutoMergeTime() const { return IsAutoPlay || AutoMergeTime > 0; } // runs
    bool IsCardChargeTime() const { return CardChargeTime > 0; }
    bool IsBattleSpeedTime() const { return BattleSpeedTime > 0; }
    bool IsAddAutoMergeTime() const; // unlocked, and with room for more
    bool IsAddCardChargeTime() const;
    bool IsAddBattleSpeedTime() const;
    bool IsRestAutoMergeTime() const; // with room for more
    bool IsRestCardChargeTime() const;
    bool IsRestBattleSpeedTime() const;

    // What is left of it, from 1 to 0. Each also renews the booster's text.
    float RateAutoMerge();
    float RateCardCharge();
    float RateBattleSpeed();
    std::string AutoMerge; // "08:20"
    std::string CardCharge;
    std::string BattleSpeed;

    void SetIsAutoPlayMonthly(bool isautoplaymonthly) { IsAutoPlay = IsAutoPlayMonthly = isautoplaymonthly; }

    // ---- waits: texts like "59:59" give what is left, or the whole wait when none runs ----

    void SetReturn();
    bool IsReturnTime() const; // a return is possible
    bool IsTextShowReturnTime() const { return !IsReturnTime(); }
    std::string ReturnTime() const;
    void SetImmediate(); // also counts the rush
    bool IsImmediateTime() const;
    bool IsTextShowImmediateTime() const { return !IsImmediateTime(); }
    std::string ImmediateTime() const;
    std::string ImmediateCoolTime() const; // always the whole wait
    bool IsImmediateFreeTime() const;

    // ---- the day ----

    void ResetCheck();   // begins a new day if the old one has ended
    void SetResetTime(); // to the next midnight
    void SetResetTime(std::function<void(const std::string& result)> successCallBack); // and saves it on the server
    void ClearResetTime(DateTime loadedAt); // a login that began then has brought all dates
    bool IsResetTime();                     // the day has ended; true once, since the next midnight is armed
    bool IsPrevResetTime() const;           // it ends within five minutes
    bool IsDayOver() const;                 // and what was counted is still yesterday's, until the server is heard
    void Reset();
    void PrevReset();
    double DiffResetSecond() const { return ResetUtcTime.SecondsSince(Clock::UtcNow()); }
    std::string DiffResetSecondString() const; // "07:59:59"
    static DateTime Today() { return Clock::UtcNow().Date(); }
    static eWeek TodayWeek();

    // ---- attendance ----

    int ATTENDANCEDAY() const; // place of today's reward in the registry; the last one beyond its end
    bool IsOpenAttendance() const;
    bool IsCheckAttendance() const; // today's reward waits

    // ---- the rest ----

    bool IsCurrent_Count() const { return Current_Count > 0 || HeroCardCnt > 0; } // a card can be made
    void SetProfileIndex(int profileindex);
    void SetStage() { StageUtcTime = Clock::UtcNow(); }
    void LoadTime() { GameLoadUtcTime = Clock::UtcNow(); }
    void SaveTime() { GameSaveUtcTime = Clock::UtcNow(); }
    int DiffLoadSaveTime() const;                                       // seconds from the last save to this start
    void SetOfflineReward() { GameLoadUtcTime = GameSaveUtcTime = {}; } // that time is paid

    // ---- without the server: boosters for diamonds or an advert; false when there is no room or no money ----

    bool SetAutoMerge(bool isDia);
    bool SetCardCharge(bool isDia);
    bool SetBattleSpeed(bool isDia);

    FIELDS(AutoMergeTime, CardChargeTime, BattleSpeedTime, UpdateAutoMergeTime, UpdateCardChargeTime, UpdateBattleSpeedTime,
        IsAutoPlay, IsAutoPlayMonthly, MonthlyUtcTime, IsMonthlyReward, ReturnUtcTime, ImmediateUtcTime, FreeImmediateCnt,
        ResetUtcTime, AttendanceDay, IsAttendance, Current_Count, HeroCardCnt, MaxNormalCardMergeLevel, ProfileIndex,
        GameSaveUtcTime)

private:
    void CheckTime(float seconds);
    bool HasDayEnded() const;
    void FetchDates();

    DateTime steppedAt_;           // the last fixed step
    DateTime loadedAt_;            // the login's lists are of that day
    bool isNewDayAwaited_ = false; // the old one has ended, and the server has not answered yet
    DateTime askAgainAt_;          // the old day goes on until then, because the server is still in it
};
