// The server's one address: /game takes packets, /config and /content give out files.
#pragma once

#include "server/LocalServer.h"

#include <memory>

class Endpoint
{
public:
    Endpoint(LocalServer& server, const ServerSettings& settings);
    ~Endpoint();

    int Open(int port); // 0: any free one. Answers the port, or -1 when it is taken
    void Run();         // until stopped
    void Stop();

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
