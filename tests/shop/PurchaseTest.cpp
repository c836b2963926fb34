/*
 * Buys from the store and breaks the purchase off at various points, to check that what was paid
 * for arrives once and what wasn't never does. A purchase passes from the store to the server,
 * which credits it, and is then finished at the store; until then it stays open there and is tried
 * again at the next start. The tests look at each of these places: the player's windows and
 * diamonds, the server's account, the store's open purchases and the reported events.
 */
#include "base/Device.h"
#include "net/WebPacket.h"
#include "platform/local/Behaviour.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopProduct.h"
#include "tests/shop/ShopPlay.h"

using Purchases = ShopPlay;

TEST_F(Purchases, OneIsCreditedThenFinishedAndACancelledOneLeavesNoTrace)
{
    Play(Customer(), [](Player& player) {
        Ask(player, "Product_601");
        player.Touch("PlatformStore/Cancel");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PopupRewards"));
        EXPECT_EQ(player.Account()["dia"], 0);

        Ask(player, "Product_601");
        Pay(player);
        EXPECT_TRUE(player.Sees("PopupRewards/=x120"));
        EXPECT_EQ(Diamonds(), 120);
        EXPECT_EQ(OpenAtTheStore(player), 0u);
        // Reported joins the values of all such events, so a plain 1 also proves that there was
        // just one.
        EXPECT_EQ(Reported("purchase_success", "success"), "1");
        EXPECT_EQ(Reported("af_purchase", "af_price"), "99");
    });
}

TEST_F(Purchases, NoOtherBeginsWhileTheStoreHasNotAnswered)
{
    Play(Customer(), [](Player& player) {
        // Three seconds without an answer leave time to touch a second product. That must not open
        // the store, and only the first one's 120 diamonds arrive.
        LocalPlatform::Plan("purchase", {.seconds = 3});
        Ask(player, "Product_601");
        player.Touch("PlatformStore/Buy");
        player.Touch("Product_602/Buy");
        player.Wait(1);
        EXPECT_FALSE(player.Sees("PlatformStore"));
        player.Back(); // it needs no screen to come to its end
        EXPECT_TRUE(player.WaitFor("PopupRewards"));
        EXPECT_EQ(player.Account()["dia"], 120);
        EXPECT_EQ(OpenAtTheStore(player), 0u);

        player.CloseWindows();
        Buy(player, "Product_602");
        // The block ends with the first purchase: the second now adds 650 to the 120.
        EXPECT_EQ(Diamonds(), 770);
    });
}

TEST_F(Purchases, OneThatIsPaidAfterMidnightCountsForTheNewDay)
{
    Play(Customer(), [](Player& player) {
        Ask(player, "Package_1101");
        ASSERT_TRUE(player.WaitFor("PlatformStore"));
        // The store window was opened a day earlier, yet the purchase has to use up the new day's
        // turn, so the pack can't be bought again.
        player.MoveClock(Day);
        Pay(player);
        player.Wait(2);
        EXPECT_EQ(Diamonds(), 150);
        EXPECT_EQ(OpenAtTheStore(player), 0u);
        EXPECT_FALSE(player.IsUsable("Package_1101/Buy"));
    });
}

TEST_F(Purchases, WithoutAPhoneThereIsNoStoreAndNothingIsReported)
{
    Play(Customer(), [](Player& player) {
        // Must be set before the product is asked for; the goods then come without a store window,
        // and no event is sent.
        Device::Current().phone = Device::Phone::None;
        Ask(player, "Product_601");
        EXPECT_TRUE(player.WaitFor("PopupRewards/=x120", 2));
        EXPECT_EQ(Reported("purchase_success", "success"), "");
    });
}

TEST_F(Purchases, TheStoreIsNotAskedForWhatTheServerNoLongerSells)
{
    Play(Customer(), [](Player& player) {
        Reach(player, "Package_501");
        player.Order("{'gsn':'next','set':{'products':[{'id':501,'buy_cnt':1}]}}"); // on his other phone
        player.Touch("Package_501/Buy");
        player.Wait(2);
        EXPECT_FALSE(player.Sees("PlatformStore"));
        EXPECT_TRUE(player.Sees("PopupNotify"));
        EXPECT_FALSE(player.Sees("Package_501"));
    });
}

namespace
{
// The order counts: the ping reports what the game holds, so the mail has to be taken and answered
// first.
void TakeMail(Player& player) // and tell the server what the game has by then
{
    WebPacket::Instance().Send_post_readall({});
    player.Wait(1);
    WebPacket::Instance().Send_game_ping({});
    player.Wait(1);
}

struct Mishap
{
    const char* name;
    const char* order;       // for the server, while the store is open; "stop": it is killed
    double secondsUntilKill; // of the game, from the touch that pays; negative: that never comes
    const char* orderAtNextStart = "";
};

class PurchasesBrokenOff : public ShopPlay, public testing::WithParamInterface<Mishap>
{
protected:
    // The weekly pack: diamonds are counted by the server, tickets and cards by the game, which reports them back.
    static std::string Goods(const Json& account)
    {
        // A card is either an entry of its own in merge or part of a count in extra. One in each
        // place makes two.
        int cards = 0;
        for (const Json& card : account["merge"]) cards += card == 1000010;
        for (const Json& waiting : account["extra"]) cards += waiting["id"] == 1000010 ? int(waiting["count"]) : 0;
        return Format("{0} diamonds, {1} tickets, {2} cards", int(account["dia"]), int(account["hero_card"]), cards);
    }
};
}

