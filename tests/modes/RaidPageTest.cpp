// The raid's page: its ranking among other accounts, the player's comment, and what a fight and a rank bring.
#include "base/Text.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Text.h"
#include "modes/darkcrack/PageWorldBoss.h"
#include "tests/modes/ModePlay.h"

#include <fstream>

namespace
{
// Ranks need accounts that nobody plays, so these are written straight into the server's folder. A
// test therefore plays twice: once inside MakeRankers, which needs a real account to copy from,
// and then for its own steps.
class RaidPage : public PlayTest
{
protected:
    // The player and so many others, of whom number n has done (100 - n) million damage in this week.
    void MakeRankers(int others, double ownDamage)
    {
        Play(ModePlay::Veteran(), [&](Player& player) {
            // The player's own raid record is the pattern for the others, so their entries carry
            // the same week and boss as his.
            const Json raid = player.Account()["raid"];
            // Account 1 is the player, so rival n becomes account n + 1. With 0 others the loop
            // writes nothing and he ranks alone.
            for (int n = 1; n <= others; n++)
            {
                // Rival 2 has a name of digits only, which the page must show as it stands.
                Json other = {{"gsn", n + 1}, {"nickname", n == 2 ? "602023" : Format("Rival {0}", n)}, {"raid", raid}};
                // Rival 1 has done (100 - 1) million = 99 million. Of the four entries in the deck
                // one is empty and one is no number, so two heroes remain; the comment holds both
                // a tag and a placeholder.
                other["raid"].update({{"total", (100 - n) * 1e6}, {"deck", "2104005,,x,2204015"}, {"comment", "<b>{0}</b>"}});
                std::ofstream(sandbox.Folder() / Format("user/server/accounts/{0}.json", n + 1)) << other;
            }
            Json own = raid;
            // The week's total and its latest day get the same damage, so the two agree.
            own["total"] = own["damage"].back() = ownDamage;
            // The player is signed in, so his record is changed through the server and not by a
            // file behind its back.
            player.Order(Json{{"gsn", "1"}, {"set", {{"raid", own}}}}.dump());
        });
    }
};

void OpenRaidPage(Player& player)
{
    ModePlay::Lanes().SetSpeed(0); // the advice after a lost stage would cover the page
    player.Touch("TogBtn/Adventure");
    player.Touch("btn_Contents_03");
    ASSERT_TRUE(player.WaitFor("myRankingItem_"));
}

// The Return key ends the typing and hands the text in; tests look at the account or at the
// message afterwards.
void WriteComment(Player& player, const std::string& text)
{
    player.Touch("myRankingItem_/textFieldBtn_");
    player.Type(text);
    player.PressKey("Return");
}
}

TEST_F(RaidPage, TwentyThreeRankersFillThreePagesAndWhatTheyWroteStaysPlain)
{
    // 22 rivals and the player make 23, which fill pages of 10, 10 and 3. Rival 22 still has 78
    // million, so 1,000 damage puts the player last.
    MakeRankers(22, 1000);
    Play(GivenAccount{}, [](Player& player) {
        OpenRaidPage(player);
        EXPECT_EQ(player.TextOf("Ranking/WorldBossCurrentListItem_#1/Name"), "602023");
        EXPECT_EQ(player.TextOf("Ranking/damage_"), "99,000,000 damage");
        // Neither the tags nor the placeholder may be acted on: another account wrote them, and
        // they must appear letter for letter.
        EXPECT_EQ(player.TextOf("Ranking/Comment"), "<b>{0}</b>");
        EXPECT_FALSE(player.Find("Ranking/Comment").Get<Text>()->markup);
        player.Touch("Ranking/Deck");
        // From "2104005,,x,2204015" only the first and the last become pictures; the two entries
        // between them are skipped.
        EXPECT_EQ(player.Count("Ranking/heroSpriteImg_"), 2);

        player.Touch("darkCrackRewardInfo_"); // brings last week's count, which is none
        player.Touch("PopupWorldBossRewardInfo/Btn_Close");
        for (const char* page : {"1 / 3", "2 / 3"})
        {
            // The arrow can lie outside the visible part of the page, so it is scrolled into view
            // before it is touched.
            player.ScrollTo("btnArrowRight");
            EXPECT_EQ(player.TextOf("pageText"), page);
            player.Touch("btnArrowRight");
        }
        EXPECT_EQ(player.Count("Ranking/WorldBossCurrentListItem_"), 3);
        EXPECT_EQ(player.TextOf("Ranking/Rank"), "Rank 21");
        // The first row of the third page is rank 21 of 23: 21 / 23 = 0.913.
        EXPECT_EQ(player.TextOf("Ranking/Share"), "[91.3%]");
        EXPECT_EQ(player.TextOf("myRankingItem_/Rank"), "Rank 23");
    });
}

