// The local server: game server, configuration host and content host in one program. Settings can be given on the command line
// as name=value.
#include "base/Log.h"
#include "base/Text.h"
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "server/Endpoint.h"
#include "tables/TableLoader.h"

#include <cstdio>

namespace
{
int PortOf(std::string_view address) // http://127.0.0.1:28700/game
{
    const size_t colon = address.rfind(':');
    return colon == std::string_view::npos ? 80
                                           : StringToInt(address.substr(colon + 1, address.find('/', colon + 1) - colon - 1));
}

ServerSettings ReadSettings()
{
    ServerSettings settings;
    settings.dataFolder = Settings::UserFolder() + "/server";
    settings.ledgerFile = Settings::UserFolder() + "/ledger.jsonl";
    settings.packedFolder = Settings::Get("packed_folder");
    settings.appVersion = Settings::Get("app_version");
    settings.testVersion = Settings::Get("test_version");
    const std::string bypass = Settings::Get("bypass_ids");
    for (const std::string_view id : Split(bypass, ','))
        if (!Trim(id).empty()) settings.bypassIds.emplace_back(Trim(id));
    if (Settings::IsOn("maintenance"))
        settings.maintenance = {"1", Settings::Get("maintenance_start"), Settings::Get("maintenance_end"), ""};
    settings.firstTutorial = StringToInt(Settings::Get("first_tutorial", "0"));
    settings.isTestLogin = Settings::IsOn("test_login");
    settings.isTestPurchase = Settings::IsOn("test_purchase");
    settings.isTestDoor = Settings::IsOn("test_door");
    return settings;
}
}

int main(int count, char** arguments)
{
    Settings::SetFrom(count, arguments);
    try
    {
        const ServerSettings settings = ReadSettings();
        ClaimFolder(settings.dataFolder);
        JSONLoader::ReadTextsFrom(settings.packedFolder);
        LocalServer server(settings);
        Endpoint endpoint(server, settings);
        const int port = PortOf(Settings::Get("api_url"));
        if (endpoint.Open(port) < 0) throw std::runtime_error(Format("another program has its port, {0}", port));
        LogInfo("The server listens at port {0}; accounts are in {1}", port, settings.dataFolder);
        endpoint.Run();
    }
    catch (const std::exception& error)
    {
        std::fprintf(stderr, "Brindlemoor's server can't start: %s.\n", error.what());
        return 1;
    }
}
