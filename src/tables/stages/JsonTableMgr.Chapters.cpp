// Builds the chapters of the main lane from the stage tables.
#include "tables/JsonTableMgr.h"
#include "base/Log.h"
#include "foundation/GUtil.h"
#include "rules/progress/ZOrnaChapter.h"
#include "tables/heroes/BattleTables.h"
#include "tables/stages/StageTables.h"

int JsonTableMgr::TotalHuIdleChapter() { return StageHuTable().GetTotal(); }
int JsonTableMgr::TotalFiIdleChapter() { return StageFiTable().GetTotal(); }
int JsonTableMgr::TotalAnIdleChapter() { return StageAnTable().GetTotal(); }
int JsonTableMgr::TotalNaIdleChapter() { return StageNaTable().GetTotal(); }
bool JsonTableMgr::MakeHuIdleChapter(int index, ZOrnaChapter& chapter)
{
    // The four lanes differ only in their table; MakeIdleChapter does the rest for a row of any of
    // them.
    return MakeIdleChapter(StageHuTable().Get(index), chapter);
}
bool JsonTableMgr::MakeFiIdleChapter(int index, ZOrnaChapter& chapter)
{
    return MakeIdleChapter(StageFiTable().Get(index), chapter);
}
bool JsonTableMgr::MakeAnIdleChapter(int index, ZOrnaChapter& chapter)
{
    return MakeIdleChapter(StageAnTable().Get(index), chapter);
}
bool JsonTableMgr::MakeNaIdleChapter(int index, ZOrnaChapter& chapter)
{
    return MakeIdleChapter(StageNaTable().Get(index), chapter);
}

namespace
{
std::vector<int32_t> Numbers(std::string_view text)
{
    std::vector<int32_t> numbers;
    for (const std::string_view piece : Split(text, ',')) numbers.push_back(GUtil::StringToInt(piece));
    return numbers;
}

// "12(0,2)" is group 12, whose entries 0 and 2 are the first two monsters of each wave.
int ReadGroup(std::string_view cell, std::vector<int32_t>& positions)
{
    const size_t open = cell.find('(');
    // Without a bracket, or with one at the very start, the cell is read as a plain number and
    // positions stays as it was.
    if (open == std::string_view::npos || open == 0) return GUtil::StringToInt(cell);
    const size_t close = cell.find(')', open);
    // In "12(0,2)" open is 2 and close is 6, so three characters from 3 on are read: "0,2". Empty
    // brackets, as in "12()", add no positions but still give group 12.
    if (close != std::string_view::npos && close > open + 1) positions = Numbers(cell.substr(open + 1, close - open - 1));
    return GUtil::StringToInt(cell.substr(0, open));
}
}

bool JsonTableMgr::MakeIdleChapter(const StageRow& row, ZOrnaChapter& chapter)
{
    chapter.SetAmounts(row);
    for (int number = 1; number <= 10; number++)
    {
        ZOrnaWave stage;
        // The column name is put together from the stage number, level_01 to level_10, so renaming
        // a column breaks this lookup.
        stage.mLevel = GUtil::GetFieldNameToValue<int32_t>(row, Format("level_{0:00}", number));
        stage.mTotal = GUtil::GetFieldNameToValue<int32_t>(row, Format("num_{0:00}", number));
        stage.mLimitTime =
            float(GUtil::GetFieldNameToValue<int32_t>(row, Format("limittime_{0:00}", number))); // only 5 and 10 have one
        const std::string cell = GUtil::GetFieldNameToValue<std::string>(row, Format("monsterid_{0:00}", number));
        // ReadGroup does two things here: it returns the group to look up and fills mLstFixed.
        const monsterid_tableData* group = MonsterIdTable().FindTable("index_", ReadGroup(cell, stage.mLstFixed));
        if (!group)
        {
            LogWarning("stage {0} of the chapter that ends at {1}: there are no monsters \"{2}\"; the stage is left out", number,
                row.stage_max_, cell);
            // Later stages move up: if stage 3 is left out, stage 4 stands at index 2 of
            // mLstIdleWave.
            continue;
        }
        stage.mLstMonster = Numbers(group->monster_);
        chapter.mLstIdleWave.push_back(std::move(stage));
    }
    // Asked last, when the amounts and the stages are in place.
    return chapter.IsChapter();
}
