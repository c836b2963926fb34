// Lets a test change what the server does, at POST /test and only from this machine:
//
//     {"pg":"hero_levelup","delay":12000}   the next request of this name is answered so many milliseconds later
//     {"pg":"hero_levelup","lose":1}        it is done, but gets no answer
//     {"pg":"hero_levelup","status":500}    it is not done and gets this HTTP status; 0 closes the connection
//     {"pg":"hero_levelup","reply":"..."}   it is not done and gets this text
//     {"pg":"hero_levelup","refuse":101}    it is not done and is refused with this code
//     {"pg":"any", ...}                     the next request, whatever its name
//     ... "times":4 ...                     and so do the requests after it, 4 in all
//     {"gsn":"1","set":{"dia":500}}         writes into an account
//     {"gsn":"next","set":{"dia":500}}      into the one that asks next, also when it is still to be made
//     {"time":"2035-01-03 10:00:00"}        the server's clock stands at this moment
//     {"clock":86400}                       moves the server's clock by so many seconds
//     {"seed":7}                            the server's next draws are those of this number
#pragma once

#include "server/LocalServer.h"

#include <map>
#include <mutex>
#include <optional>
#include <string>

// What happens to one request. Nothing set: the usual.
struct Fault
{
    int times = 1;
    int delay = 0;
    bool isLost = false;
    int refusal = 0; // becomes the reply when the packet is known
    std::optional<int> status;
    std::optional<std::string> reply;
};

class TestDoor
{
public:
    explicit TestDoor(LocalServer& server) : server_(server) {}

    bool Do(const std::string& order);      // false when it makes no sense
    Fault Take(const std::string& request); // what was ordered for a request like this

private:
    LocalServer& server_;
    std::mutex lock_;
    std::map<std::string, Fault> faults_; // by packet
};
