// The shop's tab.
#pragma once

#include "ui/main/TabBehaviour.h"

enum TAB_Shop : int // its shelves
{
    PACKAGE_TAB,
    PRODUCT_TAB,
    VIP_TAB
};

class Tab_Shop : public TabBehaviour
{
public:
    void UpdateShopItem(TAB_Shop) { NotBuilt("Tab_Shop::UpdateShopItem"); }
    void PackageItemTabFirst() { NotBuilt("Tab_Shop::PackageItemTabFirst"); } // scrolls to the first package
};
