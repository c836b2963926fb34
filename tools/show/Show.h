// Does what the words of a command line say with a Player, for one start of the game.
#pragma once

#include "tools/player/Player.h"

#include <deque>
#include <memory>
#include <optional>

class TestBattle;

class Show
{
public:
    static const char* const Help;
    static Player::Setup TakeSetup(
        std::vector<std::string>& words); // reads and removes the words at the beginning that set the player up

    Show(const Sandbox& sandbox, const Player::Setup& setup, const std::vector<std::string>& words);
    void Run(); // std::runtime_error at the first command that can't be done

private:
    void DoAll(); // until no word is left

    // Each is false for a command that is none of its own.
    bool Enter(const std::string& command);
    bool Act(const std::string& command);
    bool Look(const std::string& command);
    void Cast();
    void TakeTour();
    void Follow();
    void Duel();

    std::string Next(const char* what);
    float Number();
    Vector2 Place(); // a node, or two numbers
    GivenAccount Given();

    const Sandbox& sandbox_;
    Player::Setup setup_;
    std::deque<std::string> words_;
    std::optional<Player> player_;
    std::shared_ptr<TestBattle> duel_;
};
