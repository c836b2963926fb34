/*
 * Plays the three ways on from a stage: the return to the start for points and stones, the rush
 * towards the best stage, and the advice after a loss. The tests open the real popups, read what
 * these promise, and compare it with the client's state and often with the account through
 * ExpectAgreement. Where the fight would make the outcome uncertain, they steer the lane by
 * SetSpeed, SetChapter, SetAllDead or the flags against dying. A second Play without an account
 * goes on with the one the first left behind.
 */
#include "battle/lane/UnitBaseManager.h"
#include "rules/DataGlobal.h"
#include "rules/progress/StageRush.h"
#include "tests/progress/GrowthPlay.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

using namespace Growth;
using Return = PlayTest;
using Rush = PlayTest;
using Advice = PlayTest;

TEST_F(Return, IsRefusedAtStage50AndPaysWhatItPromisesAt51)
{
    Play(Veteran(50, 27), [](Player& player) {
        // Opened directly and not from the menu, so the refusals below are those of the popup's
        // own buttons.
        PopupManager::Instance().ShowPopupReturn();
        EXPECT_TRUE(Explains(player, "mBtn_Return", 700011));
        EXPECT_TRUE(Explains(player, "mBtn_Return2X", 700011));
        player.Wait(60);
        EXPECT_EQ(Battle().CurStage(), 50) << "the lane stands still behind the popup";
        player.Back();

        // Arriving at 51 isn't enough: while the stage is changing, the button of the return can't
        // be used, as the loop below shows.
        ASSERT_TRUE(player.WaitFor([] { return Battle().CurStage() == 51 && !UnitBaseManager::Instance().mIsStageChange; }, 90));
        OpenFromMenu(player, "returnBtn_");
        // The order matters: false comes last and leaves the buttons usable for the rest of the
        // test.
        for (const bool areOnTheWay : {true, false})
        {
            UnitBaseManager::Instance().mIsStageChange = areOnTheWay;
            player.Wait(0.1);
            EXPECT_EQ(player.IsUsable("mBtn_Return"), !areOnTheWay);
        }
        EXPECT_EQ(player.TextOf("mBtn_Return2X/Price"), "28");
        player.Touch("mBtn_Return2X");
        EXPECT_TRUE(player.IsAsked(700119)) << "one diamond short, he is offered the shop";
        Decline(player);

        // The promises are read before the touch. The account began without points, so the
        // promised points are the whole balance, while the stones are added to what he has.
        const int64_t points = std::stoi(player.TextOf("Points/Count")),
                      stones = User().HuStone() + std::stoi(player.TextOf("Stones/Count"));
        // This sum holds because the lane stands still behind the popup and earns nothing between
        // this line and the touch.
        const int64_t gold = User().Gold() + Battle().ReturnGold();
        // A double touch, which must still pay once.
        player.TouchTwice("mBtn_Return");
        EXPECT_TRUE(player.WaitFor("PageStageSelect"));
        EXPECT_EQ(User().ReturnPoint(), points);
        EXPECT_EQ(User().HuStone(), stones);
        EXPECT_EQ(User().Gold(), gold);
        EXPECT_EQ(User().Dia(), 27);

        player.Touch("StageSelectListItem_1/Go");
        player.Touch("mBtn_Entrance");
        EXPECT_EQ(Battle().CurStage(), 1);
        // Winning the first stage shows that the lane fights again after the return.
        EXPECT_TRUE(player.WaitFor([] { return Battle().CurStage() == 2; }, 60));
        ExpectAgreement(player);
    });
}

