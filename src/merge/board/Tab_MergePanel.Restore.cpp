// The start of the main scene: the board is built, the player's cards come back, and the game begins.
#include "merge/board/Tab_MergePanel.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/BattleUIManager.h"
#include "engine/widgets/Lines.h"
#include "foundation/ConstClass.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "merge/MergeManager.h"
#include "merge/Special_Slot.h"
#include "merge/board/CardCreateTimer.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"

// The slots come first, because both the restored cards and the saved background colour need them.
void Tab_MergePanel::OnFirstFrame()
{
    MakeSlots();
    ResetCardInformation();

    clickCardSlotItem_ =
        ResourcesManager::Instance().InstantiateObject<Special_Slot>("Special_Slot_", TabManager::Instance().Owner());
    clickCardSlotItem_->Owner()->SetName("Special_Slot_Dummy");
    clickCardSlotItem_->Owner()->SetScale({0.8f, 0.8f, 1});
    RemoveDragSpeicalCardSlot();

    // The normal colours are noted before any fever can change them; EndFeverPanelAni puts them
    // back from here.
    for (const Ref<Image>& image : feverAniChangeImages_) saveColors.push_back(image->color);
    saveBackgroundColor = normalCardSlotList_[0]->GetCardSlotBackground()->color;
    if (!RegistUtil::IsKey(PrefDefine::OPENINGSHOW)) BattleUIManager::Instance().ShowOpening();
}

void Tab_MergePanel::MakeSlots()
{
    for (int index = 0; index < ConstClass::NORMAL_MERGE_SLOT_COUNT; index++)
    {
        Slot* slot = ResourcesManager::Instance().InstantiateObject<Slot>("GridCardSlot_", gridLayoutGroup_->Owner());
        slot->Owner()->SetName(Format("GridCardSlot_{0}", index + 1));
        slot->InitMergeCardAction([this](MergeCardItem* item) { OnClickItemSelect(item); }, [this] { OnClickItemMoving(); },
            [this](bool) { OnClickItemDrop(); });
        // Slots are opened from the front: with 8 open slots the indexes 0 to 7 are free to use
        // and the rest are locked.
        slot->SetMergeCardLock(index >= DataUserMgr::Instance().currentOpenCardSlot_);
        normalCardSlotList_.emplace_back(slot);
    }
}

void Tab_MergePanel::ClearCardInformation()
{
    for (const Ref<Slot>& slot : normalCardSlotList_) slot->ClearMergeCardSlotData();
}

// Clears and refills the board, then the lane, then starts the fight. The order matters: the
// starter is sent only if neither board cards nor special heroes have filled the lane, and the
// fight must find somebody there.
void Tab_MergePanel::ResetCardInformation()
{
    ClearCardInformation();
    // Before MakeSlots there is nothing to fill, and the fight doesn't start either.
    if (normalCardSlotList_.empty()) return;
    RestoreBoard();
    RestoreSpecialHeroes();
    if (UnitBaseData::Instance().UsedMDeck() == 0) SendStarterToLane();
    MergeManager::Instance().EmptySlotAutoMakeCard();

    UnitBaseManager::Instance().SetStart(eBattleType::ZOrna);
    isCreateTimer_->Reset();
    MainMenuManager::Instance().ResetMainMenuManager(false);
    DataUserMgr::Instance().SetFirstApp();
    KRV_Helper::Instance().IAP_RetryPurchase(
        [](bool isGood, const auto& unfinished) { KRV_Helper::Instance().IAP_RetryUnfinishedPurchase(isGood, unfinished); });
    WebPacket::Instance().SetPingCheck();
}

// Of two records for one slot the later holds. They are read backwards, so that the earlier one never gets into the lane.
void Tab_MergePanel::RestoreBoard()
{
    const auto& records = DataUserMgr::Instance().LstNormalCardInformationPos;
    // If two records name slot 3, the later one is placed first; the earlier then finds the slot
    // taken and is left out before it reaches SetMDeck.
    for (auto saved = records.rbegin(); saved != records.rend(); ++saved)
    {
        const auto kind = DataUserMgr::Instance().GetCardInformation(saved->cardId);
        // IsEmptySlot is also false for a position outside the board, so the index used further
        // down is always in range.
        if (!kind || kind->cardGrade_ != CardInformation::NORMAL || !IsEmptySlot(saved->cardPos))
        {
            LogWarning("the saved board has card {0} in slot {1}, which is no such card or no free slot; it is left out",
                saved->cardId, saved->cardPos);
            continue;
        }
        const auto card = std::make_shared<CardCreateInformation>();
        card->MakeCardCreateInformation(*saved);
        if (saved->isUsed) UnitBaseData::Instance().SetMDeck(saved->slotIndex_, card, eManagerType::none);
        normalCardSlotList_[size_t(saved->cardPos)]->SetMergeCardSlotCreate(card);
    }
}

void Tab_MergePanel::RestoreSpecialHeroes()
{
    // The special heroes have no slot on the board, so only those marked as used matter here, and
    // a record whose hero isn't found is passed over.
    for (const CardInformationPos& saved : DataUserMgr::Instance().LstSpecialCardInformationPos)
        if (const Card hero = DataUserMgr::Instance().FindSpecialCardUID(saved.cardUID_); hero && saved.isUsed)
            UnitBaseData::Instance().SetMDeck(saved.slotIndex_, hero, eManagerType::none);
}

// Somebody has to fight: the card of the first slot, and without one a new card of level 1.
void Tab_MergePanel::SendStarterToLane()
{
    Slot& first = *normalCardSlotList_[0];
    if (first.IsEmptyCard())
    {
        const auto card = std::make_shared<CardCreateInformation>();
        card->SetMake(1, CardInformation::NORMAL, false);
        // Without data for a card of level 1 the lane stays empty.
        if (!card->cardInfo_) return;
        first.SetMergeCardSlotCreate(card);
        // Only a newly made card is recorded; a card that was restored to the first slot is not
        // counted again.
        DataGlobal::Recorder.AddCard(card.get());
    }
    // The card joins the lane but stays in its slot, which then shows it as fighting.
    UnitBaseManager::Instance().AddZOrnaHeroData(first.GetCard());
    first.GetCardItemData()->Settle();
}
