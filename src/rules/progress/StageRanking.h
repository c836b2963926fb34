// The last stage ranking of each tribe, so that its page can be shown again without asking the server more than once a
// minute. An answer belongs to the tribe that was asked for last.
#pragma once

#include <array>
#include <string>
#include <vector>

struct StageRankingData
{
    std::string ranking, icon, name, stage, level, deck;

    template<class Ranker> void SetRanking(const Ranker& ranker) // its place in the list is its rank
    {
        icon = ranker.icon, name = ranker.name, stage = ranker.stage, level = ranker.level, deck = ranker.deck;
    }
    void Clear() { *this = {}; }
};

class StageRanking
{
public:
    static constexpr float RefreshDelayTime = 60; // seconds of real time

    bool SetRequestTribe(int tribe); // false for no tribe, and nothing changes
    int GetRequestTribe() const { return mLastRefreshRequestTribe; }
    void SetRefreshSendTime(int tribe, float time);
    bool CanRefreshTime(int tribe, float now) const;

    void ClearStageRanking(int tribe);
    void AddDataWithLastRequestTribe(StageRankingData row);
    void AddMyDataWithLastRequestTribe(const std::string& ranking, const std::string& stage, const std::string& deck);
    void SetTotalUserCountWithLastRequestTribe(int count);

    int GetTotalUserCount(int tribe) const;
    int GetTotalUserCountWithLastRequestTribe() const { return GetTotalUserCount(mLastRefreshRequestTribe); }
    int GetRankerListMaxNum(int tribe) const;
    const StageRankingData* GetRanker(int tribe, int rankIndex) const;
    const StageRankingData* GetMyData(int tribe) const;

private:
    struct Tribe
    {
        StageRankingData MyRank;
        std::vector<StageRankingData> Rankings;
        int TotalCount = 1;
        float sentAt = 0; // real time; 0: never asked
    };
    Tribe* Find(int tribe) { return tribe >= 1 && tribe <= 4 ? &tribes_[size_t(tribe - 1)] : nullptr; }
    const Tribe* Find(int tribe) const { return const_cast<StageRanking*>(this)->Find(tribe); }

    std::array<Tribe, 4> tribes_;
    int mLastRefreshRequestTribe = 0;
};
