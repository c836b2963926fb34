// One cell of the grid of special heroes. It holds the hero's card, a little smaller than in the hero list.
#pragma once

#include "merge/special/SpecialMergeCardItem.h"

class MergeSpecialCardSlot : public Component
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;

    SpecialMergeCardItem* GetMergeCardItem() const { return mergeItem_.Get(); }
    Card GetCardInformation() const { return mergeItem_ ? mergeItem_->GetCardInformation() : nullptr; }

    void InitMergeSpecialCardSlot(const Card& card, bool isDeck);
    void NullMergeSpecialCardSlot();
    void SetCheckObjectDisable(bool isChecked);

private:
    Ref<SpecialMergeCardItem> mergeItem_; // made with the first card
};
