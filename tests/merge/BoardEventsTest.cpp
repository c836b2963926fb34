/*
 * Plays the merge board by touch and checks what its merges and waiting times set off: combos,
 * fevers, gift boxes, gift cards and notices. Merges are dragged from slot to slot, the
 * EventManager counts them, and the tests read the outcome from the screen, the player's data or
 * the server's account. The gift tests need an owner of a special hero and first wait for a gift
 * to appear. Much depends on seconds, so the pauses between steps are part of what is tested. The
 * last test plays nothing and asks a freshly made EventManager whether it may request a review.
 */
#include "battle/screen/BattleUIManager.h"
#include "engine/objects/SceneObject.h"
#include "engine/system/Platform.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/Tab_MergePanel.h"
#include "merge/events/EventManager.h"
#include "presentation/AudioManager.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/news/Notice.h"
#include "rules/quests/Quests.h"
#include "state/DataUserMgr.h"
#include "tables/stages/TutorialTypes.h"
#include "tests/support/GameTest.h"
#include "tests/support/PlayTest.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

namespace
{
// The helpers count slots from 0 in the order of the board's list and ask for the board anew at
// each call, so they need a game that is signed in.
class BoardEvents : public PlayTest
{
protected:
    static Tab_MergePanel& Board() { return *TabManager::Instance().GetTabMergePannel(); }
    // An index outside the board throws. That includes -1, which becomes a huge number as size_t.
    static std::string SlotName(int index) { return Board().GetNormalCardSlot().at(size_t(index))->Owner()->Name(); }
    // A gift card that stands on the board counts as well, while a declined one that waits beside
    // it does not.
    static int Cards() { return Board().TotalNormalCardSlot(); }

    // Drags one card onto another for each pair, and the result lies in the second slot. The half
    // second between drags lets a merge finish and is still short enough to keep a combo alive.
    static void Merge(Player& player, const std::vector<std::pair<int, int>>& pairs)
    {
        DataUserMgr::Instance().DataTime.MaxNormalCardMergeLevel = 9; // no reveal of a new level comes between
        for (const auto& [from, to] : pairs)
        {
            player.Drag(SlotName(from), SlotName(to));
            player.Wait(0.5);
        }
    }
    // Needs twelve equal cards. Six merges leave pairs in the odd slots, the next three join these
    // in slots 3, 7 and 11, and the last joins 3 with 7: 6 + 3 + 1 = 10.
    static inline const std::vector<std::pair<int, int>> TenTimes = {
        {0, 1}, {2, 3}, {4, 5}, {6, 7}, {8, 9}, {10, 11}, {1, 3}, {5, 7}, {9, 11}, {3, 7}};
    static void OpenNextGiftCard(Player& player)
    {
        // Gift cards come after a waiting time, hence the long limit. If none comes, only this
        // helper ends and the test goes on.
        ASSERT_TRUE(player.WaitFor([] { return Board().IsEventCard(); }, 200));
        player.Touch(SlotName(Board().GetEventCardIndex()));
    }

    // The special hero in the lane is what makes gifts come. A gift card costs 50 diamonds, so 60
    // pay for one and not for a second.
    const GivenAccount owner{.stage = 5, .dia = 60, .lane = {2103005}};
};
}

TEST_F(BoardEvents, AComboPaysTwoSecondsAfterItsLastMergeAndASingleMergeNothing)
{
    Play({.cards = {1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1}, .lane = {2103005}}, [](Player& player) {
        Merge(player, {{0, 1}});
        EXPECT_FALSE(player.Sees("mTxt_ComboNum"));
        // The three seconds also let the first merge run out. Otherwise the next three would be
        // counted as four.
        EXPECT_FALSE(player.WaitFor("Banner", 3));

        Merge(player, {{2, 3}, {4, 5}, {6, 7}});
        EXPECT_TRUE(player.Sees("mGo_Combo/=3"));
        ASSERT_TRUE(player.WaitFor("Banner", 3));
        EXPECT_EQ(player.TextOf("Banner"), "GOOD!|100");
        EXPECT_TRUE(player.WaitFor("FlyingIcons/Icons/rewardImage_", 3));
        player.Wait(2);
        EXPECT_FALSE(player.Sees("Landings/Gold"));

        Merge(player, {{8, 9}, {10, 11}});
        PopupManager::Instance().ShowPopupGameGuide(); // behind which its time goes on
        // Merge has already waited 0.5 seconds after its last drag, so this makes 1.7 and the
        // combo still lives. Another half second makes 2.2 and it is over, window or not.
        player.Wait(1.2);
        EXPECT_EQ(EventManager::Instance().GetComboCount(), 2);
        player.Wait(0.5);
        EXPECT_EQ(EventManager::Instance().GetComboCount(), 0);
    });
}

