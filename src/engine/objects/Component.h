// What makes a scene object do something. A class derives from Component, lists the fields and operations that templates
// may use, and is registered once in its source file:
//
//     class PopupReturn : public PopupBehaviour
//     {
//     public:
//         Ref<Button> mBtn_Return;
//         void OnClickApply(bool isDouble);
//         FIELDS_OF(PopupBehaviour, mBtn_Return)
//         CALLS_OF(PopupBehaviour, OnClickApply)
//     };
//     COMPONENTS(PopupReturn)
#pragma once

#include "engine/objects/Ref.h"
#include "engine/objects/Routine.h"

#include <memory>
#include <string>
#include <string_view>
#include <tuple>
#include <typeinfo>
#include <utility>
#include <vector>

class SceneObject;
struct ComponentClass;

class Component : public Object
{
public:
    // The engine calls these; each may destroy or deactivate anything, its own object included.
    // An operation of a component may be called before OnCreated has run.
    virtual void OnCreated() {} // once, when first active in the hierarchy
    virtual void OnEnabled() {}
    virtual void OnFirstFrame() {} // once, before the first step or frame
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    virtual void OnAnimate() {} // in each frame, after routines and tweens: animations move their nodes here
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {} // only when OnCreated has run; the tree can still be read
    virtual void OnPaused(bool isPaused) { (void)isPaused; }
    virtual bool OnQuitAsked() { return true; } // false puts quitting off: call Engine::Quit again when ready
    virtual void OnQuit() {}                    // the program ends now

    // For the engine's own components: put on an object or taken off it, also while that is inactive.
    virtual void OnAdded() {}
    virtual void OnRemoved() {}
    // Around the filling of its fields from a template, or from the original of a copy.
    virtual void OnFilling() {}
    virtual void OnFilled() {}

    SceneObject* Owner() const { return owner_; } // the object it sits on
    const ComponentClass& Class() const { return *class_; }

    void SetEnabled(bool isEnabled);
    bool IsEnabled() const { return isEnabled_; }          // its own flag
    bool IsActiveAndEnabled() const { return isRunning_; } // enabled, and active with all parents
    void Destroy();                                        // the component alone

    // A routine runs at once up to its first wait, and ends for good when the object is deactivated or destroyed.
    RoutineHandle Start(Routine routine);
    void StopRoutines();

    // A delayed call goes on while the object is inactive and is dropped when it is destroyed. Seconds of game time.
    // It takes the place of a call of the same name that is still waiting.
    void CallLater(std::string_view name, float seconds, std::function<void()> call);
    bool IsCallWaiting(std::string_view name) const;
    void CancelCall(std::string_view name);
    void CancelCalls();
    static void RunDueCalls(); // called by each frame

    FIELDS()
    template<class List_> void ListCalls(List_&) {}

private:
    friend class SceneObject;
    friend class Life;
    SceneObject* owner_ = nullptr;
    const ComponentClass* class_ = nullptr;
    uint64_t order_ = 0; // in which the components were created
    bool isEnabled_ = true, isRunning_ = false, wasCreated_ = false, wasStarted_ = false, isDying_ = false;
    bool isListed_ = false; // in Life's lists of those that are called in each frame
    bool hasRoutines_ = false;
};

// ---- classes by name ---------------------------------------------------------------------------------------------------

using CallArgs = std::vector<std::string>;

struct ComponentCall // an operation that a template may name
{
    std::string_view name;
    void (*run)(Component& component, const CallArgs& args);
};

bool ReadArg(const std::string& text, bool& value);
bool ReadArg(const std::string& text, int32_t& value);
bool ReadArg(const std::string& text, float& value);
bool ReadArg(const std::string& text, std::string& value);

class CallList
{
public:
    template<auto Operation> void Add(std::string_view name) { all.push_back({name, &Run<Operation>}); }
    const ComponentCall* Find(std::string_view name) const;
    std::vector<ComponentCall> all;

private:
    template<auto Operation> static void Run(Component& component, const CallArgs& args) { RunWith(component, args, Operation); }
    template<class C, class... A> static void RunWith(Component& component, const CallArgs& args, void (C::*operation)(A...))
    {
        std::tuple<std::decay_t<A>...> values;
        size_t next = 0; // missing arguments keep their defaults
        std::apply([&](auto&... value) { ((next < args.size() && ReadArg(args[next], value), next++), ...); }, values);
        std::apply([&](auto&... value) { (static_cast<C&>(component).*operation)(value...); }, values);
    }
};

struct ComponentClass
{
    std::string_view name;
    const std::type_info* type;
    Component* (*make)();
    const FieldList& (*fields)();
    const CallList& (*calls)();
    bool hasFixedStep, hasFrame, hasAnimate, hasLateFrame;

    static const ComponentClass* Find(std::string_view name); // null when nobody registered it
    static bool HasCall(std::string_view operation);          // whether any class has it
};

template<class T> const CallList& CallsOf()
{
    static const CallList list = [] {
        CallList made;
        std::make_unique<T>()->ListCalls(made);
        return made;
    }();
    return list;
}

template<class T> const ComponentClass& ClassOf(std::string_view name = {})
{
    static ComponentClass made{name, &typeid(T), []() -> Component* { return new T; }, &FieldsOf<T>, &CallsOf<T>,
        !std::is_same_v<decltype(&T::OnFixedStep), void (Component::*)()>,
        !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>,
        !std::is_same_v<decltype(&T::OnAnimate), void (Component::*)()>,
        !std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>};
    if (!name.empty()) made.name = name;
    return made;
}

void RegisterComponent(const ComponentClass& made);

#define CALLS(...) CALLS_OF(Component, __VA_ARGS__)
#define CALLS_OF(Base, ...)                                                                                                      \
    template<class List_> void ListCalls(List_& list_)                                                                           \
    {                                                                                                                            \
        using Self_ = std::remove_pointer_t<decltype(this)>;                                                                     \
        EACH(CALL_, __VA_ARGS__)                                                                                                 \
        Base::ListCalls(list_);                                                                                                  \
    }
#define CALL_(name) list_.template Add<&Self_::name>(#name);

#define COMPONENTS(...) EACH(COMPONENT_, __VA_ARGS__)
#define COMPONENT_(T) [[maybe_unused]] static const bool isRegistered##T = (RegisterComponent(ClassOf<T>(#T)), true);
