/*
 * Sends requests to the server of SmallWorld and checks both its answer and the account that is
 * left. The first test is a list of single requests, each from an account of its own. The other
 * two play the time away in order: signing in after a gap, game_start to learn what the gap is
 * worth, and game_offreward to collect it. They move the clock by hand, and the account carries
 * the waiting reward from one request to the next.
 */
#include "tests/server/SmallWorld.h"

using Boosts = SmallWorld;

// Prices show in what is left: the first buff level takes 50 of 60 return points, so 49 are too
// few. In "how", 1 pays with diamonds, 2 with an advert and 5 uses a free one. A free one is an
// entry in "due" that is removed by its use: the gift card takes 21 and leaves 22, the merge boost
// takes 24. Fast charging is the exception, since lesson 11 grants it without an entry and the
// flag isfreecharging stops a second one.
TEST_F(Boosts, BuffsBoostsAndGiftsAreGivenForTheirPrice)
{
    // A row holds its title, the account before, the request, its fields, and then the parts that
    // the answer and the account must contain; fields not named there are not compared. A refusal
    // leaves points and diamonds as they were. Some requests that pay nothing are still no error:
    // a combo of 4 has no row and gives no gold, not even that of the rows below it, and a
    // tutorial found in tutorials_paid is answered with an empty error. A tutorial_id of -1 leaves
    // the progress at 9 while use_item can still strike an entry from "due".
    Try({
        {"a buff for return points", "{'return_point':60,'best':[0,10,0,0]}", "buff_levelup", "{'type':'increasestage'}",
            "{'cur_level':'1','cur_return_point':'10'}", "{'buffs':[{'name':'increasestage','count':1}]}"},
        {"the next level needs a VIP level", "{'return_point':60,'best':[10,0,0,0],'buffs':[{'name':'increasestage','count':1}]}",
            "buff_levelup", "{'type':'increasestage'}", "{'error':'buff_levelup_lock','cur_vip_point':'0'}", "{}"},
        {"or a stage", "{'return_point':60}", "buff_levelup", "{'type':'increasestage','max_stage':'9'}",
            "{'error':'buff_levelup_lock'}", "{}"},
        {"too few points", "{'return_point':49,'best':[10,0,0,0]}", "buff_levelup", "{'type':'increasestage'}",
            "{'error':'buff_levelup_returnpoint','cur_return_point':'49'}", "{}"},
        {"no such level", "{'return_point':900,'best':[10,0,0,0],'vip_point':300,'buffs':[{'name':'increasestage','count':2}]}",
            "buff_levelup", "{'type':'increasestage'}", "{'error':'buff_levelup_maxlevel','cur_level':'2'}", "{}"},
        {"no such buff", "{}", "buff_levelup", "{'type':'flying'}", "{'error':'buff_levelup_maxlevel'}", "{}"},

        {"a boost for diamonds", "{'dia':200}", "game_efficiency", "{'efficiency_type':'1','how':'1'}",
            "{'increased_seconds':'2400','cur_diamond':'0'}", "{'savedata':{'automergetime':'2400'}}"},
        {"a shorter one for an advert", "{}", "game_efficiency", "{'efficiency_type':'3','how':'2'}",
            "{'increased_seconds':'600'}", "{'savedata':{'battlespeedtime':'600'}}"},
        {"a free one of the tutorial", "{'due':[24]}", "game_efficiency", "{'efficiency_type':'1','how':'5'}",
            "{'increased_seconds':'2400'}", "{'due':[]}"},
        {"nothing is free without one", "{'due':[22]}", "game_efficiency", "{'efficiency_type':'1','how':'5'}",
            "{'error':'insufficientdia'}", "{}"},
        {"the lesson on fast charging ends with a free one, though its report may come first", "{'tutorial_id':11}",
            "game_efficiency", "{'efficiency_type':'2','how':'5'}", "{'increased_seconds':'2400'}",
            "{'savecheck':{'isfreecharging':'1'}}"},
        {"with one", "{'tutorial_id':10,'savecheck':{'isfreecharging':'1'}}", "game_efficiency",
            "{'efficiency_type':'2','how':'5'}", "{'error':'insufficientdia'}", "{'savedata':{'cardchargetime':'0'}}"},
        {"no such boost", "{'dia':900}", "game_efficiency", "{'efficiency_type':'4','how':'1'}", "{'error':'insufficientdia'}",
            "{'dia':900}"},

        {"a combo pays all rows up to it", "{}", "combo_reward", "{'combo':'3'}",
            "{'asset':[{'id':'10001','receive':'30','total':'30'},{'id':'10002','total':'1'}]}", "{'gold':30,'dia':1}"},
        {"a combo without a row", "{}", "combo_reward", "{'combo':'4'}", "{'error':''}", "{'gold':0}"},
        {"one merge is no combo", "{}", "combo_reward", "{'combo':'1'}", "{'error':'combo_reward_verifyfail'}", "{}"},
        {"a gift box holds one thing", "{}", "gift_box", "{}", "{'asset':[{'id':'10001','receive':'300'}]}", "{'gold':300}"},
        {"a gift card for diamonds", "{'dia':50}", "gift_card", "{'how':'1'}",
            "{'cur_diamond':'0','hero':[{'hero_inst_id':'0','receive':'1'}]}", "{'extra':[{'count':1}]}"},
        {"a free card", "{'due':[21,22]}", "gift_card", "{'how':'5'}", "{'hero':[{'receive':'1'}]}", "{'due':[22]}"},
        {"once", "{'due':[22]}", "gift_card", "{'how':'5'}", "{'error':'insufficientdia'}", "{'extra':[]}"},
        {"the first gift", "{}", "gift_firstjoin", "{}",
            "{'asset':[{'id':'10002','receive':'100'}],'hero':[{'hero_id':'1000004','receive':'2'}]}",
            "{'first_join':true,'extra':[{'id':1000004,'count':2}]}"},
        {"only once", "{'first_join':true}", "gift_firstjoin", "{}", "{'error':'gift_firstjoin_already'}", "{'dia':0}"},

        {"a tutorial pays by the name of a reward", "{'tutorial_id':3}", "game_tutorial", "{'tutorial_id':'3','use_item':'0'}",
            "{'asset':[{'id':'10002','receive':'100'}]}", "{'tutorial_id':4,'tutorials_paid':[3]}"},
        {"or by a text of its own", "{}", "game_tutorial", "{'tutorial_id':'4','use_item':'0'}",
            "{'asset':[{'id':'10001','receive':'70'}]}", "{'tutorial_id':5}"},
        {"once", "{'tutorials_paid':[4]}", "game_tutorial", "{'tutorial_id':'4','use_item':'0'}", "{'error':''}", "{'gold':0}"},
        {"a free item is taken off the list", "{'due':[21,22,24],'tutorial_id':9}", "game_tutorial",
            "{'tutorial_id':'-1','use_item':'22'}", "{'error':''}", "{'due':[21,24],'tutorial_id':9}"},
        {"no tutorial moves nothing", "{'tutorial_id':9}", "game_tutorial", "{'tutorial_id':'-1','use_item':'0'}", "{'error':''}",
            "{'tutorial_id':9}"},
    });
}

