/*
 * Plays the board by touches, drags and waits, then compares what is left on it and in the lane
 * with short lists of levels. A test hands an account to PlayBoard, acts through the Player, and
 * reads the live slots and the deck back through Board() and Lane(), where 0 marks an empty place
 * in front of a card. Cards in the lane also keep their slot on the board, so many checks look at
 * both. Screen size belongs to the setup and is set before PlayBoard starts the play.
 */
#include "tests/merge/BoardPlay.h"

#include "base/Random.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "engine/Screen.h"
#include "engine/Touches.h"
#include "merge/Refusal.h"
#include "merge/Special_Slot.h"
#include "ui/main/MainMenuManager.h"

#include <filesystem>
#include <fstream>
#include <set>
#include <unistd.h>

using Boards = BoardPlay;

TEST_F(Boards, ANewPlayerBeginsWithOneCardInTheLane)
{
    PlayBoard({}, [](Player& player) {
        EXPECT_EQ(Board(), Cards{1});
        EXPECT_EQ(Lane(), Cards{1});
        EXPECT_TRUE(player.Sees("Special_Slot_1/charSprite_"));
        EXPECT_TRUE(player.Sees(Slot(0) + "/useCardImage_"));
    });
}

TEST_F(Boards, WhatMakesSenseOfASavedBoardComesBack)
{
    // Slots count from 0, and what can't stand on the board leaves a gap instead of moving the
    // others up: 1999999 and the hero Bram read as 0, while the two 3s keep slots 3 and 4. In the
    // lane Wendel is welcome, and the gap before him stays too.
    PlayBoard({.cards = {4, 1999999, Bram, 3, 3}, .lane = {3, 3, 0, Wendel}}, [](Player&) {
        EXPECT_EQ(Board(), (Cards{4, 0, 0, 3, 3}));
        EXPECT_EQ(Lane(), (Cards{3, 3, 0, Wendel}));

        // Of two records for a slot the later holds, and with nobody in the lane the first card is sent there.
        UnitBaseData::Instance().ClearMDeck(eManagerType::none);
        DataUserMgr::Instance().LstSpecialCardInformationPos.clear();
        // A record begins with its slot and its card id, which is 1000000 plus the level. Both of
        // the first two claim slot 0, and the 5 wins over the 2. Slot 12 is one past the last, as
        // the twelve slots run from 0 to 11, so its 1 appears nowhere.
        DataUserMgr::Instance().LstNormalCardInformationPos = {{0, 1000002, 1, CardInformation::NORMAL, 2},
            {0, 1000005, 1, CardInformation::NORMAL, -1}, {12, 1000001, 1, CardInformation::NORMAL, 1}};
        Panel().ResetCardInformation();
        EXPECT_EQ(Board(), Cards{5});
        EXPECT_EQ(Lane(), Cards{5});
    });
}

TEST_F(Boards, SevenChargesComeBackOneEverySevenSeconds)
{
    PlayBoard({.cards = {5}, .lane = {5}}, [this](Player& player) {
        player.Wait(10); // a full stock saves no time up
        // Seven touches spend the stock and put seven 1s behind the 5. The eighth finds nothing to
        // spend and is refused, which is why the board ends with eight cards and not nine.
        for (int i = 0; i < 8; i++) player.Touch("MergeCreateBtn");
        EXPECT_TRUE(player.IsAsked(int(Refusal::NoCharge)));
        EXPECT_EQ(Board(), (Cards{5, 1, 1, 1, 1, 1, 1, 1}));
        EXPECT_EQ(player.TextOf("countText"), "(0/7)");
        EXPECT_TRUE(WasHeard("ui_get_card"));

        // Waiting for the first charge to arrive fixes the start of the next interval. From there
        // 6.9 seconds are too few and 7.1 are enough, whatever time the touches before took.
        ASSERT_TRUE(player.WaitFor([] { return Clocks().Current_Count == 1; }, 7));
        player.Wait(6.9);
        EXPECT_EQ(Clocks().Current_Count, 1);
        player.Wait(0.2);
        EXPECT_EQ(Clocks().Current_Count, 2);
        EXPECT_TRUE(WasHeard("ui_charge_card"));
        Engine::Step(1, 60);
        EXPECT_EQ(Clocks().Current_Count, 3);

        // HeroCardCnt is a second supply that is spent before the charges. The label shows it
        // while some is left, 2 to 1, and turns back to the charges at 0. They still stand at 3,
        // so neither touch cost one.
        Clocks().HeroCardCnt = 2;
        player.Touch("MergeCreateBtn");
        EXPECT_EQ(player.TextOf("countText"), "1");
        player.Touch("MergeCreateBtn");
        EXPECT_EQ(player.TextOf("countText"), "(3/7)");
    });
}

