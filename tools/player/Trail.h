// What somebody did and saw on one phone. It is a file, so that it outlives a game that has crashed.
#pragma once

#include <filesystem>
#include <set>
#include <string>
#include <vector>

class Trail
{
public:
    explicit Trail(const std::filesystem::path& folder) : file_(folder / "trail") {}

    void Did(const std::string& deed) const; // at this second of the running game
    void Saw(const std::string& window);

    struct Contents
    {
        std::vector<std::string> deeds;
        std::set<std::string> windows;
        double seconds = 0; // of all starts of the game
    };
    Contents Read() const;

private:
    std::filesystem::path file_;
    std::set<std::string> seen_;
};
