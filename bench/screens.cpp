// Screens made of the game's own looks and pictures: the frames in which one is first seen, and those in which it stands still.
#include "Allocations.h"
#include "Frames.h"
#include "base/Log.h"
#include "base/Text.h"
#include "battle/lane/UnitBaseManager.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Touches.h"
#include "engine/drawing/Window.h"
#include "engine/sprites/Sprite.h"
#include "engine/system/Errands.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Scroll.h"
#include "tools/player/Player.h"

#include <nlohmann/json.hpp>

#include <thread>

namespace
{
// Returns the work of one step alone. The sleep comes after the measurement and gives work in the
// background time to get on before the next frame.
double WorkOfAFrame() // the driver's aside
{
    const double work = Bench::OwnWorkOf([] { Engine::Step(); });
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
    return work;
}

// Builds a screen from the markup inside and holds its most expensive frame against the bar. The
// screen is destroyed at the end, so that it adds nothing to the next measurement.
void FirstSight(const char* what, const std::string& inside)
{
    const std::string xml = "<Canvas>" + inside + "</Canvas>";
    SceneObject* screen = nullptr;
    // Building a screen and the step after it fall into one frame of the game, so their times are
    // added: 5 ms of building and 4 ms of stepping count as 9. Later frames count singly, through
    // the maximum.
    double longest = Bench::WorkOf([&] { screen = Templates::Build(xml, what, nullptr); });
    longest += WorkOfAFrame();
    // Runs for at least 20 frames and then on until the errands are done. Work that arrives later
    // would otherwise escape the measurement.
    for (int i = 0; i < 20 || !Errands::AreDone(); i++) longest = std::max(longest, WorkOfAFrame());
    Bench::AtMost(Format("longest frame at the first sight of {0}", what), longest, 12, "ms");
    screen->Destroy();
}

// Makes a grid of 30 cells, in each of which {0} becomes the name of a picture. Only names that
// have a skeleton too are taken, so the figures and the cards are measured with the same 30 names.
std::string GridOf(const char* cell)
{
    std::string xml = R"(<Grid cell="170 200">)";
    std::vector<std::string> names = Sprites::Names("SpecialHeroIcon");
    std::erase_if(names, [](const std::string& name) { return !Resources::Exists("Skeletons/" + name); });
    // Checked before the resize, which would fill a shorter list up with empty names.
    Bench::Require(names.size() >= 30, "there are 30 pictures");
    names.resize(30);
    for (const std::string& name : names) xml += Format(cell, name);
    return xml + "</Grid>";
}

// Only the count of the Repeat varies. Lists of 10 and of 200 rows therefore differ in length
// alone, and their times can be compared.
std::string List(int rows)
{
    return Format(R"(<Scroll><Column name="Content" spacing="14"><Repeat n="{0}"><Image sprite="shapes/panel" size="1032 172">
        <Text look="heading" text="Merge twenty cards"/><Button look="moss" text="Claim" anchor="right" size="250 104"/>
        </Image></Repeat></Column></Scroll>)",
        rows);
}

// Returns the median work of a frame, for the caller to compare lists of different lengths. It
// also demands that the 31 frames together allocate nothing.
double WorkOfAStillList(int rows)
{
    SceneObject* screen = Templates::Build("<Canvas>" + List(rows) + "</Canvas>", "list", nullptr);
    // The first steps do work that is needed once for a new screen. They are over before anything
    // is counted.
    Engine::Step(3);
    // The vector has its full size before the counter is read. If it grew in the loop, its own
    // memory would count as the list's.
    std::vector<double> frames(31);
    const size_t before = allocations;
    for (double& frame : frames) frame = WorkOfAFrame();
    const size_t taken = allocations - before;
    Bench::AtMost(Format("allocations of a still list of {0} rows", rows), double(taken), 0, "");
    screen->Destroy();
    return Bench::Median(frames);
}

// ---- the game's own screens, opened by touch in the main scene ----

void Opening(Player& player, const char* what, const std::string& button, const std::string& screen)
{
    player.Press(player.PlaceOf(button));
    // The release comes right before the measured frames, so that what the next step makes of it
    // is included.
    Touches::Release();
    double longest = 0;
    for (int i = 0; i < 30 || !Errands::AreDone(); i++) longest = std::max(longest, WorkOfAFrame());
    // Without this, a touch that opened nothing would pass as a very fast opening.
    Bench::Require(player.Sees(screen), Format("{0} opens", what));
    Bench::AtMost(Format("longest frame while {0} opens", what), longest, 12, "ms");
}

