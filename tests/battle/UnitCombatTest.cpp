/*
 * Checks how units lose health, earn mana and die, mainly with a hero at the origin and a wolf two
 * units away. Damage comes either straight through SetDamage, which Hit wraps, or through Play,
 * which lets the units attack and queue hits that land later. Losses are counted from a health of
 * 100, so tables of cases restore it before each row. Tests that need an undisturbed count set the
 * hero's mTimeAttack to 0, which keeps his own blows out.
 */
#include "tests/support/UnitTest.h"

namespace
{
// What attack 10 takes from defence 5, about 2.857. Other tests count blows in this unit.
constexpr float plainBlow = 20.0f / 7;

class UnitCombat : public UnitTest
{
protected:
    float Lost() const { return 100 - wolf.mHealth; }
    // A damage of 0 lets SetDamage work out the loss from attack and defence; another number is
    // taken as the damage itself.
    void Hit(float damage) { wolf.SetDamage(eDamageType::Attack1, &hero, damage, false); }

    UnitBase& hero = Stand(0, 0, {0, 0});
    UnitBase& wolf = Dummy(1, 0, {2, 0});
};
}

TEST_F(UnitCombat, DamageFollowsDefenceCriticalHitsAndTribes)
{
    using enum eTribeType;
    // The tribes form a ring: human beats nature, nature animal, animal fish, and fish human. An
    // advantage of 30 gives 1.3, and the same number as weakness gives 0.7. The factor is held
    // between 0 and 2, so 250 gives 2 one way and 0 the other. A critical rating of 100 doubles
    // the blow, and no attack at all takes nothing.
    static constexpr struct
    {
        float attack, defense, critical, tribal;
        eTribeType own, other;
        float factor;
    } cases[] = {{10, 5, 0, 30, human, human, 1}, {10, 5, 100, 0, none, none, 2}, {10, 5, 0.05f, 0, none, none, 1},
        {0, 0, 0, 0, none, none, 0}, {10, 5, 0, 30, human, nature, 1.3f}, {10, 5, 0, 30, nature, animal, 1.3f},
        {10, 5, 0, 30, animal, fish, 1.3f}, {10, 5, 0, 30, fish, human, 1.3f}, {10, 5, 0, 30, human, fish, 0.7f},
        {10, 5, 0, 30, human, animal, 1}, {10, 5, 0, 250, human, nature, 2}, {10, 5, 0, 250, nature, human, 0}};
    for (const auto& row : cases)
    {
        hero.mAttack = row.attack, wolf.mDefense = row.defense, hero.mCriticalRating = row.critical;
        // Both get the same number, so the tribes alone decide whether it helps or hurts.
        hero.mTribalAdvantage = hero.mTribalWeekness = row.tribal;
        hero.mDataHero->eTribe = row.own, wolf.mDataHero->eTribe = row.other;
        wolf.SetHealth(100);
        Hit(0);
        // The row is a reference into the array, so the difference of addresses is its index. A
        // copy in the loop would break this.
        EXPECT_NEAR(Lost(), plainBlow * row.factor, 1e-4) << "case " << &row - cases;
    }
}