TEST_F(Boards, AFullBoardRefusesAndWaitingCardsRefillIt)
{
    // Eleven cards leave one slot free. The first of the three waiting 6s takes it at the start,
    // so the last slot reads 6 and two remain in the queue.
    const GivenAccount full{
        .cards = {9, 1, 1, 2, 3, 4, 5, 6, 7, 8, 8}, .lane = {9}, .more = "{'extra':[{'id':1000006,'count':3}]}"};
    PlayBoard(full, [](Player& player) {
        EXPECT_EQ(Board().back(), 6);
        EXPECT_EQ(player.TextOf("restoreCardObject_"), "X2");
        player.Touch("MergeCreateBtn");
        EXPECT_TRUE(player.IsAsked(int(Refusal::BoardFull)));
        // A refused summon must not cost a charge.
        EXPECT_EQ(Clocks().Current_Count, 7);

        // The 1s merge in slot 2 and free slot 1, which the next waiting 6 fills without a further
        // touch. The queue drops from two to one.
        player.Drag(Slot(1), Slot(2));
        player.Wait(0.5);
        EXPECT_EQ(player.TextOf(Slot(1)), "6");
        EXPECT_EQ(player.TextOf("restoreCardObject_"), "X1");
    });
}

TEST_F(Boards, ARefusalDoesNotLieOverTheHeroWhoComesNext)
{
    // Twelve cards fill the board, so the summon is refused, and the 10s in slots 0 and 1 can
    // still merge into a hero. His reveal has to find the message gone within 0.4 seconds of its
    // start, though nobody closed it.
    PlayBoard({.cards = {10, 10, 1, 2, 3, 4, 5, 6, 7, 8, 9, 9}, .lane = {9}}, [](Player& player) {
        player.Touch("MergeCreateBtn");
        EXPECT_TRUE(player.IsAsked(int(Refusal::BoardFull)));
        player.Drag(Slot(0), Slot(1));
        ASSERT_TRUE(player.WaitFor("TabUIEffect/Plain"));
        player.Wait(0.4);
        EXPECT_FALSE(player.Sees("PopupMessageTouch"));
    });
}

TEST_F(Boards, ARefusalLiesNeitherOverTheOwlsWordsNorOverTheAdviceAfterALoss)
{
    const std::vector<int> full{1, 2, 3, 4, 5, 6, 7, 8, 1, 2, 3, 4};
    // Provokes the refusal on the full board and returns the rectangle of its message, measured
    // after 0.4 seconds. The callers compare it with whatever else is on the screen at that
    // moment.
    const auto refused = [](Player& player) {
        player.Wait(1);
        player.Touch("MergeCreateBtn");
        player.Wait(0.4);
        return player.Find("PopupMessageTouch").WorldRect();
    };
    // The layout depends on the shape of the screen, so the check runs on a tall one, a taller one
    // and a wide one.
    for (const Vector2 size : {Vector2{540, 960}, {540, 1200}, {720, 960}})
    {
        setup.size = size;
        PlayBoard({.cards = full, .lane = {1}, .tutorial = int(TutorialID::MergeLev9)}, [&](Player& player) {
            ASSERT_TRUE(player.WaitFor("mCommonNoticeRoot/Bubble"));
            // Here the message must lie above the bubble, and below the alarm in the second play.
            // Touching edges are allowed in both.
            EXPECT_GE(refused(player).y, player.Find("mCommonNoticeRoot/Bubble").WorldRect().Top());
        });
        PlayBoard(
            {.stage = 95, .gold = 90'000, .cards = full, .lane = {1}, .heroes = {{Bram}}, .tutorial = 28}, [&](Player& player) {
                // A lone card of level 1 at stage 95 soon loses, and that brings up the advice.
                // The wait of up to 60 seconds leaves time for the loss.
                ASSERT_TRUE(player.WaitFor("PopupAlarm", 60));
                UnitBaseData::Instance().mIsNoDeadOwn = true; // the next loss would take it away
                EXPECT_LE(refused(player).Top(), player.Find("PopupAlarm").WorldRect().y);
            });
    }
}

