// check CONTENT PACKED LISTS: says what is wrong with the authored content, one line each with file, line and column.
#include "tools/check/Content.h"

#include <cstdio>

int main(int count, char** arguments)
{
    if (count != 4)
    {
        std::fprintf(stderr, "check CONTENT PACKED LISTS: the authored files, what the packer made of them, and tools/check\n");
        return 2;
    }
    Content content(arguments[1], arguments[2]);
    CheckKeys(content);
    CheckReferences(content);
    CheckAskedRows(content, arguments[3]);
    CheckTexts(content, arguments[3], std::filesystem::path(arguments[1]) / "../src");
    CheckHeroes(content);
    CheckStages(content);
    CheckModes(content);
    CheckOffers(content);
    CheckErrors(content);
    CheckSounds(content);
    CheckStart(content, arguments[2]);
    CheckTemplates(content, arguments[1], arguments[2]);
    for (const std::string& line : content.complaints.Lines()) std::printf("%s\n", line.c_str());
    std::printf("%d complaints\n", content.complaints.Count());
    return content.complaints.Count() ? 1 : 0;
}
