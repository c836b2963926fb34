// The tutorial, played by somebody who does only what it says.
#include "base/Json.h"
#include "battle/lane/LaneHold.h"
#include "battle/lane/UnitBaseManager.h"
#include "engine/Screen.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/MergeManager.h"
#include "state/DataUserMgr.h"
#include "tests/support/PlayTest.h"
#include "tools/player/Pupil.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

#include <nlohmann/json.hpp>

#include <random>

namespace
{
using enum TutorialID;
// In a lane, small numbers are levels of merge cards, while this id puts the hero himself there.
constexpr int Bram = 2101001;

// The lesson that is due, so a lesson `id` is over once this is greater than `id`. The guide with
// the number 100 stands outside this order and is asked for through IsGradeGuideDone.
int Progress() { return DataUserMgr::Instance().TutorialID; }
bool IsLaneStill() { return LaneHold::IsAny(); }
bool IsGradeGuideDone() { return TutorialUnseqTypeManager::IsFinish(GradeupSpecialHero); }

void ExpectFreeScreen(Player& player)
{
    // Screens may take a moment to go, hence up to three seconds. A lane still held counts as
    // blocked too, since a lesson that forgets to release it would stop the battle without
    // covering anything.
    EXPECT_TRUE(
        player.WaitFor([&] { return !player.Sees("mBlockScreen") && !player.Sees("mType1BlockScreen") && !IsLaneStill(); }, 3))
        << "at " << Pupil::Lesson() << ": " << player.TextOf("");
}

// Spares the pupil an hour of merging: a lesson that waits for a level gets the pair that makes it.
void SupplyCards(const std::string& lesson)
{
    // The number is the level of the cards to add. At "7.0" a single 5 joins the one the pupil
    // has, the same pair that ReadyFor(7) lays out; "13.0" adds two tens, as that lesson wants
    // three.
    static const std::map<std::string, int> wanted = {{"7.0", 5}, {"8.0", 6}, {"9.0", 7}, {"11.0", 8}, {"12.0", 9}, {"13.0", 10}};
    if (!wanted.contains(lesson)) return;
    DataUserMgr& user = DataUserMgr::Instance();
    const auto card = user.GetCardInformation(1'000'000 + wanted.at(lesson));
    user.RestoreCardLst.insert(user.RestoreCardLst.end(), lesson == "13.0" ? 2 : 1, card);
    MergeManager::Instance().EmptySlotAutoMakeCard();
}

// Somebody who has come to that tutorial, with all that it waits for.
GivenAccount ReadyFor(int id)
{
    // The lines below run by rising id and later ones overwrite earlier ones, so their order
    // matters. For 22 the cards end as {3}, the hero as {Bram, 50}, the gold as 17'000 and the
    // stage as 5.
    GivenAccount given{.cards = {1, 1, 1}, .tutorial = id};
    if (id == 2) given.lane = {1, 1};
    // Round brackets give a count and a value: 7 makes two fives, 9 and 10 both make two sevens,
    // 13 makes three tens. The level stops at 10 for later ids.
    if (id >= 5) given.cards = std::vector<int>(id == 13 ? 3 : 2, id < 10 ? id - 2 : std::min(id - 3, 10));
    if (id >= 14) given.heroes = {{Bram}};
    if (id >= 15) given.gold = 17'000, given.lane = {Bram};
    if (id >= 18) given.cards = {1, 1, 1, 1, 2, 2, 3, 3, 4, 4, 5, 5};
    if (id >= 21) given.cards = {3}, given.heroes = {{Bram, 50}}, given.stage = 5;
    if (id >= 22) given.more = "{'best':[520,0,0,0]}";
    // 100 has passed all the thresholds above, so it inherits their gold, lane, stage and record.
    // Its tutorial number must be past the numbered lessons, or one of those would run first.
    if (id == 100) given.tutorial = 28, given.heroes = {{Bram, 50, 30}};
    return given;
}

class Tutorial : public PlayTest
{
protected:
    // From a new account to the end, in two sittings. `meddle` has the screen before each of the pupil's deeds.
    void PlayAll(const std::function<void(Player&)>& meddle, const std::function<void(const std::set<int>& seen)>& judge)
    {
        // Shared by both sittings: lets the pupil work until `isThere`, then demands a free screen
        // and hands the numbers of the lessons seen to `judge`. That happens while the game still
        // runs, so `judge` may ask for Progress().
        const auto follow = [&](Player& player, const std::function<bool()>& isThere) {
            std::set<int> seen;
            Pupil pupil(player);
            pupil.onStep = [&](const std::string& lesson) {
                // stoi stops at the dot, so "10.3" is noted as 10 and the steps of a lesson fall
                // together in the set.
                seen.insert(std::stoi(lesson));
                SupplyCards(lesson);
            };
            // The comma runs `meddle` and then yields false, so it gets its turn at each check
            // that finds the goal not yet reached, and cannot end the loop itself.
            pupil.FollowUntil([&] { return isThere() || (meddle(player), false); }, 1500);
            ExpectFreeScreen(player);
            judge(seen);
        };
        Play([&](Player& player) {
            player.SignIn({.tutorial = 0});
            // Progress alone is not enough: the two rewards that the guides of the second sitting
            // use must have arrived as well.
            follow(player,
                [] { return Progress() > int(UseGiftCard) && DataUserMgr::Instance().RemainTutorialRewards.size() == 2; });
            player.Wait(2);
        });
        Play([&](Player& player) {
            // This sitting states its own account instead of going on with the first one's, with
            // the hero and the record that the later guides need.
            player.SignIn({.lane = {Bram}, .heroes = {{Bram, 50, 30}}, .tutorial = 22, .more = "{'best':[520,0,0,0]}"});
            follow(player, [] { return Progress() == int(Max) && IsGradeGuideDone(); });
            EXPECT_EQ(player.Account()["tutorials_paid"].size(), size_t(Max));
        });
    }

