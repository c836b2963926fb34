// What the tab bar does with the board, and answers for it.
#include "ui/main/TabManager.h"

#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/Tab_1.h"
#include "merge/board/Tab_MergePanel.h"
#include "merge/special/MergeSpecialCardSlot.h"
#include "merge/special/NewSpecialPannel.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"

namespace
{
// A gift card isn't the player's yet.
std::shared_ptr<CardCreateInformation> OwnCardIn(const MergeNormalCardSlot& slot)
{
    return slot.IsEventCard() ? nullptr : slot.GetCard();
}
}

void TabManager::FindBoard()
{
    // Until both are found here, the methods below answer as if there were no board: null, false,
    // 0 or an empty list.
    mTab_Merge_ = Owner()->GetBelow<Tab_1>();
    mTab_NewSpecial_ = Owner()->GetBelow<NewSpecialPannel>();
}

Tab_MergePanel* TabManager::GetTabMergePannel() const { return mTab_Merge_ ? mTab_Merge_->GetMergePanel() : nullptr; }

void TabManager::ShowBoard(bool isShown)
{
    Tab_MergePanel* board = GetTabMergePannel();
    if (!board) return;
    // These two run on hiding as well as on showing, and before the tab's object is switched.
    board->MergeEffectHide();
    board->HeroCycleTimeReset();
    mTab_Merge_->Owner()->SetActive(isShown);
    board->MergeButtonImageChange(isShown);
    // Hiding ends here. The main menu is refreshed only when the board comes up, and only if the
    // menu has already been created.
    if (!isShown || !MainMenuManager::_isCreated()) return;
    MainMenuManager::Instance().MainMenuVisible(board, true);
    MainMenuManager::Instance().UpdateCharcterInfo();
}

void TabManager::TouchReturnMergePanel()
{
    if (IsSpecialMergePanelOn()) mTab_NewSpecial_->SpecialClose();
}

void TabManager::ResetCardInformation()
{
    Tab_MergePanel* board = GetTabMergePannel();
    if (!board) return;
    // The board is reset first, then the main menu if it exists, the special panel and at last the
    // other tabs; entries of the tab list may be null and are skipped.
    board->ResetCardInformation();
    if (MainMenuManager::_isCreated()) MainMenuManager::Instance().ResetMainMenuManager(false);
    if (mTab_NewSpecial_) mTab_NewSpecial_->ResetHeroUpdate();
    for (const Ref<TabBehaviour>& tab : mTab_Tabs)
        if (tab) tab->InitReset();
}

void TabManager::ResetMergeCardItem()
{
    if (mTab_Merge_) mTab_Merge_->ResetMergeCardItem();
}

// ---- what is shown -----------------------------------------------------------------------------------------------------

bool TabManager::IsMergePanelOn() const { return GUtil::IsActive(mTab_Merge_); }
bool TabManager::IsActiveMerge() const { return GUtil::IsActiveInHierarchy(mTab_Merge_); }
bool TabManager::IsSpecialMergePanelOn() const { return GUtil::IsActive(mTab_NewSpecial_); }
bool TabManager::IsActiveNewSpecial() const { return GUtil::IsActiveInHierarchy(mTab_NewSpecial_); }

bool TabManager::IsShowUIEffect() const
{
    const Tab_MergePanel* board = GetTabMergePannel();
    // MergeNormalCardSlot asks this before it makes a new card: while it is true, no card is made
    // outside fever mode.
    return board && (board->IsShowUIEffect() || board->isCardMergeEffect());
}

// ---- its cards ---------------------------------------------------------------------------------------------------------

std::string TabManager::MakeStringNormalCardSlot() const
{
    // One number for each slot, in board order, with 0 for an empty slot or a gift. Card 7, an
    // empty slot and a gift give "7,0,0", so a number's place tells its slot. Without a board the
    // text is empty.
    std::string ids;
    if (const Tab_MergePanel* board = GetTabMergePannel())
        for (const Ref<MergeNormalCardSlot>& slot : board->GetNormalCardSlot())
            ids += (ids.empty() ? "" : ",") + std::to_string(OwnCardIn(*slot) ? slot->CardID() : 0);
    return ids;
}

