/*
 * Keeps one place of the board: the card item in it, the lock and hold that keep the finger away,
 * and the effects played over it. New and existing cards both pass through Take, which makes the
 * item on first use and refills it afterwards. Whether the slot is empty is read from the item's
 * card, not from the item, since a hidden item stays behind when its card goes. Press, move and
 * drop are handed on to the callbacks given to InitMergeCardAction, which has to run before they
 * have any effect.
 */
#include "merge/board/MergeNormalCardSlot.h"

#include "merge/MergeManager.h"
#include "merge/board/CardCreateTimer.h"
#include "merge/board/Tab_1.h"
#include "merge/board/Tab_MergePanel.h"
#include "merge/events/EventManager.h"
#include "rules/merge/CardCreateInformation.h"
#include "scene/RectTransformExtensions.h"
#include "ui/main/TabManager.h"

COMPONENTS(MergeNormalCardSlot)

void MergeNormalCardSlot::InitMergeCardAction(
    std::function<void(MergeCardItem*)> press, std::function<void()> move, std::function<void(bool)> drop)
{
    GUtil::SetActive(effectScript_, false);
    clickSlotItem_ = std::move(press);
    itemMoveCallback_ = std::move(move);
    dropSlotItem_ = std::move(drop);
}

// ---- its card ----

int MergeNormalCardSlot::Level() const { return IsEmptyCard() ? 0 : GetCard()->cardInfo_->cardLevel_; }
int MergeNormalCardSlot::CardID() const { return IsEmptyCard() ? 0 : GetCard()->cardInfo_->cardID_; }
bool MergeNormalCardSlot::IsHighLight() const { return !IsEmptyCard() && GetCard()->IsHighLight(); }

void MergeNormalCardSlot::SetMergeCardSlotCreate(
    const std::shared_ptr<CardInformation>& kind, bool isDirection, bool isEventCard, bool isVipBonusEffect)
{
    const bool isBusy = TabManager::Instance().IsShowUIEffect();
    // While an effect is shown the request is dropped, not queued; only fever mode lets the card
    // through, and then it appears without a flight.
    if (!kind || (isBusy && !EventManager::Instance().mFeverMode)) return;
    const auto card = std::make_shared<CardCreateInformation>();
    card->MakeFirst(kind);
    Take(card, isVipBonusEffect);
    if (!isDirection || isEventCard || isBusy) return;

    // The slot already owns the card during the flight, so it counts as filled; only the item is
    // hidden until the callback shows it.
    isCreate_ = true;
    GUtil::SetActive(currentMergeCardItem_, false);
    TabManager::Board()->GetCreateTimer()->CardCreateEffectUpdate(*kind, Owner()->WorldPosition(), WhileAlive(this, [this] {
        isCreate_ = false;
        ShowCard();
    }));
}

void MergeNormalCardSlot::SetMergeCardSlotCreate(const Card& card) { Take(card, false); }

void MergeNormalCardSlot::Take(const Card& card, bool isVipBonusEffect)
{
    // An item left by an earlier card is refilled. It may still be hidden from the time the slot
    // was emptied, hence ShowCard below.
    if (currentMergeCardItem_) SetMergeCardSlotData(card, isVipBonusEffect);
    else currentMergeCardItem_ = MergeManager::MergeCardCreate(card, Owner(), isVipBonusEffect);
    currentMergeCardItem_->Settle();
    ShowCard();
    SetMergeCardLock(false);
}

void MergeNormalCardSlot::SetMergeCardSlotData(const Card& card, bool isVipBonus)
{
    if (!currentMergeCardItem_) return;
    currentMergeCardItem_->CycleTimeReset();
    currentMergeCardItem_->InitializeCardItem(card, false, isVipBonus);
    currentMergeCardItem_->Settle();
    // An emptied item is hidden, not dropped, so GetCardItemData still returns it while
    // IsEmptyCard is true.
    if (IsEmptyCard()) GUtil::SetActive(currentMergeCardItem_, false);
}

