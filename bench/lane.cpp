// What a fight costs: five heroes with skills against full waves and their bosses, in the main scene of the real game.
//
//     bench_lane               the time of a frame, and how many times faster than life the game runs undrawn
//     bench_lane stages=2000   so many stages in all four lands with random decks, edits, returns, rushes and visits to the
//                              modes: no error, nobody stuck or astray, and no growth of memory. Best in a build with the address
//                              checks, run with ASAN_OPTIONS=detect_leaks=0:quarantine_size_mb=16
#include "base/Log.h"
#include "base/Random.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/BattleUIManager.h"
#include "battle/units/UnitBase.h"
#include "bench/Frames.h"
#include "engine/drawing/Window.h"
#include "modes/AdventureManager.h"
#include "progress/stages/PageStageSelect.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tools/player/Player.h"
#include "ui/main/OpenScreen.h"
#include "ui/popups/PopupManager.h"

#include <map>

namespace
{
constexpr double FrameSeconds = 1 / 60.0;
constexpr int BestStage = 300;
constexpr int EvenStage = 80; // about as far as heroes of the first level get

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

// With five special heroes. The raid begins also when the server has no try left for it.
void StartMode(USE_DECK use)
{
    const std::vector<int> ids = Catalogue(CardInformation::SPECIAL);
    AdventureManager& modes = AdventureManager::Instance();
    if (use == USE_DECK::CATACOMB) modes.SetCatacombDeckSetting(1);
    else modes.SetDarkCrackDeckSetting();
    for (int pos = 0; pos < 5; pos++) modes.ChangeDeckSetting(pos, AnyCard(ids));
    modes.mDeckSetting->BattleStart();
    if (use == USE_DECK::DARKCRACK) UnitBaseManager::Instance().SetStartManagerType(eBattleType::ZOrna_DarkCrack);
}

// ---- speed ----

// What `measure` says of each frame of a chapter's last stages, its boss and the stage after it. Heroes don't fall; a wave falls
// after six seconds.
std::vector<double> Fight(const auto& measure)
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
        frames.push_back(measure([&] {
            if (fought == 360) lane.SetAllDead(1);
            Engine::Step();
        }));
    }
    Bench::Require(data.CurStage() == 132, "the boss has fallen");
    Bench::Require(!PopupManager::Instance().IsShowPopup(), "no popup lies over the fight");
    return frames;
}

// The frames of twenty seconds in a mode, with five heroes there and five more on the hidden main lane. Nobody falls.
std::vector<double> FightInMode(USE_DECK use)
{
    StartAt(129, Catalogue(CardInformation::SPECIAL), 5);
    StartMode(use);

    std::vector<double> frames(60 * 20);
    for (double& frame : frames) frame = Bench::OwnWorkOf([] { Engine::Step(); });
    UnitBaseManager& lanes = UnitBaseManager::Instance();
    Bench::Require(&lanes.ShownLane() != &lanes && lanes.ShownLane().mIsPlay, "the mode's fight lasts");
    Bench::Require(lanes.mIsPlay, "the hidden lane fights beside it");
    Bench::Require(!PopupManager::Instance().IsShowPopup(), "no popup lies over the mode");
    AdventureManager::Instance().SetExitAdventure();
    return frames;
}

void MeasureSpeed()
{
    Window::Open("Brindlemoor", 540, 960, true);
    Engine::SetWaitingForAnswers(false); // as in real play, where large pictures are read beside the frames
    const std::vector<double> frames = Fight([](const auto& frame) { return Bench::OwnWorkOf(frame); });
    const std::vector<double> catacomb = FightInMode(USE_DECK::CATACOMB), raid = FightInMode(USE_DECK::DARKCRACK);
    Window::Close();
    Bench::AtMost("a frame of a full fight, at the median", Bench::Median(frames), 2, "ms");
    Bench::AtMost("the longest, first entries and the boss's zoom included", std::ranges::max(frames), 12, "ms");
    Bench::AtMost("a frame of the catacomb over the hidden lane, at the median", Bench::Median(catacomb), 2, "ms");
    Bench::AtMost("a frame of the raid over the hidden lane, at the median", Bench::Median(raid), 2, "ms");
    Bench::AtMost("the longest of both", std::max(std::ranges::max(catacomb), std::ranges::max(raid)), 12, "ms");

    size_t undrawn = 0; // measured as a whole, since asking the clock takes a tenth of a frame's time
    const double work = Bench::WorkOf([&] { undrawn = Fight([](const auto& frame) { return frame(), 0.0; }).size(); });
    Bench::AtLeast("undrawn, faster than life", double(undrawn) * FrameSeconds * 1000 / work, 800, "times");
}

// ---- endurance ----

// Counts what should never be seen on a lane.
class Watch
{
public:
    int stuck = 0, astray = 0;

    void Look(Lane& lane, float seconds)
    {
        if (!lane.mIsPlay) return;
        for (const auto& side : lane.mArrsStateMachine)
            for (const auto& unit : side) Look(lane, *unit, seconds * lane.TimeScale());
    }

private:
    struct Doing
    {
        eState state = eState::None;
        float seconds = 0;
    };

    void Look(Lane& lane, UnitBase& unit, float seconds)
    {
        constexpr float patience = 20; // for what should soon be over: a walk, a cast, a hold, or idling before an enemy
        Doing& doing = doings_[&unit];
        const bool mayLast =
            unit.IsState(eState::Attack) || unit.IsState(eState::DeadAlive) || unit.IsState(eState::Stop) || !unit.mIsPlay;
        doing = {unit.meState, mayLast || doing.state != unit.meState ? 0 : doing.seconds + seconds};
        if (doing.seconds > patience) Count(stuck, "stuck", unit);

        // The walk to an enemy's side is not held in by the area.
        const Vector3 beyond = unit.mPosition - lane.ClipArea(unit.mPosition);
        if (unit.IsState(eState::Attack) && !(beyond.Length() <= 1)) Count(astray, "astray", unit);
    }

