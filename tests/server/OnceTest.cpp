/*
 * Plays a game whose requests or answers get lost, doubled, delayed or damaged, and compares the
 * account file afterwards. Lose lets the server act while res_time still names the earlier answer,
 * so the next request shows what was missed. Repeat sends under a new seq_no and names the old
 * one, whereas a direct server->Answer delivers a request with its old stamps. The stamped request
 * stands in last and has to be copied before another one goes out.
 */
#include "tests/server/SmallWorld.h"

#include <fstream>
#include <random>

using Once = SmallWorld;

// The game asks again when no answer came. Whatever got lost, came late or came twice, the account ends as if all had gone well.
TEST_F(Once, ALostAnswerToAPurchaseLevelMergeOrBossCountsOnce)
{
    SignIn();
    Set(J("{'gold':1000,'dia':100,'heroes':[{'iid':1,'tid':2101001,'num':1}],'next_iid':2}"));
    const std::vector<std::pair<std::string, Json>> requests = {
        {"shop_buyitem", J("{'id':'201','gold':'1000'}")},
        {"hero_levelup", J("{'hero_inst_id':'1','level':'3','gold':'1500'}")},
        {"hero_mergespecial", J("{'merge_slot':'1000010,1000010,0','merge':'1000010,1000010'}")},
        {"stage_bossclear", J("{'stage':'10','gold':'1200'}")},
        {"gift_box", J("{'gold':'1210'}")},
    };
    for (const auto& [packet, fields] : requests)
    {
        SCOPED_TRACE(packet);
        Lose(packet, fields);
        const Json after = Account();
        // Repeat works on a copy, so last keeps the number of the lost request. The 1700 must not
        // reach the account, since the comparison below covers the whole file.
        const Json answer = Repeat(last, J("{'gold':'1700'}")); // the game earned some meanwhile
        EXPECT_EQ(answer["result"], "success");
        EXPECT_EQ(Error(answer["data"]), "");
        EXPECT_EQ(Account(), after);
        Send(packet, fields); // the same once more is a request of its own
        if (packet != "hero_levelup") { EXPECT_NE(Account(), after); }
    }
}

TEST_F(Once, WhatIsMissingIsForgottenAfterAMinuteOfPings)
{
    SignIn();
    Set(J("{'gold':1000,'heroes':[{'iid':1,'tid':2101001,'num':1}]}"));
    Lose("hero_levelup",
        J("{'hero_inst_id':'1','level':'3','gold':'1000'}")); // or only the request that would have named the answer
    // The clock moves 0.01 seconds per request, 0.08 in all, so it is the number of pings that
    // ends the wait. Were the 300 for the level still held against the game, the 900 reported next
    // would become 600.
    for (int pings = 0; pings < 8; pings++) Ask("game_ping");
    Ask("gift_card", J("{'how':'2','gold':'900'}"));
    EXPECT_EQ(Account()["gold"], 900);
}

TEST_F(Once, AGameThatMissedAnAnswerDoesNotGetItsGoldOrCardsBack)
{
    SignIn();
    Set(J("{'gold':1000,'heroes':[{'iid':1,'tid':2101001,'num':1}]}"));
    Lose("hero_levelup", J("{'hero_inst_id':'1','level':'3','gold':'1000'}"));
    Json lost = last;
    Ask("gift_card", J("{'how':'2','gold':'1000'}")); // still counts the 300 that the level cost
    EXPECT_TRUE(Holds(Account(), J("{'gold':700}")));
    // This answer arrives, so res_time now names the level-up, and the 750 below is taken as it
    // stands instead of losing 300 again.
    Repeat(lost);
    Ask("gift_card", J("{'how':'2','gold':'750'}"));
    EXPECT_TRUE(Holds(Account(), J("{'gold':750}")));

    const Json board = J("{'merge_slot':'1000010,1000010,0','battle_hero':'0','current_tribe':'1','current_stage':'5','max_stage'"
                         ":'4','gold':'750','hero_card':'0'}");
    Lose("hero_mergespecial", J("{'merge_slot':'1000010,1000010,0','merge':'1000010,1000010'}"));
    lost = last;
    // The board still shows the two cards that the merge used up. Taking the game at its word
    // would bring them back.
    Ask("game_ping", board);
    EXPECT_EQ(Account()["merge"][0], 0);
    Repeat(lost);
    Ask("game_ping", board); // now it knows, so it has two new ones
    EXPECT_EQ(Account()["merge"][0], 1000010);
}

TEST_F(Once, AReportThatWasOvertakenIsForgotten)
{
    SignIn();
    const Json board = J("{'merge_slot':'1000010,1000010,0','battle_hero':'1000001','current_tribe':'1','current_stage':'5','max_"
                         "stage':'4','gold':'900','hero_card':'3'}");
    Ask("game_ping", board);
    EXPECT_TRUE(Holds(Account(), J("{'gold':900,'stage':5,'best':[4,0,0,0],'battle':[1000001,0,0,0,0],'hero_card':3}")));
    Json late = last;
    Ask("hero_mergespecial", J("{'merge_slot':'1000010,1000010,0','merge':'1000010,1000010'}"));
    Ask("shop_info"); // which says that the answer to the merge has come
    // Sent past Deliver, the report keeps its old seq_no and req_time. The 90000 would show if it
    // were taken: the answer is a success, yet gold stays 900 and the slots stay empty.
    late["gold"] = "90000";
    EXPECT_EQ(Json::parse(server->Answer(late.dump()))["result"], "success");
    EXPECT_TRUE(Holds(Account(), J("{'gold':900,'merge':[0,0,0,0,0,0,0,0,0,0,0,0]}")));

    // An hour back is too far for a report that was merely overtaken, so this one counts as the
    // present state and fills slot 0 again.
    late["req_time"] = (Clock::UtcNow().AddSeconds(-3600)).Text("yyyy-MM-dd HH:mm:ss.fff"); // a device whose clock was set back
    server->Answer(late.dump());
    EXPECT_EQ(Account()["merge"][0], 1000010);
}

