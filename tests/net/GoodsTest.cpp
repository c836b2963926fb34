// What the player owns follows the server's answers, whatever happens to them on their way.
#include "tests/net/ServerTest.h"

#include "rules/packets/Rewards.h"
#include "rules/quests/Quests.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"

#include <random>

using Goods = ServerTest;

// The server has done the work but the game does not hear of it and asks again. The repeat must
// bring the first result and not do the work twice, on either side.
TEST_F(Goods, ALostAnswerToAPurchaseLevelMergeOrBossCountsOnce)
{
    struct Case
    {
        const char* packet;
        std::function<void(WebPacket::CallBack)> send;
        // The cases share one account, so these are running totals and the order of the cases
        // matters.
        int64_t gold, dia; // afterwards
    };
    // From 1000 gold and 100 diamonds the purchase leads to 1500 and 70, the level costs 300, the
    // merge changes neither, and the boss brings 10: 1210 at the end.
    const Case cases[] = {
        {"shop_buyitem", [&](auto done) { packets().Send_shop_buyitem(201, done); }, 1500, 70},
        {"hero_levelup", [&](auto done) { packets().Send_hero_levelup(5, 3, done); }, 1200, 70},
        {"hero_mergespecial", [&](auto done) { packets().Send_hero_mergespecial(1000010, 1000010, done); }, 1200, 70},
        {"stage_bossclear", [&](auto done) { packets().Send_stage_bossclear(10, done); }, 1210, 70},
    };
    SignIn();
    Set("{'gold':1000,'dia':100,'heroes':[{'iid':5,'tid':2103003,'lev':1,'num':1}],'next_iid':6}");
    Play();
    // The merge needs its two equal cards on the board.
    board = "1000010,1000010,0,0,0,0,0,0,0,0,0,0";
    for (const Case& lost : cases)
    {
        // The answer is lost twice, so the game has to ask more than once again; the wait below is
        // long enough for that.
        Order("{'pg':'" + std::string(lost.packet) + "','lose':1,'times':2}");
        lost.send(Note(lost.packet));
        Wait(1.2);
        // However often the request went out, its caller hears of success exactly once.
        EXPECT_EQ(Take(), Format("{0}:0 ", lost.packet));
        EXPECT_EQ(user.Gold(), lost.gold) << lost.packet;
        EXPECT_EQ(user.Dia(), lost.dia) << lost.packet;
        EXPECT_EQ(Account()["gold"], lost.gold) << lost.packet;
        EXPECT_EQ(Account()["dia"], lost.dia) << lost.packet;
    }
    const Json account = Account();
    int heroes = 0;
    // Equal heroes can share one entry, so their numbers are added up and not the entries.
    for (const Json& hero : account["heroes"]) heroes += hero["num"].get<int>();
    EXPECT_EQ(heroes, 3) << "his own, one bought and one merged";
}