TEST_F(Boards, FourteenPixelsAreATapAndFifteenADrag)
{
    PlayBoard({.cards = {5, 2, 2}, .lane = {5}}, [](Player& player) {
        const auto move = [&](Vector2 by) {
            const Vector2 start = player.PlaceOf(Slot(1));
            player.Press(start);
            player.MoveTo(start + by);
            player.Release();
            player.Wait(0.3);
        };
        // A tap would have sent the 2 into the lane, so the unchanged lane shows that 15 pixels
        // count as a drag. So short a drag ends over the card's own slot and leaves it there.
        move({0, 15});
        EXPECT_EQ(Lane(), Cards{5});
        // With 14 pixels it is a tap: the 2 joins the lane and is not merged with the 2 beside it,
        // even though the finger moved that way.
        move({14, 0}); // towards its like
        EXPECT_EQ(Lane(), (Cards{5, 2}));
        EXPECT_EQ(Board(), (Cards{5, 2, 2}));
    });
}

TEST_F(Boards, ACardStaysUnderTheFingerAndACancelledDragChangesNothing)
{
    setup.size = {768, 1024};
    PlayBoard({.cards = {5, 2, 2}, .lane = {5}}, [](Player& player) {
        const Vector2 start = player.PlaceOf(Slot(1));
        player.Press(start);
        // Three places matter: a move of under four pixels, which would still be a tap, a point
        // far from the start, and the slot of the other 2. The dragged card has to be within one
        // unit of the finger after a single step, so it may not glide after it.
        for (const Vector2 finger : {start + Vector2{3, 2}, start + Vector2{-60, 300}, player.PlaceOf(Slot(2))})
        {
            Touches::Move(finger);
            Engine::Step();
            EXPECT_LT((finger - player.Find("Click_MergeCardItem_").WorldPosition()).Length(), 1);
        }
        // The finger is over the other 2 at this point, where a release would merge. After a
        // cancel both cards must remain, the dragged copy must vanish and the card in the slot
        // must be fully visible again.
        Touches::CancelAll();
        player.Wait(0.3);
        EXPECT_EQ(Board(), (Cards{5, 2, 2}));
        EXPECT_FALSE(player.Sees("Click_MergeCardItem_"));
        EXPECT_EQ(player.Find(Slot(1) + "/MergeCardItem_/Card").Alpha(), 1);
    });
}

TEST_F(Boards, ADropGoesToItsLikeElseToTheSlotItCoversMost)
{
    // The distance between the centres of neighbouring slots in a row. Slots 0 to 3 share the
    // first row, so a drag by a multiple of it can be read as a slot number.
    constexpr float Pitch = 168;
    PlayBoard({.cards = {3, 0, 5, 3, 0, 0, 9}, .lane = {9}}, [this](Player& player) {
        // From slot 0 the card lands at 2.25, so it covers slot 2 more than slot 3. It still goes
        // to slot 3, because the other 3 is there, and they make a 4.
        player.Drag(Slot(0), Vector2{2.25f * Pitch, 0});
        EXPECT_EQ(Board(), (Cards{0, 0, 5, 4, 0, 0, 9}));
        EXPECT_TRUE(WasHeard("ui_merge_card"));
        // From slot 3 the 4 lands at 1.6, touching slots 1 and 2 but no other 4. Slot 2 is covered
        // more, and its 5 changes places with the 4.
        player.Drag(Slot(3), Vector2{-1.4f * Pitch, 0});
        EXPECT_EQ(Board(), (Cards{0, 0, 4, 5, 0, 0, 9}));
        EXPECT_TRUE(WasHeard("ui_alam_card"));
        // From slot 2 the card lands at 0.4, between two empty slots. Slot 0 is nearer and gets
        // it.
        player.Drag(Slot(2), Vector2{-1.6f * Pitch, 0});
        EXPECT_EQ(Board(), (Cards{4, 0, 0, 5, 0, 0, 9}));

        // Not beside the board, not with a card that fights, and that one can't be dragged.
        player.Drag(Slot(0), Vector2{0, 600});
        player.Drag(Slot(0), Slot(6));
        player.Drag(Slot(6), Slot(3));
        EXPECT_EQ(Board(), (Cards{4, 0, 0, 5, 0, 0, 9}));
    });
}