TEST_P(PurchasesBrokenOff, AreDeliveredExactlyOnce)
{
    const Mishap mishap = GetParam();
    // Zero is a paid purchase too, with the game killed right after the touch; only a negative
    // time means that nothing was paid and nothing may arrive.
    const bool isPaid = mishap.secondsUntilKill >= 0;
    Play(Customer("'hero_card':0"), [&](Player& player) {
        Ask(player, "Package_201");
        ASSERT_TRUE(player.WaitFor("PlatformStore"));
        // The std::string makes this compare the text, as two plain pointers would be compared by
        // address.
        if (mishap.order == std::string("stop")) player.StopServer();
        else if (*mishap.order) player.Order(mishap.order);
        if (!isPaid) return;
        player.Touch("PlatformStore/Buy");
        player.Wait(mishap.secondsUntilKill);
    });
    // Two starts follow. If the first is upset as well, it checks nothing and the second has to
    // deliver; otherwise both check the same totals, so goods that came twice would be noticed.
    for (const bool isFirst : {true, false})
        Play([&](Player& player) {
            const bool isUpset = isFirst && *mishap.orderAtNextStart;
            if (isUpset) player.Order(mishap.orderAtNextStart);
            ASSERT_TRUE(player.SignIn());
            player.Wait(3);
            if (isUpset) return;
            TakeMail(player);
            EXPECT_EQ(Goods(player.Account()), isPaid ? "700 diamonds, 150 tickets, 2 cards" : "0 diamonds, 0 tickets, 0 cards");
            EXPECT_EQ(Diamonds(), player.Account()["dia"]);
            EXPECT_EQ(OpenAtTheStore(player), 0u);
        });
}

// The last argument turns each name into part of the test's name, so names must be unique and made
// of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(, PurchasesBrokenOff,
    testing::Values(Mishap{"GameKilledInTheStore", "", -1}, Mishap{"GameKilledAsItIsPaid", "", 0},
        Mishap{"ServerKilledInTheStore", "stop", 6},
        Mishap{"RequestNeverArrives", "{'pg':'shop_buycash','status':0,'times':4}", 6},
        Mishap{"AnswerLostAndAskedAgain", "{'pg':'shop_buycash','lose':1,'times':2}", 6},
        Mishap{"AnswerLostAndGameKilled", "{'pg':'shop_buycash','lose':1,'times':4}", 0.5},
        Mishap{"AnswerLostForGood", "{'pg':'shop_buycash','lose':1,'times':20}", 20}, Mishap{"GameKilledOverItsReward", "", 70},
        Mishap{"AnswerLostAtTheNextStartToo", "stop", 0.5, "{'pg':'shop_retrypurchase','lose':1,'times':4}"}),
    [](const auto& info) { return info.param.name; });

TEST_F(Purchases, AReceiptThatIsRefusedStaysOpenAtTheStore)
{
    Play(Customer(), [](Player& player) {
        // Built as Json and dumped, because the reply is itself JSON in a string and its quotes
        // need escaping.
        player.Order(
            Json{{"pg", "shop_buycash"}, {"reply", R"({"pg":"shop_buycash","result":"success","data":{"result":"194"}})"}}
                .dump());
        Ask(player, "Product_601");
        Pay(player);
        EXPECT_FALSE(player.Sees("PopupRewards"));
        EXPECT_EQ(OpenAtTheStore(player), 1u);
        // The refused receipt is reported with 2 instead of 1, and no price is reported for it.
        EXPECT_EQ(Reported("purchase_success", "success"), "2");
        EXPECT_EQ(Reported("af_purchase", "af_price"), "");
    });
}

TEST_F(Purchases, WhatIsDeliveredLateCountsAtOnceAndItsLetterWaitsHoweverLong)
{
    Play(Customer(), [](Player& player) {
        const std::string refusal = R"({"pg":"shop_buycash","result":"success","data":{"result":"194"}})";
        // Two refusals, one for each of the purchases below, so both are still open when this play
        // ends.
        player.Order(Json{{"pg", "shop_buycash"}, {"reply", refusal}, {"times", 2}}.dump());
        Buy(player, "Package_101");
        Buy(player, "Package_301");
    });
    Play([](Player& player) {
        ASSERT_TRUE(player.SignIn());
        player.Wait(3);
        // The late delivery must count as a purchase at once, before its letter is opened.
        for (const int id : {101, 301}) EXPECT_EQ(DataGlobal::FindProductCategory(id)->PurchaseCount, 1) << id;
    });
    Play([](Player& player) {
        player.MoveClock(100 * Day);
        ASSERT_TRUE(player.SignIn());
        player.Wait(3);
        TakeMail(player);
        // The letters are opened only after a hundred days and must still hold everything, 1360
        // diamonds together.
        EXPECT_EQ(Diamonds(), 1000 + 300 + 60);
    });
}
