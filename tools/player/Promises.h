// Watches whether the account really has what a window says the player has just got: a reward, or the deck of a run that has
// ended. What is missing there is a std::runtime_error in the frame in which the window appears.
#pragma once

#include "base/Json.h"
#include "foundation/ToStringExtensions.h"

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

class Player;

class Promises
{
public:
    explicit Promises(Player& player); // the one who is watched
    ~Promises();

private:
    using Amounts = std::map<std::string, int64_t>;   // of diamonds, stones, tickets and special heroes, by their icons
    using Cells = std::map<std::string, std::string>; // the same as a window writes it

    void Watch();
    void NoteGains(const Json& account);
    struct Told
    {
        std::string window;
        Cells cells;
        std::string (*write)(int64_t amount) = [](int64_t amount) { return ToStringExtensions::NumberString(amount, 4); };
        bool isLate = false; // windows for later gains may have come before it
    };
    Told WhatIsTold() const;
    void CheckReward(const Told& told);
    bool TakeLatePay(const std::function<bool(const Amounts&)>& isMeant); // false: there was none like it
    static void CheckDeck(const Json& mode, const std::string& deck);

    Player& player_;
    std::string owner_; // whose goods are kept here
    Amounts goods_;
    std::vector<Amounts> gains_, passed_; // what each answer brought; passed: a window for a later one has come
    std::vector<Amounts> late_;           // the days whose pay the monthly pack's open window tells of
    std::map<std::string, Cells> told_;   // the cells of each window that is open, perhaps under others
};
