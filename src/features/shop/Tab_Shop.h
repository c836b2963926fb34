// The shop's tab: packages, goods and the VIP levels, each on a page of its own. The lists are built once from the products;
// every visit and every purchase draws them anew.
#pragma once

#include "ui/main/TabBehaviour.h"
#include "ui/widgets/ShownFor.h"

#include <vector>

class Button;
class Column;
class Scroll;
class ShopPackageItem;
class ShopProductListItem;
class ShopVIPPannel;
class Text;
class Toggle;

enum TAB_Shop : int // its pages
{
    PACKAGE_TAB,
    PRODUCT_TAB,
    VIP_TAB
};

class Tab_ShopPannel : public RectTransformBehaviour
{
public:
    void InitShopPanel();
    void Reset() override { TabArrayItem(PACKAGE_TAB); }
    void TabArrayItem(TAB_Shop page); // shows it
    void SortList();                  // draws the page that is shown
    void UpdateText();                // what the player can spend
    void ShopScrollViewFirst();       // of the packages
    void ShopScrollViewLast();
    void ProductScrollViewFirst();

    void OnFixedStep() override;

    std::vector<Ref<SceneObject>> ArrShop_, ShopItemContents_; // the pages, and where their entries go
    std::vector<Ref<Toggle>> ShopToggle_;
    Ref<Scroll> shopPackageScoll_;
    Ref<ShopVIPPannel> shopVIPPannel_;
    Ref<Text> myDiaText_, myGoldText_;
    Ref<Button> probabilityBtn_, subscriptionBtn_;
    Ref<SceneObject> subscriptionObj_;
    Ref<Column> packageVertical_, shopVertical_;
    FIELDS_OF(RectTransformBehaviour, ArrShop_, ShopItemContents_, ShopToggle_, shopPackageScoll_, shopVIPPannel_, myDiaText_,
        myGoldText_, probabilityBtn_, subscriptionObj_, subscriptionBtn_, packageVertical_, shopVertical_)

private:
    void MakeLists();
    void ShowSubscriptionNotice();

    std::vector<Ref<ShopPackageItem>> ShopPackageItemList_;
    std::vector<Ref<ShopProductListItem>> ShopProductItemList_;
    TAB_Shop eTabShop_ = PRODUCT_TAB;
    ShownFor purse_, vip_;
};

class Tab_Shop : public TabBehaviour
{
public:
    void Reset() override;
    void InitReset() override { UpdateShopItem(PACKAGE_TAB); }
    void UpdateShopItem(TAB_Shop page); // shows it
    void UpdateProductShopItem();
    void PackageItemTabFirst(); // scrolls to the first package
    void PackageItemTabLast();

    Ref<Tab_ShopPannel> shopPanel_;
    FIELDS_OF(TabBehaviour, shopPanel_)

protected:
    void OnFirstUse() override { shopPanel_->InitShopPanel(); }
};
