/*
 * Sends hero commands to a small test server and checks both the reply and the account left
 * behind. The table cases are rows for Try, which read as a title, the account beforehand, the
 * command, its request, the expected reply and the expected account afterwards. The other tests
 * sign in first and then send requests one after another, because an answer can depend on what an
 * earlier request stored. Expected values name just the fields that matter to the case.
 */
#include "tests/server/SmallWorld.h"

using Heroes = SmallWorld;

// Family 2100001 is first obtained as magic, 2100003 as unique, 2200002 of the fish as magic.
TEST_F(Heroes, LevelsGradesAndExchangesCostWhatTheTablesSay)
{
    // The rows work out to these prices: level 2 costs 100 gold (5000000000 becomes 4999999900,
    // more than 32 bits hold), level 3 another 200 (1000 becomes 700) and level 4 another 300, so
    // a reset from level 4 returns 600 for 10 diamonds. An upgrade needs 3 copies and 10 stones of
    // the hero's own tribe; 5 copies leave 2, but 3 leave 1 instead of 0. An exchange compares
    // births, not present grades: 2103001 and 2103003 stand at the same grade and are still
    // refused.
    Try({
        {"a level is paid with gold", "{'gold':1000,'heroes':[{'iid':7,'tid':2101001,'num':1}]}", "hero_levelup",
            "{'hero_inst_id':'7','level':'3'}", "{'hero_inst_id':'7','cur_gold':'700','cur_level':'3'}",
            "{'gold':700,'heroes':[{'lev':3}]}"},
        {"gold earned since the last report counts", "{'gold':0,'heroes':[{'iid':7,'tid':2101001,'num':1}]}", "hero_levelup",
            "{'hero_inst_id':'7','level':'2','gold':'5000000000'}", "{'cur_gold':'4999999900'}", "{'gold':4999999900}"},
        {"too little gold", "{'gold':99,'heroes':[{'iid':7,'tid':2101001,'num':1}]}", "hero_levelup",
            "{'hero_inst_id':'7','level':'2'}", "{'error':'wronggold','cur_gold':'99'}", "{'gold':99,'heroes':[{'lev':1}]}"},
        {"nobody's hero", "{}", "hero_levelup", "{'hero_inst_id':'7','level':'2'}", "{'error':'hero_levelup_ownhero'}", "{}"},
        {"no step back", "{'gold':1000,'heroes':[{'iid':7,'tid':2101001,'lev':3,'num':1}]}", "hero_levelup",
            "{'hero_inst_id':'7','level':'3'}", "{'error':'hero_levelup_samelevel','cur_level':'3'}", "{'gold':1000}"},
        {"a magic hero ends at level 4", "{'gold':10000,'heroes':[{'iid':7,'tid':2101001,'num':1}]}", "hero_levelup",
            "{'hero_inst_id':'7','level':'5'}", "{'error':'hero_levelup_maxlevel','cur_level':'1'}", "{'gold':10000}"},

        {"a grade costs copies and the tribe's stones", "{'tribe_stone':[12,0,0,0],'heroes':[{'iid':7,'tid':2101001,'num':5}]}",
            "hero_upgrade", "{'hero_inst_id':'7'}", "{'hero_id':'2102001','cur_hero_cnt':'2','cur_stonehu':'2'}",
            "{'tribe_stone':[2,0,0,0],'heroes':[{'tid':2102001,'num':2}]}"},
        {"the last copy stays", "{'tribe_stone':[12,0,0,0],'heroes':[{'iid':7,'tid':2101001,'num':3}]}", "hero_upgrade",
            "{'hero_inst_id':'7'}", "{'cur_hero_cnt':'1'}", "{}"},
        {"too few copies", "{'tribe_stone':[12,0,0,0],'heroes':[{'iid':7,'tid':2101001,'num':2}]}", "hero_upgrade",
            "{'hero_inst_id':'7'}", "{'error':'hero_upgrade_herocount','hero_id':'2101001','cur_hero_cnt':'2'}",
            "{'heroes':[{'num':2}]}"},
        {"stones of another tribe do not help", "{'tribe_stone':[9,99,0,0],'heroes':[{'iid':7,'tid':2101001,'num':3}]}",
            "hero_upgrade", "{'hero_inst_id':'7'}", "{'error':'hero_upgrade_nostone','cur_stonehu':'9','cur_stonefi':'99'}",
            "{}"},
        {"no grade above the last", "{'tribe_stone':[99,0,0,0],'heroes':[{'iid':7,'tid':2105001,'num':9}]}", "hero_upgrade",
            "{'hero_inst_id':'7'}", "{'error':'hero_upgrade_max'}", "{}"},

        {"a reset gives the gold back", "{'gold':5,'dia':30,'heroes':[{'iid':7,'tid':2101001,'lev':4,'num':1}]}", "hero_reset",
            "{'hero_inst_id':'7'}", "{'reset_gold':'600','cur_gold':'605','cur_diamond':'20','cur_level':'1'}",
            "{'heroes':[{'lev':1}]}"},
        {"nothing to reset", "{'dia':30,'heroes':[{'iid':7,'tid':2101001,'num':1}]}", "hero_reset", "{'hero_inst_id':'7'}",
            "{'error':'hero_reset_level_1'}", "{'dia':30}"},
        {"a reset costs diamonds", "{'dia':9,'heroes':[{'iid':7,'tid':2101001,'lev':2,'num':1}]}", "hero_reset",
            "{'hero_inst_id':'7'}", "{'error':'insufficientdia','cur_diamond':'9'}", "{}"},

        {"two copies for one of the same birth", "{'dia':100,'heroes':[{'iid':7,'tid':2105001,'num':3}]}", "hero_exchange",
            "{'slot1':'7','slot2':'7'}", "{'cur_diamond':'0'}", "{'dia':0}"},
        {"the last copy can't be given", "{'dia':100,'heroes':[{'iid':7,'tid':2101001,'num':2}]}", "hero_exchange",
            "{'slot1':'7','slot2':'7'}", "{'error':'hero_exchange_nomaterial'}", "{'dia':100}"},
        {"births must agree", "{'dia':100,'heroes':[{'iid':7,'tid':2103001,'num':3},{'iid':8,'tid':2103003,'num':3}]}",
            "hero_exchange", "{'slot1':'7','slot2':'8'}", "{'error':'hero_exchange_notsamegrade'}", "{}"},
        {"both must be owned", "{'dia':100,'heroes':[{'iid':7,'tid':2101001,'num':3}]}", "hero_exchange",
            "{'slot1':'7','slot2':'9'}", "{'error':'hero_exchange_nohero','hero_inst_id':'9'}", "{}"},
    });
}