    // Brings an account to one exact step, written "lesson.step", and hands over there. The pupil
    // comes along, so that `play` can do something odd by hand and then let him finish the lesson.
    void PlayFrom(const GivenAccount& given, const std::string& step, const std::function<void(Player&, Pupil&)>& play)
    {
        Play([&](Player& player) {
            player.SignIn(given);
            Pupil pupil(player);
            pupil.FollowUntil([&] { return Pupil::Lesson() == step; });
            // Gives the step a second to put up its hand, bubble or block before a test looks at
            // them.
            player.Wait(1);
            play(player, pupil);
        });
    }
};
}

TEST_F(Tutorial, LeadsANewPlayerThroughEverything)
{
    PlayAll([](Player&) {},
        [](const std::set<int>& seen) {
            // Judged once for each sitting, told apart by Progress(). The first ends before 22
            // begins; in the second, 100 joins the numbered guides. 16 and 17 are in neither set,
            // nor in the list for EveryTutorial.
            if (Progress() < int(Max))
                EXPECT_EQ(seen, (std::set{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 18, 19, 20, 21}));
            else EXPECT_EQ(seen, (std::set{22, 23, 24, 25, 26, 27, 100}));
        });
}

TEST_F(Tutorial, SurvivesTouchesAtRandom)
{
    // Drawn from the seed of the setup, so a failing run can be repeated with the same touches.
    std::mt19937 dice(setup.seed);
    const auto share = [&] { return float(dice() % 1000) / 1000; };
    PlayAll(
        [&](Player& player) {
            // About one check in three brings a touch. Braces evaluate their arguments from left
            // to right, so the first draw is x and the second y with any compiler; round brackets
            // would not promise that. Each share is below 1, so the point stays on the screen.
            if (dice() % 3 == 0) player.Tap(Screen::Size() * Vector2{share(), share()});
        },
        [](const std::set<int>&) {});
}

class EveryTutorial : public Tutorial, public testing::WithParamInterface<std::pair<int, int>> // with how many steps
{
};

TEST_P(EveryTutorial, GoesOnAfterAPowerCutAtEachStep)
{
    const auto [id, steps] = GetParam();
    // Each round is a sitting of its own that breaks off as soon as its step shows. For {10, 3}
    // there are four: the first creates the account and stops at 10.0, the next three sign in to
    // what was saved and stop at 10.1, 10.2 and 10.3.
    for (int step = 0; step <= steps; step++)
        Play([&](Player& player) {
            if (step == 0) player.SignIn(ReadyFor(id));
            else player.SignIn(), player.Wait(2);
            const auto isDone = [&] { return id == 100 ? IsGradeGuideDone() : Progress() > id; };
            // A restart may take up the lesson further on or find it finished, so being done ends
            // the round as well. Without that the pupil would wait for a step that does not come
            // back.
            Pupil(player).FollowUntil([&] { return isDone() || Pupil::Lesson() == Format("{0}.{1}", id, step); }, 300);
        });
}

// Pairs of a lesson and the number of its last step, counted from 0. The lesson becomes the name
// of the test, so it may stand here only once.
INSTANTIATE_TEST_SUITE_P(Tutorial, EveryTutorial,
    testing::ValuesIn(std::vector<std::pair<int, int>>{{0, 1}, {1, 1}, {2, 1}, {3, 1}, {4, 1}, {5, 1}, {6, 1}, {7, 1}, {8, 1},
        {9, 1}, {10, 3}, {11, 1}, {12, 1}, {13, 1}, {14, 3}, {15, 6}, {18, 1}, {19, 2}, {20, 2}, {21, 3}, {22, 6}, {23, 6},
        {24, 6}, {25, 5}, {26, 5}, {27, 5}, {100, 5}}),
    [](const auto& info) { return std::to_string(info.param.first); });

