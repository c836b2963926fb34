// Lets somebody play the game against a server of his own: player COMMAND [NAME=NUMBER...]
#include "base/Text.h"
#include "tools/player/Commands.h"

#include <algorithm>
#include <iostream>
#include <vector>

namespace
{
// One row of the table below. run tells with true that all went well, and main makes the exit code
// of it.
struct Command
{
    std::string_view name;
    bool (*run)(const Options&);
    Options options; // the command's options, with their defaults
    std::string_view purpose;
};

// The defaults are also the list of names that a command accepts: main refuses a name that has no
// entry here, so a new option needs one before its command can read it.
const std::vector<Command> commands = {
    {"pace", Commands::Pace,
        {{"days", 28}, {"seed", 1}, {"seeds", 1}, {"together", 3}, {"first", 120}, {"later", 60}, {"returns", 1}, {"tell", 0}},
        "plays attentively, so many minutes on the first day and on each later one, and fails when the pace is off;\n"
        "    seeds=10: with so many seeds, some of them together, of which the median is judged more strictly;\n"
        "    returns=0: he returns only once, and must stay far behind; tell=1: he tells each errand and loss"},
    {"lines", Commands::Lines, {{"days", 7}, {"seed", 1}},
        "sends every packet, without screens, on a good and on a bad line; both must end with the same goods"},
    {"skills", Commands::Skills, {{"fights", 320}, {"seed", 1}, {"hero", 0}},
        "fights with each hero's skill and without it, so often at most, and fails when one is no sure help;\n"
        "    hero=7: only the skills of him who has that number in content/heroes.tsv"},
    {"wild", Commands::Wildly, {{"minutes", 10}, {"seed", 1}, {"twice", 0}, {"tell", 0}},
        "does anything at any time, on phone after phone, each with the next seed; the game must stand it;\n"
        "    twice=1: he plays each phone again, and all must go the same way; tell=1: he tells all deeds and answers"},
};

// Builds the help from the table, with each default as [days=28]. Its 2 becomes the exit code,
// apart from the 1 of a command that ran and failed.
int Explain()
{
    for (const Command& command : commands)
    {
        std::cerr << "player " << command.name;
        for (const auto& [name, value] : command.options) std::cerr << " [" << name << '=' << value << ']';
        std::cerr << "\n    " << command.purpose << '\n';
    }
    return 2;
}
}

int main(int count, char** arguments)
{
    // Without an argument the empty name is sought, which no command has, so the help appears.
    const auto command = std::ranges::find(commands, count > 1 ? arguments[1] : "", &Command::name);
    if (command == commands.end()) return Explain();
    Options options = command->options;
    for (int i = 2; i < count; i++)
    {
        // seed=7 gives two parts; seed alone or a=b=c does not and counts as unknown. parts[1] is
        // read only once an option was found, and so only when it exists.
        const auto parts = Split(arguments[i], '=');
        const auto option = parts.size() == 2 ? options.find(std::string(parts[0])) : options.end();
        if (option == options.end() || !ReadInt(parts[1])) return Explain();
        option->second = *ReadInt(parts[1]);
    }
    return command->run(options) ? 0 : 1;
}
