/*
 * Judges the chapters in the stage tables of four tribes, where one row describes ten stages in
 * numbered columns. The same template walks each table in row order, checks what concerns the
 * chapter as a whole, then follows its stages one by one to their monster group and on to the
 * growth tables. Faults go to the content's complaints and the walk goes on.
 */
#include "tools/check/Content.h"

#include "foundation/GUtil.h"
#include "rules/heroes/HeroId.h"
#include "tables/heroes/BattleTables.h"
#include "tables/stages/StageTables.h"

namespace
{
constexpr int MostMonsters = 5; // that stand in the lane

template<class Row> void CheckStage(Content& content, const Row& chapter, int number)
{
    // Stage 3 reads monsterid_03, level_03 and num_03. The columns are looked up by these names at
    // run time, so a renamed column is not noticed by the compiler.
    const std::string cell = Format("monsterid_{0:00}", number), level = Format("level_{0:00}", number),
                      count = Format("num_{0:00}", number);
    const std::string monsters = GUtil::GetFieldNameToValue<std::string>(chapter, cell);
    const int monsterLevel = GUtil::GetFieldNameToValue<int32_t>(chapter, level),
              monsterCount = GUtil::GetFieldNameToValue<int32_t>(chapter, count);

    // A cell holds a group's number and, if wanted, places in that group: "12(0,2)" is group 12
    // with its places 0 and 2. Without a bracket, open is npos and substr takes the whole cell.
    const size_t open = monsters.find('(');
    const auto index = ReadInt(monsters.substr(0, open));
    const monsterid_tableData* group = index ? content.Table<monsterid_tableData>().FindTable("index_", *index) : nullptr;
    if (!group)
        return content.Complain(
            chapter, cell, "there is no group \"{0}\"; the chapter would have fewer than ten stages", monsters);
    const auto pool = Split(group->monster_, ',');
    if (open != std::string::npos)
    {
        if (!monsters.ends_with(')')) content.Complain(chapter, cell, "\"{0}\" lacks its closing bracket", monsters);
        // Places count from 0. A piece that is no number turns into -1 and fails the same range
        // test.
        for (const std::string_view piece : Split(std::string_view(monsters).substr(open + 1, monsters.size() - open - 2), ','))
            if (const int place = ReadInt(piece).value_or(-1); place < 0 || place >= int(pool.size()))
                content.Complain(chapter, cell, "group {0} has places 0 to {1}, not \"{2}\"", *index, pool.size() - 1, piece);
    }
    if (monsterCount < 1 || monsterCount > MostMonsters)
        content.Complain(chapter, count, "1 to {0} monsters fit into the lane, not {1}", MostMonsters, monsterCount);

    bool isBoss = false;
    // Looks at the whole group, whichever places the brackets name. Bosses grow by a table of
    // their own, so the level is sought in the one that fits the monster. The first gap ends the
    // check of this stage.
    for (const std::string_view piece : pool)
    {
        const bool isThisBoss = DataHeroBase::GetIDToChar(ReadInt(piece).value_or(0)) == eCharacterType::Boss;
        isBoss |= isThisBoss;
        const bool isGrown = isThisBoss ? content.Table<boss_growth_statsData>().FindTable("level_", monsterLevel) != nullptr
                                        : content.Table<monster_growth_statsData>().FindTable("level_", monsterLevel) != nullptr;
        if (!isGrown)
            return content.Complain(
                chapter, level, "level {0} has no growth; the monsters would be as weak as on the first stage", monsterLevel);
    }
    if (isBoss != (number == 10))
        content.Complain(chapter, cell, number == 10 ? "the tenth stage has a boss" : "only the tenth stage has a boss");
}

template<class Row> void CheckChapters(Content& content)
{
    const TableLoader<Row>& chapters = content.Table<Row>();
    if (chapters.GetTotal() == 0) content.Complain(chapters.TableName(), "the tribe has no chapter");
    for (int i = 0; i < chapters.GetTotal(); i++)
    {
        const Row& chapter = chapters.Get(i);
        // The position in the table counts: each chapter ends ten stages after the one before, and
        // the last is open, written as 0. Three chapters need 10, 20 and 0.
        const int end = i + 1 < chapters.GetTotal() ? (i + 1) * 10 : 0;
        if (chapter.stage_max_ != end)
            content.Complain(chapter, "stage_max", "chapter {0} ends at {1}, not {2}", i + 1, end, chapter.stage_max_);
        if (chapter.wave_count_ < 1) content.Complain(chapter, "wave_count", "a stage has at least one wave");
        if (!content.HasTemplateNamed(chapter.bgimage_))
            content.Complain(chapter, "bgimage", "there is no background \"{0}\"", chapter.bgimage_);
        for (int number = 1; number <= 10; number++) CheckStage(content, chapter, number);
    }
}
}

void CheckStages(Content& content)
{
    CheckChapters<stage_hu_tableData>(content);
    CheckChapters<stage_fi_tableData>(content);
    CheckChapters<stage_an_tableData>(content);
    CheckChapters<stage_na_tableData>(content);
}
