/*
 * Checks where battle effects appear, how they move, when they end and how their objects are used
 * again. Entry describes an effect, Make lets the fox aim it at the other unit and the bear, in
 * that order, and Shown finds what is on display by name. An effect that ends goes back to
 * EffectManager and may be handed out again, so several tests look at an effect's second use.
 * Tests that change the battle speed or hold the clock put it back at the end.
 */
#include "tests/presentation/Battlefield.h"

#include "base/DateTime.h"

namespace
{
class Effects : public BattlefieldTest
{
protected:
    static SODataEffect::Effect Entry(eEffectType type, const char* name = "hit")
    {
        SODataEffect::Effect effect;
        effect.effecttype = type;
        effect.effectpos = eEffectPos::hitpoint;
        effect.goeffect = std::string("Prefabs/3_FX/") + name;
        return effect;
    }
    void Make(const SODataEffect::Effect& effect) { effects.MakeEffect(false, &fox, Aim({&other, &bear}), effect, 0); }

    EffectManager& effects = EffectManager::Instance();
};
}

TEST_F(Effects, EachKindAppearsWhereItBelongs)
{
    const struct
    {
        eEffectType type;
        // The hitpoint lies 0.4 beside a unit, and the three stand at 0, 4 and 6. A hit appears on
        // each target, a bullet starts from the fox once per target, and a wide effect appears
        // once, at the first target.
        std::vector<float> places;
    } cases[] = {{eEffectType::none, {}}, {eEffectType::arouse, {0.4f}}, {eEffectType::hit, {4.4f, 6.4f}},
        {eEffectType::bullet, {0.4f, 0.4f}}, {eEffectType::wide, {4.4f}}};
    for (const auto& [type, places] : cases)
    {
        Make(Entry(type));
        std::vector<float> found;
        for (const UnitBaseEffect* effect : Shown("hit")) found.push_back(effect->Owner()->WorldPosition().x);
        // The order in which effects are found does not matter here, only their places.
        std::ranges::sort(found);
        EXPECT_THAT(found, testing::Pointwise(testing::FloatNear(0.001f), places)) << NameOf(type);
        effects.ClearSkillEffect();
        EXPECT_EQ(Shown("hit").size(), 0u);
    }
}

TEST_F(Effects, TargetsWithoutAViewAreLeftOut)
{
    other.mObjectHero->Remove();
    Make(Entry(eEffectType::hit));
    EXPECT_EQ(Shown("hit").size(), 1u);
    Make(Entry(eEffectType::wide)); // whose place would be that of the first
    // Still the one from before: the wide effect is not moved on to the second target.
    EXPECT_EQ(Shown("hit").size(), 1u);
}

TEST_F(Effects, ABulletFliesToWhereItsTargetIsAndLeavesAHit)
{
    SODataEffect::Effect shot = Entry(eEffectType::bullet, "shot");
    shot.lsttarget.emplace_back().goeffect = "Prefabs/3_FX/after";
    // The bullet covers 4 units in a second: after half a second it has gone from 0.4 to 2.4.
    fox.mAttackPerSec = 4;
    effects.MakeEffect(false, &fox, Aim({&other}), shot, 0);
    Wait(0.5f);
    EXPECT_THAT(Shown("shot")[0]->Owner()->WorldPosition(), IsAt(2.4f, 1.2f));
    // While paused the bullet must stand still, as a further second of flight would have brought
    // it to its target.
    effects.SetSkillEffectPause(true);
    Wait(1);
    EXPECT_EQ(Shown("after").size(), 0u);
    effects.SetSkillEffectPause(false);
    // Moves the hitpoint to 3.0, so 0.6 is left, which takes 0.15 seconds. Towards the old place
    // at 4.4 it would still be flying after 0.2.
    Put(other, {2.6f, 0});
    Wait(0.2f);
    EXPECT_EQ(Shown("shot").size(), 0u);
    ASSERT_EQ(Shown("after").size(), 1u);
    // The hit hangs on the target's object and so moves along with it.
    EXPECT_EQ(Shown("after")[0]->Owner()->Parent(), other.mObjectHero->Owner());
    Wait(2.1f);
    EXPECT_EQ(Shown("after").size(), 0u);
}

