/*
 * Shows a limited deal with its hero, goods, price and clock, and sells it for cash. SetHotDeal
 * looks the product up and draws what stays fixed, while the goods are drawn through OnFixedStep,
 * since their amounts can change with the player's stage. After a purchase the popup closes, the
 * reward is shown and the button on the main screen is set anew.
 */
#include "features/offers/PopupHotDeal.h"

#include "features/shop/Purchase.h"
#include "foundation/ConstClass.h"
#include "progress/stages/TribeLand.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "rules/merge/CardCreateInformation.h"
#include "rules/shop/ShopProduct.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/OpenScreen.h"

COMPONENTS(PopupHotDeal)

void PopupHotDeal::SetHotDeal(int id, DateTime start)
{
    hotdealProduct_ = DataGlobal::FindShopProduct(ShopProduct::HotDealCategory, id);
    // With an unknown id the product stays null, and OnFixedStep then does nothing.
    if (!hotdealProduct_) return;
    ShopProduct& deal = *hotdealProduct_;
    // Set before OnFixedStep below reads the end time for the clock. The product is shared, so
    // others that hold it see the new start as well.
    deal.SetStartTime(start);
    TextTable::SetText(hotdealName, deal.ProductDes);
    hotdealPrice->SetText(deal.ProductPrice());
    for (const auto& [hero, count] : deal.LstHero) ShowHero(hero, TableReward::MakeRewardCnt(count));
    OnFixedStep();
}

void PopupHotDeal::ShowGoods()
{
    size_t place = 0;
    // The place advances for unknown items too, so each picture slot matches the item's position
    // in the deal.
    for (const auto& [item, count] : hotdealProduct_->LstItem) ShowItem(place++, item, TableReward::MakeRewardCnt(count));
}

void PopupHotDeal::ShowItem(size_t place, int id, int64_t count)
{
    const auto& item = DataGlobal::LstTableItem.FindKey(id);
    if (!item) return;
    // Items beyond the last picture slot get no picture, but their amounts are still written
    // below.
    if (place < rewardImg.size())
        rewardImg[place]->sprite = Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, item->ResourceName);

    const std::string amount = "x" + GUtil::NumberToCommaText(count);
    if (id == ConstClass::ITEM_GOLD || id == ConstClass::ITEM_DIA) hotdealGold->SetText(amount); // a deal has one of them
    if (id == ConstClass::ITEM_VIPPOINT) hotdealVIP->SetText(amount);
    if (!ConstClass::IsTribeStone(id)) return;
    // Tribe stones have ids in a row, and tribes count from 1: the first stone gives 1, and the
    // one two ids later gives 3 and the picture imgHotdealStone03.
    const int tribe = id - ConstClass::ITEM_HUSTONE + 1;
    hotdealStone->SetText(amount);
    upgradeImag->sprite = Sprites::Find(ConstClass::REWARD_ITEM_ICON_ATLAS, Format("imgHotdealStone{0:00}", tribe));
    upgradeTipMsg->SetIDDirect(TribeLand::Of(eTribeType(tribe)).stoneName, eDirect::Bottom, 1);
}

void PopupHotDeal::ShowHero(int id, int64_t count)
{
    const auto entry = DataUserMgr::Instance().GetCardInformation(id);
    if (!entry) return;
    const auto hero = std::make_shared<CardCreateInformation>();
    hero->MakeFirst(entry);
    heroRewardSlot->InitHotDealImageSet(hero, count, true);

    // The old figure goes first, or a second one would stand in the same place. If no model is
    // found, the place stays empty.
    GUtil::Clear(imgPos);
    if (SceneObject* model = ResourcesManager::GetHeroTemplatesInfo(entry->cardImgeSpriteInfo_))
        GUtil::AddChildTemplate(imgPos, model, "Figure", false)->SetScale({1.25f, 1.25f, 1.25f});
}

void PopupHotDeal::OnFixedStep()
{
    if (!hotdealProduct_) return;
    // Reward amounts are worked out for the stage, so a new stage redraws the goods; the clock
    // runs on regardless.
    if (countedFor_.Differs({UnitBaseData::Instance().ToldStage()})) ShowGoods();
    left_.ShowClock(hotdealTimer, hotdealProduct_->EndTime);
}

void PopupHotDeal::OnClickShopPurchase()
{
    // The callback keeps its own hold on the deal, because the popup may be closed before the
    // store answers.
    const auto bought = [deal = hotdealProduct_] {
        if (auto* popup = OpenScreen<PopupHotDeal>()) popup->Close(); // also one that was opened while the store took its time
        if (deal->IsShopItem()) PopupManager::Instance().ShowPopupReward(*deal);
        MainMenuManager::Instance().SetHotDealButton();
    };
    Purchase::WithCash(hotdealProduct_, {.bought = bought, .isRefusalCounted = false});
}

void PopupManager::ShowPopupHotDeal(int _hotdeal, DateTime _startTime, Answer closed)
{
    Open<PopupHotDeal>(
        "PopupHotdeal", Usual(std::move(closed)), [=](PopupHotDeal& popup) { popup.SetHotDeal(_hotdeal, _startTime); });
}
