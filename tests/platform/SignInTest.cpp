// Who signs in, and as whom the game then knows him.
#include "tests/platform/Phone.h"

#include "engine/system/Network.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "rules/quests/Quests.h"

#include <fstream>

using testing::HasSubstr;
using testing::Not;

using SigningIn = PhoneTest;

TEST_F(SigningIn, AGuestIsTheSamePlayerEveryTime)
{
    EXPECT_TRUE(helper().IsSelectLogin());
    EXPECT_EQ(SignIn(eKRVLogin::guest), "in:0 ");
    const std::string guest = helper().QX_GuestID, account = WebPacket::Instance().mGSN;
    EXPECT_FALSE(guest.empty());
    // True means that the player still has to choose how to sign in. After a sign-in the choice is
    // remembered, also over a restart.
    EXPECT_FALSE(helper().IsSelectLogin());

    Restart();
    EXPECT_FALSE(helper().IsSelectLogin());
    EXPECT_EQ(SignIn(eKRVLogin::guest), "in:0 ");
    EXPECT_EQ(helper().QX_GuestID, guest);
    EXPECT_EQ(WebPacket::Instance().mGSN, account);

    // Written only to see it vanish: logging out clears such stored values, yet the guest signing
    // in afterwards gets the same account again.
    RegistUtil::Write_Int(PrefDefine::AD_REWARD_COUNT, 4);
    helper().LogOut(eKRVLogin::none);
    EXPECT_TRUE(helper().IsSelectLogin());
    EXPECT_FALSE(RegistUtil::IsKey(PrefDefine::AD_REWARD_COUNT));
    EXPECT_EQ(SignIn(eKRVLogin::guest), "in:0 ");
    EXPECT_EQ(WebPacket::Instance().mGSN, account);
}

TEST_F(SigningIn, WhoCannotSignInAtTheGamesCentreStaysWhoHeWas)
{
    SignIn(eKRVLogin::guest);
    const std::string guest = helper().QX_GuestID, nation = helper().QX_Locale;
    // The plan holds for one answer. The first round therefore fails and the second succeeds, and
    // in both the guest's id and locale have to stay.
    LocalPlatform::Plan("LoginByProviderSNS", {.isFailing = true});
    ExpectError("Login fail");
    for (const char* outcome : {"centre:no ", "centre:yes "})
    {
        helper().QXPlugin_LoginGameCenter(NoteDone("centre"));
        Wait(0.1);
        EXPECT_EQ(Take(), outcome);
        EXPECT_EQ(helper().QX_GuestID, guest);
        EXPECT_EQ(helper().QX_Locale, nation);
    }
}

TEST_F(SigningIn, OfTwoAtOnceTheFirstToArrivePlays)
{
    // The guest asks first, but his answer is held back for half a second, so the friend's sign-in
    // overtakes it.
    LocalPlatform::Plan("LoginByProviderSNS", {.seconds = 0.5f}); // the guest's
    helper().Login(eKRVLogin::guest, Note("guest"), Note("refused"), Note("failed"));
    helper().Login(eKRVLogin::facebook, Note("friend"), Note("refused"), Note("failed"));
    Wait(0.05);
    Press("Otto");
    // From here frames pass without waiting for the server, which leaves the friend's request on
    // its way while the third sign-in is tried.
    Engine::SetWaitingForAnswers(false);
    Wait(0.1); // at the game server by now
    EXPECT_FALSE(WebPacket::Instance().IsNoSend());
    const std::string member = helper().QX_GuestID;
    helper().Login(eKRVLogin::guest, Note("third"), Note("refused"), Note("failed"));
    // The third sign-in must not replace the member whose request is already out.
    EXPECT_EQ(helper().QX_GuestID, member);
    Engine::SetWaitingForAnswers(true);
    Wait(1);
    // Only the beginning is fixed: the friend is answered first, whatever the others are told
    // after him.
    EXPECT_THAT(Take(), testing::StartsWith("friend:0 "));
    EXPECT_EQ(helper().mHelperInfo.LOGINTYPE(), eKRVLogin::facebook);
}

