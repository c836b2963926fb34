// Where statistics end that a phone would send to somebody: as lines in the log, and in a list that tests read.
#pragma once

#include <map>
#include <string>
#include <vector>

struct ReportedEvent
{
    std::string service; // "analytics", "attribution", "games"
    std::string name;
    std::map<std::string, std::string> values;
    std::map<std::string, std::string> kinds{}; // of the values of statistics: "text", "long" or "double"
};

namespace LocalPlatform
{
void Report(ReportedEvent event);
const std::vector<ReportedEvent>& Reported(); // the last few hundred
void ForgetReports();
}
