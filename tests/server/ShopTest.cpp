/*
 * Checks what the shop sells for diamonds and for money, with the limits, passes and monthly
 * packages that go with it. Pay plays the store and writes a line into the ledger file; the player
 * then claims that purchase by product and token, with shop_buycash for an immediate credit or
 * shop_retrypurchase for one by mail. Pay therefore has to come before the claim. Later tests move
 * the clock, also backwards, to see which season or month a purchase ends up in.
 */
#include "tests/server/SmallWorld.h"

#include <fstream>

class Shop : public SmallWorld
{
protected:
    // Appends, so that several purchases can stand in the ledger. The stream is a temporary and
    // closes at the end of the statement, which puts the line on disk before the next request is
    // sent.
    void Pay(const std::string& product, const std::string& token)
    {
        std::ofstream(settings.ledgerFile, std::ios::app)
            << Json{{"kind", "purchase"}, {"id", product}, {"purchase_token", token}}.dump() << "\n";
    }
};

TEST_F(Shop, ProductsForDiamondsKeepTheirLimit)
{
    // Product 201 costs 30, so 40 leaves 10 and 29 is too little. For 202 the calendar day counts
    // and not 24 hours: a purchase at 20:00 the evening before is 16 hours old and no longer
    // counts, while one at 08:00 today does. A hot deal that opened an hour ago can be bought, one
    // from 25 hours ago can't, and a purchase during an earlier opening leaves the limit
    // untouched. A pass level opens at exactly 10 points, and its free and paid rewards are noted
    // separately.
    Try({
        {"a product", "{'dia':40}", "shop_buyitem", "{'id':'201'}",
            "{'category_id':'201','buy_cnt':'1','cur_diamond':'10','asset':[{'receive':'500'}],'hero':[{'hero_id':'2201002','cur_"
            "special_hero_cnt':'1'}]}",
            "{'products':[{'id':201,'buy_cnt':1}]}"},
        {"too dear", "{'dia':29}", "shop_buyitem", "{'id':'201'}", "{'error':'insufficientdia','cur_diamond':'29'}", "{}"},
        {"bought often enough", "{'dia':90,'products':[{'id':201,'buy_cnt':2}]}", "shop_buyitem", "{'id':'201'}",
            "{'error':'shop_buyitem_limit','buy_cnt':'2'}", "{'dia':90}"},
        {"a new day of sale", "{'dia':90,'products':[{'id':202,'buy_cnt':1,'start':'2025-06-01 20:00:00'}]}", "shop_buyitem",
            "{'id':'202'}", "{'buy_cnt':'1'}", "{}"},
        {"the same day", "{'dia':90,'products':[{'id':202,'buy_cnt':1,'start':'2025-06-02 08:00:00'}]}", "shop_buyitem",
            "{'id':'202'}", "{'error':'shop_buyitem_limit'}", "{}"},
        {"what costs money is not had for nothing", "{}", "shop_buyitem", "{'id':'301'}", "{'error':'shop_buyitem_limit'}",
            "{'dia':0}"},
        {"no such product", "{}", "shop_buyitem", "{'id':'777'}", "{'error':'shop_buyitem_limit'}", "{}"},
        {"before the store opens", "{'products':[{'id':301,'buy_cnt':1}]}", "shop_buycashcheck", "{'id':'301'}",
            "{'error':'shop_buycash_limit','buy_cnt':'1'}", "{}"},
        {"a sale that is not open", "{}", "shop_buycashcheck", "{'id':'1901'}", "{'error':'shop_buycashcheck_hotdeal_unique'}",
            "{}"},
        {"an open one", "{'hotdeal':1901,'hotdeal_start':'2025-06-02 11:00:00'}", "shop_buycashcheck", "{'id':'1901'}",
            "{'buy_cnt':'0'}", "{}"},
        {"one that was bought when it was open before",
            "{'hotdeal':1902,'hotdeal_start':'2025-06-02 11:00:00','products':[{'id':1902,'buy_cnt':1,'start':'2025-05-20 "
            "11:00:00'}]}",
            "shop_buycashcheck", "{'id':'1902'}", "{'buy_cnt':'0'}", "{}"},
        {"a sale that is over", "{'hotdeal':1901,'hotdeal_start':'2025-06-01 11:00:00'}", "shop_buycashcheck", "{'id':'1901'}",
            "{'error':'shop_buycashcheck_hotdeal_unique'}", "{}"},

        {"a free level of the pass", "{'battle_point':10}", "shop_battlepassreward", "{'id':'1','type':'0'}",
            "{'cur_battlepoint':'10','asset':[{'id':'10001','receive':'100'}]}", "{'pass_free':[1],'pass_paid':[]}"},
        {"the paid one needs the pass", "{'battle_point':10}", "shop_battlepassreward", "{'id':'1','type':'1'}",
            "{'error':'shop_battlepassreward_season'}", "{}"},
        {"and then pays", "{'battle_point':10,'pass_active':true,'pass_free':[1]}", "shop_battlepassreward",
            "{'id':'1','type':'1'}", "{'asset':[{'id':'10002','receive':'5'}]}", "{'pass_paid':[1]}"},
        {"taken", "{'battle_point':10,'pass_free':[1]}", "shop_battlepassreward", "{'id':'1','type':'0'}",
            "{'error':'shop_battlepassreward_already'}", "{}"},
        {"not reached", "{'battle_point':9}", "shop_battlepassreward", "{'id':'1','type':'0'}",
            "{'error':'shop_battlepassreward_battlepoint','cur_battlepoint':'9'}", "{}"},
        {"a VIP level", "{'vip_point':299}", "shop_vipreward", "{'vip_grade':'1'}",
            "{'vip_grade':'1','cur_vip_point':'299','asset':[{'receive':'10'}]}", "{'vip_taken':[1]}"},
        {"above the player", "{'vip_point':299}", "shop_vipreward", "{'vip_grade':'2'}",
            "{'error':'shop_vipreward_notcondition','cur_vip_point':'299'}", "{}"},
        {"VIP reward taken", "{'vip_point':299,'vip_taken':[1]}", "shop_vipreward", "{'vip_grade':'1'}",
            "{'error':'shop_vipreward_already','vip_grade':'1'}", "{}"},
    });
}

