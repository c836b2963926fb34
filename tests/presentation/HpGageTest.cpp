/*
 * Checks when a unit's health bar is seen and how it shows a shield. The fixture builds the bar on
 * a canvas, ties it to the fox and waits until the first full gauge has gone out of sight. SetGage
 * takes shares from 0 to 1, health first and the shield second.
 */
#include "tests/presentation/Battlefield.h"

#include "battle/screen/HpGage.h"

namespace
{
class HealthBar : public BattlefieldTest
{
protected:
    HealthBar()
    {
        SceneObject* canvas = Templates::Build(
            R"(<Canvas><Node is="HpGage"><Node name="Root"><Image name="mImg_HpGage"/><Image name="mImg_HPGageReducer"/>
            <Image name="mImg_HpGageShield"/><Image name="mImg_HpGageShieldReducer"/></Node></Node></Canvas>)",
            "screen", nullptr);
        bar = canvas->GetBelow<HpGage>();
        bar->SetUnitBase(&fox);
        bar->SetGage(1, 0, 0);
        Wait(1.1f);
    }
    bool IsSeen() const { return bar->Root->IsActive(); }

    HpGage* bar;
};
}

TEST_F(HealthBar, ShowsALossUntilItHasBeenSeen)
{
    EXPECT_FALSE(IsSeen());
    bar->SetGage(0.9f, 0, 0);
    // The loss stays in sight through 2.7 seconds and is gone by 3.2. Filling up to 1 afterwards
    // does not bring the bar back.
    Wait(1.9f);
    EXPECT_TRUE(IsSeen());
    Wait(0.8f);
    EXPECT_TRUE(IsSeen());
    Wait(0.5f);
    EXPECT_FALSE(IsSeen());
    bar->SetGage(1, 0, 0); // healed
    Wait(0.1f);
    EXPECT_FALSE(IsSeen());
}

TEST_F(HealthBar, AShieldIsThereAtOnceAndGoesWithTheUnit)
{
    // Nothing is waited for before the checks: both fills must be right as soon as the call
    // returns.
    bar->SetGage(0.5f, 0.8f, 0);
    EXPECT_TRUE(bar->mImg_HpGageShield->Owner()->IsActive());
    EXPECT_EQ(bar->mImg_HpGageShield->fillAmount, 0.8f);
    EXPECT_EQ(bar->mImg_HpGage->fillAmount, 0.5f);
    bar->SetGage(0.5f, 0.4f, 0);
    Wait(0.1f);
    EXPECT_TRUE(IsSeen());
    fox.mObjectHero->SetActive(false);
    // A tenth of a second is far too short for the bar to go by itself, so it is the hidden unit
    // that takes it away.
    Wait(0.1f);
    EXPECT_FALSE(IsSeen());
}
