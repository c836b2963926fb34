/*
 * Follows units from state to state: walking in, appearing, being held, dying, rising and walking
 * to order. The tests start or order a unit and let time pass with Play, often stopping just
 * before and just after the moment when the state should change. Two such checks pin down a
 * duration without relying on the exact step.
 */
#include "tests/support/UnitTest.h"

using UnitStates = UnitTest;

TEST_F(UnitStates, NobodyAimsAtAUnitUntilItHasWalkedIn)
{
    UnitBase& hero = Place(0, 0, {-5, 1}, {-2, 1, -0.2f});
    std::vector<eState> arrivals;
    hero.SetStart(true);
    hero.SetStartAction([&](eState from) { arrivals.push_back(from); });
    // Three units of way at a speed of 2.
    EXPECT_NEAR(hero.TimeStartMove(), 1.5f, 0.01f);

    Play(1.4f);
    EXPECT_EQ(hero.meState, eState::Start);
    EXPECT_TRUE(hero.IsNonTarget());
    Play(0.2f);
    EXPECT_EQ(hero.meState, eState::Idle);
    // It ends exactly on its place, not a step before or past it.
    EXPECT_EQ(hero.mPosition, hero.mEnd);
    EXPECT_FALSE(hero.IsNonTarget());
    EXPECT_THAT(arrivals, testing::ElementsAre(eState::Start));
}

TEST_F(UnitStates, ABossComesUnseenAndAppearsOnItsPlace)
{
    UnitBase& boss = Place(1, 0, {4, 0}, {2, 0});
    // This has to be set before SetStart, which enters the state named here.
    boss.meStateStart = eState::SpawnWait;
    boss.SetStart(true);
    Play(0.9f);
    EXPECT_FALSE(boss.IsActiveObjectHero());
    Play(0.2f);
    EXPECT_TRUE(boss.IsActiveObjectHero());
    EXPECT_EQ(boss.meState, eState::Idle); // a view without the animation takes no time
    EXPECT_TRUE(boss.IsRight());
}

TEST_F(UnitStates, AUnitWithoutACharacterOnlyHoldsItsPlace)
{
    UnitBase nobody(eManagerType::none, 1, 3);
    nobody.SetStart(true);
    // With no character data an update has to pass without effect, and the health rate is 0 rather
    // than a division by nothing.
    nobody.FixedUpdate(1);
    EXPECT_FALSE(nobody.IsPlay());
    EXPECT_FALSE(nobody.IsAlive());
    EXPECT_EQ(nobody.HealthRate(), 0);
    EXPECT_EQ(nobody.MakeString(), "[1:3=[1:3](None)]");
}

TEST_F(UnitStates, AHoldStopsTheAttacksAndItsEndBorrowsAPass)
{
    UnitBase& hero = Stand(0, 0, {0, 0});
    Dummy(1, 0, {1, 0});
    // An immunity of 100 refuses the hold, and anything below lets it through here.
    hero.mImmuneRate = 100;
    EXPECT_FALSE(hero.SetStateWait(1));
    hero.mImmuneRate = 99.9f;
    ASSERT_TRUE(hero.SetStateWait(0.05f));

    Play(2 * step);
    EXPECT_TRUE(lane.mLstUnitBaseDamage.empty());
    // The blow begins in the same pass that ends the hold. The time for it is taken in advance,
    // which leaves mUpdateTime below zero.
    Play(step);
    EXPECT_EQ(hero.meState, eState::Attack);
    EXPECT_EQ(lane.mLstUnitBaseDamage.size(), 1u);
    EXPECT_LT(hero.mUpdateTime, 0);
}

