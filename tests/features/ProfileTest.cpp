// The profile: name, picture, rankings, settings, language and account.
#include "battle/screen/BattleUIManager.h"
#include "engine/widgets/Toggle.h"
#include "net/WebPacket.h"
#include "platform/local/Behaviour.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/quests/Quests.h"
#include "state/DataUserMgr.h"
#include "tests/support/PlayTest.h"

#include <nlohmann/json.hpp>

// Several tests call Play twice. The second run starts the game anew on what the first has left,
// which shows whether something was really saved.
class Profile : public PlayTest
{
protected:
    static void Open(Player& player, const std::string& page = "Ranking")
    {
        player.Touch("TopMenu/Profile");
        player.Touch("PopupSetting_Update/Tabs/" + page);
    }
    static void Write(Player& player, const std::string& name)
    {
        player.Touch("mBtnNameText");
        // Clears the old name one key at a time. 16 presses are enough for the longest name these
        // tests write; a longer one would leave a rest behind.
        for (int i = 0; i < 16; i++) player.PressKey("Backspace");
        player.Type(name);
        player.Wait(0.1);
        // Passes for any field when the name is empty, so the empty case rests on the message that
        // the test checks afterwards.
        EXPECT_TRUE(player.TextOf("KeyboardBar/Field").starts_with(name));
        player.PressKey("Return");
        player.Wait(0.1);
    }
    // Ends at the choice of the account. The answer comes later, so callers wait for what they
    // expect of it.
    static void LinkAsMaren(Player& player)
    {
        Open(player, "Account");
        player.Touch("Btn_FacebookLogin");
        player.Touch("Maren");
    }
    static bool IsOn(Player& player, const char* toggle) { return player.Find(toggle).Get<Toggle>()->isOn; }
};

TEST_F(Profile, ANameThatWillNotDoIsToldWhyAndTheOldOneStays)
{
    Play({.more = "{'nickname':'Old'}"}, [](Player& player) {
        Open(player);
        player.Touch("nameBtn_");
        // The empty name and the blank one share a message. Nine syllables are too many, while the
        // next test gets through with eight; the last two names contain words that are not
        // allowed.
        for (const auto& [name, message] :
            {std::pair{"", 210192}, {"   ", 210192}, {"가나다라마바사아자", 210172}, {"an admin", 210176}, {"我是官方", 210176}})
        {
            Write(player, name);
            EXPECT_TRUE(player.IsAsked(message)) << name;
            EXPECT_EQ(player.TextOf("mBtnNameText"), "Old");
            player.Wait(2);
        }
        // Confirming with the old name still in place is refused as well, and none of these
        // attempts may use up the free change.
        player.Touch("mBtnDia");
        EXPECT_TRUE(player.IsAsked(210193));
        EXPECT_EQ(player.Account()["name_free"], true);
    });
}

TEST_F(Profile, TheFirstNewNameIsFreeAndTheOthersCostDiamonds)
{
    Play({.dia = 110}, [](Player& player) {
        Open(player);
        EXPECT_EQ(player.TextOf("nameBtn_"), "NEW USER");
        const int price = DataGlobal::Base.change_nickname;
        // The second value counts the paid changes so far, which gives the diamonds expected after
        // each round: 110, then one price less, then two.
        for (const auto& [name, paid] : {std::pair{"Sixteen<b>Letter", 0}, {"가나다라마바사아", 1}, {"荒原之友", 2}})
        {
            player.Touch("nameBtn_");
            Write(player, name);
            player.Touch("mBtnDia");
            // Only a change that costs something asks back, with the price on the button.
            if (paid > 0) player.Touch("PopupNotify/=" + std::to_string(price));
            player.Wait(1);
            // The name with <b> in it has to appear letter by letter, not as markup.
            EXPECT_EQ(player.TextOf("nameBtn_"), name);
            EXPECT_EQ(player.Account()["nickname"], name);
            EXPECT_EQ(DataUserMgr::Instance().Dia(), 110 - paid * price);
        }
        player.Touch("nameBtn_");
        player.Wait(0.5);
        // The button has to be usable exactly when the rest still pays for one more change,
        // whatever the price in the data is.
        EXPECT_EQ(player.IsUsable("mBtnDia"), 110 - 2 * price >= price);
    });
}

