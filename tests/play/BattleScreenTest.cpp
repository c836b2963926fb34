/*
 * Drives the battle scene through the test player and checks the coins that drop during a wave,
 * the screen saver with its sliding handle, and the start pack offer. The tests pass their
 * starting account to Play and check inside the callback, partly by touching the screen and partly
 * by setting the game's singletons directly. The fixture is another name for PlayTest and adds no
 * state of its own.
 */
#include "battle/screen/BattleUIManager.h"
#include "engine/Touches.h"
#include "engine/system/Audio.h"
#include "rules/DataGlobal.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"

using BattleScreen = PlayTest;

TEST_F(BattleScreen, CoinsLieOnTheRoadUntilTheWaveIsWon)
{
    Play({.stage = 5, .lane = {9}}, [](Player& player) {
        const auto coins = [&] { return player.Find("Scene/Coins").GetAllBelow<Animator>(false).size(); };
        ASSERT_TRUE(player.WaitFor([&] { return coins() > 0; }));
        EXPECT_GE(coins(), 6u);
        ASSERT_TRUE(player.WaitFor("Gains/Wave", 40));
        EXPECT_EQ(player.TextOf("Gains/Wave"), Format("+{0}", UnitBaseData::Instance().RewardGold()));
        UnitBaseData::Instance().mIsNoDeadOther = true; // the next wave drops none
        EXPECT_TRUE(player.WaitFor([&] { return coins() == 0; }, 2));
    });
}

TEST_F(BattleScreen, TheScreenSaverIsMuteAndDeafUntilItsHandleIsSlidToTheEnd)
{
    Play({.lane = {9}}, [](Player& player) {
        BattleUIManager::Instance().SavingTimeSet(30);
        // The wait of 32 seconds outlasts the 30 set above, so a saver that ignored the open
        // keyboard would show itself here.
        TouchKeyboard::Show("", 8);
        EXPECT_FALSE(player.WaitFor("ScreenSaver", 32)) << "over somebody who types";
        TouchKeyboard::Hide();
        player.Wait(20);
        player.TouchScreen();
        // After the touch 28 quiet seconds bring nothing, although 48 have passed since the
        // keyboard closed: the touch restarted the count. The 3 seconds that follow carry it past
        // 30.
        EXPECT_FALSE(player.WaitFor("ScreenSaver", 28));
        ASSERT_TRUE(player.WaitFor("ScreenSaver", 3));
        float loudest = 0;
        Audio::SetListener([&](const std::string&, float volume) { loudest = std::max(loudest, volume); });

        const Vector2 rest = player.PlaceOf("ScreenSaver/handle");
        // A slide of 660 falls short, so the handle springs back to its rest; 690 further down is
        // enough to open.
        player.Drag("ScreenSaver/handle", Vector2{660, 0});
        EXPECT_EQ(player.PlaceOf("ScreenSaver/handle"), rest);
        player.Back();
        EXPECT_FALSE(player.WaitFor("PopupNotify", 1)); // whether he wants to quit
        EXPECT_EQ(loudest, 0);
        player.Drag("ScreenSaver/handle", Vector2{690, 0});
        EXPECT_FALSE(player.Sees("ScreenSaver"));
        EXPECT_TRUE(player.WaitFor([&] { return loudest > 0; }));
        // The listener refers to the local loudest and has to go before that variable does.
        Audio::SetListener({});
    });
}

TEST_F(BattleScreen, TheStartPackIsOfferedOnceAtEachNewHundred)
{
    Play({.stage = 150, .lane = {9}}, [](Player& player) {
        player.Touch("TogBtn/Heroes"); // away from the board the offer waits, where it can be seen
        BattleUIManager& screen = BattleUIManager::Instance();
        const struct
        {
            int stage;
            double daysLeft;
            bool isOffered;
        } cases[] = {
            {101, 1, false}, {200, 1, false}, {201, -1, false}, {201, 1, true}, {201, 1, false}, {202, 1, false}, {301, 1, true}};
        for (const auto& [stage, daysLeft, isOffered] : cases)
        {
            DataGlobal::StartPackEndTime = Clock::UtcNow().AddDays(daysLeft);
            screen.SetStageInfo(stage, stage + 1);
            // Reads the flag and clears it, so that a row sees what its own SetStageInfo did and
            // nothing left by the row before.
            EXPECT_EQ(std::exchange(screen.IsShowStartPack, false), isOffered) << stage;
        }
    });
}