TEST_F(Heroes, TwoTopCardsBecomeASpecialHeroAndLeaveTheBoard)
{
    SignIn();
    // The pair to merge must lie on the board sent with the request. Its two cells become 0 and
    // the card between them keeps its place.
    const Json board = {{"merge_slot", "1000010,1000001,1000011,0,0,0,0,0,0,0,0,0"}, {"extra_slot", "1000002=3,1999999=2"},
        {"merge", "1000010,1000011"}};
    const Json first = Ask("hero_mergespecial", board);
    EXPECT_TRUE(Holds(first,
        J("{'hero_id':'2103003','hero_inst_id':'1','cur_hero_cnt':'1','asset':[{'id':'10007','receive':'7','total':'7'}],'"
          "hotdeal':'1901'}")));
    EXPECT_TRUE(Holds(Account(), J("{'merge':[0,1000001,0,0,0,0,0,0,0,0,0,0],'extra':[{'id':1000002,'count':3}]}")))
        << "a card that does not exist is dropped";

    // Each pair breaks another condition: the board holds one 1000010, not two; 1000001 lies on it
    // but is no top card; one card is no pair; an empty text names none. The full board goes along
    // again each time, since the merge above has cleared both cards from the stored one.
    for (const char* pair : {"1000010,1000010", "1000001,1000010", "1000010", ""})
    {
        Json other = board;
        other["merge"] = pair;
        EXPECT_EQ(Error(Ask("hero_mergespecial", other)), "game_ping_verifynormalhero") << pair;
    }
}

TEST_F(Heroes, TheSecondTopCardShines)
{
    SignIn();
    // The same request goes out twice and must bring different cards, so the account has to
    // remember the first top card between the calls.
    const Json board = {{"merge_slot", "1000009,1000009"}};
    EXPECT_EQ(Ask("hero_mergenormal", board)["hero_id"], "1000010");
    EXPECT_EQ(Ask("hero_mergenormal", board)["hero_id"], "1000011");
}

// 2105001 was born magic, whatever its grade is now, so a magic birth comes back. With 2100001
// given away, 2200002 remains and arrives as 2201002. A single round could pass by luck if the
// given family were still in the draw, hence the repetition.
TEST_F(Heroes, WhoeverWasGivenNeverComesBackFromAnExchange)
{
    SignIn();
    // Each exchange takes 2 copies and 100 diamonds, so 20 rounds use up 2000 diamonds and 40
    // copies, and the 41st is the copy that has to stay. With less of either, the loop would run
    // into an error before its end.
    Set(J("{'dia':2000,'heroes':[{'iid':7,'tid':2105001,'num':41}]}"));
    for (int i = 0; i < 20; i++) EXPECT_EQ(Ask("hero_exchange", J("{'slot1':'7','slot2':'7'}"))["hero_id"], "2201002");
}
