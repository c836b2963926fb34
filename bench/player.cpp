// What the player's state costs a frame with all heroes of the game owned and the shipped tables. Bars: the save of every wave
// 1 ms, a level more for a hero 4 ms, one look at all markers (twice a second) 0.5 ms, the clock's step 0.05 ms.
#include "base/storage/Preferences.h"
#include "battle/UnitBaseData.h"
#include "engine/Engine.h"
#include "merge/rules/CardCreateInformation.h"
#include "state/CheckValue.h"
#include "state/DataUserMgr.h"
#include "state/rules/DataGlobal.h"
#include "state/rules/Recorder.h"
#include "tables/TableLoader.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>

namespace
{
void Measure(const char* name, double bar, const auto& work, const auto& between)
{
    std::vector<double> times;
    for (int i = 0; i < 101; i++)
    {
        const auto start = std::chrono::steady_clock::now();
        work();
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
        between();
    }
    std::sort(times.begin(), times.end());
    std::printf("%-8s %7.3f ms, at worst %7.3f ms (bar %g ms)\n", name, times[50], times[100], bar);
}
}

int main()
{
    const std::string folder = std::filesystem::current_path() / "build/bench-player";
    Engine::Open({.isDrawing = false, .contentFolder = "build/content", .dataFolder = folder});
    JSONLoader::ReadTextsFrom("build/content");
    DataUserMgr& user = DataUserMgr::Instance();
    if (user.GetSpecialCardInfomationNoGrade().empty()) return std::puts("there are no heroes; pack the content first"), 1;
    for (const auto& [family, base] : user.GetSpecialCardInfomationNoGrade()) user.AddSpecialCard(base->cardID_, family, 3);
    user.Gold() = 1'000'000'000;
    UnitBaseData::Instance().SetMaxStage(600);
    std::printf("%d heroes\n", user.SpecialCount());

    const auto save = [&] {
        DataGlobal::Recorder.AddMergeCnt(false);
        user.SaveRegister();
    };
    Measure("save", 1, save, Preferences::Finish); // the disk has seconds until the next one
    const auto nothing = [] {};
    Measure(
        "level", 4, [&] { user.spMergecardList_.back()->SetLevelUp(2); }, nothing);
    CheckValue markers;
    Measure(
        "markers", 0.5, [&] { markers.SetCheck(); }, nothing);
    Measure(
        "step", 0.05, [&] { user.Update(); }, nothing);
    Engine::Close();
    std::filesystem::remove_all(folder);
}