TEST_F(Tutorial, FitsItselfToTheBoard)
{
    // In `cards` and `lane` the position is the slot and 0 leaves it empty. `firstStep` is where
    // the game must begin, which can be before or after the account's own lesson: one card at
    // lesson 1 leads back to "0.0", while a card of level 6 at lesson 5 skips the merges up to
    // that level and starts at "8.0".
    const struct
    {
        const char* what;
        GivenAccount given;
        const char* firstStep;
    } cases[] = {
        {"one card is too few to send in another", {.cards = {1}, .tutorial = 1}, "0.0"},
        {"the second card lies elsewhere", {.cards = {1, 0, 0, 0, 1}, .tutorial = 1}, "1.0"},
        {"the only fighter lies in the second slot", {.cards = {0, 2, 1}, .lane = {0, 2}, .tutorial = 1}, "1.0"},
        {"nobody to call home", {.cards = {1, 1}, .tutorial = 2}, "3.0"},
        {"both cards fight, far apart", {.cards = {0, 0, 1, 0, 1}, .lane = {1, 0, 1}, .tutorial = 3}, "3.0"},
        {"he has merged already", {.cards = {2, 1}, .tutorial = 3}, "4.0"},
        {"he is ahead of the lessons", {.cards = {6}, .tutorial = 5}, "8.0"},
        {"the lane is full", {.lane = {1, 2, 3, 4, 5}, .heroes = {{Bram}}, .tutorial = 14}, "14.0"},
    };
    for (const auto& [what, given, firstStep] : cases)
    {
        SCOPED_TRACE(what);
        Play([&](Player& player) {
            player.SignIn(given);
            Pupil(player).FollowUntil([] { return !Pupil::Lesson().empty(); }, 20);
            EXPECT_EQ(Pupil::Lesson(), firstStep);
            // Asked of the manager and not taken from `given`, because the lesson that runs may be
            // another than the one in the account.
            const TutorialID running = TutorialManager::GetCurrentID();
            Pupil pupil(player);
            // A lesson that refuses the back button holds the player fast, so on this board it
            // must also be possible to finish it. The others can be left, and their start is all
            // that is checked.
            if (!TutorialManager::CanUseBackButton()) pupil.FollowUntil([&] { return Progress() > int(running); }, 10);
        });
    }
}

TEST_F(Tutorial, ScrollsToTheHeroAtWhomItPoints)
{
    GivenAccount given = ReadyFor(100);
    given.heroes = {{Bram, 1, 30}};
    // Three runs of six ids make eighteen more heroes, so that the list is long enough to scroll.
    for (const int first : {2201014, 2301027, 2401040})
        for (int id = first; id < first + 6; id++) given.heroes.push_back({id, 30});
    PlayFrom(given, "100.3", [](Player& player, Pupil& pupil) {
        EXPECT_TRUE(player.WaitFor([&] { return player.Sees("FromAbove") || player.Sees("FromBelow"); }, 3));
        // Scrolls the list away from where the guide had put it. When the pupil returns, the guide
        // has to find the hero once more, or he cannot finish in time.
        player.Drag("Tab_3/scrollView_", Vector2{0, -900});
        player.Back(); // he looks for himself, and comes again later
        pupil.FollowUntil(IsGradeGuideDone, 20);
    });
}

TEST_F(Tutorial, WhatTheOwlSpeaksOfInAWindowIsPressedAtOnce)
{
    GivenAccount given = ReadyFor(100);
    // Plenty for a level, so that a press which changes nothing cannot be put down to want of
    // money.
    given.gold = 10'000'000;
    given.heroes = {{Bram, 1, 30}};
    PlayFrom(given, "100.4", [](Player& player, Pupil&) {
        const int64_t gold = DataUserMgr::Instance().Gold();
        player.Tap({540, 700}); // on the hero
        player.Wait(1);
        EXPECT_TRUE(player.Sees("mDialogNoticeRoot")) << "he may still be reading";
        EXPECT_TRUE(player.CanTouch("PopupHeroDetail/Head/Back")) << "or want to leave";
        player.Touch("PopupHeroDetail/levelupBtn_");
        player.Wait(1);
        // The gold falls only if the button took the touch while the bubble was still open.
        EXPECT_LT(DataUserMgr::Instance().Gold(), gold);
    });
}

TEST_F(Tutorial, TheFirstHeroJoinsTheCardsThatFight)
{
    PlayFrom({.lane = {9, 8}, .heroes = {{Bram}}, .tutorial = 14}, "14.0", [](Player&, Pupil& pupil) {
        pupil.FollowUntil(LevelupSpecialHero, 10);
        // The lane has five slots: the 9, the 8 and the hero fill three, so two stay empty. Had he
        // taken the place of a card, there would be three.
        EXPECT_EQ(MainMenuManager::Instance().CntEmptySlot(), 2);
    });
}