TEST_F(BoardEvents, WhatAQuestPaysFliesWhenItsWindowClosesAndNotWhenAComboEnds)
{
    const GivenAccount given{.cards = {1, 1, 1, 1}, .lane = {2103005}, .more = "{'daily':[{'name':'giftbox','count':3}]}"};
    Play(given, [](Player& player) {
        Merge(player, {{0, 1}, {2, 3}});
        ASSERT_TRUE(player.WaitFor("Banner", 3));
        player.TouchInMenu("MissionBtn");
        player.Touch("PopupQuest/giftbox/Claim");
        // The quest's reward must still be held back by its open window at this point. The combo's
        // icons have to be gone first, or they would be taken for it.
        player.Wait(4); // the combo's own have flown
        EXPECT_FALSE(player.Sees("FlyingIcons/Icons/rewardImage_"));
        player.Touch("PopupRewards/Btn_Ok");
        EXPECT_TRUE(player.WaitFor("FlyingIcons/Icons/rewardImage_", 1));
    });
}

TEST_F(BoardEvents, TenMergesAreOneFeverOfFiveSecondsAndOneReward)
{
    // Play gets no account here, so that the notch is in place before the player signs in.
    Play([](Player& player) {
        Platform::SetSafeArea({0, 30, 540, 900}); // a notch, for which the board stands higher
        player.SignIn({.cards = std::vector<int>(12, 1), .lane = {2103005}});
        player.CloseWindows();
        DataUserMgr& user = DataUserMgr::Instance();
        const auto cardsBefore = user.DataTime.HeroCardCnt;
        Merge(player, TenTimes);
        ASSERT_TRUE(EventManager::Instance().IsPlayFeverMode());
        EXPECT_EQ(player.TextOf("mTxt_FeverTime"), "5");
        // The fever's number takes the place of the card counter, and both must have moved by the
        // same amount for the notch.
        EXPECT_NEAR(player.Find("mTxt_FeverTime").WorldPosition().y, player.Find("countText").WorldPosition().y, 5);
        EXPECT_EQ(AudioManager::Instance().mHalfVolumeBGM, AudioManager::HALFBGMVOLUME);
        EXPECT_FALSE(player.Sees("HideButton") || player.Sees("cashPannel_"));

        // The charge is emptied so that the refill at the end of the fever can be seen.
        user.DataTime.Current_Count = 0;
        player.Touch("TogBtn/Heroes"); // where it goes on
        player.Wait(2);
        EXPECT_TRUE(player.Sees("mTxt_FeverTime"));
        // These two seconds and the 2.5 below, with the half second after the last merge, add up
        // to the five of the fever. It has to run down although another tab is open.
        player.Wait(2.5);
        EXPECT_FALSE(EventManager::Instance().IsPlayFeverMode());
        player.Back();
        player.Wait(1);
        EXPECT_FALSE(player.Sees("battle_fever_effect"));
        EXPECT_TRUE(player.Sees("HideButton") && player.Sees("cashPannel_"));
        EXPECT_EQ(AudioManager::Instance().mHalfVolumeBGM, 1);
        EXPECT_EQ(user.DataTime.Current_Count, user.MaxChargeCnt());
        // One card more for the whole fever, and not one for each of its ten merges.
        EXPECT_EQ(user.DataTime.HeroCardCnt, cardsBefore + 1);
    });
}

// The ten merges must still be counted for the daily quest, although neither a fever nor a combo's
// banner may come before the lesson.
TEST_F(BoardEvents, TenMergesBeforeTheLessonOnFeversCountForTheQuestAndPayNothing)
{
    for (const TutorialID lesson : {TutorialID::MergeLev9, TutorialID::Make10Combo})
    {
        SCOPED_TRACE(int(lesson));
        const GivenAccount given{.gold = 0, .cards = std::vector<int>(12, 1), .lane = {2103005}, .tutorial = int(lesson)};
        Play(given, [&](Player& player) {
            // The lesson has to be running before the merges begin. For Make10Combo none need
            // appear, so there the wait may fail.
            ASSERT_TRUE(player.WaitFor([] { return TutorialManager::IsTutorial(); }, 5) || lesson == TutorialID::Make10Combo);
            Merge(player, TenTimes);
            EXPECT_FALSE(EventManager::Instance().IsPlayFeverMode());
            EXPECT_EQ(DataGlobal::LstCntQuestDaily.FindKey(eDaily::combo)->CurCount, 1);
            EXPECT_FALSE(player.WaitFor("mGo_Combo/Banner", 3));
        });
    }
}

