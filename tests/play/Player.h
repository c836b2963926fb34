// A person who plays the whole game by touching its screen. Each start of the game is a process of its own, as on a phone, with a
// local server beside it; what the device and the server keep lasts from one start to the next.
#pragma once

#include "engine/Engine.h"
#include "engine/objects/Scenes.h"
#include "net/WebPacket.h"
#include "tools/player/ServerProcess.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <functional>
#include <optional>
#include <string>

class Player
{
public:
    explicit Player(const std::filesystem::path& folder);
    ~Player();

    void StartServer(); // at the same address as before
    void StopServer() { server_.reset(); }
    void Order(std::string json); // to the server's test door, in single quotes

    void Wait(double seconds); // of game time
    bool WaitFor(const std::function<bool()>& test, double seconds = 20);
    bool Reaches(const char* scene)
    {
        return WaitFor([&] { return Scenes::ActiveName() == scene; });
    }
    bool IsAsked(int text);             // whether a message comes with this text of the game
    bool Sees(const std::string& node); // by its name

    void Touch(const std::string& node); // its middle
    void TouchScreen();
    void Press(const char* key);

    bool isAgreeing = true; // to the terms, as soon as he is asked

    bool TouchTitle(); // when it stands, and waits for what that brings
    bool SignIn();     // from the start to the main scene, as a guest if nobody is known

private:
    void Tap(Vector2 pixel);

    std::filesystem::path folder_;
    std::optional<ServerProcess> server_;
    int port_ = 0;
};

class PlayTest : public testing::Test
{
protected:
    PlayTest();
    ~PlayTest() override { std::filesystem::remove_all(folder); }

    void Play(const std::function<void(Player&)>& play);                // one start of the game
    void Configure(const std::string& field, const std::string& value); // what the configuration host answers

    // An app without most of its screens and pictures: it downloads them.
    void LeaveOutContent();

    std::filesystem::path folder; // "user" is the player's, "server" what the server offers, "app" what came with the game
};
