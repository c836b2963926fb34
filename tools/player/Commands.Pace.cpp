// Lets the regular player play day after day, each day in a start of its own, and compares his diary with the pace that the game
// is meant to have. Luck with heroes moves each milestone, so one seed has much leeway, and the median of several has little. The
// numbers that make the pace are at the head of content/growth.py.
#include "tools/player/Commands.h"
#include "base/Log.h"
#include "tools/player/Regular.h"

#include <algorithm>
#include <deque>
#include <iostream>

namespace
{
constexpr double FirstDay = 120, LaterDay = 60; // minutes of play that the wanted days are based on

struct Goal
{
    const char* milestone;
    int wanted;
    bool isDay; // the limits are days; else minutes of play
};
constexpr Goal Goals[] = {{"stage 30", 11, false}, {"first special hero", 14, false}, {"first return", 30, false},
    {"stage 100", 80, false}, {"stage 200", 2, true}, {"stage 300", 4, true}, {"stage 500", 12, true}, {"stage 700", 28, true}};

constexpr double LeewayOfOne = 1.8, LeewayOfMedian = 1.2; // the factor by which a milestone may come sooner or later
constexpr std::pair<int, int> Droughts[] = {
    {30, 3}, {60, 6}}; // {minutes, most}: in the first minutes of play, at most so many in a row bring nothing new

// Plays one day on top of the diary in the file. The file is written only at the end, so a day
// that was broken off leaves no trace in it, and the number of days in the file is the number of
// days played through. A day with logged errors is kept but still returns false.
bool PlayDay(const Sandbox& sandbox, const std::filesystem::path& file, const Options& options)
{
    Diary diary = Diary::Read(file);
    const bool isFirst = diary.days.empty();
    // Must be read before the new day is added, since that one then is the last.
    const double yesterday = isFirst ? 0 : diary.days.back().minutes;
    Diary::Day& today = diary.days.emplace_back();

    int errors = 0;
    AddLogListener([&](LogKind kind, const std::string& line) {
        // Each error is counted, but only the first ten are printed.
        if (kind == LogKind::Error && errors++ < 10) std::cout << "error: " << line << '\n';
    });
    // Today is already in the diary, so seed 7 plays its third day with 7003. Each day has other
    // luck, yet the same options repeat it exactly as far as the seed decides, and neighbouring
    // seeds share no day within 999 days.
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
    // Stages come in rising order, and one that was lost three times reads like "40x3".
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
    // Sources below half a percent are not listed, though the sum contains them: of 10,000 gold,
    // those with less than 50 are left out.
    for (const auto& [source, gold] : bySource)
        if (gold >= all / 200) std::cout << Format("  {0} {1:0} %", source, 100 * gold / all);
    std::cout << "\n\n";
}

// When something came, or how long the player has played without it.
struct Moment
{
    double minutes = 0;
    bool isReached = false;
};

Moment MomentOf(const Diary& diary, const Goal& goal)
{
    const Diary::Milestone* reached = diary.Find(goal.milestone);
    return {reached ? reached->minutes : diary.Minutes(), reached != nullptr};
}

std::string Told(const Goal& goal, const Moment& moment)
{
    if (!moment.isReached) return "never";
    if (!goal.isDay) return Format("{0:0} min", moment.minutes);
    // Turns minutes of play into a day by the planned lengths, not by the days in the diary: 119
    // is day 1, 120 to 179 is day 2, and 180 begins day 3.
    return Format("day {0}", moment.minutes < FirstDay ? 1 : 2 + int((moment.minutes - FirstDay) / LaterDay));
}

// A goal that was not reached is late only when the player has played beyond its limit.
void JudgeGoal(const Goal& goal, const Moment& moment, double leeway, std::vector<std::string>& faults)
{
    // A day is a span and a number of minutes a point. Day 4 lasts from 120 + 2 * 60 = 240 to 300,
    // so with a leeway of 1.8 it is too soon before about 133 and too late after 540. A goal of 30
    // minutes may come between about 17 and 54. The formula holds from day 2 on, because the first
    // day is longer.
    const double begin = goal.isDay ? FirstDay + (goal.wanted - 2) * LaterDay : goal.wanted;
    const double end = goal.isDay ? begin + LaterDay : begin;
    // Without the milestone the minutes are only the time played so far, and a short run must not
    // count as an early success.
    const bool isSoon = moment.isReached && moment.minutes < begin / leeway;
    if (isSoon || moment.minutes > end * leeway)
        faults.push_back(Format("{0} comes too {1}: {2}, and {3} is wanted", goal.milestone, isSoon ? "soon" : "late",
            Told(goal, moment), Told(goal, {begin, true})));
}

// Some things must have happened before a milestone is reached.
void JudgeOrder(const Diary& diary, std::vector<std::string>& faults)
{
    constexpr std::pair<const char*, const char*> order[] = {{"first loss", "first return"}, {"first buff", "stage 100"},
        {"gift boxes", "stage 200"}, {"pass", "stage 200"}, {"taming", "stage 200"}, {"first grade", "stage 400"},
        {"dispatches", "stage 400"}, {"catacomb", "stage 400"}, {"raid", "stage 550"}};
    for (const auto& [before, after] : order)
    {
        const Diary::Milestone *first = diary.Find(before), *second = diary.Find(after);
        // Compares places, not minutes: this relies on Find pointing into one list in which
        // milestones stand in the order they came. A second milestone that was not reached is not
        // judged, but one reached without the first is a fault.
        if (second && (!first || first > second)) faults.push_back(Format("{0} does not come before {1}", before, after));
    }
}

// Judges the diary of a single run with the wide leeway; PlaySeveral calls it for each seed
// besides judging the medians. An empty list means that the pace is right.
std::vector<std::string> Judge(const Diary& diary, bool isReturning)
{
    constexpr size_t EnoughLosses = 20; // to say where they happen
    constexpr int MostMishaps = 12;     // now and then the owl or a lost stage interrupts an errand
    std::vector<std::string> faults;
    if (diary.mishaps > MostMishaps) faults.push_back("so many errands go wrong that the game must be losing touches");
    // For him only the errands and stage 500 are judged; the goals, the order and the daily
    // progress below are not asked of him.
    if (!isReturning) // a player who never returns is meant to fall behind
    {
        if (diary.Find("stage 500")) faults.push_back("returning does not pay: he reaches stage 500 without it");
        return faults;
    }
    for (const Goal& goal : Goals) JudgeGoal(goal, MomentOf(diary, goal), LeewayOfOne, faults);
    // A single run answers only for the longer drought, at most 6 minutes in the first 60. The
    // shorter one is judged by the median alone.
    const auto [first, most] = Droughts[1];
    if (const auto [begin, length] = diary.LongestWithoutNews(first); length > most)
        faults.push_back(Format("nothing new comes for {0:0.0} minutes after minute {1:0}", length, begin));
    JudgeOrder(diary, faults);
    const size_t atBosses = size_t(std::ranges::count_if(diary.losses, &Diary::Loss::isBoss));
    // Less than half is a fault: of 20 losses, 9 at bosses are too few and 10 are enough.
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

std::filesystem::path DiaryIn(const Sandbox& sandbox) { return sandbox.Folder() / "diary.json"; }

// Plays the days one after another and stops at the first that fails. What came of them is read
// back from the file, since each day ran apart and this diary has to come from what it wrote.
// Succeeds only when all days went through and Judge finds nothing.
bool PlayOne(const Sandbox& sandbox, const Options& options)
{
    SetLogQuiet(true);
    std::cout << "day   best losses returns heroes grades buffs   lane\n";
    bool isWhole = true;
    for (int day = 0; day < options.at("days") && isWhole; day++)
        isWhole = Sandbox::RunApart([&] { return PlayDay(sandbox, DiaryIn(sandbox), options); });

    const Diary diary = Diary::Read(DiaryIn(sandbox));
    // With no day played there are no minutes, and the shares below would be divided by zero.
    if (diary.days.empty()) return false;
    std::cout << '\n';
    for (const auto& [name, day, minutes] : diary.milestones)
        std::printf("%-20s day %2d, after %4.0f minutes\n", name.c_str(), day, minutes);
    for (const auto& [first, most] : Droughts)
    {
        const auto [begin, length] = diary.LongestWithoutNews(first);
        std::cout << Format("In the first {0} minutes nothing new comes for {1:0.0} after minute {2:0}\n", first, length, begin);
    }
    TellLosses(diary);
    TellGold(diary);
    const std::vector<std::string> faults = Judge(diary, options.at("returns"));
    for (const std::string& fault : faults) std::cout << "off the pace: " << fault << '\n';
    return isWhole && faults.empty();
}

// ---- several seeds -----------------------------------------------------------------------------------------------------

Moment MedianOf(std::vector<Moment> moments)
{
    // An odd number has one middle, which low and high then share; of 10, 20, 40 and 90 the
    // middles are 20 and 40 and the median is 30. It counts as reached only when both middles are.
    // There must be at least one moment.
    std::ranges::sort(moments, {}, &Moment::minutes);
    const Moment &low = moments[(moments.size() - 1) / 2], &high = moments[moments.size() / 2];
    return {(low.minutes + high.minutes) / 2, low.isReached && high.isReached};
}

// Runs one sandbox for each seed, at most "together" at a time, and returns the diaries in the
// order of the seeds. What the runs return is not looked at here: the diaries have to tell it.
std::vector<Diary> PlaySideBySide(const Options& options)
{
    // A deque, because its elements stay where they are when more are added at the end, and each
    // run holds a reference to its sandbox.
    std::deque<Sandbox> sandboxes;
    std::deque<int> running;
    for (int i = 0; i < options.at("seeds"); i++)
    {
        // When all places are taken, this waits for the oldest run, even if a younger one has
        // ended before it. The comma keeps both calls under the condition.
        if (std::ssize(running) == options.at("together")) Sandbox::End(running.front()), running.pop_front();
        // The sandbox is made while the capture is set up, before Begin is called, so it is in the
        // deque here and its diary can be found afterwards.
        running.push_back(Sandbox::Begin([&, &sandbox = sandboxes.emplace_back()] {
            Options one = options;
            // Changes the copy of the options and takes the result: from seed 5, three runs get 5,
            // 6 and 7.
            const int seed = one["seed"] += i;
            const auto story = std::filesystem::temp_directory_path() / Format("pace-{0}.txt", seed);
            // Gives each run a text file for its output, which would otherwise mix with that of
            // the others. std::cout follows, being tied to stdout by default. When the file can't
            // be opened, the run ends without playing.
            return std::freopen(story.c_str(), "w", stdout) && PlayOne(sandbox, one);
        }));
    }
    // The diaries are complete only after the last run has ended.
    for (const int process : running) Sandbox::End(process);
    std::vector<Diary> diaries;
    for (const Sandbox& sandbox : sandboxes) diaries.push_back(Diary::Read(DiaryIn(sandbox)));
    return diaries;
}

// Judges twice: first the median of all seeds with the narrow leeway, then each seed on its own
// with the wide one. One fault in either is enough to fail.
bool PlaySeveral(const Options& options)
{
    const std::vector<Diary> diaries = PlaySideBySide(options);
    std::vector<std::string> faults;
    for (const Goal& goal : Goals)
    {
        std::vector<Moment> moments;
        for (const Diary& diary : diaries) moments.push_back(MomentOf(diary, goal));
        std::printf("%-20s median %-8s", goal.milestone, Told(goal, MedianOf(moments)).c_str());
        for (const Moment& moment : moments) std::printf(" %8s", Told(goal, moment).c_str());
        std::printf("\n");
        JudgeGoal(goal, MedianOf(moments), LeewayOfMedian, faults);
    }
    for (const auto& [first, most] : Droughts)
    {
        std::vector<Moment> longest;
        // A length is always known, so each counts as reached; only the minutes matter here.
        for (const Diary& diary : diaries) longest.push_back({diary.LongestWithoutNews(first).length, true});
        std::printf("nothing new, of %d min %4.1f min ", first, MedianOf(longest).minutes);
        for (const Moment& each : longest) std::printf(" %8.1f", each.minutes);
        std::printf("\n");
        if (MedianOf(longest).minutes > most)
            faults.push_back(Format("in the first {0} minutes nothing new comes for more than {1}", first, most));
    }
    // Must come before the loop below, so that the faults of single seeds don't get this prefix.
    for (std::string& fault : faults) fault = "the median: " + fault;
    // The seeds are counted along with the diaries, which PlaySideBySide returns in that order.
    for (int seed = options.at("seed"); const Diary& diary : diaries)
    {
        // A day that was broken off is not in the diary, and no further day follows it, so too few
        // days mean that the run stopped early.
        if (std::ssize(diary.days) < options.at("days")) faults.push_back(Format("seed {0}: he gets stuck", seed));
        for (const std::string& fault : Judge(diary, options.at("returns")))
            faults.push_back(Format("seed {0}: {1}", seed, fault));
        seed++;
    }
    for (const std::string& fault : faults) std::cout << "off the pace: " << fault << '\n';
    return faults.empty();
}
}

bool Commands::Pace(const Options& options)
{
    // The unnamed sandbox lives until the whole expression is done, and so for all days that
    // PlayOne plays in it.
    return options.at("seeds") > 1 ? PlaySeveral(options) : PlayOne(Sandbox(), options);
}
