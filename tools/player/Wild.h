// A player who knows no rule and does anything at any time, on a phone and a line that are no better, for one start of the game.
// All he does follows from his seed. He likes best what he has touched least, and knows the ways to what chance would seldom
// find.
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
    // What is not so is a std::runtime_error. A game that ends meanwhile has done nothing wrong.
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
    void LookAround(); // for the trail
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
    void Behave(); // for a while
    void GoOnOuting();
    void Minimise();
    void ExcuseBefore(double seconds) const; // pass at once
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
    double lag_;                                   // answers come only every so many seconds
    double heardAt_ = 0;                           // when they last did
    double stalledUntil_ = 0, unpluggedUntil_ = 0; // real seconds of the game
};
