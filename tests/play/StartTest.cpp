// From the first picture to the main scene, and what may come between.
#include "base/storage/Files.h"
#include "engine/Engine.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Network.h"
#include "engine/system/Platform.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "net/WebPacket.h"
#include "platform/local/Behaviour.h"
#include "startup/loading/Canvas_SceneLoader.h"
#include "startup/loading/SceneLoader.h"
#include "startup/tables/JsonConfigMgr.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"

#include <gmock/gmock.h>

using Start = PlayTest;

// The second Play starts from what the first one left behind. There the touch on the title is
// enough to reach Battle, and the number is still 1, so the guest was found again and no second
// one made.
TEST_F(Start, ANewPlayerBecomesAGuestWhomTheGameKnowsTheNextTime)
{
    Play([](Player& player) {
        ASSERT_TRUE(player.SignIn());
        EXPECT_EQ(WebPacket::Instance().mGSN, "1");
        // SignIn returns while the loading screen still covers the scene, so its absence can be
        // checked only after a while.
        player.Wait(2);
        EXPECT_FALSE(player.Sees("_Temp_SceneLoader/mImgBg")) << "the loading screen is gone";
    });
    Play([](Player& player) {
        ASSERT_TRUE(player.TouchTitle());
        EXPECT_EQ(Scenes::ActiveName(), "Battle") << "nobody asks him again who he is";
        EXPECT_EQ(WebPacket::Instance().mGSN, "1");
    });
}

// The terms must hold the player back without ending the game, and a yes must outlast the run.
TEST_F(Start, WithoutTheTermsNobodyGetsInAndATouchAsksForThemAgain)
{
    Play([](Player& player) {
        // With this off the helper does not agree by itself, and the terms stay for the test to
        // answer.
        player.isAgreeing = false;
        ASSERT_TRUE(player.WaitFor("PlatformTerms"));
        player.Touch("Later");
        // The two seconds also show that the terms do not come back by themselves. Only the touch
        // further down brings them.
        player.Wait(2);
        EXPECT_FALSE(player.Sees("PlatformTerms"));
        EXPECT_EQ(Scenes::ActiveName(), "Patch");
        player.TouchScreen();
        ASSERT_TRUE(player.Sees("PlatformTerms"));
        player.Touch("Day"); // while he reads them, touches ask for nothing more
        player.Touch("Agree");
        ASSERT_TRUE(player.TouchTitle());
        EXPECT_FALSE(player.Sees("PlatformTerms"));
    });
    Play([](Player& player) {
        // Off again, so that terms shown a second time would stay unanswered and TouchTitle would
        // fail.
        player.isAgreeing = false;
        EXPECT_TRUE(player.TouchTitle()) << "nobody is asked twice";
    });
}

// An early touch must be dropped, not kept for later, and a touch that belongs to a popup must not
// count for the title behind it. Only the last touch meets a title that stands free, and within a
// second it brings the buttons.
TEST_F(Start, TheTouchCountsWhenTheTitleStandsAndOnlyOnce)
{
    Play([](Player& player) {
        ASSERT_TRUE(player.Reaches("Login"));
        player.Wait(0.5);
        player.TouchScreen();
        // Long enough for the title to arrive. Had the touch at half a second been stored, the
        // buttons would be there by now.
        player.Wait(3);
        EXPECT_FALSE(player.Sees("mBtn_Guest")) << "the title was still arriving";
        player.Back();
        // This touch answers the question that the back key opened. The check after it shows that
        // it did not reach the title as well.
        player.Touch("PopupNotify/Btn_Cancel");
        player.Wait(2);
        EXPECT_FALSE(player.Sees("mBtn_Guest")) << "he stays, and has not touched the title yet";
        player.TouchScreen();
        player.Wait(1);
        EXPECT_TRUE(player.Sees("mBtn_Guest"));
    });
}

