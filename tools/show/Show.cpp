/*
 * Carries out a list of words as commands on one running game. TakeSetup first strips the options
 * for the start, Run makes the Player from them, and DoAll then takes command after command and
 * offers each to Enter, Act and Look. These fetch what belongs to a command from the front of
 * words_ through Next, Number and Place, so the order in which the code reads is the order in
 * which the words must stand. A command that fails throws, which ends the whole list.
 */
#include "tools/show/Show.h"

#include "base/Text.h"
#include "base/storage/Files.h"
#include "battle/lane/TestBattle.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/drawing/Camera.h"
#include "engine/objects/Canvas.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Network.h"
#include "engine/templates/Templates.h"
#include "foundation/ConstUtil.h"
#include "rules/DataGlobal.h"
#include "tables/TableLoader.h"
#include "tools/player/GivenBattle.h"
#include "tools/player/Pupil.h"
#include "tools/player/Rehearsal.h"
#include "tools/show/Flaws.h"
#include "tools/show/Tour.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

#include <nlohmann/json.hpp>

#include <cstdio>

const char* const Show::Help = R"(show [size 1080 1920] [language KR|EN|CH_T] [seed 7] COMMAND...
Plays against a server of its own. Fails when a command can't be done or the game logs an error.

Getting in (any other first command starts the game at its first scene):
  signin [NAME=VALUE...]  to the main scene, as a guest who has: stage=128 tribe=1 gold=5000 dia=300 tutorial=28
                          cards=3,3,0,7 (levels) lane=2103005,6 heroes=2103005:LEVEL:COPIES,...
                          and any field of server/account/Account.h: stone=40 best=[900,20,0,0]
  title                   touches the title and stops at what that brings
  restart                 ends the game as a power cut would, and starts it anew; `quit` before it lets it save
  template PATH           shows "Prefabs/2_UI/Popup/PopupStage" or a file "popup.xml" on a canvas of its own
  scene NAME              loads a scene
  popup PATH, page PATH   opens a template in its manager, without what its opener would do
  battle TYPE             after signin: the lane's heroes fight a type that no screen starts, such as Pass or Boss2;
                          Idle, Scroll and the test types lie lower, where `camera 0 -3.5 9.6` shows them
  duel FIGURE FIGURE      after signin: two figures, such as bram, stand face to face and strike once
  tab NUMBER              opens a tab, from 0; the carousel, to which no toggle leads, is 4
  cast FIGURE SLOT        after signin: a fight, until that hero or boss of content/skills.tsv begins to cast that skill
  tour PREFIX             as the first: saves all tabs, pages and popups as PREFIXshop-vip.png (-: none) and tells their flaws
  survey FOLDER           alone on the line: that tour in three languages, on a phone, a tall phone and a tablet
The finger. A NODE is Btn_Close, PopupMail/Btn_Close, Slot#3 (from 0) or =Claim (a label); a PLACE is a NODE or X Y in
units from the upper left corner of 1080 x 1920. A node that is hidden, covered or clipped is an error.
  touch PLACE, hold PLACE SECONDS, drag PLACE PLACE, scroll NODE (until it is in reach)
  press PLACE, move PLACE, release
  back, close (back until no window is left), key Return, type TEXT, quit
  follow 18 PREFIX        does what the tutorial says until that one is reached, or until a step such as 15.3 is shown;
                          saves a picture of each step as PREFIX15.3.png, unless the prefix is -. He only merges: lessons
                          from 22 on wait for stage 100 and beyond, so sign in with such a stage
Time:
  wait SECONDS, frames 60, until NODE (is shown), gone NODE
  clock SECONDS           game and server jump ahead; before a signin it is time away
Looking:
  save FILE.png
  dump NODE               all that is shown on it, with classes, texts and places; "/" is everything
  flaws                   texts and controls that are cut, too small, on each other or off the screen
  text NODE, account FIELD (as the server has saved it)
  camera 0 -3 9.6         moves the world's camera; the last number is half the height that it sees
The server:
  order JSON              see server/TestDoor.h: "{'pg':'game_ping','lose':1}"
  server off|on
  answers off|on          off: requests get through, but what comes back waits
)";

