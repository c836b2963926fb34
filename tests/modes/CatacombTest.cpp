// The catacomb, played from the adventure tab to the result. The first day is a Wednesday: only the third grade is open.
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "modes/DeckSetting.h"
#include "modes/catacomb/PopupCatacombEntrance.h"
#include "net/WebPacket.h"
#include "presentation/CameraManager.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "tests/modes/ModePlay.h"
#include "ui/main/OpenScreen.h"
#include "ui/popups/PopupManager.h"

using namespace ModePlay;
using Catacombs = PlayTest;

namespace
{
// A reference into the running game, so what a test changes here, such as waves or camera, takes
// effect at once.
ZOrnaCatacombMgr& Vault() { return Battles().mZOrnaCatacombMgr; }
// The saved list counts from 0, so entry 2 is the third grade, the one the screens call Grade3.
Json SavedVault(const Player& player) { return player.Account()["catacomb"][2]; }

void OpenVaults(Player& player)
{
    player.Touch("TogBtn/Adventure");
    player.Touch("btn_Contents_02");
    // In a helper, ASSERT_TRUE leaves only the helper. The failure is recorded, but the calling
    // test runs on.
    ASSERT_TRUE(player.WaitFor("PageCatacomb"));
}

// Stops at the deck, before the fight; Begin starts it. With 0 heroes nobody is picked, which
// leaves the deck as it was last kept.
void EnterVault(Player& player, int heroes)
{
    OpenVaults(player);
    player.Touch("Grade3/Enter");
    player.Touch("enterButton_");
    ASSERT_TRUE(player.WaitFor("DeckSetting"));
    Pick(player, heroes);
}

void FellBoss(Player& player)
{
    // The count is taken before the kill, so the last wait can see it rise. The wait in between is
    // needed because the bosses' side, 1, is empty between two bosses and SetAllDead would then
    // strike nobody.
    const int kills = Battles().CurCatacombKill();
    ASSERT_TRUE(player.WaitFor([] { return !Lanes().ShownLane().IsPlayNone(1); }));
    Lanes().ShownLane().SetAllDead(1);
    ASSERT_TRUE(player.WaitFor([=] { return Battles().CurCatacombKill() > kills; }));
}

// Works only when there is neither a free try nor a ticket: then the button named by "by" leads to
// the offer instead of entering or sweeping.
void BuyVaultTicket(Player& player, const std::string& by)
{
    player.Touch(by);
    player.Touch("PopupNotice3/Btn_GetNow");
    player.Touch("PopupNotify/Btn_Dia");
    player.Wait(1);
}
}

TEST_F(Catacombs, TheDeckShowsWhatItHoldsAndMustNotBeEmpty)
{
    Play(Veteran(), [](Player& player) {
        EnterVault(player, 0);
        player.Touch("gameStartButton_");
        EXPECT_TRUE(player.IsAsked(602014));

        Pick(player, 5);
        const std::string power = player.TextOf("Power");
        // The deck has five places and all are taken, so touching a sixth hero must change
        // nothing.
        player.Touch("DeckHeroes/GridSpecialCardSlot_6");
        EXPECT_EQ(player.TextOf("Power"), power);
        player.Wait(0.5);
        // The same touch takes a hero out and puts him back: the lane goes from 5 to 4, and the
        // second touch restores the full power.
        player.Touch("DeckHeroes/GridSpecialCardSlot_2");
        EXPECT_EQ(Lanes().ShownLane().TotalHero(), 4);
        player.Touch("DeckHeroes/GridSpecialCardSlot_2");
        EXPECT_EQ(player.TextOf("Power"), power);

        int64_t sum = 0;
        for (int slot = 0; slot < 5; slot++) sum += UnitBaseData::Instance().FindMDeck(slot)->dataHero_->GetCombatPowerShow();
        EXPECT_EQ(power, std::to_string(sum));
        // Takes the given amount off the total on show, so sum - (sum - 1234) leaves 1234.
        player.Find("DeckSetting").Get<DeckSetting>()->DeleteCombatPower(float(sum - 1234));
        EXPECT_EQ(player.TextOf("Power"), "1234");

        player.Touch("removeAllButton_");
        EXPECT_EQ(player.TextOf("Power"), "0");
        EXPECT_EQ(Lanes().ShownLane().TotalHero(), 0);
        // ShownLane() is the catacomb's lane here, while Lanes() itself is the main one. Emptying
        // the deck must not touch the hero who fights there.
        EXPECT_EQ(Lanes().TotalHero(), 1);
        player.Back();
        EXPECT_TRUE(player.WaitFor("Tab_5"));
        EXPECT_FALSE(player.Sees("PageCatacomb"));
    });
}

