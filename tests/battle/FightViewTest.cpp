// What is seen of a fight.
#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "presentation/BG.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"

using FightView = PlayTest;

// The skill and its picture are tied by time: the deaths must follow the start of SkillAttack
// within 0.45 seconds, and the effect must show within 0.3 seconds after that.
TEST_F(FightView, ASkillIsSeenOnThoseWhomItKills)
{
    constexpr int pete = 2'403'043; // he burns all enemies
    Play({.stage = 1, .lane = {pete}, .heroes = {{pete, 1}}}, [](Player& player) {
        UnitBaseManager& lane = UnitBaseManager::Instance();
        // Enemies can't die before the skill begins, or ordinary blows might end the wave first.
        UnitBaseData::Instance().mIsNoDeadOther = true;
        ASSERT_TRUE(player.WaitFor([&] { return lane.Unit(0, 0)->IsState(eState::SkillAttack); }, 30));
        UnitBaseData::Instance().mIsNoDeadOther = false;
        ASSERT_TRUE(player.WaitFor([&] { return !lane.IsAlive(1); }, 0.45));
        EXPECT_TRUE(player.WaitFor("inferno", 0.3));
    });
}

TEST_F(FightView, ARingOnTheGroundMovesAlongWithTheLand)
{
    constexpr int wendel = 2'103'008;
    Play({.stage = 30, .lane = {wendel}, .heroes = {{wendel, 60}}}, [](Player& player) {
        ASSERT_TRUE(player.WaitFor("area_ff6a1a_16", 30));
        const SceneObject& ring = player.Find("area_ff6a1a_16");
        // A background tile serves as the yardstick for how far the land has moved.
        const SceneObject& tile = *Engine::FindComponent<BG>()->bgScroll_.back();
        const float ringAt = ring.WorldPosition().x, tileAt = tile.WorldPosition().x;
        UnitBaseManager::Instance().SetBGMoveTime(1);
        player.Wait(0.3);
        // Without this check, a ring and a tile that both stood still would pass the comparison
        // below.
        EXPECT_LT(ring.WorldPosition().x, ringAt - 1);
        EXPECT_NEAR(ring.WorldPosition().x - ringAt, tile.WorldPosition().x - tileAt, 0.01);
    });
}
