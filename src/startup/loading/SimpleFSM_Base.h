// A small state machine over an enumeration. Whoever owns it steps it, and does all its work in one function that is told which
// state begins, goes on or ends. The call that begins a state also counts as its first step.
#pragma once

#include "engine/Engine.h"

#include <functional>
#include <optional>

template<class State> class SimpleFSM_Base
{
public:
    using Func_Process_FSM = std::function<void(State stateCur, bool bIsBegin, bool bIsUpdate, bool bIsEnd)>;

    void SetFuncProcess_FSM(Func_Process_FSM funcProcess_FSM) { mFuncProcessFSM = std::move(funcProcess_FSM); }

    void SetState(State stateNew) // nothing when it is in that state
    {
        if (stateNew != mStateCur) MustSetState(stateNew);
    }
    void MustSetState(State stateNew)
    {
        Tell(false, false, true);
        mStateCur = stateNew;
        mStateTime = 0;
        Tell(true, true, false);
    }
    // After `tmNext` seconds of the present state, or of the one that has replaced it by then.
    void ReserveNextState(State stateNext, float tmNext) { mNext = {stateNext, tmNext}; }

    void Update_FSM()
    {
        if (!mFuncProcessFSM) return;
        mStateTime += Time::Delta();
        Tell(false, true, false);
        if (!mNext || mStateTime < mNext->time) return;
        const State next = mNext->state;
        mNext.reset();
        SetState(next);
    }

    State _stateCur() const { return mStateCur; }
    float _stateTime() const { return mStateTime; } // seconds in it

private:
    void Tell(bool begins, bool goesOn, bool ends)
    {
        if (mFuncProcessFSM) mFuncProcessFSM(mStateCur, begins, goesOn, ends);
    }

    struct Reserved
    {
        State state;
        float time;
    };

    Func_Process_FSM mFuncProcessFSM;
    State mStateCur{};
    float mStateTime = 0;
    std::optional<Reserved> mNext;
};