// The lane holds a common card of level 9. In the same 150 seconds an owner of a special hero is
// expected to get a box.
TEST_F(BoardEvents, GiftsComeOnlyToOwnersOfASpecialHero)
{
    Play({.lane = {9}}, [](Player& player) {
        EXPECT_FALSE(player.WaitFor([&] { return Board().IsEventCard() || player.Sees("mRandomMove"); }, 150));
    });
}

TEST_F(BoardEvents, TheGiftBoxStaysAfterAFailedClaimAndBurstsAfterAGoodOne)
{
    Play(owner, [](Player& player) {
        ASSERT_TRUE(player.WaitFor("mRandomMove", 150));
        player.Wait(3);
        player.Touch("TogBtn/Heroes");
        // The box's flight must stand still while another tab is open. The end of the test shows
        // that a box left alone flies off within 80 seconds.
        player.Wait(40);
        EXPECT_FALSE(player.Sees("mRandomMove"));
        player.Back();
        player.Wait(0.5);

        // An empty reply makes the first claim fail, and the box must stay to be tapped again.
        player.Order("{'pg':'gift_box','reply':'{}'}");
        // The box moves, so its place is looked up anew right before each tap.
        player.Tap(player.Find("mRandomMove").WorldPosition());
        player.Wait(1);
        player.CloseWindows();
        player.Tap(player.Find("mRandomMove").WorldPosition());
        player.Wait(0.2);
        // A good claim throws out at least twenty pictures. Three seconds later none may be left
        // behind.
        EXPECT_GE(player.Find("FlyingIcons/Bursts").GetAllBelow<Image>(false).size(), 20u);
        player.Wait(3);
        EXPECT_FALSE(player.Sees("mRandomMove"));
        EXPECT_THAT(player.Find("FlyingIcons/Bursts").GetAllBelow<Image>(false), testing::IsEmpty());

        ASSERT_TRUE(player.WaitFor("mRandomMove", 150));
        EXPECT_TRUE(player.WaitFor([&] { return !player.Sees("mRandomMove"); }, 80)) << "nobody caught it, and it never left";
    });
}

// A window hides the box, but advice must not. After the window closes the box has to come back by
// itself within two seconds.
TEST_F(BoardEvents, TheGiftBoxWaitsBehindAWindowAndFliesBeforeTheAdvice)
{
    GivenAccount rich = owner; // there is advice for him
    rich.gold = 1'000'000;
    Play(rich, [](Player& player) {
        ASSERT_TRUE(player.WaitFor("mRandomMove", 150));
        player.Wait(3);
        PopupManager::Instance().ShowPopupGameGuide();
        player.Wait(0.5);
        EXPECT_FALSE(player.Sees("mRandomMove"));
        player.CloseWindows();
        EXPECT_TRUE(player.WaitFor("mRandomMove", 2));

        BattleUIManager::Instance().ShowPopupAlarm();
        player.Wait(0.5);
        EXPECT_TRUE(player.Sees("mRandomMove"));
    });
}

TEST_F(BoardEvents, AGiftCardIsBoughtOrWatchedFor)
{
    Play(owner, [](Player& player) {
        const int before = Cards();
        OpenNextGiftCard(player);
        // The place is noted while the card is still there, because declining takes it off the
        // board and its slot can then no longer be asked for.
        const Vector2 card = player.Find(SlotName(Board().GetEventCardIndex())).WorldPosition();
        player.Touch("mBtn_Cancel");
        player.Tap(card); // a second tap, while the window closes
        player.Touch("mBtn_Reward");
        player.Touch("mBtn_Dia");
        // A cancelled purchase has to lead back to the offer with nothing spent, so that the same
        // card can still be bought.
        player.Touch("PopupNotify/Btn_Cancel");
        player.Wait(0.5);
        player.Touch("mBtn_Dia");
        player.Touch("PopupNotify/Btn_Dia");
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        player.CloseWindows();
        // 60 less the 50 of the card. The 10 that are left do not pay for the next one, whose
        // diamond button is therefore dead and which is earned by an advert.
        EXPECT_EQ(player.Account()["dia"], 10);
        EXPECT_FALSE(Board().IsEventCard());
        EXPECT_EQ(Cards(), before + 1);

        OpenNextGiftCard(player);
        EXPECT_FALSE(player.IsUsable("mBtn_Dia"));
        player.Touch("mBtn_Ad");
        ASSERT_TRUE(player.WaitFor("Earned", 40));
        player.Touch("Earned");
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        EXPECT_FALSE(Board().IsEventCard());
        EXPECT_EQ(Cards(), before + 2);
    });
}

