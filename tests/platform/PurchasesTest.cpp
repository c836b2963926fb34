// Real money: what was paid for is credited once, whatever happens in between.
#include "tests/platform/Phone.h"

#include "platform/publisher/QXPlugController.h"
#include "rules/shop/ShopProduct.h"

#include <nlohmann/json.hpp>

using testing::HasSubstr;
using testing::Not;
using testing::SizeIs;

class Purchases : public PhoneTest
{
protected:
    Purchases()
    {
        SignIn(eKRVLogin::guest);
        Enter("Battle");
    }
    void Begin() // again
    {
        Restart();
        SignIn(eKRVLogin::guest);
        Enter("Battle");
    }
    void Open(const char* product)
    {
        // The callback keeps only the pointer to the product's name and may run frames later, so
        // callers pass literals.
        helper().IAP_PurchaseItem(
            std::string("store.") + product, product, [this, product](bool isPaid, const KRV_Helper::Value& purchase) {
                heard += std::string(product) + (isPaid ? ":paid " : ":not ");
                paid = purchase;
            });
        // Three frames: 0.05 * 60 + 0.5 is 3.5, cut to 3.
        Wait(0.05);
    }
    void Buy(const char* product)
    {
        Open(product);
        Press("Buy");
        Wait(0.05);
    }
    // Needs a purchase in paid, so Buy comes first. It only asks the server for the credit and
    // doesn't finish the purchase at the store.
    void Credit() // as the shop does
    {
        WebPacket::Instance().Send_shop_buycash(
            301, paid.Payload(301), paid.pay_id, paid.purchase_token, Note("credited"), Note("refused"), Note("failed"));
        Wait(0.2);
    }
    size_t Unfinished()
    {
        // 99 remains if no answer comes within the wait, and 98 stands for a failed one, so
        // neither passes for a real count of 0, 1 or 2.
        size_t count = 99;
        helper().IAP_RetryPurchase(
            [&](bool isGood, const std::vector<KRV_Helper::Value>& list) { count = isGood ? list.size() : 98; });
        Wait(0.05);
        return count;
    }
    void DeliverOpenOnes() // as the main scene does
    {
        helper().IAP_RetryPurchase([this](bool isGood, const std::vector<KRV_Helper::Value>& list) {
            helper().IAP_RetryUnfinishedPurchase(isGood, list);
        });
        Wait(1);
    }
    KRV_Helper::Value paid;
};

TEST_F(Purchases, WhatIsPaidIsCreditedAndThenFinished)
{
    Buy("301");
    EXPECT_EQ(Take(), "301:paid ");
    EXPECT_EQ(paid.user_payload, "301");
    // A paid purchase stays open until IAP_FinishPurchase, whether or not the server has credited
    // it. That is what makes it possible to pick it up again after a crash.
    EXPECT_EQ(Unfinished(), 1u);
    Credit();
    EXPECT_EQ(Take(), "credited:0 ");
    EXPECT_EQ(Dia(), 100);
    helper().IAP_FinishPurchase(paid.transaction_id, paid.pay_id);
    EXPECT_EQ(Unfinished(), 0u);
    EXPECT_THAT(Ground::Log(), testing::Each(Not(HasSubstr(paid.purchase_token))));
}

TEST_F(Purchases, ACrashBehindTheCreditNeitherLosesNorRepeatsIt)
{
    Buy("301");
    Credit();
    EXPECT_EQ(Dia(), 100);
    Begin();
    // The credit was given but the purchase never finished, so the store still offers it.
    // Delivering it again has to close it and leave the 100 as they are, not make them 200.
    EXPECT_EQ(Unfinished(), 1u);
    DeliverOpenOnes();
    EXPECT_EQ(Unfinished(), 0u);
    EXPECT_EQ(Dia(), 100);
}

TEST_F(Purchases, WhatWasPaidBeforeACrashComesInTheNextMainScene)
{
    LocalPlatform::Plan("purchase", {.seconds = 60}); // the money is gone, and the answer never comes
    Buy("301");
    // Neither paid nor refused was heard, so the game itself knows nothing of this purchase before
    // the restart.
    EXPECT_EQ(Take(), "");
    Begin();
    Buy("1101");
    Begin();
    EXPECT_EQ(Unfinished(), 2u);

    WebPacket::Instance().SetDisconnect(); // without the game server they stay
    DeliverOpenOnes();
    // Restarting signs in again and so brings back the connection that was cut above. Both
    // purchases have to be still open then.
    Begin();
    EXPECT_EQ(Unfinished(), 2u);

    DeliverOpenOnes();
    EXPECT_EQ(Unfinished(), 0u);
    // Part of what was bought waits in the mail, so the mail is read before counting. The first
    // 100 are what 301 gives on its own in the tests above.
    WebPacket::Instance().Send_post_readall(Note("mail"));
    Wait(0.2);
    EXPECT_EQ(Dia(), 100 + 300 + 80);
}