namespace
{
using Wrong = std::runtime_error;

double NumberIn(std::string_view word)
{
    // A word that is no number stops the run and is named in the message, so a slip in a command
    // doesn't pass as 0.
    if (const auto number = ReadDouble(word)) return *number;
    throw Wrong(Format("{0} stands where a number should", word));
}

std::vector<int> NumbersIn(std::string_view list, char separator)
{
    std::vector<int> numbers;
    // Cuts fractions off: 2.7 becomes 2.
    for (const std::string_view word : Split(list, separator)) numbers.push_back(int(NumberIn(word)));
    return numbers;
}

SystemLanguage LanguageCalled(const std::string& name)
{
    if (name == "KR") return SystemLanguage::Korean;
    if (name == "EN") return SystemLanguage::English;
    if (name == "CH_T") return SystemLanguage::ChineseTraditional;
    throw Wrong("there is no language " + name);
}

eBattleType BattleCalled(const std::string& name)
{
    // Counts through the values by number, so a type is found only if it lies between these two.
    for (auto type = eBattleType::Idle; type <= eBattleType::TestBattleMode; type = eBattleType(int(type) + 1))
        if (NameOf(type) == name) return type;
    throw Wrong("there is no battle type " + name);
}

void ShowTemplate(const std::string& path)
{
    // A camera is made only when there is none, so a second template keeps the first one's
    // background.
    if (!Camera::Main()) (new SceneObject("Camera"))->Add<Camera>()->background = {0.24f, 0.16f, 0.34f, 1};
    SceneObject* canvas = (new SceneObject("Canvas"))->Add<Canvas>()->Owner();
    // Only a path that ends in .xml is sought as a file. If it can't be read, the path is tried as
    // the name of a template like any other.
    const auto file = path.ends_with(".xml") ? ReadWholeFile(path) : std::nullopt;
    SceneObject* shown = file ? Templates::Build(*file, path, nullptr) : Templates::Load(path, nullptr);
    if (!shown) throw Wrong("there is no template " + path);
    if (shown->IsRect()) shown->SetParent(canvas); // else it belongs into the world
    // A template may have been saved as hidden.
    shown->SetActive(true);
    Engine::Step(2);
}

// The message is put together before the call, also when all is well, so it must not contain
// anything that has an effect or works only after a failure.
void Demand(bool isSo, const std::string& otherwise)
{
    if (!isSo) throw Wrong(otherwise);
}
}

Player::Setup Show::TakeSetup(std::vector<std::string>& words)
{
    Player::Setup setup;
    // An option is taken only while more than two words are left, so it must be followed by a
    // command: language KR alone stays in the list and is then refused as a command. From size
    // 1080 1920 seed 7 title, the first round takes three words, the second two, and title remains
    // for the caller, whose list is changed.
    while (words.size() > 2)
    {
        if (words[0] == "size") setup.size = {float(NumberIn(words[1])), float(NumberIn(words[2]))};
        else if (words[0] == "language") setup.language = LanguageCalled(words[1]);
        else if (words[0] == "seed") setup.seed = uint64_t(NumberIn(words[1]));
        else break;
        // Must come last in the round, as the branches above still read the words that it removes.
        words.erase(words.begin(), words.begin() + (words[0] == "size" ? 3 : 2));
    }
    return setup;
}

Show::Show(const Sandbox& sandbox, const Player::Setup& setup, const std::vector<std::string>& words)
    : sandbox_(sandbox),
      setup_(setup),
      words_(words.begin(), words.end())
{
}

void Show::Run()
{
    const bool isWithoutStart = !words_.empty() && (words_[0] == "template" || words_[0] == "scene");
    // Must happen before the Player is made from setup_. With an empty scene the game's usual
    // start is left out.
    if (isWithoutStart) setup_.scene.clear();
    player_.emplace(sandbox_, setup_);
    if (isWithoutStart)
    {
        // Without that start, the language and the texts have to be fetched here, or a template
        // would have no words to show.
        DataGlobal::Language = ConstUtil::GetLanguage();
        JSONLoader::ReadTextsFrom(Device::Current().contentFolder);
    }
    DoAll();
}

void Show::DoAll()
{
    while (!words_.empty())
    {
        const std::string command = Next("a command");
        // The three are asked in turn until one knows the command. Their false means only that the
        // command is not theirs; one that is known but can't be done throws from within.
        Demand(Enter(command) || Act(command) || Look(command), "there is no command " + command);
    }
}

// ---- commands ----------------------------------------------------------------------------------------------------------