TEST_F(Start, WhatKeepsTheGameFromStartingIsSaidAndThenItEnds)
{
    // Each row gets its own Play, but the sandbox keeps what earlier rows configured, so their
    // order matters. The old version turns the maintenance off again, and the broken table puts
    // the version back to 1.0.0. The configuration file is first cut to 20 bytes and removed only
    // in the row after that.
    struct
    {
        const char* what;
        int text;
        std::function<void()> arrange;
        // Rows are filled in by position, so one that gives the pages must repeat this default, as
        // the old version does.
        const char* button = "Btn_Confirm";
        size_t pages = 0; // that are opened
    } const cases[] = {
        {"no network", 700072, [] { Network::SetReachable(false); }},
        {"maintenance", 700076, [this] { sandbox.Configure("inspect", "true"); }, "Btn_AppRetry"},
        {"an old version", 700079, [this] { sandbox.Configure("inspect", "false"), sandbox.Configure("version", "2.0.0"); },
            "Btn_Confirm", 1},
        {"a broken row in a table that is needed late", 700081,
            [this] {
                sandbox.Configure("version", "1.0.0");
                sandbox.Configure("tabledata", "{}"); // so that the plain copy is read
                // The text is well-formed JSON with one row in it. What fails is a value inside
                // the row, not the reading of the file.
                ReplaceFile(sandbox.Folder() / "user/special_upgrade.bytes", R"([{"grade":"epic","upgrade_stone":"many"}])");
                ExpectError("special_upgrade");
            }},
        {"an unreadable configuration", 700081,
            [this] { std::filesystem::resize_file(sandbox.Folder() / "server/config/LIVE/AOS/zorna_config.json", 20); }},
        {"no configuration", 700081,
            [this] { std::filesystem::remove(sandbox.Folder() / "server/config/LIVE/AOS/zorna_config.json"); }},
    };
    for (const auto& each : cases)
        Play([&](Player& player) {
            // Arranged inside the Play, before the game has come to its question, and not while
            // the table of cases is built.
            each.arrange();
            ASSERT_TRUE(player.IsAsked(each.text)) << each.what;
            EXPECT_EQ(Scenes::ActiveName(), "Patch");
            player.Wait(1);
            player.Touch(each.button);
            EXPECT_TRUE(player.WaitFor(Engine::IsQuitting)) << each.what;
            // Rows after the old version expect 0 again although that one opened a page, so the
            // count must begin anew with each Play.
            EXPECT_EQ(Platform::OpenedAddresses().size(), each.pages) << each.what;
        });
}

// With a broken string table the game's own popup has no texts to show, so the message has to come
// as an alert of the platform, with words that do not depend on the table.
TEST_F(Start, WithoutTheGamesTextsThePhoneSaysWhyItEnds)
{
    sandbox.Configure("tabledata", "{}");
    ReplaceFile(sandbox.Folder() / "user/string_table.bytes", R"([{"id":"many"}])");
    ExpectError("string_table");
    Play([](Player& player) {
        ASSERT_TRUE(player.WaitFor("PlatformAlert"));
        // The parts of the alert are joined by bars: title, message and button.
        EXPECT_EQ(player.TextOf("PlatformAlert"), "Brindlemoor|The game data could not be read.|OK");
        player.Touch("=OK");
        EXPECT_TRUE(player.WaitFor(Engine::IsQuitting));
    });
}

// The answer to the sign-in takes 1.5 seconds, and all three taps fall before it. The second tap
// comes at once and the third after 1.2 seconds on the other button, so both a repeat and a change
// of mind are tried while the first request is under way.
TEST_F(Start, TwoTouchesOnASignInAreOne)
{
    Play([](Player& player) {
        ASSERT_TRUE(player.TouchTitle());
        player.Order("{'pg':'member_brasklogin','delay':1500}");
        // While this is off, time passes without the server's answer. Otherwise the wait below
        // could not fall between the request and its answer.
        Engine::SetWaitingForAnswers(false);
        // The places are taken beforehand, so that the taps go to the same spots whatever has
        // become of the buttons.
        const Vector2 guest = player.PlaceOf("mBtn_Guest"), social = player.PlaceOf("mBtn_Social");
        player.Tap(guest);
        player.Tap(guest);
        player.Wait(1.2); // the buttons' own lock is over; the server has not answered yet
        player.Tap(social);
        EXPECT_FALSE(player.Sees("PlatformSignIn"));
        Engine::SetWaitingForAnswers(true);
        ASSERT_TRUE(player.Reaches("Battle"));
        // A second account would have received the next number.
        EXPECT_EQ(WebPacket::Instance().mGSN, "1");
    });
}

