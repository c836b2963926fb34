// The tabs of the main screen.
#pragma once

#include "foundation/scene/Instance.h"

class TabManager : public GInstance<TabManager>
{
public:
    bool mSkipNotificationOnce = false; // the next announcement does not come

    void ResetMergeCardItem(); // the cards show their heroes alive again
    void ResetTab(int) { NotBuilt("TabManager::ResetTab"); }
    std::string MakeStringNormalCardSlot() const // the board's card ids, "0" for an empty slot
    {
        NotBuilt("TabManager::MakeStringNormalCardSlot");
        return "";
    }
    void ClickTab(int index);  // of the tab bar: 0 is the shop
    void Tab_Shop(int pannel); // of the shop: packages, products, VIP
    void ShowStartGamePopups(bool, bool)
    {
        NotBuilt("TabManager::ShowStartGamePopups");
    }                            // what greets the player, one after the other
    bool IsActiveMerge() const;  // the board is shown
    bool IsShowUIEffect() const; // a card is being revealed on it
};
