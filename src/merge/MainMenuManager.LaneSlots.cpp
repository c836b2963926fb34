// The five slots over the board. They only show the lane's deck: whoever changes that through the lane tells them here.
#include "ui/main/MainMenuManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/widgets/Button.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/Special_Slot.h"
#include "merge/board/Tab_MergePanel.h"
#include "merge/special/MergeSpecialCardSlot.h"
#include "merge/special/NewSpecialPannel.h"
#include "presentation/AudioManager.h"
#include "rules/merge/CardCreateInformation.h"
#include "startup/content/ResourcesManager.h"
#include "state/UnitBaseData.h"
#include "ui/main/TabManager.h"

#include <algorithm>

void MainMenuManager::MakeLaneSlots()
{
    // Places count from 0, as in the deck, while slots are numbered from 1; hence the mIndex - 1
    // wherever a slot looks up its card.
    for (int place = 0; place < specialSlotCount_; place++)
    {
        auto* slot = ResourcesManager::Instance().InstantiateObject<Special_Slot>("Special_Slot_", specialSlotTrans_.Get());
        if (!slot) continue;
        slot->Owner()->SetName(Format("Special_Slot_{0}", place + 1));
        slot->SetSlotIndex(place + 1);
        slot->CardEventAction(
            std::bind_front(&MainMenuManager::SpecialSlotCardBeginDrag, this), [this] { SpecialSlotCardDrag(); },
            [this] { SpecialSlotCardEndDrag(); });
        // A click during a drag or from a repeated touch must not open the panel.
        slot->cardSlotRect_->clicked.Add([this, place] {
            if (bCardSlotDraing_ || Touching::Current().isRepeated) return;
            AudioManager::Instance().PlayEffect("ui_button");
            OpenSpecialPanel(place);
        });
        specialSlotList_.emplace_back(slot);
    }
    ResetLaneSlots(true);
}

// Hands each slot what the deck holds at its place, so after a change of the deck this brings all
// of them into line.
void MainMenuManager::ResetLaneSlots(bool withEffect)
{
    for (const Ref<Special_Slot>& slot : LaneSlots())
        slot->SetSlotCharacter(UnitBaseData::Instance().FindMDeck(slot->mIndex - 1), withEffect);
}

// Refreshes slots in place: one that is empty, or whose place in the deck is empty, is left alone,
// so no hero comes or goes here.
void MainMenuManager::UpdateCharcterInfo()
{
    for (const Ref<Special_Slot>& slot : LaneSlots())
        if (const Card card = UnitBaseData::Instance().FindMDeck(slot->mIndex - 1); card && slot->IsUseSlot())
            slot->SetSlotCharacter(card, false);
}

void MainMenuManager::MainMenuVisible(ObjectOf parent, bool isFirst)
{
    if (specialSlotTrans_->Parent() != parent) GUtil::SetParent(specialSlotTrans_, parent);
    if (isFirst) specialSlotTrans_->SetFirstSibling();
}

Vector3 MainMenuManager::GetParentLocalPosition() const
{
    return specialSlotTrans_->Parent()->Position() + specialSlotTrans_->Position();
}

const std::vector<Ref<Special_Slot>>& MainMenuManager::LaneSlots()
{
    // Create_Obj runs before the list is handed out, so come through here rather than read
    // specialSlotList_ first.
    Create_Obj();
    return specialSlotList_;
}

Special_Slot* MainMenuManager::LaneSlot(int place)
{
    // The bounds check calls LaneSlots(), so the direct read of the list comes after Create_Obj. A
    // place of -1, as a failed search gives, yields null.
    return place >= 0 && place < int(LaneSlots().size()) ? specialSlotList_[size_t(place)].Get() : nullptr;
}

Special_Slot* MainMenuManager::LaneSlotAt(Vector2 pixel)
{
    for (const Ref<Special_Slot>& slot : LaneSlots())
        if (slot->IsCurrentPositionSlotBound(pixel)) return slot.Get();
    return nullptr;
}

Special_Slot* MainMenuManager::LaneSlotOf(const Card& card)
{
    // Compared by the card's own id, so another object for the same card matches too; a null card
    // matches no slot.
    for (const Ref<Special_Slot>& slot : LaneSlots())
        if (card && slot->CardUID() == card->CardUID_) return slot.Get();
    return nullptr;
}

// ---- heroes come and go ----

