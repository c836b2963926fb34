/*
 * Checks how players get into their accounts, link, leave and rename them, and what the server
 * tells them on the way. A sign-in yields the account number gsn and a sessionid, which the
 * fixture keeps for the requests that follow, so the order of sign-ins decides whose account a
 * request concerns. Tokens come from a ledger file that the tests write themselves. Deletion,
 * blocks and leave times are tested by moving the clock, in places with a restart to show what
 * survives on disk.
 */
#include "base/storage/Files.h"
#include "tests/server/SmallWorld.h"

#include <fstream>

class Login : public SmallWorld
{
protected:
    // Appends, so several tokens can be issued in one test. The ledger holds one JSON object to a
    // line, which dump() without an indent ensures. The temporary stream closes at the end of the
    // statement, so the line is written out before the next request.
    void Issue(const char* line) { std::ofstream(settings.ledgerFile, std::ios::app) << J(line).dump() << "\n"; }
    // Both tokens are derived from the user, "b-ann" and "a-ann" for ann, and must match the lines
    // given to Issue. The member_id is the same for every user, so user_id alone tells them apart.
    Json SocialSignIn(const char* user)
    {
        return {{"member_type", "4"}, {"member_id", "phone"}, {"user_id", user}, {"brasktoken", std::string("b-") + user},
            {"access_token", std::string("a-") + user}};
    }
    // Takes over the new session as a side effect. A refusal that carries no gsn or sessionid
    // leaves the previous ones in force, because value() falls back to them.
    Json Enter(const Json& fields)
    {
        const Json reply = Ask("member_brasklogin", fields);
        gsn = reply.value("gsn", gsn);
        sessionid = reply.value("sessionid", sessionid);
        return reply;
    }
};

TEST_F(Login, ANewPlayerStartsWithNothingAndIsKnownNextTime)
{
    EXPECT_TRUE(Holds(SignIn(), J("{'result':'0','gsn':'1','member_status':'0','link_member_type':['1']}")));
    EXPECT_TRUE(Holds(Ask("game_loadall"),
        J("{'result':'0','attendanceday':'1','isattendance':'0','savedata':{'current_count':'7'},'savecheck':{'isfirstapp':'0'}"
          "}")));
    EXPECT_TRUE(Holds(Ask("game_start"),
        J("{'result':'0','stage':{'current':'1','tribe':'1','maxhu':'0'},'asset':{'gold':'0'},'tutorial_id':'28','first_change_"
          "nickname':'0'}")));
    EXPECT_EQ(SignIn()["gsn"], "1");
    EXPECT_EQ(SignIn("another phone")["gsn"], "2");
}

TEST_F(Login, WhatTheGameReportsComesBackAtTheNextStart)
{
    SignIn();
    // The later game_savedata must win: automergetime ends as 11, and profileindex, which it
    // leaves out, is expected empty and no longer 3. The gsn and sessionid inside savedata are
    // mere data and must not disturb the session.
    Ask("game_saveall",
        {{"savedata", J("{'automergetime':'12.5','profileindex':'3','gsn':'99','sessionid':'x'}")},
            {"savecheck", J("{'isfirstapp':'1'}")}, {"daily", "combo=2"}, {"achive", "return_cnt=4,"},
            {"merge_slot", "1000001,0,1000002"}, {"extra_slot", "1000004=2"}, {"battle_hero", "2101001,5"},
            {"current_tribe", "1"}, {"current_stage", "37"}, {"max_stage", "41"}, {"gold", "6000000000"}, {"hero_card", "2"}});
    Ask("game_savedata", J("{'automergetime':'11'}"));
    SignIn();
    EXPECT_TRUE(
        Holds(Ask("game_loadall"), J("{'savedata':{'automergetime':'11','profileindex':''},'savecheck':{'isfirstapp':'1'}}")));
    // Short lists are filled up with 0, the board to 12 cells and the battle line to 5. The 5 in
    // "2101001,5" is no hero and turns into 0 as well. The gold is again beyond 32 bits.
    EXPECT_TRUE(Holds(Ask("game_start"),
        J("{'stage':{'current':'37','maxhu':'41'},'asset':{'gold':'6000000000'},'merge':['1000001','0','1000002','0','0','0','0',"
          "'0','0','0','0','0'],"
          "'extra':['1000004=2'],'battle':['2101001','0','0','0','0'],'hero_card':'2'}")));
    EXPECT_EQ(Ask("quest_list")["achive"], "return_cnt=4=0");
}

