/*
 * Builds guide topics from table rows and finds the rows of tutorials, by ID alone or by ID and
 * step; an unknown key gives null, which callers have to expect.
 */
#include "rules/DataGlobal.h"
#include "rules/tutorial/GameGuide.h"
#include "tables/stages/GuideTables.h"

GameGuide::GameGuide(const game_guideData& row)
    : Name(row.name_),
      TitleName(row.title_name_),
      Description_01(row.description_01_),
      Image_01(row.image_01_),
      Description_02(row.description_02_),
      Image_02(row.image_02_)
{
}

const tutorial_info_tableData* DataGlobal::GetTutorialInfo(int id)
{
    // The table yields a pointer to its row pointer, so it is tested before it is followed.
    const auto* row = TutorialInfoTable.Find(id);
    return row ? *row : nullptr;
}

const tutorial_viewinfo_tableData* DataGlobal::GetTutorialViewInfo(int id, int step)
{
    // Stays null if Get finds nothing to write.
    const tutorial_viewinfo_tableData* row = nullptr;
    TutorialViewInfoTable.Get(id, step, row);
    return row;
}
