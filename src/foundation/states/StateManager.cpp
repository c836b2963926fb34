/*
 * Runs two separate machines: one calls `Exit` and `Enter` on named states, the other follows a
 * table keyed by state object and event id.
 */
#include "foundation/states/StateManager.h"

#include "base/Text.h"

#include <stdexcept>
#include <utility>

namespace StateManager
{
void StateMachine::Change(const std::string& id, const IState::Args& args)
{
    Current()->Exit();
    const std::shared_ptr<IState> next = _stateDict.at(id);
    // `Current()` still gives the old state during `Enter`, and keeps it if `Enter` throws.
    next->Enter(args);
    _current = next;
}

void Transitions::Add(const Transition& transition)
{
    const State* from = transition.initialState;
    if (Has(from, transition.eventArgs))
        throw std::invalid_argument(Format("A transition with the key (Initials state {0}, Event {1}) already exists.",
            from ? from->ToString() : std::string(), transition.eventArgs.Id()));
    Set(from, transition.eventArgs, transition);
}

const Transition& Transitions::Get(const State* state, StateEventArgs eventArgs) const
{
    if (!Has(state, eventArgs)) throw std::out_of_range("The given transition was not found.");
    return all_.at({state, eventArgs.Id()});
}

const State* StatesManager::ActiveState()
{
    // The flag is set before the table is built, so a call from within the building gets null
    // instead of starting it again.
    if (!std::exchange(isBuilt_, true)) m_activeState = BuildTransitionsTable();
    return m_activeState;
}

void StatesManager::ChangeState(const void* sender, StateEventArgs eventArgs)
{
    const Transition transition = m_transitions.Get(ActiveState(), eventArgs); // a copy, since a subscriber may change the table
    m_activeState = transition.finalState;
    // Subscribers and the action already see the new state. The map is copied so that a subscriber
    // may remove itself.
    for (const auto& [number, tell] : std::map(StateChanged)) tell(this, eventArgs);
    if (transition.action) transition.action(sender, eventArgs);
    if (!transition.AutoMode || !transition.AutoTransition) return;
    // Subscribers aren't told of this jump, only of the change that follows.
    m_activeState = transition.AutoTransition->initialState;
    ChangeState(sender, transition.AutoTransition->eventArgs);
}
}