    void Count(int& count, const char* fault, UnitBase& unit)
    {
        doings_.erase(&unit);
        if (count++ < 10)
            std::puts(Format("{0}: {1} at {2:0.00}, {3:0.00} in stage {4}", fault, unit.MakeString(), unit.mPosition.x,
                unit.mPosition.y, UnitBaseData::Instance().CurStage())
                          .c_str());
    }

    std::map<const UnitBase*, Doing> doings_;
};

void EditDeck(const std::vector<int>& ids)
{
    UnitBaseManager& lane = UnitBaseManager::Instance();
    const int pos = dice.Below(5);
    const Lane::Card standing = UnitBaseData::Instance().mMDeckBattle[size_t(pos)];
    switch (dice.Below(4))
    {
    case 0: return void(standing && lane.ChangeZOrnaHeroData(pos, AnyCard(ids)));
    case 1: return void(lane.AddZOrnaHeroData(AnyCard(ids)));
    case 2: return lane.RemoveZOrnaHeroData(pos);
    default: lane.SwapZOrnaHeroData(pos, dice.Below(5));
    }
}

// Something that a player does now and then.
void Meddle(const std::vector<int>& ids)
{
    UnitBaseData& data = UnitBaseData::Instance();
    UnitBaseManager& lane = UnitBaseManager::Instance();
    if (PageStageSelect* lands = OpenScreen<PageStageSelect>(); lands && lane.mIsMoveEnd && dice.Below(60) == 0)
        return lands->Enter(eTribeType(dice.Between(1, 5)));

    const bool isInMode = &lane.ShownLane() != &lane;
    if (isInMode && (dice.Below(600) == 0 || !lane.ShownLane().mIsPlay)) AdventureManager::Instance().SetExitAdventure();
    const int deed = dice.Below(15000);
    if (deed < 40) EditDeck(ids);
    else if (deed < 45) data.SetSpeed(!data.SPEED());
    else if (lane.mIsMoveEnd) return;
    else if (deed < 47)
    {
        data.SetStartStage(dice.Between(1, EvenStage));
        lane.ReturnZOrnaData(deed == 45, false);
    }
    else if (deed < 49 && !isInMode) StartMode(dice.Below(2) == 0 ? USE_DECK::CATACOMB : USE_DECK::DARKCRACK);
}

// Plays until the stage is won or lost. False when for a minute nobody has lost any health.
bool PlayStage(const std::vector<int>& ids, float frameSeconds, Watch& watch)
{
    UnitBaseManager& lane = UnitBaseManager::Instance();
    const int stage = UnitBaseData::Instance().CurStage();
    float health = 0;
    for (float played = 0, quiet = 0; UnitBaseData::Instance().CurStage() == stage && played < 300; played += frameSeconds)
    {
        const bool wasPlaying = lane.mIsPlay;
        Meddle(ids);
        Engine::Step(1, frameSeconds);
        if (lane.mIsPlay && !wasPlaying) break; // a loss on a chapter's first stage leads to the same one
        watch.Look(lane, frameSeconds);
        if (&lane.ShownLane() != &lane) watch.Look(lane.ShownLane(), frameSeconds);
        const float now = lane.CurHealth(0) + lane.CurHealth(1);
        quiet = std::exchange(health, now) == now ? quiet + frameSeconds : 0;
        if (quiet > 60) return false;
    }
    return true;
}

void Endure(int stages)
{
    int errors = 0, stuck = 0, won = 0;
    const int listener = AddLogListener([&](LogKind kind, const std::string& line) {
        if (kind == LogKind::Error && errors++ < 10) std::puts(line.c_str());
    });
    const std::vector<int> special = Catalogue(CardInformation::SPECIAL), normal = Catalogue(CardInformation::NORMAL);
    UnitBaseData& data = UnitBaseData::Instance();
    UnitBaseManager& lane = UnitBaseManager::Instance();
    Watch watch;
    double halfway = 0;
    for (int played = 0; played < stages; played++)
    {
        const std::vector<int>& ids = played / 5 % 4 == 3 ? normal : special;
        if (played % 5 == 0 && !lane.mIsMoveEnd && &lane.ShownLane() == &lane)
        {
            BattleUIManager::Instance().ClearAnimation();
            data.SetStageTribe(eTribeType(dice.Between(1, 5)));
            StartAt(dice.Between(1, EvenStage), ids, dice.Between(1, 6));
        }
        const int stage = data.CurStage();
        stuck += !PlayStage(ids, played % 3 == 0 ? 1 / 60.0f : 1 / 30.0f, watch);
        won += data.CurStage() == stage + 1;
        if (played == stages / 2) halfway = Bench::Megabytes();
        if (played % 100 != 99) continue;
        std::printf("%d stages, %.0f MB\n", played + 1, Bench::Megabytes());
        std::fflush(stdout);
    }
    RemoveLogListener(listener);
    Bench::AtLeast("stages won, lest only losses be tried", won * 100.0 / stages, 33, "%");
    Bench::AtMost("errors in the log", errors, 0, "");
    Bench::AtMost("stages that got stuck", stuck, 0, "");
    Bench::AtMost("units that got stuck", watch.stuck, 0, "");
    Bench::AtMost("frames of somebody fighting outside the area", watch.astray, 0, "");
    Bench::AtMost("memory grown in the second half", Bench::Megabytes() - halfway, 5, "MB");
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
    player.Wait(3); // for the offers that come at the start
    player.CloseWindows();
    if (stages > 0) Endure(stages);
    else MeasureSpeed();
    return Bench::Verdict();
}
