/*
 * Runs coroutines piece by piece. Component::Start runs a new one up to its first wait, and
 * ContinueRoutines resumes those whose wait is over. What the code awaits arrives in
 * await_transform, which either notes a wait through Suspend or puts a called routine on top
 * through Call. Handles find their routine by number, so one that outlives it finds nothing.
 * Entries leave the list only at the end of ContinueRoutines.
 */
#include "engine/objects/Routine.h"

#include "engine/Engine.h"

#include "base/Log.h"

#include <algorithm>
#include <memory>
#include <vector>

// A routine that was started, with those that it calls. It may be stopped from within its own code, and can only be freed when
// that code has returned.
class RunningRoutine
{
public:
    RunningRoutine(uint64_t number, Component& owner, Routine routine)
        : number(number),
          owner(&owner),
          routine_(std::move(routine)),
          innermost_(routine_.Get())
    {
        // The promise keeps this address, so the object must not move; the list holds it by
        // unique_ptr and can grow without moving it.
        innermost_.promise().run = this;
    }

    void Continue();
    void Stop();
    void Suspend(Wait wait);
    void Call(Routine::Handle inner);
    bool IsOver() const { return isOver_; }
    bool CanBeFreed() const { return isOver_ && !isOnStack_; }
    bool IsDue() const;

    const uint64_t number;
    Component* const owner;

private:
    void Free(); // the variables of its code

    Routine routine_;
    // When A calls B and B calls C, this is C; as each ends it becomes B, then A, then null, which
    // ends the whole.
    Routine::Handle innermost_; // the one that goes on next
    Wait wait_;
    uint64_t frame_ = 0;
    double now_ = 0, realNow_ = 0;
    bool isWaiting_ = false, isOnStack_ = false, isOver_ = false;
};

namespace
{
std::vector<std::unique_ptr<RunningRoutine>> routines;
uint64_t lastNumber = 0;

RunningRoutine* FindRoutine(uint64_t number)
{
    if (number == 0) return nullptr;
    for (const auto& routine : routines)
        if (routine->number == number && !routine->IsOver()) return routine.get();
    return nullptr;
}
}

// A plain loop: the stack stays flat however often routines call each other.
void RunningRoutine::Continue()
{
    isOnStack_ = true;
    isWaiting_ = false;
    std::exception_ptr error;
    while (!isOver_ && !isWaiting_)
    {
        const Routine::Handle current = innermost_;
        current.resume();
        if (!current.done()) continue; // it waits, or has called another routine
        innermost_ = current.promise().outer;
        if (innermost_) continue;
        // Taken out of the promise here, as Free comes before the error is logged.
        error = current.promise().error;
        isOver_ = true;
    }
    isOnStack_ = false;
    if (isOver_) Free();
    if (error) Engine::LogFailure(owner->Owner(), error);
}

void RunningRoutine::Stop()
{
    // While its code is on the stack, the routine is only marked as over; Continue frees it once
    // resume has returned.
    isOver_ = true;
    wait_ = {};
    if (!isOnStack_) Free();
}

void RunningRoutine::Free() { const Routine ended = std::move(routine_); }

void RunningRoutine::Suspend(Wait wait)
{
    wait_ = std::move(wait);
    isWaiting_ = true;
    frame_ = Time::Frame();
    now_ = Time::Now();
    realNow_ = Time::RealNow();
}

void RunningRoutine::Call(Routine::Handle inner)
{
    inner.promise().run = this;
    inner.promise().outer = innermost_;
    innermost_ = inner;
}

bool RunningRoutine::IsDue() const
{
    if (!isWaiting_ || isOver_ || isOnStack_) return false;
    if (Time::Scale() == 0 && !wait_.IsOfRealTime()) return false;
    // The limit ends the wait even when its condition is false or the other routine still runs. At
    // a time scale of 0 it counts only for waits of real time.
    if (wait_.realLimit > 0 && Time::HasReallyCome(realNow_ + wait_.realLimit)) return true;
    if (wait_.until && !wait_.until()) return false;
    // All parts must hold together. A wait of 3 frames begun in frame 10 is due from frame 13 on.
    return Time::Frame() >= frame_ + wait_.frames && Time::HasCome(now_ + wait_.seconds) &&
        Time::HasReallyCome(realNow_ + wait_.realSeconds) && !wait_.other.IsRunning();
}

std::suspend_always Routine::promise_type::await_transform(Wait wait)
{
    run->Suspend(std::move(wait));
    return {};
}

Routine::promise_type::Inner Routine::promise_type::await_transform(const Routine& inner)
{
    run->Call(inner.Get());
    return {inner.Get()};
}

bool RoutineHandle::IsRunning() const { return FindRoutine(number_) != nullptr; }

void RoutineHandle::Stop() const
{
    if (RunningRoutine* routine = FindRoutine(number_)) routine->Stop();
}

RoutineHandle Component::Start(Routine routine)
{
    if (!owner_ || !owner_->IsActiveInHierarchy() || isDying_)
    {
        LogWarning("{0} is not active and starts no routine", owner_ ? owner_->Path() : "a component without object");
        return {};
    }
    hasRoutines_ = true;
    routines.push_back(std::make_unique<RunningRoutine>(++lastNumber, *this, std::move(routine)));
    RunningRoutine& started = *routines.back();
    started.Continue();
    // Numbers start at 1, so a handle with 0 reads as not running.
    return RoutineHandle(started.IsOver() ? 0 : started.number);
}

void Component::StopRoutines()
{
    if (!hasRoutines_) return;
    // Cleared before the loop, so that a routine started while others end sets it again.
    hasRoutines_ = false;
    for (size_t i = 0; i < routines.size(); i++) // by index: a routine that ends may start others
        if (routines[i]->owner == this && !routines[i]->IsOver()) routines[i]->Stop();
}

void ContinueRoutines()
{
    for (size_t i = 0, count = routines.size(); i < count; i++) // routines that start meanwhile have run already
    {
        RunningRoutine& routine = *routines[i];
        // Comes before any use of the owner, which may have been freed after its routines were
        // stopped.
        if (routine.IsOver()) continue;
        // hasFailed stays true when the condition throws, as the line that clears it is then not
        // reached.
        bool isDue = false, hasFailed = true;
        Engine::Guard(routine.owner->Owner(), [&] {
            isDue = routine.IsDue();
            hasFailed = false;
        });
        if (hasFailed) routine.Stop(); // else its condition would fail anew in every frame
        else if (isDue && !routine.IsOver()) routine.Continue();
    }
    std::erase_if(routines, [](const auto& routine) { return routine->CanBeFreed(); });
}
