// The commands of the program `player`. Each lets somebody play, prints what happened, and answers whether all was as it should
// be.
#pragma once

#include <map>
#include <string>

using Options = std::map<std::string, int>; // all that main.cpp lists for the command, as given or by default

namespace Commands
{
bool Lines(const Options& options);
bool Pace(const Options& options);
bool Skills(const Options& options);
bool Wildly(const Options& options);
}
