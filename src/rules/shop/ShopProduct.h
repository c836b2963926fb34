// Everything that can be bought: one product for each row of the shop's table. The server keeps the counts and the times of
// a sale; whether a product is listed and may be bought follows from them here.
#pragma once

#include "base/DateTime.h"
#include "base/Fields.h"
#include "rules/TableReward.h"

#include <cstdint>
#include <string>
#include <string_view>

struct shop_products_tableData;

enum class eShopPurchase
{
    none,
    cash,
    diamond
}; // cash: through the phone's store
ENUM_NAMES(eShopPurchase, none, cash, diamond)

enum class eActiveState
{
    off,
    on
};
ENUM_NAMES(eActiveState, off, on)

// A product and how often it was bought in the present sale period.
struct ShopProductCnt
{
    int32_t ID = 0; // the packets call it category_id
    int32_t PurchaseCount = 0;

    static int MakeCategory(int id) { return id / 100 * 100; }
    int CATEGORY() const { return MakeCategory(ID); }
    bool IsShopItem() const { return ID < 10'000; }
    bool IsBattlePass() const { return ID > 10'000 && ID < 20'000; }
    bool IsHotDeal() const { return ID > 20'000 && ID < 30'000; }

    FIELDS(ID, PurchaseCount)
};

struct ShopProduct : ShopProductCnt
{
    static constexpr int StartPackage = 101;
    static constexpr int DailyPackage = 1101;
    static constexpr int PremiumPass = 1201;
    static constexpr int HotDealCategory = 1900;

    enum Sale // values of ActiveType
    {
        Always,
        UntilItEnds,
        ByPeriod,         // a day, a week, a month: one after the other
        FromPurchase,     // its period begins when it is bought
        BySeason,         // of the merge pass
        ListedUntilItEnds // but the end stops no purchase
    };
    enum Tab // values of TabID
    {
        Packages = 1,
        Goods,
        HotDeals
    };

    int32_t TabID = 0;
    std::string ResourceName;
    int32_t ProductDes = 0;
    ::eActiveState eActiveState = ::eActiveState::off;
    std::string ResourceNameBG;
    std::string ResourceMore;
    std::string ResourceContent;
    std::string Reward;
    RewardList LstItem;
    RewardList LstHero;
    std::string AosProductID; // "" or "0": not sold through the store
    std::string IosProductID;
    int32_t ProductLabel = 0;
    ::eShopPurchase eShopPurchase = ::eShopPurchase::cash;
    DateTime StartTime; // of the sale period
    DateTime EndTime;   // up to the year 1970: not set
    int64_t PurchasePrice = 0;
    int32_t ActiveType = 0; // how the sale period works: see IsShowPurchase
    int32_t LimitCount = 0; // 0: as often as one likes
    int32_t RepeatPurchase = 0;
    int32_t LimitTime = 0; // of the sale period, in hours
    std::string Price;     // texts of the store
    std::string PriceOld;
    std::string PriceDefault;

    void SetShopProduct(const shop_products_tableData& row);
    bool IsPassProduct() const { return Reward == "shop_battlepass_table"; }
    void SetStartTime(DateTime start);
    bool IsActive() const { return eActiveState == ::eActiveState::on; }

    //  ActiveType             | listed             | can be bought (the limit aside) | count starts again
    //  Always                 | until the limit    | always                          | never
    //  UntilItEnds            | until limit or end | until the end                   | after the end, if it repeats
    //  ByPeriod, FromPurchase | always             | until the end                   | after the end, if it repeats
    //  BySeason               | always             | always                          | never
    //  ListedUntilItEnds      | until limit or end | always                          | never
    bool IsShowPurchase() const;
    bool IsEnablePurchase() const;
    bool IsEnablePurchase(bool ispassowned) const;
    int LeftToBuy() const { return LimitCount > PurchaseCount ? LimitCount - PurchaseCount : 0; } // of one with a limit
    void Update(float deltatime);
    void Reset() {} // a new day changes nothing: the server does
    void Clear() { PurchaseCount = 0; }

    const std::string& GetProductID() const { return AosProductID; }
    bool IsProductID(std::string_view id) const { return AosProductID == id; }
    bool IsSoldInStore() const { return !AosProductID.empty() && AosProductID != "0"; }
    bool IsNonProductID() const { return !IsSoldInStore() || PriceOld.empty(); }
    const std::string& ProductPrice() const;
    void SetPrice(std::string price) { Price = std::move(price); }
    void SetPriceOld(std::string price) { PriceOld = std::move(price); }

private:
    bool IsLimitReached() const { return LimitCount != 0 && PurchaseCount >= LimitCount; }
    bool IsStoppedByItsEnd() const { return ActiveType >= UntilItEnds && ActiveType <= FromPurchase; }
    bool IsOver() const;
};