TEST_F(UnitCombat, BuffsChangeWhatAHitOfFortyTakes)
{
    // A reduction above 1 stops at no loss instead of healing. A health_inc of 40 takes up the
    // whole hit, while 39 takes up nothing of it. Leech 25 gives back a quarter of 40, so 30 are
    // lost. The wolf earns 10 mana even from a hit that costs nothing, but not from one it dodges.
    static constexpr struct
    {
        eBuff kind;
        bool isDebuff;
        float value, lost, mana;
        eState state = eState::Idle;
    } cases[] = {{eBuff::damagedec, false, 0.25f, 30, 10}, {eBuff::damagedec, false, 1.5f, 0, 10},
        {eBuff::weekness, true, 1.5f, 60, 10}, {eBuff::health_inc, false, 40, 0, 10}, {eBuff::health_inc, false, 39, 40, 10},
        {eBuff::life_leech, false, 25, 30, 10}, {eBuff::dodge, false, 100, 40, 10}, {eBuff::dodge, false, 100'100, 0, 0},
        {eBuff::weeknesswait, true, 2, 40, 10, eState::Wait}};
    for (const auto& row : cases)
    {
        SCOPED_TRACE(Format("{0} {1}", NameOf(row.kind), row.value));
        // This drops debuffs too; otherwise the weakness of one row would raise the loss in the
        // next.
        wolf.ClearBuff();
        wolf.mHealth = 100, wolf.mMana = 0;
        row.isDebuff ? wolf.AddDebuff(row.kind, &hero, 5, row.value, {}) : wolf.AddBuff(row.kind, &wolf, 5, row.value, {});
        Hit(40);
        EXPECT_FLOAT_EQ(Lost(), row.lost);
        EXPECT_EQ(wolf.mMana, row.mana);
        EXPECT_EQ(wolf.meState, row.state);
    }
}

TEST_F(UnitCombat, AKillPaysTheKillerOrWhoCharmedHim)
{
    UnitBase &traitor = Dummy(1, 1, {3, 0}), &third = Dummy(1, 2, {4, 0});
    traitor.AddDebuff(eBuff::temptation, &hero, 5, 1, {});
    // The charmed unit needs one pass to turn to a target on its own side.
    Play(step);
    EXPECT_TRUE(traitor.IsSame(traitor.mUnitBaseTarget.Get()));
    third.SetDamage(eDamageType::Attack1, &traitor, 100, false);
    // The kill is credited to the one who charmed the killer.
    EXPECT_EQ(hero.mMana, 200);
    EXPECT_EQ(traitor.mMana, 0);

    Hit(100);
    Hit(100); // the dead pay once
    EXPECT_EQ(hero.mMana, 400);
    EXPECT_TRUE(wolf.mDataHero->IsPlayDeath);
}

TEST_F(UnitCombat, AttacksComeAtOnceAndThenAsHasteSays)
{
    // Three blows fit one per second from the very start: 0, 1 and 2. Haste 100 fits one each half
    // second, which makes five. At 2.001 the wolf is just out of reach.
    static constexpr struct
    {
        float haste, attackhaste, distance;
        int blows; // in 2.4 s, of which the last 0.2 are too late to land
    } cases[] = {{0, 0, 2, 3}, {0, 0, 2.001f, 0}, {100, 0, 2, 5}, {0, 0.5f, 2, 6}, {100, 0.5f, 2, 10}};
    for (const auto& row : cases)
    {
        // He must not walk, or he would close the gap that the row asks for. Standing in the same
        // slot again reuses the unit, so the hero reference stays good.
        Stand(0, 0, {2 - row.distance, 0}).mIsNonMove = true;
        hero.ClearBuff();
        // Hits still on their way from the row before would be counted in this one.
        lane.mLstUnitBaseDamage.clear();
        wolf.SetHealth(100);
        if (row.haste != 0) hero.AddBuffMax(eBuff::haste, &hero, row.haste, {});
        if (row.attackhaste != 0) hero.AddBuffMax(eBuff::attackhaste, &hero, row.attackhaste, {});
        Play(2.4f);
        EXPECT_NEAR(Lost() / plainBlow, row.blows, 0.01) << "case " << &row - cases;
    }
}

TEST_F(UnitCombat, HitsLandAfterTheirDelayOrFlight)
{
    // A short blow waits for its arousal and lands one frame later: 0.5 s at 0.2 takes three
    // frames, then a fourth. A bomb lands in the frame that completes its delay. An arrow needs
    // distance by speed, 2 / 2 = 1 s or ten frames, and a speed of 0 counts as 1.
    static constexpr struct
    {
        eAttackType type;
        float arouse, delay, speed, frame;
        int frames;
    } cases[] = {{eAttackType::Short, 0.5f, 0, 0, 0.2f, 4}, {eAttackType::Short, 0.5f, 0, 0, 0.25f, 3},
        {eAttackType::Bomb, 0, 0.5f, 0, 0.2f, 3}, {eAttackType::Long, 0, 0, 2, 0.1f, 10}, {eAttackType::Long, 0, 0, 0, 0.1f, 20}};
    for (const auto& row : cases)
    {
        hero.mAttackPerSec = row.speed;
        wolf.SetHealth(100);
        UnitBaseDamage hit(eDamageType::Attack1, row.arouse, row.delay, &hero, row.type, &wolf, 7, false);
        // The limit of 99 keeps a hit that never lands from hanging the test.
        int frames = 1;
        while (frames < 99 && !hit.Update(row.frame)) frames++;
        EXPECT_EQ(frames, row.frames) << "case " << &row - cases;
        EXPECT_EQ(Lost(), 7);
    }
}

TEST_F(UnitCombat, AnArrowOutlivesItsArcherButABlowDoesNot)
{
    UnitBase& archer = Stand(0, 1, {0, 0});
    archer.meAttackType = eAttackType::Long;
    archer.mAttackPerSec = 4, archer.mAttack = 25;
    // One pass lets both begin an attack, and both die before it can land.
    Play(step);
    hero.DecHealth(100, &wolf);
    archer.DecHealth(100, &wolf);
    Play(1);
    // This is the arrow's share alone, after a flight of 2 / 4 = 0.5 s. The hero's blow would have
    // added to it.
    EXPECT_FLOAT_EQ(Lost(), 12.5f);
}

TEST_F(UnitCombat, AHitAtAUnitThatIsGoneComesToNothing)
{
    // It lives on the heap so that it can be destroyed while the hit is still flying. Update then
    // has to report the hit as finished.
    auto walker = std::make_unique<UnitBase>();
    UnitBaseDamage hit(eDamageType::Attack1, 1, 0, &hero, eAttackType::Long, walker.get(), 7, false);
    walker.reset();
    EXPECT_TRUE(hit.Update(step));
}

TEST_F(UnitCombat, PoisonTicksEachSecondAndStopsWithItsVictim)
{
    hero.mTimeAttack = 0;
    wolf.AddDebuff(eBuff::hp_dec, &hero, 3, 12, {});
    Play(4);
    // Three ticks of 12, the first of them at once.
    EXPECT_EQ(Lost(), 36);
    EXPECT_FALSE(wolf.IsDebuff(eBuff::hp_dec));

    wolf.AddDebuff(eBuff::hp_dec, &hero, 3, 70, {});
    wolf.AddDebuff(eBuff::hp_dec, &wolf, 3, 70, {});
    // The two poisons take 140 in the first pass, which leaves 0 and not less, and the healing
    // must not bring the wolf back.
    wolf.AddBuff(eBuff::hp_inc, &wolf, 3, 50, {});
    Play(step);
    EXPECT_EQ(wolf.meState, eState::Dead);
    EXPECT_EQ(wolf.mHealth, 0);
    EXPECT_FALSE(wolf.IsBuff(eBuff::hp_inc));
}

TEST_F(UnitCombat, BuffsAndDebuffsOfSeveralSourcesComeToOneValue)
{
    hero.mTimeAttack = 0;
    wolf.AddBuff(eBuff::attack, &hero, 1, 0.5f, {});
    wolf.AddBuff(eBuff::attack, &wolf, 1, 0.5f, {});
    // From the same source the larger value and the longer time are kept, so the wolf's own buff
    // is now 0.5 for 3 s. Sources add up: 10 * (1 + 0.5 + 0.5 - 0.25) = 17.5. After 2 s the hero's
    // part has run out, which leaves 12.5.
    wolf.AddBuff(eBuff::attack, &wolf, 3, 0.1f, {});
    wolf.AddDebuffMax(eBuff::attack, &hero, 0.25f, {});
    EXPECT_EQ(wolf.ATTACK(), 17.5f);
    Play(2);
    EXPECT_EQ(wolf.ATTACK(), 12.5f);
    wolf.DelDebuff(eBuff::attack, &hero);
    EXPECT_FALSE(wolf.IsDebuff(eBuff::attack));

    // Together they take away three times the base, and the result stops at 0.
    for (const eBuff stat : {eBuff::attack, eBuff::defense})
        for (UnitBase* caster : {&hero, &wolf}) wolf.AddDebuff(stat, caster, 1, 1.5f, {});
    EXPECT_EQ(wolf.ATTACK(), 0);
    EXPECT_EQ(wolf.DEFENSE(), 0);

    wolf.SetHealth(10);
    wolf.AddBuffMax(eBuff::hp_rate, &wolf, 0.5f, {});
    wolf.AddDebuffMax(eBuff::hp_rate, &hero, 0.25f, {});
    wolf.AddDebuff(eBuff::health_dec, &hero, 0.5f, 20, {}); // given back when it ends
    Play(1);
    // The rates leave a gain of 0.25 of the full 100, so 10 + 25.
    EXPECT_EQ(wolf.mHealth, 35);
}

TEST_F(UnitCombat, TheSizeFollowsOverlappingBuffsAndComesBack)
{
    hero.mTimeAttack = 0;
    wolf.SetScale(0.9f, false);
    wolf.AddBuff(eBuff::scale, &wolf, 1, 1.5f, {});
    wolf.AddBuff(eBuff::scale, &hero, 2, 1.25f, {});
    // The sizes add up and replace the 0.9 instead of scaling it. The first buff ends after 1 s
    // and the second after 2, so each wait of 1.1 s outlasts one more.
    for (const float size : {2.75f, 1.25f, 0.9f})
    {
        EXPECT_EQ(wolf.mObjectHero->GetScale(), size);
        Play(1.1f);
    }
}
