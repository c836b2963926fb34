/*
 * Builds the rows of both quest tabs in one grid and keeps the list of the open tab in order.
 * InitQuestPanel must run first, as it creates the rows and ties the toggles to TabArrayItem.
 * Changing the tab sets the layout and sorts both lists, which also hides the rows of the other
 * tab. From then on the fixed step lets the visible tab's rows follow their counters and sorts
 * again when one of them changes state.
 */
#include "features/quests/PopupQuestPannel.h"

#include "engine/widgets/Lines.h"
#include "engine/widgets/Scroll.h"
#include "engine/widgets/Toggle.h"
#include "features/quests/QuestListItem.h"
#include "rules/DataGlobal.h"
#include "startup/content/ResourcesLoader.h"
#include "state/DataUserMgr.h"
#include "ui/widgets/Choice.h"

#include <algorithm>

COMPONENTS(PopupQuestPannel)

void PopupQuestPannel::InitQuestPanel(PopupQuest* popupQuest)
{
    Choice::WhenMade(QuestToggle_, [this](int tab) { TabArrayItem(TAB_Quest(tab)); });

    SceneObject* daily = ResourcesLoader::FindTemplate(QuestDailyListResources_);
    for (const auto& [kind, quest] : DataGlobal::LstQuestDaily)
    {
        // A kind without a quest at this moment gets no row, and none is added later.
        if (kind == eDaily::none || DataGlobal::CheckQuestDaily(kind) == eFind::none) continue;
        auto* row = GUtil::AddChildTemplate<QuestDailyListItem>(gridLayout_, daily, NameOf(kind), false);
        row->InitQuestDailyItem(this, kind, popupQuest);
        QuestDailyItemList_.push_back(row);
    }
    SceneObject* achievement = ResourcesLoader::FindTemplate(QuestAchievementListResources_);
    for (const auto& [kind, levels] : DataGlobal::LstQuestAchievement)
    {
        if (kind == eAchievement::none || !QuestAchievementListItem::IsOpen(DataGlobal::CheckQuestAchievement(kind))) continue;
        auto* row = GUtil::AddChildTemplate<QuestAchievementListItem>(gridLayout_, achievement, NameOf(kind), false);
        row->InitQuestAchievementItem(this, kind);
        QuestAchievementItemList_.push_back(row);
    }
}

void PopupQuestPannel::TabArrayItem(TAB_Quest eTab)
{
    constexpr float InsetUnderTimer = 220, InsetUnderTabs = 128, RowGap = 20;
    const bool isDaily = eTab == DAILY_TAB;
    eTabQuest_ = eTab;
    InitTab(isDaily);
    timerObject_->SetActive(isDaily);
    // Called at once so that the timer and the rows are up to date before the first regular step.
    // It needs eTabQuest_ and the timer's visibility, which are set above.
    OnFixedStep();

    RectTransform viewport = QuestScrollRect_->Owner()->GetRect();
    viewport.SetOffsets(viewport.OffsetMin(), {viewport.OffsetMax().x, isDaily ? -InsetUnderTimer : -InsetUnderTabs});
    QuestScrollRect_->Owner()->SetRect(viewport);
    // The grid has one cell height for all its rows, so it is taken from the first row of the tab
    // that is shown.
    if (const Rows& rows = isDaily ? QuestDailyItemList_ : QuestAchievementItemList_; !rows.empty())
        gridLayout_->cell.y = rows.front()->questItemRect_->Size().y + RowGap;

    SortList();
    QuestScrollRect_->SetPlace({0, 1});
}

// Set silently, since the toggle's own callback would lead back into TabArrayItem.
void PopupQuestPannel::InitTab(bool tabInit) { QuestToggle_[tabInit ? DAILY_TAB : ACHIEVEMENT_TAB]->SetOnSilently(true); }

void PopupQuestPannel::SortList()
{
    Sort(QuestDailyItemList_, eTabQuest_ == DAILY_TAB);
    Sort(QuestAchievementItemList_, eTabQuest_ == ACHIEVEMENT_TAB);
}

void PopupQuestPannel::Sort(Rows& rows, bool isOnTab)
{
    for (const auto& row : rows)
    {
        // IsShow also loads the row's state and count, so the sort below compares fresh values.
        // Off the tab it is not called, and the row is just hidden.
        const bool isShown = isOnTab && row->IsShow();
        if (isShown) row->Refresh();
        row->Owner()->SetActive(isShown);
    }
    // Hidden rows go last, claimed ones after unclaimed ones, and within each group the higher
    // rate comes first. Unclaimed rows at 0.2 and 0.9 and a claimed one at 1.0 end up as 0.9, 0.2,
    // 1.0. Equal rows keep their order, so they do not jump about.
    std::ranges::stable_sort(rows, {},
        [](const Ref<QuestListItem>& row) { return std::tuple(!row->Owner()->IsActive(), row->IsClaimed(), -row->Rate()); });
    // Moving each row to the end in turn gives the grid the order of the list.
    for (const auto& row : rows) row->Owner()->SetLastSibling();
}

void PopupQuestPannel::OnFixedStep()
{
    const DataTime& time = DataUserMgr::Instance().DataTime;
    if (timerObject_->IsActive() && day_.Tick(time.ResetUtcTime)) timerText_->SetText(time.DiffResetSecondString());

    // The lane fights on behind the popup, and at midnight the day's quests begin anew.
    bool isMoved = false;
    // The |= does not stop at the first true, so each row gets its Follow call. The sort waits
    // until the loop is over because it reorders the very list that is being walked.
    for (const auto& row : eTabQuest_ == DAILY_TAB ? QuestDailyItemList_ : QuestAchievementItemList_) isMoved |= row->Follow();
    if (isMoved) SortList();
}
