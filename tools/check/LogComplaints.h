// While it lives, what the game itself warns of counts as a complaint. "Prefabs/2_UI/PopupReturn.xml:12: there is ..." keeps
// its place; the same fault in several places is said once.
#pragma once

#include "tools/check/Content.h"

class LogComplaints
{
public:
    explicit LogComplaints(Content& content);
    ~LogComplaints();

private:
    struct Fault
    {
        std::string line; // the first line in which the fault was told
        int count = 0;
    };
    Content& content_;
    std::map<std::string, Fault> faults_;
    int listener_;
};
