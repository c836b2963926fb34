/*
 * Compares what should run with what does, and calls the hooks for each difference. Update marks
 * whole subtrees first and then brings their components up to date; those that begin to run go
 * through CallFirstFrames before Call reaches them. Destroying takes three steps in this order:
 * CallDestroyed runs the last hooks, Bury makes references read none, and FreeBuried releases the
 * memory. Hooks can come back into this code, so a state flag is set before the hook that belongs
 * to it runs.
 */
#include "engine/objects/Life.h"

#include "engine/Borrowed.h"
#include "engine/Engine.h"

#include <algorithm>

namespace
{
// The components that have a hook of each frame, in the order of their creation. Those that stopped running stay listed
// until the lists are brought up to date, which is also when newcomers join.
struct Hook
{
    bool ComponentClass::*isThere;
    void (Component::*call)();
    std::vector<Component*> components{};
};
Hook hooks[] = {{&ComponentClass::hasFixedStep, &Component::OnFixedStep}, {&ComponentClass::hasFrame, &Component::OnFrame},
    {&ComponentClass::hasAnimate, &Component::OnAnimate},
    {&ComponentClass::hasLateFrame, &Component::OnLateFrame}}; // in the order of Life::Pass
std::vector<Component*> newcomers;
bool haveSomeLeft = false;

std::vector<Component*> waitingForFirstFrame;
std::vector<Object*> buried;
}

bool Life::ShouldLive(const SceneObject& object)
{
    if (&object == SceneObject::Top()) return true;
    return object.isActive_ && !object.isDying_ && object.parent_ && object.parent_->isLive_;
}

void Life::Mark(SceneObject& object, std::vector<SceneObject*>& changed)
{
    // An object whose state is right already ends the walk, as what is below depends on it: when a
    // parent is switched on but its child is off by its own flag, the child's subtree isn't
    // visited. The flag flips before the children are asked, because ShouldLive reads the
    // parent's.
    if (ShouldLive(object) == object.isLive_) return;
    object.isLive_ = !object.isLive_;
    changed.push_back(&object);
    for (SceneObject* child : object.children_) Mark(*child, changed);
}

void Life::Update(std::span<SceneObject* const> objects)
{
    Borrowed<SceneObject*> changed;
    for (SceneObject* object : objects) Mark(*object, changed);
    // Hooks may change everything again: each step asks anew, and a copy of the components is walked.
    for (SceneObject* object : changed)
        for (Component* component : Borrowed(object->components_))
        {
            Update(*component);
            // Only an inactive object ends routines here; a component that is merely disabled
            // keeps them.
            if (!object->isLive_) component->StopRoutines();
        }
}

void Life::Update(SceneObject& object)
{
    SceneObject* const one = &object;
    Update({&one, 1});
}

void Life::Update(Component& component)
{
    if (!component.owner_) return;
    // This doesn't ask for isEnabled_: a disabled component on an active object is created too,
    // without OnEnabled.
    if (component.owner_->isLive_ && !component.wasCreated_ && !component.isDying_)
    {
        component.wasCreated_ = true;
        Engine::Guard(component.owner_, [&] { component.OnCreated(); });
    }
    // Worked out after OnCreated, which may have disabled or destroyed the component.
    const bool isRunning = component.owner_->isLive_ && component.isEnabled_ && !component.isDying_;
    if (isRunning == component.isRunning_) return;
    component.isRunning_ = isRunning;
    if (isRunning)
    {
        Enter(component);
        Engine::Guard(component.owner_, [&] { component.OnEnabled(); });
    }
    else
    {
        haveSomeLeft = true;
        Engine::Guard(component.owner_, [&] { component.OnDisabled(); });
    }
}

void Life::Enter(Component& component)
{
    // Switched off and on before its first frame, a component stands here twice; wasStarted_ makes
    // CallFirstFrames skip the second.
    if (!component.wasStarted_) waitingForFirstFrame.push_back(&component);
    const ComponentClass& made = *component.class_;
    // One that stopped and runs again before UpdateLists came by is still listed and keeps its
    // place, so it isn't called twice in a pass.
    if (component.isListed_ || !(made.hasFixedStep || made.hasFrame || made.hasAnimate || made.hasLateFrame)) return;
    component.isListed_ = true;
    newcomers.push_back(&component);
}

