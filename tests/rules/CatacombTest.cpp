/*
 * Runs the catacomb's rules without a server: buying tickets, free tries, the run from boss to
 * boss, the draw of kings and the reading of replies. The fixture is itself the manager, so tests
 * call its methods and change its fields directly. A run goes from StartWave through NextWave to
 * EndCheck and EndClear, after which the rewards and the recorded kills are compared.
 */
#include "base/Random.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "rules/modes/ZOrnaCatacombMgr.h"

#include <gtest/gtest.h>

namespace
{
// Four grades of three bosses; each pays 10 gold for its number, a king ten times as much.
class Catacomb : public testing::Test, public ZOrnaCatacombMgr
{
protected:
    void SetUp() override
    {
        for (int grade = 1; grade <= 4; grade++)
            for (int number = 1; number <= 3; number++)
            {
                auto wave = std::make_shared<ZOrnaCatacombWave>();
                wave->BossNormal.ID = 4'100'000 + number;
                wave->BossKing.ID = 4'100'100 + number;
                // Below 0 no king comes at all. At 0 one would still turn up now and then and
                // spoil the sums of gold.
                wave->RateKing = -1;
                wave->BossNormal.HeroRate = wave->BossKing.HeroRate = 1;
                TableReward::MakeReward(
                    "10001=" + std::to_string(number * 10) + ",2103005=1", wave->BossNormal.LstItem, wave->BossNormal.LstHero);
                TableReward::MakeReward("10001=" + std::to_string(number * 100), wave->BossKing.LstItem, wave->BossKing.LstHero);
                mLstCatacombWave.Add(grade, wave);
            }
        // The prices of the first, second and third purchase; there is none for a fourth.
        MakePurchase("1=50,2=100,3=200");
        meLimitPurchase = eLimit::day;
    }

    int64_t Gold() const { return TableReward::MakeRewardCnt(mLstItem.FindKey(10001), 0); }
    // Does by hand what a purchase changes: the count that sets the next price, and the ticket
    // itself. Grades count from 1, the array from 0.
    void BuyTicket(int grade)
    {
        mArrCatacombPurchase[size_t(grade - 1)].mCurPurchase++;
        mArrCatacombPurchase[size_t(grade - 1)].mCurTicket++;
    }
};
}

TEST_F(Catacomb, ThreeTicketsADayGetDearerAndAFourthIsRefused)
{
    for (const int price : {50, 100, 200})
    {
        EXPECT_EQ(PurchaseDia(2), price);
        EXPECT_TRUE(IsEnableDiaPurchase(2, price));
        EXPECT_FALSE(IsEnableDiaPurchase(2, price - 1));
        BuyTicket(2);
    }
    // The limit refuses this one, not the price, so a million diamonds don't help.
    EXPECT_FALSE(IsEnableDiaPurchase(2, 1'000'000));

    DayReset(0);
    EXPECT_EQ(PurchaseDia(2), 50);
    EXPECT_EQ(CurTicketCnt(2), 3); // tickets stay

    // Under a weekly limit the new day leaves the one purchase standing, so the next price is the
    // second, 100.
    meLimitPurchase = eLimit::week;
    BuyTicket(2);
    DayReset(0);
    EXPECT_EQ(PurchaseDia(2), 100);
}

TEST_F(Catacomb, FreeTriesGrowWithTheVipLevel)
{
    DayReset(4);
    EXPECT_EQ(CurFreeCnt(1), 1);
    // VIP level 5 is the first that brings a second free try. Grade 5 doesn't exist and has none.
    DayReset(5);
    EXPECT_EQ(CurFreeCnt(1), 2);
    EXPECT_EQ(CurFreeCnt(5), 0);
}

TEST_F(Catacomb, EveryBossCountsAndPaysOnce)
{
    SetCatacomb(9); // there are four grades
    EXPECT_EQ(mCatacombGrade, 4);
    StartWave();
    EXPECT_TRUE(NextWave());
    EXPECT_TRUE(NextWave());
    // Three bosses fall by three calls, and the last call returns false because nobody follows.
    // EndCheck must not count the third again: 10 + 20 + 30 = 60 gold and 3 kills.
    EXPECT_FALSE(NextWave()); // the last one fell
    EndCheck();
    EndClear();
    EXPECT_EQ(Gold(), 60);
    EXPECT_EQ(TableReward::MakeString(mLstHero), "2103005=3");
    EXPECT_EQ(DataGlobal::Recorder.CatacombKill(4), 3);
}

TEST_F(Catacomb, ARunThatEndsWithAFallenBossCountsHim)
{
    StartWave();
    // Counts the first boss and brings the second. The first EndCheck counts that second one, the
    // repeated call changes nothing: 10 + 20 = 30 gold and 2 kills.
    NextWave();
    EndCheck();
    EndCheck();
    EndClear();
    EXPECT_EQ(Gold(), 30);
    EXPECT_EQ(DataGlobal::Recorder.CatacombKill(1), 2);
    EXPECT_EQ(DataGlobal::Recorder.CatacombStage(1), 2);
}

TEST_F(Catacomb, TheBossShownBeforeTheFightIsTheOneFought)
{
    (*mLstCatacombWave.FindKey(1))[0]->RateKing = 1;
    StartWave();
    EXPECT_TRUE(mIsKing);
    (*mLstCatacombWave.FindKey(1))[0]->RateKing = -1;
    // Must use the king drawn by StartWave. A new draw at the rate of -1 would put the normal boss
    // 4'100'001 here.
    SetWave();
    EXPECT_EQ(mLstWave.at(0).ID, 4'100'101);
}

TEST(CatacombKings, ComeByChanceAndOnceInTenThousandWithoutOne)
{
    ZOrnaCatacombWave wave;
    std::vector<DataMonster> monsters;
    const auto kings = [&](float rate) {
        wave.RateKing = rate;
        // Seeds the shared generator anew for each rate, so that the counts don't depend on tests
        // run before.
        Random::Shared().Seed(11);
        int count = 0;
        for (int i = 0; i < 100'000; i++) count += wave.MakeWave(monsters);
        return count;
    };
    // A quarter of 100,000 is 25,000, and the chance of one in ten thousand adds 10. At a rate of
    // 0 those 10 are what remains, hence the bounds 0 and 40 below.
    EXPECT_NEAR(kings(0.25f), 25'010, 600);
    EXPECT_EQ(kings(1), 100'000);
    EXPECT_GT(kings(0), 0);
    EXPECT_LT(kings(0), 40);
}

TEST(CatacombReplies, SetTheGradeTheyName)
{
    ZOrnaCatacombMgr catacomb;
    catacomb.SetCatacomb(recv_catacomb_list::ccatacomb{"3", "2", "", "1", "4", "2", "", ""});
    EXPECT_FALSE(catacomb.IsEnableGrade(3)); // only 1 opens it
    EXPECT_EQ(catacomb.CurTicketCnt(3), 4);
    EXPECT_EQ(catacomb.CurPurchase(3), 2);
    EXPECT_TRUE(catacomb.IsEnableFreeTicket(3));

    recv_catacomb_end end;
    // There is no grade 7, so the tickets of grade 3 must stay at 4. The amount of five billion
    // doesn't fit into 32 bits and must arrive whole.
    end.tribe = "7";
    end.asset = {{"10001", "5000000000", "9"}};
    catacomb.SetCatacombEnd(end);
    EXPECT_EQ(TableReward::MakeString(catacomb.mLstItem), "10001=5000000000");
    EXPECT_EQ(catacomb.CurTicketCnt(3), 4);
}
