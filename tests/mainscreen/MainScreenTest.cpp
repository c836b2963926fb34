// The main screen around the board, played by touch.
#include "features/tutorial/TutorialManager.h"
#include "tests/support/PlayTest.h"

#include "engine/objects/SceneObject.h"
#include "features/quests/QuestRewardItem.h"
#include "foundation/ConstClass.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "state/DataUserMgr.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/markers/CheckPointManager.h"

using MainScreen = PlayTest;

namespace
{
// Asks the field object itself. It is switched off behind a tab although the fight goes on, so
// this tells nothing about the battle.
bool IsFieldShown() { return TabManager::Instance().mGameScene->IsActive(); }
// The point must lie beside the open menus, on neither of them, or the tests of folding would
// touch a menu instead.
void TouchField(Player& player) { player.Tap({60, 640}); }
}

// Two tabs are visited before the first Back, which must lead straight home and not to the earlier
// tab. The question about quitting may come with the second Back and not before.
TEST_F(MainScreen, TheBackKeyLeadsFromATabHomeAndThenAsksToQuit)
{
    Play({.stage = 128}, [](Player& player) {
        player.Touch("TogBtn/Heroes");
        player.Touch("TogBtn/Buffs");
        player.Touch("TogBtn/Buffs"); // the chosen one stays chosen
        EXPECT_TRUE(player.Sees("Tab_4"));
        for (const char* hidden : {"Tab_3", "Tab_1", "cashPannel_"}) EXPECT_FALSE(player.Sees(hidden)) << hidden;
        EXPECT_EQ(player.Count("TogBtn/Chosen"), 1);
        EXPECT_FALSE(IsFieldShown());

        player.Back();
        EXPECT_TRUE(player.Sees("Tab_1") && player.Sees("cashPannel_") && IsFieldShown());
        EXPECT_FALSE(player.Sees("Tab_4") || player.Sees("TogBtn/Chosen") || player.Sees("PopupNotify"));

        player.Back();
        EXPECT_TRUE(player.IsAsked(700070));
    });
}

// A locked tab still answers a touch, with a message, but must not change the page. The second
// half looks at the border between two tutorial steps: the three ways are shut at 17 and open at
// 18.
TEST_F(MainScreen, TabsAndButtonsOpenWithThePlayersProgress)
{
    Play({.stage = 2}, [](Player& player) {
        for (const char* locked : {"TogBtn/Buffs", "TogBtn/Adventure", "TamingBtn_", "returnBtn_"})
            EXPECT_FALSE(player.IsUsable(locked)) << locked;
        player.Touch("TogBtn/Adventure");
        EXPECT_TRUE(player.IsAsked(700061));
        EXPECT_TRUE(player.Sees("Tab_1"));

        TutorialManager::Instance().Hold(); // or it would move the progress on
        for (const int tutorial : {17, 18})
        {
            DataUserMgr::Instance().TutorialID = tutorial;
            // Slightly more than half a second, so that the buttons have taken up the new progress
            // before they are read.
            player.Wait(0.55);
            for (const char* way : {"TogBtn/Shop", "MailBtn_", "Gold/Plus"})
                EXPECT_EQ(player.IsUsable(way), tutorial == 18) << way;
        }
    });
}

TEST_F(MainScreen, MenusSlideOutOnceAndFoldAtATouchBesideThem)
{
    Play({.stage = 128, .gold = 482'630, .dia = 1250, .more = "{'tribe_stone':[0,1234,0,0]}"}, [](Player& player) {
        const MainMenuManager& menu = MainMenuManager::Instance();
        // The place is taken before the menu moves, since the handle may slide with it.
        const Vector2 handle = player.PlaceOf("HideButton");
        player.Tap(handle);
        // Clicks the button directly, as a finger might miss it on the move. If this click
        // counted, the menu would fold again and the check below would find it closed.
        player.Find("HideButton").Get<Button>()->Click(); // while it slides
        player.Wait(0.5);
        EXPECT_TRUE(menu.IsOpenMainBtn() && player.CanTouch("MissionBtn"));
        EXPECT_FALSE(player.Sees("cashPannel_"));
        TouchField(player);
        player.Wait(0.5);
        EXPECT_FALSE(menu.IsOpenMainBtn() || player.CanTouch("MissionBtn"));

        player.Touch("openHideBtn_");
        // A touch on the open panel must not count as one beside it, so the panel has to be open
        // still after the pause.
        player.Touch("fiStoneText_"); // on the panel itself
        player.Wait(0.5);
        EXPECT_TRUE(menu.IsOpenCashPannel());
        // The account's second tribe stone, 1234, belongs to this label. The first one is what the
        // game calls HuStone.
        EXPECT_EQ(player.TextOf("fiStoneText_"), "1,234");
        EXPECT_EQ(player.TextOf("diaText_"), "1,250");
        TouchField(player);
        player.Wait(0.5);
        EXPECT_FALSE(menu.IsOpenCashPannel());
    });
}

