// The start of the game on this content: whatever it would only write into its log counts here.
#include "tools/check/LogComplaints.h"

#include "rules/progress/ZOrnaChapter.h"
#include "tables/JsonTableMgr.h"
#include "tables/heroes/SkillIndex.h"

void CheckStart(Content& content, const std::filesystem::path& packed)
{
    const LogComplaints complaints(content);
    JSONLoader::ReadTextsFrom(packed);
    JsonTableMgr& tables = JsonTableMgr::Instance();
    tables.InitJsonTableMgr();
    for (int i = 0; i < tables.TotalHuIdleChapter(); i++)
    {
        ZOrnaChapter chapter;
        tables.MakeHuIdleChapter(i, chapter);
    }
    UnitBaseSkillTableDatasManager::Instance();
}
