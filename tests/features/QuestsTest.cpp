// Quests, attendance and the welcome gift, claimed by touch.
#include "engine/objects/SceneObject.h"
#include "state/DataUserMgr.h"
#include "tests/support/PlayTest.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

class Quests : public PlayTest
{
protected:
    // Gets to the quest window through the menu button, as a player would. A failed assertion
    // returns only from this helper, since ASSERT macros leave just the function they stand in, so
    // the calling test still goes on.
    static void Open(Player& player)
    {
        player.TouchInMenu("MissionBtn");
        ASSERT_TRUE(player.WaitFor("PopupQuest"));
    }
    // Collects the names of the list's children in child order, so a position in the result is the
    // row's place in the list. Rows that are switched off are left out, which lets the tests count
    // and order only what can be shown.
    static std::vector<std::string> Rows(Player& player)
    {
        std::vector<std::string> names;
        for (const SceneObject* row : player.Find("PopupQuest/List/Content").Children())
            if (row->IsActive()) names.push_back(row->Name());
        return names;
    }
    // Claims one quest and dismisses its reward window, then gives the list half a second before
    // the caller looks at it again. The quest must be complete, as there is no Claim to touch
    // otherwise.
    static void Claim(Player& player, const std::string& quest)
    {
        player.Touch("PopupQuest/" + quest + "/Claim");
        player.Touch("PopupRewards/Btn_Ok");
        player.Wait(0.5);
    }
    static int64_t Diamonds() { return DataUserMgr::Instance().Dia(); }
};

TEST_F(Quests, TheFurthestComeFirstAndAClaimedOneGoesToTheEnd)
{
    // The counts are chosen so that the raw number can't explain the order: mergehero has the
    // highest, 24, but stands second because it is at 24/30, while dailyboss with its 3 can
    // already be claimed.
    const char* counters =
        "{'daily':[{'name':'giftbox','count':1},{'name':'dailyboss','count':3},{'name':'mergehero','count':24}]}";
    Play({.dia = 0, .more = counters}, [](Player& player) {
        Open(player);
        const auto rows = Rows(player);
        EXPECT_THAT(std::span(rows).first(3), testing::ElementsAre("dailyboss", "mergehero", "giftbox"));
        EXPECT_EQ(player.TextOf("PopupQuest/mergehero/Meter"), "24/30");

        // The delayed reply leaves the first claim unanswered while the second touch arrives. A
        // balance of 15 and not 30, in the game as well as in the account, shows that the quest
        // was paid once.
        player.Order("{'pg':'quest_dailyreward','delay':200}");
        player.TouchTwice("PopupQuest/dailyboss/Claim");
        player.Touch("PopupRewards/Btn_Ok");
        player.Wait(1);
        EXPECT_EQ(Diamonds(), 15);
        EXPECT_EQ(player.Account()["dia"], 15);
        EXPECT_EQ(Rows(player).back(), "dailyboss");
        EXPECT_TRUE(player.Sees("PopupQuest/dailyboss/Done"));
        EXPECT_FALSE(player.Sees("PopupQuest/dailyboss/Claim"));
    });
}

