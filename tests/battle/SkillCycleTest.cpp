// When a skill goes off, at whom, and which of a unit's skills get their turn.
#include "tests/battle/SkillField.h"

#include <set>

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

namespace
{
struct Gait : UnitBaseObject
{
    std::vector<eState> begun; // for each animation, the state that called for it

    // The state is read at the moment of the call, so a state that is set only after its animation
    // has been asked for would show here as the one before it.
    void PlayAnimation() override { begun.push_back(UNITBASE()->meState); }
};
COMPONENTS(Gait)

class SkillCycle : public SkillField
{
protected:
    // Puts another trigger into Row(), and `at` in place of its two seconds. What the number
    // measures goes with the trigger: an amount of mana for one, a chance for another.
    static UnitBaseSkillTableData Triggered(eArouseCoolingTimeType trigger, float at)
    {
        UnitBaseSkillTableData row = Row();
        row.meArouseCoolingTimeType = trigger;
        row.mSkillCoolingValue = at;
        return row;
    }
    bool IsCasting() const { return caster.IsState(eState::SkillAttack) && caster.UnitBaseFromIsSkill(); }
};
}

TEST_F(SkillCycle, CoolsWaitsForATargetHitsAndCoolsAgainAfterItsEnd)
{
    Teach(caster, Row());
    Wait(1);
    // Eight steps of 0.125 make one of the row's two seconds. Such sums are exact, so the rate can
    // be compared without a tolerance.
    EXPECT_EQ(caster.SkillTimeRate(), 0.5f);
    Wait(5);
    EXPECT_EQ(caster.SkillTimeRate(), 1);
    EXPECT_FALSE(IsCasting());

    Put(1, 2, {3, 0});
    // Four steps bring the half second up to its edge, and the hit comes with the fifth. These
    // five and the eleven below make sixteen steps, the two seconds after which the cast is over.
    Wait(0.5f);
    EXPECT_TRUE(IsCasting());
    EXPECT_THAT(Hits(), IsEmpty());
    Wait(Step);
    EXPECT_THAT(Hits(), ElementsAre("2:20"));
    Wait(1.5f - Step);
    EXPECT_EQ(caster.meState, eState::Idle);
    EXPECT_EQ(caster.SkillTimeRate(), 0);

    caster.SetStateWait(10);
    // Three seconds would be enough to fill the two of the cooling, so a rate of 0 means that none
    // of them counted.
    Wait(3);
    EXPECT_EQ(caster.SkillTimeRate(), 0) << "a stun stops the cooling";
}

TEST_F(SkillCycle, ManaIsPaidOnceAndNotAgainWhileTheCastRuns)
{
    Put(1, 0, {3, 0});
    UnitBaseSkillTableData row = Triggered(eArouseCoolingTimeType::mana, 100);
    row.mSkillArouseTime = 0; // its hits are over before it pays
    Teach(caster, row);
    // One short of the price. Ten seconds then pass without a cast, as time adds nothing to this
    // trigger.
    caster.IncMana(99);
    Wait(10);
    EXPECT_FALSE(IsCasting());
    EXPECT_FLOAT_EQ(caster.SkillTimeRate(), 0.99f);

    // 99 and 251 make 350. The cast takes 100, and the 10 that arrive while it runs are kept,
    // which leaves 260. No Wait() stands before the hit, so IncMana() itself sets the cast going.
    caster.IncMana(251);
    caster.IncMana(10);
    EXPECT_THAT(Hits(), ElementsAre("0:20"));
    EXPECT_EQ(caster.mMana, 260);
    // 260 for a price of 100 still reads as 1, since the rate is capped.
    EXPECT_EQ(caster.SkillTimeRate(), 1);
    Wait(2);
    caster.IncMana(10);
    // Hits() emptied the list above, so this is one new hit, of a second cast after the first has
    // ended.
    EXPECT_THAT(Hits(), ElementsAre("0:20"));
}

