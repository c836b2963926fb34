// Currencies and items that the player gets and spends. Prices are in diamonds.
#include "state/DataUserMgr.h"
#include "foundation/ConstClass.h"
#include "merge/events/EventManager.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/progress/StageReturn.h"
#include "rules/progress/StageRush.h"
#include "rules/quests/Quests.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"

#include <algorithm>
#include <limits>

namespace
{
// Money can change while there is no main menu, and then there is nothing to redraw.
void ShowMoney()
{
    if (MainMenuManager::_isCreated()) MainMenuManager::Instance().ResetMoney();
}

// Calls `take` with the number that the item is counted in. Those without one do their work at once.
template<class Take> void ForItem(DataUserMgr& user, int itemid, const Take& take)
{
    // `take` receives a reference to the field itself, of 32 or 64 bits, so it must accept both
    // types.
    switch (itemid)
    {
    case ConstClass::ITEM_GOLD: return take(user.DataItem.Gold);
    // The three ids for diamonds all end in the same balance.
    case ConstClass::ITEM_DIA:
    case ConstClass::ITEM_DIA_MONTH:
    case ConstClass::ITEM_DIA_DAY: return take(user.DataItem.Dia);
    case ConstClass::ITEM_STONE: return take(user.DataItem.Stone);
    case ConstClass::ITEM_RETURNPOINT: return take(user.DataItem.ReturnPoint);
    case ConstClass::ITEM_VIPPOINT: return take(user.DataItem.VIPPoint);
    case ConstClass::ITEM_REFRESHTICKET: return take(user.DataItem.RefreshTicket);
    case ConstClass::ITEM_BATTLEPOINT: return take(user.DataItem.BattlePoint);
    case ConstClass::ITEM_HU_ENHANCE_STONE: return take(user.DataItem.HuEnhanceStone);
    case ConstClass::ITEM_FI_ENHANCE_STONE: return take(user.DataItem.FiEnhanceStone);
    case ConstClass::ITEM_AN_ENHANCE_STONE: return take(user.DataItem.AnEnhanceStone);
    case ConstClass::ITEM_NA_ENHANCE_STONE: return take(user.DataItem.NaEnhanceStone);
    case ConstClass::ITEM_CATACOMB_HU_TIECKTE:
    case ConstClass::ITEM_CATACOMB_FI_TIECKTE:
    case ConstClass::ITEM_CATACOMB_AN_TIECKTE:
    case ConstClass::ITEM_CATACOMB_NA_TIECKTE:
        // The place in the array is the distance from the first ticket's id, so the four ids must
        // follow one another in the array's order.
        return take(UnitBaseData::Instance()
                        .mZOrnaCatacombMgr.mArrCatacombPurchase[size_t(itemid - ConstClass::ITEM_CATACOMB_HU_TIECKTE)]
                        .mCurTicket);
    case ConstClass::ITEM_HUSTONE: return take(user.DataItem.HuStone);
    case ConstClass::ITEM_FISTONE: return take(user.DataItem.FiStone);
    case ConstClass::ITEM_ANSTONE: return take(user.DataItem.AnStone);
    case ConstClass::ITEM_NASTONE: return take(user.DataItem.NaStone);
    // This and the hour below never call `take`. They therefore also happen through SetItem, and
    // with a count of 0.
    case ConstClass::ITEM_AUTOPLAY_NOLIMIT: user.DataTime.IsAutoPlay = true; return;
    case ConstClass::ITEM_CHARGESPEED_1: user.DataTime.CardChargeTime += 3600; return; // an hour, whatever the count
    case ConstClass::ITEM_CARDMAX: return take(user.DataTime.HeroCardCnt);
    // Ids not listed above change nothing and raise no error.
    default: return;
    }
}

template<class Number> void Store(Number& owned, int64_t total)
{
    // Without the clamp a large total would wrap in the narrower fields: 3000000000 is stored as
    // 2147483647 in one of 32 bits. Totals below 0 are kept, so whoever spends must check the
    // balance first.
    owned = Number(std::clamp<int64_t>(total, std::numeric_limits<Number>::min(), std::numeric_limits<Number>::max()));
}
}

void DataUserMgr::SetItem(int itemid, int64_t total)
{
    ForItem(*this, itemid, [=](auto& owned) { Store(owned, total); });
}