TEST_F(Quests, AnOpenWindowFollowsThePlayerAndTheDay)
{
    // The counter starts one short of its 30, so a single stage cleared by the hero in the lane
    // completes the quest while the window is open. Claim then has to appear without the window
    // being opened again.
    const GivenAccount given{.stage = 5,
        .dia = 0,
        .lane = {2103011},
        .heroes = {{2103011, 200}},
        .more = "{'daily':[{'name':'stageclear','count':29}]}"};
    Play(given, [](Player& player) {
        Open(player);
        EXPECT_EQ(player.TextOf("PopupQuest/stageclear/Meter"), "29/30");
        EXPECT_TRUE(player.WaitFor("PopupQuest/stageclear/Claim", 60));
        EXPECT_EQ(player.TextOf("PopupQuest/stageclear/Meter"), "30/30");
        player.Wait(30);
        EXPECT_EQ(player.TextOf("PopupQuest/stageclear/Meter"), "30/30") << "no more than is asked for";

        // These are the seconds of one whole day. The finished quest was never claimed, yet the
        // new day resets it and the row offers Go again instead of Claim.
        player.MoveClock(86'400);
        EXPECT_TRUE(player.WaitFor("PopupQuest/stageclear/Go"));
        EXPECT_EQ(Rows(player).size(), 9);
    });
}

TEST_F(Quests, TheLevelsOfAnAchievementAreClaimedOneAfterTheOtherUntilItIsGone)
{
    // A count of 20 is enough for all three levels, at 1, 5 and 20 exchanges. Each claim puts the
    // next level in the same row, and after the third there is none left, so the row disappears;
    // 350 is the sum of the three rewards.
    Play({.dia = 0, .more = "{'achive':[{'name':'hero_exchange','count':20}]}"}, [](Player& player) {
        Open(player); // on the tab that has something
        for (const char* name : {"Exchange a hero", "Exchange heroes 5 times", "Exchange heroes 20 times"})
        {
            EXPECT_EQ(player.TextOf("PopupQuest/hero_exchange/Name"), name);
            Claim(player, "hero_exchange");
        }
        EXPECT_FALSE(player.Sees("PopupQuest/hero_exchange"));
        EXPECT_EQ(Diamonds(), 350);
    });
}

TEST_F(Quests, ARewardStaysUntilItIsClosedAndThenLeadsBackToThem)
{
    Play({.more = "{'daily':[{'name':'giftbox','count':3}]}"}, [](Player& player) {
        Open(player);
        // The Claim helper would press the OK button at once, so the touch is made directly here
        // to see the reward window stay for five seconds.
        player.Touch("PopupQuest/giftbox/Claim");
        player.Wait(5);
        EXPECT_TRUE(player.Sees("PopupRewards"));
        // Back may close only the topmost window: the quest list has to be still there beneath it,
        // with the row already redrawn as done.
        player.Back();
        player.Wait(0.5);
        EXPECT_FALSE(player.Sees("PopupRewards"));
        EXPECT_TRUE(player.Sees("PopupQuest/giftbox/Done"));
    });
}

TEST_F(Quests, CardsThatWereJustSummonedDoNotComeBackWithThoseThatAQuestPays)
{
    Play({.more = "{'hero_card':30,'daily':[{'name':'gethero','count':30}]}"}, [](Player& player) {
        // A reference, so later reads give the live count, while the copy in left keeps the count
        // from just after the summoning.
        const int& cards = DataUserMgr::Instance().DataTime.HeroCardCnt;
        for (int press = 0; press < 3; press++) player.Touch("MergeCreateBtn");
        const int left = cards;
        ASSERT_LT(left, 30);
        Open(player);
        player.Touch("PopupQuest/gethero/Claim");
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        // The account started with 30 cards. Had the game taken that older number as its base, the
        // claim would give 30 + 15 = 45 and hand back the cards already spent.
        EXPECT_EQ(cards, left + 15);
        EXPECT_TRUE(player.WaitFor([&] { return player.Account()["hero_card"] == cards; })) << "once the game has told it";
    });
}

TEST_F(Quests, OneThatTheServerHasPaidAlreadyIsRedrawnAsClaimed)
{
    Play({.dia = 0, .more = "{'daily':[{'name':'dailyboss','count':3}]}"}, [](Player& player) {
        Open(player);
        // Changes the account on the server's side while the open window still offers Claim, so
        // the touch that follows asks for a reward already paid. The balance has to stay at 0.
        player.Order("{'gsn':'1','set':{'daily':[{'name':'dailyboss','count':3,'claimed':1}]}}");
        player.Touch("PopupQuest/dailyboss/Claim");
        player.Wait(1);
        // The notice is not required, but if it shows it has to be confirmed before the row is
        // checked.
        if (player.Sees("PopupNotify")) player.Touch("Btn_Confirm");
        EXPECT_TRUE(player.WaitFor("PopupQuest/dailyboss/Done"));
        EXPECT_EQ(Diamonds(), 0);
    });
}

TEST_F(Quests, OneThatIsClaimedBeforeMidnightIsPaidAlsoWhenTheServerHearsOfItAfterwards)
{
    Play({.dia = 0, .more = "{'daily':[{'name':'dailyboss','count':3}]}"}, [](Player& player) {
        // Moves to ten minutes before the next midnight in UTC. At 20:00, for example, 14,400
        // seconds remain, so the clock goes on by 13,800 to 23:50.
        player.MoveClock(Clock::UtcNow().Date().AddDays(1).SecondsSince(Clock::UtcNow()) - 600);
        Open(player);
        // The claim is first answered with an error, so the reward awaited below has to come from
        // a later attempt, when the other 600 seconds have brought the clock to the next day.
        player.Order("{'pg':'quest_dailyreward','status':500}");
        player.Touch("PopupQuest/dailyboss/Claim");
        player.MoveClock(600);
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        EXPECT_EQ(Diamonds(), 15);
        player.Wait(5);
        EXPECT_TRUE(player.Sees("PopupQuest/dailyboss/Go")) << "today's is still to be done";
    });
}

TEST_F(Quests, GoLeadsToWhereTheTaskIsDoneOnceThatIsOpen)
{
    // Selects the daily tab explicitly because the window may open on another one, and scrolls
    // first so that the row can be touched. Go has to close the quest window whether or not its
    // target is open yet.
    const auto go = [](Player& player, const std::string& quest) {
        Open(player);
        player.Touch("PopupQuest/Daily");
        player.ScrollTo("PopupQuest/" + quest + "/Go");
        player.Touch("PopupQuest/" + quest + "/Go");
        EXPECT_FALSE(player.Sees("PopupQuest"));
    };
    // At stage 2 the same Go that opens PopupReturn at stage 130 brings up message 700061 instead.
    Play({.stage = 2}, [&](Player& player) {
        go(player, "returnstage");
        EXPECT_TRUE(player.IsAsked(700061));
    });
    Play({.stage = 130, .lane = {2103011}, .heroes = {{2103011, 200}}}, [&](Player& player) {
        for (const auto& [quest, screen] :
            {std::pair{"boost", "PopupEfficiency"}, {"returnstage", "PopupReturn"}, {"herotaming", "PageHeroExploration"}})
        {
            go(player, quest);
            EXPECT_TRUE(player.WaitFor(screen, 3)) << quest;
            // Each screen is closed before the next round, which begins at the menu again.
            player.CloseWindows();
        }
    });
}

using Greeting = PlayTest;

TEST_F(Greeting, TheSeventhDayBringsItsHeroThenComesTheGiftAndTomorrowTheFirstDay)
{
    Play([](Player& player) {
        // The account stands on the seventh day with that day not yet taken, so the six before it
        // show as taken. The welcome gift is also outstanding, which is why its window follows
        // once the attendance reward is closed.
        player.SignIn({.lane = {2103005},
            .more = "{'attendance_day':7,'attendance_taken':false,'first_join':false,'savecheck':{'isfirstapp':'1'}}"});
        ASSERT_TRUE(player.WaitFor("Day7/Today"));
        EXPECT_EQ(player.Count("Days/Taken"), 6);
        player.Touch("attenButton_");
        player.Touch("PopupRewards/rewardImage_");
        EXPECT_TRUE(player.WaitFor("PopupMessageTouch", 1) && player.Sees("PopupRewards")) << "a reward says what it is";
        player.Touch("PopupRewards/Btn_Ok");
        // One hero was in the lane at sign-in, and the seventh day's makes two.
        EXPECT_EQ(DataUserMgr::Instance().spMergecardList_.size(), 2);

        player.Touch("PopupFirstReward/mOKButton");
        player.Touch("PopupRewards/Btn_Ok");
        EXPECT_EQ(player.Account()["first_join"], true);
        player.CloseWindows();

        // Opened again on the same day, the window shows all seven days as taken and its button
        // merely closes it.
        player.Touch("AttendanceBtn_");
        player.Wait(0.5);
        EXPECT_EQ(player.Count("Days/Taken"), 7);
        EXPECT_EQ(player.TextOf("attenButton_"), "OK");
        player.Touch("attenButton_");
        player.Wait(0.5);
        EXPECT_FALSE(player.Sees("PopupAttendanceRewards"));

        // One day later the cycle starts over: day 7 is followed by day 1 with nothing taken.
        // Windows that are open by then are closed first, so the attendance button can be reached.
        player.MoveClock(86'400);
        player.Wait(3);
        player.CloseWindows();
        player.Touch("AttendanceBtn_");
        EXPECT_TRUE(player.WaitFor("Day1/Today"));
        EXPECT_EQ(player.Count("Days/Taken"), 0);
        player.Touch("attenButton_");
        EXPECT_TRUE(player.WaitFor("PopupRewards"));
    });
}

TEST_F(Greeting, AttendanceThatIsPutOffStillLeadsToTheGiftAndAGiftThatHasNotComeIsOfferedAgain)
{
    Play([](Player& player) {
        player.SignIn({.lane = {2103005}, .more = "{'attendance_taken':false,'first_join':false}"});
        // The reply reports success but carries empty data, so there is no reward to show. The
        // gift must not count as received, and the second Play below, which signs in without
        // giving a new account, has to offer it again.
        player.Order(
            "{'pg':'gift_firstjoin','reply':'{\\'result\\':\\'success\\',\\'pg\\':\\'gift_firstjoin\\',\\'data\\':{}}'}");
        player.Touch("PopupAttendanceRewards/Btn_Close");
        player.Touch("PopupFirstReward/mOKButton");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PopupFirstReward") || player.Sees("PopupRewards"));
    });
    Play([](Player& player) {
        ASSERT_TRUE(player.SignIn());
        EXPECT_TRUE(player.WaitFor("PopupFirstReward")); // and no attendance a second time in a day
    });
}
