/*
 * Cuts a text into words line by line; empty and commented lines are counted too, so that the
 * numbers match the file.
 */
#include "engine/TextLines.h"

std::vector<TextLine> ReadLines(std::string_view text, std::string_view file)
{
    std::vector<TextLine> lines;
    int number = 0;
    for (std::string_view rest : Split(text, '\n'))
    {
        TextLine line{file, ++number, {}};
        while (!(rest = Trim(rest)).empty())
        {
            const std::string_view word = rest.substr(0, rest.find_first_of(" \t"));
            // A later word such as "#ff8800" is no comment and stays.
            if (word == "#" || (line.words.empty() && word.starts_with('#'))) break;
            line.words.push_back(word);
            rest.remove_prefix(word.size());
        }
        if (!line.words.empty()) lines.push_back(std::move(line));
    }
    return lines;
}
