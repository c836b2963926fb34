// Work that goes on over later frames. A routine is a coroutine of a component:
//
//     Routine TimedHide::HideLater(float seconds)   // parameters by value
//     {
//         co_await Seconds(seconds);
//         Owner()->SetActive(false);
//     }
//     Start(HideLater(1.5f));
//
// `this` is safe inside it, because it ends with its object; everything else it keeps is a value or a Ref. The compiler
// destroys some temporaries of a co_await twice, so give every wait a statement of its own, without braces, ?: or
// closures that capture more than `this`, Refs and numbers inside it.
#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <type_traits>
#include <utility>

class RunningRoutine;

class RoutineHandle
{
public:
    RoutineHandle() = default;
    explicit RoutineHandle(uint64_t number) : number_(number) {}
    bool IsRunning() const;
    void Stop() const; // also from within the routine itself; it then ends at its next wait
    bool operator==(const RoutineHandle&) const = default;

private:
    uint64_t number_ = 0;
};

struct Wait
{
    uint64_t frames = 1;
    double seconds = 0, realSeconds = 0;
    std::function<bool()> until{};
    double realLimit = 0; // after which `until` is given up; 0: never
    RoutineHandle other{};
    bool IsOfRealTime() const { return realSeconds > 0 || realLimit > 0; }
};

inline Wait NextFrame() { return {}; }
inline Wait Frames(uint64_t count) { return {.frames = count}; }
// The game standing still (time scale 0) holds all of these but those of real time.
inline Wait Seconds(double seconds) { return {.seconds = seconds}; }         // of game time
inline Wait RealSeconds(double seconds) { return {.realSeconds = seconds}; } // also while the game stands still
inline Wait Ended(RoutineHandle other) { return {.frames = 0, .other = other}; }
template<class Test> Wait Until(Test&& test)
{
    static_assert(std::is_lvalue_reference_v<Test> || std::is_trivially_destructible_v<Test>,
        "give this closure a name before the co_await");
    return {.frames = 0, .until = std::forward<Test>(test)};
}
template<class Test> Wait UntilWithin(double realSeconds, Test&& test) // at the latest then, also while the game stands still
{
    Wait wait = Until(std::forward<Test>(test));
    wait.realLimit = realSeconds;
    return wait;
}

class [[nodiscard]] Routine
{
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    explicit Routine(Handle handle) : handle_(handle) {}
    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Routine()
    {
        if (handle_) handle_.destroy();
    }
    Handle Get() const { return handle_; }

private:
    Handle handle_;
};

struct Routine::promise_type
{
    // Another routine, run to its end inside this one.
    struct Inner
    {
        Handle handle;
        bool await_ready() const { return false; }
        void await_suspend(Handle) const {}
        void await_resume() const
        {
            if (handle.promise().error) std::rethrow_exception(handle.promise().error);
        }
    };

    RunningRoutine* run = nullptr;
    Handle outer{};
    std::exception_ptr error;

    Routine get_return_object() { return Routine{Handle::from_promise(*this)}; }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
    std::suspend_always await_transform(Wait wait);
    Inner await_transform(const Routine& inner);
};

void ContinueRoutines(); // called by each frame
