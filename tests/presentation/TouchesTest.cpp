/*
 * Checks the marks that a finger leaves on the screen and the flag that tells whether one is down.
 * Touches are fed in by hand, and an engine step follows before the result is read. Marks counts
 * the TimeEffect objects below the top objects of the scene.
 */
#include "engine/Touches.h"
#include "presentation/effects/TimeEffect.h"
#include "state/DataUserMgr.h"
#include "tests/presentation/Battlefield.h"

namespace
{
class TouchMarks : public BattlefieldTest
{
protected:
    TouchMarks()
    {
        Templates::Build(
            R"(<Canvas><Node is="TouchEffect, TimeEffectObjectPoolInstance" mTemplates="Prefabs/2_UI/TouchMark"/></Canvas>)",
            "screen", nullptr);
        Engine::Step();
    }
    static size_t Marks()
    {
        size_t count = 0;
        for (SceneObject* top : Engine::TopObjects()) count += top->GetAllBelow<TimeEffect>(false).size();
        return count;
    }
};
}

TEST_F(TouchMarks, ATapLeavesOneForHalfASecond)
{
    Touches::Press({100, 200});
    Engine::Step();
    EXPECT_TRUE(DataUserMgr::Instance().IsTouching);
    ASSERT_EQ(Marks(), 1u);
    Touches::Release();
    Wait(0.4f);
    EXPECT_FALSE(DataUserMgr::Instance().IsTouching);
    // Still there 0.4 seconds after the release and gone at 0.6.
    EXPECT_EQ(Marks(), 1u);
    Wait(0.2f);
    EXPECT_EQ(Marks(), 0u);
}

TEST_F(TouchMarks, AQuickDragLeavesManyAndASlowOneFew)
{
    static constexpr struct
    {
        float pixels;
        // The press leaves one mark, and ten moves of 3 pixels leave ten more. Moves of 1 pixel
        // leave none, although they add up to 10, so the way is not summed over the steps.
        size_t marks;
    } cases[] = {{3, 11}, {1, 1}};
    for (const auto& [pixels, marks] : cases)
    {
        Touches::Press({100, 200});
        Engine::Step(1, 0.02f);
        for (int i = 1; i <= 10; i++)
        {
            Touches::Move({100 + pixels * float(i), 200});
            Engine::Step(1, 0.02f);
        }
        // The drag takes 0.22 seconds in all, so no mark has run out before the count.
        EXPECT_EQ(Marks(), marks) << pixels;
        Touches::Release();
        // Lets the marks of this case disappear before the next one counts.
        Wait(1);
    }
}

TEST_F(TouchMarks, ACallThatTakesTheTouchAwayEndsIt)
{
    Touches::Press({100, 200});
    Engine::Step();
    // No release follows, so the flag has to fall by the cancelling alone.
    Touches::CancelAll();
    Engine::Step(2);
    EXPECT_FALSE(DataUserMgr::Instance().IsTouching);
}
