/*
 * Plays the game as a person would, in a new process for each start. PlayTest lays out a temporary
 * folder and forks for a Play; the child builds a Player, which starts the local server, opens the
 * engine without drawing, loads Boot and then runs the test's steps. These rest on Tap, which
 * holds a touch for some frames, and on WaitFor, which steps the engine until a condition holds.
 * The checks come back to the parent as an exit status, while the folder's files last from one
 * start to the next.
 */
#include "tests/play/Player.h"

#include "base/Device.h"
#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "engine/Screen.h"
#include "engine/Touches.h"
#include "engine/drawing/Text.h"
#include "tables/JsonTableMgr.h"

#include <nlohmann/json.hpp>

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>

namespace fs = std::filesystem;

namespace
{
constexpr char ConfigurationFile[] = "server/config/LIVE/AOS/zorna_config.json";

// Looks at one match per top object; if that is inactive, the search goes on with the next top
// object. Gives null when nothing of that name is shown.
SceneObject* FindShown(const std::string& node)
{
    for (SceneObject* top : Engine::TopObjects())
        if (SceneObject* found = top->FindBelow(node); found && found->IsActiveInHierarchy()) return found;
    return nullptr;
}

// The longest piece of a text that no value takes the place of.
std::string PieceOf(int text)
{
    const auto* whole = JsonTableMgr::Instance().FindString(std::to_string(text));
    const std::string all = whole ? whole->value_or("") : "";
    std::string longest;
    // "Hello {0}, welcome back" splits into "Hello " and "0}, welcome back". The second loses its
    // "0}" and, with 14 characters against 6, is the piece looked for.
    for (std::string_view piece : Split(all, '{'))
    {
        if (const size_t end = piece.find('}'); end != std::string_view::npos) piece.remove_prefix(end + 1);
        if (piece.size() > longest.size()) longest = piece;
    }
    // An empty string would be found in any label, so a text without a usable piece gives a
    // sentence that names it instead.
    return longest.empty() ? "there is no text " + std::to_string(text) : longest;
}
}

// ---- one start of the game ---------------------------------------------------------------------------------------------

Player::Player(const fs::path& folder) : folder_(folder)
{
    // The server comes first, so that its addresses are set and the configuration is written
    // before Boot loads.
    StartServer();
    Screen::SetSize({540, 960});
    Device::Current().language = SystemLanguage::English;
    const fs::path app = folder_ / "app";
    Engine::Open(
        {.isDrawing = false, .contentFolder = fs::exists(app) ? app.string() : CONTENT_FOLDER, .dataFolder = folder_ / "user"});
    Scenes::Load("Boot");
}

// Closes the engine before the members are destroyed, so the server outlives the game that talks
// to it.
Player::~Player() { Engine::Close(); }

// port_ is 0 for the first start and afterwards holds the port the server reported, so a restart
// asks for the same one.
void Player::StartServer()
{
    server_.emplace(folder_ / "server", folder_ / "user", port_);
    port_ = server_->Port();
    const std::string game = server_->Address(), host = game.substr(0, game.rfind('/'));
    Settings::Set("config_url", host + "/config");
    Settings::Set("content_url", host + "/content/");
    const auto text = ReadWholeFile(folder_ / ConfigurationFile);
    Json configuration = ReadJson(text.value_or(""));
    // A configuration that can't be read as an object is left as it is.
    if (!configuration.is_object()) return;
    configuration["api"] = game;
    ReplaceFile(folder_ / ConfigurationFile, configuration.dump());
}

void Player::Order(std::string json)
{
    // Replaces all single quotes, so an order can't carry an apostrophe in a value.
    std::replace(json.begin(), json.end(), '\'', '"');
    server_->Order(json);
}

// Steps 60 frames a second, rounded to the nearest: 0.33 seconds are 19.8 frames and become 20,
// where cutting off would give 19.
void Player::Wait(double seconds) { Engine::Step(int(seconds * 60 + 0.5)); }

// Tests before each frame and once more at the end, so 0 seconds still test once. A condition that
// holds is asked a second time for the result and must not change by being asked. Agreeing to the
// terms takes frames of its own, which don't count towards the limit.
bool Player::WaitFor(const std::function<bool()>& test, double seconds)
{
    for (int frame = 0; frame < int(seconds * 60) && !test(); frame++)
    {
        if (isAgreeing && Sees("PlatformTerms")) Touch("Agree");
        Engine::Step();
    }
    return test();
}

bool Player::Sees(const std::string& node) { return FindShown(node) != nullptr; }

bool Player::IsAsked(int text)
{
    return WaitFor([text] {
        if (Scenes::ActiveName() == "Boot") return false; // the texts are not to be read before the game has its configuration
        const std::string wanted = PieceOf(text);
        for (SceneObject* top : Engine::TopObjects())
            for (const ::Text* label : top->GetAllBelow<::Text>(false))
                if (label->text.find(wanted) != std::string::npos) return true;
        return false;
    });
}