bool Show::Enter(const std::string& command)
{
    // Where calls are joined by a comma, the left one is finished first: quit asks the game to end
    // and then waits until it has. For server and answers each word other than on counts as off.
    Player& player = *player_;
    if (command == "signin") player.SignIn(Given());
    else if (command == "title") Demand(player.TouchTitle(), "the title does not come");
    else if (command == "template") ShowTemplate(Next("a template"));
    else if (command == "scene") Demand(Scenes::Load(Next("a scene")), "there is no such scene"), Engine::Step();
    else if (command == "popup")
        Demand(PopupManager::Instance().AddCanvasPopup(Next("a template"), {}), "there is no such popup");
    else if (command == "page")
        Demand(PageManager::Instance().AddSubPage(Next("a template"), PageInfo(), false), "there is no such page");
    else if (command == "battle") StartGivenBattle(BattleCalled(Next("a battle type")));
    else if (command == "duel") Duel();
    else if (command == "tab") TabManager::Instance().ClickTab(int(Number()));
    else if (command == "cast") Cast();
    else if (command == "tour") TakeTour();
    else if (command == "quit") Engine::Quit(), Demand(player.WaitFor(Engine::IsQuitting), "the game does not end");
    else if (command == "order") player.Order(Next("an order"));
    else if (command == "server") Next("on or off") == "on" ? player.StartServer() : player.StopServer();
    else if (command == "answers") Network::SetStalled(Next("on or off") != "on");
    else return false;
    return true;
}

void Show::Cast()
{
    // The figure is read before the slot, and 1 becomes Skill1, as NameOf calls it.
    const std::string figure = Next("a figure"), slot = "Skill" + Next("1 or 2");
    for (const Rehearsal::Skill& skill : Rehearsal::Skills())
        if (skill.owner.sResourName == figure && NameOf(skill.slot) == slot)
            return Demand(Rehearsal::Cue(*player_, skill), figure + " does not cast");
    // Reached only when no skill fits both words; one that fits but is not cast in the rehearsal
    // has its own message.
    throw Wrong(Format("{0} has no {1}", figure, slot));
}

void Show::TakeTour()
{
    const std::string prefix = Next("a prefix for pictures, or -");
    // The tour sends its own lines through words_ and DoAll, so what follows it on the command
    // line is set aside here, after the prefix was taken, and put back at the end. The outer DoAll
    // can then go on, as it looks at words_ anew in each round.
    const std::deque<std::string> rest = words_;
    const auto commands = [this](const std::string& line) {
        words_.clear();
        // Each space parts two words, so no argument in a line of the tour can contain one.
        for (const std::string_view word : Split(line, ' ')) words_.emplace_back(word);
        DoAll();
    };
    Demand(Tour(*player_, sandbox_, commands, prefix).Walk(), "the screens have flaws");
    words_ = rest;
}

void Show::Duel()
{
    // The first figure named is the caster, the second the target.
    const SceneObject &hero = *new SceneObject(Next("a figure")), &opponent = *new SceneObject(Next("his opponent"));
    // Kept in the Show beyond this call, so that the strikes can play out during the commands that
    // follow. A second duel uses the same TestBattle again.
    if (!duel_) duel_ = std::make_shared<TestBattle>();
    Demand(duel_->CreateTestData(hero, "", &opponent, "", 0, 0, 1, 1, 6), "there is no such figure");
    // Only after CreateTestData has succeeded are both units there to strike.
    for (UnitBase* unit : {&duel_->mUnitBaseCaster, &duel_->mUnitBaseTarget}) unit->OnAttack(eDamageType::Attack1);
}

void Show::Follow()
{
    const std::string goal = Next("a tutorial or a step"), prefix = Next("a prefix for pictures, or -");
    Pupil pupil(*player_);
    // Has to be set before FollowUntil, which reports the steps. With the prefix out/ the step
    // 15.3 is saved as out/15.3.png. The references in it hold because the pupil lives no longer
    // than this call.
    if (prefix != "-") pupil.onStep = [&](const std::string& step) { player_->Save(prefix + step + ".png"); };
    constexpr double Patience = 3600;
    // 18 is a whole number and means a tutorial; 15.3 is not, and is compared as text with the
    // step that is shown.
    if (const auto reached = ReadInt(goal)) pupil.FollowUntil(TutorialID(*reached), Patience);
    else pupil.FollowUntil([&] { return Pupil::Lesson() == goal; }, Patience);
}

bool Show::Act(const std::string& command)
{
    // Arguments are read where they are needed: hold finds its place and presses before it reads
    // the seconds. frames turns a count into time at 60 a second, so frames 30 waits half a
    // second.
    Player& player = *player_;
    if (command == "touch") player.Tap(Place());
    else if (command == "hold") player.Press(Place()), player.Wait(Number()), player.Release();
    else if (command == "drag")
    {
        // Both places are found before the finger goes down, so the goal is where it lay before
        // the drag moved anything.
        const Vector2 from = Place(), to = Place();
        player.Press(from), player.MoveTo(to), player.Release();
    }
    else if (command == "scroll") player.ScrollTo(Next("a node"));
    else if (command == "press") player.Press(Place());
    else if (command == "move") player.MoveTo(Place());
    else if (command == "release") player.Release();
    else if (command == "back") player.Back();
    else if (command == "follow") Follow();
    else if (command == "close") player.CloseWindows();
    else if (command == "key") player.PressKey(Next("a key"));
    else if (command == "type") player.Type(Next("a text"));
    else if (command == "wait") player.Wait(Number());
    else if (command == "frames") player.Wait(Number() / 60.0);
    else if (command == "clock") player.MoveClock(Number());
    else if (command == "until" || command == "gone")
    {
        const std::string node = Next("a node");
        // until and gone are the same wait with opposite wishes. It ends as soon as the wish is
        // met and fails after 120 s.
        const bool isWanted = command == "until";
        Demand(
            player.WaitFor([&] { return player.Sees(node) == isWanted; }, 120), node + (isWanted ? " does not come" : " stays"));
    }
    else return false;
    return true;
}

