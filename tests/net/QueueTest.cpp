// Requests wait for each other, for the server and for the network, and whoever asked hears how it ended.
#include "tests/net/ServerTest.h"

#include "engine/drawing/Image.h"
#include "engine/system/Network.h"
#include "net/NetworkDongle.h"
#include "rules/packets/Gifts.h"
#include "rules/packets/Heroes.h"
#include "rules/packets/Saving.h"
#include "rules/packets/Shop.h"

using Queue = ServerTest;

// The second gift_box is dropped without any callback, while shop_info, being another request,
// waits its turn.
TEST_F(Queue, RequestsGoOneAfterTheOtherAndADoubleTapCountsOnce)
{
    Play();
    packets().Send_gift_box(Note("box"));
    packets().Send_gift_box(Note("second tap"));
    packets().Send_shop_info(Note("shop"));
    EXPECT_TRUE(packets().IsSendPacket<gift_box>());
    // Only the request under way counts as sent; shop_info is still waiting behind the box.
    EXPECT_FALSE(packets().IsSendPacket<shop_info>());
    Wait(0.1);
    EXPECT_EQ(Take(), "box:0 shop:0 ");
    // 300 is what one box pays, so the second tap did not reach the account.
    EXPECT_EQ(user.Gold(), 300);
}

// A repeated gift_box must be dropped in whatever state the first one is: waiting for its next
// attempt, queued behind a save that is being repeated, or kept back by a missing network.
TEST_F(Queue, ASecondTapCountsForNothingWhileTheFirstIsHeldUp)
{
    Play();
    Order("{'pg':'any','status':500,'times':2}"); // two wait for their next attempt
    packets().Send_gift_box(Note("box"));
    Wait(0.1);
    packets().Send_shop_info();
    Wait(0.1);
    packets().Send_gift_box(Note("second tap"));
    Wait(3);
    EXPECT_EQ(Take(), "box:0 ");

    Order("{'pg':'game_savedata','status':500}"); // a save that is repeated does not give way
    packets().Send_game_savedata();
    // Half a second lies between the failed attempt and the next, due after one second. The stall
    // is set in that gap, so the second attempt of the save hangs while both taps come in.
    Wait(0.5);
    Network::SetStalled(true);
    Wait(1);
    packets().Send_gift_box(Note("box"));
    packets().Send_gift_box(Note("second tap"));
    Network::SetStalled(false);
    Wait(1);
    EXPECT_EQ(Take(), "box:0 ");

    for (const bool isUnderWay : {false, true}) // when the network goes
    {
        SCOPED_TRACE(isUnderWay);
        // In the first round the network is gone before the box is sent. In the second the box
        // leaves while the network is there but stalled, and loses it on the way.
        Network::SetReachable(isUnderWay);
        Network::SetStalled(true);
        packets().Send_gift_box(Note("box"));
        Network::SetReachable(false);
        packets().Send_shop_info(Note("shop"));
        packets().Send_gift_box(Note("second tap"));
        Network::SetStalled(false);
        Network::SetReachable(true);
        Wait(1);
        EXPECT_EQ(Take(), "box:0 shop:0 ");
    }
}

// Unlike gift_box, a second member_changeicon is not a double tap, since it carries another
// choice. Both are sent in order, so the later choice is the one that stays on the account.
TEST_F(Queue, OfTwoChoicesTheSecondCountsAlsoWhileTheFirstIsHeldUp)
{
    Play();
    Order("{'pg':'member_changeicon','status':500}");
    packets().Send_member_changeicon("2", Note("bear"));
    Wait(0.1);
    packets().Send_member_changeicon("1", Note("peep"));
    Wait(2);
    EXPECT_EQ(Take(), "bear:0 peep:0 ");
    EXPECT_EQ(Account()["savedata"]["profileindex"], "1");
}

// The save is asked for first, but the merge takes its place at once. The save is not dropped: its
// callback comes after that of the merge.
TEST_F(Queue, ASaveGivesWayToAMergeAndIsSentAfterIt)
{
    Play();
    packets().Send_game_savedata(Note("saved"));
    packets().Send_hero_mergenormal(Note("merged"));
    EXPECT_TRUE(packets().IsSendPacket<hero_mergenormal>());
    Wait(0.1);
    EXPECT_EQ(Take(), "merged:0 saved:0 ");
}