TEST_F(Boosts, TheTimeAwayPaysOnceAndDoubledForDiamonds)
{
    SignIn();
    Ask("game_start");
    // The first start has no time away behind it, so there is nothing to collect.
    EXPECT_EQ(Error(Ask("game_offreward", {{"type", "1"}})), "game_offreward_no");

    Clock::Move(3600);
    SignIn();
    // The diamonds are set before the start, and 20 are enough for the doubling, which costs 15.
    Set({{"dia", 20}, {"vip_point", 100}});
    EXPECT_TRUE(Holds(Ask("game_start"),
        J("{'offline_second':'3600','off_reward':{'gold':'1100','stonehu':'22','stonefi':'0','hero':'1000003=2','x2dia':'15'}"
          "}")));
    // Type 2 doubles the whole offer: 1100 gold become 2200, 22 stones 44 and two cards four, and
    // 20 - 15 leaves 5 diamonds.
    EXPECT_TRUE(Holds(Ask("game_offreward", {{"type", "2"}}),
        J("{'diamond':'5','asset':[{'id':'10001','receive':'2200'},{'id':'10016','receive':'44'}],'hero':[{'hero_id':'1000003','"
          "receive':'4'}]}")));
    // Collecting uses the reward up, so a second request is refused.
    EXPECT_EQ(Error(Ask("game_offreward", {{"type", "1"}})), "game_offreward_no");

    Clock::Move(40 * 3600); // more than a day is not paid, and without VIP levels less
    SignIn();
    // Of the 40 hours 14 are counted.
    EXPECT_EQ(Ask("game_start")["offline_second"], std::to_string(14 * 3600));
}

TEST_F(Boosts, ANightWithTheGameMinimisedPaysOnceAtTheNextStart)
{
    SignIn();
    Clock::Move(3600);
    SignIn();
    Ask("game_start");
    Clock::Move(7200); // while the reward for the first hour still waits
    // The ping loses its answer and is sent again; the 7200 expected below shows that the gap is
    // counted once.
    Lose("game_ping");
    Repeat(last);
    Clock::Move(60); // too short to be time away
    // This collects the first hour and must not take the two hours of the night with it.
    Ask("game_offreward", {{"type", "1"}});

    // A new server can know of the night only from what was stored with the account.
    StartServer();
    SignIn();
    EXPECT_EQ(Ask("game_start")["offline_second"], "7200");
    Ask("game_offreward", {{"type", "1"}});
    // With the night collected and no time passed, signing in again must find nothing.
    SignIn();
    EXPECT_EQ(Ask("game_start")["offline_second"], "0");
}
