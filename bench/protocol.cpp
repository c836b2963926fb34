// What a save of everything costs the game: the frame that sends it and the frame that takes the answer. Bar: 1 ms each.
#include "base/Log.h"
#include "battle/UnitBaseData.h"
#include "engine/Engine.h"
#include "merge/rules/CardCreateInformation.h"
#include "net/WebPacket.h"
#include "state/DataUserMgr.h"
#include "tools/player/Game.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <thread>

namespace fs = std::filesystem;

namespace
{
double Milliseconds(const auto& work)
{
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

void Print(const char* name, std::vector<double> times)
{
    std::sort(times.begin(), times.end());
    std::printf("%s: median %.3f ms, 99 of 100 below %.3f ms\n", name, times[times.size() / 2], times[times.size() * 99 / 100]);
}
}

int main()
{
    SetLogQuiet(true);
    std::string name = (fs::temp_directory_path() / "saving-XXXXXX").string();
    const fs::path folder = mkdtemp(name.data());
    fs::copy("build/content/JsonResources", folder / "JsonResources");
    MakeEmptyScenes(folder);
    {
        const ServerProcess server(folder, folder / "user");
        Game game(server, folder);
        DataUserMgr& user = DataUserMgr::Instance();
        WebPacket::Instance().Send_member_brasklogin();
        game.Wait(0.5);
        int64_t uid = 0;
        for (const auto& [family, hero] : user.cardSpecialInformationNoGradeList_) user.AddSpecialCard(hero->cardID_, ++uid, 5);
        for (int i = 0; i < 200; i++)
            user.RestoreCardLst.push_back(user.cardNormalInformationList_[size_t(i) % user.cardNormalInformationList_.size()]);
        UnitBaseData::Instance().AddMDeck(user.FindSpecialCardUID(1), eManagerType::none);
        UnitBaseData::Instance().SetMaxStage(600);
        game.Enter("Battle");
        Engine::Step();

        Engine::SetWaitingForAnswers(false);
        std::vector<double> sending, taking;
        int answered = 0;
        for (int i = 0; i < 300; i++)
        {
            sending.push_back(
                Milliseconds([&] { WebPacket::Instance().Send_game_saveall([&](const std::string&) { answered++; }); }));
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            taking.push_back(Milliseconds([] { Engine::Step(); }));
            while (!WebPacket::Instance().IsNoSend()) Engine::Step();
        }
        Print("sending it", sending);
        Print("the frame with the answer", taking);
        if (answered != 300) std::printf("only %d of 300 were answered\n", answered);
    }
    fs::remove_all(folder);
}
