// The start of the game as a person has it, drawn without a display and with the local server beside it. Bars: the title can be
// touched at most 1 s after the waits that are meant to be there, and no frame takes more than 33 ms while the main scene loads.
#include "base/Device.h"
#include "base/Log.h"
#include "base/Text.h"
#include "base/storage/Settings.h"
#include "engine/Touches.h"
#include "engine/objects/Scenes.h"
#include "foundation/scene/GUtil.Objects.h"
#include "startup/Intro.h"
#include "tools/player/ServerProcess.h"

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <thread>

namespace
{
using clock_ = std::chrono::steady_clock;
const auto start = clock_::now();

struct // the longest frame since the last report, in milliseconds
{
    double took = 0, work = 0; // and the most that this thread itself had to do in one
    std::string where;
} longest;

double Seconds(clock_::duration time) { return std::chrono::duration<double>(time).count(); }

double WorkOfThisThread()
{
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1000 + double(time.tv_nsec) * 1e-6;
}

void RunUntil(const std::function<bool()>& test)
{
    static auto last = clock_::now();
    while (!test())
    {
        if (Seconds(clock_::now() - start) > 60)
            throw std::runtime_error("the game does not get on: see what it says without SetLogQuiet");
        const auto begin = clock_::now();
        const double passed = Seconds(begin - std::exchange(last, begin)), before = WorkOfThisThread();
        const std::string scene = Scenes::ActiveName();
        Engine::Step(1, std::min(float(passed), 0.1f));
        longest.work = std::max(longest.work, WorkOfThisThread() - before);
        if (const double took = Seconds(clock_::now() - begin) * 1000; took > longest.took)
        {
            longest.took = took;
            longest.where = Format("{0:0.0} s after the start, in {1}", Seconds(begin - start), scene);
        }
        std::this_thread::sleep_until(begin + std::chrono::milliseconds(15));
    }
}

void ReportFrames()
{
    std::printf("  longest frame %.0f ms, %s; most work in one %.0f ms\n", longest.took, longest.where.c_str(), longest.work);
    longest = {};
}

void Tap(const char* node)
{
    const SceneObject* object = GUtil::TryAllGlobalFindByName(node);
    Touches::Press(Vector2(object->WorldPosition().x, object->WorldPosition().y));
    RunUntil([frames = 0]() mutable { return ++frames > 3; });
    Touches::Release();
}

bool Sees(const char* node)
{
    const SceneObject* found = GUtil::TryAllGlobalFindByName(node);
    return found && found->IsActiveInHierarchy() && found->Alpha() >= 1;
}
}

int main()
{
    const std::string folder = std::filesystem::current_path() / "build/bench-start";
    std::filesystem::remove_all(folder);
    const std::string port =
        GUtil::BetweenString(Settings::Get("api_url").substr(7), ":", "/"); // where the packed configuration says
    ServerProcess server("build/content", folder, GUtil::StringToInt(port));
    SetLogQuiet(true);

    const auto opened = clock_::now();
    Engine::Open({.isOffscreen = true, .isSilent = true, .contentFolder = "build/content", .dataFolder = folder});
    Engine::SetWaitingForAnswers(false);
    Scenes::Load("Boot");
    Engine::Step();
    std::printf("first picture   %5.2f s (bar 0.5 s)\n", Seconds(clock_::now() - opened));

    RunUntil([] { return Sees("Agree"); });
    const auto asked = clock_::now();
    RunUntil([frames = 0]() mutable { return ++frames > 60; });
    Tap("Agree");
    const auto reading = clock_::now() - asked;
    RunUntil([] { return Scenes::ActiveName() == "Login"; });
    RunUntil([] { return Sees("Touch"); });
    constexpr double meant = Intro::SHOWTIME + 1 + 1.7; // the studio's sign, the pause before the title, the title's arrival
    const double whole = Seconds(clock_::now() - opened - reading);
    std::printf("title           %5.2f s, %.2f s more than its waits (bar 1 s)\n", whole, whole - meant);
    ReportFrames();

    Tap("Touch");
    RunUntil([] { return Sees("mBtn_Guest"); });
    longest = {};
    Tap("mBtn_Guest");
    RunUntil([] { return Scenes::ActiveName() == "Battle" && !Sees("mTxtGaugePercent"); });
    std::printf("main scene      (bar 33 ms a frame)\n");
    ReportFrames();
    Engine::Close();
}