TEST_F(Profile, ThePictureOfAnOwnedHeroCanBeChosenAndIsKept)
{
    Play({.lane = {2103005}}, [](Player& player) {
        Open(player);
        player.Touch("profileBtn_");
        player.Wait(0.5);
        ASSERT_EQ(player.Count("PopupProfile/heroSelectBtn_"), 1);
        player.Touch("PopupProfile/heroSelectBtn_");
        player.Touch("Btn_Apply");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PopupProfile"));
    });
    // A second run without any given fields finds the account as the first one left it.
    Play({}, [](Player&) { EXPECT_EQ(DataUserMgr::Instance().DataTime.ProfileIndex, 15); });
}

TEST_F(Profile, ARankingIsTurnedByPagesAndAskedForOnceAMinute)
{
    Play({}, [](Player& player) {
        // Lays an answer ready that the next request for a ranking takes. Until such a request is
        // made it stays there, and the test uses that to notice requests that should not happen.
        const auto answerWith = [&](int rankers) {
            Json data = {{"total_count", "40"}, {"my_ranking", "0"}, {"my_stage", "0"}};
            // The deck has an empty place and an entry that is no number; both must be passed
            // over, which leaves two heroes to be shown.
            for (int i = 0; i < rankers; i++)
                data["ranker"].push_back({{"name", "P" + std::to_string(i)}, {"stage", "90"}, {"deck", "2103005,,x,1000003"}});
            const Json reply = {{"result", "success"}, {"pg", "stage_ranking"}, {"data", data}};
            player.Order(Json{{"pg", "stage_ranking"}, {"reply", reply.dump()}}.dump());
        };
        const auto pagesOf = [&](const std::string& tribe) {
            player.Touch("Tribes/" + tribe);
            player.Wait(0.5);
            return player.TextOf("Arrows/pageText");
        };
        Open(player);
        EXPECT_TRUE(player.WaitFor("mNoRanker"));
        answerWith(12);
        // Twelve rankers at five a page make three pages, the last with two. Its second row is
        // P11, at rank 12 of 40, which is 30 percent.
        EXPECT_EQ(pagesOf("Fish"), "1 / 3");
        for (int presses = 0; presses < 2; presses++) player.Touch("btnArrowRight");
        EXPECT_EQ(
            player.TextOf("Ranker2/Rank") + player.TextOf("Ranker2/Name") + player.TextOf("Ranker2/Share"), "Rank 12P11[30%]");
        EXPECT_FALSE(player.Sees("Ranker3"));
        player.Touch("Ranker2/Deck");
        EXPECT_EQ(player.Count("Ranker2/heroSpriteImg_"), 2);

        // A reply that counts as a success outside but carries an error code inside its data. It
        // has to be treated as a refusal.
        player.Order(
            R"({'pg':'stage_ranking','reply':'{\'pg\':\'stage_ranking\',\'result\':\'success\',\'data\':{\'result\':\'138\'}}'})");
        pagesOf("Nature");
        player.Back(); // from the notice of that
        // Three rankers now wait for the next request. Had any of the three tribes below been
        // asked for again, it would have taken them and shown "1 / 1".
        answerWith(3);
        EXPECT_EQ(pagesOf("Human"), "0 / 0");
        EXPECT_EQ(pagesOf("Nature"), "0 / 0") << "what was refused waits its minute, too";
        EXPECT_EQ(pagesOf("Fish"), "1 / 3");
        player.Wait(60);
        player.Touch("Tabs/Account");
        player.Touch("Tabs/Ranking");
        player.Wait(0.5);
        // After the minute the ranking is fetched again when its page is opened, and now the
        // waiting answer with three rankers is used.
        EXPECT_EQ(player.TextOf("Arrows/pageText"), "1 / 1") << "it was asked for again";
    });
}