TEST_F(Tutorial, TheOwlSpeaksUntilItIsTapped)
{
    PlayFrom(ReadyFor(8), "8.0", [](Player& player, Pupil&) {
        const auto isSpeaking = [&] { return player.CanTouch("mCommonNoticeRoot/Bubble"); };
        player.Touch("Profile");
        player.Wait(20);
        EXPECT_TRUE(isSpeaking()) << "also over a window";
        // The first tap on the speaker silences him and the second makes him speak again, so the
        // order of the two values matters.
        for (const bool speaks : {false, true})
        {
            player.Touch("mCommonNoticeRoot/Speaker");
            EXPECT_TRUE(player.WaitFor([&] { return isSpeaking() == speaks; }, 1)) << speaks;
        }
    });
}

TEST_F(Tutorial, PointsAtNothingBehindAPanelOrWindow)
{
    // Three scenes with the same rule: the hand goes while something covers its target and returns
    // once that is closed. Here a panel opened from an empty slot lies over the board.
    PlayFrom({.cards = {1}, .tutorial = 4}, "4.0", [](Player& player, Pupil&) {
        EXPECT_TRUE(player.Sees("TutorialManager/FromAbove"));
        player.Touch("Special_Slot_5"); // nobody is there who could go in
        ASSERT_TRUE(player.WaitFor("mTab_NewSpecial_/Close"));
        player.Wait(0.2);
        EXPECT_FALSE(player.Sees("TutorialManager/FromAbove"));
        player.Touch("mTab_NewSpecial_/Close");
        EXPECT_TRUE(player.WaitFor("TutorialManager/FromAbove", 2));
    });
    PlayFrom(ReadyFor(15), "15.1", [](Player& player, Pupil& pupil) {
        player.Touch("Special_Slot_5");
        ASSERT_TRUE(player.WaitFor("mTab_NewSpecial_/Close"));
        player.Touch("mDialogNoticeRoot/Bubble"); // the next step leaves no choice, but its tab is covered
        player.Wait(1);
        player.Touch("mTab_NewSpecial_/Close");
        // The step had moved on under the panel. The pupil can finish only if its hand appears
        // now, although its target was covered when the step began.
        pupil.FollowUntil([] { return Progress() > int(LevelupSpecialHero); }, 30);
    });
    PlayFrom(ReadyFor(100), "100.1", [](Player& player, Pupil&) {
        player.Touch("TogBtn/Heroes");
        // The detail window opens over the very tab to which the step leads, so being on the right
        // tab is not enough for the hand to show.
        player.Touch("MergeSpecialCardItem_0");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("TutorialManager/FromAbove"));
        player.Back();
        EXPECT_TRUE(player.WaitFor("TutorialManager/FromAbove", 2));
    });
}

TEST_F(Tutorial, PointsAtWhatLiesInAPageOverAReveal)
{
    PlayFrom(ReadyFor(23), "23.5", [](Player& player, Pupil&) {
        player.Back();
        // Used here for its two cards of level 10, not for lesson 13: merging them sets off the
        // reveal.
        SupplyCards("13.0");
        player.Wait(1);
        player.Drag("GridCardSlot_4", "GridCardSlot_3");
        ASSERT_TRUE(player.WaitFor([] { return TabManager::Instance().IsShowUIEffect(); }, 5));
        // Opens a page on top of the reveal while that still runs. The reveal must not count as
        // covering what lies in the page above it.
        player.Touch("TamingBtn_");
        EXPECT_TRUE(player.WaitFor("TutorialManager/FromAbove", 3));
    });
}

TEST_F(Tutorial, ALessonThatBeginsClearsTheScreen)
{
    // Each entry names what must be gone later and how to get there, from windows and panels to
    // whole tabs and pages.
    const std::pair<const char*, std::function<void(Player&)>> elsewhere[] = {
        {"PopupSetting_Update", [](Player& player) { player.Touch("Profile"); }},
        {"Tab_3", [](Player& player) { player.Touch("TogBtn/Heroes"); }},
        {"PopupHeroDetail",
            [](Player& player) {
                player.Touch("TogBtn/Heroes");
                player.Touch("MergeSpecialCardItem_0");
            }},
        {"PageHeroExploration", [](Player& player) { player.TouchInMenu("TamingBtn_"); }},
        {"mTab_NewSpecial_", [](Player& player) { player.Touch("Special_Slot_5"); }},
    };
    for (const auto& [place, go] : elsewhere)
    {
        SCOPED_TRACE(place);
        Play({.stage = 128, .lane = {Bram}, .heroes = {{Bram}}}, [&](Player& player) {
            go(player);
            ASSERT_TRUE(player.WaitFor(place));
            // Set by hand once the place is open, so that the lesson starts from there. Set any
            // earlier, it would have begun on the board and `go` would meet its block.
            DataUserMgr::Instance().TutorialID = int(UnlockCardCharge);
            ASSERT_TRUE(player.WaitFor([] { return Pupil::Lesson() == "10.0"; }, 2));
            player.Wait(0.5);
            EXPECT_FALSE(player.Sees(place));
            EXPECT_TRUE(TabManager::Instance().IsActiveMerge());
            // Being on the merge tab does not prove that nothing lies over it; a button that can
            // be touched does.
            EXPECT_TRUE(player.CanTouch("HideButton"));
        });
    }
}

