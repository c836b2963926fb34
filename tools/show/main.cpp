// Plays the game from the command line, without a display, and writes what a person would see as PNG.
#include "base/Log.h"
#include "tools/show/Show.h"

#include <algorithm>
#include <cstdio>
#include <map>

namespace
{
// One start of the game. False when a command failed or the game logged an error.
bool Run(const Sandbox& sandbox, std::vector<std::string> words, const Player::Setup& setup)
{
    std::map<std::string, int> told;
    bool isGood = true;
    SetLogQuiet(true);
    AddLogListener([&](LogKind kind, const std::string& line) {
        if (kind == LogKind::Info || told[line]++ > 0) return;
        isGood &= kind != LogKind::Error;
        std::fprintf(stderr, "%s: %s\n", kind == LogKind::Error ? "ERROR" : "warning", line.c_str());
    });
    try
    {
        Show(sandbox, setup, std::move(words)).Run();
    }
    catch (const std::exception& failure)
    {
        std::fprintf(stderr, "show: %s\n", failure.what());
        return false;
    }
    return isGood;
}
}

int main(int count, char** arguments)
try
{
    std::vector<std::string> words(arguments + 1, arguments + count);
    if (words.empty()) return std::fputs(Show::Help, stderr), 2;
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    const Player::Setup setup = Show::TakeSetup(words);
    const Sandbox sandbox;
    for (auto first = words.begin();; first++)
    {
        const auto end = std::find(first, words.end(), "restart");
        if (!Sandbox::RunApart([&] { return Run(sandbox, {first, end}, setup); })) return 1;
        if ((first = end) == words.end()) return 0;
    }
}
catch (const std::exception& failure)
{
    std::fprintf(stderr, "show: %s\n", failure.what());
    return 1;
}