TEST_F(Profile, SettingsWorkAtOnceAndOutlastAPowerCut)
{
    // Checked right after the changes and once more in the next run, so both look at exactly the
    // same settings.
    const auto expectThem = [](Player& player) {
        EXPECT_NEAR(AudioManager::Instance().mVolumeBGM, 0.5f, 0.05f);
        EXPECT_EQ(AudioManager::Instance().mVolumeEffect, 0);
        EXPECT_TRUE(IsOn(player, "Delays/Soon") && IsOn(player, "allpush_"));
        EXPECT_TRUE(KRV_Helper::Instance().IsAdvertiseTerm() && KRV_Helper::Instance().IsAdvertiseNightTerm());
    };
    Play({}, [&](Player& player) {
        Open(player, "Settings");
        EXPECT_TRUE(IsOn(player, "Delays/Latest"));
        // A touch on the middle of the slider sets it to a half; the drag to the left takes the
        // other one down to 0.
        player.Touch("BGMSoundSlider_");
        player.Drag("SFXSoundSlider_", Vector2{-400, 0});
        player.Touch("Delays/Soon");
        // allpush_ has to be off first: only then does the tap on daypushApply_ show that it can't
        // be switched on by itself.
        if (IsOn(player, "allpush_")) player.Touch("allpush_");
        player.Tap(player.PlaceOf("daypushApply_"));
        EXPECT_FALSE(IsOn(player, "daypushApply_"));
        player.Touch("allpush_");
        player.Touch("daypushApply_");
        expectThem(player);
        // The shorter delay chosen above lets the screen saver come within this wait. The second
        // run waits just as long after switching power saving off, and there it must not come.
        EXPECT_TRUE(player.WaitFor([] { return BattleUIManager::Instance().IsScreenSaver; }, 32));
    });
    Play({}, [&](Player& player) {
        Open(player, "Settings");
        expectThem(player);
        player.Touch("allpush_");
        // Switching allpush_ off takes the consent for the night with it.
        EXPECT_FALSE(KRV_Helper::Instance().IsAdvertiseNightTerm());
        player.Touch("powerSavingGroup_");
        EXPECT_FALSE(player.WaitFor([] { return BattleUIManager::Instance().IsScreenSaver; }, 32));
    });
}

TEST_F(Profile, ALanguageReachesTheOpenScreensWhenItIsApplied)
{
    Play({}, [](Player& player) {
        Open(player, "Settings");
        // Cancel comes first and must leave the open profile in its old language; the same choice
        // with Apply then changes it without the window being opened again.
        for (const auto& [button, title] : {std::pair{"Btn_Cancel", "Profile"}, {"Btn_Apply", "내 정보"}})
        {
            player.Touch("languageBtn_");
            player.Touch("PopupLanguage/Korean");
            player.Touch(std::string("PopupLanguage/") + button);
            player.Wait(1);
            EXPECT_EQ(player.TextOf("PopupSetting_Update/Ribbon"), title);
        }
        player.Touch("Tabs/Account");
        EXPECT_EQ(player.TextOf("loginCntTxt_"), "접속 1회");
    });
    // A new run has to come up in the chosen language by itself.
    Play({}, [](Player& player) { EXPECT_TRUE(player.Sees("=상점")); });
}

TEST_F(Profile, ALanguageIsKeptThoughAnotherWasLookedAtBeforeTheServerHadHeardOfIt)
{
    Play({}, [](Player& player) {
        Open(player, "Settings");
        player.Touch("languageBtn_");
        player.Touch("PopupLanguage/Korean");
        player.Order("{'pg':'member_changelanguage','status':500}"); // the next attempt comes a second later
        player.Touch("PopupLanguage/Btn_Apply");
        player.Touch("languageBtn_");
        player.Touch("PopupLanguage/Chinese");
        // Long enough for the second attempt to go out while Chinese is selected but not applied.
        // It has to carry Korean, the language that was applied.
        player.Wait(2);
        player.Touch("PopupLanguage/Btn_Cancel");
        EXPECT_EQ(player.Account()["language"], int(SystemLanguage::Korean));
    });
    Play({}, [](Player& player) { EXPECT_TRUE(player.Sees("=상점")); });
}