TEST_F(Return, DoubledPaysOnceWhenItsAnswerIsLostAndLeadsToAnOpenTribeOnly)
{
    // The best stages are listed human, fish, animal, nature. With 200 and 5 the fish are open,
    // and the animals are not, because they ask for stage 200 of the fish.
    Play(Veteran(90, 600, "{'best':[200,5,0,0],'buffs':[{'name':'increasestage','count':3}]}"), [](Player& player) {
        OpenFromMenu(player, "returnBtn_");
        // The popup's price and the single reward are noted first; afterwards both are reset by
        // the return. Declining once must change neither, so exactly one price and twice these
        // points are expected.
        const int64_t points = Battle().ReturnPoint(), price = std::stoi(player.TextOf("mBtn_Return2X/Price"));
        player.Touch("mBtn_Return2X");
        Decline(player);
        // The answer is lost after the server has taken the request, so the client has to ask
        // again. Paying a second time would show in the diamonds and the points below.
        player.Order("{'pg':'stage_stagereturn','lose':1,'times':2}");
        Pay(player, "mBtn_Return2X");
        ASSERT_TRUE(player.WaitFor("PageStageSelect", 40));
        EXPECT_EQ(User().Dia(), 600 - price);
        EXPECT_EQ(User().ReturnPoint(), 2 * points);

        player.Wait(2);
        player.Back();
        player.Touch("StageSelectListItem_3/Door");
        // A locked door opens nothing, so this waits a full second for a popup that must not come.
        EXPECT_FALSE(player.WaitFor("PopupStage", 1));
        EXPECT_EQ(player.TextOf("StageSelectListItem_3/mGo_Lock"), "Opens after stage 200 of Fish Tides");
        player.Touch("StageSelectListItem_1/Go");
        // The buff increasestage gives a head start. Among the humans, with a best of 200, it
        // reaches beyond 6; among the fish it is cut to the best stage.
        EXPECT_GT(std::stoi(player.TextOf("PopupStage/Start")), 6);
        player.Touch("mBtn_Exit");
        player.Touch("StageSelectListItem_2/Door");
        // Five stages cleared there make the sixth the furthest start: index 5 counted from 0,
        // shown as 6.
        EXPECT_EQ(player.TextOf("PopupStage/Start"), "6") << "no head start beyond his best stage there";
        EXPECT_EQ(player.TextOf("PopupStage/Best"), "5");
        player.Touch("mBtn_Entrance");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PageStageSelect"));
        EXPECT_EQ(Battle().meTribeType, eTribeType::fish);
        EXPECT_EQ(Battle().CurStage(), 6);
        ExpectAgreement(player);
    });
    // Signs in anew, so the tribe and stage must come from what was stored and not from the
    // client's memory.
    Play([](Player& player) {
        player.SignIn();
        EXPECT_EQ(Battle().meTribeType, eTribeType::fish);
        EXPECT_EQ(Battle().CurStage(), 6);
    });
}

// The return sets a time until which the next one has to wait. Made with a clock a year ahead,
// that time would lie a year off once the clock is right; it must be pulled back to at most 1800
// seconds from now.
TEST_F(Return, IsWaitedForNoLongerWhenTheClockIsPutRight)
{
    constexpr double Year = 365 * 86400.0;
    Play(Veteran(65, 0), [](Player& player) {
        player.MoveClock(Year);
        player.Wait(1);
        OpenFromMenu(player, "returnBtn_");
        player.Touch("mBtn_Return");
        ASSERT_TRUE(player.WaitFor("PageStageSelect", 40));
        player.Touch("StageSelectListItem_1/Go");
        player.Touch("mBtn_Entrance");
        player.MoveClock(-Year);
        player.Wait(1);
        EXPECT_LE(User().DataTime.ReturnUtcTime, Clock::UtcNow().AddSeconds(1800));
    });
}

TEST_F(Return, StandsWhenTheGameIsClosedInTheMiddleOfIt)
{
    Play(Veteran(65, 0), [](Player& player) {
        // Enemies that don't fall keep the lane on stage 65, so the save below surely happens
        // there.
        Battle().mIsNoDeadOther = true;
        player.Wait(4);
        OpenFromMenu(player, "returnBtn_");
        player.Touch("mBtn_Return");
        // This is the moment between the payment and the move to the first stage: the points have
        // arrived, the lane hasn't left yet.
        ASSERT_TRUE(player.WaitFor([] { return User().ReturnPoint() > 0; }));
        ASSERT_EQ(Battle().CurStage(), 65) << "the enemies are still walking off";
        // The save goes out while the client still stands on 65. The second Play demands that it
        // doesn't undo the return: stage 1, with the points kept.
        WebPacket::Instance().Send_game_saveall(); // as when the game is put away
        player.Wait(0.1);
    });
    Play([](Player& player) {
        player.SignIn();
        EXPECT_EQ(Battle().CurStage(), 1);
        EXPECT_GT(User().ReturnPoint(), 0);
        EXPECT_FALSE(User().DataTime.IsReturnTime());
        ExpectAgreement(player);
    });
}

