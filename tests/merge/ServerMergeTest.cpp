// Merges whose result the server chooses, and the reveals that follow.
#include "tests/merge/BoardPlay.h"

#include "merge/Refusal.h"
#include "net/NetworkDongle.h"

namespace
{
struct ServerMerges : BoardPlay
{
    // Counts copies and not entries: a hero owned twice is one entry in the list but adds two.
    static int Heroes()
    {
        int copies = 0;
        for (const auto& hero : DataUserMgr::Instance().spMergecardList_) copies += hero->cardCount_;
        return copies;
    }
    // If the prompt doesn't come within 8 seconds this is false at once. Otherwise it waits
    // another 0.6 seconds, so that a tap doesn't arrive just as the prompt appears, and is true.
    static bool WaitsForTap(Player& player) { return player.WaitFor("Ask", 8) && (player.Wait(0.6), true); }
};

// The level of the two cards, and the name of the request that merges them, by which Order picks
// the answer to disturb.
struct Pair
{
    int level;
    std::string packet;
};

// The first two slots hold the pair, and the third the hero who fights.
struct ServerMergesOf : ServerMerges, testing::WithParamInterface<Pair>
{
    // Must stay declared before given, which is built from it.
    const int level = GetParam().level;
    const GivenAccount given{.cards = {level, level, 5}, .lane = {5}};

    // The trouble is a piece of an object, pasted behind the name of the packet. For the 9s,
    // 'delay':700 becomes {'pg':'hero_mergenormal','delay':700}.
    void Order(Player& player, const std::string& trouble) { player.Order("{'pg':'" + GetParam().packet + "'," + trouble + "}"); }
    bool HasBothCards() const { return Board() == Cards{level, level, 5} && Heroes() == 0; }
    // Two 10s leave both slots empty and add one hero. Two 9s leave a 10 in the slot that was
    // dragged to, plain or shining, since the server chooses which.
    bool HasTheResult() const
    {
        if (level == 10) return Board() == Cards{0, 0, 5} && Heroes() == 1;
        return Board() == Cards{0, 10, 5} || Board() == Cards{0, 11, 5};
    }
};
}

INSTANTIATE_TEST_SUITE_P(, ServerMergesOf, testing::Values(Pair{9, "hero_mergenormal"}, Pair{10, "hero_mergespecial"}),
    [](const auto& pair) { return "Level" + std::to_string(pair.param.level); });

TEST_P(ServerMergesOf, HoldBothCardsUntilALateAnswer)
{
    PlayBoard(given, [this](Player& player) {
        const Vector2 from = player.PlaceOf(Slot(0));
        Order(player, "'delay':700");
        // Without this the engine would wait for the answer, and there would be no time in which
        // the request is open. Switched on again below, it lets the late answer in.
        Engine::SetWaitingForAnswers(false);
        player.Drag(Slot(0), Slot(1));
        for (const int slot : {0, 1}) // past the cover that a request lays over the screen
        {
            Panel().GetNormalCardSlot()[size_t(slot)]->OnClickMergeCardSlot();
            EXPECT_FALSE(player.Sees("Click_MergeCardItem_"));
        }
        player.Tap(from);
        EXPECT_TRUE(HasBothCards());
        EXPECT_EQ(Lane(), Cards{5});
        Engine::SetWaitingForAnswers(true);
        player.Wait(0.1);
        EXPECT_TRUE(HasTheResult());
    });
}

TEST_P(ServerMergesOf, HappenOnceWhenTheAnswerIsLost)
{
    PlayBoard(given, [this](Player& player) {
        Order(player, "'lose':1");
        player.Drag(Slot(0), Slot(1));
        EXPECT_TRUE(player.WaitFor([this] { return HasTheResult(); }));
        // The account and the game must agree on the heroes, one for the 10s and none for the 9s.
        // Together with lv10_made at exactly 1 for the 9s this shows that asking again did not
        // merge a second time.
        EXPECT_EQ(player.Account()["heroes"].size(), size_t(Heroes()));
        EXPECT_EQ(player.Account()["lv10_made"], level == 9 ? 1 : 0);
    });
}

TEST_P(ServerMergesOf, LeaveBothCardsUsableWhenRefused)
{
    PlayBoard(given, [this](Player& player) {
        // The outer result says success and the inner one carries the refusal, 138, so the game
        // has to look at the inner one. The order spoils one answer; the second drag below gets a
        // real one.
        Order(player,
            R"('reply':'{\'pg\':\')" + GetParam().packet + R"(\',\'result\':\'success\',\'data\':{\'result\':\'138\'}}')");
        player.Drag(Slot(0), Slot(1));
        player.Wait(1);
        player.CloseWindows();
        EXPECT_TRUE(HasBothCards());
        EXPECT_FALSE(IsFrozen());
        player.Drag(Slot(0), Slot(1));
        EXPECT_TRUE(player.WaitFor([this] { return HasTheResult(); }, 1));
    });
}

