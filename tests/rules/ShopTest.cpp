/*
 * Checks what the shop offers, at which price, and how VIP points become levels. Products and
 * levels are put into the static lists of DataGlobal, which the lookups then search, while the
 * rules of a sale are asked of a product directly. Those rules compare a start time with the
 * clock, which the fixture holds still, so that a moment before or after the end of a sale is
 * exact.
 */
#include "base/DateTime.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopLevels.h"
#include "rules/shop/ShopProduct.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace
{
class Shop : public testing::Test
{
protected:
    void SetUp() override { Clock::Hold(DateTime::From(2024, 5, 10, 12)); }

    std::shared_ptr<ShopProduct> Add(int id, std::string storeid = "")
    {
        auto product = std::make_shared<ShopProduct>();
        product->ID = id;
        product->AosProductID = std::move(storeid);
        // The category follows from the ID, so the ID has to be set before the product is filed.
        DataGlobal::LstShopProduct.Add(product->CATEGORY(), product);
        return product;
    }
};
}

// For each kind of sale: fresh, after its end, with the limit reached; whether it is listed, can be bought, and whether the
// count has started again a step after the end.
TEST_F(Shop, OffersFollowTheirKindOfSale)
{
    // An empty text means neither listed nor buyable. The two are independent: after its end, kind
    // 5 is no longer listed but can still be bought.
    static constexpr struct
    {
        int kind;
        const char* fresh;
        const char* over;
        const char* limit;
        bool startsAgain;
    } cases[] = {{0, "listed buyable", "listed buyable", "", false}, {1, "listed buyable", "", "", true},
        {2, "listed buyable", "listed", "listed", true}, {3, "listed buyable", "listed", "listed", true},
        {4, "listed buyable", "listed buyable", "listed", false}, {5, "listed buyable", "buyable", "", false}};
    for (const auto& [kind, fresh, over, limit, startsAgain] : cases)
    {
        ShopProduct product;
        product.ActiveType = kind;
        product.LimitCount = 3;
        product.LimitTime = 24;
        product.RepeatPurchase = 1;
        const auto state = [&product] {
            const std::string listed = product.IsShowPurchase() ? "listed" : "",
                              buyable = product.IsEnablePurchase() ? "buyable" : "";
            return listed + (listed.empty() || buyable.empty() ? "" : " ") + buyable;
        };
        EXPECT_EQ(state(), fresh) << kind << " without a start time";
        // Twelve hours of the 24 have passed, so the sale still runs.
        product.SetStartTime(Clock::UtcNow().AddDays(-0.5));
        EXPECT_EQ(state(), fresh) << kind;
        product.PurchaseCount = 3;
        // An update within the period must leave the count at its limit, or the state below would
        // be the fresh one again.
        product.Update(0.02f);
        EXPECT_EQ(state(), limit) << kind;
        // One purchase is below the limit of 3, so what changes next comes from the time, and it
        // is not 0, so a restarted count can be told from an untouched one.
        product.PurchaseCount = 1;
        // 36 hours are past the limit of 24. The state is read before the update, which may set
        // the count back.
        product.SetStartTime(Clock::UtcNow().AddDays(-1.5));
        EXPECT_EQ(state(), over) << kind;
        product.Update(0.02f);
        EXPECT_EQ(product.PurchaseCount == 0, startsAgain) << kind;
    }
}

TEST_F(Shop, SellsThePassOnceASeason)
{
    const auto pass = Add(ShopProduct::PremiumPass);
    EXPECT_TRUE(pass->IsEnablePurchase());
    DataGlobal::mIsShopBattlePass = true;
    EXPECT_FALSE(pass->IsEnablePurchase());
    // The flag closes the pass alone; another product stays on sale while it is set.
    EXPECT_TRUE(Add(1202)->IsEnablePurchase());
}