TEST_F(SkillCycle, AHeroWhoCastsByChanceHoldsBothSidesForFiveSeconds)
{
    UnitBase& enemy = Put(1, 0, {3, 0});
    Teach(caster, Triggered(eArouseCoolingTimeType::rate, 100));
    Teach(enemy, Triggered(eArouseCoolingTimeType::rate, 100));
    caster.UnitBaseSkillCoolTimePer(1);
    EXPECT_EQ(caster.SkillTimeRate(), 0) << "chance is never ready";
    EXPECT_TRUE(caster.UnitBaseFromSkillAttack());
    // Only the caster is stepped, so it is his lock that runs out after five seconds and frees the
    // enemy as well.
    Wait(5 - Step);
    EXPECT_THAT(Hits(), ElementsAre("0:20"));
    EXPECT_FALSE(caster.UnitBaseFromSkillAttack());
    EXPECT_FALSE(enemy.UnitBaseFromSkillAttack());

    Wait(Step);
    // The enemy has to be asked first, because a new cast of the caster would hold him again.
    EXPECT_TRUE(enemy.UnitBaseFromSkillAttack());
    EXPECT_FALSE(enemy.UnitBaseFromSkillAttack());
    EXPECT_TRUE(caster.UnitBaseFromSkillAttack()) << "an enemy's lock holds only himself";
}

TEST_F(SkillCycle, OtherTriggersNeverCast)
{
    for (const auto trigger : {eArouseCoolingTimeType::passive, eArouseCoolingTimeType::hit, eArouseCoolingTimeType::start})
    {
        Reset();
        Put(1, 0, {3, 0});
        // A threshold of 0 asks for nothing, so it is the kind of trigger that keeps the skill
        // back while mana, a direct call and time each try to set it off.
        Teach(caster, Triggered(trigger, 0));
        caster.IncMana(500);
        EXPECT_FALSE(caster.UnitBaseFromSkillAttack());
        Wait(10);
        EXPECT_THAT(Hits(), IsEmpty()) << NameOf(trigger);
    }
}

TEST_F(SkillCycle, WhereSkillsAreNotAutomaticTheBigOneWaitsForAHand)
{
    battle.meBattleType = eBattleType::TOrvo;
    Put(1, 0, {3, 0});
    Teach(caster, Row());
    // Twice the cooling time, with a target at hand: the skill is ready and still does not go off
    // by itself.
    Wait(4);
    EXPECT_FALSE(caster.UnitBaseFromSkillAttack());
    EXPECT_TRUE(caster.IsSkillCoolingMana());
    caster.SetApplySkillTimeArouse();
    Wait(1);
    EXPECT_THAT(Hits(), ElementsAre("0:20"));
    EXPECT_FALSE(caster.IsSkillCoolingMana());
}

TEST_F(SkillCycle, TheWalkIntoRangeTurnsToTheNextTargetAndEndsWithoutOne)
{
    UnitBase &first = Put(1, 0, {5, 0}), &second = Put(1, 1, {-6, 0});
    UnitBaseSkillTableData row = Row();
    row.mSkillAttackRange = 2;
    Teach(caster, row);
    // Two seconds cool the skill and the third is walked at 2 a second, up to x = 2. The first
    // target, at 5, is then 3 away and still outside the range of 2.
    Wait(3);
    EXPECT_EQ(caster.meState, eState::SkillMove);
    EXPECT_FLOAT_EQ(caster.mPosition.x, 2);

    first.SetStateDead();
    Wait(1);
    // He has turned towards -6 and walked for one second: 2 - 2 = 0.
    EXPECT_FLOAT_EQ(caster.mPosition.x, 0);
    second.SetStateDead();
    Wait(1);
    EXPECT_EQ(caster.meState, eState::Idle);

    Put(1, 3, {2, 0}); // exactly in range
    // The walk that came to nothing has not used up the skill, so it can be cast without cooling
    // again.
    EXPECT_TRUE(caster.UnitBaseFromSkillAttack());
    Wait(1);
    EXPECT_FLOAT_EQ(caster.mPosition.x, 0);
    EXPECT_THAT(Hits(), ElementsAre("3:20"));
}