std::vector<CardInformationPos> TabManager::GetNormalCardSlot() const
{
    const Tab_MergePanel* board = GetTabMergePannel();
    if (!board) return {};
    std::vector<CardInformationPos> places;
    // pos counts the empty slots and gifts too, though they get no entry: cards in slots 0 and 3
    // give two entries with positions 0 and 3.
    for (int pos = 0; const Ref<MergeNormalCardSlot>& slot : board->GetNormalCardSlot())
    {
        if (const auto card = OwnCardIn(*slot))
        {
            CardInformationPos& place = places.emplace_back(pos, *card);
            // A negative index means that the card isn't in the battle deck; 0 is a valid place
            // there, so the test below must include it.
            place.slotIndex_ = UnitBaseData::Instance().FindMDeckBattle(card);
            place.isUsed = place.slotIndex_ >= 0;
        }
        pos++;
    }
    return places;
}

std::shared_ptr<CardCreateInformation> TabManager::GetNormalCardSlot(int pos) const
{
    const Tab_MergePanel* board = GetTabMergePannel();
    // Positions start at 0, so with twelve slots 11 is the last and 12 gives null. Unlike the list
    // above, this one also returns a gift card.
    if (!board || pos < 0 || pos >= int(board->GetNormalCardSlot().size())) return nullptr;
    return board->GetNormalCardSlot()[size_t(pos)]->GetCard();
}

int TabManager::TotalNormalCardSlot() const { return GetTabMergePannel() ? GetTabMergePannel()->TotalNormalCardSlot() : 0; }
bool TabManager::IsMergeNormalCardSlot() const { return GetTabMergePannel() && GetTabMergePannel()->IsMergeNormalCardSlot(); }
bool TabManager::IsEventCard() const { return GetTabMergePannel() && GetTabMergePannel()->IsEventCard(); }

bool TabManager::IsRegistNormalCardSlot() const
{
    const Tab_MergePanel* board = GetTabMergePannel();
    // Both must hold: the count kept in DataTime allows it, and the board has an empty slot.
    return board && DataUserMgr::Instance().DataTime.IsCurrent_Count() && board->IsEmptyNormalCardSlot();
}

TabManager::SlotsById TabManager::FindNormalCardSlotIDList() const
{
    // No board gives an empty map, so callers can walk the result without a check of their own.
    return GetTabMergePannel() ? GetTabMergePannel()->FindNormalCardSlotIDList() : SlotsById{};
}

TabManager::SlotsById TabManager::FindHighNormalCardSlotIDList() const
{
    return GetTabMergePannel() ? GetTabMergePannel()->FindHighNormalCardSlotIDList() : SlotsById{};
}

MergeSpecialCardSlot* TabManager::GetSpecialMergeCard() const
{
    if (!mTab_NewSpecial_) return nullptr;
    const auto& slots = mTab_NewSpecial_->GetSpecialCardSlotList();
    // The first special card that isn't in use wins. The card is tested before its item is asked,
    // so the item is read only in a filled slot.
    for (const Ref<MergeSpecialCardSlot>& slot : slots)
        if (slot->GetCardInformation() && !slot->GetMergeCardItem()->IsUseCard()) return slot.Get();
    // If no card is free the first slot is returned, so the caller may get an empty slot or one
    // whose card is in use. Null comes back only without a panel or without slots.
    return slots.empty() ? nullptr : slots[0].Get();
}

// ---- changes -----------------------------------------------------------------------------------------------------------

void TabManager::AddHeroPrevMax()
{
    if (Tab_MergePanel* board = GetTabMergePannel()) board->AddHeroPrevMax();
}

void TabManager::AddHero10Plus()
{
    if (Tab_MergePanel* board = GetTabMergePannel()) board->AddHero10Plus();
}

MergeNormalCardSlot* TabManager::AddEventCard(int heroid)
{
    // Null without a board, so the caller has to check before it keeps the slot for
    // ClearEventCardSlot.
    return GetTabMergePannel() ? GetTabMergePannel()->AddEventCard(heroid) : nullptr;
}

void TabManager::ClearEventCardSlot(MergeNormalCardSlot* slot)
{
    if (Tab_MergePanel* board = GetTabMergePannel()) board->ClearEventCardSlot(slot);
}

void TabManager::ClearCardSlot(MergeNormalCardSlot* slot)
{
    if (Tab_MergePanel* board = GetTabMergePannel()) board->ClearCardSlot(slot);
}