TEST_F(RaidPage, LastWeeksRankStandsAmongItsNeighboursAndIsPaidOnce)
{
    // The rivals have 99 down to 40 million. 43.5 lies between rival 56 with 44 and rival 57 with
    // 43, so the player is 57th.
    MakeRankers(60, 43.5e6);
    Play([](Player& player) {
        player.MoveClock(7 * 86'400);
        // He comes back with no diamonds, so whatever he owns later is the reward.
        player.SignIn({.dia = 0});
        player.CloseWindows();
        OpenRaidPage(player);
        EXPECT_EQ(player.Find("figure_").Get<Skeleton>()->data, "Skeletons/thing_from_the_well");
        player.Touch("darkCrackRewardInfo_");
        ASSERT_TRUE(player.WaitFor("LastWeek"));
        // Two neighbours on either side of rank 57 give the ranks 55 to 59.
        for (int row = 0; row < 5; row++)
            EXPECT_EQ(player.TextOf(Format("LastWeek/Rank#{0}", row)), Format("Rank {0}", 55 + row));
        EXPECT_EQ(player.TextOf("rewardItemContents_"), "80|40");
        player.Touch("getRewardBtn_");
        player.Touch("PopupRewards/Btn_Ok");
        // The first number of "80|40" is the diamonds. Once they are paid the button only says OK,
        // so they cannot be claimed again.
        EXPECT_EQ(player.Account()["dia"], 80);
        EXPECT_EQ(player.TextOf("getRewardBtn_"), "OK");

        player.Touch("Faces/This");
        // Rows count from 0, so #2 is the third place alone; from the fourth row on, a row stands
        // for a range and later for a share.
        EXPECT_EQ(player.TextOf("rankCount_#2"), "Rank 3");
        EXPECT_EQ(player.TextOf("rankCount_#3"), "Rank 4 – 10");
        EXPECT_EQ(player.TextOf("rankPercent_"), "Top 10%");
    });
}

TEST_F(RaidPage, WhoComesBackAWeekLaterIsNotRefusedTheRewardThatWasShown)
{
    MakeRankers(0, 43.5e6);
    Play([](Player& player) {
        player.MoveClock(7 * 86'400);
        player.SignIn({});
        player.CloseWindows();
        OpenRaidPage(player);
        player.Touch("darkCrackRewardInfo_");
        // The place is remembered while the button can still be found; after the return the tap
        // goes there whatever lies on top.
        const Vector2 claim = player.PlaceOf("getRewardBtn_");
        player.Order("{'pg':'game_savedata','status':500}");
        // A second week passes while the game is in the background, so the reward on the screen
        // belongs to a week that is no longer the last one.
        player.Minimise(7 * 86'400);
        player.Tap(claim);
        // The tap must be met by the question about the changed day, not by the server's refusal.
        EXPECT_TRUE(player.IsAsked(700044));
        EXPECT_FALSE(player.Sees("PopupNotify"));
    });
}

TEST_F(RaidPage, ACommentIsCutToItsWidthAndABannedOneIsNotSent)
{
    Play(ModePlay::Veteran(), [](Player& player) {
        OpenRaidPage(player);
        EXPECT_EQ(
            player.TextOf("myRankingItem_/Rank") + player.TextOf("myRankingItem_/Share"), "Rank -[-%]"); // he has no place yet
        WriteComment(player, "Admin here");
        EXPECT_TRUE(player.IsAsked(210176));
        // 24 syllables are typed and the first 20 are kept. The account and the page must hold the
        // same cut text.
        WriteComment(player, "가나다라마바사아자차가나다라마바사아자차카타파하");
        player.Wait(1);
        EXPECT_EQ(player.Account()["raid"]["comment"], "가나다라마바사아자차가나다라마바사아자차");
        EXPECT_EQ(player.TextOf("myRankingItem_/Comment"), "가나다라마바사아자차가나다라마바사아자차");
    });
}

TEST_F(RaidPage, AFightEndsInItsResultAndThenStandsInRankingAndRecord)
{
    Play(ModePlay::Veteran(), [](Player& player) {
        OpenRaidPage(player);
        player.Touch("darkCrackEnter_");
        ModePlay::Pick(player, 5);
        ModePlay::Begin(player);
        // The run alone lasts up to 60 seconds, so the limit leaves room for the boss's entrance
        // and the result.
        ASSERT_TRUE(player.WaitFor("PopupWorldBossRewards", 80));
        const Json account = player.Account();
        const std::string damage = Format("{0:#,##0}", account["raid"]["total"].get<double>());
        // It is the first fight of the day and of the week, so all three sums are the same number.
        for (const char* sum : {"Fight/Sum", "Today/Sum", "Week/Sum"}) EXPECT_EQ(player.TextOf(sum), damage) << sum;
        EXPECT_EQ(player.TextOf("Loot/Stones/Count"), Format("x{0}", account["tribe_stone"][0].get<int>()));

        player.Touch("PopupWorldBossRewards/Btn_Ok");
        ASSERT_TRUE(player.WaitFor("Ranking/Medal"));
        EXPECT_EQ(player.TextOf("darkCrackEnter_"), "Enter 1/2");
        player.Touch("darkCrackRecord_");
        EXPECT_EQ(player.TextOf("WorldBossRecordItem/damageText_"), damage);
        player.Back();
        // The second touch falls while the deck is opening and must not reach its start button.
        player.TouchTwice("darkCrackEnter_");
        player.Wait(1);
        EXPECT_TRUE(player.Sees("DeckSetting")) << "a double touch does not begin the last fight";
        player.Touch("closeDeckSetting_");
        ASSERT_TRUE(player.WaitFor("PageWorldBoss"));

        // A new day makes the page out of date: the game asks, and OK has to close the page.
        player.MoveClock(86'400);
        ASSERT_TRUE(player.IsAsked(700044));
        player.Touch("PopupNotice1/=OK");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PageWorldBoss"));
    });
}

// Weeks begin on Sunday. 1 January 2023 is a Sunday and so opens week 1. The first Sunday of 2024
// is the 7th, so the 6th, 370 days after that start, still counts for the old year: 370 / 7 = 52
// whole weeks, which makes it week 53.
TEST(RaidWeek, TheFirstBeginsWithTheYearsFirstSunday)
{
    EXPECT_EQ(PageWorldBoss::GetWeekOfYear(DateTime::From(2023, 1, 1)), 1);
    EXPECT_EQ(PageWorldBoss::GetWeekOfYear(DateTime::From(2024, 1, 6)), 53);
    EXPECT_EQ(PageWorldBoss::GetWeekOfYear(DateTime::From(2024, 1, 7)), 1);
}
