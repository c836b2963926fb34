// Signing in, and what the player finds again.
#include "tests/net/ServerTest.h"

#include "foundation/ConstClass.h"
#include "rules/account/SaveCheck.h"
#include "rules/merge/CardCreateInformation.h"
#include "rules/progress/OfflineTimeReward.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"

using testing::ElementsAre;

using Login = ServerTest;

// The language is sent once SetFirstApp has not yet run. Korean arrives as 23; the account is then
// set to 10 by hand, and since the second sign-in leaves that 10 alone, nothing was sent over it.
TEST_F(Login, ANewPlayerIsLoadedAndTellsHisLanguageOnce)
{
    // IsReply has to be false first, or the check after SignIn would prove nothing. The tests of
    // players who are kept out rely on the same flag.
    EXPECT_FALSE(WebPacket::IsReply());
    DataGlobal::Language = SystemLanguage::Korean;
    SignIn();
    EXPECT_TRUE(WebPacket::IsReply());
    EXPECT_EQ(user.DataTime.Current_Count, 7);
    EXPECT_EQ(Account()["language"], 23);

    user.SetFirstApp();
    Wait(0.1);
    Set("{'language':10}");
    SignIn();
    EXPECT_EQ(Account()["language"], 10);
}

// Loads a prepared account twice. The first loading shows where each card lands, the second that
// nothing is added twice and that a card held from before still reads correctly.
TEST_F(Login, BoardLaneAndHeroesAreAsTheyWereLeft)
{
    SignIn();
    // Board slots 2, 5 and 7 hold the same normal card, while the lane has two of that card in
    // slots 0 and 1 and the hero 2103003 in slot 2. The third board card therefore finds no place
    // in the lane.
    Set("{'gold':5000000000000,'dia':7,'tribe':1,'stage':17,'best':[21,0,0,0],'merge':[0,0,1000001,0,0,1000001,0,1000001,0,0,0,0]"
        ","
        "'battle':[1000001,1000001,2103003,0,0],'extra':[{'id':1000004,'count':2}],"
        "'heroes':[{'iid':5,'tid':2103003,'lev':3,'num':4},{'iid':6,'tid':2201002,'lev':1,'num':1}]}");
    SignIn();
    EXPECT_EQ(user.Gold(), 5'000'000'000'000);
    EXPECT_EQ(UnitBaseData::Instance().CurStage(), 17);
    EXPECT_EQ(UnitBaseData::Instance().MaxStage(), 21);
    EXPECT_EQ(user.MakeStringRestoreCardLst(), "1000004=2");

    std::vector<std::pair<int, int>> places; // slot of the board, slot of the lane
    // Lane slots go to equal cards in board order: board 2 gets lane 0, board 5 gets lane 1, and
    // board 7 is left with -1.
    for (const CardInformationPos& card : user.LstNormalCardInformationPos) places.emplace_back(card.cardPos, card.slotIndex_);
    EXPECT_THAT(places, ElementsAre(std::pair(2, 0), std::pair(5, 1), std::pair(7, -1)));
    ASSERT_EQ(user.LstSpecialCardInformationPos.size(), 1u);
    EXPECT_EQ(user.LstSpecialCardInformationPos[0].slotIndex_, 2);

    // The lane and popups hold cards of the login before.
    const auto held = user.FindSpecialCardUID(5);
    ASSERT_TRUE(held);
    SignIn();
    EXPECT_EQ(user.SpecialCount(), 2);
    // The one extra entry with count 2 becomes two cards. Lists that were not emptied before
    // loading would hold four here.
    EXPECT_EQ(user.RestoreCardLst.size(), 2u);
    EXPECT_EQ(held->CardUID_, user.FindSpecialCardUID(5)->CardUID_);
    // Level and count are read through the pointer taken before the second sign-in, so it must
    // still lead to a filled card: lev 3 and num 4 of the hero with iid 5.
    EXPECT_EQ(held->dataHero_->Level, 3);
    EXPECT_EQ(held->cardCount_, 4);
}

