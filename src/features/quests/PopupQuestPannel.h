// The two tabs of the quest popup and their one list. Its rows are made once; after that they are only shown, hidden and moved.
#pragma once

#include "engine/objects/Component.h"
#include "ui/widgets/Countdown.h"

class Grid;
class PopupQuest;
class QuestListItem;
class Scroll;
class Text;
class Toggle;

class PopupQuestPannel : public Component
{
public:
    enum TAB_Quest
    {
        DAILY_TAB,
        ACHIEVEMENT_TAB
    };

    std::string QuestDailyListResources_, QuestAchievementListResources_; // paths of the rows
    Ref<Scroll> QuestScrollRect_;
    Ref<Grid> gridLayout_;                 // holds the rows
    std::vector<Ref<Toggle>> QuestToggle_; // by tab
    Ref<SceneObject> timerObject_;         // the time left of the day
    Ref<Text> timerText_;

    void InitQuestPanel(PopupQuest* popupQuest);
    void TabArrayItem(TAB_Quest eTab); // shows this tab from its top
    void InitTab(bool tabInit);        // marks the daily tab, or the other one
    void SortList();                   // redraws the rows: the furthest first, those that are claimed last

    void OnFixedStep() override;
    FIELDS(QuestDailyListResources_, QuestAchievementListResources_, QuestScrollRect_, gridLayout_, QuestToggle_, timerObject_,
        timerText_)

private:
    using Rows = std::vector<Ref<QuestListItem>>;
    static void Sort(Rows& rows, bool isOnTab);

    Rows QuestDailyItemList_, QuestAchievementItemList_;
    TAB_Quest eTabQuest_ = DAILY_TAB;
    Countdown day_;
};
