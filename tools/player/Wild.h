// The wild player knows no rule and does anything at any time, on a phone and a line that fail at any time too, for one start of
// the game. All that happens follows from the seed. He likes best what he has touched least, and knows the ways to places that
// chance would seldom find.
#pragma once

#include "base/Random.h"
#include "engine/objects/Ref.h"
#include "tools/player/Pupil.h"
#include "tools/player/Trail.h"

#include <map>
#include <optional>

class Wild
{
public:
    Wild(Player& player, Trail& trail, uint64_t seed);
    bool isSpared = false; // the line is good, the clock right, and store and adverts work

    void Rage(double seconds); // or until the game ends

    // On a good line again, the main screen must be reached and answer, the lane must move, and game and account must agree.
    // Else a std::runtime_error says what is wrong. That the game ends meanwhile is no fault.
    void CheckTheGame();

private:
    struct Target
    {
        Ref<SceneObject> node;
        Vector2 pixel;
    };
    std::optional<Target> Choose(bool isToDrag = false); // of what a finger can reach now
    Vector2 Anywhere();
    void DoSomething();
    void LookAround(); // notes in the trail what is on the screen
    void Pass(double seconds);
    void MendTheLine();

    // His deeds.
    void Touch();
    void TouchAgainAndAgain();
    void TouchAnywhere();
    void Drag();
    void Back();
    void Type();
    void Rest();
    void Behave(); // merges and follows the owl for a while
    void GoOnOuting();
    void Minimise();
    void ExcuseBefore(double seconds) const; // before the clock jumps by so much
    void ChangeClock();
    void SpoilAnswers();
    void DelayAnswers();
    void PullThePlug();
    void SpoilService();

    // Wild.Ways.cpp
    void FollowWay(std::string_view way, bool isDistracted);
    bool TakeStep(const std::string& step); // false: it was not there
    bool IsAtHome() const;
    bool GoHome(double seconds); // false: not in that time, or the game has ended
    void StepHome(int tries);

    // The checks.
    bool ComeHome(); // false: the game has ended
    void CheckAnswers();
    void CheckLane();
    void CheckGuide();
    void CheckGoods();

    bool OneIn(int times) { return dice_.Below(times) == 0; }
    template<class T> T OneOf(std::initializer_list<T> choices) { return choices.begin()[dice_.Below(int(choices.size()))]; }

    Player& player_;
    Trail& trail_;
    Pupil pupil_;
    Random dice_;
    std::map<std::string, int> touches_; // by path, all cells of a list together
    bool isOnOuting_ = false;
    double lag_;                                   // seconds from one moment at which answers come to the next
    double heardAt_ = 0;                           // when answers came last
    double stalledUntil_ = 0, unpluggedUntil_ = 0; // real seconds of the game
};
