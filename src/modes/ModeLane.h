// What the lanes of catacomb and raid have beyond any lane: a speed of their own, a deck that stands on the field while it is
// edited, and their mode's fight. Such a lane is a child of the main one, and active only while its mode is open.
#pragma once

#include "battle/lane/Lane.h"
#include "engine/objects/Component.h"
#include "modes/ModeFight.h"

class ModeLane : public Component, public Lane
{
public:
    float mTimeScale = 1;
    bool ISACTIVE = false; // a mark for its owner; whether it runs depends on its object

    void SetDeckSetting(); // the deck's heroes stand at their places, and nothing is stepped
    void ResetStart();     // a fight begins
    void Close();

    void SetSpeed(float speed);
    void PauseSpeed() { SetSpeed(0); } // the clock stands too
    void ResumeSpeed() { SetSpeed(fight_.Speed()); }
    float TimeScale() const override { return mTimeScale; }
    float DivideTimeScale() const override { return mTimeScale != 0 ? mTimeScale : fight_.Speed(); }

    void OnFrame() override { UpdateField(); }
    void OnFixedStep() override;

protected:
    ModeLane(eManagerType type, std::string root, ModeFight& fight) : Lane(*this, type, std::move(root)), fight_(fight) {}

    virtual void MakeWave() = 0; // the mode's row of enemies

private:
    bool JudgeSide(int index, bool isAlive) override { return fight_.JudgeSide(index, isAlive); }
    void FixedUpdateZOrna(float deltatime, float nontimescaledeltatime) override;

    ModeFight& fight_;
};
