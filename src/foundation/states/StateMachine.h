// A state machine whose states are objects, one of each class, chosen by that class. The units have a machine of their own.
#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>

class State
{
public:
    virtual ~State() = default;
    virtual bool Update(double) { return true; }
};

// clang-format off
class StateIddle : public State {};
class StateStart : public State {};
class StateMove : public State {};
class StateTarget : public State {};
class StateAttack : public State {};
class StateDie : public State {};
// clang-format on

class StateMachine
{
public:
    std::unordered_map<std::type_index, std::shared_ptr<State>> mDicStates;
    std::shared_ptr<State> mCurrentState, mPreviousState;

    bool ChangeState(std::type_index stateType); // false when it is in that state already, or has none of that class
    void Update(double dtime);
};