// Attempts go out at about 0, 1, 2 and 3 seconds. Three failures therefore end well shortly after
// the third second, and four end the request.
TEST_F(Queue, AServerThatDoesNotAnswerIsAskedFourTimesASecondApart)
{
    Play();
    Order("{'pg':'gift_box','status':500,'times':3}");
    packets().Send_gift_box(Note("box"), Note("refused"), Note("failed"));
    // At 2.9 seconds three attempts have failed and the fourth is still to come; 0.3 seconds later
    // it has been answered.
    Wait(2.9);
    EXPECT_EQ(Take(), "");
    Wait(0.3);
    EXPECT_EQ(Take(), "box:0 ");

    Order("{'pg':'gift_box','status':500,'times':4}");
    packets().Send_gift_box(Note("box"), Note("refused"), Note("failed"));
    Wait(2.9);
    EXPECT_TRUE(messages.empty());
    // The fourth failure is the last: one callback, one message, and no further attempt in the
    // time left.
    Wait(2);
    EXPECT_EQ(Take(), "failed:webinternalservererror ");
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_EQ(messages[0].message.text, 700047);
    EXPECT_FALSE(WebPacket::IsReply());
    messages[0].close();
    Wait(0.3);
    EXPECT_EQ(Scenes::ActiveName(), "Patch");
    EXPECT_EQ(user.Gold(), 0) << "the player's state stays behind";
}

// Failed sign-ins are counted across scenes. The first leads to Patch as any failed request does;
// after the second the app quits and the scene remains Login.
TEST_F(Queue, ALoginMayFailOnceBeforeTheAppEnds)
{
    for (const bool isLast : {false, true})
    {
        Enter("Login");
        Order("{'pg':'member_brasklogin','status':500,'times':4}");
        packets().Send_member_brasklogin(Note("in"), Note("refused"), Note("failed"));
        Wait(3.2);
        EXPECT_EQ(Take(), "failed:webinternalservererror ");
        ASSERT_EQ(messages.size(), 1u);
        messages[0].close();
        messages.clear();
        Wait(0.3);
        EXPECT_EQ(Engine::IsQuitting(), isLast);
        EXPECT_EQ(Scenes::ActiveName(), isLast ? "Login" : "Patch");
    }
}

// The first report comes between the eighth and the ninth second after SetPingCheck.
TEST_F(Queue, TheBoardIsReportedByItselfEveryFewSeconds)
{
    Play();
    board = "1000001,0,0,0,0,0,0,0,0,0,0,0";
    packets().SetPingCheck();
    Wait(8);
    EXPECT_EQ(Account()["merge"][0], 0);
    // Changed only after eight seconds, and still in the report: the values are read when it is
    // sent, not when the timer is started.
    user.DataTime.ProfileIndex = 4;
    Wait(1);
    EXPECT_EQ(Account()["merge"][0], 1000001);
    EXPECT_EQ(Account()["savedata"]["profileindex"], "4");
}

