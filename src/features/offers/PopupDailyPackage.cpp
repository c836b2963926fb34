/*
 * Shows what a bought package or the monthly one has brought. Both entry points gather items and
 * heroes and pass them to ShowRewards, which puts monthly diamonds and VIP points in their own
 * labels and leaves the rest to PopupReward. Payouts are taken out of the shared state when read,
 * so none is shown twice. When the popup belongs to the start of play, HideEnd lets the next
 * popups follow.
 */
#include "features/offers/PopupDailyPackage.h"

#include "foundation/ConstClass.h"
#include "net/WebPacket_Receive.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Shop.h"
#include "rules/shop/ShopProduct.h"
#include "state/DataUserMgr.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(PopupDailyPackage, PopupDailyState)

void PopupDailyPackage::SetRewardData(const ShopProduct& product)
{
    mIsStart = false;
    RewardList items = product.LstItem, heroes = product.LstHero;
    if (product.eShopPurchase == eShopPurchase::cash)
    {
        meDailyPackageType = eDailyPackageType::shopproductcash;
        // Taking the reply empties the shared place, so a later purchase cannot show it again.
        // Without a reply, the lists of the product itself are shown.
        if (const auto reply = std::exchange(WebPacket_Receive::mrecv_shop_buycash, nullptr))
        {
            // The reply replaces the product's lists; without this, goods would be counted from
            // both.
            items = heroes = {};
            TableReward::MakeRewardItem(reply->asset, items);
            TableReward::MakeRewardHero(reply->hero, heroes);
        }
    }
    ShowRewards(items, heroes);
}

void PopupDailyPackage::SetRewardDataMonthly(bool isStart)
{
    mIsStart |= isStart; // the greeting goes on also when the next day's payout has come meanwhile
    meDailyPackageType = eDailyPackageType::monthly;
    // The waiting items are moved out and added to those already shown, so a payout that arrives
    // while the popup is open extends the list.
    TableReward::AddMakeRewardItem(std::exchange(DataGlobal::LstMonthlyItem, {}), monthly_);
    ShowRewards(monthly_, {});
}

void PopupDailyPackage::CheckReward(const RewardList& items)
{
    const bool isOfTheMonth = std::ranges::any_of(items, [](const auto& item) { return item.key == ConstClass::ITEM_DIA_MONTH; });
    packagereward_->SetActive(isOfTheMonth);
    darlyreward_->SetActive(!isOfTheMonth);
}

void PopupDailyPackage::ShowRewards(const RewardList& items, const RewardList& heroes)
{
    CheckReward(items);
    // Hidden first, since the loop shows it only when the items contain VIP points; otherwise an
    // earlier showing could leave it visible.
    txt_vip_->Owner()->Parent()->SetActive(false);
    RewardList inCells;
    for (const auto& [id, count] : items)
    {
        Text* label = id == ConstClass::ITEM_DIA_MONTH ? txt_dia_.Get()
            : id == ConstClass::ITEM_VIPPOINT          ? txt_vip_.Get()
                                                       : nullptr;
        if (!label)
        {
            // Items without a label of their own are collected for the ordinary reward cells.
            inCells.Add(id, count);
            continue;
        }
        label->SetText("x" + GUtil::NumberToCommaText(TableReward::MakeRewardCnt(count)));
        label->Owner()->Parent()->SetActive(true);
    }
    // The base must be named: this class has a SetRewardData of its own, which hides the inherited
    // one.
    PopupReward::SetRewardData(inCells, heroes);
}

void PopupDailyPackage::HideEnd()
{
    PopupReward::HideEnd();
    // Only a popup opened during the start of play carries on the chain; one from a purchase has
    // mIsStart set to false.
    if (mIsStart && TabManager::_isCreated()) TabManager::Instance().ShowStartGamePopups(true, true);
}

void PopupDailyState::OnFixedStep() { left_.ShowDaysOrClock(limitTime_, DataUserMgr::Instance().DataTime.MonthlyUtcTime); }

// ---- openers ----

void PopupManager::ShowPopupDailyPackage(const ShopProduct& shopproduct, Answer closed)
{
    // The product is captured by reference, so the callback must run before this opener returns.
    Open<PopupDailyPackage>(
        "PopupDailyPackage", Usual(std::move(closed)), [&](PopupDailyPackage& popup) { popup.SetRewardData(shopproduct); });
}

void PopupManager::ShowPopupDailyPackageMonthly(bool isStart, Answer closed)
{
    Open<PopupDailyPackage>(
        "PopupDailyPackage", Usual(std::move(closed)), [=](PopupDailyPackage& popup) { popup.SetRewardDataMonthly(isStart); });
}
