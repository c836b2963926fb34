/*
 * Keeps the player's own raid record and finds what a rank pays. SetDamage and SetReward turn
 * plain values into dated records and reward lists, and Update runs the period's clock down.
 * Reward bands are stored by grade; a search walks the bands of one grade and asks each through
 * IsRank.
 */
#include "rules/modes/DarkCrackRanking.h"

#include "base/Text.h"
#include "foundation/ConstClass.h"
#include "foundation/ConstUtil.h"
#include "foundation/ToStringExtensions.h"
#include "rules/DataGlobal.h"
#include "tables/JsonTableMgr.h"
#include "tables/stages/ModeTables.h"

#include <algorithm>

int MyDarkCrackRanking::StoneID() const
{
    const int id = ConstClass::TribeStone(Grade);
    return ConstClass::IsTribeStone(id) ? id : 0;
}

void MyDarkCrackRanking::SetDamage(const std::vector<float>& damages)
{
    LstDamageRecord.clear();
    TodayDamage = damages.empty() ? 0 : damages.back();
    const DateTime today = Clock::UtcNow().Date();
    const int count = int(damages.size());
    // Dates count back from today: of three damages the first gets day 1 and the date two days
    // ago, the last day 3 and today.
    for (int i = 0; i < count; i++) LstDamageRecord.Add(i + 1, today.AddDays(i + 1 - count), damages[size_t(i)]);
}

void MyDarkCrackRanking::SetReward(const std::string& reward)
{
    Reward = reward;
    TableReward::MakeReward(reward, LstItem, LstHero);
}

std::string MyDarkCrackRanking::TimeString() const
{
    constexpr int day = 86'400;
    const int seconds = int(RemainSecond);
    if (seconds < day) return ToStringExtensions::TimeStringHMS(float(seconds));
    constexpr int daysAndHours = 602074;
    // From one day on only days and hours are shown: 90,000 seconds give 1 day and 1 hour.
    return Format(JsonTableMgr::Instance().GetString(daysAndHours), seconds / day, seconds % day / 3600);
}

void MyDarkCrackRanking::Update(float deltaTime) { RemainSecond = std::max(RemainSecond - deltaTime, 0.0); }

void DarkCrackRank::SetDarkCrackRank(const darkcrack_rank_tableData& row)
{
    ID = row.index_;
    Rank = row.rank_;
    eRank = ConstUtil::ToEnum(row.rank_type_, ::eRank::none);
    Reward = row.reward_;
    TableReward::MakeReward(Reward, LstItem, LstHero);
}

bool DarkCrackRank::IsRank(int rank, int total) const
{
    // A rank of 0 or less means unranked and fits no band, not even an open one.
    if (rank <= 0) return false;
    if (eRank == ::eRank::num) return rank <= Rank || Rank == 0;
    // Among 50 players a band of 10 per cent takes rank 5, since 500 <= 500, but not rank 6.
    return eRank == ::eRank::percent && IsAmongBest(rank, total, Rank);
}

// In whole numbers, or the last place that is still paid would be lost to a rounding.
bool DarkCrackRank::IsAmongBest(int64_t rank, int64_t total, int percent) { return total > 0 && rank * 100 <= total * percent; }

std::shared_ptr<DarkCrackRank> DataGlobal::FindDarkCrackRank(int grade, int rank, int total)
{
    // A band checks only its lower end, so the rows must stand from best to worst: rank 1 would
    // fit a band up to 10 as well.
    return LstDarkCrackRank.Find(grade, [&](const Shared<DarkCrackRank>& band) { return band->IsRank(rank, total); });
}

bool DataGlobal::FindDarkCrackRankReward(int grade, int rank, int total, RewardList& lstitem, RewardList& lsthero)
{
    const auto row = FindDarkCrackRank(grade, rank, total);
    // Without a band the caller's lists stay as they were.
    if (!row) return false;
    lstitem = row->LstItem;
    lsthero = row->LstHero;
    return true;
}

std::vector<std::shared_ptr<DarkCrackRank>> DataGlobal::FindDarkCrackRank()
{
    const auto& rows = LstDarkCrackRank.FindKey(mMyDarkCrackRanking.Grade);
    return rows ? *rows : std::vector<Shared<DarkCrackRank>>{};
}
