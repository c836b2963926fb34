// The network as the device sees it: whether there is one, where a host is, how far away it is.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Network
{
bool IsReachable(); // true unless somebody has pulled the plug
void SetReachable(bool isReachable);
bool IsStalled(); // for tests: requests get through, but their answers are held back for a number of frames
void SetStalled(bool isStalled);

// The host's addresses as text, on a later frame; none when it is not known.
void FindAddresses(const std::string& host, std::function<void(const std::vector<std::string>&)> done);

void Deliver(); // called by each frame
void WaitForAll();
void Close();
}

// The time that an address takes to answer. Ask it until it is done.
class Ping
{
public:
    explicit Ping(const std::string& address, int port = 80); // the port where no echo may be asked for
    ~Ping();
    Ping(const Ping&) = delete;
    Ping& operator=(const Ping&) = delete;

    bool IsDone();
    int Milliseconds() const { return milliseconds_; } // negative: no answer

private:
    void Close(int milliseconds);
    int socket_ = -1, milliseconds_ = -1;
    bool isEcho_ = false;
    double start_ = 0;
};
