/*
 * Checks boosters, waiting times, attendance and the end of the day against a clock that is held
 * still and moved by hand. Play advances clock and DataTime together in small steps, as the game
 * would, while a direct Clock::Move leaps without an update. The fixture starts at noon and lets
 * the clock go at the end, since it is shared by the whole process.
 */
#include "rules/DataBase.h"
#include "rules/modes/ZOrnaCatacombMgr.h"
#include "rules/quests/AttendanceReward.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayerTest.h"

namespace
{
class PlayerClock : public PlayerTest
{
protected:
    PlayerClock() { At(12, 0); }
    ~PlayerClock() override { Clock::Hold({}); }

    static void At(int hour, int minute, int second = 0, int day = 6)
    {
        Clock::Hold(DateTime::From(2026, 3, day, hour, minute, second));
    } // a Friday
    void Play(int seconds)
    {
        // Fifty fixed steps make one second. The clock moves before the update, so each update
        // sees the new time.
        for (int step = 0; step < seconds * 50; step++)
        {
            Clock::Move(Engine::FixedStepSeconds);
            time.Update();
        }
    }

    DataTime& time = user.DataTime;
};
}

TEST_F(PlayerClock, ABoosterRunsDownAndMayHoldMoreThanItsLimit)
{
    DataGlobal::Base.auto_play_max = 1800;
    EXPECT_EQ(time.RateAutoMerge(), 0);
    EXPECT_EQ(time.AutoMerge, "0:00");
    time.AddAutoMergeTime(600);
    Play(100);
    // 500 of 600 seconds are left, which is 8:20; the sum of many small steps may already show one
    // second less.
    EXPECT_NEAR(time.RateAutoMerge(), 5.0f / 6, 1e-3);
    EXPECT_THAT(time.AutoMerge, testing::AnyOf("08:20", "08:19"));
    EXPECT_TRUE(time.IsRestAutoMergeTime());

    time.AddAutoMergeTime(1500); // 2000 are left
    EXPECT_FALSE(time.IsRestAutoMergeTime());
    EXPECT_EQ(time.RateAutoMerge(), 1);
    Play(250);
    // The 2000 seconds have run down to 1750, below the limit again, so the full time is now the
    // limit of 1800 and 50 of it are used.
    EXPECT_EQ(time.AutoMergeTime, 1800);
    EXPECT_NEAR(time.UpdateAutoMergeTime, 50, 0.5);

    time.IsAutoPlay = true; // which has no end
    Play(1);
    // Endless auto play stops the counting, so the 50 used seconds stay as they were.
    EXPECT_NEAR(time.UpdateAutoMergeTime, 50, 0.5);
    EXPECT_EQ(time.RateAutoMerge(), 1);
    EXPECT_EQ(time.AutoMerge, "∞");
}

TEST_F(PlayerClock, DoubleSpeedEndsWithItsBooster)
{
    UnitBaseData& battle = UnitBaseData::Instance();
    time.AddBattleSpeedTime(2);
    time.InitTime();
    EXPECT_EQ(battle.TIMESCALE(), 2);
    // The booster lasts 2 seconds: after one the speed is still double, after three it is normal.
    Play(1);
    EXPECT_EQ(battle.TIMESCALE(), 2);
    Play(2);
    EXPECT_EQ(battle.TIMESCALE(), 1);
    EXPECT_FALSE(time.IsBattleSpeedTime());
}

TEST_F(PlayerClock, ShowsHowLongToWaitForAReturnAndARush)
{
    DataGlobal::Base.return_cooltime = 3600;
    DataGlobal::Base.immediate_cooltime = 5400;
    // Without a wait the full length is shown, in minutes that do not turn into hours.
    EXPECT_EQ(time.ReturnTime(), "60:00");
    time.SetReturn();
    Clock::Move(1);
    EXPECT_EQ(time.ReturnTime(), "59:59");
    EXPECT_FALSE(time.IsReturnTime());
    EXPECT_EQ(time.ImmediateTime(), "90:00");
    Clock::Move(3599);
    EXPECT_TRUE(time.IsReturnTime());
    EXPECT_EQ(time.ReturnTime(), "60:00");

    EXPECT_TRUE(time.IsImmediateFreeTime());
    time.SetImmediate();
    EXPECT_FALSE(time.IsImmediateFreeTime());
    EXPECT_FALSE(time.IsImmediateTime());
    time.ReturnUtcTime = DateTime::From(1970, 1, 1); // as good as none
    EXPECT_TRUE(time.IsReturnTime());
}

TEST_F(PlayerClock, TheRewardOfTheLastDayStaysWhenTheDaysAreThrough)
{
    // Three days that share one reward object, as just their number matters here.
    DataGlobal::LstAttendanceReward = {3, std::make_shared<AttendanceReward>()};
    Own(Knight, 1);
    static constexpr struct
    {
        int day, place;
        bool isWaiting;
    } cases[] = {{0, 2, false}, {1, 0, true}, {3, 2, true}, {4, 2, false}};
    for (const auto& [day, place, isWaiting] : cases)
    {
        time.AttendanceDay = day;
        EXPECT_EQ(time.ATTENDANCEDAY(), place) << day;
        EXPECT_EQ(time.IsCheckAttendance(), isWaiting) << day;
    }
}

TEST_F(PlayerClock, ADayEndsAtMidnightUtc)
{
    EXPECT_EQ(DataTime::TodayWeek(), eWeek::fri);
    At(23, 54, 59, 8);
    EXPECT_EQ(DataTime::TodayWeek(), eWeek::sun);
    time.Update(); // the first one arms the end of the day
    EXPECT_EQ(time.ResetUtcTime, DateTime::From(2026, 3, 9));
    EXPECT_FALSE(time.IsPrevResetTime());
    EXPECT_EQ(time.DiffResetSecondString(), "00:05:01");
    // 23:55:01 is 4:59 before midnight, while 23:54:59 was 5:01 before it, so the last five
    // minutes begin in between.
    At(23, 55, 1, 8);
    EXPECT_TRUE(time.IsPrevResetTime());
}
