// Runs the local server beside the game, and starts it again should it end. The server hears nothing of what the terminal does
// to the game, so that it is still there for the last save, and it never outlives the game.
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

    // The program and its arguments. Waits until it listens; false when it could not, and has told the console why.
    bool Start(std::vector<std::string> command);

private:
    void Keep(std::promise<bool> listens);
    int Launch(); // the reading end of what the server prints; -1 when it is no longer wanted or can't be started

    std::vector<std::string> command_;
    std::thread keeping_;
    std::mutex lock_;
    int process_ = 0;
    bool isEnding_ = false;
};