TEST_F(Catacombs, AFightLastsSixtyRealSecondsWithoutWalkInAndPauses)
{
    Play(Veteran(), [](Player& player) {
        // With nobody able to die on either side, only the clock can end this fight.
        Battles().mIsNoDeadOwn = Battles().mIsNoDeadOther = true;
        EnterVault(player, 2);
        Begin(player);
        // The Back key opens the pause during the walk-in, and the second one closes it. The five
        // seconds between must bring neither a boss nor a tick of the clock.
        player.Back();
        player.Wait(5);
        EXPECT_TRUE(Lanes().ShownLane().IsPlayNone(1)) << "the boss waits for the heroes";
        player.Back();
        EXPECT_EQ(Lanes().CatacombTime(), 60);
        ASSERT_TRUE(player.WaitFor([] { return Lanes().CatacombTime() < 60; }));

        player.Wait(10.5);
        // The clock had just dropped below 60 when the 10.5 seconds began, so a little under 49.5
        // are left and the display cuts them to 0:49.
        EXPECT_EQ(player.TextOf("Catacomb/Clock"), "0:49");
        player.Touch("pauseButton_");
        const float left = Lanes().CatacombTime();
        // Setting and resetting the speed during a pause must not set the clock going again. The
        // times are compared exactly because not even one frame may pass.
        Battles().SetSpeed(true);
        Lanes().ResetSpeed();
        player.Wait(20);
        EXPECT_EQ(Lanes().CatacombTime(), left);
        player.Touch("returnGameButton_");
        EXPECT_EQ(Lanes().ShownLane().TimeScale(), 3);
        // The lane now runs at triple speed but the clock counts real seconds. If it followed the
        // lane, the roughly 49 seconds left would be over after about 16 and the result would
        // already be on show.
        player.Wait(left - 0.5);
        EXPECT_FALSE(player.Sees("PopupCatacombRewards"));
        // No boss has fallen, so the result has nothing to list.
        EXPECT_TRUE(player.WaitFor("PopupCatacombRewards/nothingWon_", 1.5));
    });
}

TEST_F(Catacombs, OnlyARunThatHasEndedCostsItsEntry)
{
    Play(Veteran(), [](Player& player) {
        EnterVault(player, 2);
        Begin(player);
        FellBoss(player);
        player.Touch("pauseButton_");
        player.Touch("retryButton_");
        // Retry goes back to the deck with its two heroes kept, so one more makes three.
        player.Touch("DeckHeroes/GridSpecialCardSlot_3");
        EXPECT_EQ(Lanes().ShownLane().TotalHero(), 3);

        Begin(player);
        player.Back(); // still walking in
        // The boss felled before the retry must not carry over, neither in the kills nor in the
        // rewards.
        EXPECT_EQ(player.TextOf("Kills/Bosses"), "0");
        EXPECT_EQ(player.Count("RewardCell") + player.Count("10001"), 0);
        player.Touch("exitButton_");
        // Longer than the sixty seconds of a fight: an abandoned run that secretly went on would
        // have ended by now and cost its entry.
        player.Wait(70);
        EXPECT_EQ(player.TextOf("Grade3/Free"), "Free tries 1/1");
        EXPECT_EQ(SavedVault(player)["last"], 0);
        // The main lane must not be left standing by the pause from which the player went out.
        EXPECT_EQ(Lanes().TimeScale(), 1);
        player.Touch("PageCatacomb/Back");
        EXPECT_TRUE(player.CanTouch("btn_Contents_02"));
    });
}

