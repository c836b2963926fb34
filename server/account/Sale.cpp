/*
 * Joins a row of the product table with what the account has bought, which gives a copy with its
 * own count and sale period. The checks and the counting take that copy, so a product should come
 * from FindProduct before it goes to IsBuyable or CountPurchase. OpenHotDeal goes through the same
 * path for each candidate, and the account's hotdeal and hotdeal_start say which short sale runs.
 */
#include "server/account/Sale.h"

#include "rules/DataGlobal.h"

#include <algorithm>

namespace
{
// Sale periods follow each other from the day on which the account was made.
DateTime PeriodStart(const Account& account, const ShopProduct& product)
{
    const DateTime first = account.created.Date();
    if (product.RepeatPurchase <= 0) return first;
    // LimitTime is in hours and must be above 0 here, which FindProduct has checked. With 24 hours
    // and an account made on the 1st at 10:00, the 3rd at 05:00 is 2.2 periods after the first
    // midnight, so the period began on the 3rd at 00:00.
    const double length = product.LimitTime * 3600.0;
    return first.AddSeconds(double(int64_t(Clock::UtcNow().SecondsSince(first) / length)) * length);
}

bool IsOver(const ShopProduct& product) { return product.LimitTime > 0 && product.EndTime < Clock::UtcNow(); }
}

std::optional<ShopProduct> FindProduct(const Account& account, int id)
{
    const auto row = DataGlobal::FindProductCategory(id);
    if (!row) return std::nullopt;
    ShopProduct product = *row;
    const auto owned =
        std::find_if(account.products.begin(), account.products.end(), [id](const Product& bought) { return bought.id == id; });
    const bool isBought = owned != account.products.end();
    product.PurchaseCount = isBought ? owned->buy_cnt : 0;
    if (product.LimitTime <= 0) return product;

    const bool isHotDeal = product.CATEGORY() == ShopProduct::HotDealCategory;
    // A short sale that isn't the account's present one keeps the times of the table row.
    if (isHotDeal && account.hotdeal != id) return product;
    if (isHotDeal || product.ActiveType != ShopProduct::FromPurchase)
    {
        product.SetStartTime(isHotDeal ? account.hotdeal_start : PeriodStart(account, product));
        // A purchase from before this period no longer counts if the product repeats.
        if (isBought && product.RepeatPurchase > 0 && owned->start < product.StartTime) product.PurchaseCount = 0;
    }
    else if (isBought)
    {
        product.SetStartTime(owned->start);
        product.Update(0);
    }
    return product;
}

bool IsBuyable(const Account& account, const ShopProduct& product)
{
    if (product.CATEGORY() == ShopProduct::HotDealCategory && (account.hotdeal != product.ID || IsOver(product))) return false;
    return product.IsEnablePurchase(account.pass_active);
}

int CountPurchase(Account& account, const ShopProduct& product)
{
    auto owned = std::find_if(
        account.products.begin(), account.products.end(), [&product](const Product& bought) { return bought.id == product.ID; });
    if (owned == account.products.end()) owned = account.products.insert(owned, Product());
    owned->id = product.ID;
    // PurchaseCount is already 0 when a new period has begun, so the stored count restarts at 1
    // instead of growing on.
    owned->buy_cnt = product.PurchaseCount + 1;
    owned->start = Clock::UtcNow();
    return owned->buy_cnt;
}

int OpenHotDeal(Account& account)
{
    const auto last = FindProduct(account, account.hotdeal);
    if (last && IsBuyable(account, *last)) return 0;

    std::vector<int> deals;
    if (const auto& products = DataGlobal::LstShopProduct.FindKey(ShopProduct::HotDealCategory))
        for (const auto& product : *products) deals.push_back(product->ID);
    const auto before = std::find(deals.begin(), deals.end(), account.hotdeal);
    // The search begins behind the last deal and comes to that one last: with deals 11, 12, 13 and
    // 12 as the last, the order is 13, 11, 12.
    if (before != deals.end()) std::rotate(deals.begin(), before + 1, deals.end());

    for (const int deal : deals)
    {
        // Both fields must be set before FindProduct, which gives a start time only to the
        // account's present deal.
        account.hotdeal = deal;
        account.hotdeal_start = Clock::UtcNow();
        const auto product = FindProduct(account, deal);
        if (product->IsActive() && IsBuyable(account, *product)) return deal;
    }
    account.hotdeal = 0;
    return 0;
}
