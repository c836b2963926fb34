// What a player did and saw on one phone, and what its server answered. It is kept in files, since the game may crash.
#pragma once

#include <filesystem>
#include <set>
#include <string>
#include <vector>

class Trail
{
public:
    explicit Trail(const std::filesystem::path& sandbox) : file_(sandbox / "trail"), serverLog_(sandbox / "server.log") {}

    void Did(const std::string& deed) const; // notes a deed, with the game's time
    void Saw(const std::string& window);
    void Played(double seconds) const;
    void Begin() const;  // notes a start of the game
    void Excuse() const; // refusals by the server are no faults from now on, until the game is started anew

    struct Contents
    {
        std::vector<std::string> deeds, answers; // the server's: "[10:00:07.000] gift_box accepted"
        std::vector<std::string> refusals;       // those of the answers that have no excuse
        std::set<std::string> windows;
        double seconds = 0; // played, in all starts of the game
    };
    Contents Read() const;

private:
    std::filesystem::path file_, serverLog_;
    std::set<std::string> seen_;
};
