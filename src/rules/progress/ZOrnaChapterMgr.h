// How far one tribe has come: its chapters, the stage that is fought, the best one, and the monsters of the present wave.
// Stages are counted from 0 here, through all chapters; screens and requests count them from 1.
#pragma once

#include "collections/KeyPairOfList.h"
#include "rules/heroes/HeroId.h"
#include "rules/progress/ZOrnaChapter.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

struct DataBase;

class ZOrnaChapterMgr
{
public:
    eTribeType meTribeType = eTribeType::none;
    std::vector<ZOrnaChapter> mLstIdleChapter;
    int32_t mCurChapter = 0;
    int32_t mCurStage = 0;
    int32_t mPrevStage = 0; // before the last move
    int32_t mMaxStage = 0;  // the best
    int32_t mToldStage = 0; // the best that the server has heard of
    int32_t mFailStage = 0; // the highest that was lost and not passed since; 0: none
    float mLimitTime = 0;   // of the stage, in seconds; 0: none
    float mZoonOut = 0;     // the camera size that its chapter wants at a boss, on a screen of 1080 x 1920
    bool mIsBoss = false;
    std::vector<DataMonster> mLstWave;

    void LoadChapter(eTribeType etribe); // from the tribe's stage table
    void StartChapter();                 // the very first stage

    void SetChapter(int curstage); // jumps; beyond the last chapter it stays in that one
    void SetChapter();             // enters the present stage afresh
    bool IsWaveEnd();              // counts a cleared wave: ask once for each. True: the stage is cleared
    void WaveChapter();            // the next wave of the stage
    void NextChapter();            // the next stage
    void ResetChapter();           // after a loss: back to the first stage of the chapter
    void ClearChapter();
    void SetMaxStage(int maxstage);        // also downwards
    int TargetStage(int startstage) const; // where a return or rush leads that the server starts at this stage, counted from 1

    int CurChapter() const { return mCurChapter; }
    int TotalChapter() const { return int(mLstIdleChapter.size()); }
    int TotalStage(int chapter) const;
    int CurStage() const; // in the chapter
    int CurWave() const;
    int ToCurWave() const { return CurWave() + 1; }
    int StageTotalWave() const;
    int StageMax() const;
    int MaxStage() const { return mMaxStage; }
    std::string BGImage() const;
    std::string ToStringCurStage() const;
    void SetStageInfo(int curstage, int prevstage);

    // A tribe opens when another one, ConditionTribe, has reached a stage. `conditionstage` is the best of that one.
    static eTribeType ConditionTribe(eTribeType etribe, const DataBase& base);
    static bool IsOpenStage(eTribeType etribe, const DataBase& base, int conditionstage);
    bool IsMaxOverStage(int checkstage) const; // a new best stage has just been reached, and it is this one
    bool IsImmediateStage(int stages) const { return mMaxStage - stages >= mCurStage; }
    bool IsCurMaxStage() const { return mCurStage == mMaxStage; }
    bool IsFailedStage() const { return mFailStage >= mCurStage; }
    bool IsZoomOut(float defaultsize) const { return mIsBoss && mZoonOut != defaultsize; }
    bool HasBoss(int stage) const; // among the monsters of which its waves are drawn
    static bool CheckBossStage(const std::vector<DataMonster>& lstwave);

    const ZOrnaChapter& Present() const; // an empty one without chapters

    // What it pays, without VIP shares.
    int64_t RewardGold() const { return Present().mGoldReward; }
    int64_t RewardStone() const { return Present().mStoneReward; }
    int64_t ReturnGold() const { return Present().mGoldReturn; }
    int64_t ReturnPoint() const { return Present().mPointReturn; }
    int64_t ReturnStone() const { return Present().mStoneReturn; }
    int64_t ReturnStoneSub() const { return Present().mStoneReturnSub; }
    KeyPairOfList<eTribeType, int64_t> MakeReturnStone() const; // the most first

    const ZOrnaChapter* ChapterOf(int stage) const; // the last one beyond the end; none without chapters

private:
    int ChapterIndexOf(int stage) const;
    const ZOrnaChapter* Current() const { return mLstIdleChapter.empty() ? nullptr : &mLstIdleChapter[size_t(mCurChapter)]; }
    ZOrnaChapter* Current() { return const_cast<ZOrnaChapter*>(std::as_const(*this).Current()); }
    int CheckStage() const; // the number of the position that was really taken
    void Settle();
};