TEST_F(Tutorial, WhoOpensATabWhileTheOwlStillSpeaksIsNotSentThereAgain)
{
    const struct
    {
        int lesson;
        const char* tab;
    } cases[] = {{15, "TogBtn/Heroes"}, {25, "TogBtn/Adventure"}, {100, "TogBtn/Heroes"}};
    for (const auto& [lesson, tab] : cases)
    {
        SCOPED_TRACE(lesson);
        PlayFrom(ReadyFor(lesson), Format("{0}.1", lesson), [&](Player& player, Pupil&) {
            // The tab is opened before the bubble is tapped. Step 2, which would send the player
            // to that tab, has then nothing left to ask, so 15.1 is followed by 15.3.
            player.Touch(tab);
            player.Touch("mDialogNoticeRoot/Bubble");
            EXPECT_TRUE(player.WaitFor([&] { return Pupil::Lesson() == Format("{0}.3", lesson); }, 2)) << Pupil::Lesson();
        });
    }
}

TEST_F(Tutorial, WhoOpensAHeroWhileTheOwlStillSpeaksGoesOnWithHim)
{
    PlayFrom(ReadyFor(15), "15.1", [](Player& player, Pupil&) {
        player.Touch("TogBtn/Heroes");
        player.Touch("MergeSpecialCardItem_0");
        player.Touch("mDialogNoticeRoot/Bubble");
        // Two steps fall away here, as both the tab and the hero are open already: 15.1 goes
        // straight to 15.4.
        EXPECT_TRUE(player.WaitFor([] { return Pupil::Lesson() == "15.4"; }, 2)) << Pupil::Lesson();
    });
}

TEST_F(Tutorial, ARewardStandsForTwoSecondsAndThenTheNextLessonClosesIt)
{
    PlayFrom(ReadyFor(3), "3.0", [](Player& player, Pupil& pupil) {
        pupil.DoWhatIsShown();
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        // The two looks lie on either side of the two seconds: at 1.5 s the reward must still
        // stand, at 2.5 s the next lesson must have closed it.
        player.Wait(1.5);
        EXPECT_TRUE(player.Sees("PopupRewards"));
        player.Wait(1);
        EXPECT_EQ(Pupil::Lesson(), "4.0");
        EXPECT_FALSE(player.Sees("PopupRewards"));
    });
}

TEST_F(Tutorial, OneGuideFollowsAnotherAtOnceButWaitsForTheBoard)
{
    PlayFrom(ReadyFor(22), "22.5", [](Player& player, Pupil&) {
        player.Touch("BattleSpeed/mBtn_Free");
        // Long enough for the next guide to have come, were it not waiting for the board. After
        // the way back it has only 1.5 s, so it must follow without a pause of its own.
        player.Wait(3);
        EXPECT_EQ(Pupil::Lesson(), "");
        player.Back();
        EXPECT_TRUE(player.WaitFor([] { return Pupil::Lesson() == "23.0"; }, 1.5));
    });
}

TEST_F(Tutorial, WhoseLastCardFallsAsTheOwlStopsTheLaneCanStillSendTheFirstHeroIn)
{
    GivenAccount given = ReadyFor(14);
    // A single fighter, so that his fall leaves the lane empty.
    given.lane = {given.cards.front()};
    PlayFrom(given, "14.1", [](Player&, Pupil& pupil) {
        // Makes sure that the step really holds the lane, since the case is about a loss at that
        // very moment.
        ASSERT_TRUE(IsLaneStill());
        UnitBaseManager::Instance().SetAllDead(0);
        pupil.FollowUntil([] { return Progress() > int(RegistSpecialHero); }, 60);
    });
}

TEST_F(Tutorial, ALostStageLeadsBackToThePlaceForTheFirstHero)
{
    GivenAccount given = ReadyFor(14);
    given.lane = {given.cards.front()};
    PlayFrom(given, "14.1", [](Player& player, Pupil& pupil) {
        TabManager::Instance().TouchReturnMergePanel(); // as the curtain does
        // The lost stage undoes the step that had been reached, so the lesson goes back from 14.1
        // to 14.0 and must still lead to its end from there.
        ASSERT_TRUE(player.WaitFor([] { return Pupil::Lesson() == "14.0"; }, 3));
        pupil.FollowUntil([] { return Progress() > int(RegistSpecialHero); }, 60);
    });
}

TEST_F(Tutorial, TheFirstHeroWaitsUntilALostLaneStandsAgain)
{
    Play([](Player& player) {
        player.SignIn({.cards = {10}, .lane = {10}, .heroes = {{Bram}}, .tutorial = 12}); // 12 and 13 are done at once
        player.Wait(1);
        // The lane falls before lesson 14 begins, unlike in the two tests above, where it is under
        // way.
        UnitBaseManager::Instance().SetAllDead(0);
        Pupil pupil(player);
        pupil.FollowUntil([] { return Pupil::Lesson() == "14.0"; }, 10);
        // The first slot must still be free when the lesson starts, or there would be no place to
        // point at.
        EXPECT_TRUE(MainMenuManager::Instance().IsEmptySpecialSlot(0));
        pupil.FollowUntil([] { return Progress() > int(RegistSpecialHero); }, 60);
        EXPECT_TRUE(MainMenuManager::Instance().IsSpecialHero());
    });
}

