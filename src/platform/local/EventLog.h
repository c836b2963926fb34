// Events that a phone would send to its services for statistics. Here they become lines in the log, and a list that tests read.
#pragma once

#include <map>
#include <string>
#include <vector>

struct ReportedEvent
{
    std::string service; // "analytics", "attribution", "adverts", "games" or "network"
    std::string name;
    std::map<std::string, std::string> values;
    std::map<std::string, std::string> kinds{}; // "text", "long" or "double" for each value; only for "analytics"
};

namespace LocalPlatform
{
void Report(ReportedEvent event);
const std::vector<ReportedEvent>& Reported(); // the last few hundred, oldest first
void ForgetReports();
}
