// Runs the local server beside the game, and starts it again should it end. A terminal that closes or a player who logs out
// ends the game, but not the server, so that it is still there for the last save; it never outlives the game.
#pragma once

#include <future>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

class ServerKeeper
{
public:
    ~ServerKeeper();

    // The program and its arguments. Waits until it listens and answers its address; "" when it could not, and has told the
    // console why.
    std::string Start(std::vector<std::string> command);

private:
    void Keep(std::promise<std::string> address);
    int Launch(); // the reading end of what the server prints; -1 when it is no longer wanted or can't be started

    std::vector<std::string> command_;
    std::thread keeping_;
    std::mutex lock_;
    int process_ = 0;
    bool isEnding_ = false;
};
