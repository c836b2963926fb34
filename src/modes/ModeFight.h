// One run of the catacomb or the raid: the heroes walk in, the enemy comes, and the fight lasts until the clock is up or all
// heroes have fallen. It is fought on its mode's lane, or on the main one when that is started with the mode's battle type.
#pragma once

class Lane;

class ModeFight
{
public:
    virtual ~ModeFight() = default;

    virtual float Speed() const = 0; // battle seconds in a second
    void Start();                    // on an empty field
    virtual bool JudgeSide(int index, bool isAlive);
    void Step(float seconds); // of the player's time, whatever the speed; a paused lane doesn't step
    void GameEnd();           // once, however often it is asked

    bool IsTime() const { return limit_ > 0; } // from the start until the time is up; a defeat leaves the clock where it was
    float Time() const { return limit_ - elapsed_; }
    float RateTime() const { return IsTime() ? Time() / limit_ : 1; } // the share that is left

protected:
    explicit ModeFight(Lane& lane) : lane_(lane) {}

    virtual float LimitTime() const = 0;
    virtual void StartWave() = 0;  // the rules begin the run
    virtual void PlaceSides() = 0; // heroes who fall here stay down; the enemy waits unseen
    virtual void StartEnemy() = 0; // the heroes have arrived
    virtual void Settle() = 0;     // the run is over: what it has won goes to the server

    bool IsOnMainLane() const;

    Lane& lane_;

private:
    void StartDelay();

    float walkTime_ = 0, walked_ = 0; // until the heroes have arrived; the clock waits for them
    float limit_ = 0, elapsed_ = 0;
};