// gift_box and combo_reward block touches from the start and show the spinner after about one and
// a half seconds. A save does neither, as the player can go on without its answer.
TEST_F(Queue, OnlyARequestThatCannotBePutOffHoldsTouchesAndAfterAWhileSaysSo)
{
    Play();
    auto* cover = new SceneObject("Cover");
    auto* spinner = new SceneObject("Spinner", cover);
    auto* image = cover->Add<Image>();
    auto* dongle = cover->Add<NetworkDongle>();
    dongle->mGoDongle = spinner;
    dongle->mImg_TouchGuide = image;
    dongle->AwakeSelf();
    struct Case
    {
        const char* packet;
        std::function<void()> send;
        bool isShown;
    };
    const Case cases[] = {{"gift_box", [&] { packets().Send_gift_box(); }, true},
        {"combo_reward", [&] { packets().Send_combo_reward(2); }, true},
        {"game_savedata", [&] { packets().Send_game_savedata(); }, false}};
    for (const auto& [packet, send, isShown] : cases)
    {
        Order("{'pg':'" + std::string(packet) + "','delay':300}");
        // Time must run on while the delayed answer is still out, or the 1.4 and 1.6 seconds
        // checked below would never pass with the request open.
        Engine::SetWaitingForAnswers(false);
        send();
        Wait(1.4);
        EXPECT_FALSE(spinner->IsActive()) << packet;
        EXPECT_EQ(image->catchesTouches, isShown) << packet;
        Wait(0.2);
        EXPECT_EQ(spinner->IsActive(), isShown) << packet;
        Engine::SetWaitingForAnswers(true);
        // Once the answer is in, touches and spinner must both be released, or the next case would
        // start with a covered screen.
        Wait(0.1);
        EXPECT_FALSE(image->catchesTouches || spinner->IsActive()) << packet;
    }

    Order("{'pg':'gift_box','status':500,'times':3}");
    packets().Send_gift_box(Note("box"));
    Wait(0.5);
    // The checks fall at 0.5, 1.5 and 2.5 seconds, each in the pause between two attempts, when
    // touches are free again. The last Wait leads to 3.5 seconds, past the fourth attempt, which
    // succeeds.
    for (int attempt = 1; attempt <= 3; attempt++, Wait(1))
        EXPECT_FALSE(image->catchesTouches || spinner->IsActive()) << "after attempt " << attempt;
    EXPECT_EQ(Take(), "box:0 ");
}

// ---- without a network ----

TEST_F(Queue, WhatWasAskedWithoutANetworkIsSentWhenItIsBack)
{
    Play();
    Network::SetReachable(false);
    packets().Send_gift_box(Note("box"));
    packets().Send_shop_info(Note("shop"));
    // Just short of the five seconds after which the player is sent to the start, see
    // FiveSecondsWithoutANetworkLeadToTheStart.
    Wait(4.9);
    Time::SetScale(0); // nobody is thrown out while the game stands still
    // Ten seconds at scale 0 must not count towards that limit.
    Wait(10);
    Time::SetScale(1);
    Network::SetReachable(true);
    Wait(0.1);
    EXPECT_EQ(Take(), "box:0 shop:0 ");
    EXPECT_TRUE(messages.empty());
}

// The second attempt falls due while the network is gone and waits for it instead of being lost.
// It fails too, and the third, a second later, succeeds within the 1.5 seconds given.
TEST_F(Queue, ANetworkThatIsGoneBetweenTwoAttemptsOnlyDelaysTheSecond)
{
    Play();
    Order("{'pg':'gift_box','status':0,'times':2}");
    packets().Send_gift_box(Note("box"));
    Wait(0.1);
    Network::SetReachable(false);
    Wait(2);
    Network::SetReachable(true);
    Wait(1.5);
    EXPECT_EQ(Take(), "box:0 ");
    EXPECT_TRUE(packets().IsNoSend());
}

// The reports started before the way back to Patch must not go on with an empty board. Such a
// report would put 0 over the card 1000010 set here.
TEST_F(Queue, AfterTheRoadToTheTitleNoBoardIsReportedBeforeItHasItsCards)
{
    Play();
    packets().SetPingCheck();
    packets().RoutineFailWebPacketLogin();
    Wait(0.3);
    Set("{'merge':[1000010,0,0,0,0,0,0,0,0,0,0,0]}");
    Play();
    // Two full periods, so that a report that was left running would surely have come.
    Wait(2 * WebPacket::PINGTIME);
    EXPECT_EQ(Account()["merge"][0], 1000010);
}

