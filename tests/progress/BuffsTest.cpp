/*
 * Buys buffs through the list on screen and checks what the player reads, what the client holds
 * and, for the full purchase, what the account holds beside the game. Rows are looked up by kind
 * through RowOf, and the later touches and texts are addressed by that row's name. One test has
 * points to spare and follows a buff to its last level; the other is short of everything and
 * follows the refusals as they give way to one another.
 */
#include "progress/rewards/Tab_4.h"
#include "rules/progress/TableBuff.h"
#include "tests/progress/GrowthPlay.h"

using namespace Growth;
using Buffs = PlayTest;

namespace
{
// Reads the kind from the data behind each row, so a test doesn't depend on the order of the list.
// Only the list now open is searched, which is why a change of list needs a new call.
std::string RowOf(Player& player, eDataBuff kind) // in the open list
{
    for (int i = 0; i < player.Count("Tab_4/buffBtn_"); i++)
        if (const std::string row = Format("BuffListItem_{0}", i);
            player.Find(row).Get<BuffListItem>()->GetBuffData()->edatabuff == kind)
            return row;
    return "no row";
}
}

TEST_F(Buffs, AreBoughtOnceForTheirPriceUpToTheLastLevel)
{
    Play(Veteran(140, 0, "{'return_point':5000,'buffs':[{'name':'cardmax','count':6}]}"), [](Player& player) {
        player.Touch("TogBtn/Buffs");
        // The level shown is the one on offer: with 6 bought the row says 7/8 and 13 cards. The
        // first purchase gives 14, the second 15 and MAX.
        const std::string row = RowOf(player, eDataBuff::cardmax);
        EXPECT_THAT(player.TextOf(row), testing::HasSubstr("Level 7/8|13 → "));
        const int64_t left = 5000 - std::stoi(player.TextOf(row + "/buffBtn_"));
        // The answer to the purchase gets lost and the button is touched twice, yet a single price
        // may leave the 5000 points. The 15 seconds leave room for asking again.
        player.Order("{'pg':'buff_levelup','lose':1,'times':2}");
        player.TouchTwice(row + "/buffBtn_");
        player.Wait(15);
        EXPECT_EQ(User().ReturnPoint(), left);
        EXPECT_EQ(player.TextOf("Tab_4/Points"), GUtil::NumberToCommaText(left));
        EXPECT_EQ(User().MaxChargeCnt(), 14);

        player.Touch(row + "/buffBtn_");
        player.Wait(1);
        EXPECT_EQ(player.TextOf(row), "Stored summons|MAX|15 cards|MAX");
        EXPECT_TRUE(Explains(player, row + "/buffBtn_", 400044));
        ExpectAgreement(player);

        player.Touch("Lists/Battle");
        const std::string last = RowOf(player, eDataBuff::naturedefense) + "/buffBtn_";
        player.ScrollTo(last);
        player.Touch(last);
        player.Wait(1);
        EXPECT_EQ(User().Buff.BuffValue(eDataBuff::naturedefense), 1);
    });
}

TEST_F(Buffs, SayWhatTheyLackAndOpenUnderThePlayersEyes)
{
    Play(Veteran(60, 0, "{'return_point':20}"), [](Player& player) {
        TableBuff::Find(eDataBuff::cardmax, 1)->vipclass = 2; // no row of the table asks for one
        player.Touch("TogBtn/Buffs");
        const std::string row = RowOf(player, eDataBuff::cardmax);
        // The refusals have an order: the stage comes first, then the VIP level, and the missing
        // points last, so each has to be lifted before the next can be read.
        EXPECT_TRUE(Explains(player, row + "/buffBtn_", "After stage 60"));
        ASSERT_TRUE(player.WaitFor([] { return Battle().ArriveMaxStage() == 60; }, 90));
        player.Wait(0.1);
        EXPECT_EQ(player.TextOf(row + "/unlockImage_"), "You need VIP level 2.");
        User().VIPLevel() = 2;
        player.Wait(0.1);
        EXPECT_FALSE(player.Sees(row + "/unlockImage_"));
        EXPECT_TRUE(Explains(player, row + "/buffBtn_", "You need 24 return points: a return brings them."));
        EXPECT_EQ(player.Find("Tab_4").Get<Tab_4>()->GetBuffPanel()->FindAcquireBuff()->Owner()->Name(), "BuffListItem_0");
        EXPECT_EQ(User().ReturnPoint(), 20);
    });
}
