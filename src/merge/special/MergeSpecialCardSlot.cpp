/*
 * Keeps one card item for the cell and reuses it for whichever hero the cell shows. Until the
 * first hero comes there is no item, so emptying or marking such a cell does nothing.
 */
#include "merge/special/MergeSpecialCardSlot.h"

#include "startup/content/ResourcesManager.h"

COMPONENTS(MergeSpecialCardSlot)

void MergeSpecialCardSlot::InitMergeSpecialCardSlot(const Card& card, bool isDeck)
{
    if (!mergeItem_)
    {
        mergeItem_ = ResourcesManager::Instance().InstantiateObject<SpecialMergeCardItem>("MergeSpecialCardItem_", Owner());
        mergeItem_->Owner()->SetScale({0.7f, 0.7f, 1});
    }
    GUtil::SetActive(this, true);
    GUtil::SetActive(mergeItem_, true);
    mergeItem_->InitializeCardItem(card, -1, isDeck);
    mergeItem_->UpdateStateCard();
}

void MergeSpecialCardSlot::NullMergeSpecialCardSlot()
{
    if (!mergeItem_) return;
    // The item itself is kept, hidden, for the next hero.
    mergeItem_->InitializeCardItem(nullptr, -1, false);
    GUtil::SetActive(mergeItem_, false);
}

void MergeSpecialCardSlot::SetCheckObjectDisable(bool isChecked)
{
    if (mergeItem_) mergeItem_->SetCheckObjectDisable(isChecked);
}
