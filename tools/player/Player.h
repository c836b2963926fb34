// A person who plays the whole game by touching its screen, for one start of it, with a local server beside the game. Tests get
// one from tests/support/PlayTest.h, the command line from `show`. Sight.h says how nodes are named.
//
// Nothing is drawn but the pictures that are saved, and nothing waits for the wall clock. The first start is always at the same
// time with the same dice, and the server's clock goes with the game's. What a finger can't do is a std::runtime_error that says
// why.
#pragma once

#include "base/DateTime.h"
#include "base/Device.h"
#include "engine/Geometry.h"
#include "tools/player/GivenAccount.h"
#include "tools/player/Sandbox.h"
#include "tools/player/ServerProcess.h"

#include <functional>
#include <string>

class SceneObject;

class Player
{
public:
    struct Setup
    {
        Vector2 size{540, 960}; // of the screen, in pixels
        SystemLanguage language = SystemLanguage::English;
        std::string scene = "Boot"; // the first; "": none
        uint64_t seed = 1;          // of the game's and the server's dice
        int framesPerSecond = 60;   // down to 10, at which the game still makes all its fixed steps
    };
    Player(const Sandbox& sandbox, const Setup& setup);
    ~Player();

    // ---- getting in ----

    void SignIn(const GivenAccount& given); // skips the opening story, and waits until the main scene can be touched
    bool SignIn(); // by touch, as a guest if nobody has signed in before; waits until the main scene is loaded
    bool SignInAs(const std::string& person); // the same, as one of those whom the social sign-in knows
    bool TouchTitle();                        // touches the title once it has come, and waits for what follows
    void CloseWindows();                      // presses the back key until no popup and no page is left
    bool isAgreeing = true;                   // agrees to the terms as soon as they are shown

    // ---- time, in seconds of a clock on the wall ----

    void Wait(double seconds);
    bool WaitFor(const std::function<bool()>& test, double seconds = 20); // false when it has not come true by then
    bool WaitFor(const std::string& node, double seconds = 20);           // until it is shown
    bool Reaches(const std::string& scene);
    std::function<void()> onFrame;       // called after each frame
    std::function<void()> onRequest;     // called before each request; with isRepeatable, all earlier ones have been answered
    bool IsAsked(int text);              // whether a label comes with this text of the game
    void MoveClock(double seconds);      // of game and server, at once and without frames; before a sign-in it is time away
    void MisadjustClock(double seconds); // of the phone alone, until the game ends
    void Minimise(double seconds);       // sends the game to the background for so long

    // ---- looking ----

    bool Sees(const std::string& node) const;
    bool CanTouch(const std::string& node) const;             // right now
    bool IsUsable(const std::string& control) const;          // it is not switched off
    int Count(const std::string& node) const;                 // how many are shown
    SceneObject& Find(const std::string& node) const;         // the first that is shown
    std::string TextOf(const std::string& node) const;        // of all labels on it, with "|" between them
    std::string Describe(const std::string& node = "") const; // all that is shown on it, or at all
    void Save(const std::string& file) const;                 // a picture of the screen, as PNG

    // ---- the finger ----

    // These wait a few seconds until a node is within reach and at rest; of several they take the first such.
    void Touch(const std::string& node);
    bool TapIfThere(const std::string& node);    // at once, also while it moves
    void TouchInMenu(const std::string& button); // a button of the side menu, which is pulled out first if it is folded
    void TouchTwice(const std::string& node);    // quickly, at the same place
    void Hold(const std::string& node, double seconds);
    void Drag(const std::string& from, const std::string& to);
    void Drag(const std::string& from, Vector2 by); // in units of the canvas; upwards is more
    void ScrollTo(const std::string& node);         // drags the list in which it is until it can be touched
    Vector2 PlaceOf(const std::string& node);       // the pixel at which Touch would touch it

    // At pixels, whatever is there.
    void Tap(Vector2 pixel);
    void TouchScreen(); // in its middle
    void Press(Vector2 pixel);
    void MoveTo(Vector2 pixel); // in a fifth of a second
    void Release();

    // ---- keys ----

    void Back() { PressKey("Escape"); }
    void PressKey(const std::string& key);
    void Type(const std::string& text); // into the field that was touched; PressKey("Return") ends it

    // ---- behind the scenes ----

    void Order(std::string json); // through server/TestDoor.h, in single or double quotes
    Json Account() const;         // as the server has saved it
    bool isRepeatable = false;    // a request, order or abort waits until the request before it is answered
    void StopServer() { server_.Stop(); }
    void StartServer();
    [[noreturn]] void Kill(); // ends this process, and the game hears nothing of it

private:
    void Step();
    int FramesIn(double seconds) const { return int(seconds * framesPerSecond_ + 0.5); }
    DateTime TrueTime() const { return Clock::UtcNow().AddSeconds(-clockError_); }
    void TellServerTheTime();

    const Sandbox& sandbox_;
    ServerProcess server_;
    int framesPerSecond_;
    int64_t toldSecond_ = 0;
    double clockError_ = 0;
    Vector2 finger_;
};
