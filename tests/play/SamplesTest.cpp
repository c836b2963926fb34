// The demo screens of the publisher's platform and the sample scenes of the studio's helper, played against the local services.
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Platform.h"
#include "engine/widgets/Button.h"
#include "platform/local/Behaviour.h"
#include "platform/local/EventLog.h"
#include "platform/local/PushService.h"
#include "platform/publisher/QXPlugController.h"
#include "platform/samples/Sample_KRVHelper.h"
#include "tests/support/PlayTest.h"

#include <nlohmann/json.hpp>

using testing::AllOf;
using testing::Contains;
using testing::EndsWith;
using testing::HasSubstr;

namespace
{
// Opens one demo scene per start and works through its buttons. What came of a touch is then read
// from the log, from the publisher's stored file, or from the local platform's record of events
// and opened addresses.
class Samples : public PlayTest
{
protected:
    // Loads the scene inside the started game and gives it 0.2 seconds to set itself up before the
    // first touch.
    void Visit(const char* scene, const std::function<void(Player&)>& play)
    {
        setup.scene = "";
        Play([&](Player& player) {
            Scenes::Load(scene);
            player.Wait(0.2);
            play(player);
        });
    }

    // All of a panel but those that lead away from it. What the phone or the screen then asks is answered with yes.
    static void PressAll(Player& player, const std::string& panel)
    {
        for (const Button* button : player.Find(panel).GetAllBelow<Button>(false))
        {
            const std::string name = button->Owner()->Name();
            // Touching these would leave the panel, and the buttons still to come in the loop
            // would no longer be there.
            if (name == "BacktoMain" || name.starts_with("change scene")) continue;
            player.Touch(name);
            player.Wait(0.1);
            // A touch may bring up the store, the terms or an input window. Left open, it would
            // lie over the buttons that follow.
            for (const char* yes : {"PlatformStore/Buy", "PlatformTerms/Agree", "input_ok"})
                if (player.Sees(yes)) player.Touch(yes);
            player.Wait(0.1);
        }
    }

    // Counts lines, not occurrences: a line that holds the part twice counts once.
    static long Logged(const std::string& part)
    {
        return std::ranges::count_if(Ground::Log(), [&](const std::string& line) { return line.find(part) != line.npos; });
    }
    // Reads the stored file anew at each call, so it shows what would still be unfinished after a
    // restart, not what the game holds in memory.
    static Json Unfinished()
    {
        return ReadJson(ReadWholeFile(LocalPlatform::PathOf("publisher.json")).value_or(""))["unfinished"];
    }
    // Without a callback nobody finishes the purchase on the spot. It stays among the unfinished
    // ones until something that listens for retries takes it up.
    static void BuyUnheard(Player& player) // nobody waits for the answer
    {
        QXPlugController::Instance().Purchase("brindlemoor.101", std::nullopt);
        player.Touch("PlatformStore/Buy");
        player.Wait(0.1);
    }
    // Signing in waits for both consents; the 1.5 seconds leave time for it to complete.
    static void Agree(Player& player)
    {
        player.Touch("TG_agree1");
        player.Touch("TG_agree2");
        player.Wait(1.5);
    }
};
}

TEST_F(Samples, TheDemoMenusCallThePlatformAndLeadToEachOther)
{
    Visit("QXSampleScene", [](Player& player) {
        PressAll(player, "Screen");
        EXPECT_EQ(Logged("request purchase fail: "), 1) << "no store has that product";
        EXPECT_THAT(Platform::OpenedAddresses(), Contains(EndsWith("support.html")));

        player.Touch("change scene to another scene");
        player.Wait(0.1);
        PressAll(player, "Screen");
        EXPECT_EQ(Logged("CheckPublisherPolicy suc: "), 1);
        // The touches before this may have changed the setting, so the check is that one touch
        // turns it over, not that it has a certain value.
        const bool wasAdvertising = QXPlugController::Instance().IsAdvertiseTerm();
        player.Touch("setAdvertisePolicy");
        EXPECT_NE(QXPlugController::Instance().IsAdvertiseTerm(), wasAdvertising);

        // A retry event with nothing in it: it reaches the menu, but there is no purchase to
        // finish. Together with the purchase that follows, it makes the two OnRetryPurchase2 lines
        // counted below.
        QXPlugController::Instance().OnEvent("main|onRetryPurchase|{}");
        EXPECT_EQ(Logged("QX::FinishPurchase"), 0);
        BuyUnheard(player);
        EXPECT_EQ(Logged("OnRetryPurchase2"), 2);
        EXPECT_EQ(Unfinished().size(), 0u);
        // The line end belongs to the search: without it the OnRetryPurchase2 lines of the second
        // menu would be counted too.
        EXPECT_EQ(Logged("OnRetryPurchase\n"), 0) << "the first menu has stopped listening";

        player.Touch("change scene to main scene");
        EXPECT_TRUE(player.WaitFor("init"));
    });
}