// The assertion leaves this method and not the test that called it: the failure is recorded,
// nothing is tapped, and the caller goes on.
void Player::Touch(const std::string& node)
{
    const SceneObject* found = FindShown(node);
    ASSERT_TRUE(found) << node << " is not on the screen";
    const Rect area = found->WorldRect();
    Tap({area.x + area.width / 2, area.y + area.height / 2});
}

void Player::TouchScreen() { Tap(Screen::Size() * 0.5f); }

void Player::Press(const char* key)
{
    // The step in between gives the game a frame in which the key is down.
    Keyboard::Press(key);
    Engine::Step();
    Keyboard::Release(key);
    Engine::Step();
}

void Player::Tap(Vector2 pixel)
{
    Touches::Press(pixel);
    Engine::Step(3);
    Touches::Release();
    Engine::Step(2);
}

bool Player::TouchTitle()
{
    if (!Reaches("Login")) return false;
    Wait(3);
    TouchScreen();
    // A known account goes straight to Battle, an unknown player gets the guest button; either
    // ends the wait.
    return WaitFor([this] { return Sees("mBtn_Guest") || Scenes::ActiveName() == "Battle"; });
}

bool Player::SignIn()
{
    if (!TouchTitle()) return false;
    if (Sees("mBtn_Guest")) Touch("mBtn_Guest");
    return Reaches("Battle");
}

// ---- many of them ------------------------------------------------------------------------------------------------------

PlayTest::PlayTest()
{
    // mkdtemp writes the final name over the X's, so it needs a buffer that may be changed.
    std::string name = (fs::temp_directory_path() / "brindlemoor-play-XXXXXX").string();
    folder = mkdtemp(name.data());
    fs::create_directories(folder / "server");
    // The configuration is copied because StartServer and Configure rewrite it. The tables below
    // are linked, and removing the folder takes away the link, not its target.
    fs::copy(fs::path(CONTENT_FOLDER) / "config", folder / "server/config", fs::copy_options::recursive);
    fs::create_directory_symlink(fs::path(CONTENT_FOLDER) / "JsonResources", folder / "server/JsonResources");
}

// Has to run before Play, since Player opens folder/app as the game's content if it exists.
void PlayTest::LeaveOutContent()
{
    constexpr auto all = fs::copy_options::recursive;
    const fs::path from = CONTENT_FOLDER, app = folder / "app";
    fs::create_directories(app / "Prefabs");
    for (const char* part : {"Scenes", "JsonResources", "JsonTableAES", "clips", "effects", "Skeletons", "Prefabs/3_Background",
             "Prefabs/4_Platform", "looks.xml"})
        fs::copy(from / part, app / part, all);
    fs::create_directories(app / "Atlas");
    for (const char* atlas : {"Landscape", "Figures", "emoji"}) // the title's
    {
        fs::copy(from / "Atlas" / atlas, app / "Atlas" / atlas, all);
        fs::copy(from / "Atlas" / (std::string(atlas) + ".tsv"), app / "Atlas");
    }
    for (const auto& screen : fs::directory_iterator(from / "Prefabs/2_UI"))
        if (screen.is_regular_file())
            fs::create_directories(app / "Prefabs/2_UI"), fs::copy(screen, app / "Prefabs/2_UI" / screen.path().filename());
    ReplaceFile(app / "GameEnvData.json", R"({"m_assetLoadType":1})");
    fs::copy(from / "bundles", folder / "server/bundles", all);
}

// StartServer sets "api" again in the same file, so a value given here for that field doesn't
// outlast the next start.
void PlayTest::Configure(const std::string& field, const std::string& value)
{
    Json configuration = ReadJson(ReadWholeFile(folder / ConfigurationFile).value_or(""));
    configuration[field] = value;
    ReplaceFile(folder / ConfigurationFile, configuration.dump());
}

void PlayTest::Play(const std::function<void(Player&)>& play)
{
    // Output still in the buffers would be copied by fork and written by both processes.
    std::fflush(nullptr);
    const int process = fork();
    if (process == 0)
    {
        SetLogQuiet(!std::getenv("PLAY_LOG")); // with it, the game says what it does
        {
            // Lives in a block of its own because _exit runs no destructors: the engine and the
            // server have to be closed before it.
            Player player(folder);
            play(player);
        }
        std::fflush(nullptr);
        // Ends the child without returning into the test runner. Failures recorded before the fork
        // are copied too, so after one failed start the later ones of that test report failure as
        // well.
        _exit(HasFailure());
    }
    int status = 0;
    waitpid(process, &status, 0);
    // The raw status is also non-zero when a signal ended the process, so a crash fails the test
    // like a failed check.
    EXPECT_EQ(status, 0) << "this start of the game did not go as it should";
}