TEST_F(Once, ARequestThatComesTwiceOrLateIsDoneOnce)
{
    SignIn();
    Ask("gift_box");
    // The text includes seq_no and req_time, so the copies below are the very same request. One
    // box gives 300: two copies leave it at 300, a second box makes 600, and a third copy adds
    // nothing.
    const std::string first = last.dump();
    server->Answer(first);
    Ask("shop_info");
    server->Answer(first);
    EXPECT_TRUE(Holds(Account(), J("{'gold':300}")));
    Ask("gift_box");
    server->Answer(first);
    EXPECT_TRUE(Holds(Account(), J("{'gold':600}")));
}

TEST_F(Once, AnAccountSurvivesAKillAndHalfAFile)
{
    ExpectError("can't be written");
    SignIn();
    Ask("gift_box");
    std::filesystem::copy_file(folder / "accounts/1.json", folder / "accounts/1.json.new"); // as far as the next save came
    // A torn copy beside the whole file looks like a kill in the middle of a save. The restart has
    // to take the gold from 1.json.
    std::filesystem::resize_file(folder / "accounts/1.json.new", 100);
    const Json before = Account();
    StartServer();
    // StartServer leaves the player's gsn and sessionid alone, so this request names a session
    // that the new server does not know.
    EXPECT_TRUE(Holds(Send("gift_box"), {{"result", "fail"}, {"data", {{"error_msg", "the session has ended"}}}}));
    EXPECT_EQ(SignIn()["gsn"], "1");
    EXPECT_EQ(Account()["gold"], before["gold"]);

    std::filesystem::remove_all(folder / "accounts"); // a disk that can't be written
    std::ofstream(folder / "accounts") << "no folder";
    EXPECT_EQ(Send("gift_box")["result"], "fail");
    EXPECT_EQ(Ask("shop_info")["result"], "0");
}

TEST_F(Once, BrokenRequestsNeitherStopTheServerNorChangeAnything)
{
    SignIn();
    Ask("gift_box");
    const Json before = Account();
    std::mt19937 draw(7);
    std::vector<std::string> bodies;
    for (const PacketKind& kind : PacketKinds())
    {
        Json body = {{"gsn", gsn}, {"sessionid", "1"}};
        // emplace keeps what is there already, so gsn stays that of the account and sessionid
        // stays 1; pg comes last and overwrites a field of that name.
        for (const Field& field : *kind.request) body.emplace(std::string(field.name), "1");
        body["pg"] = kind.name;
        bodies.push_back(body.dump());
    }
    for (int i = 0; i < 1000; i++)
    {
        std::string body = bodies[draw() % bodies.size()];
        // Writes one to six random bytes, because the count runs down to 0 inclusive. The cut
        // below leaves anything from nothing to one byte less.
        for (int changes = draw() % 6; changes >= 0; changes--) body[draw() % body.size()] = char(draw());
        if (draw() % 3 == 0) body.resize(draw() % body.size());
        const Json reply = Json::parse(server->Answer(body));
        EXPECT_TRUE(reply.contains("result") && reply.contains("data")) << body;
    }
    for (const char* body : {"", "[]", "5", "{}", "{\"pg\":5}", "{\"pg\":\"hero_fly\"}"})
        EXPECT_EQ(Json::parse(server->Answer(body))["result"], "fail") << body;
    EXPECT_EQ(Account(), before);
}

// The same from a game that is signed in: texts that no game would send.
TEST_F(Once, ASignedInGameCanSendWhatItLikes)
{
    SignIn();
    const std::vector<Json> values = {"", "-1", "99999999999999999999", "9223372036854775807", "-2147483648", "2147483647",
        "1=2=3,,=", "1.5e308", nullptr, 7, {{"a", "b"}}, Json::array({1, "2"}), "\xff\xfe"};
    std::mt19937 draw(7);
    for (int round = 0; round < 12; round++)
        for (const PacketKind& kind : PacketKinds())
        {
            if (kind.name.starts_with("member_")) continue;
            Json fields = Json::object();
            // Send and Deliver put in pg, gsn, sessionid and the stamps afterwards, so the odd
            // values arrive in a valid session.
            for (const Field& field : *kind.request) fields[std::string(field.name)] = values[draw() % values.size()];
            EXPECT_EQ(Send(std::string(kind.name), fields)["result"], "success")
                << last.dump(-1, ' ', true, Json::error_handler_t::replace);
        }
    for (const char* amount : {"gold", "dia", "return_point", "hero_card"}) EXPECT_GE(Account()[amount], 0) << amount;
}
