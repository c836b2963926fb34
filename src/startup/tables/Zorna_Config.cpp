/*
 * Turns the texts of the configuration into values the game can use: times for display, a yes or
 * no for the maintenance, and the list of wanted tables.
 */
#include "startup/tables/Zorna_Config.h"

#include "base/DateTime.h"
#include "base/Log.h"
#include "foundation/GUtil.h"
#include "foundation/storage/JsonUtil.h"
#include "tables/AllTables.h"

#include <nlohmann/json.hpp>

#include <set>

namespace
{
std::string TimeText(const std::string& written)
{
    DateTime time;
    JsonUtil::Parse(written, time);
    return time.Text("yyyy-MM-dd HH:mm");
}
}

std::string Zorna_Config::cinspect_info::STARTTIME() const { return TimeText(start_time); }
std::string Zorna_Config::cinspect_info::ENDTIME() const { return TimeText(end_time); }

bool Zorna_Config::INSPECT() const { return EqualsIgnoringCase(inspect, "true"); }

std::vector<Zorna_Config::WantedTable> Zorna_Config::Tables() const
{
    // The names this build can load. Filtering by them keeps a table meant for another build out
    // of the download queue.
    std::set<std::string> known;
    for (const auto& table : MakeAllTables()) known.insert(table->TableFileName());

    std::vector<WantedTable> tables;
    const Json versions = ReadJson(tabledata);
    // An unreadable list wants no tables, so the run goes on without downloads.
    if (!versions.is_object()) return tables;
    for (const auto& [name, version] : versions.items())
    {
        if (known.contains(name))
            tables.push_back({name, GUtil::StringToInt(version.is_string() ? version.get<std::string>() : version.dump())});
        else LogWarning("the configuration wants a table \"{0}\", which this game does not have; it is ignored", name);
    }
    return tables;
}

int Zorna_Config::ccontent::LANGUAGE() const { return GUtil::StringToInt(language); }
