// Two more state machines for general use: one whose states have names and are told when they begin and end, and one that
// follows a table of transitions.
#pragma once

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace StateManager
{
// ---- states by name ----

class IState
{
public:
    using Args = std::vector<std::any>;

    virtual ~IState() = default;
    virtual void Enter(const Args& args) = 0;
    virtual void HandleInput() = 0;
    virtual void Update(float dt) = 0;
    virtual void Exit() = 0;
};

class EmptyState : public IState
{
public:
    void Enter(const Args&) override {}
    void HandleInput() override {}
    void Update(float) override {}
    void Exit() override {}
};

class StateMachine
{
public:
    void Add(const std::string& id, std::shared_ptr<IState> state) { _stateDict[id] = std::move(state); }
    void Remove(const std::string& id) { _stateDict.erase(id); }
    void Clear() { _stateDict.clear(); }
    void Change(const std::string& id, const IState::Args& args = {}); // std::out_of_range for an unknown id, after the `Exit`
    std::shared_ptr<IState> Current() const { return _current; }
    void HandleInput() { Current()->HandleInput(); }
    void Update(float dt) { Current()->Update(dt); }

private:
    std::map<std::string, std::shared_ptr<IState>> _stateDict;
    std::shared_ptr<IState> _current = std::make_shared<EmptyState>();
};

// ---- a table of transitions ----

struct StateEventArgs
{
    int32_t m_id = 0;
    int32_t Id() const { return m_id; }
};

using StateAction = std::function<void(const void* sender, StateEventArgs eventArgs)>;

struct State // the object counts, not its name; whoever builds the table keeps it alive
{
    std::string m_sState;
    const std::string& ToString() const { return m_sState; }
    void ChangeState(const void*, StateEventArgs) {}
};

struct Transition
{
    const State* initialState = nullptr;
    StateEventArgs eventArgs;
    const State* finalState = nullptr;
    StateAction action = nullptr;
    bool AutoMode = false; // `AutoTransition` follows at once, from its own initial state
    std::shared_ptr<const Transition> AutoTransition = nullptr;
};

class Transitions
{
public:
    void Add(const Transition& transition); // std::invalid_argument when its state has one for that event
    void Set(const State* state, StateEventArgs eventArgs, const Transition& transition)
    {
        all_[{state, eventArgs.Id()}] = transition;
    }
    void Remove(const State* state, StateEventArgs eventArgs) { all_.erase({state, eventArgs.Id()}); }
    bool Has(const State* state, StateEventArgs eventArgs) const { return all_.contains({state, eventArgs.Id()}); }
    const Transition& Get(const State* state, StateEventArgs eventArgs) const; // std::out_of_range when there is none

private:
    std::map<std::pair<const State*, int32_t>, Transition> all_;
};

class IStateManager
{
public:
    virtual ~IStateManager() = default;
    virtual void ChangeState(const void* sender, StateEventArgs eventArgs) = 0;
    virtual bool CheckState(const void* sender, StateEventArgs eventArgs) = 0; // the event leads somewhere from here
};

class StatesManager : public IStateManager
{
public:
    std::map<int, StateAction> StateChanged; // its subscribers, each under a number that it has chosen

    const State* ActiveState();
    void ChangeState(const void* sender, StateEventArgs eventArgs) override; // std::out_of_range when the event leads nowhere
    bool CheckState(const void*, StateEventArgs eventArgs) override { return m_transitions.Has(ActiveState(), eventArgs); }
    void Dispose() {}

protected:
    // Fills the table and answers the first state. Called at the first use, since a constructor would not reach it.
    virtual const State* BuildTransitionsTable() = 0;

    Transitions m_transitions;

private:
    const State* m_activeState = nullptr;
    bool isBuilt_ = false;
};
}
