// The local server as a child of this program, at a port and with accounts of its own, with everything open that only tests may
// do. It ends with this object, and with the program.
#pragma once

#include "base/Json.h"

#include <string>

class ServerProcess
{
public:
    // Starts it; port 0 is any free one. The log gets a line for each request of a player: "[10:00:07.000] gift_box accepted".
    ServerProcess(
        const std::string& packedFolder, const std::string& userFolder, int port = 0, const std::string& logFile = "/dev/null");
    ~ServerProcess();
    ServerProcess(const ServerProcess&) = delete;

    void Start(); // at the same address as before; std::runtime_error when it doesn't
    void Stop();
    bool IsRunning() const { return process_ != 0; }
    void PassOnFaults() const; // its warnings and errors since the last call, into this program's log; Stop does it too

    std::string Address(const char* path = "/game") const;
    const std::string& UserFolder() const { return userFolder_; }
    Json Account(const std::string& gsn) const; // as it is saved
    void Order(const std::string& json) const;  // through server/TestDoor.h

private:
    std::string packedFolder_, userFolder_, logFile_;
    int reservation_ = 0; // a socket that keeps the system from giving the port to anybody else
    int port_ = 0;
    int process_ = 0;
    int faults_ = 0;            // a file in memory to which the server writes its warnings and errors
    mutable long passedOn_ = 0; // bytes of that file
};
