/*
 * Plays through the side modes of the game: taming, exploring, the catacomb and the raid. Single
 * steps are rows for Try, each with its own account state, so a case can begin in the middle of a
 * run. Where a start and an end belong together, the tests send both and move the clock in
 * between, because the day or period in which a run began affects what it costs or pays. The test
 * clock begins on Monday, 2025-06-02, at noon, and the dates in the rows are chosen around that
 * moment.
 */
#include "tests/server/SmallWorld.h"

using Modes = SmallWorld;

TEST_F(Modes, TamingSucceedsByChanceOrForDiamonds)
{
    // An account with no taming history can't miss, so a row that needs a miss sets up its own
    // offer with row 1. That offer must fail without luck for the case to be repeatable. Two tries
    // are the limit, buying costs 40 diamonds (39 are refused) and works even after the tries are
    // used up. An empty {} in an expected list holds the place of an element whose fields don't
    // matter. The tenth renewal is still granted; one for an advert goes through at 10 and leaves
    // the count there.
    Try({
        {"the first offer can't be missed", "{}", "hero_taminglist", "{}",
            "{'renewal_cnt':'0','slot':[{'no':'1','id':'2','get_yn':'0'},{'no':'3','id':'3'}]}", "{}"},
        {"and its hero comes home", "{}", "hero_taming", "{'slot':'1','now_yn':'0'}",
            "{'slot_no':'1','try_cnt':'1','hero_id':'1000010'}",
            "{'tamed':true,'taming':[{'got':true},{}],'extra':[{'id':1000010,'count':1}]}"},
        {"a miss is told as its own kind of answer, and counts", "{'taming':[{'no':1,'row':1}]}", "hero_taming",
            "{'slot':'1','now_yn':'0'}", "{'error':'hero_taming_fail','slot_no':'1','try_cnt':'1'}", "{'taming':[{'tries':1}]}"},
        {"no tries left", "{'taming':[{'no':1,'row':1,'tries':2}]}", "hero_taming", "{'slot':'1','now_yn':'0'}",
            "{'error':'hero_taming_overcount','try_cnt':'2'}", "{}"},
        {"but it can be bought", "{'dia':40,'taming':[{'no':1,'row':1,'tries':2}]}", "hero_taming", "{'slot':'1','now_yn':'1'}",
            "{'hero_id':'2201002','hero_inst_id':'1','cur_special_hero_cnt':'1','cur_diamond':'0'}",
            "{'heroes':[{'tid':2201002}]}"},
        {"for enough diamonds", "{'dia':39,'taming':[{'no':1,'row':1}]}", "hero_taming", "{'slot':'1','now_yn':'1'}",
            "{'error':'insufficientdia','cur_diamond':'39'}", "{}"},
        {"only once", "{'taming':[{'no':1,'row':1,'got':true}]}", "hero_taming", "{'slot':'1','now_yn':'0'}",
            "{'error':'hero_taming_already','slot_no':'1'}", "{}"},
        {"a slot for VIP players", "{}", "hero_taming", "{'slot':'3','now_yn':'0'}",
            "{'error':'hero_taming_lockslot','cur_vip_point':'0'}", "{}"},
        {"no such slot", "{}", "hero_taming", "{'slot':'9','now_yn':'0'}", "{'error':'hero_taming_already'}", "{}"},
        {"new offers", "{'tamed':true,'taming_renewals':9}", "hero_tamingrenewal", "{'type':'0'}",
            "{'renewal_cnt':'10','slot':[{},{}]}", "{'taming_renewals':10}"},
        {"ten a day", "{'taming_renewals':10}", "hero_tamingrenewal", "{'type':'0'}",
            "{'error':'hero_tamingrenewal_count','renewal_cnt':'10'}", "{}"},
        {"and more for adverts", "{'taming_renewals':10}", "hero_tamingrenewal", "{'type':'2'}", "{'renewal_cnt':'10'}", "{}"},
    });
}