void MainMenuManager::NormalCardInsert(const Card& card)
{
    // The card must already stand in the deck, which decides the place. A card that a slot shows
    // already is skipped, and the tutorial gets no second report.
    Special_Slot* slot = LaneSlot(UnitBaseData::Instance().FindMDeckBattle(card));
    if (!slot || LaneSlotOf(card)) return;
    slot->SetSlotCharacter(card, true);
    TutorialManager::Report(TutorialID::RegistBattle);
}

void MainMenuManager::NormalSlotChange(int place, const Card& card)
{
    if (Special_Slot* slot = LaneSlot(place)) slot->SetSlotCharacter(card, true);
    SpecialSlotEffectHide(false);
}

void MainMenuManager::SpecialSlotChange(const Card& card)
{
    // The place last chosen through OpenSpecialPanel takes the card, and its mark is lit
    // afterwards even when the panel is closed.
    NormalSlotChange(TabManager::Instance().selectSpecialSlotIdx_, card);
    SpecialSlotEffect();
}

bool MainMenuManager::IsEnableSpecialSlotInsert(const Card&)
{
    return IsEmptySpecialSlot(TabManager::Instance().selectSpecialSlotIdx_);
}

bool MainMenuManager::SpecialSlotInsert(const Card& card)
{
    if (!IsEnableSpecialSlotInsert(card)) return false;
    NormalSlotChange(TabManager::Instance().selectSpecialSlotIdx_, card);
    return true;
}

void MainMenuManager::SpecialSlotInfoUpdate(const Card& card)
{
    if (const auto& panel = TabManager::Instance().mTab_NewSpecial_) panel->SpecialClose();
    if (Special_Slot* slot = LaneSlotOf(card)) slot->SetSlotCharacter(card, true);
}

void MainMenuManager::SpecialSlotRemove(const Card& card, bool isPanel)
{
    const Card leaving = card; // it may be the slot's own
    // Each pass needs DisableHeroSlot to change the slot's CardUID, or the same slot would be
    // found again without end. The loop also clears a card that more than one slot shows.
    while (Special_Slot* slot = LaneSlotOf(leaving))
    {
        slot->DisableHeroSlot();
        slot->ClickFrameBackground(isPanel);
        TutorialManager::Report(TutorialID::UnregistBattle);
    }
}

// False means that there was no hero to remove. A special hero gives true but stays; only a normal
// card goes back to the board.
bool MainMenuManager::SpecialSlotRemove(int place)
{
    const Special_Slot* slot = LaneSlot(place);
    if (!slot || !slot->IsUseSlot()) return false;
    if (!slot->IsNormalCard()) return true;
    // Kept here because the deck and the slot let go of the card below, while the later steps
    // still need it.
    const Card card = slot->GetCardInfo();
    UnitBaseManager::Instance().RemoveZOrnaHeroData(card);
    TabManager::Board()->SetNormalCardRecycle(card, TabManager::Instance().IsMergePanelOn());
    SpecialSlotRemove(card, true);
    SpecialSlotEffectHide(false);
    return true;
}

bool MainMenuManager::SpecialSlotSwap(int from, int to)
{
    // The deck changes first, because ResetLaneSlots reads the new order from it.
    UnitBaseManager::Instance().SwapZOrnaHeroData(from, to);
    ResetLaneSlots(false);
    TabManager::Board()->RemoveDragSpeicalCardSlot();
    return true;
}

// ---- the slot that the panel of special heroes fills ----

void MainMenuManager::OpenSpecialPanel(int place)
{
    TabManager::Instance().mTab_NewSpecial_->SpecialOpen(false);
    // SpecialSlotEffectHide lights the mark of this place, so it has to be set before that call.
    TabManager::Instance().selectSpecialSlotIdx_ = place;
    SpecialSlotEffectHide(false);
}

void MainMenuManager::SpecialSlotEffect()
{
    if (Special_Slot* slot = LaneSlot(TabManager::Instance().selectSpecialSlotIdx_)) slot->ClickSlotEffectVisible(true);
}

void MainMenuManager::SpecialSlotEffectHide(bool hidesAll)
{
    // All marks go out, then the chosen one comes back if the panel is open. With hidesAll it
    // stays dark.
    for (const Ref<Special_Slot>& slot : LaneSlots()) slot->ClickSlotEffectVisible(false);
    const auto& panel = TabManager::Instance().mTab_NewSpecial_;
    if (!hidesAll && panel && panel->IsOpen()) SpecialSlotEffect();
}

