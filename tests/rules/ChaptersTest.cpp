/*
 * Checks how the lane moves through chapters, stages and waves: forward, back after a loss, and by
 * return or rush. The fixture is itself the chapter manager, filled with twelve chapters and
 * started in SetUp, and ClearStage plays one stage by WaveChapter and NextChapter. Stages count
 * from 0 here, so mCurStage 10 is the first stage of the second chapter. The last tests stand
 * apart and cover an empty manager, the making of a wave and the opening of tribes.
 */
#include "rules/DataBase.h"
#include "rules/progress/ZOrnaChapterMgr.h"

#include <gmock/gmock.h>

using testing::Each;
using testing::ElementsAre;

namespace
{
constexpr int Wolf = 3'301'001, Bear = 3'301'002, Boss = 4'301'001;

// Chapters of ten stages with a boss on the tenth; the last one goes on for ever.
class Chapters : public testing::Test, public ZOrnaChapterMgr
{
protected:
    void SetUp() override
    {
        meTribeType = eTribeType::fish;
        for (int i = 0; i < 12; i++)
        {
            ZOrnaChapter chapter;
            // The eleven closed chapters end at 10, 20 and so on up to 110; the 0 marks the last
            // one as having no end.
            chapter.mStageMax = i < 11 ? (i + 1) * 10 : 0;
            chapter.mGoldReward = 100 * (i + 1);
            chapter.mStoneReturn = 30;
            chapter.mStoneReturnSub = 10;
            for (int stage = 0; stage < 10; stage++)
            {
                ZOrnaWave wave;
                wave.mTotal = stage < 9 ? 3 : 1;
                wave.mLevel = i * 10 + stage + 1;
                wave.mLstMonster = {stage < 9 ? Wolf : Boss};
                wave.mLimitTime = stage == 9 ? 60.0f : 0.0f;
                chapter.mLstIdleWave.push_back(wave);
            }
            mLstIdleChapter.push_back(chapter);
        }
        StartChapter();
    }

    // Clears waves until the stage is over; says how many it took.
    int ClearStage()
    {
        // Starts at 1 because the first wave already stands when a stage begins.
        int waves = 1;
        for (; !IsWaveEnd(); waves++) WaveChapter();
        NextChapter();
        return waves;
    }
};
}

TEST_F(Chapters, TakeThreeWavesAStageAndOneForABoss)
{
    for (int stage = 0; stage < 9; stage++) EXPECT_EQ(ClearStage(), 3);
    EXPECT_TRUE(mIsBoss);
    EXPECT_EQ(mLimitTime, 60);
    EXPECT_EQ(ClearStage(), 1);
    EXPECT_EQ(mCurStage, 10);
    EXPECT_EQ(CurChapter(), 1);
    EXPECT_FALSE(mIsBoss);
    // The second chapter pays 100 * 2, and its first stage has level 1 * 10 + 0 + 1 = 11.
    EXPECT_EQ(RewardGold(), 200);
    EXPECT_THAT(mLstWave, Each(testing::Field(&DataMonster::Level, 11)));
}

TEST_F(Chapters, ALossLeadsToTheFirstStageOfTheChapter)
{
    SetChapter(36);
    ResetChapter();
    // Stage 36 lies in the chapter from 30 to 39. The loss goes back to 30, while the best stage
    // and the one that was lost stay 36.
    EXPECT_EQ(mCurStage, 30);
    EXPECT_EQ(mPrevStage, 36);
    EXPECT_EQ(mMaxStage, 36);
    EXPECT_TRUE(IsFailedStage());
    // Six wins lead from 30 back to 36, which is still marked as lost until it is won itself.
    for (int stage = 30; stage < 36; stage++) ClearStage();
    EXPECT_EQ(mFailStage, 36);
    ClearStage();
    EXPECT_EQ(mFailStage, 0); // passed at last
}

TEST_F(Chapters, TheLastOneRepeatsWhileTheStageCountsOn)
{
    SetChapter(119);
    ClearStage();
    EXPECT_EQ(mCurStage, 120);
    // CurStage is the place within the chapter, so after 119 it starts again at 0 while mCurStage
    // goes on.
    EXPECT_EQ(CurStage(), 0);
    ClearStage();
    EXPECT_EQ(mCurStage, 121);
    EXPECT_EQ(CurStage(), 1);

    SetChapter(305); // further than the tables reach
    // The last digit of 305 picks the stage in the last chapter, 110 + 5 = 115. The best stage
    // stays at the 121 reached by playing.
    EXPECT_EQ(mCurStage, 115);
    EXPECT_EQ(mMaxStage, 121);
}

