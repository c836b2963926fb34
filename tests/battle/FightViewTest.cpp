// What is seen of a fight.
#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"

using FightView = PlayTest;

TEST_F(FightView, ASkillIsSeenOnThoseWhomItKills)
{
    constexpr int pete = 2'403'043; // he burns all enemies
    Play({.stage = 1, .lane = {pete}, .heroes = {{pete, 1}}}, [](Player& player) {
        UnitBaseManager& lane = UnitBaseManager::Instance();
        UnitBaseData::Instance().mIsNoDeadOther = true;
        ASSERT_TRUE(player.WaitFor([&] { return lane.Unit(0, 0)->IsState(eState::SkillAttack); }, 30));
        UnitBaseData::Instance().mIsNoDeadOther = false;
        ASSERT_TRUE(player.WaitFor([&] { return !lane.IsAlive(1); }, 0.45));
        EXPECT_TRUE(player.WaitFor("inferno", 0.3));
    });
}
