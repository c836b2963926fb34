/*
 * Checks where units go: the places fighters take around a target, how far a knock back carries,
 * and how directions are named. Units are put at given points, sent off by Target, MovePos or
 * Play, and compared with points worked out by hand. Places lie on a circle of 1.99 around the
 * target, just inside the usual reach of 2. What is handed out depends on who already holds a
 * place, so the order of calls matters.
 */
#include "tests/support/UnitTest.h"

namespace
{
using UnitPlaces = UnitTest;

MATCHER_P2(IsAt, x, y, "") { return UnitBase::Distance(arg, Vector3(float(x), float(y))) < 0.01f; }
}

TEST_F(UnitPlaces, NearFightersSpreadAroundTheirTarget)
{
    Dummy(1, 0, {0, 0});
    // The first three come from the left and take neighbouring places in turn, from level to lower
    // y. The last comes from the right, where nobody stands, and gets the mirror image of the
    // second one's place.
    const struct
    {
        Vector3 from;
        float x, y;
        eMovePos row;
    } cases[] = {{{-6, 0.2f}, -1.99f, 0, eMovePos::Middle}, {{-6, -1}, -1.846f, -0.742f, eMovePos::Top},
        {{-6, -2}, -1.551f, -1.247f, eMovePos::Top}, {{-6, 3}, -1.846f, 0.742f, eMovePos::Bottom},
        {{6, -4}, 1.846f, -0.742f, eMovePos::Top}};
    // Each one chooses before the next is put on the field, so later fighters find the earlier
    // places taken.
    for (int slot = 0; slot < 5; slot++) Stand(0, slot, cases[slot].from).Target();
    for (int slot = 0; slot < 5; slot++)
    {
        UnitBase& hero = *lane.mArrsStateMachine[0][size_t(slot)];
        EXPECT_TRUE(hero.IsMove());
        EXPECT_THAT(hero.mMovePos, IsAt(cases[slot].x, cases[slot].y)) << slot;
        // The row called Top is the one with smaller y.
        EXPECT_EQ(hero.meMovePos, cases[slot].row) << slot;
    }
}

TEST_F(UnitPlaces, ALoneFighterWalksIntoRangeAndStrikes)
{
    UnitBase& wolf = Dummy(1, 0, {0, 0});
    // A near fighter takes a fixed place: the level one from a flat approach, and from 45 degrees
    // the diagonal one at 1.99 / 1.414 = 1.407. An archer stays on his own line, so from {-4, 1}
    // he stops at 1.99 * {-4, 1} / 4.123.
    const struct
    {
        eAttackType type;
        Vector3 from;
        float x, y;
    } cases[] = {{eAttackType::Short, {-4, 1}, -1.99f, 0}, {eAttackType::Short, {3, 3}, 1.407f, 1.407f},
        {eAttackType::Long, {-4, 1}, -1.931f, 0.483f}};
    for (const auto& [type, from, x, y] : cases)
    {
        UnitBase& hero = Stand(0, 0, from);
        hero.meAttackType = type;
        hero.mAttackPerSec = 9;
        wolf.SetHealth(100);
        Play(step);
        EXPECT_THAT(hero.mMovePos, IsAt(x, y));
        Play(2.5f);
        EXPECT_EQ(hero.meState, eState::Attack);
        // They stop at 1.99 or up to a step off it, hence the tolerance.
        EXPECT_NEAR(hero.Distance(&wolf), 2, 0.04);
        EXPECT_LT(wolf.mHealth, 100);
    }
}

