/*
 * Sends stage requests to a small test server and compares both the answer and the account it
 * leaves behind. Boss, return, rush and tribe requests run as rows of one table: a title, the
 * account fields set beforehand, the request, its parameters, the expected answer and the expected
 * account. A row names just the fields it is about. The ranking needs several accounts at once, so
 * it signs them in itself and asks as the last of them.
 */
#include "tests/server/SmallWorld.h"

using Stages = SmallWorld;

// For a rush, the stage after the best one is the limit: from stage 5 it reaches 15 when the best
// is 30, but stops at 8 when the best is 7. Type 0 uses up the free rush, while type 1 takes
// diamonds, here all 10, and leaves rush_used at 1.
TEST_F(Stages, BossesReturnsAndRushesPayByChapter)
{
    // Neighbouring rows hold both sides of a limit, so they have to change together. A return
    // works from stage 60 but not from 50. Its doubled form costs 33 diamonds, as 40 become 7, and
    // 32 are refused and kept. A best stage of 200 opens tribe 2; 199 does not, and that is
    // answered with the old tribe instead of an error.
    Try({
        {"a boss pays gold and the tribe's stones", "{'gold':5,'best':[7,0,0,0]}", "stage_bossclear",
            "{'stage':'10','deck':'1000001,0,0,0,0'}", "{'cur_gold':'15','cur_upgrade_stonehu':'4','cur_upgrade_stonefi':'0'}",
            "{'best':[10,0,0,0],'clear_deck':['1000001,0,0,0,0','','','']}"},
        {"a VIP level adds its share", "{'vip_point':100}", "stage_bossclear", "{'stage':'20'}",
            "{'cur_gold':'30','cur_upgrade_stonehu':'10'}", "{}"},
        {"the last chapter goes on for ever", "{}", "stage_bossclear", "{'stage':'990'}", "{'cur_gold':'30'}",
            "{'best':[990,0,0,0]}"},
        {"no boss there", "{'gold':5}", "stage_bossclear", "{'stage':'11'}",
            "{'error':'stage_bossclear_paramstage','cur_gold':'5'}", "{'gold':5}"},
        {"a tribe without chapters", "{'tribe':2}", "stage_bossclear", "{'stage':'10'}", "{'error':'stage_bossclear_stagetable'}",
            "{}"},

        {"a return pays and starts the wait", "{'vip_point':100}", "stage_stagereturn", "{'stage':'60','type':'0'}",
            "{'cur_stage':'1','reward_gold':'300','reward_return_point':'45','reward_stonehu':'15','reward_stonefi':'3','cool_"
            "seconds':'2025-06-02 12:30:00','cur_return_point':'45'}",
            "{'gold':300,'tribe_stone':[15,3,3,3],'return_until':'2025-06-02 12:30:00'}"},
        {"twice as much for diamonds", "{'dia':40}", "stage_stagereturn", "{'stage':'60','type':'1'}",
            "{'cur_diamond':'7','reward_gold':'600','cur_stonehu':'30'}", "{'dia':7}"},
        {"buffs and albums begin it further on",
            "{'buffs':[{'name':'increasestage','count':1}],'heroes':[{'iid':1,'tid':2105003,'num':1}]}", "stage_stagereturn",
            "{'stage':'60'}", "{'cur_stage':'7'}", "{'stage':7}"},
        {"too early", "{}", "stage_stagereturn", "{'stage':'50'}", "{'error':'stage_stagereturn_cooltime'}", "{'gold':0}"},
        {"still waiting", "{'return_until':'2025-06-02 12:20:00'}", "stage_stagereturn", "{'stage':'60'}",
            "{'error':'stage_stagereturn_cooltime','cool_seconds':'2025-06-02 12:20:00'}", "{}"},
        {"too few diamonds", "{'dia':32}", "stage_stagereturn", "{'stage':'60','type':'1'}",
            "{'error':'insufficientdia','cur_diamond':'32'}", "{'dia':32}"},

        {"a rush pays each stage it skips", "{'best':[30,0,0,0]}", "stage_stagerush", "{'stage':'5','type':'0'}",
            "{'cur_stage':'15','remain_count':'1','reward_gold':'400','reward_stonehu':'4','cool_seconds':'2025-06-02 13:30:00'}",
            "{'gold':400,'rush_used':1}"},
        {"a buff leads it further", "{'best':[30,0,0,0],'buffs':[{'name':'immediatelystage','count':1}]}", "stage_stagerush",
            "{'stage':'5','type':'0'}", "{'cur_stage':'17'}", "{'stage':17}"},
        {"it ends at the best stage", "{'best':[7,0,0,0],'dia':10,'rush_used':1}", "stage_stagerush", "{'stage':'5','type':'1'}",
            "{'cur_stage':'8','cur_diamond':'0','reward_gold':'90'}", "{'rush_used':1}"},
        {"one free rush a day", "{'best':[30,0,0,0],'rush_used':1}", "stage_stagerush", "{'stage':'5','type':'0'}",
            "{'error':'stage_stagerush_cooltime'}", "{}"},
        {"a rush must wait too", "{'best':[30,0,0,0],'rush_until':'2025-06-02 12:00:10'}", "stage_stagerush",
            "{'stage':'5','type':'2'}", "{'error':'stage_stagerush_cooltime'}", "{}"},

        {"a tribe opens by the best stage of the one before", "{'best':[200,0,0,0]}", "stage_returntribe", "{'tribe':'2'}",
            "{'cur_tribe':'2'}", "{'tribe':2}"},
        {"a closed tribe", "{'best':[199,0,0,0]}", "stage_returntribe", "{'tribe':'2'}", "{'cur_tribe':'1'}", "{'tribe':1}"},
    });
}

TEST_F(Stages, TheRankingGoesByTheBestStage)
{
    // The order matters: the player with 30 signs in last and so is the one who asks, which puts
    // him second between 50 and 20.
    for (const int best : {20, 50, 30})
    {
        SignIn(std::to_string(best));
        // The second land counts for the level alone.
        Set({{"best", {best, best * 2, 0, 0}}, {"nickname", best == 30 ? "" : "player" + std::to_string(best)}});
    }
    // Both indexes are included, so 0 to 1 gives two of the three players. An empty nickname is
    // answered as NEW USER.
    EXPECT_TRUE(Holds(Ask("stage_ranking", J("{'tribe':'1','index_start':'0','index_end':'1'}")),
        J("{'total_count':'3','my_ranking':'2','my_stage':'30','ranker':[{'name':'player50','stage':'50','level':'11'},{'name':'"
          "NEW USER','stage':'30'}]}")));
}
