/*
 * Runs the game without drawing against a real server process, with small tables and local
 * platform services in a temporary folder. The constructor writes the content and starts the
 * server before the game opens, because the game needs its address. Restart closes and reopens
 * only the game, so the server and all files in the folder outlive it. The helpers then press what
 * the phone shows, step frames until an answer is heard, and read the server's account file
 * directly.
 */
#include "tests/platform/Phone.h"

#include "base/Device.h"
#include "base/storage/Files.h"
#include "engine/system/Network.h"
#include "engine/widgets/Button.h"
#include "tables/AllTables.h"
#include "tests/support/SmallTables.h"
#include "tools/player/Built.h"
#include "tools/player/Game.h"

#include <algorithm>
#include <fstream>

namespace fs = std::filesystem;

PhoneTest::PhoneTest()
{
    fs::create_directories(folder / "JsonResources");
    for (const auto& table : MakeAllTables())
    {
        std::string rows = SmallTable(*table);
        // The search starts from the beginning each time and still ends, since the new word
        // doesn't contain the old one.
        for (size_t found; (found = rows.find("return_cnt")) != std::string::npos;)
            rows.replace(found, 10, "link_account"); // here sign-ins are counted
        std::ofstream(folder / "JsonResources" / (table->TableFileName() + ".txt")) << rows;
    }
    MakeEmptyScenes(folder);
    fs::create_directories(folder / "Prefabs");
    fs::copy(fs::path(Built::Content) / "Prefabs/4_Platform", folder / "Prefabs/4_Platform", fs::copy_options::recursive);
    server_ = std::make_unique<ServerProcess>(folder, folder / "user");
    SwitchOn();
}

PhoneTest::~PhoneTest() { Engine::Close(); } // before the server

void PhoneTest::SwitchOn()
{
    Open({.isDrawing = false, .contentFolder = folder, .dataFolder = folder / "user"});
    WebPacket::WEB_URI = server_->Address();
    DataUserMgr& user = DataUserMgr::Instance();
    // A restart passes here again within the same process, so the flag is cleared before each
    // Init.
    user.mIsInit = false;
    user.Init();
    user.TestDataSet(true);
    Enter("Login");
}

void PhoneTest::Restart()
{
    Engine::Close();
    SwitchOn();
}

std::string PhoneTest::Shown()
{
    SceneObject* sheets = Engine::Find("PlatformSheets");
    // The last child is the sheet that was added last.
    return sheets && !sheets->Children().empty() ? sheets->Children().back()->Name() : "";
}

void PhoneTest::Press(std::string_view name)
{
    SceneObject* sheets = Engine::Find("PlatformSheets");
    SceneObject* button = sheets ? sheets->FindBelow(name) : nullptr;
    // A failed ASSERT leaves only this method, and the calling test goes on.
    ASSERT_TRUE(button) << name << " is not there to be pressed, but " << Shown();
    button->Get<Button>()->Click();
}

std::string PhoneTest::SignIn(eKRVLogin kind)
{
    Take();
    helper().Login(kind, Note("in"), Note("refused"), Note("failed"));
    // At 60 frames a second this gives up after about 3.3 seconds, and then returns an empty text.
    for (int i = 0; i < 200 && heard.empty(); i++)
    {
        if (Shown() == "PlatformSignIn") Press("Maren");
        Engine::Step();
    }
    return Take();
}

int PhoneTest::Dia()
{
    const Json account =
        ReadJson(ReadWholeFile(folder / "user/server/accounts" / (WebPacket::Instance().mGSN + ".json")).value_or(""));
    return account.value("dia", -1);
}

std::vector<std::string> PhoneTest::Events(std::string_view service)
{
    std::vector<std::string> names;
    for (const ReportedEvent& event : LocalPlatform::Reported())
        if (event.service == service) names.push_back(event.name);
    // This forgets the reports of the other services too, so asking for a second service right
    // afterwards gives nothing.
    LocalPlatform::ForgetReports();
    return names;
}
