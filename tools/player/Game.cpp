#include "tools/player/Game.h"

#include "engine/Engine.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Network.h"
#include "net/WebPacket.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

Game::Game(const ServerProcess& server, const std::string& contentFolder) : server_(server)
{
    Engine::Close();
    Engine::Open({.isDrawing = false, .contentFolder = contentFolder, .dataFolder = server.UserFolder()});
    WebPacket::WEB_URI = server.Address();
    // These functions hold `this`, so the destructor has to take them out again before the object
    // is gone.
    Screens::standIn.answer = [this](const Screens::Message& message, const std::function<void()>& closed) {
        messages.push_back({message, closed});
    };
    Screens::standIn.board = [this] { return board; };
    JsonTableMgr::Instance().Forget(); // the player's state may have asked for them before there was an engine
    UnitBaseData::Instance().LoadChapter();
    DataUserMgr& user = DataUserMgr::Instance();
    user.mIsInit = false;
    user.Init();
    user.TestDataSet(true);
    Enter("Login");
}

Game::~Game()
{
    Screens::standIn = {};
    Network::SetReachable(true);
    Engine::SetWaitingForAnswers(true);
    Time::SetScale(1);
    Engine::Close();
    server_.PassOnFaults();
}

void Game::Enter(const char* scene) { Scenes::Load(scene); }
// Sixty frames are a second, and the half rounds to the nearest: 0.33 seconds are 19.8 and thus 20
// frames, not 19.
void Game::Wait(double seconds) { Engine::Step(int(seconds * 60 + 0.5)); }
Json Game::Account() const { return server_.Account(WebPacket::Instance().mGSN); }

void MakeEmptyScenes(const std::string& contentFolder)
{
    fs::create_directories(fs::path(contentFolder) / "Scenes");
    for (const char* scene : {"Patch", "Login", "Battle"})
        std::ofstream(fs::path(contentFolder) / "Scenes" / (std::string(scene) + ".xml")) << "<Scene><Canvas/></Scene>";
}
