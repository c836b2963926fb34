/*
 * Checks rewards that depend on the day, the week or the season: quests, attendance, the pass, the
 * raid and mail. Tests set up an account with Set, move the held clock and read the answer or the
 * account file. Where a claim has to arrive late, a request is stamped by an ordinary Ask, copied
 * from last, given another pg and handed to server->Answer after the clock has moved. The start,
 * Monday 2 June 2025 at noon, decides which borders a move crosses.
 */
#include "tests/server/SmallWorld.h"

using Quests = SmallWorld;

TEST_F(Quests, RewardsWaitForTheirGoalAndAreClaimedOnce)
{
    // Try gives every case a new account, so members that a case leaves out have their starting
    // values. The count in the account and the one in the request are not added up: 2 and 1 are
    // refused for combo, while a reported 3 pays. For achievements curreward is the tier asked
    // for, and it has to be the one after claimed: with nothing claimed, 1 pays and 2 is refused.
    Try({
        {"every kind of the table is listed",
            "{'daily':[{'name':'combo','count':2}],'achive':[{'name':'return_cnt','count':3,'claimed':1}]}", "quest_list", "{}",
            "{'daily':'combo=2=0,giftbox=0=0','achive':'return_cnt=3=1'}", "{}"},
        {"a daily quest", "{}", "quest_dailyreward", "{'name':'combo','cnt':'3'}", "{'asset':[{'id':'10002','receive':'5'}]}",
            "{'dia':5,'daily':[{'name':'combo','claimed':1}]}"},
        {"not reached", "{'daily':[{'name':'combo','count':2}]}", "quest_dailyreward", "{'name':'combo','cnt':'1'}",
            "{'error':'quest_dailyreward_no'}", "{'dia':0}"},
        {"claimed", "{'daily':[{'name':'combo','count':9,'claimed':1}]}", "quest_dailyreward", "{'name':'combo','cnt':'9'}",
            "{'error':'quest_dailyreward_already'}", "{}"},
        {"no such quest", "{}", "quest_dailyreward", "{'name':'flying','cnt':'9'}", "{'error':'quest_dailyreward_no'}",
            "{'daily':[]}"},
        {"tiers go by their goal", "{}", "quest_achivereward", "{'category':'return_cnt','curreward':'1','curcnt':'1'}",
            "{'asset':[{'id':'10002','receive':'10'}]}", "{'achive':[{'claimed':1}]}"},
        {"no tier is skipped", "{}", "quest_achivereward", "{'category':'return_cnt','curreward':'2','curcnt':'9'}",
            "{'error':'quest_achivereward_no'}", "{}"},
        {"tier claimed", "{'achive':[{'name':'return_cnt','count':9,'claimed':1}]}", "quest_achivereward",
            "{'category':'return_cnt','curreward':'1'}", "{'error':'quest_achivereward_already1'}", "{}"},
        {"all claimed", "{'achive':[{'name':'return_cnt','count':9,'claimed':2}]}", "quest_achivereward",
            "{'category':'return_cnt','curreward':'3'}", "{'error':'quest_achivereward_already2'}", "{}"},
        {"attendance", "{'attendance_day':2}", "attendance_reward", "{'day':'2'}",
            "{'day':'2','asset':[{'id':'10002','receive':'2'}]}", "{'attendance_taken':true}"},
        {"another day", "{'attendance_day':2}", "attendance_reward", "{'day':'1'}",
            "{'error':'attendance_reward_wrongday','day':'2'}", "{}"},
        {"taken today", "{'attendance_taken':true}", "attendance_reward", "{'day':'1'}", "{'error':'attendance_reward_already'}",
            "{}"},
    });
}

TEST_F(Quests, ANewDayStartsCountsAndOffersAgain)
{
    SignIn();
    Ask("attendance_reward", {{"day", "1"}});
    Set(J("{'rush_used':1,'taming_renewals':4,'daily':[{'name':'combo','count':9,'claimed':1}],'catacomb':[{'free':0,'buy_count':"
          "2}],'pass_active':true,'battle_point':30,'pass_free':[1]}"));
    // From noon to just past midnight: the day changes, but the season of June goes on, so the
    // pass and its points stay.
    Clock::Move(12 * 3600);
    EXPECT_TRUE(
        Holds(Ask("game_loadall"), J("{'freeimmediatecnt':'0','curherotamingcnt':'0','attendanceday':'2','isattendance':'0'}")));
    // An empty object matches anything in Holds, so the last three entries only fix the length of
    // the list at four.
    EXPECT_TRUE(
        Holds(Account(), J("{'daily':[],'catacomb':[{'free':1,'buy_count':0},{},{},{}],'pass_active':true,'battle_point':30}")));

    Clock::Move(30 * 86400.0); // a new season of the pass, and the second day of attendance still waits
    EXPECT_EQ(Ask("game_loadall")["attendanceday"], "2");
    EXPECT_TRUE(Holds(Account(), J("{'pass_active':false,'battle_point':0,'pass_free':[]}")));
}

