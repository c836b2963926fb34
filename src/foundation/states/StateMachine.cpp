/*
 * Looks up the wanted state by its class, keeps the one before it, and passes updates on to the
 * current one.
 */
#include "foundation/states/StateMachine.h"

#include "foundation/GLog.h"

#include <utility>

bool StateMachine::ChangeState(std::type_index stateType)
{
    if (const State* current = mCurrentState.get(); current && stateType == typeid(*current)) return false;
    const auto found = mDicStates.find(stateType);
    if (found == mDicStates.end())
    {
        GLog::TestLog("@StateMachine: Can't find State of type: ", stateType.name());
        return false;
    }
    mPreviousState = std::exchange(mCurrentState, found->second);
    return true;
}

void StateMachine::Update(double dtime)
{
    // The local copy keeps the state alive while its own `Update` changes the machine.
    if (const auto current = mCurrentState) current->Update(dtime);
}