bool Show::Look(const std::string& command)
{
    // Being const, this reference lets the compiler refuse a command here that would change the
    // player; only camera changes something, and that is the view of the world.
    const Player& player = *player_;
    if (command == "save") player.Save(Next("a file"));
    else if (command == "dump") std::fputs(player.Describe(Next("a node")).c_str(), stdout);
    else if (command == "flaws")
        for (const std::string& flaw : FlawsOnScreen()) std::puts(flaw.c_str());
    else if (command == "text") std::puts(player.TextOf(Next("a node")).c_str());
    else if (command == "account") std::puts(JsonText(player.Account()[Next("a field")]).c_str());
    else if (command == "camera")
    {
        // All three numbers are taken in this order before the camera is asked for.
        const float x = Number(), y = Number(), size = Number();
        Demand(Camera::Main(), "there is no camera yet");
        Camera::Main()->Owner()->SetWorldPosition({x, y});
        Camera::Main()->orthographicSize = size;
    }
    else return false;
    return true;
}

// ---- what follows a command --------------------------------------------------------------------------------------------

std::string Show::Next(const char* what)
{
    // what is used only for the message, which tells where the list broke off. Callers that have
    // made sure that a word is left may pass an empty one.
    Demand(!words_.empty(), Format("the commands end where {0} should stand", what));
    const std::string word = words_.front();
    words_.pop_front();
    return word;
}

// A float holds whole numbers exactly up to 16777216; beyond that the seconds of a clock jump are
// rounded.
float Show::Number() { return float(NumberIn(Next("a number"))); }

Vector2 Show::Place()
{
    // A word that reads as a number begins a pair of coordinates; anything else is a node, so a
    // node whose name is a number can't be named alone. An empty list goes to Next for its
    // message.
    if (words_.empty() || !ReadFloat(words_.front())) return player_->PlaceOf(Next("a place"));
    const float x = Number(), y = Number();
    // Measures from the centre, where the scale of the canvas applies, and turns y over, as it
    // counts downwards in commands and upwards in pixels. With a design of 1080 x 1920, 540 960 is
    // the middle of any screen, and 0 0 lies 540 units left of it and 960 above.
    return Screen::Size() * 0.5f + Vector2{x - Screen::DesignSize.x / 2, Screen::DesignSize.y / 2 - y} * Screen::CanvasScale();
}

GivenAccount Show::Given()
{
    GivenAccount given;
    std::string more;
    // Takes words as long as they contain an equals sign; the first without one is the next
    // command.
    while (!words_.empty() && words_.front().find('=') != std::string::npos)
    {
        // Splits at the first equals sign, so a value may contain more of them: best=[900,20,0,0]
        // gives best and the list. Each of the three is made from the one before, so their order
        // matters.
        const std::string word = Next(""), name = word.substr(0, word.find('=')), value = word.substr(name.size() + 1);
        if (name == "stage") given.stage = int(NumberIn(value));
        else if (name == "tribe") given.tribe = int(NumberIn(value));
        else if (name == "tutorial") given.tutorial = int(NumberIn(value));
        else if (name == "cards") given.cards = NumbersIn(value, ',');
        else if (name == "lane") given.lane = NumbersIn(value, ',');
        else if (name == "heroes")
            for (const std::string_view hero : Split(value, ','))
            {
                // Level and copies may be left out: 2103005:12 is a hero of level 12 with no
                // copies, and 2103005 alone has level 1.
                const std::vector<int> numbers = NumbersIn(hero, ':');
                given.heroes.push_back({numbers[0], numbers.size() > 1 ? numbers[1] : 1, numbers.size() > 2 ? numbers[2] : 0});
            }
        else more += (more.empty() ? "'" : ",'") + name + "':" + value;
    }
    // Names that have no branch above are gathered as fields of one object: stone=40 dia=300 gives
    // {'stone':40,'dia':300}, and none at all gives {}. Values go in as they stand, so a text has
    // to bring its own quotes.
    given.more = "{" + more + "}";
    return given;
}