TEST_F(Tutorial, InTheFirstFeverTheHandPointsAtNothingThatIsCovered)
{
    GivenAccount given = ReadyFor(19);
    // Two different levels, so the board holds no pair to merge.
    given.cards = {1, 2};
    PlayFrom(given, "19.1", [](Player& player, Pupil&) {
        player.Touch("mDialogNoticeRoot/Bubble");
        const auto isPointing = [&] { return player.Sees("TutorialManager/FromAbove"); };
        ASSERT_TRUE(player.WaitFor(isPointing));
        player.Touch("Profile");
        player.Wait(0.3);
        EXPECT_FALSE(isPointing());
        player.CloseWindows();
        // No waiting here: the hand must be back as soon as the windows are closed.
        EXPECT_TRUE(isPointing());
    });
}

TEST_F(Tutorial, AfterTheLastLessonComeTheDailyGiftsAndTheWelcomePresent)
{
    GivenAccount beginner = ReadyFor(20); // which is over after a restart
    // Both gifts are marked as not yet taken, so both are due. ReadyFor(20) sets no `more`, so
    // nothing is overwritten.
    beginner.more = "{'attendance_taken':false,'first_join':false}";
    Play(beginner, [](Player& player) {
        ASSERT_TRUE(player.WaitFor([] { return Progress() == int(GuideStart); }, 10));
        ASSERT_TRUE(player.WaitFor("PopupAttendanceRewards", 2));
        // The welcome present comes after the daily gifts have been closed, so this touch is
        // needed to see it.
        player.Touch("PopupAttendanceRewards/Btn_Close");
        EXPECT_TRUE(player.WaitFor("PopupFirstReward", 1));
    });
}

TEST_F(Tutorial, PaysOnceWhateverBecomesOfTheReport)
{
    for (const char* fault : {"'lose':1,'times':2", "'status':500"})
    {
        SCOPED_TRACE(fault);
        GivenAccount given = ReadyFor(3);
        // Starting from nothing, with no lesson marked as paid, makes 20 the pay for exactly one
        // lesson. A report sent again and paid again would show as 40.
        given.dia = 0;
        given.more = "{'tutorials_paid':[]}";
        PlayFrom(given, "3.0", [&](Player& player, Pupil& pupil) {
            // Given only now, at step 3.0, so that the fault strikes the report of this lesson.
            // Doubled braces become single ones in Format: {'pg':'game_tutorial','status':500}.
            player.Order(Format("{{'pg':'game_tutorial',{0}}}", fault));
            pupil.FollowUntil(PickCardsContinuous);
            EXPECT_EQ(DataUserMgr::Instance().Dia(), 20);
            // The game and the server keep their own sums; both must have counted the reward once.
            EXPECT_EQ(player.Account()["dia"], 20);
            ExpectFreeScreen(player);
        });
    }
}

TEST_F(Tutorial, FreeUsesAreTakenOnce)
{
    PlayFrom(ReadyFor(21), "21.2", [](Player& player, Pupil& pupil) {
        pupil.FollowUntil(UnlockBattleSpeed);
        // Lesson 21 leaves two free uses owing. The server's account may learn of them later than
        // the game, so the pupil goes on until it has both.
        pupil.FollowUntil([&] { return player.Account()["due"].size() == 2; });
    });
    PlayFrom(ReadyFor(22), "22.0", [](Player& player, Pupil& pupil) {
        pupil.FollowUntil(UnlockExploration);
        player.Wait(1);
        // By now the guides have used both: nothing is owed, both boosts run and no free button is
        // left to take them a second time.
        EXPECT_EQ(player.Account()["due"], Json::array());
        EXPECT_TRUE(DataUserMgr::Instance().DataTime.IsBattleSpeedTime());
        EXPECT_TRUE(DataUserMgr::Instance().DataTime.IsAutoMergeTime());
        EXPECT_FALSE(player.Sees("mBtn_Free"));
    });
}

TEST_F(Tutorial, AFreeBoostIsSpentEvenIfTheGameEndsBeforeItsReport)
{
    PlayFrom(ReadyFor(22), "22.5", [](Player& player, Pupil&) {
        // Set before the touch, so that the game dies in the first frame in which the boost runs,
        // ahead of its report to the server. Kill does not return; reaching FAIL means that the
        // boost never started.
        player.onFrame = [&] {
            if (DataUserMgr::Instance().DataTime.IsBattleSpeedTime()) player.Kill();
        };
        player.Touch("BattleSpeed/mBtn_Free");
        player.Wait(5);
        FAIL() << "no boost has come";
    });
    // Signs in to the account as the killed game left it. The free use must be gone, and the guide
    // must pass by itself instead of waiting for a button that no longer comes.
    Play([](Player& player) {
        ASSERT_TRUE(player.SignIn());
        EXPECT_FALSE(DataUserMgr::Instance().RemainTutorialRewards.contains(int(UnlockBattleSpeed)));
        EXPECT_TRUE(player.WaitFor([] { return Progress() > int(UnlockBattleSpeed); })) << "its guide has nothing left to show";
    });
}

