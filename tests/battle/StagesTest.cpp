/*
 * Runs the battle singleton through stages, waves, rewards and speed settings against small tables
 * built in code. The fixture writes one monster table and the same stage table for two tribes,
 * then loads the chapters, so the numbers expected below come from these rows. Each test sets a
 * stage, a best stage or a battle type and reads back what the singleton makes of it.
 */
#include "rules/progress/StageRush.h"
#include "rules/shop/ShopLevels.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayerTest.h"

using testing::ElementsAre;

namespace
{
class Stages : public PlayerTest
{
protected:
    Stages()
    {
        tables.Set("monsterid_table", "index|monster", {Format("1|{0}", Wolf), Format("2|{0}", Dragon)});
        std::string columns = "stage_max|wave_count|gold_rewards|return_point", row = "{0}|2|{1}|90";
        // A chapter has ten stages. The first nine get level 7, two monsters of index 1 (Wolf),
        // and the tenth a single one of index 2 (Dragon).
        for (int stage = 1; stage <= 10; stage++)
        {
            columns += Format("|level_{0:00}|num_{0:00}|monsterid_{0:00}", stage);
            row += stage < 10 ? "|7|2|1" : "|7|1|2";
        }
        std::vector<std::string> rows;
        // Thirteen chapters end at stages 10 to 130 and pay the same number in gold, so the first
        // pays 10.
        for (int chapter = 1; chapter <= 13; chapter++) rows.push_back(Format(row, chapter * 10, chapter * 10));
        for (const char* table : {"stage_hu_table", "stage_fi_table"}) tables.Set(table, columns, rows);
        battle.LoadChapter();
    }

    // An empty slot becomes 0, so the list shows where an enemy stands as well as who it is.
    std::vector<int> Enemies() const
    {
        std::vector<int> ids;
        for (const auto& enemy : battle.mArrsDeckHero[1]) ids.push_back(enemy ? enemy->ID : 0);
        return ids;
    }

    UnitBaseData& battle = UnitBaseData::Instance();
};
}

TEST_F(Stages, EnemiesFillTheirRowAndABossStandsAlone)
{
    battle.SetChapter(8);
    battle.StartWave();
    EXPECT_THAT(Enemies(), ElementsAre(Wolf, Wolf, 0, 0, 0));
    EXPECT_FALSE(battle.IsWaveEnd());
    battle.CurWave();
    EXPECT_EQ(battle.GetCurStageInWave(), 2);
    // The tables give each chapter two waves, so the second is the last.
    EXPECT_TRUE(battle.IsWaveEnd());
    battle.NextWave();
    EXPECT_THAT(Enemies(), ElementsAre(0, 0, Dragon, 0, 0));
    EXPECT_TRUE(battle.IsBossStage());
    EXPECT_EQ(battle.CurStage(), 10);
    EXPECT_EQ(battle.ToStringCurStage(), "Stage 10");

    // Id 0 leaves a gap. The row has five slots, so the last two of the seven entries are dropped.
    battle.Chapters().mLstWave = {{Wolf, 1}, {0, 1}, {Bear, 1}, {Wolf, 1}, {Wolf, 1}, {Bear, 1}, {Bear, 1}};
    battle.MakeWave();
    EXPECT_THAT(Enemies(), ElementsAre(Wolf, 0, Bear, Wolf, Wolf));
}

TEST_F(Stages, AReturnAndARushStopAtTheBestStageAndALossAtTheChapter)
{
    battle.SetMaxStage(120);
    // Stage 300 lies past the best stage, so the return is capped at 120 + 1.
    battle.SetStartStage(300);
    battle.ReturnResetWave();
    EXPECT_EQ(battle.CurStage(), 121);

    battle.SetMaxStage(70);
    battle.SetStartStage(75);
    // The stage left behind is kept here when a new one is set.
    EXPECT_EQ(battle.mPrevStage, 121);
    battle.ImmediateResetWave();
    EXPECT_EQ(battle.CurStage(), 71);

    battle.SetChapter(36);
    // A loss goes back to the first stage of the ten, 31, and leaves the best stage as it was.
    battle.FailResetWave();
    EXPECT_EQ(battle.CurStage(), 31);
    EXPECT_TRUE(battle.IsFailedStage());
    EXPECT_EQ(battle.MaxStage(), 70);
}