// The first Play leaves a player whom the second would sign in by itself as soon as the title is
// touched. That sign-in fails, and the guest button must then lead back to the same player 1 and
// not to a new one.
TEST_F(Start, ASignInThatBeganByItselfAndFailedOffersTheButtons)
{
    Play([](Player& player) { ASSERT_TRUE(player.SignIn()); });
    ExpectError("Login fail");
    Play([](Player& player) {
        // Planned before the title is touched, since that touch begins the sign-in.
        LocalPlatform::Plan("LoginByProviderSNS", {.isFailing = true});
        ASSERT_TRUE(player.TouchTitle());
        ASSERT_TRUE(player.IsAsked(700115));
        EXPECT_THAT(player.TextOf("PopupNotify"), testing::HasSubstr("LOGIC_FAIL"));
        player.Touch("Btn_Confirm");
        player.Touch("mBtn_Guest");
        ASSERT_TRUE(player.Reaches("Battle"));
        EXPECT_EQ(WebPacket::Instance().mGSN, "1");
    });
}

TEST_F(Start, TheLoadingScreenShowsAnErrorForASecond)
{
    Play([](Player& player) {
        ASSERT_TRUE(player.SignIn());
        auto* screen = Engine::FindComponent<Canvas_SceneLoader>();
        ASSERT_TRUE(screen);
        // The error is handed straight to the screen, without a failing request. This has to
        // follow SignIn directly, while the screen is still there to be found.
        screen->OnWebCallError("game_start", "webfail", "No way through");
        EXPECT_EQ(player.TextOf("mPopupMessageTouch"), "No way through");
        player.Wait(1.1);
        EXPECT_FALSE(screen->mPopupMessageTouch->Owner()->IsActive());
    });
}

// Three things are tried on one loader: a change asked for while another is covering the scene,
// the end of that first change, and a change whose animations do not exist. None of them may leave
// the loader busy.
TEST_F(Start, AnAnimatedChangeOfSceneEndsAlsoWithoutItsAnimations)
{
    Play([](Player& player) {
        ASSERT_TRUE(player.Reaches("Login"));
        SceneLoader& loader = SceneLoader::Instance();
        loader.LoadScene("QXSampleScene", "cover", "uncover");
        player.Wait(0.3);
        EXPECT_EQ(Scenes::ActiveName(), "Login") << "it is being covered";
        EXPECT_TRUE(player.Sees("_Temp_SceneLoader/mAnimator"));
        int done = 0;
        const auto count = [&done] { done++; };
        // All three callbacks raise the same counter, so 3 means that none was dropped, though
        // this change finds another under way.
        loader.ChangeScene(0, "cover", "uncover", count, count, count);
        loader.ClearChangeScene();
        EXPECT_EQ(done, 3) << "at once, since the cover is taken";
        // The change that came first still arrives, undisturbed by the calls in between.
        ASSERT_TRUE(player.Reaches("QXSampleScene"));
        player.Wait(1);
        EXPECT_FALSE(player.Sees("_Temp_SceneLoader/mAnimator"));
        // No animations have these names, so the loader cannot count on their end to go on.
        loader.LoadScene("QXSampleAnotherScene", "there is", "none");
        ASSERT_TRUE(player.Reaches("QXSampleAnotherScene"));
        player.Wait(0.1);
        EXPECT_TRUE(loader.LoadScene("QXSampleScene", false, false)) << "the way is free";
    });
}

TEST_F(Start, TheLocalServerTellsItsVersions)
{
    Play([](Player& player) {
        ASSERT_TRUE(player.Reaches("Login"));
        std::string heard;
        const auto note = [&](const std::string& text) { heard = text; };
        // The success and both other callbacks write into the same string. A failure would
        // therefore leave its own text there, and the comparison would show it.
        JsonConfigMgr::Instance().SendVersion([&](const recv_version& told) { note(told.appversion); }, note, note);
        player.Wait(0.1);
        EXPECT_EQ(heard, GUtil::Version());
    });
}

TEST_F(Start, TheBackKeyClosesNothingBehindTheLoadingScreen)
{
    Play([](Player& player) {
        player.Order("{'gsn':'next','set':{'first_join':true}}");
        // Marks the story as seen, so that it does not stand before the popup this test is about.
        RegistUtil::Write_Bool(PrefDefine::OPENINGSHOW, true);
        ASSERT_TRUE(player.SignIn());
        // At 0.2 seconds the loading screen still covers everything, and the back key falls into
        // that time. Two seconds later the screen is gone and the popup must still be there. The
        // second press then closes it, which shows that the key does work on it.
        player.Wait(0.2);
        ASSERT_TRUE(player.Sees("_Temp_SceneLoader/mImgBg"));
        player.Back();
        player.Wait(2);
        EXPECT_TRUE(player.Sees("PopupStartPack")) << "it greets him when he can see it";
        player.Back();
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PopupStartPack"));
    });
}

