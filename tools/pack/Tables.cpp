// Design tables: plain copies for server and tools, enciphered ones that ship with the game, and what the configuration host
// gives out.
#include "base/DateTime.h"
#include "base/storage/Settings.h"
#include "tables/TableCipher.h"
#include "tools/content/Authored.h"
#include "tools/pack/Steps.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <cstdlib>

namespace fs = std::filesystem;
using nlohmann::ordered_json;

namespace
{
// A table gets a higher version whenever it changes, also after the packed folder was thrown away: the game would otherwise
// take an old copy from its cache for the newest one. Hence seconds, not a count.
int NextVersion(int version) { return std::max(version + 1, int(Clock::UtcNow().SecondsSince(DateTime::From(2025, 1, 1)))); }

// The long tables, computed by a script from the files beside it and from the short ones.
void Grow(const Folders& folders, const fs::path& growth)
{
    const fs::path script = folders.content / "growth.py";
    std::vector<fs::path> sources = {folders.content / "tables"};
    for (const auto& entry : fs::directory_iterator(folders.content))
        if (entry.is_regular_file()) sources.push_back(entry.path());
    if (!fs::exists(script)) return;
    const Due due(folders, "growth", sources);
    if (!due) return;
    fs::create_directories(growth);
    const fs::path reason = growth / "failure.txt";
    const std::string command = "python3 -B '" + script.string() + "' '" + growth.string() + "' 2>'" + reason.string() + "'";
    if (std::system(command.c_str()) != 0)
        folders.complaints->Add(
            {script.string(), 1, ""}, "the tables that it computes stay as they were: {0}", Trim(ReadFile(reason)));
    fs::remove(reason);
}

void WriteConfiguration(const Folders& folders, const ordered_json& versions)
{
    const std::string newest = Settings::Get("app_version"), test = Settings::Get("test_version");
    const ordered_json route = {{"version", newest}, {"dq_version", test}};
    // Addresses go in as they are written; the server that gives this out fills in its own.
    ordered_json config = {{"host", ""}, {"port", ""}, {"api", Settings::AsWritten("api_url")}, {"version", newest},
        {"dq_version", test}, {"install", Settings::AsWritten("store_url")}, {"tabledata", versions.dump()},
        {"inspect", Settings::IsOn("maintenance") ? "true" : "false"}};
    for (const char* name :
        {"notice_image_url", "notice_link", "notice_image_url_kr", "notice_link_kr", "notice_image_url_cht", "notice_link_cht"})
        config[name] = Settings::AsWritten(name);
    if (Settings::IsOn("maintenance"))
        config["inspect_info"] = {{"start_time", Settings::Get("maintenance_start")},
            {"end_time", Settings::Get("maintenance_end")}, {"content", ordered_json::array()}};

    WriteFile(folders.packed / "config/LIVE/AOS/zorna_version.json", route.dump(1));
    WriteFile(folders.packed / "config/LIVE/AOS/zorna_config.json", config.dump(1));
    WriteFile(folders.packed / "config/DQ/AOS/zorna_config.json", config.dump(1));
}
}

void PackTables(const Folders& folders)
{
    const fs::path growth = folders.packed / ".growth";
    Grow(folders, growth);

    const std::string secret = Settings::Get("table_key");
    ordered_json versions;
    for (const AuthoredTable& table : ReadAuthoredTables(folders.content, growth, *folders.complaints))
    {
        const std::string name = table.type->TableFileName();
        const fs::path shipped = folders.packed / "JsonTableAES" / (name + ".txt");
        const std::string json = table.Json();
        const std::string before = ReadFile(shipped);
        int version = ReadInt(TableVersion(before)).value_or(0);
        const bool isNew = WriteFile(folders.packed / "JsonResources" / (name + ".txt"), json);
        if (isNew || DecipherTable(before, name, secret) != json)
        {
            version = NextVersion(version);
            const std::string text = EncipherTable(json, name, version, secret);
            WriteFile(folders.packed / "config/LIVE" / (name + ".txt"), text);
            WriteFile(folders.packed / "config/DQ" / (name + ".txt"), text);
            WriteFile(shipped, text); // last: while this one is old, all are written again
        }
        versions[name] = version;
    }
    WriteConfiguration(folders, versions);
}
