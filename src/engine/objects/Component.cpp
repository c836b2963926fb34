/*
 * Switches and ends components, keeps their delayed calls, and finds their classes by name. The
 * delayed calls of all components lie in one list, which RunDueCalls works through once a frame;
 * each refers to its owner by a Ref, so that calls whose owner is gone are dropped. Classes come
 * into a map through RegisterComponent. The ReadArg functions turn text into values and tell
 * whether it could be read.
 */
#include "engine/objects/Component.h"

#include "engine/Engine.h"
#include "engine/objects/Life.h"

#include "base/Text.h"

#include <algorithm>
#include <map>

void Component::SetEnabled(bool isEnabled)
{
    isEnabled_ = isEnabled;
    Life::Update(*this);
}

void Component::Destroy()
{
    if (isDying_) return;
    Life::CallDestroyed(*this);
    std::erase(owner_->components_, this);
    // Only buried here, as the component's own code may still be running; Life::FreeBuried comes
    // later in the frame.
    Life::Bury(*this);
}

// ---- delayed calls -----------------------------------------------------------------------------------------------------

namespace
{
struct DelayedCall
{
    Ref<Component> owner;
    std::string name;
    double due;
    uint64_t frame; // in which it was asked for; it can run from the next one on
    std::function<void()> run;
};
std::vector<DelayedCall> delayedCalls;

// The name is only viewed, so the test must not outlive the string behind it.
auto IsOf(const Component* owner, std::string_view name)
{
    return [owner, name](const DelayedCall& call) { return call.owner.Get() == owner && call.name == name; };
}
}

void Component::CallLater(std::string_view name, float seconds, std::function<void()> call)
{
    // An owner has one waiting call of a name, and asking again starts its time anew: asked at 0
    // for 2 s and again at 1, it runs at 3.
    CancelCall(name);
    delayedCalls.push_back({this, std::string(name), Time::Now() + seconds, Time::Frame(), std::move(call)});
}

bool Component::IsCallWaiting(std::string_view name) const { return std::ranges::any_of(delayedCalls, IsOf(this, name)); }

void Component::CancelCall(std::string_view name) { std::erase_if(delayedCalls, IsOf(this, name)); }

void Component::CancelCalls()
{
    std::erase_if(delayedCalls, [this](const DelayedCall& call) { return call.owner.Get() == this; });
}

void Component::RunDueCalls()
{
    std::erase_if(delayedCalls, [](const DelayedCall& call) { return !call.owner; });
    // With game time stopped, even calls without any delay wait.
    if (Time::Scale() == 0) return;
    // One after another, the earliest first: a call may cancel others or ask for new ones.
    for (;;)
    {
        // Searched afresh each time, since the last call may have changed the list. New calls
        // carry the present frame number and are not yet due, so the loop comes to an end. Of two
        // calls due at the same moment, the one asked for first runs first.
        auto next = delayedCalls.end();
        for (auto call = delayedCalls.begin(); call != delayedCalls.end(); ++call)
        {
            const bool isDue = call->frame < Time::Frame() && Time::HasCome(call->due);
            if (isDue && (next == delayedCalls.end() || call->due < next->due)) next = call;
        }
        if (next == delayedCalls.end()) return;
        // Taken out before it runs: the call may change the list, and may ask for itself again
        // under the same name.
        const DelayedCall call = std::move(*next);
        delayedCalls.erase(next);
        // An earlier call in this loop may have ended the owner.
        if (call.owner) Engine::Guard(call.owner->Owner(), call.run);
    }
}

// ---- classes by name ---------------------------------------------------------------------------------------------------

namespace
{
// Made on first use, since classes register themselves before main begins.
std::map<std::string_view, const ComponentClass*>& Classes()
{
    static std::map<std::string_view, const ComponentClass*> classes;
    return classes;
}
}

// The map keeps a pointer and a view of the name, so `made` must live as long as the map is used.
// Of two classes with one name the first stays.
void RegisterComponent(const ComponentClass& made) { Classes().emplace(made.name, &made); }

const ComponentClass* ComponentClass::Find(std::string_view name)
{
    const auto found = Classes().find(name);
    return found == Classes().end() ? nullptr : found->second;
}

bool ComponentClass::HasCall(std::string_view operation)
{
    return std::ranges::any_of(Classes(), [&](const auto& entry) { return entry.second->calls().Find(operation) != nullptr; });
}

const ComponentCall* CallList::Find(std::string_view name) const
{
    const auto found = std::ranges::find(all, name, &ComponentCall::name);
    return found == all.end() ? nullptr : &*found;
}

namespace
{
// When nothing could be read, `value` keeps what it had.
template<class T> bool Take(const std::optional<T>& read, T& value)
{
    if (read) value = *read;
    return read.has_value();
}
}

bool ReadArg(const std::string& text, int32_t& value) { return Take(ReadInt(text), value); }
bool ReadArg(const std::string& text, float& value) { return Take(ReadFloat(text), value); }

bool ReadArg(const std::string& text, bool& value)
{
    // Nothing but these two words is taken; "True" or "1" fails and leaves `value` alone.
    if (text != "true" && text != "false") return false;
    value = text == "true";
    return true;
}

bool ReadArg(const std::string& text, std::string& value)
{
    value = text;
    return true;
}