TEST_F(SigningIn, NoOtherBeginsWhileOneWaitsForTheNetwork)
{
    // The answer is due at 0.3 seconds and the network goes at 0.1, so when the half second is
    // over the guest is through with the platform but not with the game server.
    LocalPlatform::Plan("LoginByProviderSNS", {.seconds = 0.3f});
    helper().Login(eKRVLogin::guest, Note("guest"), Note("refused"), Note("failed"));
    Wait(0.1);
    Network::SetReachable(false); // the platform has heard him, the game server has not
    Wait(0.5);
    helper().Login(eKRVLogin::facebook, Note("friend"), Note("refused"), Note("failed"));
    Network::SetReachable(true);
    Wait(1);
    // The second sign-in was dropped, not put off: it opened no sheet, and none of its callbacks
    // was called even after the network came back.
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(Take(), "guest:0 ");
}

TEST_F(SigningIn, TheLateEndOfAnEarlierOneChangesNothing)
{
    // Both ends of the forgotten sheet are tried, a refusal and a success, since each takes its
    // own way back into the helper.
    for (const char* choice : {"Cancel", "Otto"})
    {
        helper().Login(eKRVLogin::facebook, Note("friend"), Note("refused"), Note("failed"));
        Wait(0.05);
        // The guest signs in completely while the friend's sheet is still open. The choice made
        // there comes a second later and must not be heard or change the kind of sign-in.
        helper().Login(eKRVLogin::guest, Note("guest"), Note("refused"), Note("failed"));
        Wait(1);
        Press(choice);
        Wait(1);
        EXPECT_EQ(Take(), "guest:0 ") << choice;
        EXPECT_EQ(helper().mHelperInfo.LOGINTYPE(), eKRVLogin::guest) << choice;
        EXPECT_NE(helper().meCurKRVLogin, eKRVLogin::facebook) << choice;
    }
}

TEST_F(SigningIn, AnAnswerMayComeLateInPartsOrBroken)
{
    ExpectError("Login fail");
    // One planned answer of the platform and the words the player's callbacks have to hear for it.
    struct Case
    {
        const char* what;
        Behaviour behaviour;
        const char* heard;
    };
    // Only the first answer is good, though slow and cut in four. The others fail outright, can't
    // be parsed, or parse but lack the member, and all end in the same failure.
    const Case cases[] = {
        {"late and in parts", {.seconds = 0.3f, .parts = 4}, "in:0 "},
        {"no", {.isFailing = true}, "failed:krvqxlogin "},
        {"no JSON", {.answer = "<html>"}, "failed:krvqxlogin "},
        {"no member", {.answer = R"({"value":{"access_token":"hush"}})"}, "failed:krvqxlogin "},
        {"a list", {.parts = 2, .answer = "[]"}, "failed:krvqxlogin "},
    };
    for (const Case& answer : cases)
    {
        LocalPlatform::Plan("LoginByProviderSNS", answer.behaviour);
        EXPECT_EQ(SignIn(eKRVLogin::guest), answer.heard) << answer.what;
        // The first case signs in and the second fails, so this also shows that a failed sign-in
        // takes back the remembered choice.
        EXPECT_EQ(helper().IsSelectLogin(), std::string(answer.heard) != "in:0 ") << answer.what;
        // Clears the disconnected state that a failure may leave, so that each case starts alike.
        WebPacket::Instance().ResetDisconnect();
    }
    EXPECT_THAT(helper().mQXPlugLoginError, Not(testing::IsEmpty()));
    // The token came in an answer that was rejected, and even then it must not be written to the
    // log.
    EXPECT_THAT(Ground::Log(), testing::Each(Not(HasSubstr("hush"))));
}

