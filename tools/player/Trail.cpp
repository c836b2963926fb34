#include "tools/player/Trail.h"

#include "base/Text.h"
#include "base/storage/Files.h"
#include "engine/Engine.h"

#include <algorithm>

void Trail::Did(const std::string& deed) const { AppendToFile(file_, Format("{0:0.00}\t{1}\n", Time::RealNow(), deed)); }

void Trail::Saw(const std::string& window)
{
    if (seen_.insert(window).second) AppendToFile(file_, Format("saw\t{0}\n", window));
}

Trail::Contents Trail::Read() const
{
    Contents contents;
    const std::string text = ReadWholeFile(file_).value_or("");
    double before = 0;
    for (const std::string_view line : Split(text, '\n'))
    {
        const auto cells = Split(line, '\t');
        if (cells.size() < 2) continue;
        if (const auto second = ReadDouble(cells[0]))
        {
            contents.seconds += std::max(0.0, *second - std::exchange(before, *second)); // each start counts from 0
            contents.deeds.emplace_back(line);
        }
        else contents.windows.emplace(cells[1]);
    }
    return contents;
}
