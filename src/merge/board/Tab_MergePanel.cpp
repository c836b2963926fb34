/*
 * Fills the board with new cards, answers questions about it and passes reveals on to the effect
 * component. Each new card goes through SetMergeCardSlotCreate of a free slot, and the callers
 * differ in how they choose the slot and whether a charge is checked or counted. The questions
 * walk the slots afresh each time, so there is no second record to keep in step. The slots and the
 * saved colours come from OnFirstFrame, before which most of this finds an empty list.
 */
#include "merge/board/Tab_MergePanel.h"

#include "engine/animation/Animator.h"
#include "engine/widgets/Lines.h"
#include "merge/Special_Slot.h"
#include "merge/board/CardCreateTimer.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/TabUIEffect.h"
#include "merge/events/EventManager.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "rules/quests/Quests.h"
#include "state/DataUserMgr.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"

#include <algorithm>

COMPONENTS(Tab_MergePanel)

namespace
{
// Both tests are needed: a locked slot may be empty, but no card may be put there.
bool IsFreeSlot(const Ref<MergeNormalCardSlot>& slot) { return slot->GetCardSlotOpen() && slot->IsEmptyCard(); }
}

CardCreateTimer* Tab_MergePanel::GetCreateTimer() const { return isCreateTimer_.Get(); }
Special_Slot* Tab_MergePanel::GetClickSpecialSlot() const { return clickCardSlotItem_.Get(); }

// ---- new cards ----

Tab_MergePanel::eNormalCardResult Tab_MergePanel::CreateNormalCard(int cardLevel, bool isHighlight, bool isVipBonusEffect)
{
    const bool canPay = CardCreateTimer::IsCreate() || EventManager::Instance().mFeverMode;
    return canPay ? SetCardCreate(cardLevel, isHighlight, isVipBonusEffect) : FailNoCharge;
}

Tab_MergePanel::eNormalCardResult Tab_MergePanel::SetCardCreate(int cardLevel, bool isHighlight, bool isVipBonusEffect)
{
    // A reveal blocks new cards with the same answer as a missing charge, but a fever goes on
    // through it.
    if (TabManager::Instance().IsShowUIEffect() && !EventManager::Instance().mFeverMode) return FailNoCharge;
    Slot* slot = FirstFreeSlot();
    if (!slot) return FailEmptySlot;
    const auto kind = DataUserMgr::Instance().GetCardInformation(cardLevel, CardInformation::NORMAL, isHighlight);
    // Missing card data is answered like a missing charge too. Nothing has been placed or counted
    // by then.
    if (!kind || kind->cardID_ == 0) return FailNoCharge;

    slot->SetMergeCardSlotCreate(kind, IsActiveAndEnabled(), false, isVipBonusEffect);
    // Quests and recorder count only a card that was really placed, which is why they come after
    // all the refusals.
    DataGlobal::AddQuestAchievement(eAchievement::acquire_c_hero, 1);
    DataGlobal::AddQuestDaily(eDaily::gethero, 1);
    DataGlobal::Recorder.AddCard(kind.get());
    return Success;
}

Tab_MergePanel::Slot* Tab_MergePanel::FirstFreeSlot() const
{
    const auto free = std::ranges::find_if(normalCardSlotList_, IsFreeSlot);
    return free == normalCardSlotList_.end() ? nullptr : free->Get();
}

void Tab_MergePanel::AddHeroPrevMax() { AddForCharge(CardInformation::HighLightLevel - 1, false); }
void Tab_MergePanel::AddHero10Plus() { AddForCharge(CardInformation::HighLightLevel, true); }

// Leaves out the check for a charge but counts one all the same. On a full board it does nothing,
// and no charge is counted.
void Tab_MergePanel::AddForCharge(int cardLevel, bool isHighlight)
{
    Slot* slot = FirstFreeSlot();
    if (!slot) return;
    slot->SetMergeCardSlotCreate(
        DataUserMgr::Instance().GetCardInformation(cardLevel, CardInformation::NORMAL, isHighlight), false, false, false);
    isCreateTimer_->CreateCardCount();
}

// Collects all free slots first, so that each has a chance in the draw; the other ways of adding a
// card take the first one. A second gift card is refused while one lies on the board.
Tab_MergePanel::Slot* Tab_MergePanel::AddEventCard(int heroid)
{
    std::vector<Ref<Slot>> free;
    std::ranges::copy_if(normalCardSlotList_, std::back_inserter(free), IsFreeSlot);
    if (free.empty() || IsEventCard()) return nullptr;
    Slot& slot = *free[size_t(GUtil::Rand(int(free.size())))];
    slot.SetMergeCardSlotCreate(DataUserMgr::Instance().GetCardInformation(heroid), true, true, false);
    if (slot.IsEmptyCard()) return nullptr; // the board is busy, or there is no such card
    // Marked only after the card has arrived, since the mark belongs to a slot that holds one.
    slot.EventCard();
    return &slot;
}

void Tab_MergePanel::ClearEventCardSlot(Slot* slot)
{
    if (slot) slot->ClearEventCard();
}

void Tab_MergePanel::ClearCardSlot(Slot* slot)
{
    if (slot) slot->ClearMergeCardSlotData();
}

// ---- questions ----

int Tab_MergePanel::TotalNormalCardSlot() const { return int(normalCardSlotList_.size()) - IsEmptyNormalCardSlotCount(); }

int Tab_MergePanel::IsEmptyNormalCardSlotCount() const
{
    // Asks only whether there is a card, not whether the slot is open as IsFreeSlot does.
    return int(std::ranges::count_if(normalCardSlotList_, &Slot::IsEmptyCard));
}

