// Cards that come and merge without the player's hand.
#include "merge/MergeManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "merge/board/CardCreateTimer.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/Tab_MergePanel.h"
#include "net/WebPacket.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Heroes.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"

namespace
{
// A start of 0 means that no period has begun yet and counts as over.
bool IsPeriodOver(double began, float seconds) { return began == 0 || Time::Now() - began > seconds; }
bool IsGameBusy() { return TabManager::Instance().IsShowUIEffect() || UnitBaseManager::Instance().mIsStageChange; }
}

MergeCardItem* MergeManager::MergeCardCreate(const Card& card, SceneObject* parent, bool isVipBonusEffect)
{
    auto* item = ResourcesManager::Instance().InstantiateObject<MergeCardItem>("MergeCardItem_", parent);
    item->InitializeCardItem(card, false, isVipBonusEffect);
    return item;
}

void MergeManager::EmptySlotAutoMakeCard()
{
    Tab_MergePanel* board = TabManager::Board();
    if (!board || TabManager::Instance().IsShowUIEffect()) return;
    auto& waiting = DataUserMgr::Instance().RestoreCardLst;
    // With 3 empty slots and 5 waiting cards, the first 3 are taken and 2 go on waiting. The empty
    // slots are counted before the first card is created, and SetCardCreate must not alter the
    // list while these iterators are in use.
    const auto placed = waiting.begin() + std::min(board->IsEmptyNormalCardSlotCount(), int(waiting.size()));
    for (auto card = waiting.begin(); card != placed; ++card)
        if (*card && (*card)->cardID_ != 0) board->SetCardCreate((*card)->cardLevel_, (*card)->isHighLight, false);
    waiting.erase(waiting.begin(), placed);
    MainMenuManager::Instance().UpdateRestoreCard();
}

void MergeManager::OnFixedStep()
{
    if (!TabManager::_isCreated()) return;
    // A touch on the open board starts both periods afresh, so nothing comes or merges by itself
    // until a whole period after it ends.
    if (DataUserMgr::Instance().IsTouching && TabManager::Instance().IsMergePanelOn())
    {
        fAutoChargeTime_ = fAutoMergeTime_ = Time::Now();
        return;
    }
    if (!DataUserMgr::Instance().DataTime.IsAutoMergeTime()) return;
    AutoCreate();
    AutoMerge();
}

void MergeManager::AutoCreate()
{
    Tab_MergePanel& board = *TabManager::Board();
    if (IsGameBusy() || !CardCreateTimer::IsCreate() || !IsPeriodOver(fAutoChargeTime_, DataGlobal::Base.auto_speed_charge))
        return;
    // Set even if the board then refuses the card, so the next try waits a whole period. Only a
    // card that was made is counted.
    fAutoChargeTime_ = Time::Now();
    if (board.SetCardCreate(1, false, false) == Tab_MergePanel::Success) board.GetCreateTimer()->CreateCardCount();
}

void MergeManager::AutoMerge()
{
    if (WebPacket::IsSendPacket<hero_mergenormal>() || IsGameBusy()) return;
    if (!IsPeriodOver(fAutoMergeTime_, DataGlobal::Base.auto_speed_merge)) return;
    // Started before the search, so finding no pair also costs a period.
    fAutoMergeTime_ = Time::Now();
    MergeLowestPair();
}

// Goes up level by level and merges one pair at most. The chosen card is not in the lane; the
// partner may be, and as the target of the merge it hands its place to the result. Pairs at
// HighLightLevel itself are left out.
void MergeManager::MergeLowestPair()
{
    const auto fights = [](const Slot* slot) { return UnitBaseData::Instance().IsFindMDeckBattle(slot->GetCard()); };
    const auto isReady = [](const Slot* slot) { return slot->IsCardShown() && !slot->MergeEffectVisible(); };
    const bool canChangeLane = TabManager::IsActive(); // in the catacomb and the raid another deck is in hand

    for (int level = 1; level < CardInformation::HighLightLevel; level++)
    {
        std::vector<Slot*> settled;
        for (const Ref<Slot>& slot : TabManager::Board()->GetNormalCardSlot())
            if (slot->Level() == level && !slot->IsEventCard() && !slot->IsResting())
                if (canChangeLane || !fights(slot.Get())) settled.push_back(slot.Get());
        const auto chosen = std::ranges::find_if(settled, [&](const Slot* slot) { return isReady(slot) && !fights(slot); });
        if (settled.size() < 2 || chosen == settled.end()) continue;

        const auto partner = std::ranges::find_if(settled, [&](const Slot* slot) { return slot != *chosen && isReady(slot); });
        // The level has a pair, but its second card isn't shown yet or is still under an effect.
        // Waiting for it keeps higher levels from going first.
        if (partner == settled.end()) return;
        // Here the server picks the result, so the merge itself follows with its reply.
        if (IsMergeCardHighLight(**chosen, **partner)) MergeByServer(**chosen, **partner, true);
        else MergeCardCompose(**chosen, **partner, true, true);
        return;
    }
}
