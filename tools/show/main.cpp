// Shows a screen or a scene without a display and writes what a person would see as PNG.
#include "base/Device.h"
#include "base/Text.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "engine/Screen.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Canvas.h"
#include "engine/objects/Scenes.h"
#include "engine/templates/Templates.h"
#include "foundation/ConstUtil.h"
#include "state/rules/DataGlobal.h"
#include "tables/TableLoader.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <sstream>

namespace
{
constexpr const char* Help = R"(show COMMAND...   the commands run one after the other:
  size 1080 1920          of the window (540 960); before anything else
  language KR             KR, EN or CH_T; before anything else
  player                  with the player's own files, as ./play has them; before anything else
  template PATH           shows "Prefabs/2_UI/Popup/PopupReturn" or a file "popup.xml" on a canvas of its own
  scene NAME              loads a scene
  camera 0 -3 9.6         moves the world's camera there; the last number is half the height that it sees
  frames 60               lets so many frames pass, each a sixtieth of a second
  tap 540 1700            touches and lets go; canvas units from the upper left corner, of 1080 x 1920
  press X Y, move X Y, release
  key Escape              by SDL's name; also the phone's back key
  type TEXT               as from the keyboard
  save FILE.png
)";

struct Wrong : std::runtime_error
{
    using runtime_error::runtime_error;
};

class Show
{
public:
    Show(std::vector<std::string> words) : words_(std::move(words)) {}
    ~Show() { Engine::Close(); }

    void Run()
    {
        while (at_ < words_.size())
        {
            const std::string command = Next("a command");
            if (command == "size") width_ = Number(), height_ = Number();
            else if (command == "language") SetLanguage(Next("a language"));
            else if (command == "player") dataFolder_ = Settings::UserFolder();
            else if (Open(), command == "template") ShowTemplate(Next("a template"));
            else if (command == "scene")
            {
                if (const std::string name = Next("a scene"); !Scenes::Load(name)) throw Wrong("there is no scene " + name);
                Engine::Step();
            }
            else if (command == "camera") MoveCamera();
            else if (command == "frames") Engine::Step(Number());
            else if (command == "tap") Press(), Engine::Step(2), Release();
            else if (command == "press") Press();
            else if (command == "move") Touch(SDL_MOUSEMOTION);
            else if (command == "release") Release();
            else if (command == "key") Key(Next("a key"));
            else if (command == "type") Type(Next("a text"));
            else if (command == "save")
            {
                if (const std::string file = Next("a file"); Drawing::Save(file)) std::printf("%s\n", file.c_str());
            }
            else throw Wrong("there is no command " + command);
        }
    }

private:
    std::string Next(const char* what)
    {
        if (at_ == words_.size()) throw Wrong(std::string("the commands end where ") + what + " should stand");
        return words_[at_++];
    }
    float Fraction()
    {
        const std::string word = Next("a number");
        const auto number = ReadFloat(word);
        if (!number) throw Wrong(word + " stands where a number should");
        return *number;
    }
    int Number() { return int(Fraction()); }

    void SetLanguage(const std::string& name)
    {
        if (isOpen_) throw Wrong("language comes before what is shown");
        if (name != "KR" && name != "EN" && name != "CH_T") throw Wrong("there is no language " + name);
        Device::Current().language = name == "KR" ? SystemLanguage::Korean
            : name == "EN"                        ? SystemLanguage::English
                                                  : SystemLanguage::ChineseTraditional;
    }

    void Open()
    {
        if (std::exchange(isOpen_, true)) return;
        Device::Current().contentFolder = CONTENT_FOLDER;
        Engine::Open({.title = "Brindlemoor",
            .width = width_,
            .height = height_,
            .isOffscreen = true,
            .isSilent = true,
            .contentFolder = CONTENT_FOLDER,
            .dataFolder = dataFolder_});
        DataGlobal::Language = ConstUtil::GetLanguage();
        JSONLoader::ReadTextsFrom(CONTENT_FOLDER);
    }