TEST_F(Chapters, OpenSomethingOnlyOnTheFirstArrival)
{
    // Clearing 49 leads to 50 for the first time. Later arrivals, by SetChapter or by playing 49
    // again, no longer raise the best stage and open nothing.
    SetChapter(49);
    ClearStage();
    EXPECT_TRUE(IsMaxOverStage(50));
    SetChapter(50);
    EXPECT_FALSE(IsMaxOverStage(50));
    ClearStage();
    SetChapter(49);
    ClearStage();
    EXPECT_FALSE(IsMaxOverStage(50));
}

TEST_F(Chapters, AReturnAndARushStopAtTheBestStage)
{
    // The start counts from 1 and the result from 0, so 65 gives 64. 75 would give 74 and is cut
    // to the best of 70; 0 and 1 both mean the first stage.
    static constexpr struct
    {
        int start;
        int best;
        int stage;
    } cases[] = {{0, 120, 0}, {1, 120, 0}, {300, 120, 120}, {75, 70, 70}, {71, 70, 70}, {65, 70, 64}};
    for (const auto& [start, best, stage] : cases)
    {
        SetMaxStage(best);
        EXPECT_EQ(TargetStage(start), stage) << start;
    }
}

TEST_F(Chapters, PayTheOwnTribesStonesFirst)
{
    const auto stones = MakeReturnStone();
    // The fish come first with mStoneReturn, 30; the other tribes follow in their usual order with
    // mStoneReturnSub, 10.
    EXPECT_THAT(stones.ToListKey(), ElementsAre(eTribeType::fish, eTribeType::human, eTribeType::animal, eTribeType::nature));
    EXPECT_THAT(stones.ToListValue(), ElementsAre(30, 10, 10, 10));
}

TEST(Chapter, WithoutStagesMovesNowhere)
{
    ZOrnaChapterMgr none;
    none.StartChapter();
    none.SetChapter(20);
    none.NextChapter();
    none.ResetChapter();
    // A wave that counts as ended lets a loop like the one in ClearStage finish even without
    // stages.
    EXPECT_TRUE(none.IsWaveEnd());
    EXPECT_EQ(none.mCurStage, 0);
    EXPECT_EQ(none.StageTotalWave(), 1);
    EXPECT_TRUE(none.MakeReturnStone().empty());
}

TEST(Wave, PutsItsFixedMonstersFirst)
{
    ZOrnaWave wave;
    wave.mTotal = 4;
    wave.mLstMonster = {Wolf, Bear};
    // These are places in mLstMonster: 1 is Bear and 0 is Wolf. The 7 is passed over, and the wave
    // still has its four monsters.
    wave.mLstFixed = {1, 0, 7}; // the third lies outside the pool
    std::vector<DataMonster> monsters;
    wave.MakeWave(monsters);
    ASSERT_EQ(monsters.size(), 4u);
    EXPECT_EQ(monsters[0].ID, Bear);
    EXPECT_EQ(monsters[1].ID, Wolf);
}

TEST(Tribes, OpenByAnotherTribesBestStage)
{
    DataBase base;
    base.open_fi_stage = 100;
    base.open_an_stage = 300;
    base.open_na_stage = 500;
    EXPECT_TRUE(ZOrnaChapterMgr::IsOpenStage(eTribeType::human, base, 0));
    EXPECT_EQ(ZOrnaChapterMgr::ConditionTribe(eTribeType::animal, base), eTribeType::fish);
    // The stage handed over is the best one of the tribe that holds the condition. The limit
    // itself already opens: 99 is too little for the fish, 100 is enough.
    for (const auto& [tribe, stage] : {std::pair(eTribeType::fish, 100), {eTribeType::animal, 300}, {eTribeType::nature, 500}})
    {
        EXPECT_FALSE(ZOrnaChapterMgr::IsOpenStage(tribe, base, stage - 1)) << stage;
        EXPECT_TRUE(ZOrnaChapterMgr::IsOpenStage(tribe, base, stage)) << stage;
    }
}
