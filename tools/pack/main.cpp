// pack CONTENT PACKED
#include "tools/pack/Steps.h"

#include <cstdio>
#include <exception>

// Complaints do not change the result: it is 0 whenever all steps ran to their end, 1 when one
// threw, and 2 for a wrong number of arguments.
int main(int count, char** arguments)
try
{
    if (count != 3)
    {
        std::fprintf(stderr, "pack CONTENT PACKED: makes of the folder CONTENT what the game reads, in the folder PACKED\n");
        return 2;
    }
    Complaints complaints;
    const Folders folders{arguments[1], arguments[2], &complaints};
    // Tables come first, because PackFigures reads the hero table that growing them leaves in the
    // packed folder.
    PackTables(folders);
    PackCopies(folders);
    PackFigures(folders);
    PackPictures(folders);
    PackBundles(folders);
    PackSounds(folders);
    std::string lines;
    for (const std::string& line : complaints.Lines()) lines += line + "\n";
    std::fputs(lines.c_str(), stderr);
    WriteFile(folders.packed / ".complaints", lines); // the content check counts them too
}
catch (const std::exception& failure)
{
    std::fprintf(stderr, "pack: %s\n", failure.what());
    return 1;
}