TEST_F(Modes, HeroesExploreTogetherOrStayAtHome)
{
    // Hero 1 has the second grade, hero 3 is of the same family with the first grade, and hero 2
    // belongs to another tribe. Offer 11 takes hero 1 but not hero 3, offer 21 takes hero 2 but
    // not hero 1.
    const char* fit =
        "{'heroes':[{'iid':1,'tid':2102001,'num':1},{'iid':2,'tid':2201002,'num':1},{'iid':3,'tid':2101001,'num':1}]}";
    // A dispatch holds as a whole or not at all: when hero 1 is named twice, both offers stay at
    // status 0. Status 1 means on the way until "end" has passed, so with an end at 11:00 the hero
    // is back at noon and free to leave again, though the status is unchanged. The day of "begun"
    // decides what follows a reward: begun at 10:00 today, the group goes to status 3 and stays
    // empty; begun at 23:00 yesterday, it gets a new offer with status 0. An explore_id of 0
    // claims whatever is back.
    Try({
        {"one offer for each group that the player's heroes reach", fit, "explore_list", "{}",
            "{'explore':[{'explore_id':'11','status':'0'},{'explore_id':'21','status':'0'}]}", "{}"},
        {"two leave", fit, "explore_dispatch",
            "{'dispatch':[{'explore_id':'11','hero_inst_id1':'1'},{'explore_id':'21','hero_inst_id1':'2'}]}",
            "{'dispatch':[{'explore_id':'11','hero_inst_id1':'1','remain_sec':'3600'},{'remain_sec':'600'}]}",
            "{'explore':[{'status':1,'heroes':[1]},{'status':1,'heroes':[2]}]}"},
        {"nobody can be in two places", fit, "explore_dispatch",
            "{'dispatch':[{'explore_id':'11','hero_inst_id1':'1'},{'explore_id':'21','hero_inst_id1':'1'}]}",
            "{'error':'explore_dispatch_conditionhero'}", "{'explore':[{'status':0},{'status':0}]}"},
        {"who is back can leave again before his reward is claimed",
            "{'heroes':[{'iid':1,'tid':2102001}],"
            "'explore':[{'group':1,'id':11},{'group':2,'id':21,'status':1,'end':'2025-06-02 11:00:00','heroes':[1]}]}",
            "explore_dispatch", "{'dispatch':[{'explore_id':'11','hero_inst_id1':'1'}]}", "{'dispatch':[{'explore_id':'11'}]}",
            "{}"},
        {"the grade is too low", fit, "explore_dispatch", "{'dispatch':[{'explore_id':'11','hero_inst_id1':'3'}]}",
            "{'error':'explore_dispatch_diff'}", "{}"},
        {"the tribe is another", fit, "explore_dispatch", "{'dispatch':[{'explore_id':'21','hero_inst_id1':'1'}]}",
            "{'error':'explore_dispatch_diff'}", "{}"},
        {"nothing named", fit, "explore_dispatch", "{}", "{'error':'explore_dispatch_noid'}", "{}"},
        {"not offered", fit, "explore_dispatch", "{'dispatch':[{'explore_id':'31','hero_inst_id1':'1'}]}",
            "{'error':'explore_dispatch_findid'}", "{}"},
        {"on the way already", "{'explore':[{'group':1,'id':11,'status':1,'end':'2025-06-02 13:00:00'}]}", "explore_dispatch",
            "{'dispatch':[{'explore_id':'11'}]}", "{'error':'explore_dispatch_alreday'}", "{}"},
        {"not back yet", "{'explore':[{'group':1,'id':11,'status':1,'end':'2025-06-02 13:00:00'}]}", "explore_reward",
            "{'explore_id':'11'}", "{'error':'explore_reward_notend','explore':[{'status':'1','remain_sec':'3599'}]}", "{}"},
        {"nobody is back", "{'explore':[{'group':1,'id':11,'status':1,'end':'2025-06-02 13:00:00'}]}", "explore_reward",
            "{'explore_id':'0'}", "{'error':'explore_reward_noend'}", "{}"},
        {"claimed", "{'explore':[{'group':1,'id':11,'status':3}]}", "explore_reward", "{'explore_id':'11'}",
            "{'error':'explore_reward_findreward'}", "{}"},
        {"who left today leaves the group empty until tomorrow",
            "{'explore':[{'group':1,'id':11,'status':1,'begun':'2025-06-02 10:00:00','end':'2025-06-02 11:00:00','heroes':[1]}]}",
            "explore_reward", "{'explore_id':'0'}", "{'explore_id':'11','asset':[{'id':'10002','receive':'3'}]}",
            "{'explore':[{'status':3,'heroes':[]}]}"},
        {"who left yesterday makes room for today's offer",
            "{'explore':[{'group':1,'id':11,'status':1,'begun':'2025-06-01 23:00:00','end':'2025-06-02 11:00:00'}]}",
            "explore_reward", "{'explore_id':'11'}", "{'explore_id':'11','explore':[{'explore_id':'11','status':'0'}]}",
            "{'explore':[{'status':0}]}"},
    });
}

