/*
 * Runs the game frame by frame beside a local server and keeps their clocks together. The
 * constructor prepares the address, the clock, the dice and the screen before it opens the engine.
 * After that the game's time passes through Step, on which the waits are built, or jumps through
 * the methods that move the clock. The listener for requests tells the server the time before it
 * is asked something. When the player goes, the time is left in the sandbox, where the next start
 * takes it up.
 */
#include "tools/player/Player.h"

#include "base/Json.h"
#include "base/Random.h"
#include "base/Text.h"
#include "base/storage/Files.h"
#include "base/storage/Preferences.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/Touches.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Network.h"
#include "engine/system/Web.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "net/WebPacket.h"
#include "tables/JsonTableMgr.h"
#include "tools/player/Built.h"
#include "tools/player/Sight.h"
#include "ui/main/PageManager.h"
#include "ui/popups/PopupManager.h"

#include <nlohmann/json.hpp>

#include <unistd.h>

#include <algorithm>

namespace fs = std::filesystem;

namespace
{
constexpr char ClockFile[] = "clock"; // when the last start ended

DateTime TimeOfStart(const Sandbox& sandbox)
{
    // A start goes on one second after the last one ended: 10:15:20 becomes 10:15:21. So the clock
    // doesn't run backwards between two starts in the same sandbox.
    const auto ended = DateTime::Read(ReadWholeFile(sandbox.Folder() / ClockFile).value_or(""));
    return ended ? ended->AddSeconds(1) : DateTime::From(2035, 1, 3, 10);
}

// The longest piece of a text between the places of its values.
std::string PieceOf(int text)
{
    const auto* whole = JsonTableMgr::Instance().FindString(std::to_string(text));
    const std::string all = whole ? whole->value_or("") : "";
    std::string longest;
    // Split at '{', the text "Pay {0} to go on" gives "Pay " and "0} to go on". The second loses
    // all up to its '}', and " to go on" is the longest piece.
    for (std::string_view piece : Split(all, '{'))
    {
        if (const size_t end = piece.find('}'); end != std::string_view::npos) piece.remove_prefix(end + 1);
        if (piece.size() > longest.size()) longest = piece;
    }
    // An empty piece would be found in any label, and IsAsked would then be true at once.
    if (longest.empty()) throw std::runtime_error(Format("there is no text {0}", text));
    return longest;
}

bool IsWindowOpen()
{
    // A manager is asked for its windows only once it has been created, as there may be none yet.
    return (PopupManager::_isCreated() && PopupManager::Instance().IsShowPopup()) ||
        (PageManager::_isCreated() && PageManager::Instance().IsShowPage());
}
}

Player::Player(const Sandbox& sandbox, const Setup& setup)
    : sandbox_(sandbox),
      server_(sandbox.Folder() / "server", sandbox.Folder() / "user", 0, sandbox.Folder() / "server.log"),
      framesPerSecond_(setup.framesPerSecond)
{
    // Set before Engine::Open, so that whatever the game does while it opens already finds the
    // server, the held clock and the seeded dice.
    Settings::Set("server_url", server_.Address(""));
    Clock::Hold(TimeOfStart(sandbox));
    Web::SetListener([this] {
        TellServerTheTime(); // it reads its clock only when it is asked something
        if (onRequest) onRequest();
    });
    Random::Shared().Seed(setup.seed);
    Order(Json{{"seed", setup.seed}}.dump());

    Screen::SetSize(setup.size);
    Device::Current().language = setup.language;
    const fs::path app = sandbox.Folder() / "app";
    Engine::Open({.isDrawing = false,
        .contentFolder = fs::exists(app) ? app.string() : Built::Content,
        .dataFolder = sandbox.Folder() / "user"});
    if (!setup.scene.empty()) Scenes::Load(setup.scene);
}

Player::~Player()
{
    // TrueTime leaves out the error of MisadjustClock, so the next start doesn't inherit it.
    ReplaceFile(sandbox_.Folder() / ClockFile, TrueTime().Text());
    Engine::Close();
    // The listener holds this, so it has to go before the player does. It goes after
    // Engine::Close, so that requests sent while closing still pass through it.
    Web::SetListener({});
}

// ---- getting in --------------------------------------------------------------------------------------------------------

void Player::SignIn(const GivenAccount& given)
{
    // Sent directly, because Player::Order would turn each apostrophe in the fields into a double
    // quote.
    server_.Order(Json{{"gsn", "next"}, {"set", ReadJson(given.Fields())}}.dump());
    RegistUtil::Write_Bool(PrefDefine::OPENINGSHOW, true);
    if (!given.tutorial) RegistUtil::Write_String(PrefDefine::UNSEQ_GUIDE_TUTORIAL, ",100");
    const bool isIn = SignIn();
    Wait(1);
    if (!isIn || !WaitFor([this] { return !Sees("_Temp_SceneLoader/mImgBg"); }, 60)) // with a window it prepares pictures first
        throw std::runtime_error("the sign-in does not get to the main scene; the screen says: " + TextOf(""));
}

bool Player::SignIn()
{
    if (!TouchTitle()) return false;
    // If TouchTitle has led straight to the main scene, there is no such button, and nothing is
    // left but to wait for the scene.
    if (Sees("mBtn_Guest")) Touch("mBtn_Guest");
    return Reaches("Battle");
}

bool Player::SignInAs(const std::string& person)
{
    if (!TouchTitle()) return false;
    Touch("mBtn_Social");
    Touch(person);
    return Reaches("Battle");
}