TEST_F(Samples, EveryButtonOfTheDemoPanelsReachesThePlatform)
{
    ExpectError("publishes no notifications");
    Visit("QXExampleScene", [](Player& player) {
        player.Touch("Purchase");
        player.Touch("Purchase1");
        player.Touch("PlatformStore/Buy");
        player.Wait(0.1);
        EXPECT_THAT(player.TextOf("LogResult"), AllOf(HasSubstr("Purchase Success"), HasSubstr("store_product_id")));
        // The purchase touched above finishes itself. Starting from 0, the 5 counted after the
        // loop all come from the panels' buttons.
        EXPECT_EQ(Unfinished().size(), 0u);

        for (const auto& [button, panel] :
            {std::pair{"Membership", "MemberShipPanel"}, {"Purchase", "PurchasePanel"}, {"ETC", "ETCPanel"}})
        {
            // Goes back first, because a panel is still open from the purchase above or from the
            // round before.
            player.Touch("BacktoMain");
            player.Touch(button);
            PressAll(player, panel);
        }
        EXPECT_EQ(Unfinished().size(), 5u) << "the other buttons buy and don't finish";
        for (const char* answer :
            {"LoginByGamePlayIDGuest succ", "LoginByProviderSNS succ", "-checkOldMember Fail", "price Localization success",
                "GEO IP Request succ", "QX::IsPushAllow : False", "Request fail:", "Only Windows works"})
            EXPECT_GT(Logged(answer), 0) << answer;

        PushService::OnTokenReceived.Raise("a token");
        // The log may say that a token came but must not contain it. The search is for the value
        // itself, which the wording of the message doesn't match.
        EXPECT_EQ(Logged("Received Registration Token: "), 1);
        EXPECT_EQ(Logged("a token"), 0);
        player.Touch("BacktoMain");
        player.Touch("Open");
        player.Touch("Exit");
        EXPECT_FALSE(player.Sees("MessageWindow"));
    });
}

TEST_F(Samples, TheHelperSignsInAfterTheConsentThenBuysAndWritesToSupport)
{
    Visit("Sample_KRVHelper", [](Player& player) {
        // Two seconds without consent must not sign anybody in, so the guest's ID is still empty.
        player.Wait(2);
        EXPECT_EQ(KRV_Helper::Instance().QX_GuestID, "");
        Agree(player);
        ASSERT_NE(KRV_Helper::Instance().QX_GuestID, "");

        player.Touch("BuyItem");
        player.Touch("PlatformStore/Buy");
        player.Wait(0.1);
        BuyUnheard(player);
        // The purchase by button was finished by the helper, so the one left over is the unheard
        // one, which the retry then finishes.
        EXPECT_EQ(Unfinished().size(), 1u);
        player.Touch("RetryPurchases");
        player.Wait(0.1);
        EXPECT_EQ(Unfinished().size(), 0u);

        player.Touch("SendCS_Mail");
        const std::string letter = Platform::OpenedAddresses().back();
        // The letter is percent-encoded: %5B is an opening bracket, %3A%20 a colon and a space,
        // %0A a line end. The text therefore ends with "-QX_GID: ", the guest's ID and a line end.
        EXPECT_THAT(letter, testing::StartsWith("mailto:support@brindlemoor.example?subject=%5B"));
        EXPECT_THAT(letter, EndsWith("-QX_GID%3A%20" + KRV_Helper::Instance().QX_GuestID + "%0A"));
    });
}

TEST_F(Samples, OtherGamesAreShownWithPicturesThatAreFetchedOnce)
{
    Visit("Sample_KRVHelper", [](Player& player) {
        Agree(player);
        player.Touch("ShowMoreGame");
        EXPECT_EQ(player.Find("img_MoreGame").Size(), (Vector2{600, 800}));
        player.Touch("img_MoreGame");
        EXPECT_THAT(Platform::OpenedAddresses(), Contains(HasSubstr("/pages/games/")));
        player.Touch("btn_close");
        EXPECT_FALSE(KRV_Helper::Instance().isShowMoreGame());
    });

    // The server has lost the pictures, and one of them has a new date.
    const auto pages = sandbox.Folder() / "server/pages";
    // With the link gone, the list below is written into a new folder of the sandbox. Through the
    // link it would land in the shared content.
    std::filesystem::remove(pages); // only a link to the real ones
    ReplaceFile(pages / "games/list.json",
        R"({"content_list": [{"app_id": 10053, "material_link": "sails.svg", "update_date": "2024-05-01 10:00:00"},
                             {"app_id": 10054, "material_link": "owls.svg", "update_date": "2025-01-01 10:00:00"}]})");
    Visit("Sample_KRVHelper", [](Player& player) {
        player.Wait(1);
        EXPECT_TRUE(KRV_Helper::Instance().isLoadedMoreGame());
        // Neither picture is on the server any more. sails.svg raises no error because its kept
        // copy is used; owls.svg is asked for again on account of its new date, and that fails.
        // The list counts as loaded all the same.
        EXPECT_EQ(Logged("Net Img Load Err : sails.svg"), 0);
        EXPECT_EQ(Logged("Net Img Load Err : owls.svg"), 1);
    });
}

