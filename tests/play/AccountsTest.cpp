// One player, two accounts: the sign-in that he wants to add opens another one already.
#include "engine/objects/Scenes.h"
#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/quests/Quests.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"

class Accounts : public PlayTest
{
protected:
    // In the main scene: he wants to be known as Maren there, too, and chooses when he is asked which account goes on.
    static void LinkAsMaren(Player& player, const char* choice)
    {
        player.Wait(2); // until the loading screen has gone
        KRV_Helper::Instance().LinkageLoginCheck(eKRVLogin::facebook, {}, {}, {});
        ASSERT_TRUE(player.WaitFor("PlatformSignIn"));
        player.Touch("Maren");
        ASSERT_TRUE(player.WaitFor("PopupAccountSelect"));
        player.Wait(1);
        player.Touch(choice);
        player.Wait(1);
    }
    // The first account is Maren's, the second the guest's; the second is left in the main scene.
    static void MakeBoth(Player& player)
    {
        ASSERT_TRUE(player.SignInAs("Maren"));
        EXPECT_EQ(WebPacket::Instance().mGSN, "1");
        WebPacket::Instance().RoutineFailWebPacketPatch([] { KRV_Helper::Instance().LogOut(eKRVLogin::none); });
        ASSERT_TRUE(player.Reaches("Patch"));
        ASSERT_TRUE(player.SignIn());
        EXPECT_EQ(WebPacket::Instance().mGSN, "2");
    }
};

TEST_F(Accounts, GoingOnWithTheOtherOneLoadsItWithoutAsking)
{
    Play([](Player& player) {
        MakeBoth(player);
        LinkAsMaren(player, "continue");
        ASSERT_TRUE(player.TouchTitle());
        ASSERT_TRUE(player.Reaches("Battle"));
        EXPECT_EQ(WebPacket::Instance().mGSN, "1");
    });
}

TEST_F(Accounts, TheOneThatIsLeftKeepsWhatWasEarnedToTheEnd)
{
    Play([](Player& player) {
        MakeBoth(player);
        UnitBaseData::Instance().SetMaxStage(5);
        DataUserMgr::Instance().Gold() += 700;
        LinkAsMaren(player, "continue");
        WebPacket::Instance().RoutineFailWebPacketPatch([] { KRV_Helper::Instance().LogOut(eKRVLogin::none); });
        ASSERT_TRUE(player.Reaches("Patch"));
        ASSERT_TRUE(player.SignIn());
        EXPECT_EQ(WebPacket::Instance().mGSN, "2");
        EXPECT_GE(DataUserMgr::Instance().Gold(), 700);
    });
}

TEST_F(Accounts, KeepingThisOneTakesTheSignInAlong)
{
    Play([](Player& player) {
        MakeBoth(player);
        LinkAsMaren(player, "convert");
        EXPECT_EQ(WebPacket::Instance().mGSN, "2");
        EXPECT_EQ(Scenes::ActiveName(), "Battle");
    });
    Play([](Player& player) {
        ASSERT_TRUE(player.TouchTitle());
        ASSERT_TRUE(player.Reaches("Battle"));
        EXPECT_EQ(WebPacket::Instance().mGSN, "2");
        EXPECT_EQ(KRV_Helper::Instance().mHelperInfo.LOGINTYPE(), eKRVLogin::facebook);
    });
}

TEST_F(Accounts, WhoseLoadingFailedLeavesNothingToTheNextOne)
{
    Play({.stage = 900, .lane = {6}}, [](Player& player) {
        WebPacket::Instance().RoutineFailWebPacketPatch([] { KRV_Helper::Instance().LogOut(eKRVLogin::none); });
        ASSERT_TRUE(player.Reaches("Patch"));
        ASSERT_TRUE(player.TouchTitle());
        player.Order("{'pg':'explore_list','status':500,'times':4}"); // the last thing to be loaded
        player.Touch("mBtn_Guest");
        ASSERT_TRUE(player.WaitFor("PopupNotify"));
        player.Touch("=Try again");
        ASSERT_TRUE(player.Reaches("Patch"));
        ASSERT_TRUE(player.SignInAs("Maren"));
        EXPECT_EQ(WebPacket::Instance().mGSN, "2");
        EXPECT_EQ(DataGlobal::LstCntQuestAchievement.FindKey(eAchievement::level_player)->CurCount, 1);
    });
}
