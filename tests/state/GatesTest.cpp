/*
 * Checks from which stage, lesson or VIP level parts of the game open and when their markers light
 * up. Arrive writes the stage into the shared chapters and Markers works out a fresh set of marks,
 * so each expectation follows directly from the state set before it. A gate has two answers:
 * whether it is reached, which lasts, and whether it is opening, which is true on one stage only.
 */
#include "battle/lane/UnitBaseManager.h"
#include "rules/DataBase.h"
#include "rules/quests/Quests.h"
#include "rules/shop/ShopLevels.h"
#include "state/UnitBaseData.h"
#include "tables/stages/TutorialTypes.h"
#include "tests/support/PlayerTest.h"
#include "ui/markers/CheckValue.h"

namespace
{
class Gates : public PlayerTest
{
protected:
    // The lane has come to this stage, as screens count, from the one before.
    void Arrive(int stage)
    {
        // Screens count stages from one and these fields from zero: Arrive(31) sets 29 as the
        // previous stage and 30 as the current one. The highest stage can grow but not fall, as in
        // play.
        ZOrnaChapterMgr& chapters = UnitBaseData::Instance().Chapters();
        chapters.mPrevStage = stage - 2;
        chapters.mCurStage = stage - 1;
        chapters.mMaxStage = std::max(chapters.mMaxStage, stage - 1);
    }
    CheckValue Markers()
    {
        CheckValue markers;
        markers.SetCheck();
        return markers;
    }
};
}

TEST_F(Gates, OpenOnceAndStayOpen)
{
    struct Case
    {
        int stage; // the first on which it is open
        bool (*isReached)();
        bool (*isOpening)();
    };
    // The rows must go upwards. The highest stage stays from one row to the next, so a lower gate
    // after a higher one would be reached before its turn.
    static constexpr Case cases[] = {{31, DataGlobal::IsChargeSpeedStage, DataGlobal::IsOpenChargeSpeedStage},
        {121, DataGlobal::IsAutoPlayStage, DataGlobal::IsOpenAutoChargeBattleStage},
        {201, DataGlobal::IsAdventureStage, DataGlobal::IsOpenAdventureStage},
        {301, DataGlobal::IsCatacombStage, DataGlobal::IsOpenCatacombStage},
        {501, DataGlobal::IsDarkCrackStage, DataGlobal::IsOpenDarkCrackStage}};
    for (const Case& gate : cases)
    {
        Arrive(gate.stage - 1);
        EXPECT_FALSE(gate.isReached()) << gate.stage;
        EXPECT_FALSE(gate.isOpening()) << gate.stage;
        Arrive(gate.stage);
        EXPECT_TRUE(gate.isReached()) << gate.stage;
        EXPECT_TRUE(gate.isOpening()) << gate.stage;
        Arrive(gate.stage + 1);
        EXPECT_FALSE(gate.isOpening()) << gate.stage;
    }
    // A change of tribe must not close what was opened once, though a return does not carry over.
    UnitBaseData::Instance().SetStageTribe(eTribeType::fish); // which has just begun
    EXPECT_TRUE(DataGlobal::IsDarkCrackStage());
    EXPECT_FALSE(DataGlobal::IsReturnStage());
}

TEST_F(Gates, AReturnNeedsAStageALessonAndAnEndedWait)
{
    UnitBaseManager::Instance().mIsFailStage = true;
    Arrive(50);
    EXPECT_FALSE(DataGlobal::IsReturnStage());
    Arrive(51);
    EXPECT_TRUE(DataGlobal::IsReturnStage());
    // Unlike the gates above, the return is reached on stage 51 and counts as opening on stage 52.
    EXPECT_FALSE(DataGlobal::IsOpenReturnStage());
    EXPECT_TRUE(Markers().isreturn);
    EXPECT_FALSE(DataGlobal::IsEnableReturn()); // not taught yet
    user.TutorialID = int(TutorialID::UnlockReturn);
    EXPECT_TRUE(DataGlobal::IsEnableReturn());
    Arrive(52);
    EXPECT_TRUE(DataGlobal::IsOpenReturnStage());
    // Starts the wait, which takes away both the return and its marker although stage and lesson
    // are still fulfilled.
    user.DataTime.SetReturn();
    EXPECT_FALSE(DataGlobal::IsEnableReturn());
    EXPECT_FALSE(Markers().isreturn);
}

TEST_F(Gates, TheMenuIsMarkedForWhateverWaitsInsideIt)
{
    // Taming and free rushes are used up first, because what is left of them could mark the menu
    // too.
    DataGlobal::mCurHeroTamingCount = DataGlobal::Base.hero_taming_searchcount;
    user.DataTime.FreeImmediateCnt = DataGlobal::Base.immediate_freetime;
    EXPECT_FALSE(Markers().ismainbtn);

    Arrive(31);
    user.TutorialID = int(TutorialID::UnlockCardCharge);
    EXPECT_TRUE(Markers().ismainbtn); // no booster runs
    user.DataTime.AddBattleSpeedTime(5);
    EXPECT_FALSE(Markers().ismainbtn);

    // The booster still runs, so the mark can now come only from the achievement, which
    // SetUserLevel brings up to date.
    tables.Set("quest_achievement", "name|goal", {"level_player|4"});
    JsonTableMgr::Instance().InitTableAchievement();
    user.SetUserLevel();
    EXPECT_TRUE(Markers().ismainbtn);
}

TEST_F(Gates, VipLevelsAreMarkedUntilTheirRewardIsTaken)
{
    EXPECT_FALSE(Markers().isshopvip);
    // The marker needs a level in the list, a player who has reached it and a reward not yet
    // taken; these are changed one after another.
    DataGlobal::LstShopVip.Add(1, std::make_shared<ShopVip>());
    DataGlobal::LstShopVip[0].value->ID = 1;
    EXPECT_FALSE(Markers().isshopvip);
    user.VIPLevel() = 1;
    EXPECT_TRUE(Markers().isshopvip);
    DataGlobal::LstShopVip[0].value->IsReward = true;
    EXPECT_FALSE(Markers().isshopvip);
}
