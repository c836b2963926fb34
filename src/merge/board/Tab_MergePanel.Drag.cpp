// The finger on the board. A press lifts a copy of the card, and the release decides: a tap sends the card into the lane or takes
// it out, a drop on another slot merges or swaps. A card that fights takes taps and others' drops, but is never lifted.
#include "merge/board/Tab_MergePanel.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/Screen.h"
#include "engine/animation/Tween.h"
#include "engine/widgets/Lines.h"
#include "engine/widgets/Touchable.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/MergeManager.h"
#include "merge/Refusal.h"
#include "merge/Special_Slot.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"
#include "ui/markers/CheckPointManager.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

namespace
{
constexpr float TapReach = 15; // pixels; a finger that moves so far drags
constexpr float LiftedScale = 1.2f;
constexpr float ShortWayBack = 0.15f, LongWayBack = 0.25f; // seconds

// Touches are in pixels but the card moves in canvas units: at a canvas scale of 2, a finger that
// moved 30 pixels moves the card 15 units.
Vector3 FingerMoveSince(Vector2 pixel) { return (Touching::Current().position - pixel) * (1 / Screen::CanvasScale()); }
}

// Starts a press: remembers the slot, the place of the card and the place of the finger, from
// which the moves and the release are worked out. The slot is found by the position of the item's
// parent in the grid, and an item that lies in no slot starts nothing.
void Tab_MergePanel::OnClickItemSelect(MergeCardItem* item)
{
    if (!item || !item->GetCardInformation()) return;
    if (item->IsRecycling()) return ShowRefusal(Refusal::Resting);
    const Vector3 inGrid = item->Owner()->Parent()->Position();
    const auto pressed =
        std::ranges::find_if(normalCardSlotList_, [&](const auto& slot) { return slot->IsCurrentPositionSlotBound(inGrid); });
    if (pressed == normalCardSlotList_.end()) return;
    clickIndex_ = int(pressed - normalCardSlotList_.begin());
    // A gift card opens its popup instead of being lifted. No press begins, so the moves and the
    // release that follow find nothing to do.
    if (item->IsEventCard())
    {
        InitClickCardItem();
        return PopupManager::Instance().ShowPopupPresent(
            item->GetCardInformation(), [](bool) { KRV_Helper::Instance().FA_LogMenu("stage_menu", 14); });
    }

    if (!clickCardItem_)
    {
        clickCardItem_ = ResourcesManager::Instance().InstantiateObject<MergeCardItem>("MergeCardItem_", Owner());
        clickCardItem_->Owner()->SetName("Click_MergeCardItem_");
        clickCardItem_->ClickItemRaycastDisable();
    }
    // For a card that fights the copy is filled in and placed as well, but stays hidden: the
    // release still needs it to recognise a tap.
    const bool isLifted = !item->IsUseCard();
    isPressed_ = true;
    clickCardPosition_ = inGrid + gridLayoutGroup_->Owner()->Position();
    currentClickPosition_ = Touching::Current().position;
    SceneObject* copy = clickCardItem_->Owner();
    // One copy serves all presses. A flight home from the last drop may still be running, and its
    // end would put the copy away in the middle of this press.
    Tween::StopAll(copy);
    copy->SetPosition(clickCardPosition_);
    copy->SetScale({LiftedScale, LiftedScale, 1});
    copy->SetActive(isLifted);
    clickCardItem_->InitializeCardItem(item->GetCardInformation(), true, false);
    clickCardItem_->Settle();
    item->OnClickCard(isLifted);
}

void Tab_MergePanel::OnClickItemMoving()
{
    if (isPressed_) clickCardItem_->Owner()->SetPosition(clickCardPosition_ + FingerMoveSince(currentClickPosition_));
}

// Decides what a press was. The checks run from the reasons to do nothing, through the tap, to the
// drop, and each way out either puts the copy away or hands it to a method that does.
void Tab_MergePanel::OnClickItemDrop(bool)
{
    if (!isPressed_) return;
    // The copy is brought up to the finger once more, since FindDropTarget measures where it lies
    // now.
    OnClickItemMoving();
    isPressed_ = false;
    Slot& source = *normalCardSlotList_[size_t(clickIndex_)];
    if (source.GetCard() != clickCardItem_->GetCardInformation()) return InitClickCardItem(); // it has gone meanwhile
    source.GetCardItemData()->Settle();
    if (TabManager::Instance().IsShowUIEffect()) return InitClickCardItem();
    if (Touching::Current().isCancelled) return FlyBack(ShortWayBack);

    Slot* target = FindDropTarget();
    const Vector2 finger = Touching::Current().position;
    const bool staysHome = target == &source || source.IsRectTransformPos(finger);
    // A tap needs a short way as well as the right place. A finger that went 9 pixels across and
    // 12 up has gone exactly 15, so it drags; at 9 and 11 it is about 14.2 and taps. The lane's
    // field counts too, for a finger that comes up there.
    if ((finger - currentClickPosition_).Length() < TapReach && (staysHome || IsBattleDisplayOn(finger)))
    {
        InitClickCardItem();
        return Tap(source);
    }
    // From here on the card is dropped, which one that fights can't be.
    if (source.GetUseCardSlot()) return InitClickCardItem();
    if (!target || target == &source) return FlyBack(ShortWayBack);
    // While this tutorial runs, only taps have an effect; a drop on another slot just puts the
    // copy away.
    if (TutorialManager::IsRunning(TutorialID::RegistBattle)) return InitClickCardItem();
    Drop(source, *target);
}

