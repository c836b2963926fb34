// A tribe's stages. A chapter is one row of the tribe's stage table and holds up to ten stages; a stage is fought in waves,
// each drawn anew from the stage's monsters.
#pragma once

#include "rules/battle/DataMonster.h"

#include <cstdint>
#include <string>
#include <vector>

struct StageRow;

// One stage.
struct ZOrnaWave
{
    int32_t mTotal = 0; // monsters in a wave
    int32_t mLevel = 0;
    std::vector<int32_t> mLstFixed;   // places in the pool for the first monsters; the rest is drawn
    std::vector<int32_t> mLstMonster; // the pool
    float mLimitTime = 0;             // seconds; 0: none

    float MakeWave(std::vector<DataMonster>& lstwave) const; // gives the time limit
};

// Every operation that enters a stage draws its wave, and answers whether there are monsters in it.
class ZOrnaChapter
{
public:
    int32_t mStageMax = 0;       // the tribe's stage at which the chapter ends; 0: never, its stages come again
    int32_t mCurStage = 0;       // of this chapter, from 0
    int64_t mGoldReward = 0;     // for each cleared wave
    int64_t mStoneReward = 0;    // for its boss
    int64_t mGoldReturn = 0;     // paid by a return made here, like the following
    int64_t mStoneReturn = 0;    // of the own tribe
    int64_t mStoneReturnSub = 0; // of each other tribe
    int64_t mPointReturn = 0;
    int32_t mWaveCount = 3; // of a stage without a boss
    int32_t mCurWave = 0;   // cleared ones
    float mZoomOut = 9.6f;  // of the camera at a boss
    std::string mBGImage;
    std::vector<ZOrnaWave> mLstIdleWave;

    void SetAmounts(const StageRow& row); // all but its stages

    // What it pays a player of this VIP level.
    int64_t GoldFor(int viplevel) const;   // for each wave, or for a boss
    int64_t StonesFor(int viplevel) const; // for a boss
    int64_t ReturnPointsFor(int viplevel) const;
    int64_t ReturnStones(bool isOwnTribe) const { return isOwnTribe ? mStoneReturn : mStoneReturnSub; }

    int TotalWave() const { return int(mLstIdleWave.size()); }
    bool IsChapter() const { return !mLstIdleWave.empty(); }

    bool StartChapter(float& limit, std::vector<DataMonster>& lstwave);
    bool SetChapter(float& limit, std::vector<DataMonster>& lstwave);                  // the present stage afresh
    bool SetChapter(int stage, float& limit, std::vector<DataMonster>& lstwave);       // its last stage when there is no such one
    bool WaveChapter(float& limit, std::vector<DataMonster>& lstwave) const;           // the next wave of the stage
    bool NextChapter(int checkstage, float& limit, std::vector<DataMonster>& lstwave); // false: the chapter is over
    bool ResetChapter(float& limit, std::vector<DataMonster>& lstwave) { return StartChapter(limit, lstwave); }

private:
    bool IsStage(int stage) const { return stage >= 0 && stage < TotalWave(); }
    bool Draw(int stage, float& limit, std::vector<DataMonster>& lstwave) const;
    bool Enter(int stage, float& limit, std::vector<DataMonster>& lstwave);
};
