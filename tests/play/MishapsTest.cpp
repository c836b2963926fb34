// Files are damaged and the disk refuses: the player keeps his account, or hears why not.
#include "base/storage/Files.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Shop.h"
#include "rules/quests/Quests.h"
#include "tests/support/PlayTest.h"

#include <nlohmann/json.hpp>

// Damages or blocks files in the player's folder between two starts, or while the game runs, and
// then looks at which account signs in.
class Mishaps : public PlayTest
{
protected:
    static constexpr int TextServerFailed = 710050, TextGameLost = 710051;

    std::filesystem::path File(const std::string& name) const { return sandbox.Folder() / "user" / name; }
    // Leaves a string and an object that never close, so the file can't be parsed as JSON.
    void Damage(const std::string& name) const { ReplaceFile(File(name), "{\"half"); }
    // Plays one whole start up to the main scene. Before the damage it creates the account and its
    // files; afterwards the same number shows that the account has survived.
    void SignInAs(const std::string& gsn)
    {
        Play([&](Player& player) {
            ASSERT_TRUE(player.SignIn());
            EXPECT_EQ(WebPacket::Instance().mGSN, gsn);
        });
    }
};

TEST_F(Mishaps, ADamagedIdentityComesBackFromItsCopyOrItsLossIsTold)
{
    SignInAs("1");
    // Here the copy is still good and brings the identity back. Further down both files are
    // damaged, and the player has to be told.
    Damage("publisher.json");
    SignInAs("1");
    Damage("publisher.json");
    Damage("publisher.json.copy");
    ExpectError("no good copy");
    Play([](Player& player) {
        player.Touch("PlatformLoss/Window/Go");
        EXPECT_TRUE(player.SignIn());
    });
}

TEST_F(Mishaps, ALedgerThatEndsInHalfALineCostsNoSignIn)
{
    SignInAs("1");
    // Twenty bytes end inside a line, as if writing had been broken off.
    std::filesystem::resize_file(File("ledger.jsonl"), 20);
    SignInAs("1");
}

TEST_F(Mishaps, ALostAccountIsToldBeforeANewOneBegins)
{
    SignInAs("1");
    Damage("server/accounts/1.json");
    Damage("server/accounts/1.json.copy");
    ExpectError("no good copy");
    Play([](Player& player) {
        player.TouchTitle();
        ASSERT_TRUE(player.IsAsked(TextGameLost));
        player.Touch("=Try again");
        ASSERT_TRUE(player.Reaches("Patch"));
        ASSERT_TRUE(player.SignIn());
        // The new account gets the next number; that of the lost one is not given out again.
        EXPECT_EQ(WebPacket::Instance().mGSN, "2");
    });
}

TEST_F(Mishaps, AnOutageCostsNoMoreThanAMinuteOfWhatQuestsCount)
{
    Play({.stage = 30, .lane = {6}}, [](Player& player) {
        DataGlobal::AddQuestDaily(eDaily::giftbox, 1);
        // The count has a minute to reach the server before the pings start to fail. What is read
        // after the new sign-in then comes from that save.
        player.Wait(60);
        player.Order("{'pg':'game_ping','status':500,'times':4}");
        ASSERT_TRUE(player.WaitFor("PopupNotify"));
        player.Touch("=Try again");
        ASSERT_TRUE(player.Reaches("Patch"));
        ASSERT_TRUE(player.SignIn());
        EXPECT_EQ(DataGlobal::LstCntQuestDaily.FindKey(eDaily::giftbox)->CurCount, 1);
    });
}

TEST_F(Mishaps, WhatQuestsCountedYesterdayIsNeverSavedAsTodays)
{
    Play({.stage = 30, .lane = {6}}, [](Player& player) {
        DataGlobal::AddQuestDaily(eDaily::giftbox, 1);
        // Moves the clock to one second before midnight UTC. At 10:00:00 that is 14 hours less a
        // second, 50399 seconds; the wait of 2 seconds below then crosses into the new day.
        player.MoveClock(Clock::UtcNow().Date().AddDays(1).SecondsSince(Clock::UtcNow()) - 1);
        player.Order("{'pg':'game_savedata','status':500,'times':2}"); // with which the game begins the new day
        player.Wait(2);
        // Leaving the game saves while the first save of the new day is still failing. That is the
        // moment at which yesterday's count could be written under today's date.
        player.Minimise(1);
        EXPECT_EQ(player.Account()["day"], Clock::UtcNow().Date().Text());
        EXPECT_TRUE(player.Account()["daily"].empty()) << player.Account()["daily"];
        player.Wait(5);
        EXPECT_EQ(DataGlobal::LstCntQuestDaily.FindKey(eDaily::giftbox)->CurCount, 0);
    });
}

TEST_F(Mishaps, WhoComesBackGoesOnAlthoughTheSaveOfHisLeavingWaitsForItsAnswer)
{
    Play({.stage = 30, .lane = {6}}, [](Player& player) {
        player.Order("{'pg':'game_ping','delay':3000}");
        player.Order("{'pg':'game_saveall','delay':3000}");
        // The test has to go on while the two answers are held back; the waiting is switched on
        // again at the end.
        Engine::SetWaitingForAnswers(false);
        WebPacket::Instance().Send_game_ping();
        // No step lies between leaving and coming back, so the save of the leaving is still
        // unanswered when the touch is tried.
        Engine::Pause(true);
        Engine::Pause(false);
        EXPECT_TRUE(player.CanTouch("MailBtn_"));
        WebPacket::Instance().Send_shop_info();
        EXPECT_TRUE(WebPacket::Instance().IsSendPacket<shop_info>()) << "it goes first";
        Engine::SetWaitingForAnswers(true);
    });
}

TEST_F(Mishaps, AServerThatCannotSaveSaysSoAndTheGameGoesOnWhenItCan)
{
    SignInAs("1");
    ExpectError("account 1 can't be written");
    Play([this](Player& player) {
        // The folder occupies the .new name, which makes the server's write fail. 1.json itself is
        // untouched, so account 1 signs in again once the folder is gone.
        std::filesystem::create_directories(File("server/accounts/1.json.new/in the way"));
        player.TouchTitle();
        ASSERT_TRUE(player.IsAsked(TextServerFailed));
        std::filesystem::remove_all(File("server/accounts/1.json.new"));
        player.Touch("=Try again");
        ASSERT_TRUE(player.Reaches("Patch"));
        ASSERT_TRUE(player.SignIn());
        EXPECT_EQ(WebPacket::Instance().mGSN, "1");
    });
}
