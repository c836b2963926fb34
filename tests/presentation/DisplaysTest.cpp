/*
 * Checks what the view of a unit shows: its pose, places for effects, skin, size, buff signs,
 * fading, layer and speed. Most tests call the fox's view directly and then read the skeleton, the
 * object's scale or the effects found by Shown. The test of lasting signs goes through the unit's
 * own buffs instead, so that their running out drives the view. Time moves only through Wait or
 * BuffUpdate, which makes the moments in between exact enough to test.
 */
#include "tests/presentation/Battlefield.h"

namespace
{
class Displays : public BattlefieldTest
{
protected:
    // Both references are bound when the fixture is built, which works because the fox belongs to
    // the base class and is ready by then.
    UnitBaseObject& view = *fox.mObjectHero;
    Skeleton& figure = *view.Owner()->Get<Skeleton>();
    Vector3 Chest() { return view.EffectPos(eEffectPos::hitpoint); }
};
}

TEST_F(Displays, AnAttackShowsItsEffectWhenItHitsAndThenTheUnitStandsAgain)
{
    SODataEffect::Effect hit;
    hit.anitype = eAniType::attack_1;
    hit.goeffect = "Prefabs/3_FX/hit";
    hit.effectpos = eEffectPos::hitpoint;
    view.mSODataEffect.lstEffect = {hit};
    fox.meState = eState::Attack;
    // The pose changes at once and lifts the hitpoint from 1.2 to 1.7, but the effect waits for
    // the blow: it is absent after 0.1 seconds and there after 0.3. After 0.5 seconds the unit
    // stands as before.
    view.OnAttack(eDirect::Right, {}, Aim({&bear}));
    EXPECT_THAT(Chest(), IsAt(0.4f, 1.7f));
    Wait(0.1f);
    EXPECT_EQ(Shown("hit").size(), 0u);
    Wait(0.2f);
    ASSERT_EQ(Shown("hit").size(), 1u);
    // The bear stands at 6, 0, and its hitpoint lies 0.4 to the side and 1.2 up.
    EXPECT_THAT(Shown("hit")[0]->Owner()->WorldPosition(), IsAt(6.4f, 1.2f));
    Wait(0.2f);
    EXPECT_THAT(Chest(), IsAt(0.4f, 1.2f));
}

TEST_F(Displays, PlacesOfEffectsFollowFacingAndSize)
{
    view.OnPos(eDirect::Left, {2, 0});
    view.SetScale(0.8f);
    // Facing left mirrors the offset and the scale shrinks it: 2 - 0.4 * 0.8 = 1.68 and 1.2 * 0.8
    // = 0.96. The second scale multiplies the first: 2 - 0.4 * 0.8 * 0.5 = 1.84.
    EXPECT_THAT(Chest(), IsAt(1.68f, 0.96f));
    view.SetPosScale(0.5f);
    EXPECT_THAT(Chest(), IsAt(1.84f, 0.48f));
    EXPECT_THAT(view.EffectPos(eEffectPos::pivot), IsAt(2, 0)); // without such a bone
    // This place does not depend on where the unit stands.
    EXPECT_THAT(view.EffectPos(eEffectPos::entire), IsAt(0, 0));
    EXPECT_THAT(view.EffectPos(eEffectPos::bottom), IsAt(2, 0));
    view.SetTarget(&bear);
    // With a target set, the bottom is that of the target and no longer the unit's own.
    EXPECT_THAT(view.EffectPos(eEffectPos::bottom), IsAt(6, 0));
}

TEST_F(Displays, SkinsCountWithoutTheDefaultOne)
{
    static constexpr struct
    {
        const char* skin;
        // Zero is the answer for the first real skin, for the default one and for "green" alike,
        // so it does not tell them apart.
        int number;
    } cases[] = {{"red", 0}, {"default", 0}, {"blue", 1}, {"green", 0}};
    for (const auto& [skin, number] : cases)
    {
        view.SetSkin(skin);
        EXPECT_EQ(view.FindSkin(), number) << skin;
    }
}

TEST_F(Displays, AUnitGrowsLittleByLittleAndBackWhenTheBuffIsGone)
{
    // Without the flag the size is set at once, and it becomes the one to which OnBuffClear
    // returns.
    view.SetScale(1.5f);
    view.SetScale(2, true);
    Wait(0.3f);
    // A quarter of the way from 1.5 to 2. Even growth that ended within 0.7 seconds would have
    // reached at least 1.71 by now.
    EXPECT_NEAR(view.Owner()->Scale().y, 1.625f, 0.03f); // slowly at first
    Wait(0.4f);
    EXPECT_EQ(view.Owner()->Scale().y, 2);
    view.OnBuffClear();
    Wait(0.7f);
    EXPECT_EQ(view.Owner()->Scale().y, 1.5f);
}

