// What the lanes of catacomb and raid have beyond any lane: a speed of their own, and a deck that stands on the field while it
// is edited. Such a lane is a child of the main one, and active only while its mode is open.
#pragma once

#include "battle/lane/Lane.h"
#include "engine/objects/Component.h"

class ModeLane : public Component, public Lane
{
public:
    float mTimeScale = 1;

    void SetDeckSetting();         // the deck's heroes stand at their places, and nothing is stepped
    virtual void ResetStart() = 0; // a fight begins
    void Close();

    void SetSpeed(float speed);
    float TimeScale() const override { return mTimeScale; }
    float DivideTimeScale() const override { return mTimeScale != 0 ? mTimeScale : FightSpeed(); }

    void OnFrame() override { UpdateField(); }
    void OnFixedStep() override;

protected:
    ModeLane(eManagerType type, std::string root) : Lane(*this, type, std::move(root)) {}

    virtual float FightSpeed() const = 0; // by the mode's rules
    virtual void MakeWave() = 0;          // the mode's row of enemies
};
