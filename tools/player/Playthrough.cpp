#include "tools/player/Playthrough.h"

#include "base/Random.h"
#include "engine/Engine.h"
#include "foundation/GUtil.h"
#include "net/WebErrorCode.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tools/player/Goods.h"

#include <nlohmann/json.hpp>

namespace
{
// The main scene lets the player's clock run.
struct PlayersClock : Component
{
    void OnFixedStep() override { DataUserMgr::Instance().Update(); }
};

bool IsTime(const Json& value) { return value.is_string() && DateTime::Read(value.get<std::string>().substr(0, 19)).has_value(); }

void RemoveTimes(Json& record)
{
    for (Json& value : record)
    {
        if (IsTime(value)) value = "";
        if (value.is_structured()) RemoveTimes(value);
    }
}
}

Playthrough::Playthrough(const std::string& contentFolder, const std::string& userFolder, uint32_t seed, bool isLineBad)
    : server_(contentFolder, userFolder),
      game_(server_, contentFolder),
      seeds_(seed),
      line_(seed),
      isLineBad_(isLineBad)
{
}

// Left out is what may differ between the two lines: times, the count of logins (a lost one counts), random numbers of the
// platform, and what the server knows of a day that is over, which depends on the last report.
Json Playthrough::Goods() const
{
    Json goods = game_.Account();
    for (const char* timed : {"savedata", "offline_second", "paused_second", "login_cnt", "links", "daily_before"})
        goods.erase(timed);
    RemoveTimes(goods);
    for (const char* list : {"extra", "daily", "achive"}) std::sort(goods[list].begin(), goods[list].end());
    return goods;
}

void Playthrough::Settle()
{
    while (!WebPacket::Instance().IsNoSend()) Engine::Step();
}

void Playthrough::SetTime(DateTime time)
{
    Settle();
    Clock::Move(time.SecondsSince(Clock::UtcNow()));
    server_.Order(Json{{"time", time.Text()}}.dump());
}

void Playthrough::EnterBattle()
{
    game_.Enter("Battle");
    if (const auto hero = DataUserMgr::Instance().FindSpecialCardUID(1))
        UnitBaseData::Instance().AddMDeck(hero, eManagerType::none);
    (new SceneObject("Clock"))->Add<PlayersClock>();
    WebPacket::Instance().SetPingCheck();
}

void Playthrough::Say(std::string_view packet, const std::string& problem)
{
    problems.push_back(Format("day {0}, {1}: {2}", day_, packet, problem));
}

// Each deed has dice of its own, so that on both lines the same things are drawn.
bool Playthrough::Exchange(std::string_view packet, const Send& send, const std::function<void()>& then)
{
    Settle(); // a packet of a kind that is under way would be dropped
    CheckGoods();
    lastPacket_ = packet;
    const uint32_t seed = seeds_() % 1'000'000;
    Random::Shared().Seed(seed);
    server_.Order(Json{{"seed", seed}}.dump());
    if (isLineBad_) Disturb(packet);
    const auto heard = std::make_shared<std::string>(); // a refusal may be told once more later
    const auto note = [heard](const char* name) {
        return [=](const std::string& result) {
            *heard += Format(
                "{0} {1} {2} ", name, result, WebErrorCode::mLstWebErrorCode.FindKey(GUtil::StringToInt(result)).ErrorName);
        };
    };
    const auto succeed = [heard, then](const std::string&) {
        *heard = "success";
        if (then) then();
    };
    send(succeed, note("refused"), note("failed"));
    if (!heard->empty()) *heard = "it was not even sent";
    std::string messages;
    for (int i = 0; i < 600 && heard->empty(); i++)
    {
        Engine::Step();
        for (const Game::Shown& shown : std::exchange(game_.messages, {}))
        {
            messages += Format("message {0} {1} ", shown.message.text, shown.message.added);
            if (shown.close) shown.close();
        }
    }
    const bool isAccepted = *heard == "success";
    if (isAccepted) sent.emplace(packet);
    else Say(packet, (heard->empty() ? "nobody answered " : *heard) + messages);
    return isAccepted;
}

void Playthrough::Disturb(std::string_view packet)
{
    Json order = {{"pg", packet}};
    const uint32_t luck = line_() % 100;
    if (luck < 25) order["lose"] = 1;                          // lost once, the game asks again at once;
    else if (luck < 50) order["lose"] = 1, order["times"] = 3; // the next time, a second later
    else if (luck < 65) order["status"] = 500, order["times"] = 2;
    else if (luck < 80) order["status"] = 0;
    else if (luck < 81) order["delay"] = int(WebPacket::ANSWERTIME * 2500); // the game has given up by then
    else return;
    troubles++;
    server_.Order(order.dump());
}

void Playthrough::CheckGoods()
{
    if (lastPacket_.empty()) return;
    for (const std::string& difference : DisputedGoods(game_.Account())) Say(lastPacket_, difference);
}
