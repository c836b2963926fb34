/*
 * Keeps the clocks and makes the frames. RunFrame does one frame in a fixed order: clocks, events,
 * answers and calls from other threads, fixed steps, touches, the frame passes, drawing, and at
 * last scenes and preferences. Run repeats it by the wall clock until the program quits, while
 * Step makes a given number of frames with a length chosen by the caller. Both share the one frame
 * state, which EndFrames resets.
 */
#include "engine/Frame.h"

#include "engine/Engine.h"
#include "engine/Events.h"
#include "engine/Touches.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Layout.h"
#include "engine/objects/Life.h"
#include "engine/objects/Scenes.h"
#include "engine/sprites/Picture.h"
#include "engine/system/Network.h"
#include "engine/system/Web.h"
#include "engine/widgets/Touchable.h"

#include "base/DateTime.h"
#include "base/Log.h"
#include "base/storage/Preferences.h"

#include <algorithm>
#include <chrono>
#include <mutex>
#include <thread>

namespace
{
struct
{
    uint64_t number = 0;
    float seconds = 0, realSeconds = 0, scale = 1;
    double now = 0, realNow = 0;
    double untilFixedStep = 0; // game time that no fixed step has covered yet
    bool isInFrame = false, isInFixedStep = false;
    bool isWaitingForAnswers = true, hasHeldClock = false; // for frames made by Step
} frame;

// Guards only the list of calls, the one thing here that other threads may touch; the frame state
// belongs to the main thread.
std::mutex callsLock;
std::vector<std::function<void()>> calls;
}

// ---- clocks ------------------------------------------------------------------------------------------------------------

float Time::Delta() { return frame.isInFixedStep ? Engine::FixedStepSeconds : frame.seconds; }
float Time::RealDelta() { return frame.realSeconds; }
double Time::Now() { return frame.now; }
double Time::RealNow() { return frame.realNow; }
// With a moment of 1.0, a clock at 0.999995 has already reached it.
bool Time::HasCome(double moment) { return frame.now > moment - 1e-5; }
bool Time::HasReallyCome(double moment) { return frame.realNow > moment - 1e-5; }
float Time::Scale() { return frame.scale; }
void Time::SetScale(float scale) { frame.scale = std::max(scale, 0.0f); }
uint64_t Time::Frame() { return frame.number; }

// ---- one frame ---------------------------------------------------------------------------------------------------------

void Engine::CallOnMainThread(std::function<void()> call)
{
    const std::lock_guard guard(callsLock);
    calls.push_back(std::move(call));
}

namespace
{
void RunCalls()
{
    // The calls are taken out under the lock but run without it. A call can therefore use
    // CallOnMainThread itself; the new one then runs in the next frame.
    std::vector<std::function<void()>> due;
    {
        const std::lock_guard guard(callsLock);
        due.swap(calls);
    }
    for (const auto& call : due) Engine::Guard(nullptr, call);
}

void RunFixedSteps()
{
    constexpr int most = 5; // after a stall the rest is dropped
    // Time shorter than a step is kept for the next frame: 0.05 seconds give two steps and leave
    // about 0.01.
    frame.untilFixedStep += frame.seconds;
    frame.isInFixedStep = true;
    for (int i = 0; i < most && frame.untilFixedStep >= Engine::FixedStepSeconds; i++)
    {
        frame.untilFixedStep -= Engine::FixedStepSeconds;
        Life::Call(Life::Pass::FixedStep);
    }
    frame.isInFixedStep = false;
    // Reached when five steps weren't enough. With 0.3 seconds due, they cover 0.1 and the other
    // 0.2 are forgotten, so that the debt can't grow from frame to frame.
    if (frame.untilFixedStep >= Engine::FixedStepSeconds) frame.untilFixedStep = 0;
}

void RunFrame(float gameSeconds, double realSeconds)
{
    frame.isInFrame = true;
    frame.number++;
    frame.seconds = gameSeconds * frame.scale;
    // The length before scaling, so it goes on at scale 0. In Run it is also capped, unlike
    // realNow: after a stall of 3 seconds this is 0.1, while realNow moves by 3.
    frame.realSeconds = gameSeconds;
    frame.now += frame.seconds;
    frame.realNow += realSeconds;

    const uint32_t sheetsAge = Sheets::Age();
    Events::Handle();
    // After a change of the window's size all pictures are new: rather one long frame than a screen with holes.
    Picture::SetMayWait(frame.isWaitingForAnswers || Sheets::Age() != sheetsAge);
    Touches::NextFrame();
    if (!Network::IsStalled()) Web::Deliver();
    Network::Deliver();
    RunCalls();
    Life::CallFirstFrames();
    RunFixedSteps();
    Touching::Handle();
    Life::CallFirstFrames();
    Life::Call(Life::Pass::Frame);
    ContinueRoutines();
    Component::RunDueCalls();
    Tween::MoveAll(frame.seconds, float(realSeconds));
    Life::Call(Life::Pass::Animate);
    Life::Call(Life::Pass::LateFrame);
    Life::FreeBuried();
    Life::CallFirstFrames();
    Layout::EndFrame();
    // Only drawing is left out for a hidden window or a pause; the rest of the frame has run as
    // usual.
    if (Window::IsSeen() && !Engine::IsPaused())
    {
        Drawing::Frame();
        Window::Present();
    }
    Picture::SetMayWait(true);
    Scenes::Continue(); // last, so that the frame in which a scene is put up isn't its first one
    Preferences::Save();
    frame.isInFrame = false;
}
}