TEST_F(Catacombs, TheLastBossEndsTheRunOnceAndItsGoldIsPaidExactly)
{
    // Too large for a signed 32-bit integer, and the final 1 would be lost in a float, so either
    // conversion along the way shows up in the balance.
    constexpr int64_t Gold = 3'000'000'001;
    Play(Veteran(), [](Player& player) {
        Battles().mIsNoDeadOwn = true;
        auto& waves = *Vault().mLstCatacombWave.FindKey(3);
        // Two waves keep the run short. The test fells the first boss itself and leaves the second
        // to the heroes, who cannot die.
        waves.resize(2);
        for (const auto& wave : waves)
        {
            TableReward::MakeRewardItem(Format("10001={0}", int64_t(Gold)), wave->BossNormal.LstItem);
            // Both kinds of boss carry the same reward, so the sum does not depend on which one
            // appears.
            wave->BossKing = wave->BossNormal;
        }
        EnterVault(player, 2);
        Lanes().SetSpeed(0); // it would earn gold of its own
        player.Wait(1);
        const int64_t before = DataUserMgr::Instance().Gold();
        Begin(player);
        FellBoss(player);
        ASSERT_TRUE(player.WaitFor("PopupCatacombRewards"));
        // Two bosses give 6'000'000'002, which is shortened for display; the exact sum is checked
        // in the balances below.
        EXPECT_EQ(player.TextOf("PopupCatacombRewards/Content/itemCount_"), "x6G");
        player.Touch("Btn_Ok");
        // Leaves time for a second ending or payment, which would push the balance past the two
        // rewards.
        player.Wait(5);
        EXPECT_EQ(DataUserMgr::Instance().Gold(), before + 2 * Gold);
        EXPECT_EQ(player.Account()["gold"], before + 2 * Gold);
        EXPECT_EQ(SavedVault(player)["last"], 2);
        EXPECT_TRUE(player.CanTouch("Grade3/Enter"));
    });
}

TEST_F(Catacombs, ADeadDeckEndsTheRunAndIsThereAgainAfterARestart)
{
    // One ticket for the third grade, on top of the day's free try, so that a second entry is
    // possible after the restart.
    Play(Veteran("{'cata_ticket':[0,0,1,0]}"), [](Player& player) {
        EnterVault(player, 3);
        Begin(player);
        FellBoss(player);
        Wipe();
        ASSERT_TRUE(player.WaitFor("PopupCatacombRewards", 3));
        // Plenty of time left proves that the fallen deck ended the run and not the clock.
        EXPECT_GT(Lanes().CatacombTime(), 40);
    });
    // No account is given this time, so the game starts again with what the first part saved.
    Play({}, [](Player& player) {
        OpenVaults(player);
        player.Touch("Grade3/Enter");
        const Vector2 enter = player.PlaceOf("enterButton_") + Vector2{-30, 0}; // a hero's card comes to lie there
        for (int touch = 0; touch < 2; touch++) player.Tap(enter), player.Wait(0.25);
        player.Wait(1);
        EXPECT_EQ(Lanes().ShownLane().FindAliveCnt(0), 3) << "a double touch takes nobody out";
        EXPECT_EQ(SavedVault(player)["last"], 1);
        // The first run used up the free try. The second has only reached the deck, and since an
        // entry is charged at the end of a run, the ticket is still there.
        EXPECT_EQ(player.Account()["cata_ticket"][2], 1);
    });
}

