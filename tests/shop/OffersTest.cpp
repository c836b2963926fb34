/*
 * Plays the merge pass, the hot deal, the monthly pack, the start pack and the page that replaces
 * an advert, by touching the real screens. A test starts from a given account, moves the clock or
 * plans how store and server behave, and then compares what is shown with what game, server and
 * store have kept. A purchase runs through Ask or a buy button, then Pay; afterwards
 * OpenAtTheStore should be 0, which means that the store has nothing left to finish. Clock moves
 * add up within a play.
 */
#include "battle/screen/BattleUIManager.h"
#include "engine/widgets/Scroll.h"
#include "platform/local/Behaviour.h"
#include "state/UnitBaseData.h"
#include "tests/shop/ShopPlay.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

namespace
{
class MergePass : public ShopPlay
{
protected:
    // A failed ASSERT_TRUE leaves this helper only; the test that called it goes on.
    static void Open(Player& player)
    {
        player.Touch("mergePassBtn_");
        ASSERT_TRUE(player.WaitFor("PopupMergepass"));
    }
};

class Offers : public ShopPlay
{
protected:
    // Needs the account from WithTwoTens, whose two equal cards are merged here. Several windows
    // may come before the offer, so it confirms or taps them away for up to 20 rounds, and stops
    // as soon as the hot deal is there.
    static void MergeASpecialHero(Player& player)
    {
        player.Drag("GridCardSlot_2", "GridCardSlot_3");
        for (int i = 0; i < 20 && !player.WaitFor("PopupHotdeal", 1); i++)
            if (player.Sees("mBtn_Ok")) player.Touch("mBtn_Ok");
            else player.TouchScreen();
        ASSERT_TRUE(player.Sees("PopupHotdeal"));
    }

    static GivenAccount WithTwoTens()
    {
        GivenAccount given = Customer();
        given.cards = {1, 10, 10};
        given.lane = {1};
        return given;
    }
};
}

TEST_F(MergePass, ALevelOpensWithOnePointMoreThanItAsksFor)
{
    Play(Customer(), [](Player& player) {
        // The head reads points/goal|level. With 95 points the level is still 1, with 1 claim and
        // 58 locks: one of the 60 places is neither locked nor ready. One point more makes it a
        // claim, and the locks stay at 58. With 1500 all 30 free rewards are ready, and the 30 of
        // the unbought pass stay locked.
        const struct
        {
            int points;
            const char* head;
            int claims, locks;
        } cases[] = {{0, "0/45|0", 0, 60}, {95, "95/95|1", 1, 58}, {96, "96/145|2", 2, 58}, {1500, "1500/0|30", 30, 30}};
        for (const auto& [points, head, claims, locks] : cases)
        {
            player.Order(Format("{{'gsn':'next','set':{{'battle_point':{0}}}}}", points));
            Open(player);
            EXPECT_EQ(player.TextOf("PopupMergepass/Points"), head);
            EXPECT_EQ(player.Count("Levels/Claim"), claims) << head;
            EXPECT_EQ(player.Count("Levels/Lock"), locks) << head;
            player.CloseWindows();
        }
    });
}

TEST_F(MergePass, BoughtLateItOpensTheLevelsBehindAndEndsWithItsSeason)
{
    // 170 points are enough for three levels, as the third opens above 145 and the next is still
    // ahead.
    Play(Customer("'battle_point':170"), [](Player& player) {
        Open(player);
        player.Touch("Level_3/Free/Claim");
        ASSERT_TRUE(player.WaitFor("PopupRewards/=x20"));
        player.Touch("PopupRewards/Btn_Ok");
        EXPECT_TRUE(player.Sees("Level_3/Free/Taken"));
        EXPECT_EQ(player.Count("Levels/Claim"), 2);

        // Moves the list to its other end, so that the jump back after the purchase can be seen.
        player.Find("PopupMergepass/Levels").Get<Scroll>()->SetPlace({0, 0});
        player.Wait(0.5);
        player.Touch("battleEnable_");
        player.Touch("buyBtn_");
        Pay(player);
        EXPECT_EQ(player.Find("PopupMergepass/Levels").Get<Scroll>()->Place().y, 1) << "back at the player's own level";
        EXPECT_FALSE(player.Sees("PopupEpicpass") || player.Sees("PopupRewards") || player.IsUsable("battleEnable_"));
        // Two free rewards are left after the one taken above, and the purchase adds the three
        // premium ones of the levels already reached.
        EXPECT_EQ(player.Count("Levels/Claim"), 5);
        EXPECT_EQ(OpenAtTheStore(player), 0u);
        player.Touch("Level_1/Premium/Claim");
        player.Wait(1);
        EXPECT_EQ(Diamonds(), 70);
        player.CloseWindows();
        Reach(player, "Package_1201");
        EXPECT_FALSE(player.IsUsable("Package_1201/Buy"));

        // Thirty days lead into another season: the pack can be bought again, and points, claims
        // and taken rewards start from nothing.
        player.MoveClock(30 * Day);
        player.Wait(3);
        player.CloseWindows();
        EXPECT_TRUE(player.IsUsable("Package_1201/Buy"));
        EXPECT_EQ(DataUserMgr::Instance().BattlePoint(), 0);
        Open(player);
        EXPECT_EQ(player.TextOf("PopupMergepass/Points"), "0/45|0");
        EXPECT_EQ(player.Count("Levels/Taken") + player.Count("Levels/Claim"), 0);
    });
}

