/*
 * Moves the clocks, runs the parts of the engine in a set order in each frame, and opens and
 * closes them. Run makes frames in real time until isQuitting is set; Step makes a given number of
 * them with a given length, on a held clock. Both go through RunFrame. Calls from other threads
 * wait in a locked list until a frame takes them. What game code throws within Guard is logged,
 * and the frame goes on.
 */
#include "engine/engine.h"

#include "engine/drawing/drawing.h"
#include "engine/drawing/window.h"
#include "engine/events.h"
#include "engine/layout.h"
#include "engine/life.h"
#include "engine/network.h"
#include "engine/platform.h"
#include "engine/resources.h"
#include "engine/scenes.h"
#include "engine/templates.h"
#include "engine/tween.h"
#include "engine/web.h"

#include "base/datetime.h"
#include "base/device.h"
#include "base/log.h"
#include "base/preferences.h"
#include "base/text.h"

#include <algorithm>
#include <chrono>
#include <mutex>
#include <thread>

namespace
{
bool isOpen = false, isInFrame = false, isQuitAsked = false, isQuitting = false;
bool isWaitingForAnswers = true, hasHeldClock = false; // of frames by hand

float frameSeconds = 0, realFrameSeconds = 0, timeScale = 1;
bool isInFixedStep = false;
double now = 0, realNow = 0;
uint64_t frameNumber = 0;
double untilFixedStep = 0; // game time that no fixed step has covered yet

std::mutex callsLock;
std::vector<std::function<void()>> calls;
}

// ---- clocks ------------------------------------------------------------------------------------------------------------

float Time::Delta() { return isInFixedStep ? Engine::FixedStepSeconds : frameSeconds; }
float Time::RealDelta() { return realFrameSeconds; }
double Time::Now() { return now; }
double Time::RealNow() { return realNow; }
// The allowance makes up for rounding when many frame times are added: a moment at 2 has already
// come at 1.999995.
bool Time::HasCome(double moment) { return now > moment - 1e-5; }
bool Time::HasReallyCome(double moment) { return realNow > moment - 1e-5; }
float Time::Scale() { return timeScale; }
// A negative scale becomes 0, at which game time stands still while real time goes on.
void Time::SetScale(float scale) { timeScale = std::max(scale, 0.0f); }
uint64_t Time::Frame() { return frameNumber; }

// ---- one frame ---------------------------------------------------------------------------------------------------------

namespace
{
// The list is swapped out under the lock and run without it. A call may therefore ask for another
// one without locking itself out; that one waits for the next frame.
void RunCalls()
{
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
    // What is left over counts for the next frame: if a step were 0.02 s, a frame of 0.05 s would
    // run two and carry 0.01 s on.
    untilFixedStep += frameSeconds;
    // While this is set, Time::Delta gives the length of a step instead of that of the frame.
    isInFixedStep = true;
    for (int i = 0; i < most && untilFixedStep >= Engine::FixedStepSeconds; i++)
    {
        untilFixedStep -= Engine::FixedStepSeconds;
        Life::Call(Life::Pass::FixedStep);
    }
    isInFixedStep = false;
    // More than a whole step left after the most allowed means that the game cannot keep up.
    // Carrying it on would make the following frames slower still.
    if (untilFixedStep >= Engine::FixedStepSeconds) untilFixedStep = 0;
}

void RunFrame(float gameSeconds, double realSeconds)
{
    isInFrame = true;
    frameNumber++;
    frameSeconds = gameSeconds * timeScale;
    // Free of the time scale, but not of the limit that Run sets to a frame; realNow and the
    // tweens get the full time.
    realFrameSeconds = gameSeconds;
    now += frameSeconds;
    realNow += realSeconds;

    // Events, answers and waiting calls come before the passes, so that components can act on them
    // in the same frame.
    Events::Handle();
    Web::Deliver();
    Network::Deliver();
    RunCalls();
    Scenes::Continue();
    Life::CallFirstFrames();
    RunFixedSteps();
    Life::CallFirstFrames();
    Life::Call(Life::Pass::Frame);
    ContinueRoutines();
    Component::RunDueCalls();
    Tween::MoveAll(frameSeconds, float(realSeconds));
    Life::Call(Life::Pass::Animate);
    Life::Call(Life::Pass::LateFrame);
    Life::FreeBuried();
    Life::CallFirstFrames();
    // Comes after the passes, so that the frame drawn next shows their changes already arranged.
    Layout::ArrangeAll();
    // Without a window all the rest of the frame runs just the same.
    if (Window::IsOpen())
    {
        Drawing::Frame();
        Window::Present();
    }
    Preferences::Save();
    isInFrame = false;
}
}

void Engine::SetWaitingForAnswers(bool isWaiting) { isWaitingForAnswers = isWaiting; }

namespace
{
void WaitForAnswers()
{
    Web::WaitForAll();
    Network::WaitForAll();
}
}

void Engine::Step(int frames, float seconds)
{
    // A component may call this from its own pass; a frame inside a frame would move the clocks
    // and run the passes a second time.
    if (isInFrame)
    {
        LogError("Engine::Step within a frame does nothing");
        return;
    }
    // From here on the clock moves by the seconds of the steps alone. The flag lets Close release
    // a hold that was made here, and leave one that somebody else made.
    if (!Clock::IsHeld())
    {
        Clock::Hold(Clock::UtcNow());
        hasHeldClock = true;
    }
    for (int i = 0; i < frames; i++)
    {
        // Waiting before the frame lets its Deliver calls find the answers, however long these
        // took in real time.
        if (isWaitingForAnswers) WaitForAnswers();
        Clock::Move(seconds);
        RunFrame(seconds, seconds);
    }
}