TEST_F(Modes, TheCatacombTakesAnEntryForEachRun)
{
    // Marks a run as open without catacomb_start. Its end therefore leaves the free try at 1,
    // unlike a run really started on the same day, which pays when it ends.
    const char* started = "{'catacomb':[{'started':true,'best':4}]}";
    // Starting only sets "started"; an end without it is refused and pays nothing, so one start
    // can't be cashed twice. Of the reported heroes 1000002 counts, while the unknown 7777777 and
    // the negative amount are dropped. Step 3 becomes "last" but doesn't lower the best of 4. One
    // point from the mail lifts 299 to 300, and the free tries go from 0 to 2. Sweeping needs 600
    // points, an earlier run, an open grade and an entry. Tickets cost 100 diamonds, then 200 (250
    // leave 50), and a third isn't sold that day.
    Try({
        {"open grades and free tries", "{'cata_ticket':[2,0,0,0]}", "catacomb_list", "{}",
            "{'catacomb':[{'tribe':'1','open':'1','free':'1','ticket':'2'},{'open':'0'},{'open':'0'},{'open':'0'}]}", "{}"},
        {"who only starts has spent nothing", "{'cata_ticket':[2,0,0,0]}", "catacomb_start", "{'tribe':'1'}", "{'tribe':'1'}",
            "{'catacomb':[{'free':1,'started':true},{},{},{}],'cata_ticket':[2,0,0,0]}"},
        {"neither", "{'catacomb':[{'free':0}]}", "catacomb_start", "{'tribe':'1'}", "{'error':'catacomb_start_noticket'}", "{}"},
        {"closed today", "{}", "catacomb_start", "{'tribe':'2'}", "{'error':'catacomb_start_noopen'}", "{}"},
        {"a VIP level with more free tries brings them at once",
            "{'vip_point':299,'catacomb':[{'free':0}],'mail':[{'seq':1,'item':'10005=1','expire':'2099-01-01 00:00:00'}]}",
            "post_read", "{'seq':'1'}", "{}", "{'vip_point':300,'catacomb':[{'free':2},{},{},{}]}"},
        {"the run pays what it collected", started, "catacomb_end",
            "{'tribe':'1','deck':'1,2','step':'3','current_gold':'1000','gold':'50','return_point':'7','hero':'1000002=1,7777777="
            "3,1000003=-1'}",
            "{'free':'1','asset':[{'id':'10001','receive':'50','total':'1050'},{'id':'10004','receive':'7'}],'hero':[{'hero_id':'"
            "1000002'}]}",
            "{'catacomb':[{'last':3,'best':4,'deck':'1,2','started':false},{},{},{}]}"},
        {"one end for each start", "{}", "catacomb_end", "{'tribe':'1','gold':'50'}", "{'error':'catacomb_end_nostart'}",
            "{'gold':0}"},
        {"a sweep pays the last run again, and ends one that was left",
            "{'vip_point':600,'catacomb':[{'last':2,'started':true}]}", "catacomb_sweep", "{'tribe':'1'}",
            "{'free':'0','asset':[{'id':'10001','receive':'50'},{'id':'10004','receive':'7'}],'hero':[{'hero_id':'1000002'}]}",
            "{'catacomb':[{'started':false},{},{},{}]}"},
        {"nothing to sweep", "{'vip_point':600}", "catacomb_sweep", "{'tribe':'1'}",
            "{'error':'catacomb_sweep_nodata','tribe':'1'}", "{}"},
        {"no sweep below the VIP level for it", "{'vip_point':599,'catacomb':[{'free':1,'last':2}]}", "catacomb_sweep",
            "{'tribe':'1'}", "{'error':'catacomb_sweep_nodata','tribe':'1'}", "{}"},
        {"no sweep of a grade that is closed today", "{'vip_point':600,'catacomb':[{},{'free':1,'last':2},{},{}]}",
            "catacomb_sweep", "{'tribe':'2'}", "{'error':'catacomb_start_noopen'}", "{'catacomb':[{},{'free':1},{},{}]}"},
        {"no entry to sweep with", "{'vip_point':600,'catacomb':[{'free':0,'last':2}]}", "catacomb_sweep", "{'tribe':'1'}",
            "{'error':'catacomb_sweep_noticket','free':'0'}", "{}"},
        {"the second ticket of a day is dearer", "{'dia':250,'catacomb':[{'buy_count':1}]}", "catacomb_buyticket",
            "{'tribe':'1'}", "{'ticket':'1','buy_count':'2','cur_diamond':'50'}", "{}"},
        {"no third", "{'dia':900,'catacomb':[{'buy_count':2}]}", "catacomb_buyticket", "{'tribe':'1'}",
            "{'error':'catacomb_buyticket_limitpurchase','buy_count':'2'}", "{}"},
        {"too dear", "{'dia':99}", "catacomb_buyticket", "{'tribe':'1'}", "{'error':'insufficientdia','cur_diamond':'99'}", "{}"},
    });
}

