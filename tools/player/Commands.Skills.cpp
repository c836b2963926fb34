// Weighs every hero's skill: the same fights with it and without it.
#include "tools/player/Commands.h"

#include "base/Log.h"
#include "battle/screen/BattleUIManager.h"
#include "tools/player/Player.h"
#include "tools/player/Rehearsal.h"

#include <cmath>
#include <cstdio>

namespace
{
// Three running numbers are enough for mean and doubt, so no single fight is kept. Mean() needs
// one fight and Doubt() two, as it divides by fights - 1; Weigh() asks only after a whole round.
struct Gain // in percent
{
    int fights = 0;
    double sum = 0, squares = 0;

    void Add(double more) { fights++, sum += more, squares += more * more; }
    double Mean() const { return sum / fights; }
    double Doubt() const // three standard errors: luck alone hardly ever reaches that
    {
        // Rounding can push the difference just below zero when all gains are equal, and the root
        // of that would be NaN. Gains of 2 and 4 give a mean of 3, 20 / 2 - 9 = 1 and so a doubt
        // of 3.
        return 3 * std::sqrt(std::max(0.0, squares / fights - Mean() * Mean()) / (fights - 1));
    }
    bool IsSure() const { return Mean() > Doubt(); }
};

// Fights round after round, until the difference can't be luck.
Gain Weigh(Player& player, const Rehearsal::Skill& skill, int mostFights, int seed)
{
    constexpr int Round = 16;
    Gain gain;
    // The limit is looked at only between rounds: with mostFights = 20 there may be 32 fights, and
    // there are 16 at the least.
    do
        for (int fight = 0; fight < Round; fight++)
        {
            // Both fights of a pair get the same number, so that they differ in the skill alone.
            // Seed 2 starts at 2000.
            const int number = seed * 1000 + gain.fights;
            const double without = Rehearsal::Fight(player, skill, false, number);
            // Logarithms make gain and loss weigh the same: twice as much is +69.3, half as much
            // -69.3, and together they cancel out.
            gain.Add(100 * std::log(Rehearsal::Fight(player, skill, true, number) / without));
        }
    while (!gain.IsSure() && gain.fights < mostFights);
    return gain;
}
}

bool Commands::Skills(const Options& options)
{
    SetLogQuiet(true);
    const Sandbox sandbox;
    Player player(sandbox, {.framesPerSecond = 10});
    player.SignIn({.stage = 1});
    BattleUIManager::Instance().SetBattleShow(false); // as under another tab, which is faster
    std::puts("How much more a troupe of five gets done when one of them has his skill:");
    bool allHelp = true, isAnyWeighed = false;
    for (const Rehearsal::Skill& skill : Rehearsal::Skills())
    {
        if (!skill.owner.IsOwnHero() || (options.at("hero") != 0 && skill.owner.Number != options.at("hero"))) continue;
        const Gain gain = Weigh(player, skill, options.at("fights"), options.at("seed"));
        std::printf("%-14s %s %+6.1f ±%4.1f %% in %3d fights%s\n", skill.owner.sResourName.c_str(),
            std::string(NameOf(skill.slot)).c_str(), gain.Mean(), gain.Doubt(), gain.fights,
            gain.IsSure() ? "" : ": no sure help");
        std::fflush(stdout);
        allHelp &= gain.IsSure();
        isAnyWeighed = true;
    }
    return allHelp && isAnyWeighed;
}
