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
        // One logged error settles the result; later lines cannot turn it back to true.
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

// Runs the tour nine times, in three languages on three screen shapes, with a new sandbox for
// each.
bool SurveyAll(const std::filesystem::path& folder)
{
    if (folder != "-") std::filesystem::create_directories(folder);
    bool isGood = true;
    for (const std::string language : {"EN", "KR", "CH_T"})
        for (const auto& [shape, size] : {std::pair{"phone", Vector2{540, 960}}, {"tall", {540, 1200}}, {"tablet", {720, 960}}})
        {
            // Folder "out" gives "out/EN_phone_", to which the tour adds the stop's name and
            // ".png"; "-" is passed on as it is, so no pictures are saved.
            const std::string prefix = folder == "-" ? folder : folder / (language + "_" + shape + "_");
            std::vector<std::string> words{"language", language, "tour", prefix};
            Player::Setup setup = Show::TakeSetup(words);
            // Has to come after TakeSetup, which returns the whole setup: the shape decides the
            // size.
            setup.size = size;
            std::printf("---- %s, %s\n", language.c_str(), shape);
            const Sandbox sandbox;
            // &= makes the call even when isGood is already false, so one failed run does not keep
            // the others from theirs.
            isGood &= Sandbox::RunApart([&] { return Run(sandbox, words, setup); });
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
    if (words.size() == 2 && words[0] == "survey") return SurveyAll(words[1]) ? 0 : 1;
    const Player::Setup setup = Show::TakeSetup(words);
    const Sandbox sandbox;
    // "a restart b" runs {a}, then {b}, both on the one sandbox. The loop's step passes over the
    // word "restart" itself, and the first run that fails ends the program with 1, leaving the
    // rest undone.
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
