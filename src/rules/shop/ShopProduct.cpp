/*
 * Loads products from their rows, decides from count, limit and sale period whether one is listed
 * or can be bought, and restarts counts when a period is over. The functions of DataGlobal then
 * search the products, which are grouped by category, or pass over all of them to carry counts and
 * store prices in and out. Rows come first, because start times need LimitTime and counts need a
 * product to land on. CheckProductPrice comes after the old prices are set, since it decides which
 * price text is shown.
 */
#include "rules/shop/ShopProduct.h"

#include "foundation/ConstUtil.h"
#include "rules/DataGlobal.h"
#include "tables/stages/ShopTables.h"

void ShopProduct::SetShopProduct(const shop_products_tableData& row)
{
    ID = row.category_;
    TabID = row.tab_category_;
    ResourceName = row.resourcename_;
    ProductDes = row.product_des_;
    eActiveState = ConstUtil::ToEnum(row.active_, ::eActiveState::off);
    ResourceNameBG = row.resourcename_bg_;
    ResourceMore = row.resource_more_;
    ResourceContent = row.resource_content_;
    Reward = row.reward_;
    // For a pass product Reward names a table instead of describing a reward, so no lists are made
    // from it. IsPassProduct reads Reward, which is why the line above has to come first.
    if (!IsPassProduct()) TableReward::MakeReward(Reward, LstItem, LstHero);
    AosProductID = row.aos_product_id_;
    IosProductID = row.ios_product_id_;
    ProductLabel = row.product_label_;
    eShopPurchase = ConstUtil::ToEnum(row.purchase_type_, ::eShopPurchase::none);
    PurchasePrice = row.purchase_price_;
    ActiveType = row.active_type_;
    LimitCount = row.limit_count_;
    RepeatPurchase = row.repeat_purchase_;
    LimitTime = row.limit_time_;
    PriceDefault = row.default_price_;
}

void ShopProduct::SetStartTime(DateTime start)
{
    StartTime = start;
    // 24 hours become 86,400 seconds. The factor is a double, so a long period can't overflow 32
    // bits.
    EndTime = start.AddSeconds(LimitTime * 3600.0);
}

// An end that was never set doesn't count as over, so such a product stays open.
bool ShopProduct::IsOver() const { return EndTime.Year() > 1970 && EndTime < Clock::UtcNow(); }

bool ShopProduct::IsShowPurchase() const
{
    // These types stay listed even when sold out: with LimitCount 1 and PurchaseCount 1 a ByPeriod
    // product is still shown, while IsEnablePurchase refuses it.
    if (ActiveType != Always && ActiveType != UntilItEnds && ActiveType != ListedUntilItEnds) return true;
    return !IsLimitReached() && (ActiveType == Always || !IsOver());
}

bool ShopProduct::IsEnablePurchase(bool ispassowned) const
{
    if (IsStoppedByItsEnd() && IsOver()) return false;
    // Owning the pass blocks the one product PremiumPass; others are held back by their limit
    // alone.
    return !IsLimitReached() && !(ID == PremiumPass && ispassowned);
}

bool ShopProduct::IsEnablePurchase() const { return IsEnablePurchase(DataGlobal::mIsShopBattlePass); }

void ShopProduct::Update(float)
{
    // Only a repeating product with a count and a past end gets through, so calling this each
    // frame does its work once per period.
    if (!IsStoppedByItsEnd() || RepeatPurchase <= 0 || PurchaseCount == 0 || !IsOver()) return;
    PurchaseCount = 0;
    // Without times IsOver is false, and the product can be bought at once. The other types keep
    // their past end and stay closed until SetStartTime moves it.
    if (ActiveType == FromPurchase) StartTime = EndTime = {}; // its next period waits for the next purchase
}

const std::string& ShopProduct::ProductPrice() const { return DataGlobal::mIsPriceSet ? PriceOld : PriceDefault; }

// ---- all products ----

namespace
{
// The products are passed by plain reference, so `act` may change them, as ClearShopProduct does.
template<class Do> void ForEachProduct(const Do& act)
{
    for (const auto& [category, products] : DataGlobal::LstShopProduct)
        for (const auto& product : *products) act(*product);
}
}

// A purchase that was left open is credited later, and is then known by its count alone.
bool DataGlobal::IsStartPackOnSale()
{
    const auto pack = FindProductCategory(ShopProduct::StartPackage);
    // A table without this product doesn't stop the sale; the flag and the end time then decide
    // alone.
    return !mIsShopStartPack && StartPackEndTime > Clock::UtcNow() && (!pack || pack->IsShowPurchase());
}

void DataGlobal::ClearShopProduct()
{
    ForEachProduct([](ShopProduct& product) { product.Clear(); });
}

void DataGlobal::ResetShopProduct()
{
    ForEachProduct([](ShopProduct& product) { product.Reset(); });
}

int DataGlobal::GetShopProduct(int category)
{
    if (!LstShopProduct.Usable(category)) return 0;
    int count = 0;
    // A bool adds 0 or 1, so three products of which two are on give 2.
    for (const auto& product : *LstShopProduct[size_t(category)].value) count += product->IsActive();
    return count;
}

std::shared_ptr<ShopProduct> DataGlobal::FindShopProduct(int category, int id)
{
    return LstShopProduct.Find(category, [id](const Shared<ShopProduct>& product) { return product->ID == id; });
}

std::shared_ptr<ShopProduct> DataGlobal::FindProductCategory(int id)
{
    return LstShopProduct.FindValue([id](const Shared<ShopProduct>& product) { return product->ID == id; });
}

std::shared_ptr<ShopProduct> DataGlobal::FindProductId(std::string_view storeid)
{
    return LstShopProduct.FindValue([storeid](const Shared<ShopProduct>& product) { return product->IsProductID(storeid); });
}

std::vector<std::string> DataGlobal::GetProductID()
{
    // Products without a usable store ID are left out, so the store is asked about real ones
    // alone.
    std::vector<std::string> ids;
    ForEachProduct([&](const ShopProduct& product) {
        if (product.IsSoldInStore()) ids.push_back(product.AosProductID);
    });
    return ids;
}

void DataGlobal::SetProductID(std::string_view storeid, std::string price)
{
    if (const auto product = FindProductId(storeid)) product->SetPrice(std::move(price));
}

void DataGlobal::SetProductIDOld(std::string_view storeid, std::string price)
{
    if (const auto product = FindProductId(storeid)) product->SetPriceOld(std::move(price));
}

void DataGlobal::CheckProductPrice()
{
    // One product without a store ID or an old price is enough to make this false, and then
    // ProductPrice shows PriceDefault for all of them. Prices are thus never mixed from two
    // sources.
    mIsPriceSet = !LstShopProduct.FindValue([](const Shared<ShopProduct>& product) { return product->IsNonProductID(); });
}

std::vector<ShopProductCnt> DataGlobal::MakeShopProductCnt()
{
    std::vector<ShopProductCnt> counts;
    // The list takes ShopProductCnt, so each product is cut down to its ID and count.
    ForEachProduct([&](const ShopProduct& product) { counts.push_back(product); });
    return counts;
}

// The category comes from the ID, as 1101 / 100 * 100 = 1100. Unknown products are skipped, and
// those not in the list keep the count they had.
void DataGlobal::MakeShopProductCnt(const std::vector<ShopProductCnt>& counts)
{
    for (const ShopProductCnt& count : counts)
        if (const auto product = FindShopProduct(count.CATEGORY(), count.ID)) product->PurchaseCount = count.PurchaseCount;
}