TEST_F(Stages, PayAShareToVips)
{
    const auto vip = std::make_shared<ShopVip>();
    vip->ID = 1;
    // A third of 10 is added and the fraction dropped: 13.33 becomes 13. The return point gains a
    // tenth: 90 + 9.
    vip->BattleGold = 1 / 3.0f;
    vip->ReturnPoint = 0.1f;
    DataGlobal::LstShopVip.Add(1, vip);
    EXPECT_EQ(battle.RewardGold(), 10);
    user.VIPLevel() = 1;
    EXPECT_EQ(battle.RewardGold(), 13);
    EXPECT_EQ(battle.ReturnPoint(), 99);
}

TEST_F(Stages, OfATribeOpenByAnotherOnes)
{
    EXPECT_TRUE(battle.IsOpenStage());
    EXPECT_FALSE(battle.IsOpenStage(eTribeType::fish));
    battle.SetMaxStage(eTribeType::human, 200);
    EXPECT_TRUE(battle.IsOpenStage(eTribeType::fish));
    EXPECT_FALSE(battle.IsOpenStage(eTribeType::animal));
    battle.SetStageTribe(eTribeType::fish);
    EXPECT_EQ(battle.CurStage(), 1);
    // The best over the tribes stays 200, while MaxStage speaks of the chosen tribe, which has
    // none yet.
    EXPECT_EQ(battle.ArriveMaxStage(), 200);
    EXPECT_EQ(battle.MaxStage(), 0);
    battle.SetStageTribe(eTribeType(5));
    EXPECT_EQ(battle.meTribeType, eTribeType::human);
    battle.Clear();
    EXPECT_EQ(battle.ArriveMaxStage(), 0);
}

TEST_F(Stages, ARushNeedsTheBestStageFarAhead)
{
    // The reach comes from the rules, so the test holds when their data changes. Exactly that
    // distance is enough, one stage less is not.
    const int last = 100 - StageRush::Reach(DataGlobal::Base, 0);
    battle.SetMaxStage(100);
    battle.SetChapter(last);
    EXPECT_TRUE(battle.IsImmediateStage());
    battle.SetChapter(last + 1);
    EXPECT_FALSE(battle.IsImmediateStage());
}

TEST_F(Stages, WaitsEndAlsoWhileTheLaneStands)
{
    battle.SetSpeed(true);
    EXPECT_EQ(battle.TIMESCALE(), 2);
    battle.SetSpeed(0.0f);
    EXPECT_EQ(battle.TIMESCALE(), 0);
    // This one stays at 2 while the time scale is 0, so a wait divided by it still has an end.
    EXPECT_EQ(battle.DIVIDETIMESCALE(), 2);
    battle.ResetSpeed();
    EXPECT_EQ(battle.DIVIDETIMESCALE(), 2);
    battle.meBattleType = eBattleType::Idle;
    // The idle battle runs at 1 whatever speed was chosen before.
    EXPECT_EQ(battle.TIMESCALE(), 1);
    EXPECT_TRUE(battle.IsNoDead(0));
    EXPECT_FALSE(battle.IsNoDead(1));
}

TEST_F(Stages, TheProgramQuitsOnceTheServerHasAnswered)
{
    EXPECT_FALSE(UnitBaseData::WantsToQuit());
    Engine::Quit();
    EXPECT_TRUE(UnitBaseData::WantsToQuit());
    EXPECT_TRUE(Engine::IsQuitting());
}