// The limit holds for a sign-in as well as for a request during play: no message at 4.9 seconds,
// one at 5.1.
TEST_F(Queue, FiveSecondsWithoutANetworkLeadToTheStart)
{
    for (const bool isPlaying : {false, true})
    {
        Enter("Login");
        if (isPlaying) Play();
        Network::SetReachable(false);
        if (isPlaying) packets().Send_gift_box(Note("box"), Note("refused"), Note("failed"));
        else packets().Send_member_brasklogin(Note("in"), Note("refused"), Note("failed"));
        Wait(4.9);
        EXPECT_TRUE(messages.empty());
        Wait(0.2);
        ASSERT_EQ(messages.size(), 1u);
        // The network is back before the message is closed, yet the request is not sent any more
        // and none of its callbacks is heard.
        Network::SetReachable(true);
        messages[0].close();
        messages.clear();
        Wait(0.3);
        EXPECT_EQ(Scenes::ActiveName(), "Patch");
        EXPECT_EQ(Take(), "");
    }
}

// ---- answers that are none ----

TEST_F(Queue, WhatMayHaveBeenDoneIsAskedAgainAfterAnUnreadableAnswer)
{
    Play();
    Order("{'pg':'gift_box','lose':1,'times':2}");
    packets().Send_gift_box(Note("box"), Note("refused"), Note("failed"));
    Wait(0.5);
    Order("{'pg':'gift_box','reply':'<html>'}");
    Wait(2);
    EXPECT_EQ(Take(), "box:0 ");
    // The box was asked for more than once, but game and account both show the 300 of a single
    // one.
    EXPECT_EQ(user.Gold(), 300);
    EXPECT_EQ(Account()["gold"], 300);
}

// Each reply is given twice, the second time with the message of the first still open. The
// callback comes both times, the message only once.
TEST_F(Queue, BrokenAnswersEndTheRequest)
{
    struct Case
    {
        const char* reply;
        const char* heard;
        size_t messages;
    };
    const std::string page(10000, 'x'); // of a network that asks for a sign-in of its own
    // Text that is cut off, empty, no object or without a pg is webparse; a foreign pg is
    // webnot_webcall. Success is matched with its case, so "Success" is weberror. Missing data
    // still counts as success with an empty result. 10.9 lies below 11, the lowest number Code
    // gives, and is a success; 4711 is a refusal.
    const Case cases[] = {
        {"{'result':'success','pg':'gift_box','da", "failed:webparse ", 1},
        {"", "failed:webparse ", 1},
        {"[1]", "failed:webparse ", 1},
        {page.c_str(), "failed:webparse ", 1},
        {"{'result':'success'}", "failed:webparse ", 1},
        {"{'result':'success','pg':'gift_card','data':{'sessionid':'secret'}}", "failed:webnot_webcall ", 1},
        {"{'result':'Success','pg':'gift_box','data':{'result':'0'}}", "failed:weberror ", 0},
        {"{'result':'success','pg':'gift_box'}", "box: ", 0},
        {"{'result':'success','pg':'gift_box','data':{'result':'10.9'}}", "box:10.9 ", 0},
        {"{'result':'success','pg':'gift_box','data':{'result':'4711'}}", "refused:4711 ", 0},
    };
    Play();
    for (const Case& broken : cases)
    {
        // Replaced by hand, since most of these replies could not be parsed and so cannot go
        // through Order.
        std::string reply = broken.reply;
        std::ranges::replace(reply, '\'', '"');
        for (const char* when : {"at first", "while its message is open"})
        {
            Answer("gift_box", reply);
            packets().Send_gift_box(Note("box"), Note("refused"), Note("failed"));
            Wait(0.1);
            EXPECT_EQ(Take(), broken.heard) << reply << " " << when;
            EXPECT_EQ(messages.size(), broken.messages) << reply << " " << when;
        }
        for (const Game::Shown& shown : messages)
        {
            // The foreign reply carries a session id, which must not appear in what the player is
            // shown.
            EXPECT_THAT(shown.message.added, testing::Not(testing::HasSubstr("secret")));
            EXPECT_LT(shown.message.added.size(), 300u) << "its button would be off the screen";
        }
        // Dropped without being closed, so the game stays where it is for the next reply.
        messages.clear();
    }
    // After all the broken answers the queue must still take and finish a normal request.
    packets().Send_gift_box(Note("box"));
    Wait(0.1);
    EXPECT_EQ(Take(), "box:0 ");
}