TEST_F(UnitPlaces, AKnockBackPushesAtOnceOnStagesAndSlidesInTheRaid)
{
    // On stages the whole push is done in the call and stops at x = 10, so 2 + 50 ends there. In
    // the raid x is unchanged at first and the unit then slides two units for a push of 1, while a
    // push of 0 leaves it where it is.
    const struct
    {
        eBattleType battleType;
        eBackWardType type;
        float push, atOnce;
        // Type own slides away from the given point {2, 5}, so from {2, 0} to {2, -2}. Type target
        // slides away from the effect, from {3, 0} to the left. An effect on the unit's own place
        // gives no direction, and the point {2, 5} is used instead.
        Vector3 effect, end;
    } cases[] = {{eBattleType::ZOrna, eBackWardType::own, 1, 3, {}, {3, 0}},
        {eBattleType::ZOrna, eBackWardType::none, 50, 10, {}, {10, 0}},
        {eBattleType::ZOrna_DarkCrack, eBackWardType::none, 1, 2, {}, {4, 0}},
        {eBattleType::ZOrna_DarkCrack, eBackWardType::own, 1, 2, {}, {2, -2}},
        {eBattleType::ZOrna_DarkCrack, eBackWardType::target, 1, 2, {3, 0}, {0, 0}},
        {eBattleType::ZOrna_DarkCrack, eBackWardType::target, 1, 2, {2, 0}, {2, -2}},
        {eBattleType::ZOrna_DarkCrack, eBackWardType::none, 0, 2, {}, {2, 0}}};
    for (const auto& row : cases)
    {
        SCOPED_TRACE(&row - cases);
        UnitBase& wolf = Stand(1, 0, {2, 0});
        battle.meBattleType = row.battleType;
        wolf.MovePos(row.type, eDirect::Left, {2, 5}, row.effect, row.push, 2);
        EXPECT_EQ(wolf.mPosition.x, row.atOnce);
        // The slide is over within this time.
        Play(1.1f);
        EXPECT_THAT(wolf.mPosition, IsAt(row.end.x, row.end.y));
        EXPECT_FALSE(wolf.IsFourBack());
    }
}

TEST_F(UnitPlaces, WalkersGetTheNearestFreePlaceAroundAHero)
{
    UnitBase& hero = Place(0, 0, {}, {});
    hero.mMaxTargetCnt = 3; // at 135, 180 and 225 degrees
    hero.SetStart(true);
    std::vector<std::unique_ptr<UnitBase>> walkers;
    for (const auto& [x, y] : {Vector2{-1.99f, 0}, {-1.407f, -1.407f}, {-1.407f, 1.407f}, {-1.99f, 0}})
    {
        // The number is worked out before the vector grows, so the walkers are numbered 1 to 4.
        UnitBase& walker = *walkers.emplace_back(std::make_unique<UnitBase>(eManagerType::none, -1, int(walkers.size()) + 1));
        walker.SetStart(true);
        walker.mPosition = {-5, 0};
        EXPECT_THAT(hero.FindPosAngle(walker), IsAt(x, y)) << walker.mPos;
    }
    // The fourth is sent to the level place too, but with all three taken he holds none.
    EXPECT_EQ(walkers[3]->mFindAngle, -1);
    hero.RemoveTarget(walkers[1].get());
    hero.FindPosAngle(*walkers[3]);
    // In the order of the angles: walker 3 at 135, 1 at 180, and 4 at 225 degrees, where walker 2
    // has left.
    EXPECT_THAT(hero.mPosAngle, testing::ElementsAre(3, 1, 4));
}

TEST_F(UnitPlaces, DirectionsAndAnglesAreSeenFromTheUnit)
{
    const UnitBase unit; // at the origin, looking to the right
    // Points of larger x are called Left. Elevation is the same in all four quarters, while slope
    // keeps the sign of y / x. Straight above, the slope is 90 but the elevation 0, and the unit's
    // own place gives 0 for both.
    const struct
    {
        Vector3 point;
        eDirect direct;
        float elevation, slope;
    } cases[] = {{{1, 1}, eDirect::TopLeft, 45, 45}, {{1, -1}, eDirect::BottomLeft, 45, -45},
        {{-1, 1}, eDirect::TopRight, 45, -45}, {{-1, -1}, eDirect::BottomRight, 45, 45}, {{-3, 0}, eDirect::Right, 0, 0},
        {{0, 2}, eDirect::TopLeft, 0, 90}, {{}, eDirect::Left, 0, 0}};
    for (const auto& row : cases)
    {
        SCOPED_TRACE(&row - cases);
        EXPECT_EQ(unit.Direct(row.point), row.direct);
        EXPECT_NEAR(unit.Angle(row.point), row.elevation, 1e-3);
        EXPECT_NEAR(unit.TargetPosAngle(row.point), row.slope, 1e-3);
    }
}