// Measures a list on its way back, when its letters have been laid out. The median of the frames, since now and then there is
// more to do: a countdown, the ping, the markers.
void Scrolling(Player& player, const char* what, const std::string& list)
{
    constexpr int Frames = 40;
    // The screen with this list must be open already, or there is no Scroll to find. So each call
    // follows the Opening of its screen.
    Scroll& scroll = *player.Find(list).Get<Scroll>();
    std::vector<double> counts;
    // The place goes from 1 to 0 and back to 1: frame -40 is at 1, frame -20 at 0.5, frame 0 at 0
    // and frame 40 at 1 again. The first half passes every place once, and only the 40 frames
    // after 0 are counted.
    for (int frame = -Frames; frame <= Frames; frame++)
    {
        const size_t before = allocations;
        scroll.SetPlace({0, float(std::abs(frame)) / Frames});
        Engine::Step();
        // Taken before push_back, so that the growth of counts isn't charged to the list.
        const size_t taken = allocations - before;
        if (frame > 0) counts.push_back(double(taken));
    }
    Bench::AtMost(Format("allocations of a frame while {0} scrolls, at the median", what), Bench::Median(counts), 0, "");
}

// The order matters here and in the functions below: each button must be in reach on the screen
// that the line before has left open. Back and CloseWindows clear the way for the next button.
void MeasureShop(Player& player)
{
    Opening(player, "the shop", "TogBtn/Shop", "Packs");
    Scrolling(player, "the list of packs", "Packs");
    Opening(player, "the page of goods", "ToGoods", "Goods");
    Scrolling(player, "the list of goods", "Goods");
    Opening(player, "the VIP page", "ToVip", "Vip_1");
    player.Back();
    Opening(player, "the merge pass", "mergePassBtn_", "PopupMergepass");
    Scrolling(player, "the merge pass", "PopupMergepass/Levels");
    player.CloseWindows();
}

void MeasureGrowth(Player& player)
{
    Opening(player, "the list of card buffs", "TogBtn/Buffs", "Tab_4");
    Opening(player, "the list of battle buffs", "Lists/Battle", "BattleContent");
    Scrolling(player, "the list of buffs", "Tab_4/List");
    player.Back();
    Opening(player, "the popup of boosts", "Chips/AutoMerge", "PopupEfficiency");
    player.CloseWindows();
}

void MeasureQuestsAndMail(Player& player)
{
    // The menu with this button may be open already. Touching HideButton without asking would then
    // close it.
    if (!player.CanTouch("MissionBtn")) player.Touch("HideButton");
    Opening(player, "the quest popup", "MissionBtn", "PopupQuest");
    Scrolling(player, "the list of quests", "PopupQuest/List");
    player.CloseWindows();
    player.Touch("HideButton");

    std::string letters;
    // Doubled braces stand for single ones in Format, and {1} is used three times. Letter 2
    // becomes ,{'seq':2,'title':'Letter 2','item':'10002=2', and so on, with the comma left out
    // before the first. The expiry lies far ahead, so that no letter drops out.
    for (int i = 1; i <= 100; i++)
        letters += Format(
            "{0}{{'seq':{1},'title':'Letter {1}','item':'10002={1}','expire':'2099-01-01 00:00:00'}}", i > 1 ? "," : "", i);
    // Sets the mail of account 1 before the popup is opened, so that it opens with all the
    // letters.
    player.Order("{'gsn':'1','set':{'mail':[" + letters + "]}}");
    Opening(player, "a mailbox of 100 letters", "MailBtn_", "PopupMail");
    Scrolling(player, "the mailbox", "PopupMail/List");
    player.CloseWindows();

    Opening(player, "the attendance", "AttendanceBtn_", "PopupAttendanceRewards");
    player.CloseWindows();
    Opening(player, "the profile", "TopMenu/Profile", "PopupSetting_Update");
    Opening(player, "the choice of pictures", "profileBtn_", "PopupProfile");
    player.CloseWindows();
}

// Goes down from the tab to the page, the entrance and the deck, each opened by a button of the
// one before.
void MeasureCatacomb(Player& player)
{
    Opening(player, "the adventure tab", "TogBtn/Adventure", "Tab_5");
    Opening(player, "the catacomb's page", "btn_Contents_02", "PageCatacomb");
    Opening(player, "its entrance", "Grade3/Enter", "PopupCatacombEntrance");
    Opening(player, "its deck", "enterButton_", "DeckSetting");
    player.Back();
    player.Back();
}

// Enough for a full page of the raid's ranking. The server reads its accounts when it starts.
bool AddRivals(const Sandbox& sandbox)
{
    Player player(sandbox, {});
    player.SignIn({.stage = 521});
    // This player signs in only to get a raid record of the right shape. It is the pattern for all
    // rivals, who differ in number, nickname and total.
    Json raid = player.Account()["raid"];
    // Number 1 is the player's own account. The 22 rivals are more than the 10 rows that
    // MeasureAdventures expects, and their totals run from 2 to 23 million, so no two are equal.
    for (int gsn = 2; gsn <= 23; gsn++)
    {
        raid.update({{"total", gsn * 1e6}, {"deck", "2104005,2204015,2105011,2103005"}, {"comment", "Catch me if you can!"}});
        // The stream is a temporary, so each file is complete and closed at the end of its
        // statement.
        std::ofstream(sandbox.Folder() / Format("user/server/accounts/{0}.json", gsn))
            << Json{{"gsn", gsn}, {"nickname", Format("Rival {0}", gsn)}, {"raid", raid}};
    }
    return true;
}

