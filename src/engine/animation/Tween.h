// Changes that take a while: moves, fades, scales, delays. A tween ends silently with its object and goes on while the
// object is inactive. Without a named ease it starts fast and ends slowly. Its time begins with the next frame.
//
//     Tween::Scale(Owner(), {1, 1}).Lasting(0.15f).Then([this] { ShowEnd(); });
#pragma once

#include "engine/animation/Easing.h"
#include "engine/objects/Ref.h"

#include <functional>

class SceneObject;

class Tween
{
public:
    Tween() = default; // none

    // From the value at the moment of starting. An owner may be null: then only Stop ends it early.
    static Tween Value(SceneObject* owner, float from, float to, std::function<void(float)> set);
    static Tween Move(SceneObject* object, Vector3 to); // relative to the parent
    static Tween MoveWorld(SceneObject* object, Vector3 to);
    static Tween AnchoredX(SceneObject* object, float to);
    static Tween AnchoredY(SceneObject* object, float to);
    static Tween Scale(SceneObject* object, Vector3 to);
    static Tween Rotate(SceneObject* object, float toDegrees);
    static Tween Fade(SceneObject* object, float toAlpha); // with everything below
    static Tween Colour(SceneObject* object, Color to);    // of the object's own graphic
    static Tween Delay(SceneObject* owner, float seconds);

    // Settings of a tween that has not moved yet.
    Tween& Lasting(float seconds);
    Tween& Eased(Ease ease);
    Tween& After(float seconds);         // starts so much later
    Tween& BackAndForth(int times = -1); // there and back again; -1: for ever
    Tween& InRealTime();                 // also while the game stands still
    Tween& Then(std::function<void()> done);
    Tween& Following(const Tween& earlier); // starts when that one has ended, and is dropped when that one is

    bool IsRunning() const;
    void Stop(); // without its completion
    static void StopAll(const SceneObject* object);
    static void Pause(const SceneObject* object, bool isPaused); // all of the object's
    static void StopEverything();

    static void MoveAll(float gameSeconds, float realSeconds); // by the frame

private:
    explicit Tween(uint64_t number) : number_(number) {}
    uint64_t number_ = 0;
};