// A negative count takes away.
void DataUserMgr::AddItem(int itemid, int64_t count)
{
    ForItem(*this, itemid, [=](auto& owned) {
        int64_t total = 0;
        // A sum can only overflow when both parts have the same sign, so the sign of the count
        // tells which end of the range was passed.
        if (__builtin_add_overflow(int64_t(owned), count, &total))
            total = count < 0 ? std::numeric_limits<int64_t>::min() : std::numeric_limits<int64_t>::max();
        Store(owned, total);
    });
}

void DataUserMgr::RewardItem(const RewardList& lstitem)
{
    for (const auto& [count, item] : TableReward::MakeItem(lstitem)) AddItem(item->ItemId, count);
    // Once after all items is enough: the VIP level follows from the points, which any of them may
    // have raised.
    DataGlobal::InitVipLevel();
    ShowMoney();
}

// These are the tribe stones, not the enhance stones, which have fields of their own. No tribe
// gives 0.
int64_t DataUserMgr::TribeStone(eTribeType etribe) const
{
    switch (etribe)
    {
    case eTribeType::human: return DataItem.HuStone;
    case eTribeType::fish: return DataItem.FiStone;
    case eTribeType::animal: return DataItem.AnStone;
    case eTribeType::nature: return DataItem.NaStone;
    default: return 0;
    }
}

// ---- gifts on the board ----

void DataUserMgr::RewardPresentBox(bool isdiaorad)
{
    if (isdiaorad)
    {
        // Too few diamonds end it before anything has happened: the box is not closed and the
        // quest does not count.
        if (Dia() < DataGlobal::Base.event_present_box_dia) return;
        Dia() -= DataGlobal::Base.event_present_box_dia;
    }
    const auto [itemid, value] = DataGlobal::Base.GetBoxItem(EventManager::Instance().mSelectItem);
    // A negative id stands for an empty box, so no count is drawn for it.
    const int64_t count = itemid < 0 ? 0 : TableReward::MakeRewardCnt(value);
    AddItem(itemid, count);
    DataGlobal::InitVipLevel();
    ShowMoney();
    // Only gold passes its amount on; for other items it is 0. The choice in mSelectItem has been
    // read above, before the box is closed.
    EventManager::Instance().CloseRandomMove(itemid, itemid == ConstClass::ITEM_GOLD ? count : 0);
    // Counts for an empty box as well.
    DataGlobal::AddQuestDaily(eDaily::giftbox, 1);
}

// Only settles the price and makes no card; on true the caller may go on. When it is not paid in
// diamonds, nothing is checked or taken.
bool DataUserMgr::RewardPresentCard(bool isdiaorad)
{
    if (!isdiaorad) return true;
    if (Dia() < DataGlobal::Base.event_present_card_dia) return false;
    Dia() -= DataGlobal::Base.event_present_card_dia;
    ShowMoney();
    return true;
}

// ---- prices ----

int64_t DataUserMgr::ReturnDia() const { return StageReturn::DoubledDia(DataGlobal::Base, UnitBaseData::Instance().CurStage()); }
int64_t DataUserMgr::ImmediateDia() const { return StageRush::Dia(DataGlobal::Base, StageRush::ForDiamonds); }
bool DataUserMgr::IsHeroTamingDia() const { return DataItem.Dia >= DataGlobal::Base.hero_taming_searchdia; }

// Takes the price without looking at the balance, so ask IsHeroTamingDia first, as
// ResetHeroTamingCount does.
void DataUserMgr::SetHeroTamingDia()
{
    Dia() -= DataGlobal::Base.hero_taming_searchdia;
    ShowMoney();
}

bool DataUserMgr::ResetHeroTamingCount()
{
    // The price is checked before the count is touched, so a refusal changes nothing.
    if (!IsHeroTamingDia()) return false;
    DataGlobal::mCurHeroTamingCount = 0;
    DataGlobal::ResetHeroTaming();
    SetHeroTamingDia();
    return true;
}

bool DataUserMgr::SetHeroTamingCount()
{
    if (!DataGlobal::IsHeroTaming()) return false;
    // The count is raised before ResetHeroTaming runs, so that it already meets the new number;
    // the paid reset above keeps the same order.
    DataGlobal::mCurHeroTamingCount++;
    DataGlobal::ResetHeroTaming();
    return true;
}
