/*
 * Sells the premium pass while a season runs. OnFirstUse fills in price and contents, OnFixedStep
 * counts down and locks the button when the season is over, and a purchase runs the caller's
 * action before closing the popup.
 */
#include "features/offers/PopupEpicpass.h"

#include "features/shop/Purchase.h"
#include "features/tutorial/TutorialManager.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"
#include "ui/main/OpenScreen.h"

COMPONENTS(PopupEpicpass)

void PopupEpicpass::OnFirstUse()
{
    PopupBehaviour::OnFirstUse();
    subscriptionObj_->SetActive(Purchase::IsSubscriptionNoticeDue());
    subscriptionBtn_->clicked.Add(Purchase::OpenSubscriptionTerms);
    // Run at once, so that the button is already locked on first sight when there is no season.
    OnFixedStep();
    itemProduct_ = DataGlobal::FindProductCategory(ShopProduct::PremiumPass);
    if (!itemProduct_) return;
    itemPrice_->SetText(itemProduct_->ProductPrice());
    contents_->Show(itemProduct_);
}

void PopupEpicpass::OnFixedStep()
{
    constexpr int NotNow = 700050;
    left_.ShowDaysOrClock(seasonTxt_, DataGlobal::mBattlePassEnd);
    // A locked button ends the step here too, so the tip is set only once.
    if (ShopBattlePass::IsSeason() || !buyBtn_->interactable) return;
    buyTipMsg_->SetIDDirect(NotNow, eDirect::Top, 1);
    buyBtn_->SetInteractable(false);
}

void PopupEpicpass::OnClickEpicPurchease()
{
    // Copies the action instead of using this, because the popup may be gone when the store
    // answers.
    const auto bought = [action = purcheaseAction_] {
        if (action) action();
        if (auto* popup = OpenScreen<PopupEpicpass>()) popup->Close(); // also one that was opened while the store took its time
    };
    Purchase::WithCash(itemProduct_, {.bought = bought});
}

void PopupManager::ShowPopupEpicpassPurchease(std::function<void()> _action, Answer closed)
{
    Open<PopupEpicpass>(
        "PopupEpicpass", Still(std::move(closed)), [&](PopupEpicpass& popup) { popup.InitEpicPurchease(std::move(_action)); },
        [] { TutorialManager::Report(TutorialID::UnlockReturn); });
}