// In the third case there is mail, but at tutorial 17 the mail button cannot be pressed, so a dot
// would point at nothing.
TEST_F(MainScreen, ADotComesAndGoesWithinHalfASecondAndOnlyOnWhatCanBePressed)
{
    Play({.stage = 128}, [](Player& player) {
        const struct
        {
            bool hasMail;
            int tutorial;
            bool hasDot;
            // How long to wait before looking. A change must show within 0.55 seconds, while the
            // dot that must stay away gets 1.1 seconds in which it could wrongly appear.
            double seconds;
        } moments[] = {{true, 28, true, 0.55}, {false, 28, false, 0.55}, {true, 17, false, 1.1}};
        for (const auto& moment : moments)
        {
            DataGlobal::IsPost = moment.hasMail;
            TutorialManager::Instance().Hold();
            DataUserMgr::Instance().TutorialID = moment.tutorial;
            player.Wait(moment.seconds);
            EXPECT_EQ(player.Sees("MailBtn_/Dot"), moment.hasDot) << moment.hasMail << moment.tutorial;
        }
    });
}

// Of 3.5 seconds 2.5 are left after the first, which the chip cuts down to 00:02. Three more
// seconds go past the end, and the chip returns to its dashes.
TEST_F(MainScreen, AChipShowsItsBoostWhileThatRuns)
{
    Play({.stage = 128}, [](Player& player) {
        EXPECT_EQ(player.TextOf("CardCharge/Time"), "--:--");
        DataUserMgr::Instance().DataTime.AddCardChargeTime(3.5f);
        player.Wait(1);
        EXPECT_EQ(player.TextOf("CardCharge/Time"), "00:02");
        EXPECT_TRUE(player.Sees("CardCharge/Running"));
        player.Wait(3);
        EXPECT_EQ(player.TextOf("CardCharge/Time"), "--:--");
        EXPECT_FALSE(player.Sees("CardCharge/Running"));
    });
}

TEST_F(MainScreen, TheTicketCountsALevelOfThePassAsSoonAsItIsReached)
{
    Play({.stage = 30, .lane = {2103005}}, [](Player& player) {
        EXPECT_EQ(player.TextOf("mergePassBtn_/Level"), "0");
        // Exactly the points of the first level and not one more, so reaching the number has to be
        // enough.
        DataUserMgr::Instance().BattlePoint() = DataGlobal::LstShopBattlePass.front().value->Exp;
        player.Wait(0.55);
        EXPECT_EQ(player.TextOf("mergePassBtn_/Level"), "1");
    });
}

TEST_F(MainScreen, AFeatureThatOpensBlocksTheScreenUntilItHasFlownHome)
{
    Play({.stage = 20}, [](Player& player) {
        CheckPointManager& markers = CheckPointManager::Instance();
        int ends = 0;
        // Here nothing opens, so the call must answer false and leave its callback alone. Had it
        // run, the count at the end would be 2.
        EXPECT_FALSE(markers.ShowUnlockBtnCheck(UnlockBtns::max, [&] { ends++; }));
        EXPECT_TRUE(player.CanTouch("HideButton"));

        EXPECT_TRUE(markers.ShowUnlockBtnCheck(UnlockBtns::herotaming, [&] { ends++; }));
        // The flight takes between 1.7 and 2 seconds. The screen is still covered at the first
        // moment and free at the second, with the callback run once.
        player.Wait(1.7);
        EXPECT_FALSE(player.CanTouch("HideButton"));
        player.Wait(0.3);
        EXPECT_TRUE(player.CanTouch("HideButton"));
        EXPECT_EQ(ends, 1);
    });
}

