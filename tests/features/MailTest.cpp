// The mailbox, with letters that the server's test door has put in.
#include "state/DataUserMgr.h"
#include "tests/support/PlayTest.h"

#include <nlohmann/json.hpp>

class Mailbox : public PlayTest
{
protected:
    // Rewards are written as item=amount, separated by commas; an item may stand without an
    // amount, and an empty text brings nothing. The 200'000 seconds are a little over two days,
    // and a negative or small number gives a letter that is soon over.
    static Json Letter(const std::string& title, const std::string& reward, double secondsLeft = 200'000)
    {
        DateTime end = Clock::UtcNow();
        end.ticks += int64_t(secondsLeft * DateTime::TicksPerSecond);
        return {{"title", title}, {"item", reward}, {"sent", Clock::UtcNow().Text()}, {"expire", end.Text()}};
    }
    // The mailbox lists the highest seq first. The letters are therefore turned round before they
    // are numbered, so that of three the first gets 3 and becomes Letter#0. A failed ASSERT in
    // here leaves only this function, not the test that called it.
    static void OpenWith(Player& player, std::vector<Json> letters) // the first of them is listed first
    {
        std::ranges::reverse(letters);
        for (size_t i = 0; i < letters.size(); i++) letters[i]["seq"] = i + 1;
        player.Order(Json{{"gsn", "1"}, {"set", {{"mail", letters}, {"mail_seq", letters.size()}}}}.dump());
        player.Touch("MailBtn_");
        ASSERT_TRUE(player.WaitFor("PopupMail"));
        player.Wait(0.5);
    }
    // Starts without diamonds, so what Dia tells later is what the letters have paid.
    const GivenAccount poor{.stage = 60, .dia = 0};
};

TEST_F(Mailbox, ALetterIsShownAsItWasWrittenAndPaysOnce)
{
    Play(poor, [](Player& player) {
        Json letter = Letter("210019", "10002=30,10004=5,2101003");
        // Markup, a placeholder and great length: none of it may be interpreted or cut.
        const std::string words = "<b>{0}</b> " + std::string(3000, 'm');
        letter["contents"] = words;
        // Times are rounded down to the largest unit that fits: 7300 seconds are 2 hours and 100
        // seconds, 3590 are 59 minutes and 50 seconds.
        OpenWith(player, {letter, Letter("Hero", "1000003", 7300), Letter("Soon", "", 3590)});
        EXPECT_EQ(player.TextOf("Letter#0/Title"), "210019");
        EXPECT_EQ(player.TextOf("Letter#0/remainTime_"), "Days left: 2");
        EXPECT_EQ(player.TextOf("Letter#1/remainTime_"), "Hours left: 2");
        EXPECT_EQ(player.TextOf("Letter#2/remainTime_"), "Minutes left: 59");

        player.Touch("Letter#0/comfirmBtn_");
        EXPECT_EQ(player.TextOf("Detail/Words"), words);
        EXPECT_EQ(player.Count("Detail/RewardCell"), 3);
        player.Touch("receiveBtn_");
        player.Touch("PopupRewards/Btn_Ok");
        player.Touch("receiveBtn_"); // now it only closes the letter
        EXPECT_FALSE(player.Sees("PopupMail/Detail"));
        EXPECT_TRUE(player.Sees("Letter#0/rereadBtn_"));
        // The button was touched twice, but the 30 diamonds came once.
        EXPECT_EQ(DataUserMgr::Instance().Dia(), 30);

        player.Touch("Letter#1/comfirmBtn_");
        EXPECT_EQ(player.Count("Detail/RewardCell"), 1);
        // The first Back closes the letter alone, the next one the mailbox.
        player.Back();
        EXPECT_TRUE(player.Sees("PopupMail") && !player.Sees("PopupMail/Detail"));
        player.Back();
        EXPECT_FALSE(player.Sees("PopupMail"));
    });
}

TEST_F(Mailbox, TwoPagesAreTakenAtOnceAndThenDeleted)
{
    Play(poor, [](Player& player) {
        OpenWith(player, std::vector(25, Letter("Gift", "10002=2")));
        EXPECT_EQ(player.Count("List/Letter"), 25);
        player.Touch("entireReceiveBtn_");
        player.Touch("PopupRewards/Btn_Ok");
        player.Wait(0.5);
        // 25 letters of 2 diamonds each.
        EXPECT_EQ(DataUserMgr::Instance().Dia(), 50);
        EXPECT_EQ(player.Count("rereadBtn_"), 25);

        // Cancel has to leave all 25 letters in place, so that the second round still finds
        // something to delete.
        for (const auto& [answer, left] : {std::pair{"=Cancel", 25}, {"PopupNotice1/=OK", 0}})
        {
            player.Touch("entireDeleteBtn_");
            player.Touch(answer);
            player.Wait(1);
            EXPECT_EQ(player.Count("List/Letter"), left);
        }
        EXPECT_TRUE(player.Sees("noMailNotice"));
        // Looks at the account on the server, as an empty list on the screen alone would not show
        // that the letters are gone.
        EXPECT_TRUE(player.Account()["mail"].empty());
    });
}

TEST_F(Mailbox, WhatCanStillBeClaimedComesBackAfterAllWasDeleted)
{
    Play(poor, [](Player& player) {
        OpenWith(player, {Letter("New", "10002=30"), Letter("Words", "")});
        player.Touch("Letter#1/comfirmBtn_");
        // A letter without a reward is claimed by the first touch and closed by the second. That
        // makes it the one letter that deleting really removes; New, still unclaimed, disappears
        // from the list only until the mailbox is opened again.
        player.Touch("receiveBtn_");
        player.Wait(0.5);
        player.Touch("receiveBtn_");
        player.Touch("entireDeleteBtn_");
        player.Touch("PopupNotice1/=OK");
        EXPECT_TRUE(player.WaitFor("noMailNotice"));
        EXPECT_FALSE(player.IsUsable("entireDeleteBtn_"));
        player.Back();
        player.Touch("MailBtn_");
        EXPECT_TRUE(player.WaitFor("Letter#0"));
        EXPECT_EQ(player.Count("List/Letter"), 1);
        EXPECT_EQ(player.TextOf("Letter#0/Title"), "New");
    });
}

TEST_F(Mailbox, LettersThatBringOnlyWordsAreClaimedWithoutAWindow)
{
    Play(poor, [](Player& player) {
        OpenWith(player, {Letter("Hello", "")});
        player.Touch("entireReceiveBtn_");
        EXPECT_TRUE(player.WaitFor("Letter#0/rereadBtn_"));
        EXPECT_FALSE(player.Sees("PopupRewards"));
    });
}

TEST_F(Mailbox, ALetterThatExpiresWhileItIsReadPaysNothing)
{
    Play(poor, [](Player& player) {
        // The letter has 5 seconds beyond the time away. In the first round it runs out before the
        // eyes of the reader, in the second it has 3005 seconds, of which 3000 pass while the game
        // is minimised. The wait of 6 seconds oversteps both.
        for (const double minutesAway : {0, 50})
        {
            OpenWith(player, {Letter("Late", "10002=30", 5 + minutesAway * 60)});
            player.Touch("comfirmBtn_");
            if (minutesAway > 0) player.Minimise(minutesAway * 60);
            player.Wait(6);
            player.Touch("receiveBtn_");
            player.Touch("PopupNotify/Btn_Confirm");
            EXPECT_TRUE(player.WaitFor("noMailNotice"));
            EXPECT_FALSE(player.Sees("PopupMail/Detail"));
            // The next round opens the mailbox from the main screen, so nothing may be left in
            // front of it.
            player.CloseWindows();
        }
        EXPECT_EQ(DataUserMgr::Instance().Dia(), 0);
    });
}

TEST_F(Mailbox, AClaimThatEndsAfterTheMailboxWasOpenedAnewShowsThere)
{
    Play(poor, [](Player& player) {
        OpenWith(player, std::vector(2, Letter("Gift", "10002=2")));
        player.Order("{'pg':'post_readall','status':500}"); // the next attempt comes a second later
        player.Touch("entireReceiveBtn_");
        // The mailbox is closed and opened while the claim is still waiting for its second
        // attempt. The result has to reach the new window, whose letters were listed as unclaimed.
        player.Touch("PopupMail/Btn_Close");
        player.Touch("MailBtn_");
        player.Touch("PopupRewards/Btn_Ok");
        player.Wait(0.5);
        EXPECT_EQ(player.Count("rereadBtn_"), 2);
    });
}
