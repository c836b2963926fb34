/*
 * Lets three moving pictures run for two seconds and checks how far each has shifted inside its
 * frame. Two of them move without end, and the third only for the time that SetScrollTime gives
 * it.
 */
#include "engine/drawing/SpriteRenderer.h"
#include "engine/templates/Templates.h"
#include "presentation/ScrollingTexture.h"
#include "tests/support/GameTest.h"

using Scrolling = GameTest;

// The offset is the share of the picture that has gone by, and begins anew after a whole one.
TEST_F(Scrolling, PicturesMoveWithinTheirFrameForEverOrForAWhile)
{
    const SceneObject& sea = *Templates::Build(R"(<Node>
        <Node name="Water" is="SpriteRenderer, ScrollingTexture" ScrollSpeed_="0.75 0"/>
        <Node name="Foam" is="SpriteRenderer, UIAnimatingBackground" uvAnimationRate="0.25 0.5"/>
        <Node name="Ship" is="SpriteRenderer, OffsetScrolling" scrollSpeed="0.1"/></Node>)",
        "sea", nullptr);
    const auto offset = [&](const char* name) { return sea.Find(name)->Get<SpriteRenderer>()->offset; };
    sea.GetBelow<OffsetScrolling>()->SetScrollTime(1);
    // A hundred steps of 0.02 make two seconds. Water goes 0.75 * 2 = 1.5, of which 0.5 remains
    // after a whole picture, and Foam goes 0.25 * 2 = 0.5. The tolerance leaves room for one step
    // more or less, at most 0.015.
    Engine::Step(100, 0.02f);
    EXPECT_NEAR(offset("Water").x, 0.5f, 0.02f);
    EXPECT_NEAR(offset("Foam").x, 0.5f, 0.02f);
    EXPECT_NEAR(offset("Ship").x, 0.2f, 0.01f) << "twice its speed, for one second";
}