TEST_P(ServerMergesOf, LeaveTheCardsOrTheResultWhenTheGameEndsBeforeTheAnswer)
{
    for (const bool isSaving : {false, true})
    {
        SCOPED_TRACE(isSaving ? "sent to the back" : "power cut");
        GivenAccount again = given;
        // HasBothCards and HasTheResult count heroes, so one left over from the first pass would
        // spoil the second.
        again.more = "{'heroes':[]}";
        PlayBoard(again, [&](Player& player) {
            Order(player, "'delay':300");
            Engine::SetWaitingForAnswers(false);
            player.Drag(Slot(0), Slot(1));
            EXPECT_TRUE(HasBothCards());
            // Leaving here ends the play while the request is still open. The other pass goes to
            // the back first, and then lets the answer come.
            if (!isSaving) return;
            Engine::Pause(true); // the save is asked for while both cards are still there
            Engine::SetWaitingForAnswers(true);
            player.Wait(0.5);
        });
        Play([this](Player& player) {
            ASSERT_TRUE(player.SignIn());
            player.Wait(0.1);
            // Either outcome will do, as the answer may or may not have counted. What must not
            // happen is a mixture, such as the cards gone without a hero.
            EXPECT_TRUE(HasBothCards() || HasTheResult()) << testing::PrintToString(Board()) << " and heroes: " << Heroes();
        });
    }
}

TEST_F(ServerMerges, TheRevealWaitsForItsTapsAndTheLaneUntilTheLast)
{
    PlayBoard({.cards = {10, 10, 5, 2, 2}, .lane = {5, 10}}, [this](Player& player) {
        // A card in the lane can't be dragged but can take its like, so the drag ends on slot 0.
        player.Drag(Slot(1), Slot(0));
        EXPECT_EQ(Lane(), Cards{5}); // the special merge takes the card out of the lane
        EXPECT_FALSE(player.Sees("Special_Slot_2/charSprite_"));
        EXPECT_TRUE(WasHeard("ui_merge_special_10"));
        player.Wait(30);
        EXPECT_TRUE(player.Sees("Plain/Ask"));
        EXPECT_FALSE(player.Sees("mRTTouch")) << "the hand that points at the lane's empty slots";
        player.TouchScreen();
        ASSERT_TRUE(player.WaitFor("Gained/newObject_"));
        EXPECT_TRUE(WasHeard("ui_special_card"));
        player.Wait(2);
        EXPECT_TRUE(IsFrozen());
        // A 7 is put in the queue during the reveal, while slots 0 and 1 are empty. It must wait
        // until the hero has gone: the first check of the board still shows a 0 in slot 0, the
        // last one the 7.
        DataUserMgr::Instance().RestoreCardLst = {DataUserMgr::Instance().GetCardInformation(1000007)};
        player.TouchScreen();
        EXPECT_FALSE(IsFrozen());
        player.CloseWindows(); // a hot deal comes with him
        player.Drag(Slot(3), Slot(4));
        EXPECT_EQ(Board(), (Cards{0, 0, 5, 2, 2})) << "the board is busy until he has gone";
        player.Wait(2);
        EXPECT_FALSE(player.Sees("Gained"));
        EXPECT_EQ(Board(), (Cards{7, 0, 5, 2, 2}));
    });
}

TEST_F(ServerMerges, TheFreezeEndsByItselfAfterTenSecondsAlsoWhenTheMergeIsCutOff)
{
    PlayBoard({.cards = {11, 11, 10, 10, 5}, .lane = {5}}, [this](Player& player) {
        player.Drag(Slot(0), Slot(1));
        EXPECT_TRUE(WasHeard("ui_merge_special_11"));
        player.Touch("Shining/skipButton_");
        ASSERT_TRUE(WaitsForTap(player));
        player.TouchScreen();
        ASSERT_TRUE(player.WaitFor("Gained"));
        // The tap that would end the freeze is left out. It holds at 9.8 seconds and is over by
        // 11.8.
        player.Wait(9.8);
        EXPECT_TRUE(IsFrozen());
        player.Wait(2);
        EXPECT_FALSE(IsFrozen());
        player.Wait(1.4);
        player.CloseWindows();

        player.Drag(Slot(2), Slot(3));
        EXPECT_TRUE(IsFrozen());
        // Changing the tab cuts the merge off while the game is frozen. The reveal must still
        // come, and the second hero is already owned before it is tapped away.
        player.Touch("TogBtn/Heroes");
        EXPECT_TRUE(WaitsForTap(player));
        EXPECT_TRUE(IsFrozen());
        EXPECT_EQ(Heroes(), 2);
        player.TouchScreen();
        ASSERT_TRUE(player.WaitFor("Gained"));
        player.Wait(12);
        EXPECT_FALSE(IsFrozen());
    });
}

