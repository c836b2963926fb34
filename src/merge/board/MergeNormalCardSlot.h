// One of the board's twelve slots. It holds at most one card, plays the merges into it, and tells the board of the finger.
// Its card item is made once; when the card goes, the item is hidden and waits for the next.
#pragma once

#include "merge/board/CardMergeEffect.h"
#include "merge/board/MergeCardItem.h"

class MergeNormalCardSlot : public RectTransformBehaviour
{
public:
    using Card = std::shared_ptr<CardCreateInformation>;

    Ref<Image> cardSlotRect_;
    Ref<SceneObject> lockingImage_;
    Ref<CardMergeEffect> effectScript_;

    void InitMergeCardAction(
        std::function<void(MergeCardItem*)> press, std::function<void()> move, std::function<void(bool)> drop);

    // ---- its card ----

    MergeCardItem* GetCardItemData() const { return currentMergeCardItem_.Get(); } // none before the first card
    Card GetCard() const { return currentMergeCardItem_ ? currentMergeCardItem_->GetCardInformation() : nullptr; }
    bool IsEmptyCard() const { return !GetCard(); }
    int Level() const;  // 0 without a card
    int CardID() const; // 0 without a card
    bool IsHighLight() const;
    bool IsCardShown() const { return !IsEmptyCard() && GUtil::IsActive(currentMergeCardItem_); }    // it has landed
    bool GetUseCardSlot() const { return !IsEmptyCard() && currentMergeCardItem_->IsUseCard(); }     // it fights in the lane
    bool IsResting() const { return currentMergeCardItem_ && currentMergeCardItem_->IsRecycling(); } // it has just left the lane
    bool IsEventCard() const { return currentMergeCardItem_ && currentMergeCardItem_->IsEventCard(); }

    // A new card of that kind; with `isDirection` it flies in from the Summon button, unless it is a gift.
    void SetMergeCardSlotCreate(
        const std::shared_ptr<CardInformation>& kind, bool isDirection, bool isEventCard, bool isVipBonusEffect);
    void SetMergeCardSlotCreate(const Card& card);                // one that exists already
    void SetMergeCardSlotData(const Card& card, bool isVipBonus); // in place of its card; none empties the slot
    void SetMergeCardSlotItem(MergeCardItem* item);               // from another slot
    void ClearMergeCardSlotData();
    void ShowCard();
    void EventCard();
    void ClearEventCard();
    void ResetMergeCardItem(); // its hero has full health again

    // ---- when it takes no finger ----

    bool GetCardSlotOpen() const { return !cardSlotLock_; }
    void SetMergeCardLock(bool isLock);
    bool IsHeld() const { return isHeld_; } // its card waits for the server to merge it
    void SetHeld(bool isHeld);

    // ---- effects ----

    void MergeEffect(const CardInformation& source, const CardInformation& target, bool isDirection, CardMergeEffect::Done done);
    bool IsMergeEffect() const { return effectScript_->isMergeEffect_; }
    bool MergeEffectVisible() const { return effectScript_->isMergeMax_; } // that of a special merge
    bool isCreateEffect() const { return isCreate_; }
    void HideEffect() { effectScript_->HideEffect(); }
    void SpecialMergeEffectDisable() { effectScript_->SpecialMergeEffectDisable(); }
    void FinishEffects(); // its card is there at once

    // ---- the finger ----

    Image* GetCardSlotBackground() const { return cardSlotRect_.Get(); }
    bool IsCurrentPositionSlotBound(Vector2 inGrid) const;
    float RateCurrentPositionSlotBound(SceneObject* rectangle) const; // the share of the slot that it covers
    void OnClickMergeCardSlot();
    void OnMergeItemDrag();
    void OnMergeItemDrop();

    FIELDS_OF(RectTransformBehaviour, cardSlotRect_, lockingImage_, effectScript_)
    CALLS_OF(RectTransformBehaviour, OnClickMergeCardSlot, OnMergeItemDrag, OnMergeItemDrop)

private:
    void Take(const Card& card, bool isVipBonusEffect);

    Ref<MergeCardItem> currentMergeCardItem_;
    bool isCreate_ = false; // its card is still flying in
    bool cardSlotLock_ = false, isHeld_ = false;
    std::function<void(MergeCardItem*)> clickSlotItem_;
    std::function<void()> itemMoveCallback_;
    std::function<void(bool)> dropSlotItem_;
};
