/*
 * Plays through the boosts and the reward for time away as a player would, with touches on
 * buttons, and compares what the game shows with the account. Veteran prepares an account with a
 * given number of diamonds, and a Play without one goes on with the account of the Play before it.
 * Several tests depend on that to look at a restart. Prices and durations are read from
 * DataGlobal, so most expectations follow the game's data.
 */
#include "tests/progress/GrowthPlay.h"

#include "base/storage/Files.h"
#include "engine/system/Network.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"

using namespace Growth;
using Boosts = PlayTest;
using OfflineReward = PlayTest;

namespace
{
// The bought time and the time already used are kept apart, and both grow; what is left is their
// difference.
float SpeedLeft() { return User().DataTime.BattleSpeedTime - User().DataTime.UpdateBattleSpeedTime; }

// Returns once the reward window is up and the loader is gone, so the caller can touch the window
// straight away. It returns nothing because ASSERT needs a function without a result.
void ComeBack(Player& player, double hours)
{
    player.MoveClock(hours * 3600);
    player.SignIn();
    ASSERT_TRUE(player.WaitFor([&] { return player.Sees("PopupOfflineReword") && !player.Sees("_Temp_SceneLoader"); }));
}
}

TEST_F(Boosts, AreBoughtWhileTheyRunUpToTheirCapAndKeepTheirTimeOverARestart)
{
    Play(Veteran(105, 1000, "{'due':[]}"), [](Player& player) {
        OpenFromMenu(player, "EfficiencyBtn_");
        EXPECT_TRUE(Explains(player, "PopupEfficiency/AutoMerge/mBtn_Dia", 700019));
        Pay(player, "BattleSpeed/mBtn_Dia");
        player.Wait(5);
        EXPECT_NEAR(SpeedLeft(), DataGlobal::Base.battle_speed - 5, 1);
        EXPECT_TRUE(player.Sees("BattleSpeed/boostEffect_"));

        // Disturbs the next purchase. It must still be charged once and credited once, which the
        // sum of two prices and two durations below shows.
        player.Order("{'pg':'game_efficiency','lose':1,'times':2}");
        Pay(player, "BattleSpeed/mBtn_Dia");
        player.Wait(15);
        // About 22 seconds have been used by now: the 5 and 15 waited for and a little for the
        // payment.
        EXPECT_NEAR(SpeedLeft(), 2 * DataGlobal::Base.battle_speed - 22, 4);
        EXPECT_EQ(User().Dia(), 1000 - 2 * DataGlobal::Base.battle_speed_dia);
        EXPECT_TRUE(Explains(player, "BattleSpeed/mBtn_Ad", 700043));
        ExpectAgreement(player);
    });
    Play([](Player& player) {
        player.MoveClock(300);
        player.SignIn();
        // The clock moved on by 300 seconds, far more than the tolerance of 25, so time away is
        // not taken from the boost.
        EXPECT_NEAR(SpeedLeft(), 2 * DataGlobal::Base.battle_speed - 22, 25);
        EXPECT_EQ(Battle().TIMESCALE(), 2);
    });
}

TEST_F(Boosts, ForAnAdvertOnlyWhenThatWasWatchedAndRunOutInPlay)
{
    Play(Veteran(105, 0, "{'due':[]}"), [](Player& player) {
        OpenFromMenu(player, "EfficiencyBtn_");
        // The watched one comes last, because the two before it are expected to leave no time at
        // all.
        for (const AdvertEnd end : {AdvertEnd::Failed, AdvertEnd::ClosedEarly, AdvertEnd::Watched})
        {
            Watch(player, "BattleSpeed/mBtn_Ad", end);
            EXPECT_NEAR(SpeedLeft(), end == AdvertEnd::Watched ? DataGlobal::Base.battle_speed_ad - 2 : 0, 1);
            EXPECT_TRUE(player.IsUsable("BattleSpeed/mBtn_Ad"));
        }
        EXPECT_EQ(Battle().TIMESCALE(), 2);
        // Puts the used time just before the end of the advert's boost, so three seconds of play
        // run it out.
        User().DataTime.UpdateBattleSpeedTime = 598;
        player.Wait(3);
        EXPECT_EQ(Battle().TIMESCALE(), 1);
        EXPECT_EQ(player.TextOf("PopupEfficiency/BattleSpeed/Time"), "0:00");
    });
}

TEST_F(Boosts, AreFreeOnceWhenTheirStageIsReached)
{
    Play(Veteran(105, 0, "{'due':[22,24]}"), [](Player& player) {
        OpenFromMenu(player, "EfficiencyBtn_");
        player.Wait(0.5);
        // Two entries are due, yet the window offers one free button.
        EXPECT_EQ(player.Count("PopupEfficiency/mBtn_Free"), 1);
        EXPECT_FALSE(player.Sees("BattleSpeed/mBtn_Ad"));
        // A double touch must use up one free boost and not touch the other entry, 24, which is
        // still due at the end.
        player.TouchTwice("BattleSpeed/mBtn_Free");
        player.Wait(2);
        EXPECT_NEAR(SpeedLeft(), DataGlobal::Base.battle_speed - 2, 1);
        EXPECT_TRUE(player.Sees("BattleSpeed/mBtn_Ad"));
        EXPECT_FALSE(player.Sees("PopupEfficiency/mBtn_Free"));
        EXPECT_EQ(player.Account()["due"], Json({24}));
    });
}