TEST_F(Login, OnlyIssuedTokensLetIn)
{
    Issue("{'kind':'guest','member_id':'phone','brasktoken':'b-1'}");
    Issue("{'kind':'social','member_type':'4','user_id':'ann','brasktoken':'b-ann','access_token':'a-ann'}");
    EXPECT_EQ(Error(Enter(J("{'member_type':'1','member_id':'phone','brasktoken':'b-1'}"))), "");
    EXPECT_EQ(Error(Enter(J("{'member_type':'1','member_id':'other','brasktoken':'b-1'}"))), "member_brasklogin_braskfail");
    EXPECT_EQ(Error(Enter(J("{'member_type':'1','member_id':'phone','brasktoken':''}"))), "member_brasklogin_braskfail");
    EXPECT_EQ(Error(Enter(SocialSignIn("ann"))), "");
    EXPECT_EQ(Error(Enter(J("{'member_type':'4','user_id':'ann','brasktoken':'b-ann','access_token':'a-bob'}"))),
        "member_brasklogin_snsfail");
    // A token of one's own opens nobody else's account.
    EXPECT_EQ(Error(Enter(J("{'member_type':'1','member_id':'phone','user_id':'ann','brasktoken':'b-ann'}"))),
        "member_brasklogin_braskfail");
    EXPECT_EQ(
        Error(Enter(J("{'member_type':'4','member_id':'phone','user_id':'ann','brasktoken':'b-1','access_token':'a-ann'}"))),
        "member_brasklogin_braskfail");
    settings.isTestLogin = false;
    StartServer();
    EXPECT_EQ(Error(SignIn()), "member_brasklogin_braskfail"); // the fixed texts of a game without a platform
}

TEST_F(Login, ASecondSignInOpensTheSameAccountOrMovesToIt)
{
    Issue("{'kind':'social','member_type':'4','user_id':'ann','brasktoken':'b-ann','access_token':'a-ann'}");
    Issue("{'kind':'social','member_type':'4','user_id':'bob','brasktoken':'b-bob','access_token':'a-bob'}");
    // Bob comes first and gets account 1, the phone then gets account 2. His best stage of 50 is
    // what the check further down shows as maxstage, so that the player can see what he is
    // choosing between.
    Enter(SocialSignIn("bob"));
    Set(J("{'best':[0,50,0,0]}"));
    SignIn();
    EXPECT_TRUE(Holds(Ask("member_accountcheck", SocialSignIn("ann")), J("{'result':'0'}")));
    EXPECT_TRUE(
        Holds(Ask("member_accountlinkage", SocialSignIn("ann")), J("{'result':'0','gsn':'2','link_member_type':['1','4']}")));
    EXPECT_EQ(Enter(SocialSignIn("ann"))["gsn"], "2");

    EXPECT_TRUE(Holds(Ask("member_accountcheck", SocialSignIn("bob")), J("{'result':'1','maxstage':'50'}")));
    Json choice = SocialSignIn("bob");
    choice["proc_type"] = "2"; // play on with Bob's account
    // The reply names account 1, but Ask is used here and not Enter, so this session stays on
    // account 2 and can still send the opposite choice. After that choice Bob's sign-in leads to
    // account 2.
    const Json other = Ask("member_accountoverwrite", choice);
    EXPECT_TRUE(Holds(other, J("{'result':'0','gsn':'1'}")));
    choice["proc_type"] = "3"; // keep this one
    EXPECT_TRUE(Holds(Ask("member_accountoverwrite", choice), J("{'result':'1','gsn':'2'}")));
    EXPECT_EQ(Enter(SocialSignIn("bob"))["gsn"], "2");
}

TEST_F(Login, AnAccountIsDeletedAWeekAfterItWasAskedFor)
{
    SignIn();
    EXPECT_TRUE(Holds(Ask("member_leave", {{"is_cancel", "1"}}), J("{'is_cancel':'1','unreg_dt':'2025-06-09 12:00:00'}")));
    EXPECT_EQ(Error(Ask("member_leave", {{"is_cancel", "1"}})), "member_leave_already");
    EXPECT_TRUE(Holds(SignIn(), J("{'gsn':'1','member_status':'1','leave_time':'2025-06-09 12:00:00'}")));
    EXPECT_TRUE(Holds(Ask("member_leave", {{"is_cancel", "0"}}), J("{'is_cancel':'0'}")));
    EXPECT_EQ(SignIn()["member_status"], "0");
    Ask("member_leave", {{"is_cancel", "1"}});
    // The deadline is reached to the second, which already counts. The next sign-in of anybody
    // carries out the deletion, and that other phone takes number 2. The old phone therefore gets
    // 3: a deleted account's number isn't given out again.
    Clock::Move(7 * 86400.0);
    SignIn("another phone"); // its owner needn't come for it
    EXPECT_FALSE(std::filesystem::exists(folder / "accounts/1.json"));
    EXPECT_TRUE(Holds(SignIn(), J("{'gsn':'3','member_status':'0'}")));
    Clock::Move(7 * 86400.0);
    StartServer();
    EXPECT_EQ(ReadWholeFile(folder / "accounts/1.gone"), "") << "no file tells of him any more";
}

