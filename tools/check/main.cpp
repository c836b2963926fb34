// check CONTENT PACKED LISTS: says what is wrong with the authored content, one line each with file, line and column.
#include "tools/check/Content.h"

#include "base/storage/Files.h"

#include <algorithm>
#include <cstdio>
#include <exception>

int main(int count, char** arguments)
try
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

    std::vector<std::string> lines = content.complaints.Lines();
    const std::string ofPacker = ReadWholeFile(std::filesystem::path(arguments[2]) / ".complaints").value_or("");
    for (const std::string_view said : Split(ofPacker, '\n')) // some repeat those of the check, with the whole path in front
        if (!said.empty() && std::ranges::none_of(lines, [&](const std::string& line) { return said.ends_with(line); }))
            lines.emplace_back(said);
    for (const std::string& line : lines) std::printf("%s\n", line.c_str());
    std::printf("%zu complaints\n", lines.size());
    return lines.empty() ? 0 : 1;
}
catch (const std::exception& failure) // most often a typo in the check's own lists
{
    std::fprintf(stderr, "check: %s\n", failure.what());
    return 1;
}