TEST_F(ServerMerges, AShiningCardIsNotSpentOnAPlainOneUnaskedNorTheLastHeroAtAll)
{
    PlayBoard({.cards = {11, 10, 10}, .lane = {10}}, [](Player& player) {
        // The plain 10 in slot 1 is the one in the lane. Using it up would leave nobody to fight,
        // so this is refused without a question.
        player.Drag(Slot(0), Slot(1));
        EXPECT_TRUE(player.IsAsked(int(Refusal::LastHeroMerges)));
        player.Drag(Slot(0), Slot(2));
        // Three rows, each a pair of levels and three chances that add up to 100, such as 72, 22
        // and 6.
        EXPECT_EQ(player.TextOf("Pairs"), "10|10|72%|22%|6%|10|10|50%|40%|10%|10|10|20%|55%|25%");
        player.Touch("mBtn_Cancel");
        // After a refusal by the player the two cards have changed places. The next drag therefore
        // carries the plain 10 onto the shining one, and the question must come that way round
        // too.
        EXPECT_EQ(Board(), (Cards{10, 10, 11}));
        player.Drag(Slot(0), Slot(2));
        player.Touch("mBtn_Ok");
        EXPECT_TRUE(WaitsForTap(player));
        EXPECT_EQ(Board(), (Cards{0, 10}));
    });
}

TEST_F(ServerMerges, TheFirstCardOfALevelIsShownOnce)
{
    // Play is used here because PlayBoard sets the highest merged level to 10, and then no card
    // would count as the first of its level.
    Play({.cards = {3, 3, 3, 3, 5}, .lane = {5}}, [](Player& player) {
        player.Drag(Slot(0), Slot(1));
        EXPECT_TRUE(player.WaitFor("FirstCard/=4", 0.5));
        player.Wait(2);
        // A tap does not cut the show short; it ends by itself.
        player.TouchScreen();
        EXPECT_TRUE(player.Sees("FirstCard"));
        player.Wait(1.5);
        EXPECT_FALSE(player.Sees("FirstCard"));
        player.Drag(Slot(2), Slot(3));
        EXPECT_FALSE(player.WaitFor("FirstCard", 0.5));
        EXPECT_EQ(player.Account()["savedata"]["maxnormalcardmergelevel"], "4");
    });
}

TEST_F(ServerMerges, TheFirstCardOfALevelNeverCoversTheFightOfAMode)
{
    Play({.cards = {3, 3, 5}, .lane = {5}}, [](Player& player) {
        TabManager::Instance().Hide();
        // With no charge the boost can't summon, and the 3s are the one pair it can merge.
        Clocks().Current_Count = 0;
        Clocks().AddAutoMergeTime(60);
        ASSERT_TRUE(player.WaitFor([] { return Board() == Cards{0, 4, 5}; }));
        player.Wait(0.1);
        EXPECT_FALSE(player.Sees("FirstCard"));
        TabManager::Instance().Show();
        EXPECT_TRUE(player.WaitFor("FirstCard", 0.5));
    });
}

TEST_F(ServerMerges, TheThirdHeroOfADayAsksForAReviewAndAHotDealKeepsItsButtonUntilItEnds)
{
    PlayBoard({.cards = {10, 10, 10, 10, 10, 10}, .lane = {2103005}}, [](Player& player) {
        for (const int pair : {0, 2, 4})
        {
            player.Drag(Slot(pair), Slot(pair + 1));
            ASSERT_TRUE(player.WaitFor("Plain/Ask"));
            player.TouchScreen(); // in the very moment in which it asks
            player.Wait(4);
            player.TouchScreen();
            // The first two heroes must go through the whole 90 seconds without the question, the
            // third must bring it.
            EXPECT_EQ(player.WaitFor("PopupReview", 90), pair == 4);
            if (pair < 4) player.CloseWindows();
        }
        player.Wait(0.5);
        // The second touch lands where the next question may already stand, and must not answer
        // it.
        player.TouchTwice("PopupReview/Yes");
        player.Wait(0.5);
        EXPECT_TRUE(player.Sees("PopupReview")) << "its second question waits for an answer of its own";
        player.CloseWindows();
        ASSERT_GE(player.Count("HotdealButton"), 1);
        player.Touch("HotdealButton");
        EXPECT_TRUE(player.WaitFor("PopupHotdeal"));
        player.CloseWindows();
        // Seven hours on, the offer has run out, and its button must go without being touched.
        player.MoveClock(7 * 3600);
        player.Wait(0.6);
        EXPECT_FALSE(player.Sees("HotdealButton"));
    });
}