    void ShowTemplate(const std::string& path)
    {
        SceneObject* canvas = MakeCanvas();
        SceneObject* shown = nullptr;
        if (std::ifstream file(path); path.ends_with(".xml") && file)
        {
            std::ostringstream text;
            text << file.rdbuf();
            shown = Templates::Build(text.str(), path, nullptr);
        }
        else shown = Templates::Load(path, nullptr);
        if (!shown) throw Wrong("there is no template " + path);
        if (shown->IsRect()) shown->SetParent(canvas); // else it belongs into the world
        shown->SetActive(true);
        Engine::Step(2);
    }

    static SceneObject* MakeCanvas()
    {
        if (!Camera::Main()) (new SceneObject("Camera"))->Add<Camera>()->background = {0.24f, 0.16f, 0.34f, 1};
        return (new SceneObject("Canvas"))->Add<Canvas>()->Owner();
    }

    void MoveCamera()
    {
        const float x = Fraction(), y = Fraction(), size = Fraction();
        if (!Camera::Main()) throw Wrong("there is no camera yet");
        Camera::Main()->Owner()->SetWorldPosition({x, y});
        Camera::Main()->orthographicSize = size;
    }

    void Touch(uint32_t kind)
    {
        const float scale = Screen::CanvasScale();
        const Vector2 corner = (Screen::Size() - Screen::DesignSize * scale) * 0.5f;
        if (kind != SDL_MOUSEBUTTONUP)
            touched_ = {corner.x + float(Number()) * scale, 0}, touched_.y = corner.y + float(Number()) * scale;
        SDL_Event event{};
        event.type = kind;
        if (kind == SDL_MOUSEMOTION) event.motion = {kind, 0, 0, 0, SDL_BUTTON_LMASK, int(touched_.x), int(touched_.y), 0, 0};
        else
            event.button = {
                kind, 0, 0, 0, SDL_BUTTON_LEFT, uint8_t(kind == SDL_MOUSEBUTTONDOWN), 1, 0, int(touched_.x), int(touched_.y)};
        SDL_PushEvent(&event);
        Engine::Step();
    }
    void Press() { Touch(SDL_MOUSEBUTTONDOWN); }
    void Release() { Touch(SDL_MOUSEBUTTONUP); }

    static void Key(const std::string& name)
    {
        const SDL_Keycode key = SDL_GetKeyFromName(name.c_str());
        if (key == SDLK_UNKNOWN) throw Wrong("there is no key " + name);
        for (uint32_t kind : {SDL_KEYDOWN, SDL_KEYUP})
        {
            SDL_Event event{};
            event.key = {kind, 0, 0, uint8_t(kind == SDL_KEYDOWN), 0, 0, 0, {SDL_GetScancodeFromKey(key), key, 0, 0}};
            SDL_PushEvent(&event);
            Engine::Step();
        }
    }

    static void Type(std::string_view text)
    {
        for (size_t at = 0; at < text.size();)
        {
            const size_t begin = at;
            NextCodePoint(text, at);
            SDL_Event event{};
            event.type = SDL_TEXTINPUT;
            text.substr(begin, at - begin).copy(event.text.text, sizeof event.text.text - 1);
            SDL_PushEvent(&event);
        }
        Engine::Step();
    }

    std::vector<std::string> words_;
    size_t at_ = 0;
    std::string dataFolder_;
    int width_ = 540, height_ = 960;
    bool isOpen_ = false;
    Vector2 touched_;
};
}

int main(int count, char** words)
{
    if (count < 2)
    {
        std::fputs(Help, stderr);
        return 2;
    }
    try
    {
        Show({words + 1, words + count}).Run();
    }
    catch (const std::exception& failure)
    {
        std::fprintf(stderr, "show: %s\n", failure.what());
        return 1;
    }
}
