// The memory of an hour in which an attentive player merges, fights, shops for buffs and visits the modes. Every third second a
// frame is drawn, so that what he sees comes onto the sheets.
#include "Bench.h"
#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/drawing/Window.h"
#include "tools/player/Regular.h"

#include <algorithm>
#include <malloc.h>

int main()
{
    constexpr int FramesPerSecond = 10;
    SetLogQuiet(true);
    const Sandbox sandbox;
    Player player(sandbox, {.framesPerSecond = FramesPerSecond});
    Window::Open("Brindlemoor", 1080, 2340, true);
    player.SignIn({.stage = 128, .gold = 5'000'000, .lane = {2105011, 10, 9, 10, 8}, .heroes = {{2105011, 100}}});

    Diary diary;
    diary.days.emplace_back();
    Regular regular(player, diary);
    double most = 0;
    player.onFrame = [&, watch = player.onFrame] {
        watch();
        Window::SetCovered(Time::Frame() % (3 * FramesPerSecond) != 0);
        if (Window::IsSeen()) most = std::max(most, Bench::Megabytes());
    };
    std::vector<double> megabytes;
    for (int minutes = 10; minutes <= 60; minutes += 10)
    {
        regular.Play(minutes);
        malloc_trim(0); // free pieces between others are no growth
        std::printf("%d minutes: %.1f MB\n", minutes, megabytes.emplace_back(Bench::Megabytes()));
        std::fflush(stdout);
    }
    Window::Close();
    Bench::AtMost("memory in an hour of play", most, 300, "MB");
    // To the percent: a screen or figure that he first meets later is read then, once, and kept. At a single mark, a window may
    // be open that is not at the other.
    const double first = std::min(megabytes[0], megabytes[1]), last = std::min(megabytes[4], megabytes[5]);
    Bench::AtMost("in its last minutes, against its first", last / first, 1.01, "times");
    return Bench::Verdict();
}