TEST_F(Goods, WhatGetsBetweenARequestAndItsRepeatCountsOnceAndSoDoesTheRequest)
{
    // The requests are kept under names so that a case can say in text which comes first and which
    // gets between.
    const std::map<std::string, std::function<void()>> send = {{"stage_bossclear", [&] { packets().Send_stage_bossclear(10); }},
        {"the next boss", [&] { packets().Send_stage_bossclear(20); }},
        {"hero_levelup", [&] { packets().Send_hero_levelup(5, 3); }}, {"gift_box", [&] { packets().Send_gift_box(); }},
        {"combo_reward", [&] { packets().Send_combo_reward(3); }},
        {"stage_stagerush", [&] { packets().Send_stage_stagerush(2, 1); }}};
    struct Case
    {
        std::string first, trouble, between;
        int64_t gold; // afterwards, of 1000
    };
    // A boss brings 10 for stage 10 and 20 for stage 20, the level costs 300, the box brings 300,
    // the combo and the rush 30 each. So 1000 + 10 - 300 = 710, 1000 + 10 + 20 = 1030, 1000 + 300
    // - 300 = 1000 and 1000 + 30 + 300 = 1330.
    const Case cases[] = {
        {"stage_bossclear", "'delay':300", "hero_levelup", 710}, // it is broken off for the other one
        {"stage_bossclear", "'lose':1", "the next boss", 1030},
        {"gift_box", "'lose':1", "hero_levelup", 1000},
        {"hero_levelup", "'lose':1", "gift_box", 1000},
        {"combo_reward", "'lose':1", "gift_box", 1330},
        {"stage_stagerush", "'lose':1", "gift_box", 1330},
    };
    SignIn();
    for (const auto& [first, trouble, between, gold] : cases)
    {
        // Every case starts again from the same account, so no total depends on the case before.
        Set("{'gold':1000,'stage':1,'best':[1,0,0,0],'heroes':[{'iid':5,'tid':2103003,'lev':1,'num':1}],'next_iid':6}");
        Play();
        Order("{'pg':'" + first + "'," + trouble + "}");
        send.at(first)();
        // With a delay the engine must not wait for the answer, or the second request would find
        // the first one finished and nothing would get between.
        Engine::SetWaitingForAnswers(trouble == "'lose':1");
        int steps = 0; // until the server has done it, and the game has seen its answer get lost
        // Every first request changes the gold, so a server balance other than 1000 shows that it
        // has been done. The bound on the steps ends the loop if that never happens.
        do Engine::Step(1, 0);
        while (++steps < 100'000 && Account()["gold"] == 1000);
        Engine::SetWaitingForAnswers(true);
        // The second request goes out exactly between the first one's work and its repeat.
        send.at(between)();
        Wait(6);
        EXPECT_EQ(user.Gold(), gold) << first;
        EXPECT_EQ(Account()["gold"], gold) << first;
    }
}

TEST_F(Goods, WhatWaitsForItsRepeatEndsWithTheSignOut)
{
    Play();
    Order("{'pg':'gift_box','lose':1,'times':2}");
    packets().Send_gift_box(Note("box"));
    // By now the server has given the box, but the game is still waiting to ask again.
    Wait(0.5);
    const Json account = Account();
    // The reset has to drop the waiting request. If it survived, it would be repeated after the
    // new sign-in, call back and perhaps bring a second box.
    packets().ResetDisconnect();
    SignIn();
    Wait(2);
    EXPECT_EQ(Take(), "");
    EXPECT_EQ(Account()["gold"], account["gold"]);
}

TEST_F(Goods, AReportThatAMergeOvertookDoesNotBringTheCardsBack)
{
    Play();
    board = "1000010,1000010,0,0,0,0,0,0,0,0,0,0";
    packets().Send_game_ping(Note("ping"));
    // The ping before it reports the board as it was, with both cards. The merge changes the board
    // only in its callback, so the server gets an old report and a merge close together and must
    // end with the merged board.
    packets().Send_hero_mergespecial(1000010, 1000010, [&](const std::string&) { board = "0,0,1000001,0,0,0,0,0,0,0,0,0"; });
    Wait(0.1);
    EXPECT_EQ(Take(), "ping:0 ");
    EXPECT_EQ(Account()["merge"], Json({0, 0, 1000001, 0, 0, 0, 0, 0, 0, 0, 0, 0}));
}

// Whoever sends these requests, the answer itself must book the gold, the diamonds, the stones and
// the hero; no screen is open here that could do it.
TEST_F(Goods, AHeroWhoGrowsOrIsTamedNeedsNoWindowToBeBooked)
{
    // The order counts: the same hero is levelled, upgraded and then reset before the taming is
    // tried.
    const std::pair<const char*, std::function<void(WebPacket::CallBack)>> requests[] = {
        {"hero_levelup", [&](auto done) { packets().Send_hero_levelup(5, 3, done); }},
        {"hero_upgrade", [&](auto done) { packets().Send_hero_upgrade(5, done); }},
        {"hero_reset", [&](auto done) { packets().Sned_hero_reset(5, done); }},
        {"hero_taming", [&](auto done) { packets().Send_hero_taming(1, 1, done); }},
    };
    SignIn();
    Set("{'gold':1000,'dia':100,'tribe_stone':[90,0,0,0],'heroes':[{'iid':5,'tid':2101001,'lev':1,'num':9}],'next_iid':6}");
    Set("{'best':[600,0,0,0],'taming':[{'no':1,'row':1}]}");
    Play();
    // The list of taming rows has to be known to the game before one of them can be used.
    packets().Send_hero_taminglist(0);
    for (const auto& [packet, send] : requests)
    {
        send(Note(packet));
        Wait(0.1);
        EXPECT_EQ(Take(), Format("{0}:0 ", packet));
        const Json account = Account();
        // Put into one list, the three goods are compared at once, and a failure prints them all.
        EXPECT_EQ(
            Json({user.Gold(), user.Dia(), user.HuStone()}), Json({account["gold"], account["dia"], account["tribe_stone"][0]}))
            << packet;
        // The server's list leads, so a hero that the game failed to add is noticed as well as one
        // with a wrong level or count.
        for (const Json& saved : account["heroes"])
        {
            const auto hero = user.FindSpecialCardUID(saved["iid"]);
            ASSERT_TRUE(hero) << packet;
            EXPECT_EQ(Json({hero->dataHero_->ID, hero->dataHero_->Level, hero->cardCount_}),
                Json({saved["tid"], saved["lev"], saved["num"]}))
                << packet;
        }
    }
}

TEST_F(Goods, AComboIsAddedToWhatCameInMeanwhile)
{
    Play();
    user.Gold() = 5'000'000'000'000;
    packets().Send_combo_reward(3);
    // The 7 come in while the combo is under way. It pays 30, so 5,000,000,000,000 + 7 + 30 must
    // remain; an answer that set the gold to the server's total would wipe out the 7. The sum is
    // also far beyond 32 bits.
    user.Gold() += 7;
    Wait(0.1);
    EXPECT_EQ(user.Gold(), 5'000'000'000'037);
    packets().Send_gift_card(2); // reports it
    Wait(0.1);
    EXPECT_EQ(Account()["gold"], 5'000'000'000'037);
}

TEST_F(Goods, GoldThatTheServerHasNotHeardOfYetSurvivesARushAndTheRewardForTheTimeAway)
{
    SignIn();
    Set("{'gold':1000,'best':[30,0,0,0]}");
    Order("{'clock':4000}");
    Play();
    // These 7 exist only in the game, as nothing has reported them yet.
    user.Gold() += 7;
    packets().Send_game_offreward(1);
    Wait(0.1);
    // 1000 at the start, 7 of its own and 1000 for the time away.
    EXPECT_EQ(user.Gold(), 2007);
    packets().Send_stage_stagerush(0, 5);
    Wait(0.1);
    EXPECT_GT(user.RewardGold, 0);
    // The rush, too, must add its reward to what is there and not replace it.
    EXPECT_EQ(user.Gold(), 2007 + user.RewardGold);
}

TEST_F(Goods, OnABadLineEachComboPays)
{
    for (const char* trouble : {"'delay':300", "'status':500", "'lose':1"})
    {
        Play();
        const int64_t before = user.Gold();
        Order("{'pg':'combo_reward'," + std::string(trouble) + "}");
        packets().Send_combo_reward(3, Note("first"));
        // The character after the quote tells the delay from the other two. With a delay the
        // second combo is sent while the first is still under way; otherwise it waits until the
        // first has failed.
        if (trouble[1] != 'd') Wait(0.1); // until its attempt has failed
        packets().Send_combo_reward(3, Note("second"));
        Wait(1.5);
        EXPECT_EQ(Take(), "first:0 second:0 ") << trouble;
        // Two combos of 3 at 30 gold each. One that was swallowed would leave 30, one that was
        // counted twice 90.
        EXPECT_EQ(user.Gold(), before + 60) << trouble;
        EXPECT_EQ(Account()["gold"], before + 60) << trouble;
    }
}

TEST_F(Goods, AModesDeckThatWasNotFoughtWithYetOutlivesTheListsOfTheServer)
{
    SignIn();
    Set("{'best':[5000,0,0,0],'heroes':[{'iid':5,'tid':2103003,'lev':1,'num':1}],'next_iid':6,'raid':{'deck':'2103003,0,0,0,0'}"
        "}");
    Play();
    UnitBaseData& battle = UnitBaseData::Instance();
    // Asks for both lists and makes sure that both answers have come, so the decks read afterwards
    // are what the lists left behind.
    const auto fetch = [&] {
        packets().Send_worldboss_ranking(Note("raid"));
        packets().Send_catacomb_list(Note("catacomb"));
        Wait(0.1);
        EXPECT_EQ(Take(), "raid:0 catacomb:0 ");
    };
    fetch();
    EXPECT_EQ(battle.MakeDarkCrackDeck(), "2103003,0,0,0,0") << "that of the last run";
    // Both decks are changed in the game alone; no run has carried them to the server.
    battle.MakeDarkCrackDeck("0,2103003,0,0,0");
    battle.MakeCatacombDeck(2, "0,0,2103003,0,0");
    // The server still knows only the old raid deck, and its lists must not put that over the
    // newer choice.
    fetch();
    EXPECT_EQ(battle.MakeDarkCrackDeck(), "0,2103003,0,0,0");
    EXPECT_EQ(battle.MakeCatacombDeck(2), "0,0,2103003,0,0");
}

TEST_F(Goods, APurchaseIsCreditedOnce)
{
    Play();
    for (int again = 0; again < 2; again++)
    {
        packets().Send_shop_buycash(301, "", "", "EditorTest", Note("paid"));
        Wait(0.1);
    }
    EXPECT_EQ(Take(), "paid:0 paid:0 ");
    // Both purchases were answered with success. If the game booked an answer twice, it would own
    // more than the account.
    EXPECT_EQ(user.Dia(), Account()["dia"]);
}

TEST_F(Goods, MailComesPageByPage)
{
    SignIn();
    Json mail = Json::array();
    for (int seq = 1; seq <= 45; seq++) mail.push_back({{"seq", seq}, {"item", "10002=2"}, {"expire", "2099-01-01 00:00:00"}});
    // The mail is put straight into the account, with its last number, so that later mail would go
    // on from 45.
    Order(Json{{"gsn", packets().mGSN}, {"set", {{"mail", mail}, {"mail_seq", 45}}}}.dump());
    Play();
    packets().Send_post_list(0, 0, Note("listed"));
    Wait(0.2);
    EXPECT_EQ(Take(), "listed:0 ");
    // One call has to fetch all the pages, and it reports back once, when the list is complete.
    EXPECT_EQ(DataGlobal::LstPost.size(), 45u);
    packets().Send_post_readall();
    Wait(0.1);
    // 45 letters with 2 diamonds each.
    EXPECT_EQ(user.Dia(), 90);
}

// ---- refusals ----

TEST_F(Goods, ARefusalMendsWhatTheGameHadWrong)
{
    SignIn();
    Set("{'gold':1000,'dia':100,'heroes':[{'iid':5,'tid':2103003,'lev':2,'num':1}]}");
    Play();
    const auto hero = user.FindSpecialCardUID(5);
    ASSERT_TRUE(hero);
    // The parameter pack lets one short name take both callbacks, for success and for refusal, and
    // pass them on.
    const auto level = [&](auto... answers) { packets().Send_hero_levelup(5, 3, answers...); };
    const auto card = [&](auto... answers) { packets().Send_gift_card(1, answers...); };

    struct Case
    {
        const char *packet, *error, *fields;
        std::function<void(WebPacket::CallBack, WebPacket::CallBack)> send;
        // A function and not a number, because the value has to be read after the refusal has been
        // dealt with.
        std::function<int64_t()> value;
        int64_t after;
    };
    // The refusals carry the right value, often as text, and the game has to take it over. What
    // one case has mended is the start of the next: without a total the 700 gold stay, and a level
    // for hero 99 leaves hero 5 at level 4.
    const Case cases[] = {
        {"hero_levelup", "wronggold", "'cur_gold':'700'", level, [&] { return user.Gold(); }, 700},
        {"hero_levelup", "wronggold", "", level, [&] { return user.Gold(); }, 700}, // no total is no reason to take all
        {"hero_levelup", "hero_levelup_maxlevel", "'hero_inst_id':'5','cur_level':'4'", level,
            [&] { return hero->dataHero_->Level; }, 4},
        {"hero_levelup", "hero_levelup_samelevel", "'hero_inst_id':'99','cur_level':'9'", level,
            [&] { return hero->dataHero_->Level; }, 4},
        {"gift_card", "insufficientdia", "'cur_diamond':'7'", card, [&] { return user.Dia(); }, 7},
        {"attendance_reward", "attendance_reward_wrongday", "'day':'2'",
            [&](auto... answers) { packets().Send_attendance_reward(answers...); }, [&] { return user.DataTime.AttendanceDay; },
            2},
        {"game_start", "wronggold", "'asset':{'gold':'600'}",
            [&](auto... answers) { packets().Send_stage_game_start(answers...); }, [&] { return user.Gold(); }, 600},
    };
    for (const Case& refused : cases)
    {
        Refuse(refused.packet, refused.error, refused.fields);
        refused.send(Note("done"), Note("refused"));
        Wait(0.1);
        // Only the refusal's callback may run, with the number of the error.
        EXPECT_EQ(Take(), Format("refused:{0} ", Code(refused.error))) << refused.error;
        EXPECT_EQ(refused.value(), refused.after) << refused.error;
    }
}

TEST_F(Goods, AListThatWasOutOfDateComesAnew)
{
    Play();
    DataGlobal::AddQuestDaily(eDaily::combo, 2); // the server has not heard of it
    Refuse("quest_dailyreward", "quest_dailyreward_already");
    packets().Send_quest_dailyreward(eDaily::combo, Note("done"), Note("refused"));
    Wait(0.1);
    // The caller is told twice: first the refusal, then that the lists have been fetched anew.
    EXPECT_EQ(Take(), Format("refused:{0} refused:webreset ", Code("quest_dailyreward_already")));
    // The fresh list must not lose the two combos that only the game had counted.
    EXPECT_EQ(DataGlobal::LstCntQuestDaily.FindKey(eDaily::combo)->CurCount, 2);
}

TEST_F(Goods, ATamingThatMissesIsNoErrorToBeTold)
{
    Play();
    // Every error gets a text, so silence about the first one cannot come from a missing message.
    for (auto& row : WebErrorCode::mLstWebErrorCode) row.value.StringID = 5;
    for (const auto& [error, told] : {std::pair("hero_taming_fail", 0u), {"hero_taming_lockslot", 1u}})
    {
        Refuse("hero_taming", error);
        packets().Send_hero_taming(1, 0);
        Wait(0.1);
        // The messages are not cleared in between, which is fine as the first case must leave
        // none.
        EXPECT_EQ(messages.size(), told) << error;
    }
}

// ---- answers that no server would give ----

namespace
{
// Builds a value along the declared type, so it gets deep into the reader, but with contents that
// hardly ever fit.
Json Wild(const FieldType& type, std::mt19937& draw)
{
    static const Json leaves[] = {"", "0", "1", "2", "5", "-1", "1000010", "2103003", "2147483648", "99999999999999999999",
        "-9223372036854775808", "1e999", "nan", "2030-13-45 99:99:99", "2030-01-02 03:04:05", "=,=,=", "1000004=2,x=,=5",
        "combo=1=1", "1,2,3,4,5,6,7", "\xF0\x9F\x92\xA5", 12.5, -1, nullptr, true};
    // One value in twenty has the wrong shape, whatever its type says: a list of an empty object
    // and a number.
    if (draw() % 20 == 0) return Json::array({Json::object(), 1});
    Json value;
    switch (type.kind)
    {
    case FieldType::Record:
        for (const Field& field : type.fields())
            if (draw() % 8) value[std::string(field.name)] = Wild(*field.type, draw);
        return value;
    case FieldType::Maybe: return Wild(*type.item, draw);
    case FieldType::List:
        value = Json::array();
        // Zero to four items, so empty lists come up too.
        for (int count = draw() % 5; count > 0; count--) value.push_back(Wild(*type.item, draw));
        return value;
    default: return leaves[draw() % std::size(leaves)];
    }
}
}

TEST_F(Goods, NoAnswerIsTooWildForTheGame)
{
    const std::vector<std::pair<std::string, std::function<void()>>> askers = {
        {"member_brasklogin", [&] { packets().Send_member_brasklogin(); }},
        {"game_loadall", [&] { packets().Send_game_loadall(); }},
        {"game_start", [&] { packets().Send_stage_game_start(); }},
        {"game_ping", [&] { packets().Send_game_ping(); }},
        {"game_offreward", [&] { packets().Send_game_offreward(1); }},
        {"shop_info", [&] { packets().Send_shop_info(); }},
        {"shop_buycash", [&] { packets().Send_shop_buycash(301, "", "", "EditorTest"); }},
        {"shop_battlepass", [&] { packets().Send_shop_battlepass(); }},
        {"buff_list", [&] { packets().Send_buff_list(); }},
        {"quest_list", [&] { packets().Send_quest_list(); }},
        {"explore_list", [&] { packets().Send_explore_list(); }},
        {"explore_reward", [&] { packets().Send_explore_reward(0); }},
        {"catacomb_list", [&] { packets().Send_catacomb_list(); }},
        {"worldboss_ranking", [&] { packets().Send_worldboss_ranking(); }},
        {"worldboss_rewardinfo", [&] { packets().Send_worldboss_rewardinfo(); }},
        {"stage_ranking", [&] { packets().Send_stage_ranking(2); }},
        {"stage_stagereturn", [&] { packets().Send_stage_stagereturn(0); }},
        {"post_list", [&] { packets().Send_post_list(0, 0); }},
        {"hero_taminglist", [&] { packets().Send_hero_taminglist(0); }},
        {"hero_exchange", [&] { packets().Send_hero_exchange(1, 2); }},
        {"member_profile", [&] { packets().Send_member_profile(); }},
    };
    SignIn();
    Set("{'best':[600,600,600,600],'heroes':[{'iid':1,'tid':2103003,'lev':2,'num':3}]}"); // everything is open
    // Goes through the login scene and back into battle, whatever state the last answer has left
    // the game in.
    const auto signIn = [&] { // also with a wild answer that nobody has asked for yet
        Enter("Login");
        packets().Send_member_brasklogin();
        Wait(0.2);
        Enter("Battle");
    };
    // The fixed seed gives the same draws in every run, so a failure can be repeated.
    std::mt19937 draw(7);
    for (int i = 0; i < 1000; i++)
    {
        // A wild answer may have cut the connection or thrown the player out of battle; without a
        // new sign-in the remaining rounds would test nothing.
        if (!WebPacket::IsReply() || Scenes::ActiveName() != "Battle") signIn();
        const auto& [packet, ask] = askers[draw() % askers.size()];
        Json data = Json::object();
        for (const Field& field : *FindPacketKind(packet)->reply) data[std::string(field.name)] = Wild(*field.type, draw);
        // Two rounds in three claim success, so that the wild fields are really read and not
        // dropped with a refusal.
        if (draw() % 3) data["result"] = "0";
        // The envelope is sound and names the right packet; only the data inside it is wild.
        Answer(packet, Json{{"result", "success"}, {"pg", packet}, {"data", data}}.dump());
        ask();
        Wait(0.05);
        // The list is emptied before the windows are closed, since closing one may show another
        // and change the list during the loop.
        for (const Game::Shown& shown : std::exchange(messages, {}))
            if (shown.close) shown.close();
    }
    for (int i = 0; i < 10; i++) signIn();
    for (const auto& [packet, ask] : askers) Order("{'pg':'" + packet + "'}"); // a wild answer may still wait for its request
    Enter("Login");
    SignIn();
    // After all of this an ordinary sign-in must still bring the game back in line with the
    // server.
    EXPECT_EQ(user.Gold(), Account()["gold"]);
}
