// What a fight costs: five heroes with skills against full waves and their bosses, in the main scene of the real game.
//
//     bench_lane               the time of a frame, and how many times faster than life the game runs undrawn
//     bench_lane stages=2000   so many stages in all four lands with random decks, edits, returns and rushes; best in a build
//                              with the address checks. No error, nobody stuck or astray, and no growth of memory
#include "base/Log.h"
#include "base/Random.h"
#include "battle/UnitBaseData.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "bench/Bench.h"
#include "engine/drawing/Window.h"
#include "merge/rules/CardCreateInformation.h"
#include "modes/AdventureManager.h"
#include "state/DataUserMgr.h"
#include "tools/player/Player.h"

#include <fstream>
#include <numeric>
#include <unistd.h>

namespace
{
constexpr double FrameSeconds = 1 / 60.0;
constexpr int BestStage = 300;

Random dice(7);

std::vector<int> Catalogue(CardInformation::CARD_GRADE kind)
{
    std::vector<int> ids;
    for (const auto& card : DataUserMgr::Instance().cardInformationList_)
        if (card->cardGrade_ == kind) ids.push_back(card->cardID_);
    return ids;
}

Lane::Card AnyCard(const std::vector<int>& ids)
{
    auto card = std::make_shared<CardCreateInformation>();
    card->MakeFirst(ids[size_t(dice.Below(int(ids.size())))], int64_t(-1));
    return card;
}

void StartAt(int stage, const std::vector<int>& ids, int heroes)
{
    UnitBaseData& data = UnitBaseData::Instance();
    data.mMDeckBattle = {};
    for (int pos = 0; pos < heroes; pos++) data.mMDeckBattle[size_t(pos)] = AnyCard(ids);
    data.SetChapter(stage - 1);
    UnitBaseManager::Instance().SetStart(eBattleType::ZOrna);
}

// ---- speed ----

// Milliseconds, without the graphics driver's share.
double WorkOfFrame(const std::function<void()>& frame)
{
    const double presenting = Window::PresentSeconds();
    const double work = Bench::WorkOf(frame);
    return work - (Window::PresentSeconds() - presenting) * 1000;
}

// The frames of a chapter's last stages, its boss and the stage after him. Heroes don't fall; a wave falls after six seconds.
std::vector<double> Fight()
{
    UnitBaseData& data = UnitBaseData::Instance();
    UnitBaseManager& lane = UnitBaseManager::Instance();
    data.mIsNoDeadOwn = data.mIsNoDeadOther = true;
    StartAt(129, Catalogue(CardInformation::SPECIAL), 5);
    Engine::Step(2); // the first picture is the loading screen's business
    std::vector<double> frames;
    for (int fought = 0; data.CurStage() < 132 && frames.size() < 60 * 300;)
    {
        fought = lane.IsBGMoveTime() ? 0 : fought + 1;
        frames.push_back(WorkOfFrame([&] {
            if (fought == 360) lane.SetAllDead(1);
            Engine::Step();
        }));
    }
    Bench::Require(data.CurStage() == 132, "the boss has fallen");
    return frames;
}

// The frames of twenty seconds in a mode, with five heroes there and five more on the hidden main lane. Nobody falls.
std::vector<double> FightInMode(USE_DECK use)
{
    const std::vector<int> ids = Catalogue(CardInformation::SPECIAL);
    AdventureManager& modes = AdventureManager::Instance();
    StartAt(129, ids, 5);
    if (use == USE_DECK::CATACOMB) modes.SetCatacombDeckSetting(1);
    else modes.SetDarkCrackDeckSetting();
    for (int pos = 0; pos < 5; pos++) modes.ChangeDeckSetting(pos, AnyCard(ids));
    modes.mDeckSetting->BattleStart();

    std::vector<double> frames(60 * 20);
    for (double& frame : frames) frame = WorkOfFrame([] { Engine::Step(); });
    UnitBaseManager& lanes = UnitBaseManager::Instance();
    Bench::Require(&lanes.ShownLane() != &lanes && lanes.ShownLane().mIsPlay && lanes.mIsPlay, "both lanes fight");
    modes.SetExitAdventure();
    return frames;
}

void MeasureSpeed()
{
    Window::Open("Brindlemoor", 540, 960, true);
    Engine::SetWaitingForAnswers(false); // as in real play, where large pictures are read beside the frames
    const std::vector<double> frames = Fight();
    const std::vector<double> catacomb = FightInMode(USE_DECK::CATACOMB), raid = FightInMode(USE_DECK::DARKCRACK);
    Window::Close();
    Bench::AtMost("a frame of a full fight, at the median", Bench::Median(frames), 2, "ms");
    Bench::AtMost("the longest, first entries and the boss's zoom included", std::ranges::max(frames), 16, "ms");
    Bench::AtMost("a frame of the catacomb over the hidden lane, at the median", Bench::Median(catacomb), 2, "ms");
    Bench::AtMost("a frame of the raid over the hidden lane, at the median", Bench::Median(raid), 2, "ms");
    Bench::AtMost("the longest of both", std::max(std::ranges::max(catacomb), std::ranges::max(raid)), 16, "ms");

    const std::vector<double> undrawn = Fight();
    const double work = std::accumulate(undrawn.begin(), undrawn.end(), 0.0);
    Bench::AtLeast("undrawn, faster than life", double(undrawn.size()) * FrameSeconds * 1000 / work, 500, "times");
}

// ---- endurance ----

double Megabytes()
{
    double size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return resident * double(getpagesize()) / 1e6;
}

// Who has arrived and fights stays within reach of the area; the walk to an enemy's side is not held in by it.
bool IsAstray(const UnitBase& unit)
{
    const Vector3 beyond = unit.mPosition - UnitBaseManager::Instance().ClipArea(unit.mPosition);
    return unit.IsState(eState::Attack) && !(std::abs(beyond.x) <= 1 && std::abs(beyond.y) <= 1);
}

// What a player does now and then.
void Meddle(const std::vector<int>& ids)
{
    UnitBaseData& data = UnitBaseData::Instance();
    UnitBaseManager& lane = UnitBaseManager::Instance();
    const int deed = dice.Below(3000), pos = dice.Below(5);
    if (deed < 4 && !data.IsEmptyMDeck(pos)) lane.ChangeZOrnaHeroData(pos, AnyCard(ids));
    if (deed == 4 || deed == 5) lane.AddZOrnaHeroData(AnyCard(ids));
    if (deed == 6) lane.RemoveZOrnaHeroData(pos);
    if (deed == 7) lane.SwapZOrnaHeroData(pos, dice.Below(5));
    if (deed == 8 && pos == 0)
    {
        data.SetStartStage(dice.Between(1, BestStage));
        lane.ReturnZOrnaData(false, false);
    }
}

// Until the stage is won or lost. False: for a minute nobody has lost any health.
bool PlayStage(const std::vector<int>& ids, int& astray)
{
    UnitBaseManager& lane = UnitBaseManager::Instance();
    const int stage = UnitBaseData::Instance().CurStage();
    float health = 0;
    for (int frame = 0, quiet = 0; UnitBaseData::Instance().CurStage() == stage && frame < 60 * 300; frame++)
    {
        const bool wasPlaying = lane.mIsPlay;
        Meddle(ids);
        Engine::Step();
        if (lane.mIsPlay && !wasPlaying) break; // a loss on a chapter's first stage leads to the same one
        for (const int side : {0, 1})
            astray += int(std::ranges::count_if(lane.Present(side), [](auto* unit) { return IsAstray(*unit); }));
        const float now = lane.CurHealth(0) + lane.CurHealth(1);
        quiet = std::exchange(health, now) == now ? quiet + 1 : 0;
        if (quiet > 60 * 60) return false;
    }
    return true;
}

void Endure(int stages)
{
    int errors = 0, stuck = 0, astray = 0;
    const int listener = AddLogListener([&](LogKind kind, const std::string&) { errors += kind == LogKind::Error; });
    const std::vector<int> special = Catalogue(CardInformation::SPECIAL), normal = Catalogue(CardInformation::NORMAL);
    double halfway = 0;
    for (int played = 0; played < stages; played++)
    {
        const std::vector<int>& ids = played / 5 % 4 == 3 ? normal : special;
        if (played % 5 == 0)
        {
            UnitBaseData::Instance().SetStageTribe(eTribeType(dice.Between(1, 5)));
            UnitBaseData::Instance().SetSpeed(dice.Below(2) == 0);
            StartAt(dice.Between(1, BestStage / 2), ids, dice.Between(1, 6));
        }
        stuck += !PlayStage(ids, astray);
        if (played == stages / 2) halfway = Megabytes();
    }
    RemoveLogListener(listener);
    Bench::AtMost("errors in the log", errors, 0, "");
    Bench::AtMost("stages that got stuck", stuck, 0, "");
    Bench::AtMost("frames of somebody fighting outside the area", astray, 0, "");
    Bench::AtMost("memory grown in the second half", Megabytes() - halfway, 5, "MB");
}
}

int main(int count, char** arguments)
{
    int stages = 0;
    if (count > 1 && std::sscanf(arguments[1], "stages=%d", &stages) != 1) return std::puts("bench_lane [stages=N]"), 2;
    SetLogQuiet(true);
    const Sandbox sandbox;
    Player player(sandbox, {});
    player.SignIn({.tribe = 4, .stage = BestStage, .more = "{'best':[600,600,600,600]}"});
    if (stages > 0) Endure(stages);
    else MeasureSpeed();
    return Bench::Verdict();
}
