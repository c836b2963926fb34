/*
 * Checks how DataGlobal counts progress towards quests, says whether a reward can be claimed and
 * hands it out, and what a combo pays. The fixture files one daily quest with a goal of 3 and one
 * achievement with the levels 10, 50 and 100. A quest's goals and its counter are in separate
 * lists under the same key, and both are needed before anything can be counted. An achievement
 * keeps one running count across its levels, while a daily quest starts anew with DayReset.
 */
#include "rules/quests/Quests.h"
#include "rules/DataGlobal.h"
#include "rules/progress/Combo.h"

#include <gtest/gtest.h>

namespace
{
class Quests : public testing::Test
{
protected:
    void SetUp() override
    {
        auto daily = std::make_shared<QuestDaily>();
        daily->Count = 3;
        DataGlobal::LstQuestDaily.Add(eDaily::combo, daily);
        DataGlobal::LstCntQuestDaily.Add(eDaily::combo, std::make_shared<QuestDailyCnt>(QuestDailyCnt{eDaily::combo}));

        for (const int goal : {10, 50, 100})
        {
            auto level = std::make_shared<QuestAchievement>();
            level->Count = goal;
            // Adding under the same key appends, so the three levels stand in the order of their
            // goals and are claimed in it.
            DataGlobal::LstQuestAchievement.Add(eAchievement::merge_c_hero, level);
        }
        DataGlobal::LstCntQuestAchievement.Add(eAchievement::merge_c_hero, merges);
    }

    // The fixture shares this counter with DataGlobal, so a test can change or read it without a
    // lookup.
    std::shared_ptr<QuestAchievementCnt> merges =
        std::make_shared<QuestAchievementCnt>(QuestAchievementCnt{eAchievement::merge_c_hero});
    std::shared_ptr<QuestAchievement> level;
};
constexpr auto Merges = eAchievement::merge_c_hero;
}

TEST_F(Quests, AnAchievementIsClaimedLevelByLevel)
{
    // One step of 60 passes 10 and 50, which gives two claims, each for the lowest level still
    // open.
    DataGlobal::AddQuestAchievement(Merges, 60);
    for (const int goal : {10, 50})
    {
        EXPECT_TRUE(DataGlobal::IsQuestAchievement());
        ASSERT_TRUE(DataGlobal::RewardQuestAchievement(Merges, level));
        EXPECT_EQ(level->Count, goal);
    }
    EXPECT_EQ(DataGlobal::CheckQuestAchievement(Merges), eFind::find);
    // The rate is measured from zero and not from the last level: 60 / 100.
    EXPECT_FLOAT_EQ(DataGlobal::RateQuestAchievement(Merges), 0.6f);
    EXPECT_FALSE(DataGlobal::RewardQuestAchievement(Merges, level));

    EXPECT_TRUE(DataGlobal::MaxQuestAchievement(Merges, 100));
    EXPECT_TRUE(DataGlobal::MaxQuestAchievement(Merges, 20)); // never falls
    EXPECT_TRUE(DataGlobal::RewardQuestAchievement(Merges, level));
    EXPECT_EQ(DataGlobal::CheckQuestAchievement(Merges), eFind::max);
    EXPECT_FALSE(DataGlobal::RewardQuestAchievement(Merges, level));
    DataGlobal::AddQuestAchievement(Merges, 1);
    // The count goes on after the last claim: 100 + 1.
    EXPECT_EQ(merges->MakeString(), "merge_c_hero=101");
}

TEST_F(Quests, AnAchievementThatTheServerCallsDoneStopsCounting)
{
    // All three levels are marked as claimed from outside. Unlike the test above, where the count
    // went on, progress is now refused and CurCount stays 0.
    merges->RewardCount = 3;
    EXPECT_FALSE(DataGlobal::AddQuestAchievement(Merges, 5));
    EXPECT_EQ(merges->CurCount, 0);
    EXPECT_EQ(DataGlobal::CheckQuestAchievement(Merges), eFind::max);
}

TEST_F(Quests, ADailyQuestIsClaimedOnceADay)
{
    std::shared_ptr<QuestDaily> quest;
    // The result says whether the goal is reached: 1 of 3 is not enough. The 5 added below would
    // make 6, but the count stops at 3.
    EXPECT_FALSE(DataGlobal::AddQuestDaily(eDaily::combo, 1));
    EXPECT_FALSE(DataGlobal::RewardQuestDaily(eDaily::combo, quest));
    EXPECT_TRUE(DataGlobal::AddQuestDaily(eDaily::combo, 5));
    EXPECT_EQ(DataGlobal::LstCntQuestDaily.FindKey(eDaily::combo)->MakeString(), "combo=3");
    EXPECT_TRUE(DataGlobal::RewardQuestDaily(eDaily::combo, quest));
    EXPECT_FALSE(DataGlobal::RewardQuestDaily(eDaily::combo, quest));
    EXPECT_FALSE(DataGlobal::IsQuestDaily());
    // A claimed quest still shows as full until the day changes; DayReset then clears both the
    // claim and the count.
    EXPECT_EQ(DataGlobal::RateQuestDaily(eDaily::combo), 1);

    DataGlobal::DayReset();
    EXPECT_EQ(DataGlobal::CheckQuestDaily(eDaily::combo), eFind::find);
    EXPECT_EQ(DataGlobal::RateQuestDaily(eDaily::combo), 0);
}

TEST_F(Quests, OfUnknownKindsAreNone)
{
    // No arena quest was filed, so there is nothing to count. Kinds without an entry give false,
    // none or a rate of 0.
    EXPECT_FALSE(DataGlobal::AddQuestDaily(eDaily::arena, 5));
    EXPECT_EQ(DataGlobal::CheckQuestDaily(eDaily::none), eFind::none);
    EXPECT_EQ(DataGlobal::RateQuestAchievement(eAchievement::level_player), 0);
    QuestDaily quest;
    // Upper and lower case don't matter in a quest's name.
    quest.SetName("Giftbox");
    EXPECT_EQ(quest.eDaily, eDaily::giftbox);
}

TEST(Combos, PayAllRowsUpToTheirOwn)
{
    for (const int count : {2, 3, 5, 10})
    {
        auto combo = std::make_shared<Combo>();
        TableReward::MakeRewardItem("10001=" + std::to_string(count), combo->LstItem2);
        DataGlobal::LstComboTable.Add(count, combo);
    }
    static constexpr struct
    {
        int combo;
        eTribeType tribe;
        const char* reward;
    } cases[] = {
        {5, eTribeType::fish, "10001=10"}, {4, eTribeType::fish, ""}, {5, eTribeType::human, ""}, {0, eTribeType::fish, ""}};
    // A combo of 5 pays its own row and the rows below it: 2 + 3 + 5 = 10. A combo of 4 has no row
    // of its own and pays nothing, although rows 2 and 3 are below it. The rows fill only
    // LstItem2, which goes to fish and not to human.
    for (const auto& [combo, tribe, reward] : cases)
        EXPECT_EQ(TableReward::MakeString(DataGlobal::MakeComboReward(combo, tribe)), reward) << combo;
}
