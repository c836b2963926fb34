/*
 * Runs the tests against a real server process that is started once and shared. Each test gets a
 * fresh device id, signs in through the game's own packets and prepares the server by orders
 * written as JSON with single quotes. Callbacks leave notes that Take hands out, which is how
 * SignIn knows that it is done.
 */
#include "tests/net/ServerTest.h"

#include "base/Device.h"
#include "tables/AllTables.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

namespace
{
// One server and one set of files for all tests of the program; each test has a device, and so an account, of its own.
struct World
{
    // Tables and scenes have to be on disk before the server starts, which is why it is created
    // last and held as an optional.
    World()
    {
        fs::create_directories(folder / "JsonResources");
        for (const auto& table : MakeAllTables())
            std::ofstream(folder / "JsonResources" / (table->TableFileName() + ".txt")) << SmallTable(*table);
        MakeEmptyScenes(folder);
        server.emplace(folder, folder / "user");
    }

    // Declared first and so destroyed last: the server ends before its folder goes.
    TemporaryFolder temporary;
    const fs::path folder = temporary.Path();
    std::optional<ServerProcess> server;
    int devices = 0;
};

Json Quoted(std::string json)
{
    std::ranges::replace(json, '\'', '"');
    return Json::parse(json);
}

World& TheWorld()
{
    static World world;
    return world;
}
}

ServerTest::ServerTest() : game_(*TheWorld().server, TheWorld().folder)
{
    Device::Current().id = "device " + std::to_string(++TheWorld().devices);
}

void ServerTest::SignIn()
{
    packets().Send_member_brasklogin(Note("in"), Note("refused"), Note("failed"));
    // Gives up after 100 steps, so a sign-in without an answer fails at the check below instead of
    // hanging.
    for (int i = 0; i < 100 && heard.empty(); i++) Engine::Step();
    EXPECT_EQ(Take(), "in:0 ");
    number_ = packets().mGSN;
}

void ServerTest::Order(const std::string& json) { TheWorld().server->Order(Quoted(json).dump()); }
int ServerTest::Code(std::string_view error) const
{
    // The first name gives 11, the next 12. An unknown name gives the number after the last.
    return 11 + int(std::ranges::find(errorNames, error) - std::begin(errorNames));
}

void ServerTest::Answer(const std::string& packet, const std::string& text)
{
    TheWorld().server->Order(Json{{"pg", packet}, {"reply", text}}.dump());
}

// A refusal is a successful answer whose data holds an error number as its result. That number is
// set last and wins over a result in the fields.
void ServerTest::Refuse(const std::string& packet, const std::string& error, const std::string& fields)
{
    Json data = Quoted("{" + fields + "}");
    data["result"] = std::to_string(Code(error));
    Answer(packet, Json{{"result", "success"}, {"pg", packet}, {"data", data}}.dump());
}
