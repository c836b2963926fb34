// What a save of everything costs the game: the frame that sends it and the frame that takes the answer.
#include "Bench.h"
#include "base/Log.h"
#include "base/storage/TemporaryFolder.h"
#include "engine/Engine.h"
#include "net/WebPacket.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tools/player/Game.h"

#include <chrono>
#include <filesystem>
#include <thread>

namespace fs = std::filesystem;

int main()
{
    SetLogQuiet(true);
    const TemporaryFolder temporary;
    const fs::path& folder = temporary.Path();
    fs::copy("build/content/JsonResources", folder / "JsonResources");
    MakeEmptyScenes(folder);
    {
        // This scope ends the game first and then the server it talks to, both before the
        // temporary folder that they use.
        const ServerProcess server(folder, folder / "user");
        Game game(server, folder);
        DataUserMgr& user = DataUserMgr::Instance();
        WebPacket::Instance().Send_member_brasklogin();
        game.Wait(0.5);
        int64_t uid = 0;
        // The uids count from 1, so the search for uid 1 below finds the first hero added.
        for (const auto& [family, hero] : user.cardSpecialInformationNoGradeList_) user.AddSpecialCard(hero->cardID_, ++uid, 5);
        // The remainder goes round the list until 200 cards are in: with 60 kinds, card 60 would
        // be the first kind again.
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
                Bench::WorkOf([&] { WebPacket::Instance().Send_game_saveall([&](const std::string&) { answered++; }); }));
            // Gives the server time to answer, so that the next step is likely to be the one that
            // takes the answer in. If it comes later, the loop below steps on until nothing is
            // left to send, and saves don't overlap.
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            taking.push_back(Bench::WorkOf([] { Engine::Step(); }));
            while (!WebPacket::Instance().IsNoSend()) Engine::Step();
        }
        Bench::AtMost("sending a save of everything", Bench::Median(sending), 1, "ms");
        Bench::AtMost("the frame with its answer", Bench::Median(taking), 1, "ms");
        // Each callback counts one answer. With fewer than 300, some of the measured frames would
        // have had no answer to take.
        Bench::Require(answered == 300, "all are answered");
    }
    return Bench::Verdict();
}