TEST_F(Shop, APaidProductIsCreditedOnceForItsOwner)
{
    Pay("301", "token-1");
    SignIn();
    const Json purchase = J("{'id':'301','purchase_token':'token-1'}");
    EXPECT_TRUE(Holds(Ask("shop_buycash", purchase),
        J("{'buy_cnt':'1','active':'0','monthly':'0','asset':[{'id':'10002','receive':'100','total':'100'}]}")));
    std::filesystem::remove(folder / "accounts/1.json"); // a power cut: there is only what has reached the disk
    StartServer();
    SignIn();
    // With 70 in the account a second credit would show as 170. The repeated answer still names
    // the 100 received, but the total stays 70.
    Set({{"dia", 70}});
    EXPECT_TRUE(Holds(Ask("shop_buycash", purchase), J("{'result':'0','buy_cnt':'1','asset':[{'receive':'100','total':'70'}]}")));
    EXPECT_EQ(Ask("shop_retrypurchase", purchase)["result"], "1");
    EXPECT_TRUE(Holds(Account(), J("{'dia':70}")));

    // A token has to match as a whole: token-1x begins with a paid one and is refused, like an
    // unknown token, a fixed word and no token at all.
    for (const char* forged : {"{'id':'301','purchase_token':'token-2'}", "{'id':'1101','purchase_token':'token-1x'}",
             "{'id':'301','purchase_token':'EditorTest'}", "{'id':'301'}"})
        EXPECT_EQ(Error(Ask("shop_buycash", J(forged))), "shop_buycash_receipt") << forged;
    // The purchase belongs to the account that claimed it first, so the same product and token are
    // refused for a second device.
    SignIn("another phone");
    EXPECT_EQ(Error(Ask("shop_buycash", purchase)), "shop_buycash_receipt");
    EXPECT_EQ(Error(Ask("shop_retrypurchase", purchase)), "shop_retrypurchase_receipt");
}

TEST_F(Shop, APurchaseThatWasLeftOpenComesByMail)
{
    Pay("1101", "token-1");
    SignIn();
    // Thirty days from 2 June at noon end on 2 July at noon. The package already runs, but its
    // items wait in a letter, so dia is still 0.
    EXPECT_TRUE(Holds(Ask("shop_retrypurchase", J("{'id':'1101','purchase_token':'token-1'}")),
        J("{'result':'0','monthly':'1','monthly_time':'2025-07-02 12:00:00'}")));
    EXPECT_TRUE(Holds(Account(), J("{'dia':0,'mail':[{'item_type':1,'category_id':1101,'item':'10002=300,10024=80'}]}")));
    // Both items are paid in diamonds, 300 and 80, and both report the total after the whole
    // letter, 380.
    EXPECT_TRUE(Holds(Ask("post_readall"), J("{'monthly':'1','asset':[{'total':'380'},{'total':'380'}]}")));
}

