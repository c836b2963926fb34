/*
 * Connects the quest popup with its panel: the rows are built at first use, and each reset picks
 * the tab to open.
 */
#include "features/quests/PopupQuest.h"

#include "features/quests/PopupQuestPannel.h"
#include "rules/DataGlobal.h"

COMPONENTS(PopupQuest)

void PopupQuest::OnFirstUse() { questPanel_->InitQuestPanel(this); }

void PopupQuest::Reset()
{
    Create_Obj();
    // Daily quests win when both tabs or neither have something to claim. The achievements open
    // only when they alone do.
    const bool isDaily = DataGlobal::IsQuestDaily() || !DataGlobal::IsQuestAchievement();
    questPanel_->TabArrayItem(isDaily ? PopupQuestPannel::DAILY_TAB : PopupQuestPannel::ACHIEVEMENT_TAB);
}