TEST_F(BoardEvents, ADeclinedGiftCardWaitsApartFromTheNextOneAndThenIsLost)
{
    Play(owner, [](Player& player) {
        DataGlobal::Base.event_present_card = 10;
        const int before = Cards();
        OpenNextGiftCard(player);
        player.Touch("mBtn_Cancel");
        ASSERT_TRUE(player.WaitFor("mBtn_Reward"));
        // The declined card has left the board for its own button, so the count is what it was
        // before the gift.
        EXPECT_EQ(Cards(), before);
        OpenNextGiftCard(player);
        player.Touch("mBtn_Cancel");
        // Waits for the second declined card to leave the board before looking for a third, or the
        // second would be taken for it.
        ASSERT_TRUE(player.WaitFor([] { return Cards() == 0; }));
        ASSERT_TRUE(player.WaitFor([] { return Board().IsEventCard(); }, 40));

        player.Touch("mBtn_Reward");
        player.Touch("mBtn_Dia");
        player.Touch("PopupNotify/Btn_Dia");
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        player.CloseWindows();
        EXPECT_TRUE(Board().IsEventCard());
        // One is the bought card and the other the third gift card, which the purchase of a
        // waiting one must not touch.
        EXPECT_EQ(Cards(), before + 2);
        EXPECT_TRUE(player.Sees("mBtn_Reward"));
        // The other declined card is still waiting after the purchase. Its time runs out within
        // two minutes, and it must go without putting a card on the board.
        EXPECT_TRUE(player.WaitFor([&] { return !player.Sees("mBtn_Reward"); }, 120));
        EXPECT_EQ(Cards(), before + 2);
    });
}

TEST_F(BoardEvents, AGiftCardThatCannotBeOpenedIsStillDeclinedAndAWaitingCardTakesItsSlot)
{
    Play(owner, [](Player& player) {
        OpenNextGiftCard(player);
        Device::Current().phone = Device::Phone::None; // which has no adverts
        // The touch leads nowhere on this phone, but the window must stay usable so that the card
        // can still be declined.
        player.Touch("mBtn_Ad");
        player.Wait(1);
        // A card of level 7 waits for a free slot. Declining the gift frees one, and the board's
        // best level shows that the waiting card has taken it.
        DataUserMgr::Instance().RestoreCardLst = {DataUserMgr::Instance().GetCardInformation(1000007)};
        player.Touch("mBtn_Cancel");
        ASSERT_TRUE(player.WaitFor("mBtn_Reward"));
        EXPECT_EQ(Board().GetMaxNormalCardLevel(), 7);
    });
}

TEST_F(BoardEvents, NoticesComeOneAtATimeAlsoAwayFromTheBoard)
{
    Play({.lane = {9}}, [](Player& player) {
        player.Touch("TogBtn/Heroes");
        for (const int id : {1, 2})
        {
            const auto notice = std::make_shared<Notice>();
            notice->Content = Format("Notice {0}", id);
            notice->RepeatTime = 1;
            notice->EndTime = Clock::UtcNow().AddDays(1);
            DataGlobal::mLstNotice.Add(id, notice);
        }
        EXPECT_TRUE(player.WaitFor("=Notice 1", 1));
        // Both notices are due at once, yet the second is held back for about half a minute. By
        // then the first must have gone.
        EXPECT_FALSE(player.WaitFor("=Notice 2", 29));
        EXPECT_FALSE(player.Sees("=Notice 1"));
        EXPECT_TRUE(player.WaitFor("=Notice 2", 2));
    });
}

using ReviewRequest = GameTest;

// The EventManager decides when it is made, from the saved answer and the day of the last request.
// The answer 2 rules a request out on another day too, and 1 does so for the same day alone.
TEST_F(ReviewRequest, IsNotMadeTwiceADayNorAfterAVisitToTheStore)
{
    // Holds the clock on the third day of a month, so day 3 in the table is today and day 2 was
    // yesterday.
    Clock::Hold(DateTime::From(2035, 1, 3, 10));
    const struct
    {
        int answer, day;
        bool isOpen;
        int mergesKept;
    } cases[] = {{2, 1, false, 2}, {1, 3, false, 2}, {1, 2, true, 0}, {0, 0, true, 2}}; // only the day's first start counts anew
    for (const auto& [answer, day, isOpen, mergesKept] : cases)
    {
        SaveCheck& saved = DataGlobal::SaveCheck;
        // The saved values have to be set before Instance is called, which makes the manager that
        // reads them.
        saved.IsInAppReviewOpen = answer;
        saved.IsInAppReviewOpenDay = day;
        saved.IsInAppReviewTermsCount = 2;
        EXPECT_EQ(EventManager::Instance().isOpenReview, isOpen) << answer << " " << day;
        EXPECT_EQ(saved.IsInAppReviewTermsCount, mergesKept);
        // Without this the next case would get the same manager, with the decision already made.
        EventManager::Instance().Owner()->Destroy();
    }
}