TEST_F(Purchases, ARecordWithoutItsIdsDoesNotHoldUpTheNextOne)
{
    Buy("301");
    // The empty record comes first on purpose: if the work stopped there, the paid one behind it
    // would stay open and the count would be 1.
    helper().IAP_RetryUnfinishedPurchase(true, {{}, paid});
    Wait(1);
    EXPECT_EQ(Unfinished(), 0u);
}

TEST_F(Purchases, NothingIsPaidThatTheServerWouldNotBelieveOrThePhoneForget)
{
    const std::filesystem::path ledger = LocalPlatform::PathOf("ledger.jsonl"), own = LocalPlatform::PathOf("publisher.json");
    std::filesystem::rename(ledger, folder / "ledger");
    std::filesystem::create_directories(ledger); // a disk that can't be written
    Buy("301");
    EXPECT_EQ(Take(), "301:not ");
    EXPECT_EQ(Unfinished(), 0u);

    // The empty folder has to go first, since a file can't be renamed onto a folder.
    std::filesystem::remove(ledger);
    std::filesystem::rename(folder / "ledger", ledger);
    // Now the ledger can be written, but the publisher's own file can't: a folder with something
    // in it holds the name of its new copy. The purchase is refused for this reason too.
    std::filesystem::create_directories(own.string() + ".new/in the way");
    Buy("301");
    EXPECT_EQ(Take(), "301:not ");
    EXPECT_EQ(Unfinished(), 0u);
    std::filesystem::remove_all(own.string() + ".new");
    // A restart reads everything from disk again, so this also rules out a purchase that was
    // written down but not reported.
    Begin();
    EXPECT_EQ(Unfinished(), 0u);
}

TEST_F(Purchases, OnlyOneStoreIsOpen)
{
    Open("301");
    Open("1101");
    Press("Cancel");
    Wait(0.05);
    EXPECT_EQ(Shown(), "");
    // One Cancel closes everything, and only the second product gets an answer. The callback of
    // the first is never called.
    EXPECT_EQ(Take(), "1101:not ");
    // The store has no such product, so the refusal comes without a sheet or a press.
    Open("gone");
    EXPECT_EQ(Take(), "gone:not ");
    LocalPlatform::Plan("purchase", {.isFailing = true});
    Buy("301");
    EXPECT_EQ(Take(), "301:not ");
    EXPECT_EQ(Unfinished(), 0u);
}

TEST_F(Purchases, WhatIsNoLongerSoldIsFinishedAndWhatIsRefusedStays)
{
    Buy("1101");
    Buy("301");
    // Changes the row in memory, so the store's id no longer leads to a product. Such a purchase
    // is closed, because nothing could be credited for it.
    DataGlobal::FindProductId("store.1101")->AosProductID = "other";
    std::filesystem::remove(folder / "user/ledger.jsonl"); // the server knows nothing of the other one
    DeliverOpenOnes();
    // The one left is 301: its product is known, but without the ledger the server refuses it, and
    // a refused purchase stays open for another try.
    EXPECT_EQ(Unfinished(), 1u);
}

TEST_F(Purchases, TheShopShowsThePricesOfTheStore)
{
    // Cleared first, so that the check below speaks of this call and not of an earlier one.
    DataGlobal::mIsPriceSet = false;
    LocalPlatform::Plan("getPriceLocalization", {.parts = 5});
    helper().GetPriceLocal();
    Wait(0.05);
    EXPECT_EQ(DataGlobal::PriceCurrencycode, "USD");
    EXPECT_EQ(DataGlobal::FindProductId("store.301")->PriceOld, "$0.99");
    EXPECT_FALSE(DataGlobal::mIsPriceSet); // some products are sold for diamonds only

    // Here the price is a number instead of a text, and it is shown as its plain digits.
    LocalPlatform::Plan("getPriceLocalization",
        {.answer = R"({"value":{"price_currency_code":"KRW","price_old":{"store.301":1200},"price":{}}})"});
    helper().GetPriceLocal();
    Wait(0.05);
    EXPECT_EQ(DataGlobal::FindProductId("store.301")->PriceOld, "1200");
    // Valid JSON of the wrong shape: the answer is dropped and the earlier price stays.
    LocalPlatform::Plan("getPriceLocalization", {.answer = "[1,2]"});
    helper().GetPriceLocal();
    Wait(0.05);
    EXPECT_EQ(DataGlobal::FindProductId("store.301")->PriceOld, "1200");
}
