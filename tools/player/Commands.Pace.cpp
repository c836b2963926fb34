// Lets the regular play day after day, each in a start of its own, and holds his diary against the pace that the game is meant to
// have. The numbers that make the pace are at the head of content/growth.py.
#include "tools/player/Commands.h"
#include "base/Log.h"
#include "tools/player/Regular.h"

#include <algorithm>
#include <iostream>

namespace
{
constexpr double Leeway = 1.5; // the factor by which a milestone may come sooner or later
constexpr int LastDay = 28;    // and none comes after this day

struct Goal
{
    const char* milestone;
    int wanted;
    bool isDay; // else minutes of play
};
constexpr Goal goals[] = {{"stage 30", 13, false}, {"first special hero", 18, false}, {"first return", 30, false},
    {"stage 100", 90, false}, {"stage 200", 4, true}, {"stage 500", 24, true}};

bool PlayDay(const Sandbox& sandbox, const std::filesystem::path& file, const Options& options)
{
    Diary diary = Diary::Read(file);
    const bool isFirst = diary.days.empty();
    const double yesterday = isFirst ? 0 : diary.days.back().minutes;
    Diary::Day& today = diary.days.emplace_back();

    int errors = 0;
    AddLogListener([&](LogKind kind, const std::string& line) {
        if (kind == LogKind::Error && errors++ < 10) std::cout << "error: " << line << '\n';
    });
    Player player(sandbox, {.seed = uint64_t(options.at("seed")) * 1000 + diary.days.size(), .framesPerSecond = 10});
    try
    {
        if (isFirst) player.SignIn({.tutorial = 0, .more = "{'first_join':false,'attendance_taken':false}"});
        else if (player.MoveClock(86'400 - yesterday * 60); !player.SignIn()) throw std::runtime_error("he can't sign in");
        Regular regular(player, diary);
        regular.isReturning = options.at("returns");
        regular.isTelling = options.at("tell");
        regular.Play(options.at(isFirst ? "first" : "later"));
    }
    catch (const std::runtime_error& mishap)
    {
        std::cout << Format("day {0}, minute {1:0}: {2}; the screen says: {3}\n", diary.days.size(), today.minutes, mishap.what(),
            player.TextOf(""));
        return false;
    }
    std::printf("%3zu %6d %6d %7d %6d %6d %5d   %s\n", diary.days.size(), today.best, today.losses, today.returns, today.heroes,
        today.grades, today.buffs, Regular::Team().c_str());
    diary.Write(file);
    return errors == 0;
}

void TellLosses(const Diary& diary)
{
    std::map<int, int> byStage;
    for (const Diary::Loss& loss : diary.losses) byStage[loss.stage]++;
    std::cout << Format(
        "\n{0} losses, {1} of them at bosses:", diary.losses.size(), std::ranges::count_if(diary.losses, &Diary::Loss::isBoss));
    for (const auto& [stage, count] : byStage) std::cout << ' ' << stage << (count > 1 ? Format("x{0}", count) : "");
    double replayed = 0;
    for (const Diary::Day& day : diary.days) replayed += day.replayed;
    std::cout << Format("\n{0:0} % of his time he is far below his best stage\n", 100 * replayed / diary.Minutes());
    std::cout << Format("{0} errands were broken off\n", diary.mishaps);
}

void TellGold(const Diary& diary)
{
    std::map<std::string, double> bySource;
    double all = 0;
    for (const Diary::Day& day : diary.days)
        for (const auto& [source, gold] : day.income) bySource[source] += double(gold), all += double(gold);
    std::cout << Format("{0:#,##0} gold:", all);
    for (const auto& [source, gold] : bySource)
        if (gold >= all / 200) std::cout << Format("  {0} {1:0} %", source, 100 * gold / all);
    std::cout << "\n\n";
}

// A milestone that he has not reached is late only when he has played beyond its limit.
void JudgeGoals(const Diary& diary, std::vector<std::string>& faults)
{
    for (const auto& [name, wanted, isDay] : goals)
    {
        const Diary::Milestone* reached = diary.Find(name);
        const double when = isDay ? (reached ? reached->day : double(diary.days.size() + 1))
            : reached             ? reached->minutes
                                  : diary.Minutes();
        const std::string aim = Format(isDay ? "on day {0}" : "after {0} minutes", wanted);
        if (reached && when < wanted / Leeway) faults.push_back(Format("{0} comes too soon; it is wanted {1}", name, aim));
        if (when > wanted * Leeway || (isDay && when > LastDay))
            faults.push_back(Format("{0} comes too late; it is wanted {1}", name, aim));
    }
}

// What must have happened by the time that he reaches a milestone.
void JudgeOrder(const Diary& diary, std::vector<std::string>& faults)
{
    constexpr std::pair<const char*, const char*> order[] = {{"first loss", "first return"}, {"first buff", "stage 100"},
        {"gift boxes", "stage 200"}, {"pass", "stage 200"}, {"taming", "stage 200"}, {"first grade", "stage 400"},
        {"dispatches", "stage 400"}, {"catacomb", "stage 400"}, {"raid", "stage 550"}};
    for (const auto& [before, after] : order)
    {
        const Diary::Milestone *first = diary.Find(before), *second = diary.Find(after);
        if (second && (!first || first > second)) faults.push_back(Format("{0} does not come before {1}", before, after));
    }
}

std::vector<std::string> Judge(const Diary& diary, bool isReturning)
{
    constexpr size_t EnoughLosses = 20; // to say where they happen
    constexpr int MostMishaps = 12;     // the owl and a lost stage come between now and then
    std::vector<std::string> faults;
    if (diary.mishaps > MostMishaps) faults.push_back("so many errands go wrong that the game must be losing touches");
    if (!isReturning) // he is meant to fall behind
    {
        if (diary.Find("stage 400")) faults.push_back("returning does not pay: he reaches stage 400 without it");
        return faults;
    }
    JudgeGoals(diary, faults);
    JudgeOrder(diary, faults);
    const size_t atBosses = size_t(std::ranges::count_if(diary.losses, &Diary::Loss::isBoss));
    if (diary.losses.size() >= EnoughLosses && atBosses * 2 < diary.losses.size())
        faults.push_back("it is not the bosses who stop him");
    for (size_t i = 1; i < diary.days.size(); i++)
    {
        const Diary::Day &before = diary.days[i - 1], &day = diary.days[i];
        if (day.best <= before.best && day.grades <= before.grades && day.buffs <= before.buffs)
            faults.push_back(Format("day {0} brings no best stage, hero, grade or buff", i + 1));
    }
    return faults;
}
}

bool Commands::Pace(const Options& options)
{
    SetLogQuiet(true);
    const Sandbox sandbox;
    const std::filesystem::path file = sandbox.Folder() / "diary.json";
    std::cout << "day   best losses returns heroes grades buffs   lane\n";
    bool isWhole = true;
    for (int day = 0; day < options.at("days") && isWhole; day++)
        isWhole = Sandbox::RunApart([&] { return PlayDay(sandbox, file, options); });

    const Diary diary = Diary::Read(file);
    if (diary.days.empty()) return false;
    std::cout << '\n';
    for (const auto& [name, day, minutes] : diary.milestones)
        std::printf("%-20s day %2d, after %4.0f minutes\n", name.c_str(), day, minutes);
    TellLosses(diary);
    TellGold(diary);
    const std::vector<std::string> faults = Judge(diary, options.at("returns"));
    for (const std::string& fault : faults) std::cout << "off the pace: " << fault << '\n';
    return isWhole && faults.empty();
}
