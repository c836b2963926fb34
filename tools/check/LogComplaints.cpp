/*
 * Gathers log lines other than Info by their text and hands each distinct fault to content as one
 * complaint when the object dies. The listener fills faults_ while the object lives; the
 * destructor removes it first and then reads the map.
 */
#include "tools/check/LogComplaints.h"

#include "base/Log.h"

LogComplaints::LogComplaints(Content& content) : content_(content)
{
    SetLogQuiet(true);
    listener_ = AddLogListener([this](LogKind kind, const std::string& line) {
        if (kind == LogKind::Info) return;
        if (line.find('{') != std::string::npos) return; // a template that others use: they fill in its {places}
        const size_t place = line.find(".xml:");
        // The key starts at the ": " behind the line number, so "A.xml:3: no x" and "B.xml:9: no
        // x" share the key ": no x".
        Fault& fault = faults_[place == std::string::npos ? line : line.substr(line.find(": ", place))];
        if (fault.count++ == 0) fault.line = line;
    });
}

LogComplaints::~LogComplaints()
{
    RemoveLogListener(listener_);
    SetLogQuiet(false);
    for (const auto& [text, fault] : faults_)
    {
        const std::string more = fault.count > 1 ? " (and in " + std::to_string(fault.count - 1) + " more places)" : "";
        const size_t file = fault.line.find(".xml:");
        if (file == std::string::npos) content_.complaints.Add({"the game", 1, ""}, "{0}", fault.line + more);
        else
            content_.complaints.Add(
                {fault.line.substr(0, file + 4),
                    ReadInt(fault.line.substr(file + 5, fault.line.find(": ", file) - file - 5)).value_or(1), ""},
                "{0}", text.substr(2) + more);
    }
}
