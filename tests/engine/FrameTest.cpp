// One frame after another: fixed steps, clocks, quitting.
#include "tests/engine/EngineTest.h"

#include "base/DateTime.h"

#include <SDL2/SDL_events.h>

#include <thread>

using testing::ElementsAre;

namespace
{
// Adds up what the engine calls. The seconds are summed from Time::Delta(), which is read inside
// the hook, so they show what a component is told rather than what was passed to Step().
class Counter : public Component
{
public:
    int fixedSteps = 0, frames = 0, quits = 0;
    float seconds = 0, fixedSeconds = 0;
    bool isReady = true;
    std::vector<bool> pauses;

    void OnFixedStep() override
    {
        fixedSteps++;
        fixedSeconds += Time::Delta();
    }
    void OnFrame() override
    {
        frames++;
        seconds += Time::Delta();
    }
    void OnPaused(bool isPaused) override { pauses.push_back(isPaused); }
    bool OnQuitAsked() override { return isReady; }
    void OnQuit() override { quits++; }
};
COMPONENTS(Counter)
}

class FrameTest : public EngineTest
{
protected:
    Counter* counter = (new SceneObject("counter"))->Add<Counter>();
};

TEST_F(FrameTest, FixedStepsKeepPaceWithTheGameAndNeverRunAway)
{
    // One second in 60 frames holds 50 fixed steps of 0.02 seconds. Rounding may move one of them
    // across the end.
    Engine::Step(60, 1 / 60.0f);
    EXPECT_NEAR(counter->fixedSteps, 50, 1);
    EXPECT_EQ(counter->frames, 60);
    counter->fixedSteps = 0;
    // Ten seconds would be 500 steps, but one frame makes 5 at most. The rest is dropped: the next
    // 0.02 seconds add a single step. OnFrame() still gets the full time, 1 + 10 + 0.02.
    Engine::Step(1, 10); // a stall
    EXPECT_EQ(counter->fixedSteps, 5);
    Engine::Step(1, 0.02f);
    EXPECT_EQ(counter->fixedSteps, 6);
    EXPECT_NEAR(counter->seconds, 11.02f, 1e-3f);
}

TEST_F(FrameTest, TimeScaleZeroStopsFixedStepsAndGameTimeOnly)
{
    Time::SetScale(0);
    const double now = Time::Now(), realNow = Time::RealNow();
    const DateTime utc = Clock::UtcNow();
    Engine::Step(10, 0.1f);
    EXPECT_EQ(counter->fixedSteps, 0);
    EXPECT_EQ(counter->frames, 10);
    EXPECT_EQ(counter->seconds, 0);
    EXPECT_EQ(Time::Now(), now);
    // Ten frames of 0.1 seconds move the real clock and UtcNow() by a second, although the test
    // does not wait that long.
    EXPECT_NEAR(Time::RealNow() - realNow, 1, 1e-6);
    EXPECT_GE(Clock::UtcNow().SecondsSince(utc), 0.99);
}

TEST_F(FrameTest, QuittingCanBePutOffUntilSomebodyIsReady)
{
    counter->isReady = false;
    Engine::Quit();
    Engine::Quit(); // somebody closes the window again
    EXPECT_FALSE(Engine::IsQuitting());
    EXPECT_EQ(counter->quits, 0);
    counter->isReady = true;
    Engine::Quit();
    EXPECT_TRUE(Engine::IsQuitting());
    EXPECT_EQ(counter->quits, 1);
}

TEST_F(FrameTest, AMinimisedGameGetsTheFramesThatItNeedsToEnd)
{
    Open({.width = 54, .height = 96, .isOffscreen = true, .isSilent = true});
    counter = (new SceneObject("counter"))->Add<Counter>();
    counter->isReady = false;
    // The first request to quit is refused, so Run() returns only if time goes on for a minimised
    // game and this call is reached.
    counter->CallLater("ready", 0.05f, [this] {
        counter->isReady = true;
        Engine::Quit();
    });
    SDL_Event minimise{.window = {SDL_WINDOWEVENT, 0, 0, SDL_WINDOWEVENT_MINIMIZED, 0, 0, 0, 0, 0}}, close{.type = SDL_QUIT};
    SDL_PushEvent(&minimise);
    SDL_PushEvent(&close);
    alarm(60); // else it would never end
    Engine::Run();
    alarm(0);
    EXPECT_THAT(counter->pauses, ElementsAre(true));
    EXPECT_EQ(counter->quits, 1);
}

TEST_F(FrameTest, CallsFromOtherThreadsArriveOnALaterFrame)
{
    ExpectError("lost");
    int calls = 0;
    // Joining makes sure that the call is queued, so the 0 below shows that it waits for a frame.
    std::thread([&] { Engine::CallOnMainThread([&] { calls++; }); }).join();
    Engine::CallOnMainThread([] { throw std::runtime_error("lost"); });
    EXPECT_EQ(calls, 0);
    Engine::Step();
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(faults, ElementsAre("a call: lost"));
    Engine::Pause(true);
    EXPECT_THAT(counter->pauses, ElementsAre(true));
}