TEST_F(Shop, ShowsStorePricesOnlyWhenAllAreKnown)
{
    const auto gems = Add(201, "gems"), gold = Add(1201, "gold");
    gems->PriceDefault = "$1";
    DataGlobal::SetProductIDOld("gems", "1,200 won");
    // One known price is not enough: gold has none yet, so gems keeps its default.
    DataGlobal::CheckProductPrice();
    EXPECT_EQ(gems->ProductPrice(), "$1");
    DataGlobal::SetProductIDOld("gold", "9 won");
    DataGlobal::CheckProductPrice();
    EXPECT_EQ(gems->ProductPrice(), "1,200 won");
    Add(202, "0"); // not sold in the store
    // A product with the store id "0" has no store price, which sends the others back to their
    // defaults, and its id is left out of the list of ids.
    DataGlobal::CheckProductPrice();
    EXPECT_EQ(gems->ProductPrice(), "$1");
    EXPECT_THAT(DataGlobal::GetProductID(), ElementsAre("gems", "gold"));
}

TEST_F(Shop, FindsProductsByCategory)
{
    Add(1999), Add(99), Add(1901);
    EXPECT_EQ(DataGlobal::FindShopProduct(1900, 1901)->ID, 1901);
    EXPECT_EQ(DataGlobal::FindShopProduct(0, 99)->ID, 99);
    // Category and ID must both fit: 99 exists, but in category 0.
    EXPECT_EQ(DataGlobal::FindShopProduct(1900, 99), nullptr);
    EXPECT_EQ(DataGlobal::FindProductCategory(1999)->ID, 1999);
}

TEST_F(Shop, VipPointsAddUpToALevel)
{
    for (const int id : {1, 2, 3})
    {
        auto level = std::make_shared<ShopVip>();
        level->ID = id;
        // Exp is the step from the level before, not a sum: steps of 100, 200 and 300 put the
        // levels at 100, 300 and 600 points.
        level->Exp = id * 100;
        DataGlobal::LstShopVip.Add(id, level);
    }
    // "next" is the whole step to the next level, not what is still missing: with 99 points it
    // remains 100. At the top there is no step left, so it is 0 and the total stays 600.
    static constexpr struct
    {
        int points;
        int level;
        int next;
        int total;
    } cases[] = {{0, 0, 100, 100}, {99, 0, 100, 100}, {100, 1, 200, 300}, {299, 1, 200, 300}, {300, 2, 300, 600},
        {600, 3, 0, 600}, {9'999, 3, 0, 600}};
    for (const auto& [points, level, next, total] : cases)
    {
        EXPECT_EQ(DataGlobal::FindVIPLevelID(points), level) << points;
        for (const int id : {1, 2, 3}) EXPECT_EQ(DataGlobal::IsVipExp(id, points), id <= level) << points;
        // Neither -1 is an expected result, so an output that was not written is noticed.
        int nextExp = -1, totalexp = -1;
        EXPECT_EQ(DataGlobal::FindNextShopVip(level, nextExp, totalexp)->ID, std::min(3, level + 1));
        EXPECT_EQ(nextExp, next) << points;
        EXPECT_EQ(totalexp, total) << points;
    }
    // Without levels any points give level 0, and the shared list is left empty for later tests.
    DataGlobal::LstShopVip.clear();
    EXPECT_EQ(DataGlobal::FindVIPLevelID(600), 0);
}

TEST(VipShares, AreCutToWholeAmounts)
{
    // A third of 10 is 3.33, of which 3 is added. For 999'999'999 the share is 100'000'000, a
    // tenth of 1'000'000'000, the nearest number that a float can hold.
    static constexpr struct
    {
        int64_t amount;
        float rate;
        int64_t sum;
    } cases[] = {
        {10, 1 / 3.0f, 13}, {1'000, 0.15f, 1'150}, {1'005, 0.1f, 1'105}, {999'999'999, 0.1f, 1'099'999'999}, {500, 0, 500}};
    for (const auto& [amount, rate, sum] : cases) EXPECT_EQ(ShopVip::AddShare(amount, rate), sum) << amount;
}