TEST_F(MergePass, PaidForBehindClosedWindowsItIsOwnedInThoseThatAreOpenByThen)
{
    Play(Customer("'battle_point':170"), [](Player& player) {
        // The answer takes six seconds, long enough to close the windows that began the purchase
        // and open new ones. Those new ones must notice the result by themselves.
        LocalPlatform::Plan("purchase", {.seconds = 6});
        const auto openSale = [&player] {
            Open(player);
            player.Touch("battleEnable_");
            EXPECT_TRUE(player.Sees("PopupEpicpass"));
        };
        openSale();
        player.Touch("buyBtn_");
        player.Touch("PlatformStore/Buy");
        player.CloseWindows();
        openSale();
        player.Wait(6);
        EXPECT_FALSE(player.Sees("PopupEpicpass") || player.IsUsable("battleEnable_"));
        // Nothing has been claimed here, so three levels give three free and three premium
        // rewards.
        EXPECT_EQ(player.Count("Levels/Claim"), 6);
    });
}

TEST_F(MergePass, WhoComesBackInAnotherSeasonIsNotRefusedWhatTheLastOneHeld)
{
    Play(Customer("'battle_point':170"), [](Player& player) {
        Open(player);
        // The place is noted while the button exists. After the pause the tap goes to that spot
        // whatever is there by then, like a finger that was already on its way.
        const Vector2 claim = player.PlaceOf("Level_3/Free/Claim");
        player.Order("{'pg':'game_savedata','status':500}");
        player.Minimise(30 * Day);
        player.Tap(claim);
        player.Wait(3);
        EXPECT_FALSE(player.Sees("PopupNotify"));
        EXPECT_EQ(player.TextOf("PopupMergepass/Points"), "0/45|0");
    });
}

TEST_F(MergePass, IsNotSoldInTheLastMinuteOfItsSeason)
{
    Play(Customer(), [](Player& player) {
        Ask(player, "Package_1201");
        EXPECT_TRUE(player.IsUsable("PopupEpicpass/buyBtn_"));
        // MoveClock takes a distance, not a time, hence the difference. It leaves 55 seconds until
        // midnight, and with less than a minute to go the sale is closed and the timer already
        // shows zero.
        player.MoveClock(DateTime::From(2035, 1, 31, 23, 59, 5).SecondsSince(Clock::UtcNow()));
        player.Wait(0.1);
        EXPECT_FALSE(player.IsUsable("PopupEpicpass/buyBtn_") || player.IsUsable("Package_1201/Buy"));
        EXPECT_EQ(player.TextOf("Package_1201/timeText_"), "Season ends in 00:00:00");
    });
}

TEST_F(Offers, AHotDealFollowsASpecialHeroAndBringsWhatItShows)
{
    Play(WithTwoTens(), [](Player& player) {
        MergeASpecialHero(player);
        EXPECT_EQ(player.TextOf("PopupHotdeal/Goods"), "x1|x150|x250|x100");
        player.CloseWindows();
        player.Touch("HotdealButton");
        // Taken before paying, so that the 150 stones announced in the window can be checked as a
        // difference.
        const Json before = player.Account();
        player.Touch("buyBtn");
        Pay(player);
        EXPECT_TRUE(player.Sees("PopupRewards"));
        EXPECT_FALSE(player.Sees("PopupHotdeal") || player.Sees("HotdealButton"));
        EXPECT_EQ(player.Account()["tribe_stone"][0], int(before["tribe_stone"][0]) + 150);
        EXPECT_EQ(OpenAtTheStore(player), 0u);
    });
}

