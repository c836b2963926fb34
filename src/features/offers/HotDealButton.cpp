/*
 * Shows the main screen's button for a running deal, with a hero's picture and a clock, and opens
 * the deal when touched. Until SetHotDeal gives it a product, steps and touches do nothing.
 */
#include "features/offers/HotDealButton.h"

#include "merge/CardPictures.h"
#include "rules/shop/ShopProduct.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(HotDealButton)

void HotDealButton::SetHotDeal(std::shared_ptr<ShopProduct> product)
{
    hotdealProduct_ = std::move(product);
    for (const auto& [id, count] : hotdealProduct_->LstHero)
        if (const auto hero = DataUserMgr::Instance().GetCardInformation(id)) ImgHotDeal_->sprite = CardPictures::Bust(*hero);
    // Sets the clock before the button appears.
    OnFixedStep();
    Owner()->SetActive(true);
}

void HotDealButton::OnFixedStep()
{
    if (hotdealProduct_) left_.ShowClock(hotdealTimer_, hotdealProduct_->EndTime);
}

void HotDealButton::OnClickHotDeal()
{
    if (hotdealProduct_) PopupManager::Instance().ShowPopupHotDeal(hotdealProduct_->ID, hotdealProduct_->StartTime);
}