void MeasureAdventures(Player& player)
{
    player.Touch("TogBtn/Adventure");
    Opening(player, "the board of dispatches", "btn_Contents_01", "AdventureListItem_0");
    Scrolling(player, "the board of dispatches", "Board/Offers");
    Opening(player, "the choice of a party", "itemButton_", "PopupDispatch");
    player.CloseWindows();
    Opening(player, "the raid's page", "btn_Contents_03", "myRankingItem_");
    // Relies on the accounts from AddRivals. A ranking with fewer rows would make the scrolling
    // below cheaper than it is in play.
    Bench::Require(player.Count("Ranking/WorldBossCurrentListItem_") == 10, "the raid's ranking is full");
    Scrolling(player, "the raid's ranking", "PageWorldBoss/Ranking");
    Opening(player, "the raid's rewards", "darkCrackRewardInfo_", "LastWeek");
    player.CloseWindows();
}

void MeasureHeroes(Player& player)
{
    Opening(player, "the hero list", "TogBtn/Heroes", "Tab_3");
    Opening(player, "a hero's details", "MergeSpecialCardItem_0", "PopupHeroDetail");
    Opening(player, "the next hero", "PopupHeroDetail/Next", "PopupHeroDetail");
    Opening(player, "the hero list behind them", "PopupHeroDetail/Back", "Tab_3");
    Scrolling(player, "the hero list", "Tab_3/scrollView_");
    Opening(player, "the list of albums", "AlbumTab", "Album_1");
    Opening(player, "an album", "Album_1", "PopupHeroAlbum");
    player.CloseWindows();
    player.Back();
    player.Touch("HideButton");
    Opening(player, "the taming page", "TamingBtn_", "PageHeroExploration");
    player.CloseWindows();
}

// Returns whether all bars were kept. It runs apart from main, which gets no more than this yes or
// no and turns it into a requirement of its own.
bool MeasureTheGame()
{
    SetLogQuiet(true);
    const Sandbox sandbox;
    // The player who makes the rivals is finished before the next one starts in the same sandbox,
    // whose server then finds their files.
    Bench::Require(Sandbox::RunApart([&] { return AddRivals(sandbox); }), "there are rivals");
    Player player(sandbox, {});
    Window::Open("Brindlemoor", 540, 960, true); // so that the loading screen prepares the tabs, as in real play
    player.SignIn({.stage = 521, .lane = {2105011}, .heroes = {{2105011, 800}}, .more = "{'battle_point':480}"});
    // Keeps the fighting in the lane from mixing into the frames of the screens.
    UnitBaseManager::Instance().SetSpeed(0);
    player.Wait(3); // for the offers that come at the start
    // Windows left open from the start would lie over the buttons that are pressed below.
    player.CloseWindows();
    Engine::Step(30);
    Engine::SetWaitingForAnswers(false);
    MeasureShop(player);
    MeasureGrowth(player);
    MeasureCatacomb(player);
    MeasureAdventures(player);
    MeasureHeroes(player);
    MeasureQuestsAndMail(player);
    Window::Close();
    return Bench::Verdict() == 0;
}
}

int main()
{
    // Done before this process opens an engine of its own for the screens built from markup.
    Bench::Require(Sandbox::RunApart(MeasureTheGame), "the game's own screens are within their bars");
    Engine::Open({.isOffscreen = true, .isSilent = true, .contentFolder = "build/content"});
    // One row of the list brings in its looks, and the extra text the letters that aren't bold, so
    // neither is charged to the first screen measured.
    SceneObject* first = Templates::Build("<Canvas>" + List(1) + R"(<Text text="a" bold="false"/></Canvas>)", "first", nullptr);
    Engine::Step(10); // fonts and the driver's programs are made once, at the game's start
    first->Destroy();
    Engine::SetWaitingForAnswers(false);

    FirstSight("30 figures", GridOf(R"(<Skeleton data="Skeletons/{0}" animation="walk"/>)"));
    FirstSight("30 cards", GridOf(R"(<Image sprite="SpecialHeroIcon/{0}"/>)"));
    FirstSight("a popup",
        R"(<Image look="window" title="Offline reward" size="900 1100"><Button look="close"/>
        <Text look="label" margin="40"
            text="While you were away, your heroes fought on for 3 h 25 min. Here's what they brought!"/>
        <Text look="number" at="0 -200" size="600 80" text="1,234,567,890"/></Image>)");
    const double few = WorkOfAStillList(10);
    // A ratio, so the speed of the machine hardly matters. Twenty times the rows may cost at most
    // twice the work: if 10 rows take 0.2 ms, 200 may take 0.4. This fails when a still list does
    // work for each row, even for those out of sight.
    Bench::AtMost("a list of 200 rows, against one of 10", WorkOfAStillList(200) / few, 2, "times");
    Engine::Close();
    return Bench::Verdict();
}