// What a run costs is settled at its start and taken at its end. A run begun on the free try and
// ended the next day leaves that day's new free try alone, so free is 1 and both tickets remain. A
// run begun on a ticket still pays it after midnight: 2 tickets become 1, while the free try has
// been renewed to 1.
TEST_F(Modes, ARunOfTheCatacombCostsWhenItEndsWhatItBeganWith)
{
    struct Run
    {
        const char *what, *account;
        double seconds;
        const char* left;
    };
    // Only the first row names Run; the type of the whole list follows from it.
    for (const Run& run : {Run{"the free try first", "{'cata_ticket':[2,0,0,0]}", 60, "{'free':'0','ticket':'2'}"},
             {"then a ticket", "{'cata_ticket':[2,0,0,0],'catacomb':[{'free':0}]}", 60, "{'free':'0','ticket':'1'}"},
             {"over midnight nothing of the new day", "{'cata_ticket':[2,0,0,0]}", 86400, "{'free':'1','ticket':'2'}"},
             {"but its ticket", "{'cata_ticket':[2,0,0,0],'catacomb':[{'free':0}]}", 86400, "{'free':'1','ticket':'1'}"}})
    {
        // Each row plays on a fresh account, with its title as the name to sign in with. The clock
        // isn't set back between rows, so the last run starts on the second day and ends on the
        // third, and tribe 1 has to be open on that second day too.
        SignIn(run.what);
        Set(J(run.account));
        Ask("catacomb_start", {{"tribe", "1"}});
        Clock::Move(run.seconds);
        EXPECT_TRUE(Holds(Ask("catacomb_end", {{"tribe", "1"}}), J(run.left))) << run.what;
    }
}

