/*
 * Gives each row the highest level of its grade; index 0 asks for grade 1, index 1 for grade 2.
 */
#include "features/heroes/PopupHeroGradeInfo.h"

#include "scene/TextTable.h"
#include "tables/JsonTableMgr.h"

COMPONENTS(PopupHeroGradeInfo)

void PopupHeroGradeInfo::Reset()
{
    for (size_t i = 0; i < textGradeTable_.size(); i++)
        TextTable::SetText(textGradeTable_[i], 400037, {JsonTableMgr::Instance().SpecialLevelUpMax(eHeroGradeType(i + 1))});
}