TEST_F(Boosts, TheMonthlyPackageMergesWithoutEndAndSellsNoMore)
{
    Play(Veteran(125, 500, "{'due':[24],'monthly_until':'2099-01-01 00:00:00'}"), [](Player& player) {
        OpenFromMenu(player, "EfficiencyBtn_");
        EXPECT_TRUE(Explains(player, "PopupEfficiency/AutoMerge/mBtn_Dia", 700043));
        EXPECT_TRUE(Explains(player, "PopupEfficiency/AutoMerge/mBtn_Ad", 700043));
        // With the package the merging has no end, so both ways of buying more are refused with
        // the same message.
        EXPECT_EQ(player.TextOf("PopupEfficiency/AutoMerge/Time"), "∞");
    });
}

TEST_F(Boosts, ADoubleTouchOnAPriceIsAskedAndHasNotSaidYes)
{
    Play(Veteran(105, 200, "{'due':[]}"), [](Player& player) {
        OpenFromMenu(player, "EfficiencyBtn_");
        const Vector2 price = player.PlaceOf("CardCharge/mBtn_Dia"); // the question's own comes to lie over it
        player.Tap(price);
        player.Wait(0.2);
        // Lands on the button of the question that the first tap has opened. It comes too soon to
        // count as an answer, so nothing is paid, but a second later the button can be touched.
        player.Tap(price);
        player.Wait(1);
        EXPECT_EQ(player.Account()["dia"], 200);
        EXPECT_TRUE(player.CanTouch("PopupNotify/Btn_Dia"));
    });
}

TEST_F(Boosts, OneThatRunsOutLeavesAStandingLaneStanding)
{
    Play(Veteran(105, 200, "{'due':[]}"), [](Player& player) {
        OpenFromMenu(player, "EfficiencyBtn_");
        Pay(player, "BattleSpeed/mBtn_Dia");
        player.Wait(1);
        player.CloseWindows();
        OpenFromMenu(player, "returnBtn_");
        // Leaves one second of the boost, so that it ends while the window for the return holds
        // the lane at 0.
        User().DataTime.UpdateBattleSpeedTime = User().DataTime.BattleSpeedTime - 1;
        player.Wait(2);
        EXPECT_EQ(Battle().TIMESCALE(), 0) << "or the return would cost more than its popup says";
        player.CloseWindows();
        // The lane goes on at normal speed, not at the 2 of the boost that has ended meanwhile.
        EXPECT_EQ(Battle().TIMESCALE(), 1);
    });
}

TEST_F(OfflineReward, IsPaidOnceWhetherClaimedDoubledOrClosed)
{
    Play(Veteran(101, 20), [](Player&) {});
    // The factor expected on the reward and the way of taking it. The order matters, because the
    // account carries over: the doubling in the second way is paid from the 20 diamonds, and in
    // the third the button can no longer be used.
    const std::pair<int, void (*)(Player&)> ways[] = {{1, [](Player& player) { player.TouchTwice("Btn_Claim"); }},
        {2, [](Player& player) { Pay(player, "doubleBtn_"); }},
        {1,
            [](Player& player) {
                EXPECT_FALSE(player.IsUsable("doubleBtn_"));
                // Disturbs the claim that closing the window makes; the second press of Back must
                // not lead to another payment.
                player.Order("{'pg':'game_offreward','lose':1,'times':2}");
                player.Back();
                player.Back();
            }},
        {1, [](Player& player) {
             Network::SetStalled(true);
             player.Minimise(1); // which saves, and whatever he asked for now would queue behind it
             for (int presses = 0; presses < 3; presses++) player.Back(), player.Wait(0.5);
             Network::SetStalled(false);
             player.Wait(1);
             player.Back();
         }}};
    // The pair is copied into the lambda under new names, since a structured binding could not be
    // captured directly in C++17.
    for (const auto& [times, take] : ways)
        Play([times = times, take = take](Player& player) {
            ComeBack(player, 3);
            // Both numbers have to be read before the reward is taken, while the window still
            // shows its promise.
            const int64_t promised = std::stoi(player.TextOf("PopupOfflineReword/Rewards/QuestRewardItem_#2")),
                          before = User().FiStone();
            take(player);
            ASSERT_TRUE(player.WaitFor("PopupRewards"));
            EXPECT_FALSE(player.Sees("PopupOfflineReword"));
            EXPECT_EQ(User().FiStone(), before + times * promised);
            ExpectAgreement(player);
            player.CloseWindows();
            // The reward must not be offered again while the player stays.
            EXPECT_FALSE(player.WaitFor("PopupOfflineReword", 40));
        });
    // Looks at the server's side too: a second claim would leave a refusal in its log even if the
    // amount came out right.
    EXPECT_THAT(*ReadWholeFile(sandbox.Folder() / "server.log"), testing::Not(testing::HasSubstr("offreward_no")))
        << "asked twice";
}

TEST_F(OfflineReward, StopsGrowingAtItsCapAndWaitsWhenTheGameIsClosedOnIt)
{
    Play(Veteran(101, 0), [](Player&) {});
    // After 30 hours the time shown stops at 12. The first visit ends without taking the reward,
    // so the second, with no time away, must find the same 12 hours waiting.
    for (const double hours : {30, 0})
        Play([hours](Player& player) {
            ComeBack(player, hours);
            EXPECT_EQ(player.TextOf("Night/Time"), "12:00:00");
            EXPECT_THAT(player.TextOf("infoText_"), testing::HasSubstr("12 hours"));
        });
}
