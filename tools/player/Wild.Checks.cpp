// What must still hold when the wild player has calmed down.
#include "tools/player/Wild.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/Engine.h"
#include "engine/objects/Scenes.h"
#include "features/tutorial/TutorialManager.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Saving.h"
#include "tools/player/Goods.h"
#include "tools/player/Sight.h"
#include "ui/main/TabManager.h"

#include <nlohmann/json.hpp>

namespace
{
constexpr double WayHome = 400; // seconds; a catacomb may have to end first
constexpr int Chances = 4;      // tries: a lesson, a loss or a gift may interrupt one

// The game learns of a new day by the phone's clock. With one that is behind or days ahead, or a bad line at midnight, it keeps
// last season's battle points until the pass is opened.
bool HasMissedTheSeasonsEnd(const Json& account)
{
    return DateTime::Read(account.value("pass_season", "")) > DataGlobal::mBattlePassStart;
}

// Looks for a fault several times, and fails only when there is one each time.
void Insist(const std::function<std::string()>& findFault)
{
    std::string fault;
    for (int i = 0; i < Chances; i++)
        if ((fault = findFault()).empty()) return;
    throw std::runtime_error(fault);
}
}

void Wild::CheckTheGame()
{
    trail_.Did("calms down");
    MendTheLine();
    CheckAnswers();
    CheckLane();
    CheckGuide();
    CheckGoods();
}

bool Wild::ComeHome()
{
    if (!GoHome(WayHome) && !Engine::IsQuitting()) throw std::runtime_error("the main screen can't be reached");
    return !Engine::IsQuitting();
}

void Wild::CheckAnswers()
{
    Insist([this]() -> std::string {
        if (!ComeHome()) return "";
        player_.Tap(*Sight::ReachOf(player_.Find("TopMenu/Profile")).pixel);
        return player_.WaitFor("PopupSetting_Update", 3) ? "" : "the profile does not open";
    });
    Insist([this]() -> std::string {
        if (!ComeHome() || !TabManager::Instance().IsRegistNormalCardSlot()) return "";
        const std::string before = TabManager::Instance().MakeStringNormalCardSlot();
        player_.Tap(*Sight::ReachOf(player_.Find("MergeCreateBtn")).pixel);
        const auto hasChanged = [&] { return !IsAtHome() || TabManager::Instance().MakeStringNormalCardSlot() != before; };
        return player_.WaitFor(hasChanged, 3) ? "" : "no card can be summoned";
    });
}

void Wild::CheckLane()
{
    Insist([this]() -> std::string {
        if (!ComeHome()) return "";
        const UnitBaseManager& lane = UnitBaseManager::Instance();
        const auto health = [&lane] { return std::pair(lane.CurHealth(0), lane.CurHealth(1)); };
        if (player_.WaitFor([&, before = health()] { return health() != before; }, 20)) return "";
        for (int deeds = 0; deeds < 20 && Scenes::ActiveName() == "Battle"; deeds++)
            pupil_.Follow(); // there may be no hero in the lane yet
        return "the lane stands still";
    });
}

// What the owl guides to is there for everybody who follows him, whatever was done before.
void Wild::CheckGuide()
{
    if (!ComeHome() || !TutorialManager::IsGuideTutorial()) return;
    const TutorialID guide = TutorialManager::GetCurrentID();
    pupil_.FollowUntil([=] { return !TutorialManager::IsRunning(guide) || Engine::IsQuitting(); }, 300);
}

void Wild::CheckGoods()
{
    Insist([this]() -> std::string {
        if (!ComeHome()) return "";
        if (!player_.WaitFor(WebPacket::IsSendPacket<game_ping>, 2 * WebPacket::PINGTIME)) return "no ping is sent";
        player_.Minimise(1); // which saves the quests
        Web::WaitForAll();
        if (HasMissedTheSeasonsEnd(player_.Account())) FollowWay("mergePassBtn_", false);
        std::string faults;
        for (const auto& differences :
            {DisputedGoods(player_.Account()), DisputedDecks(player_.Account()), DisputedQuests(player_.Account())})
            for (const std::string& difference : differences) faults += (faults.empty() ? "" : "; ") + difference;
        // For half a minute after his clock was put back, the server takes what he reports for old.
        Pass(faults.empty() ? 1 : 10);
        return faults;
    });
}
