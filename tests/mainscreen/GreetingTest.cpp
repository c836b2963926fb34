// The popups that greet the player, on templates that are nothing but their names.
#include "tests/support/GameTest.h"

#include "engine/objects/Canvas.h"
#include "features/tutorial/TutorialManager.h"
#include "state/DataUserMgr.h"
#include "state/rules/DataGlobal.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

namespace
{
class Greeting : public GameTest
{
protected:
    static constexpr const char* Popups[] = {"PopupFirstReward", "PopupStartPack"};

    Greeting()
    {
        for (const std::string name : Popups) Write("Prefabs/2_UI/Popup/" + name + ".xml", R"(<Popup is="PopupBehaviour"/>)");
        OpenFolder();
        (new SceneObject("Canvas"))->Add<Canvas>();
        TutorialManager::Instance();
        user.TutorialID = 28;
        user.FirstJoinGift = true;
        DataGlobal::StartPackEndTime = Clock::LocalNow().AddDays(1);
    }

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
    static std::string Greet()
    {
        TabManager::Instance().ShowStartGamePopups(false, false);
        return CloseWhatIsShown();
    }

    DataUserMgr& user = DataUserMgr::Instance();
};
}

TEST_F(Greeting, TheFirstGiftComesBeforeTheOfferWhichComesOnce)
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

TEST_F(Greeting, NothingIsOfferedToABeginnerNorWhatIsBoughtOrOver)
{
    user.TutorialID = 20;
    user.FirstJoinGift = false;
    EXPECT_EQ(Greet(), "");

    user.TutorialID = 21;
    user.FirstJoinGift = DataGlobal::mIsShopStartPack = true;
    EXPECT_EQ(Greet(), "");

    DataGlobal::mIsShopStartPack = false;
    DataGlobal::StartPackEndTime = Clock::LocalNow().AddSeconds(-1);
    EXPECT_EQ(Greet(), "");
}