TEST_F(Login, ClockAndFirstTimesComeBackFromTheServer)
{
    SignIn();
    user.DataTime.CardChargeTime = 1234.5f;
    user.DataTime.ProfileIndex = 9;
    DataGlobal::SaveCheck.IsReturn = true;
    DataGlobal::SaveCheck.IsInAppReviewOpenDay = 17;
    // Both saves have to reach the server before the local copies are emptied below, otherwise
    // there would be nothing to load.
    packets().Send_game_savedata();
    packets().Send_game_savecheck();
    Wait(0.1);
    const std::string nextReturn = Clock::UtcNow().AddSeconds(600).Text(); // as the server has it, whatever the game saved
    Set("{'return_until':'" + nextReturn + "'}");
    // With the local values reset, whatever the checks find afterwards can only have come with the
    // sign-in.
    user.DataTime = {};
    DataGlobal::SaveCheck = {};
    SignIn();
    EXPECT_EQ(user.DataTime.CardChargeTime, 1234.5f);
    EXPECT_EQ(user.DataTime.ReturnUtcTime.Text(), nextReturn);
    EXPECT_EQ(user.DataTime.ImmediateUtcTime, DateTime{});
    EXPECT_EQ(user.DataTime.ProfileIndex, 9);
    EXPECT_TRUE(DataGlobal::SaveCheck.IsReturn);
    EXPECT_FALSE(DataGlobal::SaveCheck.IsFreeCharging);
    EXPECT_EQ(DataGlobal::SaveCheck.IsInAppReviewOpenDay, 17);
}

// A sign-in also loads the shop, so a broken shop answer fails the whole of it. The 80 dia of the
// pack must still be told by the next sign-in, although the first one was already under way.
TEST_F(Login, WhatTheMonthlyPackPaysIsToldOnceThoughTheLoadingBrokeOff)
{
    SignIn();
    Set("{'monthly_until':'2099-01-01 00:00:00','monthly_left':900}");
    Answer("shop_info", "half a rep");
    packets().Send_member_brasklogin(Note("in"), Note("refused"), Note("failed"));
    Wait(0.3);
    EXPECT_EQ(Take(), "failed:webparse ");
    SignIn();
    EXPECT_EQ(TableReward::MakeRewardCnt(DataGlobal::LstMonthlyItem.FindKey(ConstClass::ITEM_DIA_DAY)), 80);
    // 80 and not 160: the two attempts together pay a single day.
    EXPECT_EQ(user.Dia(), 80);
}

// The reward is taken once for 1000 gold. A second request is refused by the server, and the gold
// stays at 1000.
TEST_F(Login, TheTimeAwayIsPaidOnce)
{
    SignIn();
    Order("{'clock':4000}");
    SignIn();
    ASSERT_TRUE(WebPacket_Receive::mOfflineTimeReward);
    packets().Send_game_offreward(1, Note("paid"));
    Wait(0.1);
    EXPECT_EQ(Take(), "paid:0 ");
    EXPECT_EQ(user.Gold(), 1000);
    // Called again so that the second request starts from the same call, and the refusal comes
    // from the server.
    WebPacket_Receive::SetOffReward();
    packets().Send_game_offreward(1, Note("paid"), Note("refused"));
    Wait(0.1);
    EXPECT_EQ(Take(), "refused:" + std::to_string(Code("game_offreward_no")) + " ");
    EXPECT_EQ(user.Gold(), 1000);
}

