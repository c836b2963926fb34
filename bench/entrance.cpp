// The start of the game as a person has it, drawn without a display and with the local server beside it.
#include "Frames.h"
#include "base/Log.h"
#include "base/storage/Settings.h"
#include "engine/Touches.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Scenes.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "scene/GUtil.Objects.h"
#include "startup/Intro.h"
#include "tools/player/GivenAccount.h"
#include "tools/player/Sandbox.h"
#include "tools/player/ServerProcess.h"
#include "ui/popups/PopupManager.h"

#include <chrono>
#include <filesystem>
#include <thread>

namespace
{
using clock_ = std::chrono::steady_clock;
// Set before main begins. The limit in RunUntil counts from here, so it holds for the whole bench
// and not for a single wait.
const auto start = clock_::now();

std::vector<double> works; // of each frame in milliseconds, the driver's aside
// Empties the list, so each figure covers only the frames since the last taking. At least one
// frame must have run by then.
double TakeLongest() { return std::ranges::max(std::exchange(works, {})); }

double Seconds(clock_::duration time) { return std::chrono::duration<double>(time).count(); }

// Asks before each frame, so a test that already holds costs none.
void RunUntil(const std::function<bool()>& test)
{
    // Kept between calls: what passes between two waits counts towards the next frame's time.
    static auto last = clock_::now();
    while (!test())
    {
        if (Seconds(clock_::now() - start) > 60)
            throw std::runtime_error("the game does not get on: see what it says without SetLogQuiet");
        const auto begin = clock_::now();
        const double passed = Seconds(begin - std::exchange(last, begin));
        // The game follows the wall clock, but a hitch of 400 ms moves it on by only 0.1 s.
        works.push_back(Bench::OwnWorkOf([&] { Engine::Step(1, std::min(float(passed), 0.1f)); }));
        // Frames begin at least 15 ms apart. The sleep lies outside the measured work.
        std::this_thread::sleep_until(begin + std::chrono::milliseconds(15));
    }
}

// The node must exist; the callers wait for it with Sees first.
void Tap(const char* node)
{
    const SceneObject* object = GUtil::TryAllGlobalFindByName(node);
    Touches::Press(Vector2(object->WorldPosition().x, object->WorldPosition().y));
    // Lets three frames pass under the finger, as the fourth asking ends the wait.
    RunUntil([frames = 0]() mutable { return ++frames > 3; });
    Touches::Release();
}

bool Sees(const char* node)
{
    const SceneObject* found = GUtil::TryAllGlobalFindByName(node);
    // Full alpha is asked for, so a node still fading in doesn't count as seen.
    return found && found->IsActiveInHierarchy() && found->Alpha() >= 1;
}
}

int main()
{
    const Sandbox sandbox;
    const std::string folder = sandbox.Folder() / "user";
    const ServerProcess server(sandbox.Folder() / "server", folder);
    // Has to be set before the engine opens and the game looks for its server.
    Settings::Set("server_url", server.Address(""));
    SetLogQuiet(true);

    const auto opened = clock_::now();
    Engine::Open({.isOffscreen = true, .isSilent = true, .contentFolder = "build/content", .dataFolder = folder});
    Engine::SetWaitingForAnswers(false);
    Scenes::Load("Boot");
    Engine::Step();
    // The thread's whole clock, so what ran before main is in it, and the driver's work too.
    Bench::AtMost("work from the program's start to its first picture", Bench::Work(), 400, "ms");

    RunUntil([] { return Sees("Agree"); });
    const auto asked = clock_::now();
    // Plays a person reading: 60 frames, at least 0.9 s, which are taken off the time to the title
    // below.
    RunUntil([frames = 0]() mutable { return ++frames > 60; });
    Tap("Agree");
    const auto reading = clock_::now() - asked;
    RunUntil([] { return Scenes::ActiveName() == "Login"; });
    RunUntil([] { return Sees("Touch"); });
    constexpr double meant = Intro::SHOWTIME + 1 + 1.7; // the studio's sign, the pause before the title, the title's arrival
    const double whole = Seconds(clock_::now() - opened - reading);
    Bench::AtMost("to the title, beyond the waits that are meant", whole - meant, 1, "s");
    Bench::AtMost("longest frame before the title, where little moves", TakeLongest(), 100, "ms");

    Tap("Touch");
    RunUntil([] { return Sees("mBtn_Guest"); });
    // Drops the frames of the title, so that the entrance counts from the tap on mBtn_Guest.
    works.clear();
    GivenAccount given{.stage = 128, .cards = {3, 3, 5, 7}, .lane = {10, 9, 10, 8, 9}};
    given.more = "{'created':'2000-01-01 00:00:00'}"; // or the offer for newcomers would lie over the fight
    // Ordered ahead of the tap, so that the server knows it when the login comes.
    server.Order(R"({"gsn":"next","set":)" + given.Fields() + "}");
    RegistUtil::Write_Bool(PrefDefine::OPENINGSHOW, true);
    Tap("mBtn_Guest");
    RunUntil([] { return Scenes::ActiveName() == "Battle" && !Sees("mTxtGaugePercent"); });
    RunUntil([frames = 0]() mutable { return ++frames > 30; });
    Bench::AtMost("longest frame of the main scene's entrance", TakeLongest(), 12, "ms");

    // Counts from the last TakeLongest: 1,001 frames, at least 15 seconds of fight.
    RunUntil([] { return works.size() > 1000; });
    const auto figures = SceneObject::Top()->GetAllBelow<Skeleton>(false);
    // Figures on the interface sit in rects and prove no fight.
    const auto isInTheWorld = [](const Skeleton* figure) { return !figure->Owner()->IsRect(); };
    Bench::Require(std::ranges::count_if(figures, isInTheWorld) >= 3, "there is a fight");
    Bench::Require(!PopupManager::Instance().IsShowPopup(), "no popup lies over it");
    // Median takes a copy. It must come before TakeLongest, which leaves works empty.
    Bench::AtMost("a frame of the first fight", Bench::Median(works), 2, "ms");
    Bench::AtMost("its longest, with every figure and effect new", TakeLongest(), 12, "ms");
    Engine::Close();
    return Bench::Verdict();
}
