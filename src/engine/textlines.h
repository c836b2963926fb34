// Lines of the engine's own text files (skeletons, clips, particle effects): words with spaces between them. A "#" that
// stands alone or begins the line starts a comment.
#pragma once

#include "base/log.h"

#include <string_view>
#include <vector>

struct TextLine
{
    std::string_view file;
    int number = 0;
    std::vector<std::string_view> words;

    // A fault: says what is wrong here; the reader leaves the line out and goes on.
    template<class... Args> void Reject(std::string_view reason, const Args&... args) const
    {
        LogWarning("{0}, line {1}: {2}; the line is left out", file, number, Format(reason, args...));
    }
};

// Lines with at least one word. They point into `text` and `file`.
std::vector<TextLine> ReadLines(std::string_view text, std::string_view file);
