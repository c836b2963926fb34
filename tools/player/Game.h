// The game without a screen, against a local server: the player's state and the protocol, in frames that nobody sees.
#pragma once

#include "base/Json.h"
#include "net/Screens.h"
#include "tools/player/ServerProcess.h"

#include <functional>
#include <string>
#include <vector>

class Game
{
public:
    Game(const ServerProcess& server, const std::string& contentFolder); // needs its tables and scenes
    ~Game();
    Game(const Game&) = delete;

    void Enter(const char* scene);
    void Wait(double seconds); // of game time, and until every answer has come
    Json Account() const;      // as the server has saved it

    struct Shown
    {
        Screens::Message message;
        std::function<void()> close;
    };
    std::vector<Shown> messages;                   // dialogs that nobody has closed yet
    std::string board = "0,0,0,0,0,0,0,0,0,0,0,0"; // the cards on it

private:
    const ServerProcess& server_;
};

void MakeEmptyScenes(const std::string& contentFolder); // the scenes with nothing but a canvas