bool Player::TouchTitle()
{
    if (!Reaches("Login")) return false;
    if (Sees("mBtn_Guest")) return true; // the title was touched before
    Wait(3);
    TouchScreen();
    return WaitFor([this] { return Sees("mBtn_Guest") || Scenes::ActiveName() == "Battle"; });
}

void Player::CloseWindows()
{
    for (int presses = 0; IsWindowOpen(); presses++)
    {
        // The limit turns a window that can't be closed into an error instead of an endless loop.
        if (presses == 20) throw std::runtime_error("the back key leaves a window open; the screen says: " + TextOf(""));
        // These two ignore the key.
        if (!TapIfThere("PopupAttendanceRewards/Btn_Close") && !TapIfThere("PopupFirstReward/mOKButton")) Back();
        Wait(0.7);
    }
}

// ---- time --------------------------------------------------------------------------------------------------------------

void Player::Step()
{
    Engine::Step(1, 1.0f / float(framesPerSecond_));
    if (onFrame) onFrame();
}

void Player::TellServerTheTime()
{
    // With isRepeatable the earlier requests are answered first, so the new time can't overtake
    // them.
    if (isRepeatable) Web::WaitForAll();
    const int64_t second = TrueTime().ticks / DateTime::TicksPerSecond;
    // The second is noted only while the server runs. Further calls within the same second send
    // nothing.
    if (!server_.IsRunning() || std::exchange(toldSecond_, second) == second) return;
    server_.Order(Json{{"time", TrueTime().Text()}}.dump());
}

void Player::Wait(double seconds)
{
    for (int frames = FramesIn(seconds); frames > 0; frames--) Step();
}

bool Player::WaitFor(const std::function<bool()>& test, double seconds)
{
    // The test is asked before each frame and once after the last: 0.1 seconds at 60 frames a
    // second are 6 frames and 7 tests, and 0 seconds are one test without a frame.
    for (int frames = FramesIn(seconds); !test(); frames--)
    {
        if (frames <= 0) return false;
        // Touch can't be used here, as it waits through this same function. The frames of this Tap
        // are not counted against the seconds.
        if (isAgreeing && Scenes::ActiveName() == "Patch" && CanTouch("PlatformTerms/Agree"))
            Tap(Sight::Middle(Find("PlatformTerms/Agree")));
        Step();
    }
    return true;
}

bool Player::WaitFor(const std::string& node, double seconds)
{
    return WaitFor([&] { return Sees(node); }, seconds);
}

bool Player::Reaches(const std::string& scene)
{
    return WaitFor([&] { return Scenes::ActiveName() == scene; });
}

bool Player::IsAsked(int text)
{
    return WaitFor([&] { // the texts are not to be read before the game has its configuration
        return Scenes::ActiveName() != "Boot" && TextOf("").find(PieceOf(text)) != std::string::npos;
    });
}

void Player::MoveClock(double seconds)
{
    Clock::Move(seconds);
    TellServerTheTime();
}

void Player::MisadjustClock(double seconds)
{
    // Noted so that TrueTime can take it off again: an hour's error moves the game's clock, and
    // the server is still told the true time.
    clockError_ += seconds;
    Clock::Move(seconds);
}

void Player::Minimise(double seconds)
{
    // The order matters: the pause may make the game save and send, and this is finished before
    // the clock jumps, so it still belongs to the time at which the game was left. On a stalled
    // network the answers are not delivered.
    Touches::CancelAll();
    Engine::Pause(true);
    Preferences::Finish();
    Web::WaitForAll();
    if (!Network::IsStalled()) Web::Deliver();
    MoveClock(seconds);
    Engine::Pause(false);
    Step();
}

// ---- looking -----------------------------------------------------------------------------------------------------------

bool Player::Sees(const std::string& node) const { return Count(node) > 0; }
int Player::Count(const std::string& node) const { return int(Sight::Shown(node).size()); }
std::string Player::TextOf(const std::string& node) const { return Sight::TextOf(Find(node)); }
std::string Player::Describe(const std::string& node) const { return Sight::Describe(Find(node)); }

SceneObject& Player::Find(const std::string& node) const
{
    const auto shown = Sight::Shown(node);
    if (shown.empty()) throw std::runtime_error(node + " is not shown");
    return *shown.front();
}

void Player::Save(const std::string& file) const
{
    // It stays open, so that the next picture finds the sheets filled.
    if (!Window::IsOpen()) Window::Open("Brindlemoor", int(Screen::Size().x), int(Screen::Size().y), true);
    Window::SetCovered(true);
    if (!Drawing::Save(file)) throw std::runtime_error(file + " can't be written");
}

// ---- behind the scenes -------------------------------------------------------------------------------------------------

void Player::Order(std::string json)
{
    // Replaces each single quote, so a value sent this way can't contain an apostrophe.
    std::ranges::replace(json, '\'', '"');
    TellServerTheTime();
    server_.Order(json);
}

Json Player::Account() const { return server_.Account(WebPacket::Instance().mGSN); }

void Player::StartServer()
{
    server_.Start();
    // The new process hasn't heard the time. With 0 the present second counts as new and is sent.
    toldSecond_ = 0;
    TellServerTheTime();
}

void Player::Kill()
{
    // _exit runs no destructors, so the time is written here as in ~Player, preferences and
    // requests are finished, and the server is stopped by hand.
    ReplaceFile(sandbox_.Folder() / ClockFile, TrueTime().Text());
    Preferences::Finish();
    Web::WaitForAll();
    server_.Stop();
    _exit(0);
}
