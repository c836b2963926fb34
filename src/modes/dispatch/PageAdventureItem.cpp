/*
 * Shows one offer and keeps its row in step with the offer's state. AdventureItemSet binds the
 * table and draws everything; after that OnFixedStep compares the state with the one last shown
 * and redraws on a change. The table is shared with the dispatch popup, which puts heroes straight
 * into it, so closing the popup unsent has to undo that. Anything that affects other rows goes
 * through the page.
 */
#include "modes/dispatch/PageAdventureItem.h"

#include "engine/widgets/Button.h"
#include "features/quests/QuestRewardItem.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/special/SpecialCardExchangeItem.h"
#include "modes/dispatch/PageHeroAdventure.h"
#include "rules/modes/ExplorationTable.h"
#include "scene/TextTable.h"
#include "state/DataUserMgr.h"
#include "ui/markers/CheckPoint.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PageAdventureItem)

bool PageAdventureItem::IsIdle() const { return tableData_->eFind == eFind::none; }

void PageAdventureItem::AdventureItemSet(const std::shared_ptr<ExplorationTable>& table, PageHeroAdventure* page)
{
    tableData_ = table;
    pageHeroAdventure_ = page;
    // Without an offer the row keeps its old look, and OnFixedStep does nothing.
    if (!table) return;
    itemButton_->Owner()->Get<CheckPoint>()->mValue = table->ID;
    TextTable::SetText(itemName_, table->Name);
    ShowTime();
    ShowReward();
    UpdateExploraitonHero();
    SetButtonState();
}

void PageAdventureItem::ShowTime()
{
    progressImage_->fillAmount = tableData_->Rate();
    progressTimer_->SetText(tableData_->DiffTime());
}

void PageAdventureItem::ShowReward()
{
    RewardList item, hero; // there is room for the first only
    // An item comes before a hero; a hero is shown only if the offer has no items.
    if (!tableData_->LstItem.empty()) item.push_back(tableData_->LstItem.front());
    else if (!tableData_->LstHero.empty()) hero.push_back(tableData_->LstHero.front());
    std::vector cells{rewardItem_};
    QuestRewardItem::Show(cells, this, item, hero);
}

void PageAdventureItem::UpdateExploraitonHero()
{
    const ExplorationTable& offer = *tableData_;
    for (size_t i = 0; i < heroCardItem_.size(); i++)
    {
        GUtil::SetActive(heroCardItem_[i], i < offer.LstTribe.size());
        if (i >= offer.LstTribe.size()) continue;
        // Places without a prepared hero get a null card. Tribe and grade are passed less one, so
        // tribe 3 goes in as 2.
        const auto hero =
            i < offer.LstTribeHero.size() ? DataUserMgr::Instance().GetCardInformation(offer.LstTribeHero[i]) : nullptr;
        heroCardItem_[i]->InitCardExplotionImageSet(hero, int(offer.LstTribe[i]) - 1, int(offer.eGrade) - 1);
    }
}

// The cast works only while both enums have the same order: a state put into one must go into the
// other at the same place.
void PageAdventureItem::SetButtonState() { SetButton(BTN_STATE(tableData_->eFind)); }

void PageAdventureItem::SetButton(BTN_STATE state)
{
    constexpr int TextSend = 602027, TextAway = 602028, TextDone = 602029;
    shown_ = state;
    TextTable::SetText(dispatchText_, TextSend);
    TextTable::SetText(completeText_, state == COMPLETE ? TextDone : TextAway);
    GUtil::SetActive(itemButton_, state == READY);
    GUtil::SetActive(GetButton_, state == REWARD);
    complete_->SetActive(state == PROGRESS || state == COMPLETE);
    Owner()->Get<Image>()->sprite = Sprites::Find("shapes", state == REWARD ? "entry-ready" : "entry");
    time_->SetActive(state != REWARD);
    home_->SetActive(state == REWARD);
    // A completed offer hides its whole row, whatever was set on the parts above.
    Owner()->SetActive(state != COMPLETE);
}

void PageAdventureItem::OnFixedStep()
{
    if (!tableData_) return;
    if (tableData_->eFind == eFind::find && left_.Tick(tableData_->EndTime)) ShowTime();
    // SetButton stores the state in shown_, so the lines below run once for each change and not at
    // every step.
    if (BTN_STATE(tableData_->eFind) == shown_) return;
    if (shown_ == READY) UpdateExploraitonHero(); // heroes who have come back stay in the picture
    ShowTime();
    SetButtonState();
    pageHeroAdventure_->ShowBulkButtons();
}

void PageAdventureItem::OnClickAdventureDispatch()
{
    TutorialManager::Report(TutorialID::UnlockExploration, GuideStep::TabWindow);
    // The other idle offers give up their heroes first, so that the popup can use them here. This
    // offer keeps its own, which the popup takes over.
    pageHeroAdventure_->RemoveHeroAction(tableData_.get());
    PopupManager::Instance().ShowPopupAdventureDispatch(tableData_, WhileAlive(this, [this](bool isSent) {
        // The popup has worked on this very table, so its choices are cleared if nothing was sent.
        if (!isSent) tableData_->InitTable();
        AdventureItemSet(tableData_, pageHeroAdventure_.Get());
        pageHeroAdventure_->RemoveHeroAction(tableData_.get());
    }));
}

void PageAdventureItem::OnClickReward()
{
    if (tableData_->IsEnableReward()) pageHeroAdventure_->Claim(tableData_->ID);
}
