/*
 * Adds up what the trails of several phones hold and sets it against what could have been reached:
 * the prefab files of three folders and the packet kinds of the rules. Text works out what is
 * missing anew at each call, from the sums so far.
 */
#include "tools/player/Tally.h"

#include "base/Text.h"
#include "rules/packets/Packet.h"
#include "tools/player/Built.h"

namespace
{
using Counts = std::map<std::string, int>;

std::string Listed(const char* title, const Counts& counts)
{
    std::string line = Format("{0} ({1}):", title, counts.size());
    // A count of 0 prints the bare name, which is why the two lists of what is missing fill in 0.
    for (const auto& [name, count] : counts) line += count > 0 ? Format(" {0}={1}", name, count) : " " + name;
    return line + "\n\n";
}

Counts WindowsBeside(const Counts& seen)
{
    Counts others;
    for (const char* folder : {"2_UI/Popup", "2_UI/Page", "4_Platform"})
        for (const auto& file : std::filesystem::directory_iterator(std::filesystem::path(Built::Content) / "Prefabs" / folder))
            if (!seen.contains(file.path().stem())) others[file.path().stem()] = 0;
    return others;
}

Counts PacketsBeside(const Counts& accepted)
{
    Counts others;
    for (const PacketKind& kind : PacketKinds())
        if (!accepted.contains(std::string(kind.name))) others[std::string(kind.name)] = 0;
    return others;
}
}

void Tally::Add(const Trail::Contents& trail)
{
    for (const std::string& window : trail.windows) windows_[window]++;
    for (const std::string& answer : trail.answers)
    {
        // Trail::Read lets through only lines of three words, so words[2] exists.
        const auto words = Split(answer, ' '); // time, packet, result
        if (words[2] == "accepted") accepted_[std::string(words[1])]++;
        else refused_[Format("{0}:{1}", words[1], words[2])]++;
    }
}

std::string Tally::Text() const
{
    return Listed("Windows, seen on so many phones", windows_) + Listed("Never seen", WindowsBeside(windows_)) +
        Listed("Accepted by the server", accepted_) + Listed("Refused", refused_) +
        Listed("Never accepted", PacketsBeside(accepted_));
}
