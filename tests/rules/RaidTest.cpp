/*
 * Checks the raid: damage passes thresholds that pay rewards, grades change over the days, and
 * players are paid by rank. The Raid fixture is itself the manager under test, so the tests can
 * reach its protected members. SetUp files the thresholds 1'000, 5'000 and 20'000 for two grades,
 * which pay 1, 5 and 20 of item 10002, and SetWave then starts a run. NextWave and EndClear both
 * take the total damage so far and add to the same list of rewards.
 */
#include "base/DateTime.h"
#include "rules/DataGlobal.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/modes/ZOrnaDarkCrackMgr.h"

#include <gtest/gtest.h>

namespace
{
class Raid : public testing::Test, public ZOrnaDarkCrackMgr
{
protected:
    void SetUp() override
    {
        Clock::Hold(DateTime::From(2024, 5, 10, 12));
        for (int grade = 1; grade <= 2; grade++)
            for (const int damage : {1'000, 5'000, 20'000})
            {
                auto wave = std::make_shared<ZOrnaDarkCrackWave>();
                wave->Damage = float(damage);
                wave->ID = damage;
                TableReward::MakeReward("10002=" + std::to_string(damage / 1'000), wave->LstItem, wave->LstHero);
                mLstDarkCrackWave.Add(grade, wave);
            }
        SetWave();
    }
    std::string Paid() const { return TableReward::MakeString(mLstItem); }
};
}

TEST_F(Raid, PaysEachThresholdThatIsPassed)
{
    EXPECT_EQ(RateDamage(0), 1);
    EXPECT_FALSE(NextWave(900));
    EXPECT_TRUE(NextWave(3'000));
    // The rate is what is left of the current step and not of the whole threshold: (5'000 - 3'000)
    // / (5'000 - 1'000).
    EXPECT_EQ(RateDamage(3'000), 0.5f);
    EXPECT_EQ(Paid(), "10002=1");

    // Starting again empties the rewards, so the 6 below is 1 + 5 from this run alone.
    SetWave();
    EXPECT_TRUE(NextWave(6'000)); // one blow over two of them
    EXPECT_EQ(mDarkCrackWave, 2);
    EXPECT_EQ(mLstWave.at(0).ID, 20'000);
    EXPECT_EQ(Paid(), "10002=6");
}

TEST_F(Raid, StaysWithTheLastBossAndPaysHimAtTheEnd)
{
    NextWave(6'000);
    // The last threshold has none after it, so passing it here neither moves on nor pays. EndClear
    // pays it once: 6 + 20 = 26.
    EXPECT_FALSE(NextWave(25'000));
    EXPECT_EQ(mLstWave.at(0).ID, 20'000);
    EXPECT_EQ(RateDamage(25'000), 0);
    EXPECT_EQ(Paid(), "10002=6");
    EndClear(25'000);
    EXPECT_EQ(Paid(), "10002=26");

    SetWave();
    // Without a NextWave before it, EndClear must itself pay what was passed, 1 + 5, but not the
    // 20'000 that wasn't reached.
    EndClear(5'500); // thresholds that the last blow passed
    EXPECT_EQ(Paid(), "10002=6");
}

TEST_F(Raid, ChangesItsGradeWithThePeriod)
{
    mZOrnaDarkCrackBase.SetRecord(DateTime::From(2024, 5, 7), 100);
    DayReset();
    // On the 10th the count stands at 3 in grade 1. A day later it begins again at 0 and the grade
    // goes up.
    EXPECT_EQ(mZOrnaDarkCrackBase.mCurPeriod, 3);
    EXPECT_EQ(mZOrnaDarkCrackBase.mCurGrade, 1);
    EXPECT_EQ(CurFreeCnt(), 2);
    Clock::Hold(DateTime::From(2024, 5, 11));
    DayReset();
    EXPECT_EQ(mZOrnaDarkCrackBase.mCurPeriod, 0);
    EXPECT_EQ(mZOrnaDarkCrackBase.mCurGrade, 2);
    mPeriod = 0;
    DayReset();
    EXPECT_EQ(mZOrnaDarkCrackBase.mCurGrade, 2); // there is no third
}

TEST_F(Raid, RemembersSevenDays)
{
    for (int day = 1; day <= 9; day++) mZOrnaDarkCrackBase.SetRecord(DateTime::From(2024, 5, day), float(day));
    // A second result on the same day adds no record and keeps the higher damage, 9. Of nine days
    // the oldest two are dropped, so the list runs from the 3rd to the 9th.
    mZOrnaDarkCrackBase.SetRecord(DateTime::From(2024, 5, 9), 4);
    ASSERT_EQ(mZOrnaDarkCrackBase.mLstRecord.size(), 7u);
    EXPECT_EQ(mZOrnaDarkCrackBase.mLstRecord[0].mDateTime.Day(), 3);
    EXPECT_EQ(mZOrnaDarkCrackBase.mLstRecord[6].mMaxDamage, 9);
}

TEST_F(Raid, TellsTodaysDamageFromTheDaysBefore)
{
    MyDarkCrackRanking own;
    own.SetDamage({100, 200, 300});
    EXPECT_EQ(own.TodayDamage, 300);
    ASSERT_EQ(own.LstDamageRecord.size(), 3u);
    // The last value belongs to today, so the first of three is two days back from the held date,
    // the 10th.
    EXPECT_EQ(own.LstDamageRecord[0].key2, DateTime::From(2024, 5, 8));
    EXPECT_EQ(own.LstDamageRecord[2].key2, DateTime::From(2024, 5, 10));
    own.SetDamage({});
    EXPECT_EQ(own.TodayDamage, 0);
}

TEST(RaidPeriod, IsShownAsAClockOnItsLastDay)
{
    static constexpr struct
    {
        float seconds;
        const char* text;
    } cases[] = {{86'399, "23:59:59"}, {3'723, "01:02:03"}, {0, "00:00:00"}};
    MyDarkCrackRanking own;
    for (const auto& [seconds, text] : cases)
    {
        own.RemainSecond = seconds;
        EXPECT_EQ(own.TimeString(), text);
    }
    // The last case left 0 seconds, and time must not run below that.
    own.Update(1);
    EXPECT_EQ(own.RemainSecond, 0);
}

TEST(RaidRanks, ArePaidByPlaceOrShare)
{
    static constexpr struct
    {
        eRank kind;
        int bound;
        int rank;
        int total;
        bool isPaid;
    } cases[] = {{eRank::percent, 10, 5, 50, true}, {eRank::percent, 10, 6, 50, false}, {eRank::percent, 10, 1, 0, false},
        {eRank::percent, 30, 3, 10, true}, {eRank::percent, 7, 7, 100, true}, {eRank::num, 3, 3, 50, true},
        {eRank::num, 3, 4, 50, false}, {eRank::num, 10, 4, 50, true}, {eRank::num, 0, 40, 50, true},
        {eRank::num, 0, 0, 50, false}, {eRank::none, 3, 3, 50, false}};
    // A percent row pays up to and including its bound: 5 of 50 is 10 percent, 6 of 50 is 12. 7 of
    // 100 is exactly 7 percent, but 7 / 100.0 * 100 comes out slightly above 7, so careless
    // rounding would refuse it. A total of 0 pays nobody. For num a bound of 0 sets no limit, so
    // place 40 is paid, but rank 0 is never a place.
    for (const auto& [kind, bound, rank, total, isPaid] : cases)
    {
        DarkCrackRank row;
        row.eRank = kind;
        row.Rank = bound;
        EXPECT_EQ(row.IsRank(rank, total), isPaid) << int(kind) << ' ' << rank;
    }
}
