// Runs the local server beside the game, and starts it again when it ends. When the terminal closes or the user logs out, the
// server goes on until the game has saved; it is killed when the game has ended.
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

    // `command` is the program and its arguments. Waits until the server listens, and returns its address. "" when the server
    // couldn't start; the console then says why.
    std::string Start(std::vector<std::string> command);

private:
    void Keep(std::promise<std::string> address);
    int Launch(); // returns a pipe with what the server prints; -1 when the game is ending or no process can be made

    std::vector<std::string> command_;
    std::thread keeping_;
    std::mutex lock_;
    int process_ = 0;
    bool isEnding_ = false;
};