void Engine::Run()
{
    using clock = std::chrono::steady_clock;
    constexpr float longest = 0.1f; // after a stall the game goes on where it stood
    constexpr auto shortest = std::chrono::milliseconds(15);
    auto last = clock::now();
    while (!isQuitting)
    {
        const auto begin = clock::now();
        const double passed = std::chrono::duration<double>(begin - last).count();
        last = begin;
        // No frames run while minimised. As `last` has already moved on, the time spent here is
        // not made up for afterwards.
        if (Events::IsMinimised())
        {
            Events::Wait();
            Events::Handle();
            continue;
        }
        // After a stall of 3 s the game goes on by 0.1 s, but Time::RealNow by the whole 3 s.
        RunFrame(std::min(float(passed), longest), passed);
        std::this_thread::sleep_until(begin + shortest); // screens that show more frames would only drain the battery
    }
}

// ---- start and end -----------------------------------------------------------------------------------------------------

void Engine::Open(const Settings& settings)
{
    if (isOpen) return;
    // Set before the parts are opened, so that Close still does its work when Window::Open has
    // thrown.
    isOpen = true;
    Device::Current().contentFolder = settings.contentFolder;
    Device::Current().dataFolder = settings.dataFolder;
    Preferences::Open();
    if (!settings.contentFolder.empty()) Resources::Open(settings.contentFolder);
    if (settings.isDrawing) Window::Open(settings.title, settings.width, settings.height, settings.isOffscreen);
}

void Engine::Close()
{
    if (!isOpen) return;
    isOpen = false;
    // Goes over a copy, since destroying an object can change the list that is being walked.
    for (SceneObject* object : std::vector(TopObjects().begin(), TopObjects().end())) object->Destroy();
    ContinueRoutines();
    Component::RunDueCalls();
    Tween::StopEverything();
    Scenes::Close();
    Web::Close();
    Network::Close();
    Platform::Close();
    Templates::Forget();
    Life::FreeBuried();
    calls.clear();
    Preferences::Save();
    Window::Close();
    // The clocks and flags go back to their first values, so that another Open starts afresh.
    isQuitAsked = isQuitting = false;
    frameSeconds = 0;
    timeScale = 1;
    now = realNow = untilFixedStep = 0;
    frameNumber = 0;
    isWaitingForAnswers = true;
    if (std::exchange(hasHeldClock, false)) Clock::Hold(std::nullopt);
}

namespace
{
// Copies of both lists are walked, because a called component may add or remove others. Whether
// one is active is asked just before its call, so one switched off by an earlier call is passed
// over.
template<class Call> void TellAll(SceneObject& object, const Call& call)
{
    for (Component* component : std::vector(object.Components().begin(), object.Components().end()))
        if (component->IsActiveAndEnabled()) Engine::Guard(&object, [&] { call(*component); });
    for (SceneObject* child : std::vector(object.Children().begin(), object.Children().end())) TellAll(*child, call);
}
}

// The first call asks the active components, and any of them can put the end off by returning
// false from OnQuit. A second call then ends the game without asking again.
void Engine::Quit()
{
    if (isQuitAsked) // somebody has put it off, and is ready now
    {
        isQuitting = true;
        return;
    }
    isQuitAsked = true;
    bool isPutOff = false;
    // The |= keeps asking after a refusal, so all active components hear of it. One that throws
    // counts as agreeing, since Guard swallows the failure.
    TellAll(*SceneObject::Top(), [&](Component& component) { isPutOff |= !component.OnQuit(); });
    if (!isPutOff) isQuitting = true;
}

void Engine::Pause(bool isPaused)
{
    TellAll(*SceneObject::Top(), [&](Component& component) { component.OnPaused(isPaused); });
}

bool Engine::IsQuitting() { return isQuitting; }

// May be called from any thread; the call runs early in a coming frame, in RunCalls.
void Engine::CallOnMainThread(std::function<void()> call)
{
    const std::lock_guard guard(callsLock);
    calls.push_back(std::move(call));
}

// ---- failures ----------------------------------------------------------------------------------------------------------

void Engine::Guard(const SceneObject* object, const std::function<void()>& call)
{
    try
    {
        call();
    }
    catch (...)
    {
        LogFailure(object, std::current_exception());
    }
}

void Engine::LogFailure(const SceneObject* object, std::exception_ptr error)
{
    const std::string where = object ? object->Path() : "a call";
    try
    {
        // Thrown once more only to learn its type: what is no std::exception has no text to log.
        std::rethrow_exception(error);
    }
    catch (const std::exception& failure)
    {
        LogError("{0}: {1}", where, failure.what());
    }
    catch (...)
    {
        LogError("{0}: failed without a reason", where);
    }
}

// ---- finding -----------------------------------------------------------------------------------------------------------

std::span<SceneObject* const> Engine::TopObjects() { return SceneObject::Top()->Children(); }

namespace
{
// Goes into depth first: a child's whole branch is searched before its next sibling. An inactive
// object hides all that is below it.
SceneObject* FindActive(const SceneObject& above, std::string_view name)
{
    for (SceneObject* child : above.Children())
    {
        if (!child->IsActiveInHierarchy()) continue;
        if (child->Name() == name) return child;
        if (SceneObject* found = FindActive(*child, name)) return found;
    }
    return nullptr;
}
}

// A bare name is looked for at any depth, a path with a slash from the top. Either way an inactive
// object counts as not found.
SceneObject* Engine::Find(std::string_view path)
{
    if (path.find('/') == std::string_view::npos) return FindActive(*SceneObject::Top(), path);
    SceneObject* found = SceneObject::Top()->Find(path);
    return found && found->IsActiveInHierarchy() ? found : nullptr;
}