TEST_F(Quests, WhatTheTablesNoLongerHaveIsOverTheNextDay)
{
    SignIn();
    // Day 28 has not been claimed, and yet it does not wait as day 2 did in the test above: the
    // count starts again at 1. The exploration 99 gives way to 11 and 21, although its hero is
    // still out.
    Set(J("{'attendance_day':28,'explore':[{'group':1,'id':99,'status':1,'end':'2025-06-02 11:00:00','heroes':[1]}]}"));
    Clock::Move(86400);
    EXPECT_EQ(Ask("game_loadall")["attendanceday"], "1");
    EXPECT_TRUE(Holds(Account(), J("{'explore':[{'id':11},{'id':21}]}")));
}

TEST_F(Quests, AGameThatIsStillInYesterdayClaimsWhatItDidThen)
{
    SignIn();
    Ask("quest_list");
    const Json list = last;
    Json claim = list;
    // The claim keeps the req_time of 2 June, which is what tells the server that it belongs to
    // the day before.
    claim.update(J("{'pg':'quest_dailyreward','name':'combo','cnt':'3'}"));
    Clock::Move(86400);
    EXPECT_EQ(Error(Json::parse(server->Answer(claim.dump()))["data"]), "");
    EXPECT_TRUE(Holds(Account(), J("{'dia':5}")));
    EXPECT_EQ(Json::parse(server->Answer(list.dump()))["data"]["daily"], "combo=3=1,giftbox=0=0");
    EXPECT_EQ(Ask("quest_list")["daily"], "combo=0=0,giftbox=0=0") << "today's is still to be done";

    claim = list;
    claim.update(J("{'pg':'attendance_reward','day':'1'}"));
    EXPECT_TRUE(Holds(Json::parse(server->Answer(claim.dump()))["data"], J("{'result':'0','day':'1'}")));
    EXPECT_TRUE(Holds(Ask("game_loadall"), J("{'attendanceday':'2','isattendance':'0'}"))) << "today's still waits";
    // The number 99 makes this a new request; with the old one it would be the claim that was just
    // answered. Still dated yesterday, it takes today's day 2.
    claim.update(J("{'seq_no':'99','day':'2'}"));
    server->Answer(claim.dump());
    EXPECT_TRUE(Holds(Ask("game_loadall"), J("{'attendanceday':'2','isattendance':'1'}"))) << "a late clock earns no more";
}

TEST_F(Quests, WhatWasClaimedInAWeekOrSeasonThatEndedOnTheWayIsPaidByIt)
{
    SignIn();
    const int week = Account()["raid"]["period"].get<int>();
    Set({{"battle_point", 350}, {"raid", {{"total", 100}, {"before", {{{"period", week - 1}, {"total", 900}}}}}}});
    // Stamps a request now and delivers it daysUnderWay later, so that it is sent before a border
    // and arrives after it. The result is the name of the refusal, or empty.
    const auto claim = [this](double daysUnderWay, const char* packet, const Json& fields) {
        Ask("quest_list");
        Json request = last;
        request["pg"] = packet;
        request.update(fields);
        Clock::Move(daysUnderWay * 86400);
        return Error(Json::parse(server->Answer(request.dump()))["data"]);
    };
    // Sent in the first week, it is paid from the 900 of the week before that. The 100 of the
    // first week are then left for the next line to claim.
    EXPECT_EQ(claim(7, "worldboss_rewardget", Json::object()), "");
    EXPECT_EQ(Error(Ask("worldboss_rewardget")), "") << "that of the week which ended on the way still waits";
    // Sent on 9 June and delivered on 9 July. The level is noted under pass_before, and the new
    // season starts with no points and nothing taken.
    EXPECT_EQ(claim(30, "shop_battlepassreward", J("{'id':'1','type':'0'}")), "");
    EXPECT_TRUE(Holds(Account(), J("{'battle_point':0,'pass_free':[],'pass_before':[{'free':[1]}]}")));
}

