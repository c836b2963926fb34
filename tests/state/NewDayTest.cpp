// Midnight, while the player plays against a server that answers as the test says.
#include "net/WebPacket_Receive.h"
#include "rules/quests/Quests.h"
#include "tests/support/GameHost.h"
#include "tests/support/PlayerTest.h"

using testing::ElementsAre;

namespace
{
class NewDay : public PlayerTest
{
protected:
    // Ten seconds before midnight, so that a test decides by the length of its Play whether the
    // day ends.
    NewDay()
    {
        DataGlobal::LstCntQuestDaily.Add(eDaily::combo, std::make_shared<QuestDailyCnt>());
        Clock::Hold(DateTime::From(2026, 3, 6, 23, 59, 50));
    }

    void Login()
    {
        ASSERT_TRUE(host.Load());
        // Loading fills the quests from the real tables. They are replaced by one whose count of 5
        // serves as a mark: it falls to 0 when a new day has begun and stays 5 otherwise.
        DataGlobal::LstCntQuestDaily.clear();
        DataGlobal::LstCntQuestDaily.Add(eDaily::combo, std::make_shared<QuestDailyCnt>());
        Combos() = 5;
    }
    static int32_t& Combos() { return DataGlobal::LstCntQuestDaily[0].value->CurCount; }
    void Play(float seconds)
    {
        // The user is updated after each step of the engine, so answers that came in during the
        // step are seen at once.
        for (float played = 0; played < seconds; played += 0.02f)
        {
            Engine::Step(1, 0.02f);
            user.Update();
        }
    }

    GameHost host;
    DataTime& time = user.DataTime;
    const DateTime midnight = DateTime::From(2026, 3, 7);
};
}

TEST_F(NewDay, BeginsOnceAndBringsItsLists)
{
    Login();
    Play(1);
    EXPECT_EQ(time.ResetUtcTime, midnight);
    EXPECT_THAT(host.Asked(), ElementsAre("game_savedata"));
    time.FreeImmediateCnt = 1;
    // Together with the first second this makes 13, three past midnight. The old day is saved
    // before the new one is loaded, and its lists follow.
    Play(12);
    EXPECT_THAT(host.Asked(),
        ElementsAre(
            "game_savedata", "game_loadall", "shop_info", "buff_list", "explore_list", "catacomb_list", "worldboss_ranking"));
    EXPECT_EQ(Combos(), 0);
    EXPECT_EQ(time.FreeImmediateCnt, 0);
    EXPECT_EQ(time.ResetUtcTime, midnight.AddDays(1));
}

TEST_F(NewDay, ThatWasSleptThroughHasOtherHeroesToTame)
{
    Clock::Hold(midnight.AddSeconds(-3600));
    Login();
    Play(1);
    WebPacket_Receive::mIsReceiveHeroTaming = true;
    // Leaps from 23:00 to 01:00 without a step in between, as when the phone sleeps.
    Clock::Move(7200);
    Play(1);
    EXPECT_FALSE(WebPacket_Receive::mIsReceiveHeroTaming);
}

TEST_F(NewDay, ComesWithTheLoginForWhoWasAway)
{
    Clock::Hold(midnight.AddSeconds(180));
    // The server has already begun this day, so the game must not begin it again: nothing is
    // loaded after the save and the quests keep their count.
    host.replies["game_loadall"] = R"({"result":"0","savedata":{"resetutctime":"2026-03-07 00:00:00"}})";
    Login();
    Play(2);
    EXPECT_THAT(host.Asked(), ElementsAre("game_savedata"));
    EXPECT_EQ(Combos(), 5);
    EXPECT_EQ(time.ResetUtcTime, midnight.AddDays(1));
}

TEST_F(NewDay, ThatCameBetweenTheLoginAndTheFirstStepBeginsThen)
{
    Login();
    // Brings the clock to 23:59:50 of the next day. The 12 seconds then cross a second midnight,
    // so the following reset is two days after the first.
    Clock::Move(86400);
    Play(12);
    EXPECT_EQ(Combos(), 0);
    EXPECT_EQ(time.ResetUtcTime, midnight.AddDays(2));
}

TEST_F(NewDay, IsLeftOutWhenTheServerRefusesToSave)
{
    Login();
    Play(1);
    // Set after the first save, which still succeeds. The refused one is not followed by a load,
    // and the reset moves on a day, so it is not tried again at once.
    host.replies["game_savedata"] = R"({"result":"99"})";
    Play(12);
    EXPECT_THAT(host.Asked(), ElementsAre("game_savedata", "game_savedata"));
    EXPECT_EQ(Combos(), 5);
    EXPECT_FALSE(time.IsDayOver()) << "what quests count is saved again";
    EXPECT_EQ(time.ResetUtcTime, midnight.AddDays(1));
}

TEST_F(NewDay, WaitsForTheServersMidnightWithACountdownAtZero)
{
    Login();
    Play(1);
    // With this answer the game waits and keeps asking; the old reset time stands until a save
    // succeeds.
    host.replies["game_savedata"] = R"({"result":"1"})";
    Play(12);
    for (int seconds = 0; seconds < 15; seconds++, Play(1))
    {
        EXPECT_EQ(time.DiffResetSecondString(), "00:00:00");
        EXPECT_FALSE(time.IsDayOver()) << "what he claims now is the old day's, which goes on";
    }
    EXPECT_EQ(Combos(), 5);
    host.replies["game_savedata"] = R"({"result":"0"})";
    // Long enough for the next try to come round and for the lists to follow it.
    Play(11);
    EXPECT_EQ(Combos(), 0);
    EXPECT_EQ(time.ResetUtcTime, midnight.AddDays(1));
}

TEST_F(NewDay, WaitsForASaveThatIsUnderWay)
{
    Login();
    Play(9);
    // Reading the requests also empties the list, so the count below starts here.
    host.Asked();
    // Lets the engine step on without an answer. Otherwise the held save would stop the game
    // before midnight could come.
    Engine::SetWaitingForAnswers(false);
    host.isHeld = true;
    time.SetProfileIndex(3); // saves
    Play(3);
    EXPECT_EQ(time.ResetUtcTime, midnight);
    EXPECT_EQ(Combos(), 5);

    host.isHeld = false;
    Engine::SetWaitingForAnswers(true);
    Play(3);
    // The held save and the seven requests of a new day.
    EXPECT_EQ(host.Asked().size(), 8u);
    EXPECT_EQ(Combos(), 0);
    EXPECT_EQ(time.ResetUtcTime, midnight.AddDays(1));
}
