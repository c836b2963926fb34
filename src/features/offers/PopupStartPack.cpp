#include "features/offers/PopupStartPack.h"

#include "rules/DataGlobal.h"
#include "rules/shop/ShopProduct.h"
#include "ui/main/MainMenuManager.h"

COMPONENTS(PopupStartPack)

void PopupStartPack::OnFirstUse()
{
    PopupBehaviour::OnFirstUse();
    const auto product = DataGlobal::FindProductCategory(ShopProduct::StartPackage);
    if (!product || !product->IsActive()) return;
    mProduct = product;
    contents->Show(product);
    OnFixedStep();
}

void PopupStartPack::OnFixedStep()
{
    if (mProduct) left_.ShowClock(timerTxt, mProduct->EndTime);
}

// The sale may end, and a purchase that was left open is credited just after the greeting.
void PopupStartPack::Update()
{
    if (!DataGlobal::IsStartPackOnSale()) Close();
}

void PopupStartPack::OnClickMove()
{
    Close();
    MainMenuManager::Instance().OnMoveStartPack();
}
