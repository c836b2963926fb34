// A phone and its server in a temporary folder: what they keep lasts from one start of the game to the next, and ends with this
// object. Any number of them can be in use side by side.
#pragma once

#include "base/storage/TemporaryFolder.h"

#include <functional>
#include <string>

class Sandbox
{
public:
    Sandbox();

    // "user" in it is the player's, "server" what the server offers, "app" what came with the game (if not all the content).
    const std::filesystem::path& Folder() const { return folder_.Path(); }
    void Configure(const std::string& field, const std::string& value) const; // changes what the configuration host answers

    // Runs `start` in a process of its own, so that nothing stays in memory, as on a phone. True when it answered true.
    static bool RunApart(const std::function<bool()>& start) { return End(Begin(start)); }
    static int Begin(const std::function<bool()>& start); // the process; several can run side by side
    static bool End(int process);                         // waits for it

private:
    TemporaryFolder folder_;
};
