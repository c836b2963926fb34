/*
 * Opens and closes the engine around each test and turns short test calls into traffic with one
 * shared server process. The constructor points engine and packets at the server's folder and
 * address, starts the player's state afresh and enters Login; the destructor puts the shared
 * switches back. SignIn has to come before Set and Account, which both use the account number it
 * stores. Order and Refuse hand JSON to the server.
 */
#include "servertest.h"

#include "base/device.h"
#include "base/files.h"
#include "battle/unitbasedata.h"
#include "engine/network.h"
#include "tables/alltables.h"
#include "tables/jsontablemgr.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

namespace
{
// One server and one set of files for all tests of the program; each test has a device, and so an account, of its own.
struct World
{
    World()
    {
        // mkdtemp writes over the six X in place, so the path needs a string of its own that may
        // be changed.
        std::string name = (fs::temp_directory_path() / "brindlemoor-XXXXXX").string();
        folder = mkdtemp(name.data());
        fs::create_directories(folder / "JsonResources");
        fs::create_directories(folder / "Scenes");
        for (const auto& table : MakeAllTables()) std::ofstream(folder / "JsonResources" / (table->TableFileName() + ".txt")) << SmallTable(*table);
        for (const char* scene : {"Patch", "Login", "Battle"}) std::ofstream(folder / "Scenes" / (std::string(scene) + ".xml")) << "<Scene/>";
        server.emplace(folder, folder / "user");
    }
    ~World()
    {
        // Members are destroyed only after this body, so without the reset the folder would go
        // while its server still exists.
        server.reset();
        fs::remove_all(folder);
    }

    fs::path folder;
    std::optional<ServerProcess> server;
    int devices = 0;
};

World& TheWorld()
{
    static World world;
    return world;
}
}

ServerTest::ServerTest()
{
    World& world = TheWorld();
    SetLogQuiet(true);
    Engine::Open({.isDrawing = false, .contentFolder = world.folder, .dataFolder = world.folder / "device"});
    Device::Current().id = "device " + std::to_string(++world.devices);
    WebPacket::WEB_URI = world.server->Address();
    Screens::standIn.answer = [this](const Screens::Message& message, const std::function<void()>& closed) { messages.push_back({message, closed}); };
    Screens::standIn.board = [this] { return board; };
    JsonTableMgr::Instance().Forget(); // the player's state may have asked for them before there was an engine
    UnitBaseData::Instance().LoadChapter();
    user.mIsInit = false;
    user.Init();
    user.TestDataSet(true);
    Enter("Login");
}

ServerTest::~ServerTest()
{
    Screens::standIn = {};
    Network::SetReachable(true);
    Engine::SetWaitingForAnswers(true);
    Time::SetScale(1);
    Engine::Close();
    SetLogQuiet(false);
}

void ServerTest::Enter(const char* scene) { Scenes::Load(scene); }

void ServerTest::SignIn()
{
    packets().Send_member_brasklogin(Note("in"), Note("refused"), Note("failed"));
    // Any of the three call-backs ends the loop, since each writes to heard; it has to be empty
    // beforehand.
    for (int i = 0; i < 100 && heard.empty(); i++) Engine::Step();
    EXPECT_EQ(Take(), "in:0 ");
    number_ = packets().mGSN;
}

// Sixty steps make a second, rounded to the nearest: 0.02 seconds give 1.2 + 0.5 = 1.7, so one
// step.
void ServerTest::Wait(double seconds) { Engine::Step(int(seconds * 60 + 0.5)); }

void ServerTest::Order(std::string json)
{
    std::replace(json.begin(), json.end(), '\'', '"');
    TheWorld().server->Order(json);
}

// Codes follow the order of errorNames from 11, so the third name gives 11 + 2 = 13. An unknown
// name raises no error; it gives 11 plus the length of the list.
int ServerTest::Code(std::string_view error) const { return 11 + int(std::ranges::find(errorNames, error) - std::begin(errorNames)); }

Json ServerTest::Account() const
{
    const fs::path file = TheWorld().folder / "user/server/accounts" / (number_ + ".json");
    return ReadJson(ReadWholeFile(file).value_or(""));
}

void ServerTest::Refuse(std::string packet, std::string error, std::string fields)
{
    // The fields are pasted in behind the result, so they have to begin with a comma, and they
    // need real double quotes because this text doesn't pass through ServerTest::Order.
    const Json reply = {{"result", "success"}, {"pg", packet}, {"data", Json::parse("{\"result\":\"" + std::to_string(Code(error)) + "\"" + fields + "}")}};
    TheWorld().server->Order(Json{{"pg", packet}, {"reply", reply.dump()}}.dump());
}
