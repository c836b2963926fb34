/*
 * Plays the shop as a customer would: a test starts a game with a chosen account, goes to a card
 * by its node name, touches its buttons and compares what the screen shows with what the account
 * holds afterwards. The steps build on each other: a card is reached before its texts are read,
 * payment follows the touch on Buy, and reward windows are closed before the next card. Limits and
 * offers are tried by moving the clock while the game runs. Prices and amounts are compared as the
 * player reads them, so a change in formatting fails these tests too.
 */
#include "foundation/GUtil.h"
#include "foundation/ToStringExtensions.h"
#include "platform/local/Behaviour.h"
#include "rules/DataGlobal.h"
#include "rules/shop/ShopProduct.h"
#include "state/UnitBaseData.h"
#include "tests/shop/ShopPlay.h"

#include <set>

using ShopTab = ShopPlay;

TEST_F(ShopTab, EveryProductCanBeBoughtAndBringsWhatItsCardShows)
{
    Play(Customer("", 5000), [](Player& player) {
        // Gathers the amounts shown below a node, whatever order they stand in. A multiset keeps
        // equal amounts apart, so two rewards of 100 must turn up twice in the popup as well.
        const auto amounts = [&](const std::string& node, std::initializer_list<const char*> labels) {
            std::multiset<std::string> all;
            for (const char* label : labels)
                for (int i = 0; i < player.Count(node + "/" + label); i++)
                {
                    // Count tells how many nodes share the label, and the number after # picks one
                    // of them.
                    std::string text = player.TextOf(Format("{0}/{1}#{2}", node, label, i));
                    // Card and popup may write the same amount differently: "x1,000" and "1000"
                    // both end as "1000".
                    std::erase_if(text, [](char sign) { return sign == ',' || sign == 'x'; });
                    all.insert(text);
                }
            return all;
        };
        for (const auto& [category, products] : DataGlobal::LstShopProduct)
            for (const auto& product : *products)
            {
                // Neither the products of tab 3 nor the passes are bought in this loop.
                if (product->TabID == 3 || product->IsPassProduct()) continue;
                const std::string card = Format(product->TabID == 1 ? "Package_{0}" : "Product_{0}", product->ID);
                SCOPED_TRACE(card);
                Reach(player, card);
                const bool isCash = product->eShopPurchase == eShopPurchase::cash;
                // A cash product shows its price text as it stands, while one for diamonds shows
                // the number with commas.
                EXPECT_EQ(player.TextOf(card + "/Buy"),
                    isCash ? product->PriceDefault : GUtil::NumberToCommaText(product->PurchasePrice));
                // Read before the purchase, because the card may look different or be gone once it
                // is paid.
                auto promised = amounts(card, {"amountTxt_", "rewardItemCount_"});
                if (promised.empty()) promised = {"1"}; // its name says what it is
                // Balances from before the touch, since the checks below look at what this one
                // purchase changed.
                const int64_t gold = player.Account()["gold"], diamonds = Diamonds();
                player.Touch(card + "/Buy");
                Pay(player);

                if (product->ID == ShopProduct::DailyPackage)
                    EXPECT_EQ(amounts("PopupDailyPackage", {"itemCount_", "Vip"}), promised);
                else if (product->ID == 606) EXPECT_EQ(Diamonds() - diamonds, 17'000); // the popup shortens it
                else EXPECT_EQ(amounts("PopupRewards", {"itemCount_"}), promised);
                const int64_t goldPaid = int64_t(player.Account()["gold"]) - gold;
                // Holds for category 700 alone, where the gold that arrived, shortened like the
                // card's text, must equal the amount promised. Taking the first entry is possible
                // because an empty set was filled with "1" above.
                EXPECT_TRUE(category != 700 || ToStringExtensions::MoneyNumberString3(goldPaid, true) == *promised.begin());
                // A product paid with diamonds must take exactly its price; for cash products this
                // says nothing.
                EXPECT_TRUE(isCash || Diamonds() == diamonds - product->PurchasePrice);
                // The game's own count and the account must agree after each purchase, not just at
                // the end.
                EXPECT_EQ(Diamonds(), player.Account()["dia"]);
                player.CloseWindows();
            }
        player.Touch("ToPacks");
        EXPECT_FALSE(player.Sees("Package_101") || player.Sees("Package_501")); // sold once
        // After the whole round no purchase may be left open at the store.
        EXPECT_EQ(OpenAtTheStore(player), 0u);
    });
}

TEST_F(ShopTab, WhenTheStoreTellsNoPricesTheUsualOnesStand)
{
    PlayTest::Play([](Player& player) {
        // The failure is planned after the login screen is there, so that it meets the later
        // question for prices and not the first.
        ASSERT_TRUE(player.Reaches("Login")); // it has told them once
        LocalPlatform::Plan("getPriceLocalization", {.isFailing = true});
        player.SignIn(Customer());
        player.CloseWindows();
        Reach(player, "Package_101");
        EXPECT_EQ(player.TextOf("Package_101/Buy"), "$4.99");
    });
}

TEST_F(ShopTab, DiamondsAreSpentOnlyWhenTheyAreEnoughAndThePlayerAgrees)
{
    // With 100 diamonds the customer can pay 50 for Product_701 but not the price of Product_702.
    Play(Customer("", 100), [](Player& player) {
        Reach(player, "Product_702");
        EXPECT_FALSE(player.IsUsable("Product_702/Buy"));
        // Brings up the question without agreeing. The second of waiting after Cancel gives a
        // wrongly sent purchase time to reach the account, which must still hold 100.
        Ask(player, "Product_701");
        player.Touch("PopupNotify/Btn_Cancel");
        player.Wait(1);
        EXPECT_EQ(player.Account()["dia"], 100);
        // Usable with 100 diamonds and no longer with the 50 left after the purchase below, so the
        // buttons of other cards have to follow the balance.
        EXPECT_TRUE(player.IsUsable("Product_801/Buy"));
        const Vector2 place = player.PlaceOf("Product_701/Buy");
        Buy(player, "Product_701");
        EXPECT_EQ(player.PlaceOf("Product_701/Buy"), place) << "else the next touch may pay for something else";
        EXPECT_FALSE(player.IsUsable("Product_801/Buy"));
        EXPECT_EQ(player.TextOf("Purse/Diamonds"), "50");
    });
}

TEST_F(ShopTab, LimitsEndWithTheirDayWeekAndMonthWhileThePlayerLooksOn)
{
    Play(Customer("", 1000), [](Player& player) {
        // Uses up each limit: three times for Product_901, once for the daily, weekly and monthly
        // packs.
        for (const char* card : {"Product_901", "Product_901", "Product_901", "Package_1101", "Package_201", "Package_301"})
            Buy(player, card);
        // Lists the packs that can be bought, in this fixed order and with a blank after each id,
        // which is why the expected texts end in a blank.
        const auto onSale = [&] {
            std::string ids;
            for (const std::string id : {"1101", "201", "301"})
                if (player.IsUsable("Package_" + id + "/Buy")) ids += id + " ";
            return ids;
        };
        // Moves the clock in one leap and then plays on, so that the game notices the new time by
        // itself. Windows that opened meanwhile are closed, as they could cover the buttons.
        const auto pass = [&](double seconds) {
            player.MoveClock(seconds);
            player.Wait(12); // also for what the monthly pack pays
            player.CloseWindows();
        };
        EXPECT_EQ(onSale(), "");
        EXPECT_EQ(player.TextOf("Package_201/timeText_"), "0/1 left to buy");
        EXPECT_EQ(player.TextOf("Package_301/timeText_"), "29 days left");
        player.Touch("ToGoods");
        EXPECT_FALSE(player.IsUsable("Product_901/Buy"));

        // The leaps add up to 1, 7 and 31 days after the purchases, and each total frees one more
        // pack: the daily, then the weekly, then the monthly one.
        pass(Day);
        EXPECT_EQ(player.TextOf("Product_901/limit_"), "3/3");
        EXPECT_TRUE(player.IsUsable("Product_901/Buy"));
        // Back to the packs, since Product_901 was looked at in the other list.
        player.Touch("ToPacks");
        EXPECT_EQ(onSale(), "1101 ");
        pass(6 * Day);
        EXPECT_EQ(onSale(), "1101 201 ");
        EXPECT_FALSE(player.IsUsable("Package_101/Buy")); // its week is over
        pass(24 * Day);
        EXPECT_EQ(onSale(), "1101 201 301 ");
        // Buying the monthly pack again must close that one and leave the other two on sale.
        Buy(player, "Package_301");
        EXPECT_EQ(onSale(), "1101 201 ");
    });
}

TEST_F(ShopTab, ANewDayThatThePhoneHasTooEarlyIsSoldInAllTheSame)
{
    Play(Customer(), [](Player& player) {
        player.MisadjustClock(20);
        Buy(player, "Package_1101");
        EXPECT_FALSE(player.IsUsable("Package_1101/Buy"));
        // Sets the clock to ten seconds before midnight, whatever it showed. The 40 seconds that
        // follow are longer than these ten and the 20 of the wrong phone clock together, so
        // midnight has passed by both.
        player.MoveClock(DateTime::From(2035, 1, 3, 23, 59, 50).SecondsSince(Clock::UtcNow()));
        player.Wait(40);
        EXPECT_TRUE(player.IsUsable("Package_1101/Buy"));
    });
}

TEST_F(ShopTab, AVipRewardIsClaimedOnceAndOnlyOfALevelThatIsReached)
{
    Play(Customer("'vip_point':300"), [](Player& player) {
        player.Touch("TogBtn/Shop");
        player.Touch("ToVip");
        // 300 points are level 2, and level 3 is reached at 700.
        EXPECT_EQ(player.TextOf("Standing"), "VIP|2|Next|GRADE 3|300/700");
        EXPECT_TRUE(player.Sees("=One more taming place"));
        EXPECT_TRUE(player.WaitFor("Vip_2/Dot", 1));
        player.Touch("vipRewardButton_");
        ASSERT_TRUE(player.WaitFor("PopupRewards/=x80"));
        player.CloseWindows();
        player.Wait(1);
        EXPECT_FALSE(player.IsUsable("vipRewardButton_") || player.Sees("Vip_2/Dot"));

        // A level above the customer's shows its rewards but cannot be claimed. Level 1, further
        // down, still can, because claiming level 2 did not take it along.
        player.Touch("Vip_6");
        EXPECT_EQ(player.Count("Details/QuestRewardItem"), 5);
        EXPECT_FALSE(player.IsUsable("vipRewardButton_"));
        player.Touch("Vip_1");
        EXPECT_EQ(player.Count("Details/QuestRewardItem"), 2);
        EXPECT_TRUE(player.IsUsable("vipRewardButton_"));
    });
    // This run goes on with the account of the first one: level 2 is still claimed and its 80
    // diamonds are there. At the highest level the next grade is the level itself and no goal is
    // shown.
    Play({.more = "{'vip_point':100000}"}, [](Player& player) {
        player.Touch("TogBtn/Shop");
        player.Touch("ToVip");
        EXPECT_EQ(player.TextOf("Standing"), "VIP|12|Next|GRADE 12|100000");
        player.Touch("Vip_2");
        EXPECT_EQ(player.TextOf("vipRewardButton_"), "Claimed");
        EXPECT_EQ(Diamonds(), 80);
    });
}

TEST_F(ShopTab, InKoreaTheListsCarryTheSubscriptionNotice)
{
    Play(Customer(), [](Player& player) {
        player.Touch("TogBtn/Shop");
        EXPECT_FALSE(player.Sees("subscriptionObj_"));
        // The country changes while the shop is open, and the notice has to appear with the next
        // list that is opened.
        KRV_Helper::Instance().mNationCode = "KR";
        player.Touch("ToGoods");
        EXPECT_TRUE(player.CanTouch("subscriptionBtn_"));
        player.Touch("ToVip");
        EXPECT_FALSE(player.Sees("subscriptionObj_"));
    });
}

TEST_F(ShopTab, GoldThatGrowsWithTheStagesIsOfferedToldAndPaidAlikeWhileTheLaneGoesOn)
{
    PlayTest::Play({.stage = 5, .dia = 50, .lane = {2103011}, .heroes = {{2103011, 200}}}, [](Player& player) {
        // True once the game has got further than the best stage the server knows. Only then could
        // the two work out different amounts of gold.
        const auto isAhead = [&] { return UnitBaseData::Instance().MaxStage() > player.Account()["best"][0].get<int>(); };
        ASSERT_TRUE(player.WaitFor(isAhead)) << "of what the server has heard";
        Reach(player, "Product_701");
        // Kept from before the touch, because the lane goes on and the card may soon offer more
        // than what was agreed to.
        const std::string offered = player.TextOf("Product_701/amountTxt_");
        player.Touch("Product_701/Buy");
        Pay(player);
        ASSERT_TRUE(player.WaitFor("PopupRewards"));
        EXPECT_EQ(player.TextOf("PopupRewards/Panel/Rewards"), "x" + offered);
    });
}