// ---- many frames -------------------------------------------------------------------------------------------------------

void Engine::SetWaitingForAnswers(bool isWaiting) { frame.isWaitingForAnswers = isWaiting; }

void Engine::Step(int frames, float seconds)
{
    // A frame inside another would move the clocks and run the passes in the middle of the outer
    // one's.
    if (frame.isInFrame)
    {
        LogError("Engine::Step within a frame does nothing");
        return;
    }
    // The first Step stops the clock at the present moment, and from then on only the steps move
    // it. hasHeldClock records that it was stopped here, so EndFrames doesn't release a clock that
    // somebody else holds.
    if (!Clock::IsHeld())
    {
        Clock::Hold(Clock::UtcNow());
        frame.hasHeldClock = true;
    }
    for (int i = 0; i < frames; i++)
    {
        if (frame.isWaitingForAnswers)
        {
            // Waiting comes before the frame, so that its Deliver calls find the answers.
            Web::WaitForAll();
            Network::WaitForAll();
        }
        Clock::Move(seconds);
        RunFrame(seconds, seconds);
    }
}

void Engine::Run()
{
    using clock = std::chrono::steady_clock;
    constexpr float longest = 0.1f; // after a stall the game goes on where it stood
    constexpr auto shortest = std::chrono::milliseconds(15);
    SetWaitingForAnswers(false);
    auto last = clock::now();
    while (!IsQuitting())
    {
        const auto begin = clock::now();
        const double passed = std::chrono::duration<double>(begin - last).count();
        // Set in paused rounds too, so the time spent in the background doesn't arrive as one long
        // frame on return.
        last = begin;
        // When quitting was put off, full frames go on even in the background, so that the
        // component which asked for time can finish.
        if (IsPaused() && !IsQuitPutOff())
        {
            Preferences::Finish(); // what was saved for the pause: the phone may end us without a word
            Web::Deliver();
            Events::Wait();
            Events::Handle();
            continue;
        }
        RunFrame(std::min(float(passed), longest), passed);
        // Counted from the start of the frame: after 6 milliseconds of work it sleeps for 9, after
        // more than 15 not at all.
        std::this_thread::sleep_until(begin + shortest); // screens that show more frames would only drain the battery
    }
}

void EndFrames()
{
    if (frame.hasHeldClock) Clock::Hold(std::nullopt);
    // Brings back the defaults, among them scale 1 and waiting for answers. Calls that are still
    // in the list are dropped, not run.
    frame = {};
    const std::lock_guard guard(callsLock);
    calls.clear();
}