TEST_F(Quests, AClockThatWasAYearAheadHoldsNothingUpAndTakesNothing)
{
    SignIn();
    Set(J("{'best':[60,0,0,0],'dia':100,'battle_point':350,'pass_active':true,'raid':{'total':150},'heroes':[{'iid':1,'tid':"
          "2201002,"
          "'num':1}],'monthly_until':'2025-06-20 00:00:00'}"));
    const auto playADay = [this](const char* when) {
        SCOPED_TRACE(when);
        SignIn();
        Clock::Move(5400); // the longest wait
        EXPECT_EQ(Error(Ask("attendance_reward", {{"day", std::to_string(Account().value("attendance_day", 0))}})), "");
        EXPECT_EQ(Error(Ask("stage_stagerush", J("{'stage':'5','type':'0'}"))), "");
        EXPECT_EQ(Error(Ask("stage_stagereturn", J("{'stage':'60'}"))), "");
        EXPECT_EQ(Error(Ask("explore_dispatch", J("{'dispatch':[{'explore_id':'21','hero_inst_id1':'1'}]}"))), "");
        Clock::Move(600);
        EXPECT_EQ(Error(Ask("explore_reward", J("{'explore_id':'21'}"))), "");
    };
    const int week = Account()["raid"]["period"].get<int>();
    // Write merges into raid and does not replace it, as the total of 150 is still expected at the
    // end.
    Set({{"raid", {{"before", {{{"period", week - 1}, {"total", 900}}}}}}});
    playADay("today");
    Clock::Move(365 * 86400.0);
    playADay("a year ahead");
    EXPECT_TRUE(Holds(Account(), J("{'pass_active':false,'battle_point':0,'raid':{'total':0}}")));
    Ask("shop_buyitem", J("{'id':'202'}"));
    // A played day takes 5400 and 600 seconds, so this is again the afternoon of the same 2 June.
    // Times noted in 2026 now lie in the future and must not block today's claims, and the season
    // and week of June have to come back with their 350 and 150.
    Clock::Move(-365 * 86400.0);
    playADay("back");
    EXPECT_TRUE(Holds(Account(), J("{'pass_active':true,'battle_point':350,'raid':{'total':150}}")));
    EXPECT_EQ(Error(Ask("worldboss_rewardget")), "") << "last week's reward";
    Clock::Move(86400);
    EXPECT_TRUE(Ask("game_ping", J("{'monthly_reward':'0'}")).contains("monthly_reward"));
    // Product 202 was last bought in 2026. That date must not count as a purchase of this day.
    EXPECT_EQ(Error(Ask("shop_buyitem", J("{'id':'202'}"))), "");
}

TEST_F(Quests, MailIsListedInPagesAndPaysOnce)
{
    SignIn();
    Json mail = Json::array();
    // Letter i pays i diamonds, so a sum tells which letters were paid. Letter 20 expires at the
    // very noon at which the test starts.
    for (int i = 1; i <= 22; i++)
        mail.push_back({{"seq", i}, {"item", "10002=" + std::to_string(i)}, {"sent", "2025-06-01 12:00:00"},
            {"expire", i == 20 ? "2025-06-02 12:00:00" : "2025-07-01 12:00:00"}});
    Set({{"mail", mail}, {"mail_seq", 22}});

    EXPECT_EQ(Ask("game_ping")["is_post"], "1");
    // Pages hold 20 letters, newest first: 22, 21 and 19 down to 2. The next request passes 2, the
    // last one shown, and gets letter 1.
    const Json first = Ask("post_list", J("{'type':'0','seq':'0'}"));
    EXPECT_EQ(first["result"], "1"); // one of 21 is left, and one has expired
    EXPECT_TRUE(Holds(first["post"][0], J("{'seq':'22','state':'0','elapsed_time':'86400'}")));
    EXPECT_EQ(first["post"].size(), 20u);
    EXPECT_TRUE(Holds(Ask("post_list", J("{'type':'1','seq':'2'}")), J("{'result':'0','post':[{'seq':'1'}]}")));
    EXPECT_EQ(Ask("game_ping")["is_post"], "0");

    EXPECT_TRUE(Holds(Ask("post_read", {{"seq", "21"}}), J("{'seq':'21','asset':[{'id':'10002','receive':'21','total':'21'}]}")));
    EXPECT_EQ(Error(Ask("post_read", {{"seq", "21"}})), "post_read_already");
    EXPECT_EQ(Error(Ask("post_read", {{"seq", "20"}})), "post_read_expire");
    EXPECT_EQ(Error(Ask("post_read", {{"seq", "99"}})), "post_read_no");
    Ask("post_delall");
    // The letters 1 to 22 add up to 253; without the expired 20 and the 21 already paid that is
    // 212, and 212 and 21 make 233.
    EXPECT_TRUE(
        Holds(Ask("post_readall"), J("{'asset':[{'id':'10002','receive':'212','total':'233'}]}"))); // what waited was not deleted
    Ask("post_delall");
    EXPECT_TRUE(Holds(Account(), J("{'mail':[]}")));
}