TEST_F(SkillCycle, TheWalkIntoRangeIsOneWalkToTheEye)
{
    auto* figure = (new SceneObject("view"))->Add<Gait>();
    caster.ChangeObjectHero(figure);
    Put(1, 0, {9, 0});
    UnitBaseSkillTableData row = Row();
    row.mSkillAttackRange = 2;
    Teach(caster, row);
    // After two seconds of cooling he walks for two, from 9 away to 5, and is still outside the
    // range. An animation begun at every step would put many entries into the list.
    Wait(4);
    EXPECT_THAT(figure->begun, ElementsAre(eState::SkillMove));
}

TEST_F(SkillCycle, ACastWhoseTargetFallsBeforeTheHitIsDroppedUnlessItNeedsNone)
{
    for (const eNonTarget flag : {eNonTarget::off, eNonTarget::on})
    {
        Reset();
        UnitBase& enemy = Put(1, 0, {3, 0});
        UnitBaseSkillTableData row = Row();
        row.meSkillNonTarget = flag;
        Teach(caster, row);
        // The cooling is full and the cast has begun, but its hit is still half a second off.
        Wait(2);
        enemy.SetStateDead();
        Wait(1);
        EXPECT_THAT(Hits(), IsEmpty());
        // One second later a cast that was kept is still within its two seconds. It has nobody to
        // hit and runs on all the same.
        EXPECT_EQ(caster.UnitBaseFromIsSkill(), flag == eNonTarget::on);
        EXPECT_EQ(caster.IsSkillCoolingTime(), flag == eNonTarget::off) << "a dropped cast stays ready";
    }
}

TEST_F(SkillCycle, HitsReachThoseThatTheRowNames)
{
    using Target = eArouseTargetType;
    using Area = eArouseEffectRangeType;
    const struct
    {
        Target target;
        // 0 sets no limit: the first case hits all four.
        int count;
        Area area;
        // For `range` it is measured around the target. From slot 1, slot 2 is about 1.1 away and
        // inside 1.5, while slot 0 is about 2 away and outside.
        float radius;
        // 0 is no limit here either. With 2, the target himself counts as one, and slot 2 is left
        // out although he stands 1.8 from the target, within the 2.5.
        int most;
        // The order counts. Targets picked without an area come nearest first, those that an area
        // adds come by slot.
        std::vector<std::string> hits;
    } cases[] = {
        {Target::all, 0, Area::only, 0, 0, {"1:20", "2:20", "0:20", "3:20"}},
        {Target::hpmax, 1, Area::only, 0, 0, {"1:20"}}, // the nearest, whatever the kind's order
        {Target::distancemax, 2, Area::only, 0, 0, {"1:20", "2:20"}},
        {Target::opposite, 1, Area::only, 0, 0, {"0:20"}},
        {Target::frontrandom, 0, Area::only, 0, 0, {"1:20", "2:20", "0:20"}},
        {Target::noinnersight, 1, Area::only, 0, 0, {"2:20"}},
        {Target::attacker, 0, Area::only, 0, 0, {}},
        {Target::all, 0, Area::all, 3, 0, {"1:20", "2:20"}},
        {Target::distancemin, 1, Area::all, 3, 0, {"0:20", "1:20", "2:20", "3:20"}},
        {Target::distancemin, 1, Area::range, 1.5f, 0, {"1:20", "2:20"}}, // once, though he has moved
        {Target::opposite, 1, Area::range, 2.5f, 2, {"0:20", "1:20"}},
        {Target::distancemin, 1, Area::sector, 3, 0, {"0:20", "1:20"}},
        {Target::distancemin, 1, Area::updown, 3, 0, {"1:20", "2:20"}},
        {Target::opposite, 1, Area::positionfront, 3, 0, {"0:20"}},
        {Target::all, 0, Area::linkage, 0, 0, {}},
    };
    for (const auto& c : cases)
    {
        Reset();
        // Seen from the caster the four stand at 4, 2, about 2.7 and 5. By distance they are 1, 2,
        // 0, 3, so that order cannot be mistaken for the order of slots.
        Put(1, 0, {4, 0});
        UnitBase& nearest = Put(1, 1, {2, 0});
        nearest.mHealth = 1;
        // This mark is why noinnersight passes over the nearest and takes slot 2, the next one.
        nearest.AddDebuff(eBuff::weekness, &caster, 100, 1, "none");
        Put(1, 2, {2.5f, 1});
        Put(1, 3, {-5, 0});
        UnitBaseSkillTableData row = Row();
        row.meArouseTargetType = c.target;
        row.mSkillTargetCnt = c.count;
        row.meArouseEffectRangeType = c.area;
        row.mSkillEffectRange = c.radius;
        row.mSkillEffectMaxCnt = c.most;
        caster.meDirect = eDirect::Left;
        Teach(caster, row);
        Wait(2);
        // He moves between the start of the cast and its hit, and at 2.1 he is still the nearest.
        nearest.mPosition.x += 0.1f;
        Wait(1);
        EXPECT_THAT(Hits(), ElementsAreArray(c.hits)) << NameOf(c.target) << ", " << NameOf(c.area);
    }
}

