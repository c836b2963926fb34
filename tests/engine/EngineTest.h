// What the engine's tests share: an engine that only counts, and a component that tells which of its hooks were called.
#pragma once

#include "tests/support/OpenEngine.h"

// Writes its tag and one letter a hook into `calls`: created, enabled, first frame (S), fixed step (x), frame, late frame,
// disabled, destroyed (X).
class Witness : public Component
{
public:
    inline static std::string calls;
    static std::string Take() { return std::exchange(calls, {}); }

    std::string tag;
    Ref<SceneObject> other;
    std::vector<Ref<Witness>> friends;
    std::function<void(char)> then; // called after the letter was written
    FIELDS(tag, other, friends)

    void OnCreated() override { Say('C'); }
    void OnEnabled() override { Say('E'); }
    void OnFirstFrame() override { Say('S'); }
    void OnFrame() override { Say('f'); }
    void OnDisabled() override { Say('D'); }
    void OnDestroyed() override { Say('X'); }

    // On an object of its own, or below `parent`, with its tag set before the first hook.
    static Witness* New(const std::string& tag, SceneObject* parent = nullptr);

private:
    void Say(char letter)
    {
        calls += tag + letter + ' ';
        if (then) then(letter);
    }
};

class EngineTest : public OpenEngine
{
protected:
    EngineTest() { Witness::Take(); }
};