// ---- the end -----------------------------------------------------------------------------------------------------------

void Life::CallDestroyed(Component& component)
{
    if (component.isDying_) return;
    component.isDying_ = true;
    // With isDying_ set, this can only switch the component off, so OnDisabled comes before
    // OnDestroyed.
    Update(component);
    component.StopRoutines();
    if (component.wasCreated_) Engine::Guard(component.owner_, [&] { component.OnDestroyed(); });
}

void Life::CallDestroyed(SceneObject& object)
{
    for (Component* component : std::vector(object.components_)) CallDestroyed(*component);
    for (SceneObject* child : std::vector(object.children_))
    {
        if (child->parent_ != &object) continue; // a hook took it away or destroyed it
        child->isDying_ = true;
        CallDestroyed(*child);
    }
}

void Life::Bury(Component& component)
{
    // Forget succeeds once per object, which keeps OnRemoved from running twice and the object
    // from being deleted twice.
    if (Forget(component)) component.OnRemoved();
}

void Life::Bury(SceneObject& object)
{
    if (!Forget(object)) return; // a last hook has destroyed its parent, and it with that
    object.isDying_ = true;      // a hook may have put it here after its parent's last call
    for (Component* component : object.components_)
    {
        component->isDying_ = true;
        Bury(*component);
    }
    for (SceneObject* child : object.children_) Bury(*child);
}

bool Life::Forget(Object& object)
{
    const bool isFirstTime = object.Forget();
    if (isFirstTime) buried.push_back(&object);
    return isFirstTime;
}

void Life::FreeBuried()
{
    if (buried.empty()) return;
    // The lists hold plain pointers, so stopped and dying components are taken out before anything
    // is deleted.
    UpdateLists();
    std::erase_if(waitingForFirstFrame, [](Component* component) { return component->isDying_; });
    for (Object* object : std::exchange(buried, {})) delete object;
}

// ---- calls of each frame -----------------------------------------------------------------------------------------------

void Life::CallFirstFrames()
{
    // OnFirstFrame may activate further components; they get theirs in the next round of the same
    // call.
    while (!waitingForFirstFrame.empty())
    {
        std::vector<Component*> due = std::exchange(waitingForFirstFrame, {});
        std::ranges::stable_sort(due, {}, &Component::order_);
        for (Component* component : due)
        {
            if (!component->isRunning_ || component->wasStarted_) continue;
            component->wasStarted_ = true;
            Engine::Guard(component->owner_, [&] { component->OnFirstFrame(); });
        }
    }
}

void Life::UpdateLists()
{
    const auto hasLeft = [](Component* component) {
        if (!component->isRunning_) component->isListed_ = false;
        return !component->isRunning_;
    };
    if (std::exchange(haveSomeLeft, false))
    {
        for (Hook& hook : hooks) std::erase_if(hook.components, hasLeft);
        std::erase_if(newcomers, hasLeft);
    }
    if (newcomers.empty()) return;
    std::ranges::sort(newcomers, {}, &Component::order_);
    for (Hook& hook : hooks)
    {
        auto& list = hook.components;
        // Each goes behind those created before it: 7 joins 2, 5, 9 between 5 and 9.
        for (Component* component : newcomers)
            if (component->class_->*hook.isThere)
                list.insert(std::ranges::upper_bound(list, component->order_, {}, &Component::order_), component);
    }
    newcomers.clear();
}

void Life::Call(Pass pass)
{
    UpdateLists();
    const Hook& hook = hooks[int(pass)];
    for (Component* component : hook.components) // the list doesn't change during this
    {
        // One that a hook has just stopped is passed over, and one that began to run after
        // CallFirstFrames waits until that has been called again.
        if (!component->isRunning_ || !component->wasStarted_) continue;
        try // does what Engine::Guard does, which would take longer than many a hook
        {
            (component->*hook.call)();
        }
        catch (...)
        {
            Engine::LogFailure(component->owner_, std::current_exception());
        }
    }
}
