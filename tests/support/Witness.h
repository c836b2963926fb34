// Notes what a part of play makes heard and what it reports, in order: "ui_boost", "Sidebar_menu 5". Whatever the lane and
// the finger add all the time is left out.
#pragma once

#include "engine/system/Audio.h"
#include "platform/local/EventLog.h"

#include <set>
#include <utility>

class Witness
{
public:
    Witness()
    {
        LocalPlatform::ForgetReports();
        Audio::SetListener([this](const std::string& name, float) {
            static const std::set<std::string> constant{"ui_click", "ui_coin", "ui_clear", "ui_boss"};
            if (name.starts_with("ui_") && !constant.contains(name)) Note(name);
        });
    }
    Witness(const Witness&) = delete;
    ~Witness() { Audio::SetListener({}); }

    std::string Take() // all since the last time, with ", " between
    {
        NoteReports();
        return std::exchange(noted_, {});
    }

private:
    void Note(const std::string& sound)
    {
        NoteReports();
        Add(sound);
    }
    void NoteReports()
    {
        for (const ReportedEvent& event : LocalPlatform::Reported())
            if (event.name.ends_with("_menu")) Add(event.name + " " + event.values.at("Event"));
        LocalPlatform::ForgetReports();
    }
    void Add(const std::string& what) { noted_ += (noted_.empty() ? "" : ", ") + what; }

    std::string noted_;
};
