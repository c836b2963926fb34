// Work that goes on over later frames: routines and delayed calls.
#include "tests/engine/EngineTest.h"

using testing::ElementsAre;

namespace
{
std::string told;
// Empties the log as it hands it over, so each expectation sees only what came since the last.
std::string Told() { return std::exchange(told, {}); }

struct Kept // shows by `alive` whether a routine has let go of what it kept
{
    inline static int alive = 0;
    std::string text = "long enough to live on the heap";
    Kept() { alive++; }
    Kept(const Kept& other) : text(other.text) { alive++; }
    ~Kept() { alive--; }
};

class Worker : public Component
{
public:
    int number = 0;

    Routine Waits()
    {
        const Kept kept;
        Say("now");
        co_await NextFrame();
        Say("1");
        co_await Frames(2);
        Say("3");
        co_await Seconds(0.05);
        Say("late");
    }
    // The name is taken by value: it lives on in the coroutine, while a reference to the caller's
    // temporary would dangle after the first wait. The last number is followed by one more wait
    // before the routine ends.
    Routine Counts(std::string name, int count)
    {
        const Kept kept;
        for (int i = 0; i < count; i++)
        {
            Say(name + std::to_string(i));
            co_await NextFrame();
        }
    }
    Routine CallsOthers()
    {
        const Kept kept;
        co_await Counts("a", 2);
        co_await Nothing();
        co_await Counts("b", 1);
        Say("end");
    }
    Routine Nothing() { co_return; }
    Routine CallsMany()
    {
        // Each call ends at once; resuming the caller must not nest, or the stack would grow with
        // every round.
        for (int i = 0; i < 100'000; i++) co_await Nothing();
        Say("flat");
    }
    Routine Fails()
    {
        const Kept kept;
        co_await NextFrame();
        throw std::runtime_error("stumbled");
    }
    Routine Catches()
    {
        // C++ allows no co_await inside a catch block, so the handler only notes the failure and
        // the routine goes on behind it.
        bool hasFailed = false;
        try
        {
            co_await Fails();
        }
        catch (const std::exception&)
        {
            hasFailed = true;
        }
        if (hasFailed) Say("caught");
        co_await Fails();
        Say("never");
    }
    Routine DestroysItself()
    {
        const Kept kept;
        co_await NextFrame();
        Owner()->Destroy();
        // Destroying the owner does not cut the routine off in the middle: it runs on to its next
        // wait and can still read its members.
        Say("still " + std::to_string(number));
        co_await NextFrame();
        Say("never");
    }
    Routine StopsItself()
    {
        const Kept kept;
        co_await NextFrame();
        StopRoutines();
        Say("stopped");
        // Stopped already, so the called routine does not even begin and no c0 is told.
        co_await Counts("c", 1);
        Say("never");
    }
    Routine HidesAndShows()
    {
        Owner()->SetActive(false);
        Owner()->SetActive(true);
        co_await NextFrame();
        Say("never");
    }
    Routine AwaitsNumber()
    {
        co_await Until([this] { return number > 2; });
        Say("number");
    }
    Routine AwaitsEndOf(Ref<SceneObject> object)
    {
        co_await Until([object] { return !object; });
        Say(object == nullptr ? "gone" : "there");
    }
    Routine AwaitsNobody()
    {
        // The return type must be spelled out, as a body that only throws would be deduced as
        // void.
        co_await Until([this]() -> bool { throw std::runtime_error(std::to_string(number)); });
        Say("never");
    }
    Routine AwaitsOther(RoutineHandle other)
    {
        co_await Ended(other);
        Say("other ended");
    }
    Routine AwaitsInRealTime()
    {
        // Goes on when the condition holds or half a real second is over, whichever comes first.
        co_await UntilWithin(0.5, [this] { return number > 2; });
        Say("enough");
        co_await RealSeconds(0.5);
        Say("really");
        co_await NextFrame();
        Say("moving");
    }

private:
    void Say(const std::string& text) { told += text + ' '; }
};
COMPONENTS(Worker)
}

class Routines : public EngineTest
{
protected:
    Worker* worker = (new SceneObject("worker"))->Add<Worker>();