TEST_F(Offers, AHotDealThatWasBoughtLongAgoIsSoldAgainInItsNextTurn)
{
    GivenAccount given = WithTwoTens();
    // A purchase from an earlier turn is still on record. It must not count against the offer that
    // begins now.
    given.more = "{'products':[{'id':1901,'buy_cnt':1,'start':'2020-01-01 00:00:00'}]}";
    Play(given, [](Player& player) {
        MergeASpecialHero(player);
        EXPECT_TRUE(player.IsUsable("PopupHotdeal/buyBtn"));
        player.CloseWindows();
        EXPECT_TRUE(player.Sees("HotdealButton"));
    });
}

TEST_F(Offers, TheMonthlyPackIsOnSaleAgainAsSoonAsItHasRunOut)
{
    Play(Customer(), [](Player& player) {
        Buy(player, "Package_301");
        // The moves add up: the first ends a minute before the thirty days are over, the second a
        // minute after.
        for (const auto& [seconds, isOnSale] : {std::pair{30 * Day - 60, false}, {120.0, true}})
        {
            player.MoveClock(seconds);
            player.Wait(3);
            player.CloseWindows();
            EXPECT_EQ(player.IsUsable("Package_301/Buy"), isOnSale);
        }
    });
}

TEST_F(Offers, OneRunsOutWhileItsPopupIsOpen)
{
    Play(WithTwoTens(), [](Player& player) {
        MergeASpecialHero(player);
        // The seconds are left open, because some of the six hours have passed by the time the
        // text is read.
        EXPECT_THAT(player.TextOf("PopupHotdeal/hotdealTimer"), testing::StartsWith("05:59:"));
        player.MoveClock(6 * Hour);
        player.Wait(1);
        EXPECT_EQ(player.TextOf("PopupHotdeal/hotdealTimer"), "00:00:00");
        // The window is still open after its time, so the touch itself must be refused before the
        // store appears.
        player.Touch("buyBtn");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PlatformStore"));
        player.CloseWindows();
        EXPECT_FALSE(player.Sees("HotdealButton"));

        PopupManager::Instance().ShowPopupStartPack();
        player.Wait(1);
        EXPECT_TRUE(player.CanTouch("PopupStartPack/moveBtn"));
        player.MoveClock(7 * Day);
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PopupStartPack"));
    });
}

TEST_F(Offers, TheMonthlyPackPaysAtTheNextStartAndTheStartPackFollowsIt)
{
    Play(Customer(), [](Player& player) {
        Buy(player, "Package_301");
        player.Back();
        player.Touch("monthBtn_");
        EXPECT_EQ(player.TextOf("limitTime_"), "29 d 23 h");
    });
    // A second play without a given account goes on with the one the first has left on the server.
    // One day later the monthly pack pays 60, and the start pack comes after that window is
    // closed.
    Play([](Player& player) {
        player.MoveClock(Day);
        ASSERT_TRUE(player.SignIn());
        player.Wait(3);
        TabManager::Instance().ShowStartGamePopups(true, true); // past the greetings before it
        player.Wait(1);
        EXPECT_TRUE(player.Sees("PopupDailyPackage/=x60"));
        player.Touch("PopupDailyPackage/Btn_Ok");
        player.Touch("PopupStartPack/moveBtn");
        player.Wait(0.5);
        EXPECT_TRUE(player.Sees("Package_101"));
    });
}

TEST_F(Offers, WhatTheMonthlyPackPaysDuringPlayIsShownAtOnceAndAddedUpUntilItIsSeen)
{
    GivenAccount given{.stage = 220, .dia = 0, .cards = {5}, .lane = {2103011}, .heroes = {{2103011, 700}}};
    given.more = "{'monthly_until':'2035-02-01 00:00:00','monthly_paid':'2035-01-03 00:00:00'}";
    // Calls the base version, because the one in ShopPlay would stop the lane.
    PlayTest::Play(given, [](Player& player) {
        const auto expect = [&player](int diamonds, const char* shown) {
            player.MoveClock(Day);
            // The payment arrives while the game runs and not at the moment the clock moves, so it
            // gets up to a minute.
            ASSERT_TRUE(player.WaitFor([diamonds] { return Diamonds() == diamonds; }, 60));
            EXPECT_TRUE(player.WaitFor(shown, 1));
        };
        expect(60, "PopupDailyPackage/=x60");
        expect(120, "PopupDailyPackage/=x120"); // the first one was still open
        player.CloseWindows();
        // Closing the window ends the sum: the third payment shows 60 again, although the player
        // now owns 180.
        expect(180, "PopupDailyPackage/=x60");
    });
}