// Of the slots that the card touches, one with a card of its level; else the one that it covers most.
Tab_MergePanel::Slot* Tab_MergePanel::FindDropTarget() const
{
    // Lifted, the card reaches into all slots around its own, so it is measured at the size that it has when it lands.
    SceneObject* copy = clickCardItem_->Owner();
    const Vector3 lifted = copy->Scale();
    copy->SetScale({1, 1, 1});

    const Ref<Slot>& source = normalCardSlotList_[size_t(clickIndex_)];
    Slot* best = nullptr;
    // Pairs compare their first part first, so an equal level beats any cover. A level 3 card that
    // covers 0.2 of a level 3 slot and 0.7 of a level 5 slot claims {true, 0.2} and {false, 0.7},
    // and the level 3 slot wins. The card's own slot claims with false, so it can win by cover
    // alone, which means the card goes home.
    std::pair bestClaim{false, 0.0f};
    for (const Ref<Slot>& slot : normalCardSlotList_)
    {
        const float covered = slot->RateCurrentPositionSlotBound(clickCardItem_->GetRectTrans());
        const std::pair claim{slot != source && slot->Level() == source->Level(), covered};
        // Slots that aren't touched drop out even when the level fits, and of two equal claims the
        // earlier slot keeps its place.
        if (covered <= 0 || claim <= bestClaim) continue;
        best = slot.Get();
        bestClaim = claim;
    }
    copy->SetScale(lifted);
    return best;
}

// Moves the card between board and lane while it keeps its slot: one that fights is taken out and
// begins to rest, another one joins the lane if there is room and its hero isn't down.
void Tab_MergePanel::Tap(Slot& slot)
{
    UnitBaseManager& lane = UnitBaseManager::Instance();
    const Card card = slot.GetCard();
    if (slot.GetUseCardSlot())
    {
        if (Touching::Current().isRepeated) return;
        if (lane.IsLastHero()) return ShowRefusal(Refusal::LastHeroLeaves);
        // The rest has to begin first; if RecycleCard refuses, lane and menu stay as they are.
        if (!slot.GetCardItemData()->RecycleCard()) return;
        lane.RemoveZOrnaHeroData(card);
        return MainMenuManager::Instance().SpecialSlotRemove(card, false);
    }
    if (lane.TotalEmptyZOrnaHeroData() == 0) return ShowRefusal(Refusal::LaneFull);
    if (card->IsDeathHero()) return ShowRefusal(Refusal::HeroDown);
    // The menu is told only after the lane has accepted the card, so the two agree.
    if (TutorialManager::IsRunning(TutorialID::MergeCard) || !lane.AddZOrnaHeroData(card)) return;
    MainMenuManager::Instance().NormalCardInsert(card);
    slot.GetCardItemData()->Settle();
}

void Tab_MergePanel::Drop(Slot& source, Slot& target)
{
    // A merge onto a fighting card of this level would take it out of the lane, so the last hero
    // there has to be spared before Merge is tried.
    const bool mayLeave = target.GetUseCardSlot() && target.Level() == CardInformation::HighLightLevel; // as a special hero
    if (mayLeave && UnitBaseManager::Instance().IsLastHero())
    {
        ShowRefusal(Refusal::LastHeroMerges);
        if (!TutorialManager::IsPassed(TutorialID::UseGiftCard, true)) CheckPointManager::Instance().CheckNormalCard(1);
        return FlyBack(LongWayBack);
    }
    if (target.IsHeld() || target.IsResting()) return FlyBack(LongWayBack);
    if (!Merge(source, target)) Swap(source, target);
}