TEST_F(Tutorial, AGuideEndsAlsoForWhoHasAlreadyWhatItLeadsTo)
{
    const auto given = [](int id, const std::string& more) {
        GivenAccount account = ReadyFor(id);
        // Replaces the whole of `more`, so the record that ReadyFor gives from 22 on has to be
        // written again.
        account.more = "{'best':[520,0,0,0]," + more + "}";
        return account;
    };
    const struct
    {
        const char* what;
        GivenAccount given;
        const char* step; // at which he does it; "": he has done it before
        std::function<void(Player&)> deed;
    } cases[] = {
        {"he has had the lesson's free boost", given(10, "'savecheck':{'isfreecharging':'1'}"), "", {}},
        {"he has tamed", given(23, "'savecheck':{'isherotaming':'1'}"), "", {}},
        {"he buys the pack that merges for a month", given(24, "'due':[24]"), "24.3",
            [](Player&) { DataUserMgr::Instance().DataTime.SetIsAutoPlayMonthly(true); }},
        {"his heroes are away already",
            given(25, "'explore':[{'group':1,'id':6,'status':1,'end':'2045-01-01 00:00:00','heroes':[1]}]"), "", {}},
        {"all who left are back", given(25, "'explore':[{'group':1,'id':6,'status':2}]"), "", {}},
        {"he sends all at once", given(25, "'vip_point':99999,'explore':[{'group':1,'id':1,'status':0,'heroes':[]}]"), "25.4",
            [](Player& player) {
                player.Touch("SetAll");
                player.Touch("SendAll");
            }},
    };
    for (const auto& [what, account, step, deed] : cases)
    {
        SCOPED_TRACE(what);
        const int id = *account.tutorial;
        // Copied into a string because the table holds a plain char pointer, which has no empty().
        Play([&, step = std::string(step)](Player& player) {
            player.SignIn(account);
            if (!step.empty()) Pupil(player).FollowUntil([&] { return Pupil::Lesson() == step; });
            // An entry with {} holds an empty function, and calling that would throw.
            if (deed) deed(player);
            // Nobody follows the hand here, so the guide has to notice by itself that its goal is
            // reached.
            EXPECT_TRUE(player.WaitFor([&] { return Progress() > id; }, 15)) << Pupil::Lesson();
        });
    }
}

TEST_F(Tutorial, TheGuideToTheDispatchesPointsAtTheFirstThatCanBeSent)
{
    GivenAccount given = ReadyFor(25);
    // The first dispatch has come back already, the second has not left. The hand must therefore
    // skip the first.
    given.more = "{'best':[520,0,0,0],'explore':[{'group':1,'id':1,'status':2},{'group':2,'id':7}]}";
    PlayFrom(given, "25.4", [](Player& player, Pupil&) {
        ASSERT_TRUE(player.WaitFor("FromAbove", 3));
        EXPECT_TRUE(player.Find("FromAbove").WorldRect().Contains(player.PlaceOf("itemButton_")));
    });
}

TEST_F(Tutorial, AForcedStepTakesNoOtherTouchAndNoBackKey)
{
    PlayFrom(ReadyFor(1), "1.0", [](Player& player, Pupil&) {
        EXPECT_TRUE(IsLaneStill());
        EXPECT_TRUE(player.CanTouch("GridCardSlot_2"));
        for (const char* other : {"GridCardSlot_3", "MergeCreateBtn", "HideButton"})
            EXPECT_FALSE(player.CanTouch(other)) << other;
        // The back key is answered with a short toast that is gone within a second, and must not
        // open PopupNotify.
        player.Back();
        EXPECT_TRUE(player.Sees("ToastMessage"));
        player.Wait(1);
        EXPECT_FALSE(player.Sees("ToastMessage"));
        EXPECT_FALSE(player.Sees("PopupNotify"));
    });
}

TEST_F(Tutorial, AForcedStepMakesWayForAWindow)
{
    PlayFrom(ReadyFor(10), "10.1", [](Player& player, Pupil& pupil) {
        PopupManager::Instance().ShowGuideNotice("210124", "220047");
        TabManager::Instance().AddEventCard(1'000'004);
        // With the window open the forced step has to let go of both the screen and the lane, or
        // the window could not be answered.
        ExpectFreeScreen(player);
        player.Touch("PopupGuideNotice/Btn_Ok");
        // Once the window is closed the step takes hold again, so it was put off and not dropped.
        EXPECT_TRUE(player.WaitFor("mType1BlockScreen", 2));
        EXPECT_TRUE(IsLaneStill());
        pupil.FollowUntil(MergeLev9, 10);
        player.Wait(1);
        EXPECT_TRUE(DataUserMgr::Instance().DataTime.IsCardChargeTime()) << "also before the stage that opens the boosts";
    });
}