TEST_F(Start, AServerThatDiesWhileThePlayerIsLoadedCostsARestartOfTheGameOnly)
{
    Play([](Player& player) {
        ASSERT_TRUE(player.TouchTitle());
        // Given while the server still runs, since it could not take the order once stopped.
        player.Order("{'pg':'game_start','status':0}");
        player.Touch("mBtn_Guest");
        player.StopServer();
        ASSERT_TRUE(player.IsAsked(700047));
        player.StartServer();
        player.Wait(1);
        // The same button ends the game under maintenance. Here it leads back to Patch, and the
        // sign-in after it succeeds within the same Play.
        player.Touch("Btn_AppRetry");
        ASSERT_TRUE(player.Reaches("Patch"));
        EXPECT_TRUE(player.SignIn());
    });
}

TEST_F(Start, ABlockedPlayerIsToldSoAndMaySignInAsSomebodyElse)
{
    Play([](Player& player) { ASSERT_TRUE(player.SignIn()); });
    Play([](Player& player) {
        player.Order("{'gsn':'1','set':{'block':{'block_type':'1','period_type':'0'}}}");
        ASSERT_TRUE(player.Reaches("Login"));
        player.Wait(3);
        // A plain touch after three seconds, when the title has arrived, because a popup is to
        // follow here and not the usual way in.
        player.TouchScreen();
        ASSERT_TRUE(player.IsAsked(210178));
        player.Wait(1);
        player.Touch("Btn_Confirm");
        ASSERT_TRUE(player.Reaches("Patch"));
        ASSERT_TRUE(player.SignInAs("Maren"));
        EXPECT_EQ(WebPacket::Instance().mGSN, "2");
    });
}

// The gold changes after a save has been sent and before it is answered, so that save cannot
// contain it. Quitting must wait for the answer and save once more, and the last Play finds the
// 777.
TEST_F(Start, WhatHappensWhileTheGameSavesIsSavedBeforeItEnds)
{
    Play([](Player& player) { ASSERT_TRUE(player.SignIn()); });
    Play([](Player& player) {
        player.Order("{'gsn':'1','set':{'best':[5,0,0,0]}}");
        ASSERT_TRUE(player.SignIn());
        const auto chick =
            std::make_shared<CardCreateInformation>(); // as the board sends one into the lane: before that nothing is saved
        chick->MakeFirst(1'000'001, int64_t{1});
        UnitBaseData::Instance().AddMDeck(chick, eManagerType::none);
        player.Wait(3); // until the loading screen has gone
        player.Order("{'pg':'game_saveall','delay':300}");
        Engine::SetWaitingForAnswers(false);
        WebPacket::Instance().Send_game_saveall();
        // The answer takes 0.3 seconds, so at 0.1 the save is still under way.
        player.Wait(0.1);
        DataUserMgr::Instance().Gold() = 777;
        Engine::Quit();
        EXPECT_FALSE(Engine::IsQuitting());
        // From here answers are waited for again, so that the saves can finish and the game can
        // end.
        Engine::SetWaitingForAnswers(true);
        EXPECT_TRUE(player.WaitFor(Engine::IsQuitting, 2)) << "it need not run into its limit";
    });
    Play([](Player& player) {
        ASSERT_TRUE(player.SignIn());
        EXPECT_EQ(DataUserMgr::Instance().Gold(), 777);
    });
}

TEST_F(Start, TheStoryCanBeSkippedAndTheBackKeyClosesWhatIsOpenThenLeaves)
{
    Play([](Player& player) {
        player.Order("{'gsn':'next','set':{'first_join':true}}"); // the gift would keep the key for itself
        ASSERT_TRUE(player.SignIn());
        player.Wait(3);
        ASSERT_TRUE(player.Sees("Opening"));
        player.Touch("Story/Skip");
        EXPECT_FALSE(player.Sees("Opening"));
        player.CloseWindows(); // offers that have greeted him behind the story
        // The key opens the question, closes it and opens it again. The odd number of presses
        // leaves it open for the button below.
        for (const bool isOpen : {true, false, true})
        {
            player.Back();
            player.Wait(1);
            ASSERT_EQ(player.Sees("PopupNotify"), isOpen);
        }
        player.Touch("Btn_Confirm");
        EXPECT_TRUE(player.WaitFor(Engine::IsQuitting));
    });
}
