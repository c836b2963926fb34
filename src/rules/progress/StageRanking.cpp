/*
 * Keeps a ranking for each of four tribes. SetRequestTribe has to come first, because the rows,
 * the player's own rank and the total of an answer carry no tribe and go to the one it stored. An
 * unknown tribe changes nothing and reads as null or 0.
 */
#include "rules/progress/StageRanking.h"

#include <utility>

bool StageRanking::SetRequestTribe(int tribe)
{
    if (!Find(tribe)) return false;
    mLastRefreshRequestTribe = tribe;
    return true;
}

void StageRanking::SetRefreshSendTime(int tribe, float time)
{
    if (Tribe* asked = Find(tribe)) asked->sentAt = time;
}

bool StageRanking::CanRefreshTime(int tribe, float now) const
{
    const Tribe* asked = Find(tribe);
    // Asked at 100, it may be asked again at 160, not at 159.
    return asked && (asked->sentAt == 0 || now - asked->sentAt >= RefreshDelayTime);
}

void StageRanking::ClearStageRanking(int tribe)
{
    // Own rank and total stay until they are overwritten.
    if (Tribe* found = Find(tribe)) found->Rankings.clear();
}

void StageRanking::AddDataWithLastRequestTribe(StageRankingData row)
{
    if (Tribe* asked = Find(mLastRefreshRequestTribe)) asked->Rankings.push_back(std::move(row));
}

void StageRanking::AddMyDataWithLastRequestTribe(const std::string& ranking, const std::string& stage, const std::string& deck)
{
    Tribe* asked = Find(mLastRefreshRequestTribe);
    if (!asked) return;
    // Empties icon, name and level too, which are not set below.
    asked->MyRank.Clear();
    asked->MyRank.ranking = ranking;
    asked->MyRank.stage = stage;
    asked->MyRank.deck = deck;
}

void StageRanking::SetTotalUserCountWithLastRequestTribe(int count)
{
    if (Tribe* asked = Find(mLastRefreshRequestTribe)) asked->TotalCount = count;
}

int StageRanking::GetTotalUserCount(int tribe) const { return Find(tribe) ? Find(tribe)->TotalCount : 0; }
int StageRanking::GetRankerListMaxNum(int tribe) const { return Find(tribe) ? int(Find(tribe)->Rankings.size()) : 0; }

const StageRankingData* StageRanking::GetRanker(int tribe, int rankIndex) const
{
    // The pointer holds only until rows are added or cleared.
    return rankIndex >= 0 && rankIndex < GetRankerListMaxNum(tribe) ? &Find(tribe)->Rankings[size_t(rankIndex)] : nullptr;
}

const StageRankingData* StageRanking::GetMyData(int tribe) const { return Find(tribe) ? &Find(tribe)->MyRank : nullptr; }