TEST_F(Displays, BuffsStandInARowAndAStunAboveThem)
{
    // "power" is asked for twice and must still appear once.
    for (const char* name : {"power", "haste", "shield", "power"}) view.AddBuffEffect(name, eBuff::attack, nullptr);
    view.OnWait(eDirect::Right, {}, {}, {{"stars", 0}});
    std::vector<Vector3> places;
    for (const char* name : {"power", "haste", "shield", "stars"})
    {
        ASSERT_EQ(Shown(name).size(), 1u) << name;
        places.push_back(Shown(name)[0]->Owner()->WorldPosition());
    }
    // The signs stand 0.5 apart around the middle, in the order in which they came. When one of
    // the three goes, the other two close up to -0.25 and 0.25.
    EXPECT_THAT(places, testing::ElementsAre(IsAt(-0.5f, 0), IsAt(0, 0), IsAt(0.5f, 0), IsAt(0, 0.5f)));
    view.OnIdle(eDirect::Right, {});
    EXPECT_EQ(Shown("stars").size(), 0u);
    view.RemoveBuffEffect("haste");
    EXPECT_THAT(Shown("shield")[0]->Owner()->WorldPosition(), IsAt(0.25f, 0));
    // Both remaining signs were added under this buff, so one call clears them.
    view.OnBuffClear(eBuff::attack);
    EXPECT_EQ(Shown("power").size() + Shown("shield").size(), 0u);
}

TEST_F(Displays, ASignStaysWhileAnyBuffCallsForIt)
{
    fox.AddBuff(eBuff::attack, &other, 2, 5, "power");
    fox.AddBuff(eBuff::attack, &bear, 4, 5, "power");
    fox.AddDebuff(eBuff::attack, &bear, 1, 5, "haste");
    fox.AddBuff(eBuff::defense, &bear, 6, 5, "power");
    // The buffs last 2, 4 and 6 seconds, and the checks fall at 1.1, 2.1, 4.1 and 6.1, just after
    // something has ended. The sign outlives the first two because the third, of another kind,
    // still calls for it. The debuff lasts one second, so "haste" is gone at the first check.
    const std::pair<float, size_t> signs[] = {{1.1f, 1}, {1, 1}, {2, 1}, {2, 0}}; // seconds later, and how many of "power"
    for (const auto& [seconds, count] : signs)
    {
        fox.BuffUpdate(seconds);
        EXPECT_EQ(Shown("power").size(), count);
        EXPECT_EQ(Shown("haste").size(), 0u);
    }
}

TEST_F(Displays, WhoComesBackWhileVanishingStays)
{
    view.OnHide(2);
    Wait(1);
    EXPECT_LT(figure.color.a, 0.6f);
    view.OnShow(0.2f);
    // Runs past the two seconds of the hiding, which would darken the figure again if it were
    // still at work.
    Wait(2);
    EXPECT_EQ(figure.color.a, 1);
}

TEST_F(Displays, TheLayerBehindIsKnown)
{
    static constexpr struct
    {
        const char *layer, *behind;
    } cases[] = {
        {"Layer01", "LayerBack"}, {"Layer12", "Layer11"}, {"LayerBGMiddle", "LayerBGMiddle"}, {"LayerBack", "LayerBack"}};
    for (const auto& [layer, behind] : cases)
    {
        view.SetSortingLayerID(layer);
        EXPECT_EQ(view.GetSortingLayerIDPrev(), behind);
        // Asking for the layer behind must leave the unit's own layer as it was. Layers with
        // nothing behind them answer with themselves.
        EXPECT_EQ(view.GetSortingLayerID(), layer);
    }
}

TEST_F(Displays, OnAScreenEverybodyMovesAtNormalSpeed)
{
    UnitBaseData::Instance().SetSpeed(2.0f);
    SceneObject* canvas = Templates::Build(
        R"(<Canvas><Skeleton is="SkeletonUnitUIObject" data="Skeletons/fox" size="200 200"/></Canvas>)", "screen", nullptr);
    UnitBaseObject* shown = canvas->GetBelow<UnitBaseObject>();
    // The same calls on both views: the one on the canvas keeps a time scale of 1 and reports skin
    // 0, while the one in battle takes the speed of 2 and reports "blue" as 1.
    for (UnitBaseObject* each : {shown, &view})
    {
        each->PlayAnimation(eAniType::attack_1, false);
        each->SetSkin("blue");
        EXPECT_EQ(each->FindSkin(), each == shown ? 0 : 1);
        EXPECT_EQ(each->Owner()->Get<Skeleton>()->timeScale, each == shown ? 1 : 2);
    }
    // The speed is held by a shared instance, so it is put back for whatever runs next.
    UnitBaseData::Instance().ResetSpeed();
}
