// Openers whose screens are still to come: offers.
#include "base/DateTime.h"
#include "ui/popups/PopupManager.h"

void PopupManager::ShowPopupEpicpassPurchease(std::function<void()>, Answer)
{
    NotBuilt("PopupManager::ShowPopupEpicpassPurchease");
}
void PopupManager::ShowPopupHotDeal(int, DateTime, Answer) { NotBuilt("PopupManager::ShowPopupHotDeal"); }
void PopupManager::ShowPopupDailyPackage(const ShopProduct&, Answer) { NotBuilt("PopupManager::ShowPopupDailyPackage"); }
void PopupManager::ShowPopupDailyPackageMonthly(bool, Answer) { NotBuilt("PopupManager::ShowPopupDailyPackageMonthly"); }

void PopupManager::ShowPageNothingAds(Answer closed)
{
    NotBuilt("PopupManager::ShowPageNothingAds");
    if (closed) closed(false); // whoever asked for an advert waits for an answer
}