TEST_F(Samples, TheListOfOtherGamesIsAskedForElevenTimesAndHoldsUpTheQueueMeanwhile)
{
    Visit("Sample_KRVHelper_FA", [](Player& player) {
        KRV_Helper& helper = KRV_Helper::Instance();
        const std::string server = Settings::Get("version_url");
        Settings::Set("more_games_test_url", server + "/nothing");
        Json answer;
        const auto keep = [&](bool, const Json& reply) { answer = reply; };
        // The request for the list goes first and leads to nothing, so the test's own request has
        // to queue behind it.
        helper.Init_MoreGame(680);
        helper.NetRequestUrl(Settings::Get("more_games_url"), {}, keep);
        player.Wait(60);
        EXPECT_EQ(Logged("NetRequestUrl Err"), 11);
        // Still null after the 60 seconds: the callback of the request behind the list has brought
        // no answer.
        EXPECT_TRUE(answer.is_null());

        // This request leaves out the scheme. Its answer shows that the helper copes with that and
        // that the queue moves again.
        helper.NetRequestUrl(Settings::Get("more_games_url").substr(std::strlen("http://")), {}, keep);
        player.Wait(0.1);
        EXPECT_TRUE(answer.contains("content_list")) << "the queue was emptied";
    });
}

TEST_F(Samples, AllThreeKindsOfAdvertsAreShown)
{
    Visit("Sample_KRVHelper_AdMob", [](Player& player) {
        KRV_Helper::Instance().Add_InterAdMobMediationExtra({"sound", "off"});
        player.Touch("ShowBannerAds");
        EXPECT_FALSE(player.Sees("PlatformBanner")) << "it has not loaded yet";
        player.Wait(2.5);
        using Values = std::map<std::string, std::string>;
        // Compares the whole map, so an extra value that is missing or too many fails as well.
        EXPECT_EQ(
            LocalPlatform::Reported().at(0).values, (Values{{"npa", "1"}, {"sound", "off"}, {"테스트 기기", "test device"}}));
        for (const char* button : {"ShowRewardAds", "ShowInterstitialAds"})
        {
            player.Touch(button);
            EXPECT_TRUE(player.WaitFor("PlatformAdvert")) << button;
            // One side is a std::string so that the characters are compared and not two pointers.
            EXPECT_EQ(player.Sees("Waiting"), button == std::string("ShowRewardAds")) << "only one of them promises a reward";
            player.Back();
        }
        player.Touch("ShowBannerAds");
        EXPECT_TRUE(player.Sees("PlatformBanner"));
    });
}

TEST_F(Samples, AnAdvertThatHasNotLoadedIsNotShownAndANewBannerTakesThePlaceOfTheOld)
{
    Visit("Sample_KRVHelper_AdMob", [](Player& player) {
        player.Wait(2.5);
        player.Touch("ShowBannerAds");
        KRV_Helper& helper = KRV_Helper::Instance();
        // The next two loads fail, which are those of the interstitial and the banner started
        // below. It has to be planned before them.
        LocalPlatform::Plan("loadAdvert", {.isFailing = true}, 2);
        helper.Init_AdMobInterstitialAds("a", "b");
        helper.Init_AdMobBannerAds("a", "b", {600, 100}, {});
        player.Wait(0.1);
        helper.ShowInterAds();
        // The banner that had loaded and was shown is replaced by one that failed, so making
        // banners visible brings up nothing, not even the old one.
        helper.SetVisibleBannerAds(true);
        player.Wait(0.1);
        EXPECT_FALSE(player.Sees("PlatformAdvert"));
        EXPECT_FALSE(player.Sees("PlatformBanner"));
    });
}

TEST_F(Samples, StatisticsKeepTheKindOfTheirValuesAndTheLogIsOnTheScreen)
{
    Visit("Sample_KRVHelper_FA", [](Player& player) {
        const ReportedEvent& last = LocalPlatform::Reported().back();
        // The purchase would have been reported after this event. That level_up is still the last
        // one shows that it was left out.
        EXPECT_EQ(last.name, "level_up") << "the purchase has no price";
        // A number has to arrive as a number and not turned into text.
        EXPECT_EQ(last.kinds.at("level"), "long");
        EXPECT_THAT(player.TextOf("Log"), HasSubstr("level_up"));
    });
}

TEST_F(Samples, TheGamesServiceTellsWhoPlays)
{
    Visit("Sample_KRVHelper_GPGS", [](Player& player) {
        player.Touch("Maren");
        // The nickname comes some time after the name has been touched; pressing the other buttons
        // waits until somebody is signed in.
        player.Wait(3);
        EXPECT_EQ(Engine::FindComponent<Sample_KRVHelper_GPGS>()->nickname, "maren");
        PressAll(player, "Buttons");
    });
}
