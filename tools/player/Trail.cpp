#include "tools/player/Trail.h"

#include "base/Text.h"
#include "base/storage/Files.h"
#include "engine/Engine.h"

namespace
{
constexpr std::string_view Excused = "--- excused ---", Started = "--- started ---"; // among the lines of the server's log

// At midnight the offers change: a request for an old one is refused until the game has fetched the new ones. A hot deal that has
// run out can still be pressed.
bool IsSound(std::string_view refusal)
{
    return refusal.starts_with("[00:00:0") || refusal.ends_with(" shop_buycashcheck_hotdeal_unique");
}
}

void Trail::Did(const std::string& deed) const { AppendToFile(file_, Format("{0:0.00}\t{1}\n", Time::RealNow(), deed)); }

void Trail::Saw(const std::string& window)
{
    if (seen_.insert(window).second) AppendToFile(file_, Format("saw\t{0}\n", window));
}

void Trail::Played(double seconds) const { AppendToFile(file_, Format("played\t{0:0}\n", seconds)); }

// The first line of the server's log may come later than this.
void Trail::Begin() const
{
    AppendToFile(serverLog_, Format("{0}\n", Started));
    Did("starts the game");
}

void Trail::Excuse() const { AppendToFile(serverLog_, Format("{0}\n", Excused)); }

Trail::Contents Trail::Read() const
{
    Contents contents;
    const std::string text = ReadWholeFile(file_).value_or("");
    for (const std::string_view line : Split(text, '\n'))
    {
        const auto cells = Split(line, '\t');
        if (cells.size() < 2) continue;
        if (cells[0] == "saw") contents.windows.emplace(cells[1]);
        else if (cells[0] == "played") contents.seconds += ReadDouble(cells[1]).value_or(0);
        else contents.deeds.emplace_back(line);
    }
    const std::string log = ReadWholeFile(serverLog_).value_or("");
    bool isExcused = false;
    for (const std::string_view line : Split(log, '\n'))
    {
        if (line == Excused) isExcused = true;
        else if (line == Started) isExcused = false;
        else if (Split(line, ' ').size() == 3)
        {
            contents.answers.emplace_back(line);
            if (!line.ends_with(" accepted") && !isExcused && !IsSound(line)) contents.refusals.emplace_back(line);
        }
    }
    return contents;
}
