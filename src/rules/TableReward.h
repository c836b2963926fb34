// Rewards as tables and replies write them: "10001=500,10003=20*maxstage,1000010=2" is 500 gold, 20 stones for each stage
// reached and two hero cards. Ids above 999999 are heroes, all others items; "", "none" and "0" are no reward.
#pragma once

#include "base/Enums.h"
#include "collections/KeyPairOfList.h"
#include "rules/heroes/HeroId.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class CardCreateInformation;
struct CardInformation;
struct TableItem;
struct casset;
struct chero;

enum class eReward
{
    none,
    unlocked_04,
    unlocked_05,
    unlocked_06,
    unlocked_07,
    unlocked_08,
    unlocked_09,
    unlocked_10,
    special_01,
    max
};
ENUM_NAMES(
    eReward, none, unlocked_04, unlocked_05, unlocked_06, unlocked_07, unlocked_08, unlocked_09, unlocked_10, special_01, max)

enum class eRewardMulti
{
    none,
    maxstage,
    max
}; // maxstage: times the best stage of the tribe that plays
ENUM_NAMES(eRewardMulti, none, maxstage, max)

// Item or hero id and packed count, in the text's order. An id may stand in it twice.
using RewardList = KeyPairOfList<int, int64_t>;

// A reward that tables call by name, and everything that can be done with reward texts and lists.
struct TableReward
{
    ::eReward eReward = ::eReward::none;
    RewardList LstItem;
    RewardList LstHero;

    void SetName(std::string_view name);
    void SetReward(std::string_view reward);

    // From text. The lists are emptied first.
    static void MakeReward(std::string_view reward, RewardList& lstitem, RewardList& lsthero);
    static void MakeRewardItem(std::string_view reward, RewardList& lstitem);
    static void MakeRewardHero(std::string_view reward, RewardList& lsthero);
    static void MakeRewardHero(const std::vector<std::string>& lstreward, RewardList& lsthero); // one entry a text, up to "none"
    static void MakeTribe(std::string_view tribes, std::vector<eTribeType>& lsttribe); // "human,fish"; "none" changes nothing

    // From what a reply granted.
    static void MakeRewardItem(const std::vector<casset>& assets, RewardList& lstitem);
    static void MakeRewardHero(const std::vector<chero>& heroes, RewardList& lsthero);

    // Back to text.
    static std::string MakeString(const RewardList& lst);

    // Only these know how a count and its multiplier share a value.
    static int64_t Pack(eRewardMulti multi, int64_t count);
    static int64_t MakeRewardCnt(int64_t value, int maxstage);
    static int64_t MakeRewardCnt(int64_t value); // a multiplier takes the player's best stage of now

    // Sums the counts of each id into the target. Multipliers are lost.
    static void AddMakeRewardItem(const RewardList& from, RewardList& lstitem);
    static void AddMakeRewardHero(const RewardList& from, RewardList& lsthero) { AddMakeRewardItem(from, lsthero); }
    static void AddMakeReward(const RewardList& items, const RewardList& heroes, RewardList& lstitem, RewardList& lsthero);

    // What the entries stand for: (count, item) without unknown ids, one card a copy, cards to own.
    static KeyPairOfList<int64_t, std::shared_ptr<TableItem>> MakeItem(const RewardList& lstitem);
    static std::vector<std::shared_ptr<CardInformation>> MakeCard(const RewardList& lsthero);
    static std::vector<std::shared_ptr<CardCreateInformation>> MakeCardCreate(const RewardList& lsthero);
    KeyPairOfList<int64_t, std::shared_ptr<TableItem>> MakeItem() const { return MakeItem(LstItem); }
    std::vector<std::shared_ptr<CardInformation>> MakeCard() const { return MakeCard(LstHero); }
    std::vector<std::shared_ptr<CardCreateInformation>> MakeCardCreate() const { return MakeCardCreate(LstHero); }
};