    void Steps(int count, float seconds = 0.02f)
    {
        for (int i = 0; i < count; i++)
        {
            told += "| ";
            Engine::Step(1, seconds);
        }
    }
    // Runs before the base fixture is torn down, so a routine has to let go by its own end or by
    // being stopped within the test.
    ~Routines() override { EXPECT_EQ(Kept::alive, 0); }
};

TEST_F(Routines, RunAtOnceToTheirFirstWait)
{
    worker->Start(worker->Waits());
    EXPECT_EQ(Told(), "now ");
    Steps(7);
    // Steps of 0.02 reach the 0.05 seconds with the third one, at 0.06.
    EXPECT_EQ(Told(), "| 1 | | 3 | | | late | ");
}

TEST_F(Routines, CallEachOther)
{
    const RoutineHandle first = worker->Start(worker->CallsOthers());
    worker->Start(worker->AwaitsOther(first));
    worker->Start(worker->CallsMany());
    Steps(3);
    EXPECT_EQ(Told(), "a0 flat | a1 | b0 | end other ended ");
    EXPECT_FALSE(first.IsRunning());
}

TEST_F(Routines, StopByHandleByThemselvesAndWithTheirObject)
{
    const RoutineHandle first = worker->Start(worker->CallsOthers());
    Steps(1);
    EXPECT_TRUE(first.IsRunning());
    first.Stop();
    // The routine was waiting inside Counts, so stopping it must release what both of them keep.
    EXPECT_EQ(Kept::alive, 0);
    EXPECT_EQ(Told(), "a0 | a1 ");

    worker->Start(worker->StopsItself());
    worker->Start(worker->Counts("b", 9));
    Steps(3);
    // StopsItself runs first in the frame and ends the other routine too, hence no b1.
    EXPECT_EQ(Told(), "b0 | stopped | | ");

    worker->Start(worker->HidesAndShows());
    worker->Start(worker->Counts("c", 9));
    worker->Owner()->SetActive(false);
    EXPECT_FALSE(worker->Start(worker->Waits()).IsRunning());
    worker->Owner()->SetActive(true);
    Steps(1);
    // Only c0 was told before hiding. Being shown again revives no routine, and Start on a hidden
    // worker gives one that does not run.
    EXPECT_EQ(Told(), "c0 | ");

    worker->number = 7;
    worker->Start(worker->DestroysItself());
    Steps(3);
    EXPECT_EQ(Told(), "| still 7 | | ");
}

TEST_F(Routines, AReferenceThatTheyKeepReadsNoneOnceItsObjectIsDestroyed)
{
    auto* friendly = new SceneObject("friend");
    worker->Start(worker->AwaitsEndOf(friendly));
    Steps(1);
    friendly->Destroy();
    new SceneObject("newcomer"); // in its place
    Steps(1);
    EXPECT_EQ(Told(), "| | gone ");
}

TEST_F(Routines, AFailureReachesTheCallerAndElseTheLog)
{
    ExpectError("worker: ");
    worker->Start(worker->Catches());
    Steps(3);
    EXPECT_EQ(Told(), "| caught | | ");
    EXPECT_THAT(faults, ElementsAre("worker: stumbled"));

    worker->Start(worker->AwaitsNobody());
    Steps(3);
    EXPECT_EQ(Told(), "| | | ");
    // One more fault in three frames: a condition that throws ends its routine instead of being
    // asked again.
    EXPECT_EQ(faults.size(), 2u);
}

TEST_F(Routines, OnlyRealTimeGoesOnWhileTheGameStandsStill)
{
    Time::SetScale(0);
    // Already enough for AwaitsNumber when it starts, but Until is asked only in later frames in
    // which game time moves.
    worker->number = 3;
    worker->Start(worker->AwaitsNumber());
    worker->number = 0;
    worker->Start(worker->AwaitsInRealTime());
    worker->CallLater("call", 0, [] { told += "call "; });
    Steps(4, 0.25f);
    // Frames of 0.25: two make up the limit of 0.5 and two more the RealSeconds.
    EXPECT_EQ(Told(), "| | enough | | really ");
    worker->number = 3;
    Steps(1);
    Time::SetScale(1);
    Steps(1);
    EXPECT_EQ(Told(), "| | number moving call ");
}

namespace
{
Routine Restarting(Component* owner, int* rounds)
{
    // True from the beginning, yet it costs a frame, which keeps the rounds to one per frame: 3
    // after 3.
    co_await Until([] { return true; });
    if (++*rounds < 1000) owner->Start(Restarting(owner, rounds));
}
}

TEST_F(Routines, ThatRestartThemselvesGoOnInTheNextFrame)
{
    int rounds = 0;
    worker->Start(Restarting(&*worker, &rounds));
    Engine::Step(3);
    EXPECT_EQ(rounds, 3);
}

using DelayedCalls = Routines;

TEST_F(DelayedCalls, OutliveHidingButNotDestruction)
{
    worker->CallLater("second", 0.2f, [] { told += "second "; });
    worker->CallLater("first", 0.1f, [this] {
        told += "first ";
        worker->CancelCall("dropped");
        // A delay of 0 means the next frame, not the current one.
        worker->CallLater("again", 0, [] { told += "again "; });
    });
    worker->CallLater("dropped", 0.1f, [] { told += "never "; });
    worker->Owner()->SetActive(false);
    Steps(3, 0.1f);
    EXPECT_EQ(Told(), "| first | again second | ");

    worker->CallLater("bell", 0.1f, [] { told += "never "; });
    worker->CallLater("bell", 0.2f, [] { told += "bell "; });
    EXPECT_TRUE(worker->IsCallWaiting("bell"));
    Steps(2, 0.1f);
    EXPECT_FALSE(worker->IsCallWaiting("bell"));
    EXPECT_EQ(Told(), "| | bell ");

    worker->CallLater("late", 0, [] { told += "never "; });
    worker->Owner()->Destroy();
    Steps(1);
    EXPECT_EQ(Told(), "| ");
}
