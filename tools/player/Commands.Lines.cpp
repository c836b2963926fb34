// Plays the game for some days without a screen, once on a good line and once on a bad one. Both must end with the same goods.
#include "tools/player/Commands.h"
#include "base/Log.h"
#include "base/storage/TemporaryFolder.h"
#include "rules/packets/Packet.h"
#include "tools/player/Built.h"
#include "tools/player/Playthrough.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <iostream>

namespace fs = std::filesystem;

namespace
{
// The game never sends these packets: the server answers them for older versions of it.
const std::set<std::string_view> neverSent = {"attendance_day", "game_pingtest", "game_reset", "member_login",
    "membership_switching", "quest_achivesave", "quest_dailysave", "quest_save", "shop_vip"};

// Plays one run in a folder of its own, adds its problems to the count of the caller and returns
// the goods that Compare looks at.
Json PlayDays(const fs::path& folder, int days, uint32_t seed, bool isLineBad, int& problems)
{
    // The setting is static and outlasts a run, so each run sets its own value.
    WebPacket::ANSWERTIME = isLineBad ? 1 : 10;
    Playthrough play(folder / "content", folder / (isLineBad ? "bad" : "good"), seed, isLineBad);
    for (int day = 0; day < days; day++) play.PlayDay();

    std::cout << (isLineBad ? "bad line: " : "good line: ") << days << " days, " << play.sent.size() << " kinds of packets, "
              << play.troubles << " troubles\n";
    // Equal goods say little about a packet that was never tried, so each kind outside the list
    // above must have been accepted at least once in each run.
    for (const PacketKind& kind : PacketKinds())
        if (!neverSent.contains(kind.name) && !play.sent.contains(std::string(kind.name)))
            play.problems.push_back(Format("{0} was never accepted", kind.name));
    for (const std::string& problem : play.problems) std::cout << "  " << problem << '\n';
    problems += int(play.problems.size());
    return play.Goods();
}

// A name that is missing after the bad days reads as null and so counts as a difference, unless
// the good value is null too.
int Compare(const Json& good, const Json& bad)
{
    int differences = 0;
    for (const auto& [name, value] : good.items())
        if (bad.value(name, Json()) != value)
        {
            std::cout << "  " << name << " is " << value << " after good days and " << bad.value(name, Json())
                      << " after bad ones\n";
            differences++;
        }
    return differences;
}
}

bool Commands::Lines(const Options& options)
{
    const int days = options.at("days"), seed = options.at("seed");
    SetLogQuiet(true);
    const TemporaryFolder temporary;
    const fs::path& folder = temporary.Path();
    // The copy below creates only the last folder of its target, so the one above it must exist.
    // Without the recursive option it takes the files directly in JsonResources and no subfolders.
    fs::create_directories(folder / "content");
    fs::copy(fs::path(Built::Content) / "JsonResources", folder / "content/JsonResources");
    MakeEmptyScenes(folder / "content");

    int problems = 0;
    // Both runs get the same days, seed and content, so that the line is the difference between
    // them.
    const Json good = PlayDays(folder, days, uint32_t(seed), false, problems);
    const Json bad = PlayDays(folder, days, uint32_t(seed), true, problems);
    problems += Compare(good, bad);
    return problems == 0;
}