TEST_F(UnitStates, TheDeadLeaveAndTheKnockedOutLieUntilTheyAreRaised)
{
    UnitBase &hero = Dummy(0, 0, {-1, 0}), &wolf = Dummy(1, 0, {1, 0});
    hero.meStateDead = eState::DeadAlive;
    hero.DecHealth(100, &wolf);
    wolf.DecHealth(100, &hero);
    // An ordinary change of state does not wake a unit that lies knocked out.
    hero.ChangeState(eState::Idle);
    Play(1.4f);
    EXPECT_EQ(wolf.meState, eState::Dead);
    Play(2);
    // Someone really dead leaves the field after a while, between 1.4 and 3.4 s here.
    EXPECT_EQ(wolf.meState, eState::None);
    EXPECT_EQ(hero.meState, eState::DeadAlive);

    // ResetState gets past the dead state where ChangeState could not. The next line shows that
    // the respawn cannot be cut short either.
    hero.ResetState(eState::Respawn);
    hero.ChangeState(eState::Idle);
    Play(2.9f);
    // While rising he already counts as alive but cannot be aimed at. That lasts 3 s.
    EXPECT_TRUE(hero.IsRespawnState() && hero.IsAlive() && hero.IsNonTarget());
    Play(0.2f);
    EXPECT_EQ(hero.meState, eState::Idle);
    EXPECT_EQ(hero.HealthRate(), 1);
}

TEST_F(UnitStates, OrderedWalksEndWhereAndAsTheyShould)
{
    // All walks start at x = 1. The first goes 4 units in 2 s. SetMoveEnd goes back to the start
    // place, 8 units in the same time. SetMoonWalk goes to the end place at -3 while still facing
    // larger x, for which IsLeft is true.
    const struct
    {
        std::function<void(UnitBase&)> order;
        float seconds, x;
        bool isLeft;
        eState then;
    } cases[] = {{[](UnitBase& unit) {
                      unit.SetMoveForward({5, 0});
                  },
                     2, 5, true, eState::Stop},
        {[](UnitBase& unit) { unit.SetMoveEnd(); }, 2, -7, false, eState::Stop},  // at double speed
        {[](UnitBase& unit) { unit.SetMoonWalk(); }, 2, -3, true, eState::Idle}}; // backwards
    for (const auto& [order, seconds, x, isLeft, then] : cases)
    {
        UnitBase& hero = Stand(0, 0, {1, 0});
        hero.ChangeStartEndPosition({-7, 0}, {-3, 0});
        order(hero);
        Play(seconds - 0.1f);
        EXPECT_NE(hero.meState, then) << x;
        EXPECT_EQ(hero.mObjectHero->IsLeft(), isLeft) << x;
        Play(0.2f);
        EXPECT_EQ(hero.meState, then) << x;
        EXPECT_EQ(hero.mPosition.x, x);
    }
}

TEST_F(UnitStates, ASlowedUnitHaltsAtHalfTimeAndLosesHalfItsWay)
{
    UnitBase& hero = Stand(0, 0, {0, 0});
    hero.SetMovePos({9, 0});
    hero.ChangeState(eState::Slow);
    Play(0.26f);
    // Near a quarter of a second a step hardly covers any way, so the unit really comes to a halt
    // instead of just walking slower.
    EXPECT_NEAR(hero.mPosition.x, hero.mPositionPrev.x, 0.002f);
    Play(0.24f);
    EXPECT_NEAR(hero.mPosition.x, 1.5f * 0.25f, 0.02f);
}

TEST_F(UnitStates, NearFightersGainTheRangeOfABossThatCameBeforeThem)
{
    // The last column is what a boss adds to the range of near fighters: 2 + 0.5 once the Dragon
    // is set. The archer with type 2 keeps his 4.
    tables.Set("hero_table", "id|health|atk_type|atk_range|boss_range",
        {Format("{0}|9|1|2|0", Level1), Format("{0}|9|2|4|0", Level10), Format("{0}|9|1|3|0.5", Dragon)});
    UnitBase boss(eManagerType::catacomb, 1, 0), hero(eManagerType::catacomb), raider(eManagerType::darkcrack);
    // Sets the character first and then yields the range, so the order of the checks is also the
    // order of arrival.
    const auto rangeOf = [](UnitBase& unit, int id) { return unit.SetDataHero(0, id, 1), unit.mRangeMax; };
    EXPECT_EQ(rangeOf(hero, Level1), 2);
    EXPECT_EQ(rangeOf(boss, Dragon), 3);
    EXPECT_EQ(rangeOf(hero, Level1), 2.5f);
    hero.Reset();
    EXPECT_EQ(hero.mRangeMax, 2.5f) << "only once";
    EXPECT_EQ(rangeOf(hero, Level10), 4);
    EXPECT_EQ(rangeOf(raider, Level1), 6);
}