TEST_F(Offers, AStartPackThatCameDueInTheShopIsNotOfferedToItsBuyer)
{
    Play(Customer(), [](Player& player) {
        // Marks the start pack as due by hand. Buying it in the shop must clear that, or it would
        // be offered on the way back to the merge panel.
        BattleUIManager::Instance().IsShowStartPack = true;
        Buy(player, "Package_101");
        player.Back();
        player.Wait(1);
        EXPECT_TRUE(TabManager::Instance().IsMergePanelOn());
        EXPECT_FALSE(player.Sees("PopupStartPack"));
    });
}

TEST_F(Offers, WhatIsCreditedLateIsOfferedNoMore)
{
    Play(WithTwoTens(), [](Player& player) {
        MergeASpecialHero(player);
        // The refusal leaves the purchase unfinished, so the offer must remain for now. It may
        // vanish only when the retry below has credited it.
        player.Order("{'pg':'shop_buycash','refuse':194,'times':2}");
        player.Touch("buyBtn");
        Pay(player);
        player.CloseWindows();
        ASSERT_TRUE(player.Sees("HotdealButton"));
        KRV_Helper& helper = KRV_Helper::Instance(); // as at the next start
        // The first call finds the purchases that are still open, and its callback hands them to
        // the second, which has them credited.
        helper.IAP_RetryPurchase([&](bool isGood, const auto& open) { helper.IAP_RetryUnfinishedPurchase(isGood, open); });
        player.Wait(2);
        EXPECT_FALSE(player.Sees("HotdealButton"));
    });
}

TEST_F(Offers, TheHeroInPlaceOfAnAdvertPaysAfterFifteenSecondsAndGivesTheGameBack)
{
    Play([](Player& player) {
        LocalPlatform::Plan("loadAdvert", {.isFailing = true}, 3);
        player.SignIn(Customer());
        player.CloseWindows();
        std::string answers;
        // The assignment yields the member itself, so the reference shows its current value later
        // on and not a copy.
        bool& isScreenSaverOn = DataUserMgr::Instance().isScreenSaver_ = true;
        const auto watch = [&](double seconds) {
            KRV_Helper::Instance().ShowRewardedAds({}); // the first wish gets a word only
            player.Wait(2);
            KRV_Helper::Instance().ShowRewardedAds([&](bool isWatched) { answers += isWatched ? "yes " : "no "; });
            player.Wait(seconds);
            // While the page is open the game stands still and the screen saver is off; both must
            // be restored whatever the answer.
            EXPECT_TRUE(UnitBaseData::Instance().TIMESCALE() == 0 && !isScreenSaverOn);
        };
        const auto leave = [&] { player.Find("Leave").Get<Button>()->Click(); }; // in this very frame
        const auto expect = [&](const char* answer) {
            player.Wait(0.5);
            // Emptying the text each time means that every round is compared with its own answer,
            // and a callback that runs twice would show up as two words.
            EXPECT_EQ(std::exchange(answers, ""), answer);
            EXPECT_TRUE(UnitBaseData::Instance().TIMESCALE() == 1 && isScreenSaverOn && !player.Sees("PageNothingAD"));
        };

        // A tenth of a second is missing, so leaving brings up a question. If its three seconds
        // counted, the answer would be yes.
        watch(14.9);
        leave();
        player.Wait(3); // the time of the question does not count
        player.Touch("Btn_Confirm");
        expect("no ");

        watch(5);
        leave();
        player.Wait(20);
        player.Touch("Btn_Cancel");
        player.Wait(0.3);
        // Five of the fifteen seconds were used before the question, and the 20 spent on it don't
        // count. After 0.3 more, 9.7 are left, shown as 10.
        EXPECT_EQ(player.TextOf("PageNothingAD/Time"), "10");
        player.Back();
        expect("no ");

        // Exactly fifteen seconds are enough, and then neither the button nor the back key asks a
        // question.
        watch(15);
        leave();
        expect("yes ");

        watch(16);
        player.Back();
        expect("yes ");
    });
}