TEST_F(Boards, APressFinishesAPlayingMergeWhichTakesNoFurtherCard)
{
    PlayBoard({.cards = {1, 1, 2, 3, 9}, .lane = {9}}, [](Player& player) {
        const Vector2 first = player.PlaceOf(Slot(0)), step = player.PlaceOf(Slot(1)) - first;
        // Unlike player.Drag, which the other tests use, this lets just one step pass between
        // press and release, so that the next press arrives while the merge before is still
        // playing.
        const auto drag = [&](int from, int to) {
            player.Press(first + step * float(from));
            Touches::Move(first + step * float(to));
            Engine::Step();
            player.Release();
        };
        // The 1s start a merge in slot 1. The press of the second drag finishes it, so a 2 can be
        // carried on to slot 2 at once and starts a 3 there. The third drag brings the 3 of slot 3
        // over that playing merge, which takes nothing, and both 3s remain.
        drag(0, 1);
        drag(1, 2);
        drag(3, 2);
        player.Wait(1);
        EXPECT_EQ(Board(), (Cards{0, 0, 3, 3, 9}));
        EXPECT_EQ(player.TextOf(Slot(2)) + player.TextOf(Slot(3)), "33");
        // After the wait nothing plays any more, and the same drag now makes the 4.
        drag(3, 2);
        EXPECT_EQ(Board(), (Cards{0, 0, 4, 0, 9}));
    });
}

TEST_F(Boards, TapsFillTheLaneAndItsLastHeroStays)
{
    PlayBoard({.cards = {4, 5, 6, 7, 8, 9, 5}, .lane = {4}}, [](Player& player) {
        player.Touch(Slot(0));
        EXPECT_TRUE(player.IsAsked(int(Refusal::LastHeroLeaves)));
        // The 5, 6, 7 and 8 join the 4 and fill all five places, so the 9 in slot 5 is refused.
        // The second touch of each pair must not take the card out of the lane again.
        for (int slot = 1; slot <= 5; slot++) player.TouchTwice(Slot(slot));
        EXPECT_TRUE(player.IsAsked(int(Refusal::LaneFull)));
        EXPECT_EQ(Lane(), (Cards{4, 5, 6, 7, 8}));

        // With others in the lane the 4 may leave, which empties the first place.
        player.Touch(Slot(0));
        EXPECT_FALSE(player.Sees("Special_Slot_1/charSprite_"));
        player.Wait(1);
        // The 8 moves into the empty first place, and the 5 and 7 change places, giving 8, 7, 6,
        // 5. The 6 is dropped outside the lane and stays where it was. The 4 then takes the first
        // free place, the fifth.
        player.Drag("Special_Slot_5", "Special_Slot_1");
        player.Drag("Special_Slot_2", "Special_Slot_4");
        player.Drag("Special_Slot_3", Vector2{0, 400});
        player.Touch(Slot(0));
        EXPECT_EQ(Lane(), (Cards{8, 7, 6, 5, 4}));
        EXPECT_FALSE(player.Sees("mTab_NewSpecial_"));
        EXPECT_FALSE(player.Sees("Special_Slot_Dummy"));
    });
}

TEST_F(Boards, WhoFightsCannotBeDraggedAndWhoRestsNeitherMovesNorTakesACard)
{
    PlayBoard({.cards = {5, 5, 6, 5}, .lane = {5, 6}}, [](Player& player) {
        // The 5 in slot 0 fights. It goes neither to its like nor to an empty slot.
        player.Drag(Slot(0), Slot(1));
        player.Drag(Slot(0), Slot(8));
        EXPECT_EQ(Board(), (Cards{5, 5, 6, 5}));
        // This calls the 5 out of the lane, and for a moment it rests. Until the wait below is
        // over it can be neither the target of a merge nor the card that is dragged.
        player.Touch(Slot(0));
        player.Drag(Slot(1), Slot(0));
        player.Drag(Slot(0), Slot(1));
        EXPECT_TRUE(player.IsAsked(int(Refusal::Resting)));
        EXPECT_EQ(Board(), (Cards{5, 5, 6, 5}));

        player.Wait(1);
        player.Touch(Slot(0));
        // Back in the lane, the 5 can't be dragged but does take its like. It becomes a 6 in slot
        // 0 and in its place of the lane, so that both lane labels read the same.
        player.Drag(Slot(1), Slot(0)); // the merged card keeps the place
        EXPECT_EQ(Board(), (Cards{6, 0, 6, 5}));
        EXPECT_EQ(Lane(), (Cards{6, 6}));
        EXPECT_EQ(player.TextOf("Special_Slot_1"), player.TextOf("Special_Slot_2"));
    });
}