TEST_F(SigningIn, WhatOtherServicesSayReachesThePlayer)
{
    helper().Login(eKRVLogin::playgames, Note("in"), Note("refused"), Note("failed"));
    Wait(0.05);
    Press("Cancel");
    Wait(1.2);
    // The text names the step that failed: krvsnslogin for the other service's own sign-in,
    // krvinit for the start of the platform below, and krvqxlogin for the publisher in the tests
    // above.
    EXPECT_EQ(Take(), "failed:krvsnslogin ");
    EXPECT_EQ(helper().mSNSLoginError, "cancelled");

    LocalPlatform::Plan("networkStart", {.isFailing = true});
    EXPECT_EQ(SignIn(eKRVLogin::facebook), "failed:krvinit ");

    // The token would take 60 seconds, so the sign-in is still waiting when the network goes. The
    // loss has to end it within a few frames.
    LocalPlatform::Plan("gamesToken", {.seconds = 60}); // who he is is known, but not proven yet
    helper().Login(eKRVLogin::playgames, Note("in"), Note("refused"), Note("failed"));
    Wait(0.05);
    Press("Maren");
    Wait(2);
    EXPECT_EQ(Take(), "");
    Network::SetReachable(false);
    Wait(0.1);
    EXPECT_EQ(Take(), "failed:krvsnslogin ");
}

TEST_F(SigningIn, AnotherServiceKeepsItsUserAndStopsTheGameWhileItAsks)
{
    helper().Login(eKRVLogin::facebook, Note("in"), Note("refused"), Note("failed"));
    Wait(0.1);
    // The game's time stands still while the sheet is open. No frame passes between the press and
    // the next check, so the press itself has to start it again.
    EXPECT_EQ(Time::Scale(), 0);
    Press("Maren");
    EXPECT_EQ(Time::Scale(), 1);
    Wait(0.5);
    EXPECT_EQ(Take(), "in:0 ");
    const std::string account = WebPacket::Instance().mGSN;
    Restart();
    helper().Login(eKRVLogin::facebook, Note("in"), Note("refused"), Note("failed"));
    Wait(0.5);
    // No sheet after the restart: the service still knows its user, so nobody is asked and the
    // same account opens.
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(Take(), "in:0 ");
    EXPECT_EQ(WebPacket::Instance().mGSN, account);
}

TEST_F(SigningIn, TheGamesServiceHasTenSecondsToTellThePlayersName)
{
    helper().Init_GPGS_AGC_WithoutBRASK();
    Wait(0.05);
    Press("Maren");
    Wait(0.05);
    helper().GPGS_AGC_GetUserNickName(Note("name"));
    EXPECT_EQ(Take(), "name:maren ");

    // Signed out, there is no name to give, so the callback waits. 9.9 seconds are 594 frames and
    // 0.2 more are 12, which passes the limit of 600, and then an empty name is told.
    helper().GPGS_SignOut();
    helper().GPGS_AGC_GetUserNickName(Note("name"));
    Wait(9.9);
    EXPECT_EQ(Take(), "");
    Wait(0.2);
    EXPECT_EQ(Take(), "name: ");
}

// ---- one more sign-in for the same account ----

class Linking : public PhoneTest
{
protected:
    // Leaves the outcome in heard for the caller to take. Pressing needs the sheet to be open,
    // hence the short wait before it, and the longer one afterwards is for the servers.
    void Link(eKRVLogin kind, const char* person)
    {
        helper().LinkageLoginCheck(kind, Note("linked"), Note("refused"), Note("failed"));
        Wait(0.1);
        Press(person);
        Wait(0.5);
    }
    // The pointer is used unchecked: the row is there because the small tables of the phone count
    // link_account.
    int Links() { return DataGlobal::LstCntQuestAchievement.FindKey(eAchievement::link_account)->CurCount; }
};

