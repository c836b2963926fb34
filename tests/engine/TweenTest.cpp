/*
 * Starts tweens on a card, steps the engine by known times and checks the values, the end of each
 * tween and the order in which the ends are told. A tween is set up by chained calls after it is
 * made and moves nothing until the next step; the handlers made by Tell add their word to one
 * string.
 */
#include "tests/engine/EngineTest.h"

#include "engine/animation/Tween.h"

class Tweens : public EngineTest
{
protected:
    SceneObject* card = new SceneObject("card");
    std::string told;
    std::function<void()> Tell(const char* text)
    {
        return [this, text] { told += text; };
    }
};

TEST_F(Tweens, ReachTheirGoalExactlyAndThenSaySo)
{
    card->SetPosition({1, 2, 3});
    card->SetActive(false); // goes on all the same
    Tween::Move(card, {0.1f, 20, 3}).Lasting(0.2f).Then(Tell("there"));
    EXPECT_EQ(card->Position(), Vector3(1, 2, 3));
    Engine::Step(1, 0.1f);
    // Half way, eased: 1 - 0.5 * 0.5 = 0.75.
    EXPECT_NEAR(card->Position().y, 2 + 18 * 0.75f, 1e-4f); // out quad
    EXPECT_EQ(told, "");
    Engine::Step(1, 0.1f);
    EXPECT_EQ(card->Position(), Vector3(0.1f, 20, 3));
    EXPECT_EQ(told, "there");

    float counter = 0; // sixty frames add up to a little less than a second
    Tween::Value(card, 0, 1000, [&](float value) { counter = value; }).Lasting(1).Eased(EaseLinear);
    Engine::Step(61);
    EXPECT_EQ(counter, 1000);
}

TEST_F(Tweens, FollowEachOtherWithoutLosingTime)
{
    card->SetScale({1, 1, 1});
    const Tween up = Tween::Scale(card, {1.2f, 1.2f, 1}).Lasting(0.05f).Eased(EaseLinear).Then(Tell("up "));
    const Tween back = Tween::Scale(card, {1, 1, 1}).Lasting(0.05f).Eased(EaseLinear).Following(up).Then(Tell("back "));
    const Tween gone = Tween::Fade(card, 0).Lasting(0.1f).After(0.1f).Following(back).Then(Tell("gone "));
    Engine::Step(1, 0.075f);
    // Up ends at 0.05 and back has had the other 0.025, half its way from 1.2 to 1. It takes its
    // start when it begins; at creation the scale was still 1.
    EXPECT_NEAR(card->Scale().x, 1.1f, 1e-5f);
    Engine::Step(1, 0.075f);
    // At 0.15 seconds gone is still in its delay, which runs from 0.1 to 0.2.
    EXPECT_EQ(card->Alpha(), 1);
    EXPECT_TRUE(gone.IsRunning());
    Engine::Step(1, 1);
    EXPECT_EQ(card->Alpha(), 0);
    EXPECT_EQ(told, "up back gone ");
}

TEST_F(Tweens, CompletionsComeInTheOrderOfEnding)
{
    Tween::Delay(card, 0.3f).Then(Tell("c"));
    Tween::Delay(nullptr, 0.2f).Then(Tell("b"));
    const Tween first = Tween::Delay(card, 0.1f).Then(Tell("a"));
    Tween::Delay(card, 0.15f).Following(first).Then(Tell("x"));
    Engine::Step(1, 1);
    // All end within one frame: a 0.1, b 0.2, x 0.1 + 0.15 = 0.25, c 0.3.
    EXPECT_EQ(told, "abxc");
}

TEST_F(Tweens, EndSilentlyWhenStoppedAndWithTheirObject)
{
    float value = -1;
    Tween wobble =
        Tween::Value(card, 0, 8, [&](float v) { value = v; }).Lasting(1).Eased(EaseLinear).BackAndForth().Then(Tell("never"));
    // Back and forth has no end, and a stopped tween does not count as ended, so this one has no
    // turn.
    Tween::Delay(card, 0).Following(wobble).Then(Tell("never"));
    Engine::Step(1, 1.5f);
    // Half a second into the way back from 8 to 0; after the pause, 1.75 gives 2.
    EXPECT_EQ(value, 4);
    Tween::Pause(card, true);
    Engine::Step(1, 0.25f);
    EXPECT_EQ(value, 4);
    Tween::Pause(card, false);
    Engine::Step(1, 0.25f);
    EXPECT_EQ(value, 2);
    wobble.Stop();

    Tween::Move(card, {5, 5}).Lasting(0.1f).Then(Tell("never"));
    card->Destroy();
    Engine::Step(3, 0.1f);
    EXPECT_EQ(value, 2);
    EXPECT_EQ(told, "");
}

TEST_F(Tweens, OnlyThoseOfRealTimeMoveWhileTheGameStandsStill)
{
    Time::SetScale(0);
    Tween::Move(card, {5, 0}).Lasting(0.1f);
    Tween::Rotate(card, 90).Lasting(0.1f).InRealTime();
    Engine::Step(2, 0.1f);
    EXPECT_EQ(card->Position().x, 0);
    EXPECT_EQ(card->Rotation(), 90);
}