TEST_F(Effects, LivesAreBattleTime)
{
    // At double speed two seconds of life are over after one second of waiting, between the two
    // checks.
    UnitBaseData::Instance().SetSpeed(2.0f);
    SODataEffect::Effect hit = Entry(eEffectType::hit);
    hit.destorytime = 0; // stands for two seconds
    Make(hit);
    Wait(0.9f);
    EXPECT_EQ(Shown("hit").size(), 2u);
    Wait(0.2f);
    EXPECT_EQ(Shown("hit").size(), 0u);
    UnitBaseData::Instance().ResetSpeed();
}

TEST_F(Effects, AUnitThatGoesTakesItsEffectsWithItAndOthersGoOn)
{
    Make(Entry(eEffectType::hit));
    Make(Entry(eEffectType::bullet, "shot"));
    bear.mObjectHero->Remove();
    // The hit on the other unit stays, while the one on the bear goes with its view.
    EXPECT_EQ(Shown("hit").size(), 1u);
    Wait(10); // the bullet flies to where the bear was last seen
    EXPECT_EQ(Shown("shot").size(), 0u);
    Make(Entry(eEffectType::hit));
    // The earlier hit has run out during the wait, and the bear has no view, so this is the new
    // one on the other unit.
    EXPECT_EQ(Shown("hit").size(), 1u);
}

TEST_F(Effects, AppearEndsByItselfAndSaysSoOnce)
{
    int ended = 0;
    UnitBaseEffect* effect = effects.MakeEffectPool("appear", {1, 2}, nullptr, "Layer01Effect", [&] { ended++; });
    ASSERT_TRUE(effect);
    Wait(2.1f);
    EXPECT_EQ(ended, 1);
    // Ending it again must not call back again. The pointer is still good, since an ended effect
    // is kept for a while rather than destroyed.
    effect->Release();
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(effects.MakeEffectPool("nothing", {}, nullptr, "Layer01Effect", {}));
}

TEST_F(Effects, OnlyWhatHasBeenIdleForLongIsDestroyed)
{
    Clock::Hold(DateTime::From(2024, 1, 1));
    Make(Entry(eEffectType::hit));
    // A Ref turns false once its object is destroyed, which a bare pointer could not tell.
    const Ref<UnitBaseEffect> used = Shown("hit")[0], idle = Shown("hit")[1];
    used->Release();
    idle->Release();
    SODataEffect::Target hit;
    hit.goeffect = "Prefabs/3_FX/hit";
    const UnitBaseEffect* again = effects.MakeEffectTarget(false, &fox, &other, hit, 0);
    // Either of the two may be handed out again, but a third must not be made.
    EXPECT_TRUE(again == used.Get() || again == idle.Get());
    Clock::Move(121);
    // The idle effect goes once another has been made and released after the clock has moved on.
    // The one in use stays, however old it is.
    Make(Entry(eEffectType::arouse, "after"));
    Shown("after")[0]->Release();
    // Exactly one of them is left, whichever it was.
    EXPECT_NE(bool(used), bool(idle));
    EXPECT_EQ(Shown("hit").size(), 1u);
    Clock::Hold({});
}

TEST_F(Effects, ASkeletonRepeatsWhileItFlies)
{
    for (const eEffectType type : {eEffectType::bullet, eEffectType::hit})
    {
        effects.MakeEffect(false, &fox, Aim({&bear}), Entry(type, "bird"), 0);
        Wait(1); // two and a half rounds
        ASSERT_EQ(Shown("bird").size(), 1u);
        const float wing = Shown("bird")[0]->Owner()->Get<Skeleton>()->BonePlace("hitpoint")->y;
        // Half way through a round the wing is up at 1.7. The bullet is still repeating and so is
        // caught there, while the hit has played once and rests at 1.2.
        EXPECT_FLOAT_EQ(wing, type == eEffectType::bullet ? 1.7f : 1.2f) << NameOf(type);
        effects.ClearSkillEffect();
    }
}

TEST_F(Effects, AClearedEffectIsNotEndedByTheUnitThatItOnceStoodOn)
{
    effects.MakeEffect(false, &fox, Aim({&other}), Entry(eEffectType::hit), 0);
    effects.ClearSkillEffect();
    effects.MakeEffect(false, &fox, Aim({&bear}), Entry(eEffectType::hit), 0);
    // The effect now on the bear may be the very object that stood on the other unit. It would
    // vanish here if that unit still counted it as its own.
    other.mObjectHero->Clear();
    EXPECT_EQ(Shown("hit").size(), 1u);
}
