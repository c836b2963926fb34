// The local server as a child of this program, at a free port and with accounts of its own, with everything open that only
// tests may do. It ends with this object, and with the program.
#pragma once

#include "base/Json.h"

#include <string>

class ServerProcess
{
public:
    // std::runtime_error when it doesn't start. `port`: 0 is any free one.
    ServerProcess(const std::string& packedFolder, const std::string& userFolder, int port = 0);
    ~ServerProcess();
    ServerProcess(const ServerProcess&) = delete;

    std::string Address() const { return Address("game"); } // for the game's packets
    int Port() const { return port_; }
    const std::string& UserFolder() const { return userFolder_; }
    Json Account(const std::string& gsn) const; // as it is saved
    void Order(const std::string& json) const;  // through the test door; see server/testdoor.h

private:
    std::string Address(const char* path) const;

    std::string userFolder_;
    int port_ = 0;
    int process_ = 0;
};
