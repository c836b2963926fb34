// How long the local server takes for a packet of a player who has played for long. A game sends a packet every few seconds, so
// there is a pause between them here: without one, the pace of the disk would be measured.
#include "Bench.h"
#include "base/storage/Files.h"
#include "server/LocalServer.h"
#include "tables/JsonTableMgr.h"
#include "tables/TableLoader.h"
#include "tables/heroes/HeroTables.h"

#include <nlohmann/json.hpp>

#include <chrono>
#include <filesystem>
#include <thread>

namespace
{
// Makes the record of a player with every legendary special hero of the table and 100 letters. The
// tables must have been read before, or there would be no heroes in it. mail_seq equals the number
// of the last letter.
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

// Each request says that the last answer has arrived, and the clock moves past every cool-down. So none is a repeat or refused.
void Measure(LocalServer& server, Json request, bool isSaving, const std::filesystem::path& file)
{
    // Kept from one call to the next, so that seq_no goes on rising within the session: the first
    // kind of packet uses 1 to 101, and the second begins at 102.
    static int number = 0;
    const std::string packet = request["pg"];
    std::vector<double> times;
    bool areAllAccepted = true, areAllSaved = true;
    for (int i = 0; i < 101; i++)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        server.MoveClock(isSaving ? 3600 : 1);
        // Must come before req_time is renewed below, as it names the time of the previous
        // request. In the first round there is none, and the field stays empty.
        request["res_time"] = Format("{0},{1},0,1", packet, request.value("req_time", ""));
        request["seq_no"] = std::to_string(++number);
        request["req_time"] = Clock::UtcNow().Text("yyyy-MM-dd HH:mm:ss.fff");
        // A packet that saves brings a different amount of gold each time, so the file has to
        // change. For the others it stays the same.
        request["gold"] = std::to_string(int64_t{1'000'000'000'000} + (isSaving ? number : 0));
        const std::string body = request.dump();
        // The file is read before and after the answer, both outside the measured time.
        const auto before = ReadWholeFile(file);
        std::string answer;
        times.push_back(Bench::WorkOf([&] { answer = server.Answer(body); }));
        // With &= a single refusal among the 101 is enough to fail the requirement below. The same
        // goes for a save that is missed.
        areAllAccepted &= ReadJson(answer)["data"]["result"] == "0";
        areAllSaved &= ReadWholeFile(file) != before;
    }
    Bench::AtMost(packet + (isSaving ? ", with saving" : ""), Bench::Median(times), 1, "ms");
    Bench::Require(areAllAccepted, packet + " is accepted");
    // Applies only to packets that are expected to save. For the others, a file that stays as it
    // was is no failure.
    Bench::Require(areAllSaved || !isSaving, packet + " is saved");
}
}

int main()
{
    const std::filesystem::path folder = "build/bench-server";
    // Whatever an earlier run left is removed, so the login below creates the first account. That
    // is why its file is accounts/1.json.
    std::filesystem::remove_all(folder);
    ServerSettings settings;
    settings.dataFolder = folder;
    settings.isTestLogin = true;
    JSONLoader::ReadTextsFrom("build/content");
    LocalServer server(settings);
    Json player = {{"pg", "member_brasklogin"}, {"member_type", "1"}, {"member_id", "bench"}, {"brasktoken", TestSignInToken},
        {"access_token", TestSignInToken}};
    const Json login = Json::parse(server.Answer(player.dump()))["data"];
    // The login has made a new account and a session. The long history is written into that
    // account, and the session stays in use for the packets below.
    server.Write(StringToLong(login.value("gsn", "")), OldPlayer());

    const std::pair<const char*, bool> packets[] = {
        {"game_ping", true}, {"gift_box", true}, {"game_start", false}, {"shop_info", false}, {"quest_list", false}};
    for (const auto& [packet, isSaving] : packets)
    {
        Json request = {{"pg", packet}, {"gsn", login["gsn"]}, {"sessionid", login["sessionid"]},
            {"merge_slot", "1000001,1000002,1000003,0,0,0,0,0,0,0,0,0"}, {"extra_slot", "1000004=2"},
            {"battle_hero", "0,0,0,0,0"}, {"current_tribe", "1"}, {"current_stage", "2000"}, {"max_stage", "2000"}};
        Measure(server, request, isSaving, folder / "accounts/1.json");
    }
    std::filesystem::remove_all(folder);
    return Bench::Verdict();
}