void MergeNormalCardSlot::SetMergeCardSlotItem(MergeCardItem* item)
{
    // With null the slot is left without an item, and the next Take makes a new one. The item held
    // until now is neither hidden nor moved here.
    currentMergeCardItem_ = item;
    if (!item) return;
    item->Owner()->SetParent(Owner());
    item->Owner()->SetPosition({});
}

void MergeNormalCardSlot::ClearMergeCardSlotData()
{
    SetMergeCardSlotData(nullptr, false);
    SetMergeCardLock(false);
}

void MergeNormalCardSlot::ShowCard()
{
    if (!IsEmptyCard()) GUtil::SetActive(currentMergeCardItem_, true);
}

void MergeNormalCardSlot::EventCard()
{
    if (currentMergeCardItem_) currentMergeCardItem_->EventCard(true);
}

void MergeNormalCardSlot::ClearEventCard()
{
    if (currentMergeCardItem_) currentMergeCardItem_->EventCard(false);
}

void MergeNormalCardSlot::ResetMergeCardItem()
{
    if (const Card card = GetCard()) card->ResetDataHero();
}

// ---- when it takes no finger ----

void MergeNormalCardSlot::SetMergeCardLock(bool isLock)
{
    cardSlotLock_ = isLock;
    lockingImage_->SetActive(isLock);
}

void MergeNormalCardSlot::SetHeld(bool isHeld)
{
    isHeld_ = isHeld;
    if (currentMergeCardItem_) currentMergeCardItem_->OnClickCard(isHeld);
}

// ---- effects ----

void MergeNormalCardSlot::MergeEffect(
    const CardInformation& source, const CardInformation& target, bool isDirection, CardMergeEffect::Done done)
{
    // Level() reads the card that is in the slot now, so the merged card must be put there before
    // the effect is asked for.
    const bool isMax = Level() == CardInformation::HighLightLevel;
    // Behind another tab an ordinary effect would stand still, and keep the slot from the next automatic merge.
    if (!isDirection || (!isMax && !IsActiveAndEnabled())) return done(false);
    if (isMax) TabManager::Instance().mTab_Merge_->EffectDisableObjectVisible(true);
    effectScript_->SetMergeEffect(source, target, isMax, Owner(), std::move(done));
}

void MergeNormalCardSlot::FinishEffects()
{
    effectScript_->CancelEffect();
    ShowCard();
}

// ---- the finger ----

bool MergeNormalCardSlot::IsCurrentPositionSlotBound(Vector2 inGrid) const
{
    // Measured from the slot's centre: a slot 100 wide takes points less than 50 to either side,
    // and a point exactly on the edge is outside. A locked slot takes none.
    const Vector2 away = inGrid - Owner()->Position(), reach = cardSlotRect_->Owner()->Size() * 0.5f;
    return !cardSlotLock_ && std::abs(away.x) < reach.x && std::abs(away.y) < reach.y;
}

float MergeNormalCardSlot::RateCurrentPositionSlotBound(SceneObject* rectangle) const
{
    return cardSlotLock_ ? 0 : RectTransformExtensions::CheckForOverlapRate(cardSlotRect_, rectangle);
}

void MergeNormalCardSlot::OnClickMergeCardSlot()
{
    // Running effects are ended even if the slot is locked or held; only the press callback
    // depends on those. It may receive null when no card has been here yet.
    FinishEffects();
    if (!cardSlotLock_ && !isHeld_ && clickSlotItem_) clickSlotItem_(GetCardItemData());
}

void MergeNormalCardSlot::OnMergeItemDrag()
{
    if (itemMoveCallback_) itemMoveCallback_();
}

void MergeNormalCardSlot::OnMergeItemDrop()
{
    if (dropSlotItem_) dropSlotItem_(false);
    ShowCard();
}