TEST_F(Login, AnAccountThatAClockAheadHasDeletedComesBackWithTheRightTime)
{
    SignIn();
    Ask("member_leave", {{"is_cancel", "1"}});
    // Account 1 is overdue by then and goes. The restart two days later comes within a week of the
    // deletion, so the account can still be brought back. 365 + 2 - 367 leaves the clock where it
    // began, a week before the leave time.
    Clock::Move(365 * 86400.0);
    EXPECT_EQ(SignIn()["gsn"], "2");
    Clock::Move(2 * 86400.0);
    StartServer();
    Clock::Move(-367 * 86400.0);
    StartServer();
    EXPECT_TRUE(Holds(SignIn(), J("{'gsn':'1','member_status':'1','leave_time':'2025-06-09 12:00:00'}")));
    Clock::Move(365 * 86400.0);
    EXPECT_EQ(SignIn()["gsn"], "2");
    // 365 - 364 puts the clock one day after the start, still before the leave time. This time the
    // account must return without a restart.
    Clock::Move(-364 * 86400.0);
    EXPECT_TRUE(Holds(SignIn(), J("{'gsn':'1','leave_time':'2025-06-09 12:00:00'}"))) << "the server has not been ended";
}

TEST_F(Login, NamesAreFreeOnceAndNeverRude)
{
    // A name costs 50 diamonds once the free one is used, so 60 leave 10 and 49 are too few. A
    // refused name must not use up the free change. The limit lies between eight and nine
    // syllables, which are 24 and 27 bytes in UTF-8.
    Try({
        {"the first name", "{}", "member_changenick", "{'nickname':'Brindle'}", "{'cur_diamond':'0'}",
            "{'nickname':'Brindle','name_free':false}"},
        {"the next costs diamonds", "{'dia':60,'name_free':false}", "member_changenick", "{'nickname':'Moor'}",
            "{'cur_diamond':'10'}", "{'nickname':'Moor'}"},
        {"too dear", "{'dia':49,'name_free':false}", "member_changenick", "{'nickname':'Moor'}", "{'error':'insufficientdia'}",
            "{'nickname':''}"},
        {"eight syllables", "{}", "member_changenick", "{'nickname':'가나다라마바사아'}", "{'error':''}", "{}"},
        {"nine", "{}", "member_changenick", "{'nickname':'가나다라마바사아자'}", "{'error':'member_changenick_filter_word'}",
            "{}"},
        {"a bad word", "{}", "member_changenick", "{'nickname':'Lord zounds'}", "{'error':'member_changenick_filter_word'}",
            "{'name_free':true}"},
        {"nothing", "{}", "member_changenick", "{'nickname':''}", "{'error':'member_changenick_filter_word'}", "{}"},
        {"profile", "{'nickname':'Moor'}", "member_profile", "{}",
            "{'nickname':'Moor','create_date':'2025-06-02','login_cnt':'1'}", "{}"},
        {"a block is told", "{'block':{'block_type':'1','period_type':'0'}}", "game_ping", "{}", "{'block':{'period_type':'0'}}",
            "{}"},
    });
    // The test clock starts at noon on 2025-06-02, inside this block; a day later it is past the
    // end. The block with period_type 0 in the table above has no times at all.
    Set(J("{'block':{'period_type':'1','start_time':'2025-06-01 00:00:00','end_time':'2025-06-03 00:00:00'}}"));
    EXPECT_TRUE(Ask("game_ping").contains("block"));
    Clock::Move(86400);
    EXPECT_FALSE(Ask("game_ping").contains("block"));
}

TEST_F(Login, AnOlderSessionEnds)
{
    SignIn();
    const std::string older = sessionid;
    SignIn();
    EXPECT_NE(sessionid, older);
    EXPECT_EQ(sessionid.size(), 32u);
    sessionid = older;
    // Send is needed here because the outer reply is checked too; the error itself sits under
    // "data".
    const Json reply = Send("game_start");
    EXPECT_TRUE(Holds(reply, J("{'result':'fail','pg':'game_start'}")));
    EXPECT_EQ(Error(reply["data"]), "session_invalid");
}

TEST_F(Login, OthersHearOfANewHeroAndOfNotices)
{
    std::ofstream(folder / "notices.json") << J("[{'id':'5','content':'Festival','update_time':'2025-06-01 00:00:00'}]").dump();
    SignIn("reader");
    EXPECT_TRUE(Holds(Ask("game_ping"), J("{'notice':[{'id':'5','content':'Festival'}]}")));
    // The game returns the id and update_time of a notice it has shown, and the server then leaves
    // that notice out.
    EXPECT_FALSE(Ask("game_ping", J("{'notice':'5=2025-06-01 00:00:00'}")).contains("notice"));
    SignIn("winner");
    Set(J("{'nickname':'Moor'}"));
    // Both cards lie on the board this time, so the merge succeeds and makes news. The winner
    // isn't told of his own hero, and the reader hears of it in one ping and not in the next.
    Ask("hero_mergespecial", J("{'merge_slot':'1000010,1000010','merge':'1000010,1000010'}"));
    EXPECT_FALSE(Ask("game_ping").contains("hero"));
    SignIn("reader");
    EXPECT_TRUE(Holds(Ask("game_ping"), J("{'hero':[{'nickname':'Moor','hero_id':'2103003','get_type':'0'}]}")));
    EXPECT_FALSE(Ask("game_ping").contains("hero"));
}