TEST_F(Tutorial, AStepThatCannotBeFollowedHoldsNobodyUp)
{
    GivenAccount given = ReadyFor(15);
    // Takes away the 17'000 that ReadyFor(15) gives, so the step asks for a level that he cannot
    // pay.
    given.gold = 0;
    PlayFrom(given, "15.4", [](Player& player, Pupil& pupil) {
        ExpectFreeScreen(player);
        DataUserMgr::Instance().Gold() = 0; // the lane has earned some meanwhile
        player.Back();
        player.Wait(1);
        EXPECT_EQ(Pupil::Lesson(), "15.4");
        // The server and the game keep the gold separately, so both are given the same sum. With
        // it the step can be followed, and the lesson must go on from where it stood.
        player.Order("{'gsn':'1','set':{'gold':17000}}");
        DataUserMgr::Instance().Gold() = 17'000;
        pupil.FollowUntil([] { return Progress() > int(LevelupSpecialHero); }, 60);
    });
}

TEST_F(Tutorial, WaitsForTheOfflineReward)
{
    GivenAccount given = ReadyFor(14);
    given.stage = 30;
    // Plays nothing: this sitting only leaves an account in the middle of a forced lesson, for the
    // next one to find.
    PlayFrom(given, "14.1", [](Player&, Pupil&) {});
    Play([](Player& player) {
        // The clock moves before the sign-in, so that the game finds three hours of absence when
        // it starts.
        player.MoveClock(3 * 3600);
        player.SignIn();
        ASSERT_TRUE(player.WaitFor("PopupOfflineReword"));
        player.Wait(4);
        EXPECT_TRUE(player.CanTouch("PopupOfflineReword"));
        // After four seconds the lesson has had time to begin, yet it must not lay its block over
        // the reward. The pupil then has to get through both.
        EXPECT_FALSE(player.Sees("mType1BlockScreen"));
        Pupil(player).FollowUntil(LevelupSpecialHero, 30);
    });
}

TEST_F(Tutorial, ALostServerCanBeAnsweredInAForcedStep)
{
    PlayFrom(ReadyFor(1), "1.0", [](Player& player, Pupil& pupil) {
        player.StopServer();
        ASSERT_TRUE(player.WaitFor("PopupNotify", 60));
        player.StartServer();
        player.Wait(1);
        // The block has to be gone, or the button that tries again could not be reached and the
        // player would be stuck.
        EXPECT_FALSE(player.Sees("mType1BlockScreen"));
        player.Touch("Btn_AppRetry");
        ASSERT_TRUE(player.SignIn()); // the game has begun anew
        player.Wait(2);
        // The same pupil goes on in the restarted game, where the lesson must come up again and be
        // finished.
        pupil.FollowUntil(MergeCard, 30);
    });
}

TEST(FinishedGuides, AreFoundAsWholeEntries)
{
    EXPECT_EQ(TutorialUnseqTypeManager::GetIndexInSave(",100", ",100"), 0);
    // Entries are written with a comma in front and the result is the place of that comma. A plain
    // search would find ",10" at the start of ",100" and take an open guide for a finished one.
    EXPECT_EQ(TutorialUnseqTypeManager::GetIndexInSave(",100", ",10"), -1);
    // The first entry ",100" takes four characters, so the second begins at 4.
    EXPECT_EQ(TutorialUnseqTypeManager::GetIndexInSave(",100,10", ",10"), 4);
    EXPECT_EQ(TutorialUnseqTypeManager::GetIndexInSave("", ",10"), -1);
}

using Guide = PlayTest;
TEST_F(Guide, ATopicHasTwoPagesAndClosesFromTheSecond)
{
    Play({}, [](Player& player) {
        PopupManager::Instance().ShowPopupGameGuide();
        player.Touch("mGuideGiftBtn");
        ASSERT_TRUE(player.WaitFor("guide_gift_1"));
        // One button serves both pages: on the first it turns the page, on the second it closes.
        // Its text is the sign of which it will do.
        EXPECT_EQ(player.TextOf("mBtnClose"), "Next");
        player.Touch("mBtnClose");
        EXPECT_TRUE(player.Sees("guide_gift_2"));
        player.Touch("mBtnArrowL");
        EXPECT_FALSE(player.Sees("guide_gift_2"));
        player.Touch("mBtnArrowR");
        EXPECT_EQ(player.TextOf("mBtnClose"), "Close");
        player.Touch("mBtnClose");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PopupTutorialGuide_02"));
        // Closing the topic leads back to the list of topics, which must still be open and take
        // touches.
        EXPECT_TRUE(player.CanTouch("mGuideVipBtn"));
    });
}
