// What the board costs in the main scene of the real game: at rest, under a finger, and in a fever in which it is filled and
// merged without pause.
#include "base/Log.h"
#include "battle/lane/UnitBaseManager.h"
#include "bench/Allocations.h"
#include "bench/Frames.h"
#include "engine/Touches.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Layout.h"
#include "engine/system/Errands.h"
#include "merge/board/Tab_1.h"
#include "merge/events/EventManager.h"
#include "net/WebPacket.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tools/player/Player.h"
#include "ui/main/TabManager.h"

namespace
{
// Counts how often the layout beside it runs.
struct Witness : Layout
{
    static inline int runs = 0;
    void Arrange() override { runs++; }
};

// Measures frames between two pings, when nothing happens.
void MeasureRest(Player& player)
{
    for (Layout* layout : player.Find("Canvas").GetAllBelow<Layout>()) layout->Owner()->GetOrAdd<Witness>();
    Engine::Step(120);
    while (!Errands::AreDone()) Engine::Step(); // the last pictures are still being read
    Engine::SetWaitingForAnswers(true);
    while (WebPacket::Instance().IsNoSend()) Engine::Step();
    Engine::Step(30); // the ping, and the save that follows it
    Engine::SetWaitingForAnswers(false);
    Witness::runs = 0;
    const size_t before = allocations;
    Engine::Step(240);
    Bench::AtMost("allocations in four seconds at rest", double(allocations - before), 0, "");
    Bench::AtMost("layouts in that time", Witness::runs, 0, "");
}

void MeasureDrag(Player& player)
{
    const Vector2 home = player.PlaceOf("GridCardSlot_1");
    const auto wave = [home] {
        for (int frame = 0; frame < 60; frame++)
        {
            Touches::Move(home + Vector2{float(20 + 10 * (frame % 30)), 0});
            Engine::Step();
        }
    };
    player.Press(home);
    wave(); // this makes the pictures of the finger's marks
    const size_t before = allocations;
    wave();
    Bench::AtMost("allocations while a card is dragged for a second", double(allocations - before), 0, "");
    player.MoveTo(home + Vector2{0, 200});
    player.Release();
}

void MeasureFever()
{
    DataUserMgr::Instance().DataTime.MaxNormalCardMergeLevel = 10;
    DataUserMgr::Instance().DataTime.AddAutoMergeTime(600);
    DataGlobal::Base.auto_speed_merge = 0.3f;
    std::vector<double> frames;
    for (int frame = 0; frame < 1200; frame++)
        frames.push_back(Bench::OwnWorkOf([&] {
            if (!EventManager::Instance().mFeverMode) EventManager::Instance().StartFever();
            if (frame % 20 == 0) TabManager::Instance().mTab_Merge_->OnClickCreateMergeCardItem();
            Engine::Step();
        }));
    Bench::Require(DataGlobal::Recorder.AutoMergeCnt >= 20, "cards were merged");
    Bench::AtMost("a frame of fever and fight, at the median", Bench::Median(frames), 2, "ms");
    Bench::AtMost("the longest, first sights included", std::ranges::max(frames), 12, "ms");
}
}

int main()
{
    SetLogQuiet(true);
    const Sandbox sandbox;
    Player player(sandbox, {});
    player.SignIn(
        {.stage = 121, .cards = {1, 1, 2, 2, 3, 4, 5, 6, 7, 8, 9, 11}, .lane = {2103011, 2103012, 2103013, 2102008, 9}});
    player.CloseWindows();
    UnitBaseData::Instance().mIsNoDeadOwn = UnitBaseData::Instance().mIsNoDeadOther = true;
    Window::Open("Brindlemoor", 540, 960, true);
    Engine::SetWaitingForAnswers(false);
    UnitBaseManager::Instance().SetSpeed(0);
    MeasureRest(player);
    MeasureDrag(player);
    UnitBaseManager::Instance().ResetSpeed();
    MeasureFever();
    Window::Close();
    return Bench::Verdict();
}
