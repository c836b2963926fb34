// Whether the account has what a window says the player has just got: a reward, and the deck of the run that has ended. What it
// lacks is a std::runtime_error in the frame in which the window tells of it.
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
    explicit Promises(Player& player); // whom it watches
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
    std::string owner_; // of the goods
    Amounts goods_;
    std::vector<Amounts> gains_, passed_; // each by one answer of the server; passed: a window for a later one has come
    std::map<std::string, Cells> told_;   // by each window that is still there, perhaps under others
};
