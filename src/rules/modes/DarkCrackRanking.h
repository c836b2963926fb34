// The raid's ranking: who stands where, what the player has done, and what a rank pays.
#pragma once

#include "base/DateTime.h"
#include "collections/CompositeKeyOfList.h"
#include "rules/TableReward.h"

#include <cstdint>
#include <string>
#include <vector>

struct darkcrack_rank_tableData;

enum class eRank
{
    none,
    num,
    percent,
    max
}; // a row is for one rank, or for the best so many of a hundred
ENUM_NAMES(eRank, none, num, percent, max)

struct DarkCrackRanking
{
    std::string icon, name;
    float damage = 0;
    std::string comment, deck;
    int32_t maxstage = 1;
};

struct MyDarkCrackRanking
{
    int32_t Grade = 0;
    int32_t Count = 0; // tries left today
    int32_t Rank = 0;
    int32_t TotalCount = 0;
    std::string Comment;
    std::string SendComment; // becomes Comment when the server takes it
    float WeekDamage = 0;    // of the whole period
    float TodayDamage = 0;
    int32_t DayCount = 0;
    double RemainSecond = 0; // of the period; a float of some days is too coarse to take a frame off
    CompositeKeyOfList<int, DateTime, float> LstDamageRecord; // day, date, damage; the last is today
    bool IsReward = false;                                    // the period before has a reward waiting
    std::string Reward;
    RewardList LstItem;
    RewardList LstHero;

    int TRIBE() const { return Grade; }
    int StoneID() const; // the item of the grade's tribe stone; 0 for a grade without one
    float GetTodayDamage() const { return TodayDamage; }
    float GetWeekDamage() const { return WeekDamage; }

    void SetDamage(const std::vector<float>& damages); // of each day, the last is today
    void SetReward(const std::string& reward);
    bool IsRewards() const { return IsReward && (!LstItem.empty() || !LstHero.empty()); }
    std::string TimeString() const;
    void Update(float deltaTime);
};

struct DarkCrackRank
{
    int32_t ID = 0;
    int32_t Rank = 0;
    ::eRank eRank = ::eRank::none;
    std::string Reward;
    RewardList LstItem;
    RewardList LstHero;

    int GRADE() const { return ID / 100; }
    int TRIBE() const { return ID / 100; }
    int NUM() const { return ID % 100; }

    void SetDarkCrackRank(const darkcrack_rank_tableData& row);
    bool IsRank(int rank, int total) const; // if no band before it has the rank; a last rank of 0 leaves its end open
    static bool IsAmongBest(int64_t rank, int64_t total, int percent); // the rank is within the best `percent` per cent
};