bool Tab_MergePanel::IsEmptySlot(int index) const
{
    return index >= 0 && index < int(normalCardSlotList_.size()) && normalCardSlotList_[size_t(index)]->IsEmptyCard();
}

int Tab_MergePanel::GetMaxNormalCardLevel() const
{
    // Begins at 0, which is therefore the answer when there are no slots yet.
    int highest = 0;
    for (const Ref<Slot>& slot : normalCardSlotList_) highest = std::max(highest, slot->Level());
    return highest;
}

// Gathers the slots under their card ids, so equal cards end up together: cards 103, 101 and 103
// give 101 with one slot, then 103 with two. The result lives in a member that
// FindHighNormalCardSlotIDList fills as well, so calling either one overwrites what the other
// returned.
const Tab_MergePanel::SlotGroups& Tab_MergePanel::FindNormalCardSlotIDList()
{
    mLstNormalSlot.clear();
    for (const Ref<Slot>& slot : normalCardSlotList_)
        if (!slot->IsEmptyCard()) mLstNormalSlot.Add(slot->CardID(), slot);
    std::ranges::sort(mLstNormalSlot, std::less(), &SlotGroups::Entry::key);
    return mLstNormalSlot;
}

const Tab_MergePanel::SlotGroups& Tab_MergePanel::FindHighNormalCardSlotIDList()
{
    mLstNormalSlot.clear();
    // Left out are cards that already fight, the gift card and shining cards. A resting card is
    // not filtered here.
    for (const Ref<Slot>& slot : normalCardSlotList_)
        if (!slot->IsEmptyCard() && !slot->GetUseCardSlot() && !slot->IsEventCard() && !slot->IsHighLight())
            mLstNormalSlot.Add(slot->CardID(), slot);
    std::ranges::sort(mLstNormalSlot, std::greater(), &SlotGroups::Entry::key);
    return mLstNormalSlot;
}

bool Tab_MergePanel::IsMergeNormalCardSlot()
{
    // Each pair is seen in both orders and only the first card must be out of the fight. So one
    // idle and one fighting card count as a pair, while two that both fight don't.
    for (const Ref<Slot>& one : normalCardSlotList_)
        for (const Ref<Slot>& other : normalCardSlotList_)
            if (one != other && !one->IsEmptyCard() && !one->GetUseCardSlot() && one->CardID() == other->CardID()) return true;
    return false;
}

bool Tab_MergePanel::isCardMergeEffect() const { return std::ranges::any_of(normalCardSlotList_, &Slot::MergeEffectVisible); }

int Tab_MergePanel::GetEventCardIndex() const
{
    const auto gift = std::ranges::find_if(
        normalCardSlotList_, [](const auto& slot) { return slot->GetCardSlotOpen() && slot->IsEventCard(); });
    return gift == normalCardSlotList_.end() ? -1 : int(gift - normalCardSlotList_.begin());
}

// ---- the whole board ----

void Tab_MergePanel::StartFeverPanelAni()
{
    GUtil::SetActive(animator_, true);
    for (const Ref<Image>& image : feverAniChangeImages_) image->color = feverColor_;
    for (const Ref<Slot>& slot : normalCardSlotList_) slot->GetCardSlotBackground()->color = {0, 0, 0, 1};
}

void Tab_MergePanel::EndFeverPanelAni()
{
    GUtil::SetActive(animator_, false);
    // Colours and images are matched by index, so the list of images must keep its order and
    // length after OnFirstFrame.
    for (size_t i = 0; i < saveColors.size(); i++) feverAniChangeImages_[i]->color = saveColors[i];
    // One colour, noted from the first slot, goes to all of them; the slots are taken to look
    // alike.
    for (const Ref<Slot>& slot : normalCardSlotList_) slot->GetCardSlotBackground()->color = saveBackgroundColor;
}

void Tab_MergePanel::MergeEffectHide()
{
    for (const Ref<Slot>& slot : normalCardSlotList_) slot->HideEffect();
}

void Tab_MergePanel::HeroCycleTimeReset()
{
    // Cards that aren't resting are left alone, and a slot without an item is passed over.
    for (const Ref<Slot>& slot : normalCardSlotList_)
        if (MergeCardItem* item = slot->GetCardItemData(); item && item->IsRecycling()) item->CycleTimeReset();
}

void Tab_MergePanel::MergeButtonImageChange(bool isActive) { isCreateTimer_->BtnClickSprite(isActive); }

void Tab_MergePanel::ResetMergeCardItem()
{
    for (const Ref<Slot>& slot : normalCardSlotList_) slot->ResetMergeCardItem();
}

void Tab_MergePanel::SpecialPannelOpen()
{
    MainMenuManager& menu = MainMenuManager::Instance();
    menu.OpenSpecialPanel(menu.IsEmptySpecialSlot());
    KRV_Helper::Instance().FA_LogMenu("stage_menu", 8);
}

// ---- reveals ----

void Tab_MergePanel::SpecialCardInformation(const Card& card, bool isNew, bool isHighlight)
{
    // Has to come before SpecialCardDirection, which starts the show with what was set here.
    // Without an effect component both do nothing, and the board never counts as busy.
    if (tabUIEffect_) tabUIEffect_->SetCardInformation(card, isNew, isHighlight);
}

void Tab_MergePanel::SpecialCardDirection()
{
    if (tabUIEffect_) tabUIEffect_->StartSpecialMergeCard();
}

void Tab_MergePanel::FirstNormalCardGetDirection()
{
    if (tabUIEffect_) tabUIEffect_->SetFirstNormalCardGet();
}

bool Tab_MergePanel::IsShowUIEffect() const { return tabUIEffect_ && tabUIEffect_->IsShowUIEffect(); }
