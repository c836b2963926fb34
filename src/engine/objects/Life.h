// When components are called: brings their hooks in line with what is active, calls those of each frame, and frees what was
// destroyed. Only the engine's own sources use this.
#pragma once

#include <span>
#include <vector>

class Component;
class Object;
class SceneObject;

class Life
{
public:
    enum class Pass
    {
        FixedStep,
        Frame,
        Animate,
        LateFrame
    };

    // Called after anything that decides whether objects or a component are active. All below them is active before the
    // first hook runs, so that hooks find each other's objects.
    static void Update(std::span<SceneObject* const> objects);
    static void Update(SceneObject& object);
    static void Update(Component& component);

    // The last hooks of an object and all below it, while the tree can still be read; then the end of them.
    static void CallDestroyed(SceneObject& object);
    static void Bury(SceneObject& object);
    static void CallDestroyed(Component& component);
    static void Bury(Component& component);

    static void CallFirstFrames();
    static void Call(Pass pass);
    static void FreeBuried(); // never while a hook runs

private:
    static bool ShouldLive(const SceneObject& object);
    static void Mark(SceneObject& object, std::vector<SceneObject*>& changed);
    static void Enter(Component& component);
    static void UpdateLists();
    static bool Forget(Object& object);
};