TEST_F(SkillCycle, ATemptedCasterTurnsOnHisOwnSide)
{
    // The enemy is nearer, 1 against 3, so distance alone would choose him. The slots differ
    // because Hits() tells the slot and not the side.
    Put(1, 0, {1, 0});
    Put(0, 4, {-3, 0});
    Teach(caster, Row());
    caster.AddDebuff(eBuff::temptation, lane.Unit(1, 0), 100, 1, "none");
    Wait(3);
    EXPECT_THAT(Hits(), ElementsAre("4:20"));
}

TEST_F(SkillCycle, AChainOfCastsIsPaidOnce)
{
    Put(1, 0, {3, 0});
    // The chain is set up before the mana arrives, since IncMana() starts the first cast at once.
    Teach(caster, Triggered(eArouseCoolingTimeType::mana, 100)).ApplySubSkill(1, 2, 0.25f, 1, eArouseValueType::plus, 5);
    caster.IncMana(300);
    Wait(5);
    EXPECT_THAT(Hits(), ElementsAre("0:15", "0:15", "0:15", "0:15"));
    // One price of 100 off 300. Four casts paid one by one would cost 400, more than he has.
    EXPECT_EQ(caster.mMana, 200);
}

TEST_F(SkillCycle, SealsStopTheBigSkillOrAllAndRandomSkillsTakeTurns)
{
    const struct
    {
        eBuff seal;
        std::vector<float> cooled; // the big skill, another fixed one, the random one whose turn it is, and another
    } cases[] = {{eBuff::None, {1, 1, 1, 0}}, {eBuff::skill234, {0, 1, 1, 0}}, {eBuff::skill1234, {0, 0, 0, 0}}};
    for (const auto& [seal, cooled] : cases)
    {
        Reset();
        std::vector<UnitBaseSkill*> skills;
        for (int slot = 1; slot <= 4; slot++)
        {
            UnitBaseSkillTableData row = Row();
            row.meSkillType = eSkillType(slot);
            // Slots 3 and 4 go to the list of random skills, where only the one whose turn it is
            // cools. That is why the fourth stays at 0 even without a seal.
            row.meSkillActiveType = slot > 2 ? eSkillActiveType::random : eSkillActiveType::none;
            skills.push_back(&Teach(caster, row));
        }
        caster.AddDebuff(seal, &caster, 100, 1, "none");
        Wait(1);
        for (size_t i = 0; i < 4; i++) EXPECT_EQ(skills[i]->mUpdateCoolingTime, cooled[i]) << NameOf(seal) << ", skill " << i + 1;
    }

    // Goes on with the caster of the last case, who has all four skills and the seal that stops
    // them all.
    caster.ClearBuff();
    Put(1, 0, {3, 0});
    std::set<int> turns;
    // The turn is drawn at random, so the test gives it long enough for both places in the list of
    // two to come up.
    for (int second = 0; second < 200; second++)
    {
        Wait(1);
        turns.insert(caster.mRandSelect);
    }
    EXPECT_THAT(turns, ElementsAre(0, 1));
}

