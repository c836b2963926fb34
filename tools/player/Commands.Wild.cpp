// The wild player on one phone after the other. A phone's seed decides its screen, its account and all that happens in its few
// starts of the game, so that a failure comes again with that seed alone.
#include "tools/player/Commands.h"
#include "base/Log.h"
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "net/WebPacket.h"
#include "platform/local/Behaviour.h"
#include "rules/heroes/HeroId.h"
#include "tables/heroes/HeroTables.h"
#include "tools/player/Built.h"
#include "tools/player/Promises.h"
#include "tools/player/Tally.h"
#include "tools/player/Wild.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <iostream>

namespace
{
// Also the factor that packs phone and start into one number: phone 7 has the start seeds 28 to
// 31, and dividing any of them by Starts gives 7 again.
constexpr int Starts = 4;
constexpr size_t DeedsTold = 30;

// On every third phone the line, clock, store and adverts work: only the player does wild things.
bool IsSpared(int seed) { return seed % 3 == 0; }

std::filesystem::path Evidence(int seed, const char* ending)
{
    return std::filesystem::temp_directory_path() / Format("wild-{0}.{1}", seed, ending);
}

// ---- accounts of every age ----

std::vector<GivenAccount::Hero> SomeHeroes(Random& dice, int count)
{
    hero_tableLoader table;
    table.LoadAndCache(ReadWholeFile(Format("{0}/JsonResources/{1}.txt", Built::Content, table.TableFileName())).value_or(""));
    std::vector<int> ids;
    for (const hero_tableData& row : table)
        if (DataHeroBase::GetIDToChar(row.id_) == eCharacterType::HeroSpecial) ids.push_back(row.id_);
    // The table holds a hero once for each grade. After shuffling, the first id of a family wins,
    // so the grade is left to chance too, and the same hero can't come twice. When there are fewer
    // families than `count`, the list is just shorter.
    dice.Shuffle(ids);

    std::vector<GivenAccount::Hero> heroes;
    std::set<int> families;
    for (const int id : ids)
        if (std::ssize(heroes) < count && families.insert(DataHeroBase::MakeIDNoGrade(id)).second)
            heroes.push_back({id, dice.Between(1, 51), dice.Below(8)});
    return heroes;
}

// Everything here is drawn from one stream of dice, so adding, removing or moving a draw changes
// the rest of the account for every seed.
GivenAccount SeasonedAccount(Random& dice)
{
    // 520 stands there three times, so three in ten accounts start from it. The second draw
    // spreads them, here over 520 to 539.
    constexpr int Stages[] = {20, 55, 130, 220, 320, 520, 520, 520, 700, 900};
    const int stage = Stages[dice.Below(std::size(Stages))] + dice.Below(20);
    // One account in three is poor. For it some(100) stays below 100, for the others below 30,000.
    const int wealth = dice.Below(3) == 0 ? 1 : 300;
    const auto some = [&](int most) { return dice.Below(most * wealth); };
    GivenAccount given{.tribe = stage > 220 ? dice.Between(1, 5) : 1, .stage = stage, .gold = some(100'000), .dia = some(100)};
    // The upper bound grows with the stage: it is 4 at stage 25 and 38 at stage 539.
    given.heroes = SomeHeroes(dice, dice.Between(1, 3 + stage / 15));
    const int lowestCard = dice.Below(2) == 0 ? 1 : 9;
    for (int i = dice.Below(9); i > 0; i--) given.cards.push_back(dice.Between(lowestCard, 12));
    // Counts down and skips places for which there is no hero: from 4 with only two heroes, the
    // second and then the first go into the lane.
    for (size_t i = size_t(dice.Between(1, 6)); i > 0; i--)
        if (i <= given.heroes.size()) given.lane.push_back(given.heroes[i - 1].id);
    // Happens only when no hero was found, since otherwise at least the first one is in. A merge
    // card then keeps the lane from being empty.
    if (given.lane.empty()) given.lane = {dice.Between(1, 11)};
    if (dice.Below(4) == 0) given.tutorial = dice.Between(int(TutorialID::GuideStart), int(TutorialID::Max) + 1);
    // Pieces of an object whose braces come at the end, which is why each later piece begins with
    // a comma. Fields() lets these win over its own values, so the attendance reward is open again
    // here.
    std::string more = "'attendance_taken':false,'mail_seq':2,"
                       "'mail':[{'seq':1,'title':'Gems','item':'10002=50','expire':'2099-01-01 00:00:00'},"
                       "{'seq':2,'title':'Cards','item':'1000010=2,10001=500','expire':'2035-01-04 00:00:00'}]";
    more += Format(",'tribe_stone':[{0},{0},{0},{0}]", some(100));
    for (const auto& [good, most] : {std::pair("return_point", 50), {"vip_point", 50}, {"battle_point", 5}})
        more += Format(",'{0}':{1}", good, some(most));
    // Replaces only the current stage. The best one still follows from given.stage: with 130 there
    // and 40 here, the player stands at 40 and his best is 129.
    if (dice.Below(2) == 0) more += Format(",'stage':{0}", dice.Between(1, stage)); // after a return, when a rush is possible
    if (dice.Below(3) == 0) more += ",'extra':[{'id':1000010,'count':8}]";
    if (dice.Below(2) == 0) more += ",'cata_ticket':[2,2,2,2]";
    if (dice.Below(2) == 0) more += ",'catacomb':[{'last':2},{'last':2},{'last':2},{'last':2}]"; // no free entry is left
    if (dice.Below(5) == 0) more += ",'monthly_until':'2035-01-12 00:00:00'";
    given.more = "{" + more + "}";
    return given;
}

// ---- one phone ----

void MakeAccount(Player& player, Trail& trail, Random& dice)
{
    // Of fourteen ages, one is a new account, two are pupils, one has just got the first hero and
    // the other ten are seasoned.
    const int age = dice.Below(14);
    if (age == 0)
    {
        // Noted before it is done, as with the other accounts, so that the trail already names the
        // deed if the game fails during it.
        trail.Did("is brand-new");
        player.Order("{'gsn':'next','set':{'tutorial_id':0}}");
    }
    else if (age < 3)
    {
        const int lesson = dice.Between(1, int(TutorialID::GuideStart));
        trail.Did(Format("follows the owl up to tutorial {0}", lesson));
        player.SignIn({.tutorial = 0, .more = "{'first_join':false,'attendance_taken':false}"});
        Pupil(player).FollowUntil(TutorialID(lesson), 3600);
    }
    else
    {
        const GivenAccount firstHero{
            .stage = 30, .cards = {10, 11, 4, 4}, .lane = {9}, .tutorial = int(TutorialID::MergeSpecialHero)};
        const GivenAccount given = age == 3 ? firstHero : SeasonedAccount(dice);
        trail.Did("has " + given.Fields());
        player.SignIn(given);
    }
}

// What the game, the server or the address checks write to the error stream goes into this file, and is a complaint.
void SendErrorsTo(const std::filesystem::path& file)
{
    // Replacing the descriptor itself, and not just std::cerr, also catches what C code and the
    // runtime write. O_APPEND puts each write at the end, even when several processes share the
    // file.
    dup2(open(file.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600), STDERR_FILENO);
    SetLogQuiet(true);
    AddLogListener([](LogKind kind, const std::string& line) {
        if (kind != LogKind::Error || line.starts_with("Login fail"))
            return; // expected: the wild player switches the network off
        // std::cerr passes its text on at once. That matters here, as _exit() flushes no stream
        // and runs no destructor.
        std::cerr << "the game logs an error: " << line << '\n';
        _exit(1); // at once, so that the last deed in the trail is the one that led to the error
    });
}

// What may have happened since the last start: an announcement, no more adverts, a maintenance that is soon over.
void MeetTheNews(const Sandbox& sandbox, Wild& wild, Random& dice)
{
    // Both fields are written at every visit, also when there is no announcement, so that the page
    // of an earlier start doesn't stay.
    const std::string page = dice.Below(4) == 0 ? Settings::Get("more_games_url") : "";
    for (const char* field : {"notice_image_url", "notice_link"}) sandbox.Configure(field, page);
    if (dice.Below(5) == 0) LocalPlatform::Plan("loadAdvert", {.isFailing = true}, 99);
    if (dice.Below(20) != 0) return;
    // The maintenance covers only these few deeds. It has to be over before PlayOneStart() goes on
    // to its long rage.
    sandbox.Configure("inspect", "true");
    wild.Rage(8);
    sandbox.Configure("inspect", "false");
}

// Returns false only after an exception. An error in the log ends the process instead, and
// ComplaintsOn() notices both.
bool PlayOneStart(const Sandbox& sandbox, const Player::Setup& setup, int start)
{
    Random dice(setup.seed);
    Trail trail(sandbox.Folder());
    Player player(sandbox, setup);
    player.isRepeatable = true;
    WebPacket::ANSWERTIME = 120; // in real time: on a busy machine no answer may be given up by itself
    trail.Begin();
    // Player and trail are declared outside the block because the handler still needs the player
    // for its picture. Promises and wild are already gone by then.
    try
    {
        Promises promises(player);
        // Only the first start makes an account; the later ones go on with it, in the sandbox that
        // all starts of a phone share.
        if (start == 0) MakeAccount(player, trail, dice);
        else if (dice.Below(2) == 0) player.MoveClock(dice.Below(dice.Below(2) == 0 ? 7'200 : 300'000));
        // The wild player gets a single number for his own luck. However many draws he makes,
        // those below stay the same.
        Wild wild(player, trail, dice.Bits());
        // Dividing leads back to the phone's seed, so its starts are either all spared or none is:
        // start seed 30 belongs to phone 7, which isn't.
        wild.isSpared = IsSpared(int(setup.seed / Starts));
        if (start > 0 && !wild.isSpared) MeetTheNews(sandbox, wild, dice);
        wild.Rage(dice.Between(10, 240));
        if (dice.Below(8) == 0 && !Engine::IsQuitting())
            player.Save(sandbox.Folder() / "seen.png"); // now and then the screen is drawn, which must not fail either
        // The last start is always checked, and then no dice are thrown; of the others, about half
        // are.
        const bool isChecked = start == Starts - 1 || dice.Below(2) == 0;
        if (isChecked) wild.CheckTheGame();
    }
    catch (const std::exception& failure)
    {
        const auto picture = Evidence(int(setup.seed / Starts), "png");
        player.Save(picture);
        std::cerr << failure.what() << "; the screen is in " << picture.string() << '\n';
        return false;
    }
    // A game that is already quitting by itself must not be killed on top of that.
    trail.Did(Engine::IsQuitting() ? "sees the game end" : "kills the game");
    if (!Engine::IsQuitting()) player.Kill();
    return true;
}

Player::Setup SomePhone(Random dice)
{
    constexpr Vector2 Sizes[] = {{540, 960}, {540, 1200}, {720, 960}};
    constexpr SystemLanguage Languages[] = {SystemLanguage::English, SystemLanguage::Korean, SystemLanguage::ChineseTraditional};
    // Initializers in braces are evaluated from left to right, so size, language and frame rate
    // always take their draws in this order.
    return {.size = Sizes[dice.Below(3)], .language = Languages[dice.Below(3)], .framesPerSecond = dice.Below(3) == 0 ? 60 : 30};
}

// What was wrong on this phone; "" when nothing was.
std::string ComplaintsOn(const Sandbox& sandbox, int seed)
{
    const std::filesystem::path errors = sandbox.Folder() / "errors";
    Player::Setup setup = SomePhone(Random(uint64_t(seed)));
    // The first start with a complaint ends the phone, as the later ones would only build on what
    // it left behind.
    for (int start = 0; start < Starts; start++)
    {
        setup.seed = uint64_t(seed) * Starts + uint64_t(start);
        const bool isGood = Sandbox::RunApart([&] {
            SendErrorsTo(errors);
            return PlayOneStart(sandbox, setup, start);
        });
        // Text in the file counts even when the start itself went well. A start that fails without
        // a word must have ended before it could write any, hence the crash.
        const std::string complaints = ReadWholeFile(errors).value_or("");
        if (!isGood || !complaints.empty()) return complaints.empty() ? "the game has crashed\n" : complaints;
    }
    return "";
}

struct Outcome
{
    Trail::Contents trail;
    std::string complaints;
};

Outcome PlayPhone(int seed)
{
    const Sandbox sandbox;
    std::string complaints = ComplaintsOn(sandbox, seed);
    // The starts ran in processes of their own, so their trail comes back through the sandbox's
    // folder and not through memory.
    Trail::Contents trail = Trail(sandbox.Folder()).Read();
    for (const std::string& refusal : trail.refusals) complaints += "the game should not have asked for it: " + refusal + '\n';
    return {std::move(trail), complaints};
}

std::string FirstDifference(const std::vector<std::string>& first, const std::vector<std::string>& second)
{
    // Stops at the end of the shorter list, too: for {a, b} and {a} the text names b for the first
    // time and nothing for the second.
    const auto [one, other] = std::ranges::mismatch(first, second);
    if (one == first.end() && other == second.end()) return "";
    return Format("the same seed gives \"{0}\" once and \"{1}\" the next time\n", one == first.end() ? "" : *one,
        other == second.end() ? "" : *other);
}

std::string AllOf(const Trail::Contents& trail)
{
    std::string all;
    for (const auto* lines : {&trail.deeds, &trail.answers})
        for (const std::string& line : *lines) all += line + '\n';
    return all;
}

void TellFailure(int seed, const Outcome& outcome)
{
    const std::vector<std::string>& deeds = outcome.trail.deeds;
    const std::filesystem::path file = Evidence(seed, "txt");
    ReplaceFile(file, AllOf(outcome.trail));
    std::cout << "FAILED: player wild minutes=1 seed=" << seed << "\nHis last deeds (all, and the server's answers, are in "
              << file.string() << "):\n";
    // Taking the smaller number first keeps the unsigned subtraction from wrapping: 100 deeds
    // start at 70, 12 deeds at 0.
    for (size_t i = deeds.size() - std::min(DeedsTold, deeds.size()); i < deeds.size(); i++)
        std::cout << "  " << deeds[i] << '\n';
    std::cout << outcome.complaints << std::endl;
}
}

bool Commands::Wildly(const Options& options)
{
    double minutes = 0;
    int seed = options.at("seed"), failures = 0;
    Tally tally;
    for (; minutes < options.at("minutes"); seed++)
    {
        Outcome outcome = PlayPhone(seed);
        // PlayPhone() makes a new sandbox each time, so nothing of the first run can reach the
        // second. Whatever differs comes from something that the seed doesn't decide.
        if (options.at("twice"))
        {
            const Trail::Contents again = PlayPhone(seed).trail;
            outcome.complaints += FirstDifference(outcome.trail.deeds, again.deeds);
            outcome.complaints += FirstDifference(outcome.trail.answers, again.answers);
        }
        // Counting at least one minute makes the loop end even if every phone fails at once. It
        // also lets `minutes=1`, as TellFailure() prints it, play exactly the one phone with that
        // seed.
        minutes += std::max(1.0, outcome.trail.seconds / 60);
        if (options.at("tell")) std::cout << "Seed " << seed << ":\n" << AllOf(outcome.trail);
        tally.Add(outcome.trail);
        if (outcome.complaints.empty()) continue;
        TellFailure(seed, outcome);
        failures++;
    }
    std::cout << tally.Text()
              << Format("{0:0} minutes with the seeds {1} to {2}, of which {3} failed.\n", minutes, options.at("seed"), seed - 1,
                     failures);
    return failures == 0;
}