// Gold is shortened to 12K while diamonds are written out in full. Item 99 is unknown and gets no
// cell, so three cells stand for four entries.
TEST_F(MainScreen, RewardCellsSkipWhatIsUnknownAndAreUsedAgain)
{
    Play({}, [](Player& player) {
        auto* row = new SceneObject("Rewards", &player.Find("TopMenu"));
        std::vector<Ref<QuestRewardItem>> cells;
        RewardList items, heroes;
        items.Add(ConstClass::ITEM_GOLD, 12'500);
        items.Add(99, 1);
        items.Add(ConstClass::ITEM_DIA, 12'500);
        heroes.Add(2103005, 2);
        QuestRewardItem::Show(cells, row, items, heroes);
        EXPECT_EQ(player.TextOf("TopMenu/Rewards"), "12K|12,500|2");

        // One entry now needs one cell. The other two stay in the list for later use but must no
        // longer show their texts.
        QuestRewardItem::Show(cells, row, {}, heroes);
        EXPECT_EQ(player.TextOf("TopMenu/Rewards"), "2");
        EXPECT_EQ(cells.size(), 3u);
    });
}

// The stage number is read while a tab covers the board, so it has to be kept up to date although
// the field is hidden.
TEST_F(MainScreen, TheFightGoesOnBehindATab)
{
    Play({.stage = 3, .cards = {9, 9}, .lane = {9}}, [](Player& player) {
        player.Touch("TogBtn/Heroes");
        EXPECT_TRUE(player.WaitFor([&] { return player.TextOf("stageNumberTxt_") == "Stage 4"; }, 60));
        EXPECT_FALSE(IsFieldShown());
    });
}

// The slots are named from 1 and the first card, of level 7, fights. Of the idle 2, 5 and 3 the
// best is the 5 in GridCardSlot_3. Once it fights too, the 3 and the 2 remain.
TEST_F(MainScreen, TheHandPointsAtTheBestIdleCardUntilThatFights)
{
    Play({.stage = 12, .cards = {7, 2, 5, 3}, .lane = {7}}, [](Player& player) {
        CheckPointManager& markers = CheckPointManager::Instance();
        // Compares the places on the screen, with a distance below 2 allowed, because the hand is
        // not part of the slot that it points at.
        const auto isPointedAt = [&](const char* slot) {
            return player.Sees("mRTTouch/Hand") &&
                (player.PlaceOf(slot) - Vector2(player.Find("mRTTouch").WorldPosition())).Length() < 2;
        };
        // The hand waits for a cooldown taken from the tables, so the limit follows that value
        // with a second to spare.
        ASSERT_TRUE(player.WaitFor("mRTTouch/Hand", DataGlobal::Base.equip_guide_cooltime_normal + 1));
        EXPECT_TRUE(isPointedAt("GridCardSlot_3"));
        player.Touch("GridCardSlot_3");
        player.Wait(0.1);
        EXPECT_FALSE(player.Sees("mRTTouch"));

        // The argument counts down from the best idle card: 0 would be the 3, 1 is the 2 in
        // GridCardSlot_2, and for 2 there is no card left, hence the refusal at the end.
        EXPECT_TRUE(markers.CheckNormalCard(1)); // the best but one
        EXPECT_TRUE(isPointedAt("GridCardSlot_2"));
        player.Touch("Profile");
        EXPECT_TRUE(player.Sees("mRTTouch")) << "it stays behind a window";
        markers.ClearCheck();
        EXPECT_FALSE(markers.CheckNormalCard(2)) << "there are only two kinds";
    });
}

// Three cards of level 7 leave a pair to merge while one fights. The merge ends the lesson with a
// reward, and closing that must not leave the hand behind.
TEST_F(MainScreen, TheHandLeavesTheQuestsWithTheLessonThatHadTimeForThem)
{
    Play({.stage = 12, .cards = {7, 7, 7}, .lane = {7}, .tutorial = 9}, [](Player& player) {
        ASSERT_TRUE(player.WaitFor("mRTTouch"));
        player.Drag("GridCardSlot_2", "GridCardSlot_3");
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        player.CloseWindows();
        EXPECT_FALSE(player.Sees("mRTTouch"));
    });
}