TEST_F(SkillCycle, AKindCanChangeDamageWatchOthersAndHoldItsHit)
{
    struct Guard : UnitBaseSkill
    {
        using UnitBaseSkill::OnSkillEffect;
        using UnitBaseSkill::UnitBaseSkill;
        float seen = 0;
        int tries = 0;
        // This is the amount to take off, not what remains: 10 - 4 = 6, and 3 - 4 stops at 0.
        float UnitBaseFromSkillDecreaseDamage(float) const override { return 4; }
        void UnitBaseToSkillObserver(UnitBase*, float damage) override { seen += damage; }
        // False says that the hit is not done, so the cast tries again at its next step. `tries`
        // counts up from 1, so the answer here stays false.
        bool OnSkillEffect() override { return ++tries < 0; }
    };
    const auto guard = std::make_shared<Guard>(eSkillType::Skill1, &caster);
    // Teach() would make a skill from the row's kind, so the steps it takes, adding and starting,
    // are done by hand for this one.
    guard->SetUnitBaseSkillTableData(Row());
    caster.Add(eSkillType::Skill1, guard);
    caster.UnitBaseToSkillStart();
    EXPECT_EQ(caster.UnitBaseFromSkillDecreaseDamage(10), 6);
    EXPECT_EQ(caster.UnitBaseFromSkillDecreaseDamage(3), 0);

    UnitBase& enemy = Put(1, 0, {3, 0});
    // The cast begins with the 16th of these 24 steps and its hit is due four steps later, so
    // steps 20 to 24 make the five tries.
    Wait(3);
    EXPECT_TRUE(caster.IsSkillPassiveWait());
    EXPECT_EQ(guard->tries, 5) << "at every step";

    enemy.AddSkillObserver(&caster);
    enemy.UnitBaseToSkillDamage(&caster, 7);
    caster.SetStateDead();
    // An observer who is dead is not told, and is dropped from the list. The sum stays 7 and does
    // not become 14.
    enemy.UnitBaseToSkillDamage(&caster, 7);
    EXPECT_EQ(guard->seen, 7);
    EXPECT_THAT(enemy.mLstUnitBaseObserver, IsEmpty());
}

TEST_F(SkillCycle, AHerosBigSkillHoldsEverybodyElseOnlyInATimedBattle)
{
    const struct
    {
        const char* what;
        eBattleType type;
        int side;
        eSkillType slot;
        bool isHeld;
    } cases[] = {
        {"a hero's big skill", eBattleType::Stage, 0, eSkillType::Skill1, true},
        {"his second", eBattleType::Stage, 0, eSkillType::Skill2, false},
        {"an enemy's", eBattleType::Stage, 1, eSkillType::Skill1, false},
        {"on the main lane", eBattleType::ZOrna, 0, eSkillType::Skill1, false},
    };
    for (const auto& [what, type, side, slot, isHeld] : cases)
    {
        SCOPED_TRACE(what);
        Reset();
        battle.meBattleType = type;
        Put(1, 0, {1, 0});
        UnitBase &owner = *lane.Unit(side, 0), &victim = *lane.Unit(1 - side, 0);
        owner.mDataHero->UID = victim.mDataHero->UID = 1; // so that the lane steps them
        lane.mIsStart = lane.mIsPlay = true;
        UnitBaseSkillTableData row = Row();
        row.meSkillType = slot;
        Teach(owner, row);
        // The buff lasts three seconds and the cooling uses two of them. The last one runs out
        // during the cast, unless the cast holds it.
        owner.AddBuff(eBuff::haste, &owner, 3, 10, "");

        Engine::Step(150, step); // it cools for two seconds and has hit after half a second more
        EXPECT_TRUE(owner.IsState(eState::SkillAttack));
        EXPECT_EQ(victim.GAMEPAUSE(), isHeld);
        EXPECT_EQ(victim.mHealth == 100, isHeld) << "hits wait too";
        Engine::Step(25, step);
        EXPECT_EQ(owner.IsBuff(eBuff::haste), isHeld) << "and so do buffs, also the caster's";

        Engine::Step(30, step);
        EXPECT_FALSE(lane.GAMEPAUSE() || victim.GAMEPAUSE() || owner.IsState(eState::SkillAttack));
        // The hit that was held is not lost: it lands once the hold has ended with the cast.
        EXPECT_LT(victim.mHealth, 100);
    }
}