TEST_F(Profile, OfTwoLanguagesAppliedInARowTheSecondIsKept)
{
    Play({}, [](Player& player) {
        Open(player, "Settings");
        player.Order("{'pg':'member_changelanguage','status':500}"); // the next attempt comes a second later
        // The request for Chinese fails first and is due again a second later, when Korean has
        // already been applied. That late attempt must not overwrite the newer choice.
        for (const char* language : {"Chinese", "Korean"})
        {
            player.Touch("languageBtn_");
            player.Touch(std::string("PopupLanguage/") + language);
            player.Touch("PopupLanguage/Btn_Apply");
        }
        // Outlasts the second attempt; before that the account could look right for the wrong
        // reason.
        player.Wait(2);
        EXPECT_EQ(player.Account()["language"], int(SystemLanguage::Korean));
    });
    Play({}, [](Player& player) { EXPECT_TRUE(player.Sees("=상점")); });
}

TEST_F(Profile, TheStorySkippedLeadsBackToTheSettings)
{
    Play({}, [](Player& player) {
        Open(player, "Settings");
        player.Touch("replayBtn_");
        ASSERT_TRUE(player.WaitFor("Opening"));
        player.Back(); // would close the settings, which lie behind the story
        player.Touch("Story/Skip");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("Opening"));
        // Being able to touch the button shows both that the settings stayed open and that nothing
        // of the story still lies over them.
        EXPECT_TRUE(player.CanTouch("replayBtn_"));
    });
}

TEST_F(Profile, ALinkThatFailsSaysSoAndCanBeTriedAgain)
{
    ExpectError("Login fail");
    Play({}, [](Player& player) {
        LocalPlatform::Plan("LoginByProviderSNS", {.isFailing = true});
        LinkAsMaren(player);
        ASSERT_TRUE(player.WaitFor("PopupNotify"));
        player.Wait(1);
        player.Back();
        EXPECT_TRUE(player.Sees("Btn_FacebookLogin"));
        // The account keeps the one link it had before, so the failed attempt has left nothing
        // behind.
        EXPECT_EQ(player.Account()["links"].size(), 1u);

        player.Touch("Btn_FacebookLogin");
        player.Wait(1);
        // The choice of an account may be skipped on the second attempt, so it is answered only if
        // it appears.
        if (player.Sees("Maren")) player.Touch("Maren");
        EXPECT_TRUE(player.WaitFor([] { return KRV_Helper::Instance().CheckKRVLogins(eKRVLogin::facebook); }));
    });
}

TEST_F(Profile, OnlyALinkedAccountCanBeDeleted)
{
    Play({}, [](Player& player) {
        Open(player, "Account");
        // Taps the place of the button, because at this point it is expected to do nothing.
        player.Tap(player.PlaceOf("membershipOutBtn_"));
        player.Wait(2);
        EXPECT_FALSE(player.Sees("PopupSecession"));
        player.CloseWindows();

        LinkAsMaren(player);
        player.Wait(2);
        // Linking closes the settings, so they have to be opened again to see the account as
        // linked.
        EXPECT_FALSE(player.Sees("PopupSetting_Update"));
        player.CloseWindows();
        Open(player, "Account");
        EXPECT_TRUE(player.Sees("Btn_FacebookLogout"));
        player.Touch("membershipOutBtn_");
        player.Order("{'pg':'member_leave','status':500}"); // the next attempt comes a second later
        player.Touch("PopupSecession/Btn_Confirm");
        // The first attempt has failed and the second is a second away. The request is already
        // under way, so Cancel must not close the window as if nothing had been asked.
        player.Touch("PopupSecession/Btn_Cancel");
        EXPECT_TRUE(player.Sees("PopupSecession")) << "it is too late to stay";
        ASSERT_TRUE(player.WaitFor([&] { return player.IsAsked(210157); }));
        // Dates are compared as text here; any date from the year 2000 on is greater, an empty one
        // is not.
        EXPECT_GT(player.Account()["leave_at"], "2000");
    });
}

