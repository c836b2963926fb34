// A player who knows nothing of the game and does just what the owl says or points at:
//
//     Pupil pupil(player);
//     pupil.FollowUntil(TutorialID::MergeLev4);
//
// While the owl is silent the pupil summons and merges, and he taps his way through whatever is shown to him.
#pragma once

#include "tables/stages/TutorialTypes.h"
#include "tools/player/Player.h"

class Pupil
{
public:
    static constexpr double Glance = 0.25; // seconds between two deeds

    explicit Pupil(Player& player) : player_(player) {}
    double reading = 0; // seconds that the pupil looks at each new window, reveal and step of a lesson, as a person does

    bool DoWhatIsShown(); // one deed that the owl's words or pointer ask for; false when neither does
    void Follow();        // such a deed, or else one that leads to the next lesson

    // For players with plans of their own.
    void Read();                   // takes the time to read what has opened since the last look
    bool IsTakenByTheHand() const; // the owl speaks, or leads the way to something
    bool IsAway() const;           // something else than the board is on the screen
    bool TapThrough();             // one tap on a reveal or window; false when there is none
    bool PlayBoard();

    // Until the player's progress is at that tutorial or beyond; std::runtime_error when so many seconds aren't enough.
    void FollowUntil(TutorialID reached, double seconds = 120);
    void FollowUntil(const std::function<bool()>& isThere, double seconds = 120);

    static std::string Lesson();                           // "15.3": tutorial and step; "" while none is shown
    std::function<void(const std::string& lesson)> onStep; // called when the pupil has looked at a step for the first time

private:
    bool LookAtStep();
    bool FollowPointer();
    bool FollowWords();
    bool ClaimQuests();
    bool FillLane();
    bool Merge();
    bool Summon();

    Player& player_;
    std::string seen_;     // the step
    int open_ = 0;         // windows and reveals at the last look
    double nextVisit_ = 0; // to the quests
};
