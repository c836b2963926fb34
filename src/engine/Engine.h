// The engine as a whole: the frame, its clocks, the scene that is loaded. Everything runs on the main thread.
#pragma once

#include "engine/objects/SceneObject.h"

#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace Engine
{
constexpr float FixedStepSeconds = 0.02f;

struct Settings
{
    std::string title{};
    int width = 540, height = 960; // of the window, in pixels
    bool isOffscreen = false;      // draws without a display
    bool isDrawing = true;         // false: no window and no pictures at all, for what only counts
    bool isSilent = false;         // no sound device
    std::string contentFolder{};   // what the packer made
    std::string dataFolder{};      // preferences and files of the user
};

void Open(const Settings& settings);
void Close();
void Run(); // frames until the program quits
void Step(
    int frames = 1, float seconds = 1 / 60.0f); // frames by hand; every clock moves by them, nothing waits for the wall clock
void SetWaitingForAnswers(bool isWaiting);      // whether Step first waits for web answers that are under way (it does)
void Quit();                                    // unless somebody puts it off (OnQuitAsked)
[[noreturn]] void LeaveAtOnce();                // all is saved as for a pause, and the process ends within this call
bool IsQuitting();
void Pause(bool isPaused); // calls every OnPaused: the program went to the background, or came back
bool IsPaused();           // the program is in the background

// A call made at the start of a later frame, on the main thread; the one operation that may be called from any thread.
void CallOnMainThread(std::function<void()> call);

// An exception that leaves `call` is logged with the object's name and ends that call only. Null: the log names no object.
void Guard(const SceneObject* object, const std::function<void()>& call);
void LogFailure(const SceneObject* object, std::exception_ptr error);

SceneObject* Find(std::string_view path);                      // active objects only; "a/b" is a path from the top of the scene
template<class T> T* FindComponent(bool withInactive = false); // the first in the scene and among the objects kept across scenes
std::span<SceneObject* const> TopObjects();
}

namespace Time
{
float Delta();               // game seconds of this frame; inside a fixed step the fixed step's
float RealDelta();           // real seconds of this frame; goes on while the game stands still
double Now();                // game seconds since start
double RealNow();            // real seconds since start; goes on while the game stands still
bool HasCome(double moment); // Now has reached it; forgives the rounding of frame lengths
bool HasReallyCome(double moment);
float Scale();
void SetScale(float scale); // 0: the game stands still
uint64_t Frame();           // the number of this frame, or of the last one between frames
}

template<class T> T* Engine::FindComponent(bool withInactive)
{
    for (SceneObject* top : TopObjects())
        if (T* found = top->GetBelow<T>(withInactive)) return found;
    return nullptr;
}