TEST_F(Modes, ARaidThatOutlastsItsPeriodPaysWhatItsOwnBossBrings)
{
    SignIn("late");
    Ask("worldboss_start");
    // A week leads into the next period, where another boss stands. The 11 gold must still be
    // those of the boss the fight was started against.
    Clock::Move(7 * 86400.0);
    EXPECT_TRUE(Holds(Ask("worldboss_end", {{"damage", "150"}}), J("{'asset':[{'id':'10001','receive':'11'}]}")));
}

TEST_F(Modes, TheRaidRanksAPeriodAndPaysItInTheNext)
{
    for (const char* name : {"strong", "weak", "absent"})
    {
        SignIn(name);
        // Leaves the loop with "absent" signed in and without a fight, so the ranking below is
        // seen by somebody who has no rank.
        if (name == std::string("absent")) break;
        Ask("worldboss_start");
        // The damage may arrive in scientific notation; 1.5E+03 has to be read as 1500 to rank
        // above 150.
        Ask("worldboss_end", {{"damage", name == std::string("strong") ? "1.5E+03" : "150"}});
    }
    // The period ends at midnight before the next Monday, six and a half days or 561600 seconds
    // after the clock's start; one second less is expected here.
    EXPECT_TRUE(Holds(Ask("worldboss_ranking"),
        J("{'boss':'1','count':'2','my_rank':'0','total_count':'2','day_count':'1','remain_seconds':'561599','daily_record':'0','"
          "top10':[{'damage':'1500','maxstage':1},{'damage':'150'}]}")));
    // This player has started no fight, so there is nothing his damage could belong to.
    EXPECT_EQ(Error(Ask("worldboss_end", {{"damage", "1"}})), "worldboss_end_damageinvalid");
    Set(J("{'raid':{'tries':0}}"));
    // The raid answers with the catacomb's error text when no tries are left.
    EXPECT_EQ(Error(Ask("worldboss_start")), "catacomb_start_noticket");

    // Rewards for a period can be fetched during the one after it, and once. The weak player was
    // second of two and gets 10 of item 10002, while the new period's ranking already starts
    // without him.
    Clock::Move(7 * 86400.0);
    SignIn("weak");
    EXPECT_TRUE(Holds(Ask("worldboss_rewardinfo"),
        J("{'my_rank':'2','total_count':'2','reward':'10002=10','reward_get':'0','rank_array':[{'damage':'1500'},{'damage':'150'}"
          "]}")));
    EXPECT_TRUE(Holds(Ask("worldboss_rewardget"), J("{'asset':[{'id':'10002','receive':'10'}]}")));
    EXPECT_EQ(Error(Ask("worldboss_rewardget")), "worldboss_rewardget_no");
    EXPECT_TRUE(Holds(Ask("worldboss_ranking"), J("{'boss':'2','my_rank':'0','my_damage':'0'}")));
    // Two periods have passed since the strong player's 1500, so his reward has lapsed and shows
    // as already fetched.
    Clock::Move(7 * 86400.0);
    SignIn("strong");
    EXPECT_TRUE(Holds(Ask("worldboss_rewardinfo"), J("{'my_rank':'0','reward_get':'1'}"))); // too late
    Ask("worldboss_start");
    Clock::Move(7 * 86400.0);
    EXPECT_EQ(Error(Ask("worldboss_end", {{"damage", "150"}})), "") << "the period ended during the fight";
    // The damage counts in the period in which the fight ended, not the one in which it began,
    // although the pay follows the boss of the start.
    EXPECT_TRUE(Holds(Ask("worldboss_ranking"), J("{'my_rank':'1','my_damage':'150'}")));

    EXPECT_EQ(Error(Ask("worldboss_comment", {{"comment", "for honour"}})), "");
    EXPECT_EQ(Error(Ask("worldboss_comment", {{"comment", "zounds!"}})), "worldboss_comment_filter_word");
    // A comment of 41 letters is too long and gets the same error as a bad word.
    EXPECT_EQ(Error(Ask("worldboss_comment", {{"comment", std::string(41, 'a')}})), "worldboss_comment_filter_word");
}