TEST_F(Shop, TheMonthlyPackagePaysEachDayAndThePassGivesBattlePoints)
{
    Pay("1101", "a");
    Pay("1201", "b");
    SignIn();
    Set({{"battle_point", 350}});
    // For the pass buy_cnt carries the battle points, here 350, and the dates are those of the
    // season and not of the purchase.
    EXPECT_TRUE(Holds(Ask("shop_buycash", J("{'id':'1201','purchase_token':'b'}")),
        J("{'buy_cnt':'350','active':'1','start_date':'2025-06-01','end_date':'2025-06-30'}")));
    EXPECT_TRUE(Holds(Ask("shop_buycash", J("{'id':'1101','purchase_token':'a'}")),
        J("{'monthly_time':'2025-07-02 12:00:00','asset':[{'id':'10020','receive':'1'},{'id':'10002'},{'id':'10024'}]}")));
    EXPECT_TRUE(Holds(Account(), J("{'dia':380}")));

    // The 80 for the first day came with the purchase, as part of the 380, so there is nothing
    // more to pay on that day.
    EXPECT_FALSE(Ask("game_ping", J("{'monthly_reward':'1'}")).contains("monthly_reward"));
    Clock::Move(86400);
    // The lost ping has already credited the 80. The next one reports them again with a total of
    // 460; a second payment would make it 540.
    Lose("game_ping", J("{'monthly_reward':'0'}")); // told again to a game that has not heard of it, but paid once
    EXPECT_TRUE(Holds(Ask("game_ping", J("{'monthly_reward':'0'}")),
        J("{'monthly':'1','monthly_reward':[{'id':'10024','receive':'80','total':'460'}]}")));
    for (const char* packet : {"game_ping", "game_start"})
        EXPECT_FALSE(Ask(packet, J("{'monthly_reward':'0'}")).contains("monthly_reward")) << "he has seen it";
    EXPECT_EQ(Error(Ask("shop_buycashcheck", J("{'id':'1201'}"))), "shop_buycash_limit");
    // This is 3 July at noon, a day after the package ended and in the season that follows the
    // pass.
    Clock::Move(30 * 86400.0);
    EXPECT_TRUE(Holds(Ask("game_ping", J("{'monthly_reward':'0'}")), J("{'monthly':'0'}")));
    EXPECT_EQ(Error(Ask("shop_buycashcheck", J("{'id':'1201'}"))), "") << "the next season has a pass of its own";
}

TEST_F(Shop, APassThatWasBoughtWhileTheClockWasAheadHoldsWhenItIsRightAgain)
{
    Pay("1201", "a");
    SignIn();
    // The pass is bought on 2 August by the wrong clock. Back on 2 June it has to hold for June,
    // the season in which the player really is, and not for July as well.
    Clock::Move(61 * 86400.0);
    Ask("shop_buycash", J("{'id':'1201','purchase_token':'a'}"));
    Clock::Move(-61 * 86400.0);
    EXPECT_EQ(Ask("shop_info")["active"], "1");
    Clock::Move(30 * 86400.0);
    EXPECT_EQ(Ask("shop_info")["active"], "0") << "the next season has a pass of its own";
}

TEST_F(Shop, APassThatIsPaidTwiceOrAfterItsSaleIsThatOfTheNextSeason)
{
    for (const char* token : {"a", "b", "c"}) Pay("1201", token);
    SignIn();
    const auto buy = [this](const char* token) { Ask("shop_buycash", {{"id", "1201"}, {"purchase_token", token}}); };
    // Moves to a given moment, forwards or backwards, by the distance from now. The question
    // itself is asked 0.01 seconds later.
    const auto isOwned = [this](DateTime day) {
        Clock::Move(day.SecondsSince(Clock::UtcNow()));
        return Ask("shop_info")["active"];
    };
    buy("a");
    // June is taken by the first pass, so the second one counts for July. August stays without a
    // pass, as the check ten seconds before its end shows.
    buy("b");
    EXPECT_EQ(isOwned(DateTime::From(2025, 7, 1)), "1");
    EXPECT_EQ(isOwned(DateTime::From(2025, 8, 31, 23, 59, 50)), "0");
    // Bought in those last seconds of August, the pass is not spent on them: it holds in September
    // and has ended on 1 October.
    buy("c");
    EXPECT_EQ(isOwned(DateTime::From(2025, 9, 1)), "1");
    EXPECT_EQ(isOwned(DateTime::From(2025, 10, 1)), "0");
}

TEST_F(Shop, AMonthlyPackageThatWasBoughtWhileTheClockWasAheadLastsItsMonthAndNotUntilThen)
{
    Pay("1101", "a");
    Pay("1101", "b");
    SignIn();
    Ask("shop_buycash", J("{'id':'1101','purchase_token':'a'}"));
    // Bought in June 2026 by the wrong clock. Taken literally, this package would run into July
    // 2026; once the clock is back it has to follow the first one instead.
    Clock::Move(365 * 86400.0);
    Ask("shop_buycash", J("{'id':'1101','purchase_token':'b'}"));
    Clock::Move(-365 * 86400.0);
    EXPECT_EQ(Ask("game_ping")["monthly_time"], "2025-08-03 00:00:00") << "two months were paid for";
}
