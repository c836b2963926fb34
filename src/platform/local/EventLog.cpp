/*
 * Writes each reported event to the log and keeps it in a list in memory, oldest first.
 */
#include "platform/local/EventLog.h"

#include "base/Log.h"

namespace
{
std::vector<ReportedEvent> events;
}

void LocalPlatform::Report(ReportedEvent event)
{
    std::string values;
    for (const auto& [key, value] : event.values) values += " " + key + "=" + value;
    LogInfo("{0}: {1}{2}", event.service, event.name, values);
    // At 500 entries the older half goes, so 251 remain with the new one.
    if (events.size() >= 500) events.erase(events.begin(), events.begin() + 250);
    events.push_back(std::move(event));
}

const std::vector<ReportedEvent>& LocalPlatform::Reported() { return events; }
void LocalPlatform::ForgetReports() { events.clear(); }