TEST_F(Boards, AnEmptyPlaceOfTheLaneTakesNoCardAndOpensThePanelOfHeroes)
{
    PlayBoard({.cards = {5, 6}, .lane = {5}}, [](Player& player) {
        player.Drag(Slot(1), "Special_Slot_4");
        player.Touch("Special_Slot_4");
        EXPECT_TRUE(player.WaitFor("mTab_NewSpecial_", 1));
        EXPECT_EQ(Lane(), Cards{5});
    });
}

TEST_F(Boards, TheBoostMergesTheLowestPairButNotUnderAFinger)
{
    PlayBoard({.cards = {3, 3, 2, 2, 10, 10}, .lane = {3, 10}}, [](Player& player) {
        // So far below zero, no charge becomes usable during the test, and no summoned card
        // disturbs the expected pairs.
        Clocks().Current_Count = -100;
        player.Press(Screen::Size() * 0.5f);
        Clocks().AddAutoMergeTime(600);
        player.Wait(7);
        player.Release();
        // The 7 seconds under the finger count for nothing: 2.8 seconds after the release the
        // board is still unchanged. Then the 2s merge first, before the 3s and the 10s.
        player.Wait(2.8);
        EXPECT_EQ(Board(), (Cards{3, 3, 2, 2, 10, 10}));
        ASSERT_TRUE(player.WaitFor([] { return Board() == Cards{3, 3, 0, 3, 10, 10}; }));

        player.Touch("TogBtn/Heroes"); // it goes on behind another tab
        // Three 3s are left, and the one in slot 0 fights. It takes the one from slot 1 and keeps
        // its place, so the lane shows the 4 as well.
        ASSERT_TRUE(player.WaitFor([] { return Board() == Cards{4, 0, 0, 3, 10, 10}; }));
        EXPECT_EQ(Lane(), (Cards{4, 10}));
        // The boost summons too. Two charges become 1s in slots 1 and 2, and these merge into the
        // 2 in slot 2.
        Clocks().Current_Count = 2;
        ASSERT_TRUE(player.WaitFor([] { return Board() == Cards{4, 0, 2, 3, 10, 10}; }));
        Clocks().AutoMergeTime = 0;
        player.Touch("MergeCreateBtn");
        EXPECT_EQ(player.TextOf("Board"), "4|2|3|10|10");
    });
}