TEST_F(Profile, WhoTakesADeletionBackAfterASignInByItselfGetsIntoTheGame)
{
    Play([](Player& player) {
        // Leaves a sign-in behind on the device, so the second run signs in by itself and meets
        // the deletion that way.
        player.SignIn(GivenAccount{});
        player.Order("{'gsn':'1','set':{'leave_at':'2099-01-01 00:00:00'}}"); // asked for, but the answer was lost
    });
    Play([](Player& player) {
        ASSERT_TRUE(player.Reaches("Login"));
        player.Wait(3);
        player.TouchScreen();
        ASSERT_TRUE(player.WaitFor("PopupSecession"));
        // For an account that is to be deleted, the same button takes the deletion back. The game
        // then starts over from the patch screen.
        player.Touch("PopupSecession/Btn_Confirm");
        player.Touch("PopupNotify/Btn_Confirm");
        ASSERT_TRUE(player.Reaches("Patch"));
        ASSERT_TRUE(player.SignIn());
        // Still the first account, not a new one made in its place.
        EXPECT_EQ(WebPacket::Instance().mGSN, "1");
    });
}

TEST_F(Profile, ASignOutHoldsWhenTheConnectionEndsBeforeEverythingIsSaved)
{
    Play({.stage = 30, .lane = {6}}, [](Player& player) {
        LinkAsMaren(player);
        player.Wait(2);
        player.CloseWindows();
        Open(player, "Account");
        // The sign-out saves first, and this refusal ends the connection in the middle of it.
        player.Order("{'pg':'game_saveall','refuse':210}"); // he plays elsewhere by now
        player.Touch("Btn_FacebookLogout");
        player.Touch("=Try again");
        ASSERT_TRUE(player.Reaches("Patch") && player.Reaches("Login"));
        player.Wait(3);
        player.TouchScreen();
        // The sign-out must have been noted all the same. Otherwise the touch on the title would
        // sign the old account in again instead of offering the choice.
        EXPECT_TRUE(player.WaitFor("mBtn_Guest")) << "he is to choose a sign-in";
    });
}

TEST_F(Profile, ALinkedAccountIsLeftAndTakenOverAgainByItsSignIn)
{
    Play([](Player& player) {
        const GivenAccount given{.stage = 30, .dia = 777, .lane = {6}};
        // Prepares the account that is created next, before anybody has signed in to it.
        player.Order("{'gsn':'next','set':" + given.Fields() + "}");
        ASSERT_TRUE(player.SignInAs("Maren"));
        player.Wait(3);
        player.Touch("Story/Skip");
        player.Wait(1);
        player.CloseWindows();
        // Changes something in the running game only, just before leaving, so that the sign-out
        // has to save it.
        DataGlobal::AddQuestDaily(eDaily::giftbox, 1);
        Open(player, "Account");
        player.Touch("Btn_FacebookLogout");
        ASSERT_TRUE(player.Reaches("Patch"));
        // A second account with 1 diamond, so the 777 further down can only come from the first
        // one.
        player.SignIn({.dia = 1});
        player.CloseWindows();
        ASSERT_EQ(WebPacket::Instance().mGSN, "2");

        // This sign-in already belongs to the first account. The game therefore asks which to go
        // on with, and "continue" gives up the second account for the linked one.
        LinkAsMaren(player);
        player.Touch("PopupAccountSelect/continue");
        ASSERT_TRUE(player.TouchTitle() && player.Reaches("Battle"));
        EXPECT_EQ(DataUserMgr::Instance().Dia(), 777);
        EXPECT_EQ(DataGlobal::LstCntQuestDaily.FindKey(eDaily::giftbox)->CurCount, 1) << "he saved before he left";
    });
}
