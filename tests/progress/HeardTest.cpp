// What growing stronger sounds like, and what of it is reported.
#include "presentation/AudioManager.h"
#include "rules/DataGlobal.h"
#include "tests/progress/GrowthPlay.h"
#include "tests/support/Witness.h"

using namespace Growth;
using Heard = PlayTest;

// Each expectation names the whole sequence since the last Take, so a sound played twice, a
// missing report or a stray one all fail.
TEST_F(Heard, EachStepOfGrowingSoundsAndIsReportedOnce)
{
    Play(Veteran(105, 500, "{'due':[],'best':[150,0,0,0],'return_point':500}"), [](Player& player) {
        Witness witness;
        const auto noted = [&](double seconds) {
            player.Wait(seconds);
            return witness.Take();
        };
        // The side menu may be folded, and unfolding it makes sounds of its own. The Take before
        // the touch throws those away, so that the result holds the button's alone.
        const auto open = [&](const std::string& button) {
            player.Wait(0.6);
            if (!player.CanTouch(button)) player.Touch("HideButton");
            witness.Take();
            player.Touch(button);
            return noted(0.5);
        };
        // Touches each button once, unlike Growth::Pay, because a second touch on the confirmation
        // could add another ui_button to the expected text.
        const auto pay = [&](const std::string& button) {
            player.Touch(button);
            player.Touch("PopupNotify/Btn_Dia");
        };
        EXPECT_EQ(open("EfficiencyBtn_"), "ui_button, Sidebar_menu 5");
        pay("BattleSpeed/mBtn_Dia");
        // The first ui_button is the price, the second the confirmation.
        EXPECT_EQ(noted(1), "ui_button, ui_button, ui_boost");
        player.CloseWindows();

        player.Touch("TogBtn/Buffs");
        EXPECT_EQ(noted(0.5), "ui_button, stage_menu 11");
        player.Touch("BuffListItem_0/buffBtn_");
        EXPECT_EQ(noted(1), "ui_button, ui_buy_buff");
        player.Back();

        EXPECT_EQ(open("ImmediateBtn_"), "ui_button, Sidebar_menu 2");
        pay("PopupImmediate/mBtn_Dia");
        EXPECT_EQ(noted(10), "ui_button, ui_button, ui_rush, ui_breakthrough");

        // The return has to be possible before its page is opened, or the touch on mBtn_Return
        // further down would bring a refusal instead of ui_return.
        player.WaitFor(DataGlobal::IsEnableReturn);
        EXPECT_EQ(open("returnBtn_"), "ui_button, Sidebar_menu 1");
        player.Touch("mBtn_Return");
        EXPECT_EQ(noted(10), "ui_button, ui_return");
        player.Touch("StageSelectListItem_1/Go");
        player.Wait(0.5);
        player.Touch("mBtn_Entrance");
        EXPECT_EQ(noted(0.5), "ui_button, ui_button") << "the page's own buttons are forced";
    });
}

// The page lowers the music while it is open. Here it isn't closed by the player but taken away by
// the retry after a lost connection, and the volume must come back to 1 on that way too.
TEST_F(Heard, TheMusicIsLoudAgainWhenALostConnectionEndsAQuietPage)
{
    Play(Veteran(125, 0, "{'due':[]}"), [](Player& player) {
        OpenFromMenu(player, "TamingBtn_");
        ASSERT_TRUE(player.WaitFor("PageHeroExploration"));
        EXPECT_LT(AudioManager::Instance().mHalfVolumeBGM, 1);
        // The server has to be gone before the touch, so that the request of the reset is the one
        // that fails. The notice may take long to come, hence the 90 seconds.
        player.StopServer();
        player.Touch("resetBtn_");
        ASSERT_TRUE(player.WaitFor("PopupNotify", 90));
        player.Touch("Btn_AppRetry");
        ASSERT_TRUE(player.WaitFor([&] { return !player.Sees("PageHeroExploration"); }));
        EXPECT_EQ(AudioManager::Instance().mHalfVolumeBGM, 1);
    });
}