// Tries the kinds of merge from the rarest to the plainest. The result says whether Drop is
// finished with the cards, not whether they were merged.
bool Tab_MergePanel::Merge(Slot& source, Slot& target)
{
    MergeManager& rules = MergeManager::Instance();
    if (MergeManager::IsSpecialCardHighLight(source, target))
    {
        // The answer comes after this call has returned, so the slots are kept as Refs, and
        // WhileAlive ties the answer to the life of the panel.
        const Ref from(&source), onto(&target);
        PopupManager::Instance().ShowPopup1010SMerge(WhileAlive(this, [from, onto](bool isYes) {
            if (isYes) MergeManager::Instance().MergeByServer(*from, *onto, false);
        }));
        return false;
    }
    if (MergeManager::IsSpecialCard(source, target) || MergeManager::IsMergeCardHighLight(source, target))
    {
        // When the server merge can't start, the card flies home, yet the result stays true:
        // otherwise Drop would go on to swap two cards that were meant to merge.
        if (rules.MergeByServer(source, target, false)) InitClickCardItem();
        else FlyBack(LongWayBack);
        return true;
    }
    if (!rules.MergeCardCompose(source, target, true, false)) return false;
    InitClickCardItem();
    return true;
}

void Tab_MergePanel::Swap(Slot& source, Slot& target)
{
    // A card that fights and a gift card keep their slots, so nothing can be swapped with them.
    if (target.GetUseCardSlot() || target.IsEventCard()) return FlyBack(LongWayBack);
    InitClickCardItem();
    AudioManager::Instance().PlayEffect("ui_alam_card");
    // The copy is already away and the sound played, but cards that are still appearing stay where
    // they are, as do all cards during the merge tutorial.
    if (source.isCreateEffect() || target.isCreateEffect() || TutorialManager::IsRunning(TutorialID::MergeCard)) return;
    MergeManager::MergeCardSwap(source, target);
}

// The copy shrinks to its normal size in 0.1 seconds, before it lands, and is put away only on
// arrival. A new press may cut this short.
void Tab_MergePanel::FlyBack(float seconds)
{
    Tween::Scale(clickCardItem_->Owner(), {1, 1, 1}).Lasting(0.1f);
    Tween::Move(clickCardItem_->Owner(), clickCardPosition_).Lasting(seconds).Then([this] { InitClickCardItem(); });
}

void Tab_MergePanel::InitClickCardItem()
{
    if (!clickCardItem_) return;
    // A normal release has already cleared the flag and settled the card. It is still set only
    // when the copy is put away in the middle of a press, and then the card in the slot has to be
    // settled here.
    if (std::exchange(isPressed_, false)) normalCardSlotList_[size_t(clickIndex_)]->GetCardItemData()->Settle();
    Tween::StopAll(clickCardItem_->Owner());
    clickCardItem_->InitializeCardItem(nullptr, true, false);
    GUtil::SetActive(clickCardItem_, false);
}

// Compares ids, not pointers, so another object for the same card is found too. Without a card
// nothing matches.
void Tab_MergePanel::SetNormalCardRecycle(const Card& card, bool isResting)
{
    for (const Ref<Slot>& slot : normalCardSlotList_)
    {
        if (!card || slot->IsEmptyCard() || slot->GetCard()->CardUID_ != card->CardUID_) continue;
        if (isResting) slot->GetCardItemData()->RecycleCard();
        else slot->GetCardItemData()->SelectCardImage(false, false);
    }
}

bool Tab_MergePanel::IsBattleDisplayOn(Vector2 pixel) const { return battleFieldRect_->WorldRect().Contains(pixel); }

// ---- a hero of the lane under the finger ----

void Tab_MergePanel::SetDragSpecialCardSlot(int number, const Card& card, Vector3 position)
{
    clickCardSlotPosition_ = position;
    // The point where the finger came down, not where it is now: the way it went before the drag
    // began is thereby included, and the copy doesn't lag behind.
    currentClickCardSlotPosition_ = Touching::Current().start;
    clickCardSlotItem_->Owner()->SetPosition(position);
    clickCardSlotItem_->SetSlotCharacter(card, false);
    clickCardSlotItem_->SetSlotIndex(number);
}

void Tab_MergePanel::DragSpecialCardSlot()
{
    GUtil::SetActive(clickCardSlotItem_, true);
    clickCardSlotItem_->Owner()->SetPosition(clickCardSlotPosition_ + FingerMoveSince(currentClickCardSlotPosition_));
}

Vector3 Tab_MergePanel::GetCurrentClickSlotItemPos() const { return clickCardSlotItem_->Owner()->WorldPosition(); }

// Also called once at the start, to hide the new copy. The index -1 stands for no slot.
void Tab_MergePanel::RemoveDragSpeicalCardSlot()
{
    clickCardSlotItem_->DisableHeroSlot();
    clickCardSlotItem_->SetSlotIndex(-1);
    GUtil::SetActive(clickCardSlotItem_, false);
}