// ---- a hero is dragged to another slot ----

void MainMenuManager::SpecialSlotCardBeginDrag(int number, const Card& card, Vector3 position)
{
    // While the UnregistBattle tutorial runs, no drag starts and the later drag events swap
    // nothing. swapSelectIndex_ holds a slot number from 1, or -1 for none.
    bCardSlotDraing_ = !TutorialManager::IsRunning(TutorialID::UnregistBattle);
    swapSelectIndex_ = bCardSlotDraing_ ? number : -1;
    if (bCardSlotDraing_) TabManager::Board()->SetDragSpecialCardSlot(number, card, position);
}

void MainMenuManager::SpecialSlotCardDrag()
{
    if (bCardSlotDraing_) TabManager::Board()->DragSpecialCardSlot();
}

void MainMenuManager::SpecialSlotCardEndDrag()
{
    TabManager& tabs = TabManager::Instance();
    const Special_Slot* hit = LaneSlotAt(tabs.GetTabMergePannel()->GetCurrentClickSlotItemPos());
    const bool isMeant = bCardSlotDraing_ && !Touching::Current().isCancelled;
    // Dragging slot 2 onto slot 5 swaps places 1 and 4. A drop on the same slot, outside the slots
    // or after a cancelled touch swaps nothing, but the tidying below still runs.
    if (isMeant && hit && hit->mIndex != swapSelectIndex_) SpecialSlotSwap(swapSelectIndex_ - 1, hit->mIndex - 1);

    tabs.GetTabMergePannel()->RemoveDragSpeicalCardSlot();
    SpecialSlotEffectHide(false);
    bCardSlotDraing_ = false;
    swapSelectIndex_ = -1;
}

// ---- questions ----

int MainMenuManager::GetEmptySpecialSlot(int fromPlace)
{
    // Searches to the end, then once more from the start: from place 3, with 3 and 4 taken and 0
    // free, the answer is 0. The second search starts at 0 and so can't start a third; -1 means
    // that no place is free.
    for (int place = std::max(fromPlace, 0); place < specialSlotCount_; place++)
        if (IsEmptySpecialSlot(place)) return place;
    return fromPlace > 0 ? GetEmptySpecialSlot(0) : -1;
}

// A place outside the lane counts as not empty.
bool MainMenuManager::IsEmptySpecialSlot(int place) { return LaneSlot(place) && !LaneSlot(place)->IsUseSlot(); }

int MainMenuManager::CntEmptySlot()
{
    return int(std::ranges::count_if(LaneSlots(), [](const auto& slot) { return !slot->IsUseSlot(); }));
}

bool MainMenuManager::IsSpecialHero(int place)
{
    const Special_Slot* slot = LaneSlot(place);
    return slot && slot->IsUseSlot() && !slot->IsNormalCard();
}

bool MainMenuManager::IsSpecialHero()
{
    return std::ranges::any_of(LaneSlots(), [](const auto& slot) { return slot->IsUseSlot() && !slot->IsNormalCard(); });
}

bool MainMenuManager::IsSpecialHero(const MergeSpecialCardSlot* cell)
{
    // Without a cell the question is about any special hero. With one, catalogue ids are compared,
    // so the same hero under another uid counts too.
    if (!cell) return IsSpecialHero();
    const Card hero = cell->GetCardInformation();
    return hero && std::ranges::any_of(LaneSlots(), [&](const auto& slot) {
        return slot->IsUseSlot() && slot->GetCardInfo()->cardInfo_->cardID_ == hero->cardInfo_->cardID_;
    });
}

KeyPairOfLists<int, Ref<Special_Slot>> MainMenuManager::FindNormalSlotIDList()
{
    KeyPairOfLists<int, Ref<Special_Slot>> groups;
    for (const Ref<Special_Slot>& slot : LaneSlots())
        if (slot->IsNormalCard()) groups.Add(slot->GetCardInfo()->cardInfo_->cardID_, slot);
    // FindMinLevelNormalSlotIDList takes the first group and relies on this order; lowest there
    // means the lowest card id, as the level itself isn't compared.
    std::ranges::sort(groups, {}, [](const auto& group) { return group.key; });
    return groups;
}

Special_Slot* MainMenuManager::FindMinLevelNormalSlotIDList()
{
    const auto groups = FindNormalSlotIDList();
    return groups.empty() ? nullptr : groups.front().value->front().Get();
}