// A block ends the sign-in with a message and with none of the three callbacks. Closing the
// message leads to the Patch scene.
TEST_F(Login, ABlockedPlayerIsToldUntilWhenAndStaysOut)
{
    struct Case
    {
        const char* block;
        int text;
        std::vector<std::string> values;
    };
    // Period type 1 has a start and an end, which go into the text as values; type 0 has a text of
    // its own without any.
    const Case cases[] = {
        {"{'period_type':'1','start_time':'2025-06-01 00:00:00','end_time':'2099-06-08 00:00:00'}", 210177,
            {"2025-06-01 00:00:00", "2099-06-08 00:00:00"}},
        {"{'period_type':'0'}", 210178, {}},
    };
    for (const Case& blocked : cases)
    {
        SignIn();
        // leave_at is set as well, yet exactly one message comes and it is the one about the
        // block.
        Set(std::string("{'block':") + blocked.block + ",'leave_at':'2099-01-01 00:00:00'}");
        packets().Send_member_brasklogin(Note("in"), Note("refused"), Note("failed"));
        Wait(0.2);
        ASSERT_EQ(messages.size(), 1u);
        EXPECT_EQ(messages[0].message.text, blocked.text);
        EXPECT_EQ(messages[0].message.values, blocked.values);
        EXPECT_EQ(Take(), "");
        EXPECT_FALSE(WebPacket::IsReply());
        messages[0].close();
        messages.clear();
        Wait(0.3);
        EXPECT_EQ(Scenes::ActiveName(), "Patch");
        Enter("Login");
        // Both fields are put back, since the next round begins with a SignIn that has to succeed.
        Set("{'block':null,'leave_at':'0001-01-01 00:00:00'}");
    }
}

// Asking to leave shows a message and leads to Patch, and a later sign-in on the same account is
// not loaded either.
TEST_F(Login, AnAccountThatIsToBeDeletedIsNotLoaded)
{
    SignIn();
    packets().Send_member_leave(1, Note("asked"));
    Wait(0.1);
    EXPECT_TRUE(DataGlobal::IsLeaveUser);
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_EQ(messages[0].message.text, 210157);
    messages[0].close();
    Wait(0.3);
    EXPECT_EQ(Scenes::ActiveName(), "Patch");

    Enter("Login");
    packets().Send_member_brasklogin(Note("in"), Note("refused"), Note("failed"));
    Wait(0.2);
    // Nothing was taken since SignIn, so this looks for "asked" as well as for the three notes of
    // the sign-in.
    EXPECT_EQ(Take(), "");
    EXPECT_FALSE(WebPacket::IsReply());
}

// Both answers carry the session id "new". With result 1 the old session must stay; only with
// result 0 is the new one taken over.
TEST_F(Login, OnlyALinkThatWasMadeBringsANewSession)
{
    SignIn();
    const std::string before = packets().mSessionId;
    // The first pair is spelled out because the element type of the list is deduced from it; the
    // second can then be plain braces.
    for (const auto& [result, session] : {std::pair<std::string, std::string>("1", before), {"0", "new"}})
    {
        const Json data = {{"result", result}, {"gsn", packets().mGSN}, {"sessionid", "new"}};
        Answer("member_accountlinkage", Json{{"result", "success"}, {"pg", "member_accountlinkage"}, {"data", data}}.dump());
        packets().Send_member_accountlinkage("4", "", "", "", "", "");
        Wait(0.1);
        EXPECT_EQ(packets().mSessionId, session);
    }
}

// The first refusal shows the text of the error's own row, here 5, the second shows 700081 and
// closing it quits the app.
TEST_F(Login, ASignInThatNeverWorksEndsTheApp)
{
    for (auto& row : WebErrorCode::mLstWebErrorCode)
        if (row.value.ErrorName.ends_with("braskfail")) row.value.IsStart = true, row.value.StringID = 5;
    for (const int text : {5, 700081})
    {
        Refuse("member_brasklogin", "member_brasklogin_braskfail");
        packets().Send_member_brasklogin(Note("in"), Note("refused"));
        Wait(0.1);
        EXPECT_EQ(Take(), Format("refused:{0} ", Code("member_brasklogin_braskfail")));
        ASSERT_EQ(messages.size(), 1u);
        EXPECT_EQ(messages[0].message.text, text);
        // The list is emptied before close runs, so a message that closing might open would not be
        // lost with the old one.
        std::exchange(messages, {})[0].close();
        Wait(0.3);
    }
    EXPECT_TRUE(Engine::IsQuitting());
}
