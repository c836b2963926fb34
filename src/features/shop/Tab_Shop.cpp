/*
 * Runs the shop tab in two layers: Tab_Shop is what the game calls, and it hands each request on
 * to the panel that holds the pages. The panel is set up once, from InitShopPanel, which connects
 * the toggles and makes one entry for each category on sale. From then on TabArrayItem is the one
 * way to a page: it notes the page in eTabShop_, and the subscription notice, the redrawing and
 * the fixed step all go by that. Between visits OnFixedStep compares the purse and the VIP points
 * with what is shown.
 */
#include "features/shop/Tab_Shop.h"

#include "engine/widgets/Lines.h"
#include "engine/widgets/Scroll.h"
#include "engine/widgets/Toggle.h"
#include "features/shop/Purchase.h"
#include "features/shop/ShopPackageItem.h"
#include "features/shop/ShopProductItem.h"
#include "features/shop/ShopVIPPannel.h"
#include "foundation/ConstClass.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopProduct.h"
#include "startup/content/ResourcesManager.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

COMPONENTS(Tab_Shop, Tab_ShopPannel)

void Tab_Shop::Reset()
{
    UpdateShopItem(PACKAGE_TAB);
    KRV_Helper::Instance().FA_LogMenu("stage_menu", 9);
}

void Tab_Shop::UpdateShopItem(TAB_Shop page)
{
    // Comes first, as the next line already uses the panel.
    Create_Obj();
    shopPanel_->TabArrayItem(page);
    if (page == PRODUCT_TAB) shopPanel_->ProductScrollViewFirst(); // diamonds and gold are at its top
}

// After a purchase the list stays where it was, so that the next touch finds the same product.
void Tab_Shop::UpdateProductShopItem()
{
    Create_Obj();
    shopPanel_->TabArrayItem(PRODUCT_TAB);
}

// Both expect the panel to be there: unlike UpdateShopItem they do not call Create_Obj first.
void Tab_Shop::PackageItemTabFirst() { shopPanel_->ShopScrollViewFirst(); }
void Tab_Shop::PackageItemTabLast() { shopPanel_->ShopScrollViewLast(); }

// ---- the panel ----

void Tab_ShopPannel::InitShopPanel()
{
    Choice::WhenMade(ShopToggle_, [this](int page) { TabArrayItem(TAB_Shop(page)); });
    probabilityBtn_->clicked.Add([] { PopupManager::Instance().ShowPopupProbabilityMerge(); });
    subscriptionBtn_->clicked.Add(Purchase::OpenSubscriptionTerms);
    MakeLists();
    shopVIPPannel_->InitVIPPannel(DataGlobal::LstShopVip);
    // Stands last, because it draws entries and VIP levels that the two calls before it have made.
    TabArrayItem(PRODUCT_TAB);
}

// A category's first product says on which page it is sold. Of a category of packages only that one is.
void Tab_ShopPannel::MakeLists()
{
    ResourcesManager& templates = ResourcesManager::Instance();
    const auto showPurse = WhileAlive(this, &Tab_ShopPannel::UpdateText);
    int place = 0;
    for (const auto& [category, products] : DataGlobal::LstShopProduct)
    {
        // `place` is counted up for skipped categories too, so that it stays the category's
        // position in the list.
        if (DataGlobal::GetShopProduct(place++) == 0) continue;
        const auto& first = products->front();
        if (!first->IsShopItem()) continue;
        // Asked only here, while the list is built: a package turned down now gets no entry, and
        // later redraws do not add one.
        if (first->TabID == ShopProduct::Packages && first->IsShowPurchase())
        {
            ShopPackageItemList_.push_back(templates.InstantiateObject<ShopPackageItem>(
                ConstClass::SHOP_PACKAGE_ITEM_TEMPLATE, ShopItemContents_[PACKAGE_TAB].Get()));
            ShopPackageItemList_.back()->UpddateShopPackageItem(first, showPurse);
        }
        else if (first->TabID == ShopProduct::Goods)
        {
            ShopProductItemList_.push_back(templates.InstantiateObject<ShopProductListItem>(
                ConstClass::SHOP_PRODUCT_LIST_ITEM_TEMPLATE, ShopItemContents_[PRODUCT_TAB].Get()));
            ShopProductItemList_.back()->InitShopProductItem({products->begin(), products->end()}, showPurse);
        }
    }
}

void Tab_ShopPannel::TabArrayItem(TAB_Shop page)
{
    // Set before the calls below, which read it to decide what to show and to draw.
    eTabShop_ = page;
    ShowSubscriptionNotice();
    Choice::Show(ArrShop_, page);
    // The page may have been opened by code and not by a touch, so the toggle is brought into
    // line. Silently, since a choice among the toggles calls this very method.
    ShopToggle_[page]->SetOnSilently(true);
    SortList();
    UpdateText();
}

// The notice lies over the foot of both lists, which leave room for it at their ends.
void Tab_ShopPannel::ShowSubscriptionNotice()
{
    const bool isDue = Purchase::IsSubscriptionNoticeDue();
    subscriptionObj_->SetActive(isDue && eTabShop_ != VIP_TAB);
    for (const Ref<Column>& list : {packageVertical_, shopVertical_})
    {
        const float room = isDue ? 180 : 40;
        // The exchange yields the old padding, so the layout is redone only on a change: from 40
        // to 180 when the notice falls due, but not on the next call, which finds 180 already
        // there.
        if (std::exchange(list->padding.bottom, room) != room) Layout::Changed(*list->Owner());
    }
}

void Tab_ShopPannel::SortList()
{
    // Only the open page is redrawn. The other two may be out of date until TabArrayItem turns to
    // them.
    if (eTabShop_ == PACKAGE_TAB)
        for (const Ref<ShopPackageItem>& package : ShopPackageItemList_) package->UpddateShopPackageItem();
    else if (eTabShop_ == PRODUCT_TAB)
        for (const Ref<ShopProductListItem>& shelf : ShopProductItemList_) shelf->UpdateShopProductItemInfo();
    else shopVIPPannel_->UpdateVIPPannel();
}

void Tab_ShopPannel::UpdateText()
{
    myDiaText_->SetText(GUtil::NumberToCommaText(DataUserMgr::Instance().Dia()));
    myGoldText_->SetText(GUtil::NumberToCommaText(DataUserMgr::Instance().Gold()));
}

// The lane goes on earning behind the shop, and a purchase may be credited late.
void Tab_ShopPannel::OnFixedStep()
{
    DataUserMgr& user = DataUserMgr::Instance();
    if (purse_.Differs({user.Dia(), user.Gold()})) UpdateText();
    // The points are compared before the page is checked, so this happens on each step whatever
    // page is open. A change on another page needs no redraw, as opening the VIP page draws it
    // anyway.
    if (vip_.Differs({user.VIPPoint()}) && eTabShop_ == VIP_TAB) SortList();
}

// The second number is the height in the list: 1 is its top, 0 its end.
void Tab_ShopPannel::ShopScrollViewFirst() { shopPackageScoll_->SetPlace({0, 1}); }
void Tab_ShopPannel::ProductScrollViewFirst() { shopVertical_->Owner()->GetAbove<Scroll>()->SetPlace({0, 1}); }
void Tab_ShopPannel::ShopScrollViewLast() { shopPackageScoll_->SetPlace({0, 0}); }
