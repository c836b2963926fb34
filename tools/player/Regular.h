// An attentive player for one sitting. He pays nothing and watches no adverts, does what the owl says, keeps the board busy, and
// between two merges runs the errands that are due. He knows from the game's state what can be done, as a person knows it from
// dots and prices. He does everything by touch and no faster than a person: he takes time to read, and a touch takes half a
// second.
#pragma once

#include "tools/player/Diary.h"
#include "tools/player/Pupil.h"

#include <memory>
#include <vector>

class CardCreateInformation;

class Regular
{
public:
    Regular(Player& player, Diary& diary); // the player has signed in; notes go into the diary's last day
    ~Regular();

    void Play(double minutes); // std::runtime_error when the player gets stuck
    static std::string Team(); // "unique 120, rare 100, ..."

    bool isReturning = true; // false: makes only the first return, to which the owl leads
    bool isTelling = false;  // prints each errand

private:
    using Hero = std::shared_ptr<CardCreateInformation>;
    struct Errand
    {
        const char* name; // under which the diary notes its gold, too
        double pause;     // seconds from one time to the next, at least
        bool (Regular::*isDue)() const;
        void (Regular::*run)();
        double next = 0;
        int mishaps = 0; // in a row
    };

    void Watch(); // each frame
    void WatchStages();
    void WatchGold();
    void WatchNews(); // each second
    void Tell(const std::string& what) const;
    void CloseDay();

    bool RunErrand();
    void Run(Errand& errand);
    void TendBoard();
    void GoHome();
    void Touch(const std::string& node);
    bool TouchIfOn(const std::string& button);
    void TouchInList(const std::string& node);
    void OpenFromMenu(const std::string& button);

    // Regular.Growth.cpp
    static std::vector<Hero> Favourites(); // the five heroes who get the player's gold
    void OpenHero(const Hero& hero);
    bool HasQuests() const;
    void ClaimQuests();
    bool HasPassReward() const;
    void ClaimPass();
    bool SeesBox() const;
    void CatchBox();
    bool HasGift() const;
    void OpenGift();
    bool CanTrain() const;
    void Train();
    bool HasBetterHero() const;
    void FieldHero();
    bool IsStopped() const;
    void Return();
    bool CanBuyBuff() const;
    void BuyBuffs();

    // Regular.Modes.cpp
    bool CanTame() const;
    void Tame();
    bool CanDispatch() const;
    void Dispatch();
    bool CanEnterCatacomb() const;
    void EnterCatacomb();
    bool CanRaid() const;
    void Raid();
    void OpenMode(const std::string& door);
    void Fight(const std::string& result);

    Player& player_;
    Pupil pupil_;
    Diary& diary_;
    std::vector<Errand> errands_;
    std::string_view doing_ = "time away";
    int64_t gold_ = 0, waveGold_ = 0;
    bool isLosing_ = false, isRewarded_ = false;
    int second_ = 0;
    int wall_ = 0, lossesAtWall_ = 0; // the furthest stage lost since the last return
};