TEST_F(Return, RefusedSpendsNothingAndCanBeTriedAgain)
{
    Play(Veteran(65, 100), [](Player& player) {
        OpenFromMenu(player, "returnBtn_");
        // Lowers the diamonds on the server to 3 while the client still believes in 100. So the
        // client lets him pay and the refusal comes from the server.
        player.Order("{'gsn':'1','set':{'dia':3}}");
        Pay(player, "mBtn_Return2X");
        Decline(player);
        EXPECT_EQ(User().ReturnPoint(), 0);
        // The client has taken over the 3 diamonds, which no longer cover the doubled return. The
        // plain one is still open to him.
        EXPECT_FALSE(player.IsUsable("mBtn_Return2X"));
        ExpectAgreement(player);
        player.Touch("mBtn_Return");
        EXPECT_TRUE(player.WaitFor("PageStageSelect"));
    });
}

TEST_F(Rush, NeedsItsWholeReachToTheBestAndEndsWhereItSays)
{
    Play(Veteran(90, 25, "{'best':[99,0,0,0]}"), [](Player& player) {
        // Halts the lane, so that the stage set below can't move on before the popup has been
        // read.
        UnitBaseManager::Instance().SetSpeed(0);
        // The best stage counts those that were cleared, the present one from 1, and SetChapter from 0.
        const int tooNear = 100 - StageRush::Reach(DataGlobal::Base, 0);
        // Take a reach of 10: tooNear is 90, which is stage 91 counted from 1. The rush would end
        // at 101, one beyond the 100 that a best of 99 allows, so neither way of paying is
        // offered.
        Battle().SetChapter(tooNear);
        PopupManager::Instance().ShowPopupImmediate();
        EXPECT_FALSE(player.IsUsable("mBtn_Dia"));
        EXPECT_FALSE(player.IsUsable("mBtn_Ad"));
        player.CloseWindows();
        // One stage lower it fits exactly: with a reach of 10, index 89 is stage 90 and the rush
        // ends at 100.
        Battle().SetChapter(tooNear - 1);
        OpenFromMenu(player, "ImmediateBtn_");
        EXPECT_EQ(player.TextOf("PopupImmediate/To"), "100");
        player.Touch("mBtn_Dia");
        Decline(player);
        player.Order("{'pg':'stage_stagerush','lose':1,'times':2}");
        Pay(player, "mBtn_Dia");
        // The lane has to run again, or the wait for stage 100 would be put to a standing one.
        UnitBaseManager::Instance().ResetSpeed();
        EXPECT_TRUE(player.WaitFor([] { return Battle().CurStage() == 100; }));
        player.Wait(0.5);
        EXPECT_FALSE(player.Sees("PopupImmediate"));
        // False once the rush has been used; after an advert that wasn't watched to its end it
        // stays true, as the test of the adverts shows.
        EXPECT_FALSE(User().DataTime.IsImmediateTime());
        EXPECT_EQ(User().Dia(), 25 - User().ImmediateDia());
        ExpectAgreement(player);
    });
}

TEST_F(Rush, LeadsWhereItSaidThoughTheStageIsLostWhileHePays)
{
    Play(Veteran(68, 25, "{'best':[150,0,0,0]}"), [](Player& player) {
        OpenFromMenu(player, "ImmediateBtn_");
        const int promised = std::stoi(player.TextOf("PopupImmediate/To"));
        player.Touch("mBtn_Dia");
        // Moves the lane to stage 61 between the question and the confirmation. A goal worked out
        // anew from there would fall short of the promised one.
        Battle().SetChapter(60); // as after a loss
        player.Wait(0.5);
        player.Touch("PopupNotify/Btn_Dia");
        EXPECT_TRUE(player.WaitFor([=] { return Battle().CurStage() == promised; }, 10));
        ExpectAgreement(player);
    });
}

