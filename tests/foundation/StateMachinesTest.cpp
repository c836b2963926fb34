/*
 * Checks three state machines, which find their next state by class, by name or in a table of
 * transitions. They differ in how they meet a change that they can't make: the first returns
 * false, while the other two throw.
 */
#include "foundation/states/StateMachine.h"
#include "foundation/states/StateManager.h"

#include <gtest/gtest.h>

TEST(StateMachines, ByClassChangeOnlyToAnotherStateThatTheyHave)
{
    StateMachine machine;
    machine.mDicStates = {{typeid(StateMove), std::make_shared<StateMove>()}, {typeid(StateDie), std::make_shared<StateDie>()}};
    machine.Update(1);
    EXPECT_TRUE(machine.ChangeState(typeid(StateMove)));
    EXPECT_TRUE(machine.ChangeState(typeid(StateDie)));
    EXPECT_FALSE(machine.ChangeState(typeid(StateDie)));
    EXPECT_FALSE(machine.ChangeState(typeid(StateAttack)));
    // The two refused changes must not touch the previous state, or StateDie would stand here.
    EXPECT_EQ(machine.mPreviousState, machine.mDicStates[typeid(StateMove)]);
}

TEST(StateMachines, ByNameLeaveTheOldStateBeforeTheyEnterTheNew)
{
    struct Room : StateManager::EmptyState
    {
        void Enter(const Args& args) override { told += std::any_cast<char>(args.at(0)); }
        void Update(float) override { told += '.'; }
        void Exit() override { told += '>'; }
        std::string told;
    };
    const auto room = std::make_shared<Room>();
    StateManager::StateMachine machine;
    machine.Add("room", room);
    machine.Change("room", {'a'});
    machine.Update(1);
    machine.Change("room", {'b'});
    // The last '>' in the expected text comes from this call: the old state has already been left
    // when the unknown name throws.
    EXPECT_THROW(machine.Change("cellar"), std::out_of_range);
    EXPECT_EQ(room->told, "a.>b>");
}

TEST(StateMachines, ByTableGoOnByThemselvesWhereATransitionSaysSo)
{
    using StateManager::Transition;
    struct Door : StateManager::StatesManager
    {
        const StateManager::State* BuildTransitionsTable() override
        {
            const auto fallsShut = std::make_shared<Transition>(Transition{&open, {2}, &locked});
            // The listener hears of "open" before this action creaks. Then the flag and the
            // transition given last carry the door on to "locked" without a second command.
            m_transitions.Add({&shut, {1}, &open, [this](auto...) { told += "creak "; }, true, fallsShut});
            m_transitions.Add(*fallsShut);
            EXPECT_THROW(m_transitions.Add(*fallsShut), std::invalid_argument);
            return &shut;
        }
        StateManager::State shut{"shut"}, open{"open"}, locked{"locked"};
        std::string told;
    } door;
    door.StateChanged[0] = [&](auto...) { door.told += door.ActiveState()->ToString() + " "; };
    EXPECT_FALSE(door.CheckState(nullptr, {2}));
    door.ChangeState(nullptr, {1});
    EXPECT_EQ(door.told, "open creak locked ");
    EXPECT_THROW(door.ChangeState(nullptr, {1}), std::out_of_range);
}