TEST_F(Catacombs, ABossWhoIsStillFallingAtTheEndCountsAndNoneCountsTwice)
{
    Play(Veteran(), [](Player& player) {
        EnterVault(player, 3);
        Begin(player);
        FellBoss(player);
        ASSERT_TRUE(player.WaitFor([] { return !Lanes().ShownLane().IsPlayNone(1); }));
        Lanes().ShownLane().SetAllDead(1);
        // Called in the same moment as the kill, before the boss has finished falling. He must
        // still count, which makes two with the first.
        Lanes().GameEndZOrnaCatacomb();
        ASSERT_TRUE(player.WaitFor("PopupCatacombRewards", 3));
        player.Touch("Btn_Ok");
        player.Wait(1);
        // A second call after the run is closed must do nothing: no new result and no change to
        // the count.
        Lanes().GameEndZOrnaCatacomb();
        EXPECT_FALSE(player.WaitFor("PopupCatacombRewards", 3));
        EXPECT_EQ(SavedVault(player)["last"], 2);
    });
}

TEST_F(Catacombs, WhoComesBackOnAnotherDayIsNotLedThroughYesterdaysDoor)
{
    for (const char* button : {"enterButton_", "skipButton_"})
        Play(Veteran("{'vip_point':5500,'catacomb':[{},{},{'last':2},{}]}"), [=](Player& player) {
            OpenVaults(player);
            player.Touch("Grade3/Enter");
            player.Wait(1);
            // 86'400 seconds are one day, spent with the entrance popup open. Both buttons must
            // then report the new day and not go on to an offer or an entry.
            player.Minimise(86'400);
            player.Touch(button);
            EXPECT_TRUE(player.IsAsked(700044));
            EXPECT_FALSE(player.Sees("PopupNotify")) << button;
        });
}

TEST_F(Catacombs, NobodyPaysForATicketOnADayThatHasBroughtHimAFreeTry)
{
    // No free try and no ticket, so the enter button offers one for sale. The day changes while
    // the question about payment is still open.
    Play(Veteran("{'catacomb':[{},{},{'free':0},{}]}"), [](Player& player) {
        OpenVaults(player);
        player.Touch("Grade3/Enter");
        player.Touch("enterButton_");
        player.Touch("PopupNotice3/Btn_GetNow");
        player.Minimise(86'400);
        player.Wait(2);
        player.Touch("PopupNotify/Btn_Dia");
        EXPECT_TRUE(player.IsAsked(700044));
        EXPECT_EQ(player.Account()["dia"], 100) << "today he has a free try";
    });
}

TEST_F(Catacombs, TicketsGrowDearerVipSixSweepsAndANewDayBringsFreeTries)
{
    // One point short of the 5500 from which the skip button is shown.
    Play(Veteran("{'vip_point':5499}"), [](Player& player) {
        OpenVaults(player);
        player.Touch("Grade1/Enter");
        EXPECT_TRUE(player.IsAsked(602069));
        player.Touch("Grade3/Enter");
        EXPECT_TRUE(player.WaitFor("enterButton_"));
        EXPECT_FALSE(player.Sees("skipButton_"));
    });
    Play({.more = "{'vip_point':5500,'catacomb':[{},{},{'free':0,'last':2},{}]}"}, [](Player& player) {
        OpenVaults(player);
        player.Touch("Grade3/Enter");
        // The account begins with 100 diamonds. The first ticket costs 30 and leaves 70, the
        // second costs 60 and leaves 10.
        for (const int diamonds : {70, 10})
        {
            BuyVaultTicket(player, "skipButton_");
            EXPECT_EQ(DataUserMgr::Instance().Dia(), diamonds);
            // The same button first sold the ticket and now uses it up, so the count is back at 0
            // for the next, dearer round.
            player.Touch("skipButton_");
            player.Touch("PopupRewards/Btn_Ok");
            EXPECT_EQ(player.TextOf("PopupCatacombEntrance/Tickets"), "0");
        }
        player.Touch("PopupCatacombEntrance/Btn_Close");
        player.Wait(2);
        EXPECT_FALSE(player.Sees("PopupNotify")) << "nothing is left to enter with";

        player.Touch("Grade3/Enter");
        player.MoveClock(86400);
        // Nothing is touched here: the open page has to notice the change of day by itself.
        EXPECT_TRUE(player.IsAsked(700044));
        player.Touch("PopupNotice1/=OK");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PopupCatacombEntrance")) << "yesterday's door goes with its page";
        player.CloseWindows();
        player.Touch("btn_Contents_02");
        ASSERT_TRUE(player.WaitFor("PageCatacomb"));
        // At this VIP level there are two free tries a day, where an account without it has one.
        // Thursday also opens the first grade.
        EXPECT_EQ(player.TextOf("Grade3/Free"), "Free tries 2/2");
        EXPECT_FALSE(player.Sees("Grade1/Closed"));
    });
    // Exactly the price of the first ticket, so the purchase must succeed with nothing to spare.
    Play({.dia = 30, .more = "{'catacomb':[{},{},{'free':0},{}]}"}, [](Player& player) {
        OpenVaults(player);
        player.Touch("Grade3/Enter");
        BuyVaultTicket(player, "enterButton_");
        player.Touch("PopupCatacombEntrance/Btn_Close");
        EXPECT_TRUE(player.WaitFor("DeckSetting")) << "who has bought a ticket enters";
    });
}

TEST_F(Catacombs, ASweepThatIsAnsweredAfterThePopupHasGoneIsSeenOnThePage)
{
    Play(Veteran("{'vip_point':5500,'catacomb':[{},{},{'last':2},{}]}"), [](Player& player) {
        OpenVaults(player);
        player.Touch("Grade3/Enter");
        player.Order("{'pg':'catacomb_sweep','delay':1000}");
        // Both handlers are called directly, one right after the other, so the popup is gone well
        // before the delayed answer arrives. The reward and the new count must then be shown
        // without it.
        OpenScreen<PopupCatacombEntrance>()->OnClickCatacombSkip();
        OpenScreen<PopupCatacombEntrance>()->HideMove();
        player.Touch("PopupRewards/Btn_Ok");
        EXPECT_EQ(player.TextOf("Grade3/Free"), "Free tries 0/2");
    });
}

TEST_F(Catacombs, TheMainLaneFightsOnUnseenAndComesBackAsItWas)
{
    Play(Veteran(), [](Player& player) {
        Battles().mIsNoDeadOwn = true;
        Battles().SetSpeed(true);
        const std::string music = MusicHeard();
        const float camera = CameraManager::Instance().CurOrthographicSize;
        // A view of its own for the catacomb, so that the later comparison shows that the main
        // camera was really restored.
        Vault().mCamera = 12;
        EnterVault(player, 1);
        Begin(player);
        const int stage = Battles().CurStage();
        ASSERT_TRUE(player.WaitFor(
            [=] {
                // Clears the main lane whenever enemies stand in it. The catacomb's lane is not
                // touched, so two more stages prove that the main one goes on fighting out of
                // sight.
                if (!Lanes().IsPlayNone(1)) Lanes().SetAllDead(1);
                return Battles().CurStage() == stage + 2;
            },
            50));
        EXPECT_EQ(MusicHeard(), "bgm_catacom");
        EXPECT_TRUE(player.Find("Scene/Land").Find("bg_catacomb"));

        Wipe();
        player.Touch("PopupCatacombRewards/Btn_Ok");
        ASSERT_TRUE(player.WaitFor("PageCatacomb"));
        player.Back();
        player.Back();
        // The main lane may win further stages on the way back, so this is a lower bound.
        EXPECT_GE(Battles().CurStage(), stage + 2);
        // The main lane returns to its own fast speed of 2 and does not keep the catacomb's 3.
        EXPECT_EQ(Lanes().TimeScale(), 2);
        EXPECT_EQ(MusicHeard(), music);
        EXPECT_EQ(CameraManager::Instance().CurOrthographicSize, camera);
        // The background is looked up for the present stage, since the one from before the
        // catacomb may be out of date.
        EXPECT_TRUE(player.Find("Scene/Land").Find(Battles().ChapterStageBG()));
        EXPECT_TRUE(player.Sees("Scene/Hero"));
    });
}

TEST_F(Catacombs, AResultThatGetsNoAnswerIsSentAgainAndPaidOnce)
{
    for (const std::string trouble : {"'lose':1", "'reply':'nonsense'"})
        Play(Veteran("{'cata_ticket':[0,0,1,0],'return_point':0}"), [&](Player& player) {
            EnterVault(player, trouble == "'lose':1" ? 1 : 0); // the deck is kept
            Begin(player);
            FellBoss(player);
            // Worked out before the result is sent, as the expected payment for one run. A result
            // that was paid twice would give double.
            const int64_t points = TableReward::MakeRewardCnt(Vault().mLstItem.FindKey(10004));
            player.Order("{'pg':'catacomb_end'," + trouble + "}");
            Wipe();
            // A lost answer is sent again without a question. An unreadable one asks the player
            // first, so only that case has windows to confirm.
            if (trouble != "'lose':1")
            {
                ASSERT_TRUE(player.IsAsked(244040));
                player.Touch("PopupNotify/Btn_Confirm");
                player.Touch("PopupNotice1/Btn_Confirm");
            }
            ASSERT_TRUE(player.WaitFor("PopupCatacombRewards", 60));
            EXPECT_EQ(player.Account()["return_point"], points);
        });
}

TEST_F(Catacombs, AResultThatTheConnectionTakesWithItIsToldAsLost)
{
    for (const bool isOver : {false, true})
        Play(Veteran("{'cata_ticket':[0,0,1,0]}"), [&](Player& player) {
            // Nobody dies by fighting, so when the run is not cut short the clock has to bring it
            // to its end.
            Battles().mIsNoDeadOwn = Battles().mIsNoDeadOther = true;
            EnterVault(player, 1);
            Begin(player);
            player.StopServer();
            if (isOver) Wipe();
            // The limit covers a whole fight of 60 seconds and the attempts to send the result
            // after it.
            ASSERT_TRUE(player.WaitFor([] { return !WebPacket::IsReply(); }, 120));
            EXPECT_TRUE(player.IsAsked(244048));
            player.Touch("PopupNotify/Btn_Confirm");
            EXPECT_TRUE(player.WaitFor("PopupNotify/=Try again"));
        });
}

TEST_F(Catacombs, AnEntryThatIsAnsweredLateIsNotLostToTheBackKey)
{
    Play(Veteran(), [](Player& player) {
        OpenVaults(player);
        player.Touch("Grade3/Enter");
        player.Order("{'pg':'catacomb_start','delay':2000}");
        OpenScreen<PopupCatacombEntrance>()->OnClickCatacombEnter();
        ASSERT_TRUE(WebPacket::IsSendPacket<catacomb_start>());
        // The key arrives while the start request is still under way. It must not close the popup
        // for good, or the entry would be granted with no deck to show for it.
        PageManager::Instance().PageBackButton();
        EXPECT_TRUE(player.WaitFor("DeckSetting"));
    });
}

TEST_F(Catacombs, WithoutAServerNothingIsChargedAndNoDeckOpens)
{
    Play(Veteran(), [](Player& player) {
        OpenVaults(player);
        player.Touch("Grade3/Enter");
        player.StopServer();
        player.Touch("enterButton_");
        player.Wait(60);
        EXPECT_FALSE(player.Sees("DeckSetting"));
        // The number is the game's own count, so a try taken off in advance and not given back
        // would be noticed.
        EXPECT_EQ(Vault().CurFreeCnt(3), 1);
    });
}
