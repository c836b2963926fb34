// What the player's state costs a frame with all heroes of the game owned and the shipped tables.
#include "Bench.h"
#include "base/storage/Preferences.h"
#include "engine/Engine.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tables/TableLoader.h"
#include "ui/markers/CheckValue.h"

#include <filesystem>

namespace
{
// Runs work 101 times and holds the median against bar, so that a few slow runs don't decide the
// result. What between does is left out of the measured time.
void Measure(const char* name, double bar, const auto& work, const auto& between)
{
    std::vector<double> times;
    for (int i = 0; i < 101; i++)
    {
        times.push_back(Bench::WorkOf(work));
        between();
    }
    Bench::AtMost(name, Bench::Median(times), bar, "ms");
}
}

int main()
{
    const std::string folder = std::filesystem::current_path() / "build/bench-player";
    Engine::Open({.isDrawing = false, .contentFolder = "build/content", .dataFolder = folder});
    JSONLoader::ReadTextsFrom("build/content");
    DataUserMgr& user = DataUserMgr::Instance();
    if (user.GetSpecialCardInfomationNoGrade().empty()) return std::puts("there are no heroes; pack the content first"), 1;
    // The family is the map's key, so it differs for each hero and can serve as the card's uid.
    for (const auto& [family, base] : user.GetSpecialCardInfomationNoGrade()) user.AddSpecialCard(base->cardID_, family, 3);
    user.Gold() = 1'000'000'000;
    UnitBaseData::Instance().SetMaxStage(600);

    // A merge is counted before each save, so that every one of the samples has something new to
    // store.
    const auto save = [&] {
        DataGlobal::Recorder.AddMergeCnt(false);
        user.SaveRegister();
    };
    Measure("the save of every wave", 1, save, Preferences::Finish); // the disk has seconds until the next one
    const auto nothing = [] {};
    // back() needs at least one hero. The check for an empty list and the loop that adds the cards
    // provide it.
    Measure(
        "a level more for a hero", 4, [&] { user.spMergecardList_.back()->SetLevelUp(2); }, nothing);
    CheckValue markers;
    Measure(
        "one look at all markers", 0.5, [&] { markers.SetCheck(); }, nothing);
    Measure(
        "the step of the clock", 0.05, [&] { user.Update(); }, nothing);
    Engine::Close();
    // Removed only after the engine is closed, since this is its data folder while it runs.
    std::filesystem::remove_all(folder);
    return Bench::Verdict();
}
