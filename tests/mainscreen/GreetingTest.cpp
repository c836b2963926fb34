// The popups that greet the player: on templates that are nothing but their names, and played.
#include "tests/support/GameTest.h"
#include "tests/support/PlayTest.h"

#include "base/storage/Settings.h"
#include "engine/objects/Canvas.h"
#include "features/tutorial/TutorialManager.h"
#include "rules/DataGlobal.h"
#include "startup/tables/JsonConfigMgr.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

namespace
{
// Decides by the player's state which greeting appears. The two popup templates hold nothing but
// their behaviour, so the tests depend on no real layout.
class Greeting : public GameTest
{
protected:
    // CloseWhatIsShown joins the names in this order, and the expected texts rely on it.
    static constexpr const char* Popups[] = {"PopupFirstReward", "PopupStartPack"};

    Greeting()
    {
        // The templates must be written before OpenFolder.
        for (const std::string name : Popups) Write("Prefabs/2_UI/Popup/" + name + ".xml", R"(<Popup is="PopupBehaviour"/>)");
        OpenFolder();
        (new SceneObject("Canvas"))->Add<Canvas>();
        TutorialManager::Instance();
        // The starting state is a player to whom the pack is due: far enough in the tutorial, the
        // first gift taken, and a day left of the offer. The tests change one of these to silence
        // it.
        user.TutorialID = 28;
        user.FirstJoinGift = true;
        DataGlobal::StartPackEndTime = Clock::UtcNow().AddDays(1);
    }

    // Gives the names of the popups on screen, run together, and then goes back once. Nothing
    // shown gives an empty text, and two at a time would give both names and fail the comparison.
    // The pauses let popups come and go.
    static std::string CloseWhatIsShown()
    {
        Pass(0.3);
        std::string shown;
        for (const char* name : Popups)
            if (GUtil::IsActive(GUtil::TryAllGlobalFindByName(name))) shown += name;
        PopupManager::Instance().PopupBackButton();
        Pass(0.3);
        return shown;
    }
    // Asks for the greetings directly, without the rest that starting the TabManager does.
    static std::string Greet()
    {
        TabManager::Instance().ShowStartGamePopups(false, false);
        return CloseWhatIsShown();
    }

    DataUserMgr& user = DataUserMgr::Instance();
};
}

// The gift is still untaken at the second start, yet it is not shown again. The pack must not come
// along with the gift, and once the gift is taken it too appears a single time.
TEST_F(Greeting, TheOfferComesOnceAndAfterTheFirstGift)
{
    user.FirstJoinGift = false;
    TabManager::Instance().StartTabManager();
    EXPECT_EQ(CloseWhatIsShown(), "PopupFirstReward");
    TabManager::Instance().StartTabManager(); // the next stage
    EXPECT_EQ(CloseWhatIsShown(), "");

    user.FirstJoinGift = true;
    EXPECT_EQ(Greet(), "PopupStartPack");
    EXPECT_EQ(Greet(), "");
}

// There is one reason for silence at a time: first the tutorial at 20, although the gift is due,
// then a pack already bought, then an offer that ended a second ago.
TEST_F(Greeting, NothingIsOfferedToABeginnerNorWhatIsBoughtOrOver)
{
    user.TutorialID = 20;
    user.FirstJoinGift = false;
    EXPECT_EQ(Greet(), "");

    user.TutorialID = 21;
    user.FirstJoinGift = DataGlobal::mIsShopStartPack = true;
    EXPECT_EQ(Greet(), "");

    DataGlobal::mIsShopStartPack = false;
    DataGlobal::StartPackEndTime = Clock::UtcNow().AddSeconds(-1);
    EXPECT_EQ(Greet(), "");
}

using PlayedGreeting = PlayTest;

// Far in the east, where the clock on the wall is already past the offer's end.
TEST_F(PlayedGreeting, AllThatHasGatheredComesOneAtATimeAndInItsOrder)
{
    // The first session leaves an account that has played for a while. The second goes on with it
    // a day later, which is what makes the offline and attendance rewards due.
    Play({.stage = 25, .lane = {2103005}}, [](Player& player) { player.Wait(11); });
    Play([](Player& player) {
        // In this notation the sign is reversed, so -12 means twelve hours ahead of UTC. The offer
        // ends in one hour, and a comparison with local time would take it for eleven hours over
        // and drop the last popup. The C library takes the new zone over with tzset.
        setenv("TZ", "EAST-12", 1);
        tzset();
        player.MoveClock(24 * 3600);
        player.Order("{'gsn':'1','set':{'first_join':false,'monthly_until':'2099-01-01 00:00:00'}}");
        ASSERT_TRUE(player.SignIn());
        auto& config = *JsonConfigMgr::Instance().mZorna_Config;
        config.notice_image_url = config.notice_link = Settings::Get("config_url");
        DataGlobal::StartPackEndTime = Clock::UtcNow().AddSeconds(3600);

        // PopupRewards appears three times, after each claim that pays something, and has to be
        // closed before the next greeting may come.
        for (const std::string button : {"PopupOfflineReword/Btn_Claim", "PopupRewards/Btn_Ok",
                 "PopupAttendanceRewards/attenButton_", "PopupRewards/Btn_Ok", "PopupFirstReward/mOKButton",
                 "PopupRewards/Btn_Ok", "PopupNotification/Btn_Close", "PopupDailyPackage/Btn_Ok", "PopupStartPack/Btn_Close"})
        {
            ASSERT_TRUE(player.WaitFor(button)) << button << " is due, but there is: " << player.TextOf("PopupManager");
            player.Wait(1);
            // Counts both kinds of closing button over the whole stack. Two popups at once would
            // give 2, even if the right one lay on top.
            EXPECT_EQ(player.Count("PopupManager/Btn_Close") + player.Count("mOKButton"), 1) << button;
            player.Touch(button);
            player.Wait(0.5);
        }
        player.Wait(15);
        EXPECT_FALSE(PopupManager::Instance().IsShowStackPopup());
    });
}
