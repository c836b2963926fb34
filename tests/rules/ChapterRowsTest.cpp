/*
 * Feeds small tables to the reader of chapters and checks the stages that come out. ChapterOf
 * writes one chapter row and a table with two monster groups, then lets JsonTableMgr build the
 * chapter from them, so a test needs to give just the cells it is about.
 */
#include "rules/progress/ZOrnaChapter.h"
#include "tests/support/GivenTables.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace
{
// The human chapter with this cell for each stage; stages 5 and 10 have 50 and 100 seconds.
ZOrnaChapter ChapterOf(GivenTables& tables, std::vector<std::string> cells)
{
    // Stages without a cell of their own get group 1, which exists, so they aren't dropped.
    cells.resize(10, "1");
    std::string columns = "wave_count|limittime_05|limittime_10", row = "2|50|100";
    for (int i = 0; i < 10; i++)
    {
        columns += Format("|level_{0:00}|num_{0:00}|monsterid_{0:00}", i + 1);
        row += "|" + std::to_string(i + 1) + "|3|" + cells[size_t(i)];
    }
    // The spaces in group 7 are deliberate: the ids have to be read in spite of them.
    tables.Set("monsterid_table", "index|monster", {"1|3101001", "7|3001, 3002,3003"});
    tables.Set("stage_hu_table", columns, {row});
    ZOrnaChapter chapter;
    JsonTableMgr::Instance().MakeHuIdleChapter(0, chapter);
    return chapter;
}
}

TEST(Chapter, HasTenStagesWithTheirMonstersAndTimes)
{
    GivenTables tables;
    const ZOrnaChapter chapter = ChapterOf(tables, {});
    ASSERT_EQ(chapter.TotalWave(), 10);
    EXPECT_EQ(chapter.mWaveCount, 2);
    // Index 3 is stage 4, which has no column for a time and gets 0.
    EXPECT_EQ(chapter.mLstIdleWave[3].mLimitTime, 0);
    EXPECT_EQ(chapter.mLstIdleWave[4].mLimitTime, 50);
    EXPECT_EQ(chapter.mLstIdleWave[9].mLimitTime, 100);
}

TEST(Chapter, AMonsterCellNamesAGroupAndFixedPlacesInIt)
{
    struct Case
    {
        const char* cell;
        std::vector<int32_t> fixed;
    };
    // The numbers in brackets are places in the group, not ids. Without the closing bracket the
    // group still counts, but the fixed places are dropped.
    for (const Case& c : {Case{"7", {}}, {"7(2,0,1)", {2, 0, 1}}, {" 7 (1)", {1}}, {"7()", {}}, {"7(2,0", {}}})
    {
        GivenTables tables;
        const ZOrnaWave stage = ChapterOf(tables, {c.cell}).mLstIdleWave[0];
        EXPECT_THAT(stage.mLstMonster, ElementsAre(3001, 3002, 3003)) << c.cell;
        EXPECT_EQ(stage.mLstFixed, c.fixed) << c.cell;
    }
}

TEST(Chapter, AStageWithoutMonstersMovesTheOthersUp)
{
    GivenTables tables;
    // No group 99 exists, so the third stage is left out. Index 2 then holds level 4, and index 3
    // holds stage 5 with its own 50 seconds: the time follows the stage, not the index.
    const ZOrnaChapter chapter = ChapterOf(tables, {"1", "1", "99"});
    ASSERT_EQ(chapter.TotalWave(), 9);
    EXPECT_EQ(chapter.mLstIdleWave[2].mLevel, 4);
    EXPECT_EQ(chapter.mLstIdleWave[3].mLimitTime, 50);
    // With nothing before the bracket no group is named. Ten such cells leave no stage, and so no
    // chapter.
    EXPECT_FALSE(ChapterOf(tables, std::vector<std::string>(10, "(1)7")).IsChapter());
}