// Ten minutes of a restless hand and the boost, ended by a power cut.
TEST_F(Boards, BoardAndLaneAgreeWhateverTheHandDoesAndTheLastPingBringsThemBack)
{
    const auto ids = [] {
        return TabManager::Instance().MakeStringNormalCardSlot() + "|" + UnitBaseData::Instance().MakeStringMDeck();
    };
    // A file carries the cards from the first play into the second, which compares them after
    // signing in.
    const auto note = sandbox.Folder() / "note";
    PlayBoard({.stage = 20, .cards = {6, 7, 7, 8, 9, 9, 10, 11}, .lane = {6}, .heroes = {{Bram, 1, 1}}}, [&](Player& player) {
        // The fixed seed repeats the same row of throws in each run.
        Random dice(3);
        std::vector<Vector2> slots, lane;
        for (int i = 0; i < 12; i++) slots.push_back(player.PlaceOf(Slot(i)));
        for (int i = 1; i <= 5; i++) lane.push_back(player.PlaceOf("Special_Slot_" + std::to_string(i)));
        const Vector2 summon = player.PlaceOf("MergeCreateBtn");
        const auto drag = [&](const std::vector<Vector2>& places) {
            player.Press(places[size_t(dice.Below(int(places.size())))]);
            player.MoveTo(places[size_t(dice.Below(int(places.size())))]); // to the same place it is a tap
            player.Release();
        };
        Clocks().AddAutoMergeTime(500);
        for (const double end = Time::RealNow() + 600; Time::RealNow() < end && !HasFailure();)
        {
            const int deed = dice.Below(20);
            // Of twenty throws twelve drag on the board, two in the lane, three summon, one adds a
            // card of level 5 to 10 and two wait.
            if (deed < 12) drag(slots);
            else if (deed < 14) drag(lane);
            else if (deed < 17) player.Tap(summon);
            else if (deed < 18) DataUserMgr::Instance().AddHero(1000000 + dice.Between(5, 10), 0, 1, 1);
            else player.Wait(dice.Below(5));
            player.CloseWindows();
            if (deed % 4 == 0) TabManager::Instance().TouchReturnMergePanel();

            for (int place = 0; place < 5; place++)
            {
                const auto card = UnitBaseData::Instance().FindMDeck(place);
                // The lane on the screen and the deck must hold the same card object, not merely
                // equal ones. A normal card in the deck must also sit in exactly one slot of the
                // board; special heroes have none there and are skipped.
                EXPECT_EQ(MainMenuManager::Instance().LaneSlot(place)->GetCardInfo(), card);
                if (!card || card->cardInfo_->cardGrade_ == CardInformation::SPECIAL) continue;
                EXPECT_EQ(std::ranges::count(Panel().GetNormalCardSlot(), card, &MergeNormalCardSlot::GetCard), 1);
            }
            EXPECT_FALSE(Lane().empty());
        }
        // The boost is ended first, so that it can't change the board between here and the note.
        Clocks().AutoMergeTime = 0;
        DataGlobal::Base.event_present_card = 0;
        if (const int gift = Panel().GetEventCardIndex(); gift >= 0) // at the next start a waiting card would have its place
        {
            player.Touch(Slot(gift));
            player.Touch("mBtn_Cancel");
        }
        player.Wait(11);
        for (const auto& slot : Panel().GetNormalCardSlot()) EXPECT_EQ(slot->IsCardShown(), !slot->IsEmptyCard());
        EXPECT_GT(DataUserMgr::Instance().SpecialCount(), 1);
        std::ofstream(note) << ids();
    });
    // Play without an account to give goes on with the one that the first play left behind.
    Play([&](Player& player) {
        ASSERT_TRUE(player.SignIn());
        player.Wait(0.1);
        std::string left;
        std::ifstream(note) >> left;
        EXPECT_EQ(ids(), left);
    });
}

TEST_F(Boards, LuckSkipsALevelNowAndThenAndMakesATenWithoutTheServer)
{
    const std::string luck = "{'buffs':[{'name':'cardcreategrade','count':20},{'name':'cardmergegrade','count':20}]}";
    // Bram holds the lane, so neither of the two 8s has to fight, and slot 0 can be dragged in
    // each round.
    PlayBoard({.stage = 281, .lane = {Bram}, .more = luck}, [](Player& player) {
        UnitBaseManager::Instance().SetSpeed(0);
        std::set<int> summoned, merged;
        for (int round = 0; round < 25; round++)
        {
            Panel().ClearCardInformation();
            for (int card = 0; card < 2; card++) Panel().SetCardCreate(8, false, false);
            // One charge allows one summon, which lands in slot 2 behind the 8s. Normally it is a
            // 1 and the merge gives a 9; luck makes them a 2 and a 10. Over the 25 rounds each of
            // the four must turn up.
            Clocks().Current_Count = 1;
            player.Touch("MergeCreateBtn");
            player.Wait(2);
            player.Drag(Slot(0), Slot(1));
            merged.insert(Panel().GetNormalCardSlot()[1]->Level());
            // Board() cuts off empty slots at the end, so at(2) throws if the summon brought no
            // card.
            summoned.insert(Board().at(2));
        }
        EXPECT_EQ(summoned, (std::set{1, 2}));
        EXPECT_EQ(merged, (std::set{9, 10}));
        // The account counts the 10s made from two 9s through the server. Those that luck made out
        // of 8s must not appear there.
        EXPECT_EQ(player.Account()["lv10_made"], 0);
    });
}
