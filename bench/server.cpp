// How long the local server takes for a packet of a player who has played for long, saving included. The median must stay below
// 1 ms. Reads the packed tables; run it in the project's folder. A game sends a packet every few seconds, so there is a pause
// between them here: without one, the pace of the disk would be measured.
#include "server/LocalServer.h"
#include "tables/JsonTableMgr.h"
#include "tables/TableLoader.h"
#include "tables/heroes/HeroTables.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <thread>

namespace
{
using std::chrono::steady_clock;

Json OldPlayer()
{
    Json heroes = Json::array(), mail = Json::array();
    for (const hero_tableData& row : JsonTableMgr::Instance().HeroTable())
        if (DataHeroBase::GetIDToChar(row.id_) == eCharacterType::HeroSpecial &&
            DataHeroBase::GetIDToGrade(row.id_) == eHeroGradeType::legendary)
            heroes.push_back({{"iid", heroes.size() + 1}, {"tid", row.id_}, {"num", 9}});
    for (int i = 1; i <= 100; i++)
        mail.push_back({{"seq", i}, {"title", "A letter"}, {"item", "10002=5"}, {"expire", "2999-01-01 00:00:00"}});
    return {{"heroes", heroes}, {"mail", mail}, {"mail_seq", 100}, {"gold", 1'000'000'000'000}, {"best", {2000, 1500, 900, 500}}};
}

double MedianMicroseconds(LocalServer& server, Json request, int count)
{
    std::vector<double> times;
    for (int i = 0; i < count; i++)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        const DateTime now = Clock::UtcNow();
        request["seq_no"] = std::to_string(i);
        request["req_time"] = now.Text("yyyy-MM-dd HH:mm:ss.fff");
        request["gold"] = std::to_string(1'000'000'000'000 + i); // so that there is something to save
        const std::string body = request.dump();
        const auto start = steady_clock::now();
        const std::string answer = server.Answer(body);
        times.push_back(std::chrono::duration<double, std::micro>(steady_clock::now() - start).count());
        if (answer.find("\"success\"") == std::string::npos) std::printf("  refused: %s\n", answer.substr(0, 100).c_str());
    }
    std::nth_element(times.begin(), times.begin() + count / 2, times.end());
    return times[size_t(count / 2)];
}
}

int main()
{
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "brindlemoor-bench";
    ServerSettings settings;
    settings.dataFolder = folder;
    settings.isTestLogin = true;
    JSONLoader::ReadTextsFrom("build/content");
    LocalServer server(settings);
    Json player = {{"pg", "member_brasklogin"}, {"member_type", "1"}, {"member_id", "bench"}, {"brasktoken", TestSignInToken},
        {"access_token", TestSignInToken}};
    const Json login = Json::parse(server.Answer(player.dump()))["data"];
    server.Write(StringToLong(login.value("gsn", "")), OldPlayer());

    std::printf("microseconds for a packet, in the middle of 200\n");
    for (const char* packet : {"game_ping", "game_savedata", "gift_box", "game_start", "shop_info", "quest_list"})
    {
        Json request = {{"pg", packet}, {"gsn", login["gsn"]}, {"sessionid", login["sessionid"]},
            {"merge_slot", "1000001,1000002,1000003,0,0,0,0,0,0,0,0,0"}, {"extra_slot", "1000004=2"},
            {"battle_hero", "0,0,0,0,0"}, {"current_tribe", "1"}, {"current_stage", "2000"}, {"max_stage", "2000"}};
        std::printf("%8.0f  %s\n", MedianMicroseconds(server, request, 200), packet);
    }
    std::filesystem::remove_all(folder);
}