TEST_F(Linking, AFreeSignInOpensTheAccountFromThenOn)
{
    SignIn(eKRVLogin::guest);
    const std::string account = WebPacket::Instance().mGSN;
    Enter("Battle");
    // Taken after the guest's sign-in, so that only what the linking adds is compared.
    const int before = Links();
    Link(eKRVLogin::playgames, "Otto");
    EXPECT_EQ(Take(), "linked:0 ");
    EXPECT_EQ(Links(), before + 2);
    EXPECT_TRUE(helper().CheckKRVLogins(eKRVLogin::playgames));
    // The new sign-in is added to the guest's and doesn't replace it, but it is the one remembered
    // for the next start.
    EXPECT_TRUE(helper().CheckKRVLogins(eKRVLogin::guest));
    Restart();
    EXPECT_EQ(helper().IsSelectLogin(), false);
    EXPECT_EQ(helper().mHelperInfo.LOGINTYPE(), eKRVLogin::playgames);
    EXPECT_EQ(SignIn(eKRVLogin::playgames), "in:0 ");
    EXPECT_EQ(WebPacket::Instance().mGSN, account);
}

TEST_F(Linking, OfTwoAccountsThePlayerKeepsOne)
{
    SignIn(eKRVLogin::facebook);
    const std::string marens = WebPacket::Instance().mGSN;
    // Without logging out, the guest would not get an account of his own, and there would be no
    // two to choose between.
    helper().LogOut(eKRVLogin::none);
    SignIn(eKRVLogin::guest);
    const std::string guests = WebPacket::Instance().mGSN;
    EXPECT_NE(marens, guests);

    Enter("Battle");
    Link(eKRVLogin::facebook, "Maren");
    EXPECT_EQ(Take(), ""); // he is asked which of the two goes on
    // "2" goes on with the account that the added sign-in already opens, and "3" further down
    // keeps the current one.
    helper().LinkageQXLoginAccountOverwrite("2", Note("linked"), Note("refused"), Note("failed"));
    Wait(0.1);
    // The account number has already changed while the old player's data is still in memory. Until
    // the login scene has loaded the other account, the ping must not go out.
    ASSERT_EQ(WebPacket::Instance().mGSN, marens);
    WebPacket::Instance().Send_game_ping();
    EXPECT_TRUE(WebPacket::Instance().IsNoSend()) << "what is left of this game must not be saved into hers";
    Wait(1);
    EXPECT_EQ(Scenes::ActiveName(), "Login");
    EXPECT_TRUE(helper().mIsReloadData);
    // Signs in with the kind already chosen, without opening a sheet again.
    helper().LocalLogin(helper().meCurKRVLogin, Note("in"), Note("refused"), Note("failed"));
    Wait(0.5);
    EXPECT_EQ(Take(), "in:0 ");
    EXPECT_EQ(WebPacket::Instance().mGSN, marens);

    helper().LogOut(eKRVLogin::none);
    SignIn(eKRVLogin::guest);
    Enter("Battle");
    Link(eKRVLogin::facebook, "Maren");
    // Keeping the guest's account moves the sign-in over: afterwards Maren's sign-in opens his
    // account and no longer her first one.
    helper().LinkageQXLoginAccountOverwrite("3", Note("linked"), Note("refused"), Note("failed"));
    Wait(0.5);
    EXPECT_EQ(Take(), "linked:1 ");
    EXPECT_EQ(WebPacket::Instance().mGSN, guests);
    Enter("Login");
    EXPECT_EQ(SignIn(eKRVLogin::facebook), "in:0 ");
    EXPECT_EQ(WebPacket::Instance().mGSN, guests);
}

TEST_F(Linking, AFailedOneLeavesTheAccountAsItWas)
{
    ExpectError("Login fail");
    SignIn(eKRVLogin::guest);
    Enter("Battle");
    // The other service accepts Otto and the publisher then refuses him, while the second attempt
    // ends in the service's own sheet. Both have to leave the guest's sign-in in place.
    LocalPlatform::Plan("LoginByProviderSNS", {.isFailing = true});
    Link(eKRVLogin::facebook, "Otto");
    EXPECT_EQ(Take(), "failed:krvqxlogin ");
    Link(eKRVLogin::playgames, "Cancel");
    Wait(1);
    EXPECT_EQ(Take(), "failed:krvsnslogin ");
    EXPECT_EQ(helper().mHelperInfo.LOGINTYPE(), eKRVLogin::guest);
}
