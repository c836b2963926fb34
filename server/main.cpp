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
int PortOf(std::string_view address) // http://127.0.0.1:28700
{
    // Without a colon, rfind gives npos, and npos + 1 is 0, so the whole text is read as the
    // number. What can't be read becomes 0 and is refused with the ports out of range.
    const int port = ReadInt(address.substr(address.rfind(':') + 1)).value_or(0);
    if (port < 1 || port > 65535) throw std::runtime_error(Format("server_url ends in no port from 1 to 65535: {0}", address));
    return port;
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
    // Blank entries are dropped, so a doubled or trailing comma adds no empty id.
    for (const std::string_view id : Split(bypass, ','))
        if (!Trim(id).empty()) settings.bypassIds.emplace_back(Trim(id));
    // The times are read only while maintenance is on; otherwise the field keeps its default.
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
    // Must come before ReadSettings, which would otherwise miss what the command line says.
    Settings::SetFrom(count, arguments);
    try
    {
        const ServerSettings settings = ReadSettings();
        ClaimFolder(settings.dataFolder);
        // The tables' texts come from the packed folder, so the folder is named before the server
        // is built.
        JSONLoader::ReadTextsFrom(settings.packedFolder);
        LocalServer server(settings);
        // The endpoint works on the server and is declared after it, so it is destroyed first.
        Endpoint endpoint(server, settings);
        // A negative answer means that the port couldn't be opened. A server_url without a usable
        // port throws instead, and no other port is tried.
        int port = endpoint.Open(PortOf(Settings::Get("server_url")));
        if (port < 0) port = endpoint.Open(0); // another user of this machine has taken the usual port
        if (port < 0) throw std::runtime_error("no port is free");
        // Printed only after opening, since the port may differ from the one in server_url.
        std::printf("http://127.0.0.1:%d\n", port); // the first line, for whoever has started it
        LogInfo("The server listens there; accounts are in {0}", settings.dataFolder);
        endpoint.Run();
    }
    catch (const std::exception& error)
    {
        std::fprintf(stderr, "Brindlemoor's server can't start: %s.\n", error.what());
        return 1;
    }
}