TEST_F(Rush, ForAnAdvertOnlyWhenThatWasWatched)
{
    Play(Veteran(61, 9, "{'best':[150,0,0,0]}"), [](Player& player) {
        OpenFromMenu(player, "ImmediateBtn_");
        // Neither ending may use up the rush or lock the popup, so the same popup serves for the
        // next try. The diamond button depends on the price alone, measured against the 9 he has.
        for (const AdvertEnd end : {AdvertEnd::Failed, AdvertEnd::ClosedEarly})
        {
            Watch(player, "mBtn_Ad", end);
            EXPECT_TRUE(User().DataTime.IsImmediateTime());
            EXPECT_TRUE(player.IsUsable("mBtn_Cancel"));
            EXPECT_EQ(player.IsUsable("mBtn_Dia"), User().ImmediateDia() <= 9);
        }
        Watch(player, "mBtn_Ad", AdvertEnd::Watched);
        // At least, not exactly: the lane may win further stages before the condition is looked
        // at.
        EXPECT_TRUE(player.WaitFor([] { return Battle().CurStage() >= 61 + StageRush::Reach(DataGlobal::Base, 0); }, 5));
        EXPECT_EQ(User().Dia(), 9);
        ExpectAgreement(player);
    });
}

TEST_F(Advice, AfterALossIsToReturnAndToTrainInTurn)
{
    Play({.stage = 95, .gold = 90'000, .lane = {1}, .heroes = {{2103005}}}, [](Player& player) {
        // Lets the lane lose and tells whether the popup that follows bears this title; false if
        // none comes within 60 seconds. The caller has to close the advice or follow it before
        // asking for the next.
        const auto isAdvised = [&](int title) {
            Battle().mIsNoDeadOwn = false;
            const bool isShown = player.WaitFor("PopupAlarm", 60);
            Battle().mIsNoDeadOwn = true; // the next loss would take it away
            return isShown && player.TextOf("mTxtTable_Title") == JsonTableMgr::Instance().GetString(title);
        };
        ASSERT_TRUE(isAdvised(210001));
        EXPECT_EQ(player.TextOf("PopupAlarm/Ribbon"), "Stage 95 lost");
        player.Touch("Moves/Heroes");
        player.Wait(0.5);
        EXPECT_TRUE(TabManager::Instance().IsActiveHeroList());
        player.Back(); // the advice belongs to the board

        // The two pieces of advice take turns, so the third loss brings the first title again.
        ASSERT_TRUE(isAdvised(210004));
        player.Touch("Moves/Team");
        player.Wait(1);
        EXPECT_TRUE(TabManager::Instance().IsActiveNewSpecial());
        player.Back();

        ASSERT_TRUE(isAdvised(210001));
        // The move to the return can't be used at once when the popup appears.
        player.WaitFor([&] { return player.IsUsable("Moves/Return"); });
        player.Touch("Moves/Return");
        player.Touch("mBtn_Return");
        EXPECT_TRUE(player.WaitFor("PageStageSelect"));
    });
}

TEST_F(Advice, FoldsThePanelThatWouldLieOverIt)
{
    // Each handle moves a different panel, and each gets a game of its own. CanTouch fails if a
    // panel still covers the popup's button, which merely seeing the popup wouldn't tell.
    for (const char* handle : {"HideButton", "openHideBtn_"})
        Play({.stage = 95, .gold = 90'000, .lane = {1}, .heroes = {{2103005}}}, [=](Player& player) {
            player.Touch(handle);
            ASSERT_TRUE(player.WaitFor("PopupAlarm", 60));
            player.Wait(1);
            EXPECT_TRUE(player.CanTouch("PopupAlarm/mBtn_Cancel")) << handle;
        });
}

TEST_F(Advice, StandsUntilTheLostStageIsWon)
{
    Play({.stage = 93, .lane = {1}, .heroes = {{2103005}}}, [](Player& player) {
        ASSERT_TRUE(player.WaitFor("PopupAlarm", 60));
        Battle().mIsNoDeadOwn = true;
        // The loss at 93 throws the lane back, so it passes 92 and 93 again with the advice
        // standing. Reaching 94 means that 93 was won, and the advice goes.
        for (const int stage : {92, 93, 94})
        {
            // Every look at the condition also clears the enemies, since this weak lane wouldn't
            // win the stages by itself.
            const auto isReached = [=] {
                UnitBaseManager::Instance().SetAllDead(1);
                return Battle().CurStage() == stage;
            };
            ASSERT_TRUE(player.WaitFor(isReached, 60));
            player.Wait(0.5);
            EXPECT_EQ(player.Sees("PopupAlarm"), stage <= 93) << stage;
        }
    });
}
