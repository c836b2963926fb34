// What one request pays. Everything that an account gains goes through here, so that the reply can tell all of it with the
// totals that it led to.
#pragma once

#include "rules/TableReward.h"
#include "rules/packets/Rewards.h"
#include "server/account/Account.h"

#include <string_view>
#include <utility>
#include <vector>

class Payout
{
public:
    explicit Payout(Account& account) : account_(account) {}

    void Add(std::string_view reward); // a reward string
    void Add(const RewardList& reward);
    void Add(int id, int64_t count);                     // an item, a card or a special hero
    void Mention(int id) { items_.emplace_back(id, 1); } // the account has it already

    std::vector<casset> Assets() const; // in the order in which they came, equal items in one
    std::vector<chero> Heroes() const;

private:
    void AddHero(int id, int64_t count);

    Account& account_;
    std::vector<std::pair<int, int64_t>> items_, heroes_;
};
