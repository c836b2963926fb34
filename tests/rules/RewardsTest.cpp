/*
 * Reads reward texts into lists of ids with packed values and checks most of them by writing the
 * list back as text, so that reader and writer are tested against each other. A value such as
 * 20*maxstage stays packed in its list and becomes a number only when MakeRewardCnt is given a
 * stage, so the counts have a test of their own.
 */
#include "rules/TableReward.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace
{
// Items and heroes of a text, written back: "items | heroes".
std::string AsUnderstood(std::string_view reward)
{
    TableReward read;
    read.SetReward(reward);
    return TableReward::MakeString(read.LstItem) + " | " + TableReward::MakeString(read.LstHero);
}

RewardList Items(std::string_view reward)
{
    RewardList items;
    TableReward::MakeRewardItem(reward, items);
    return items;
}
}

TEST(RewardTexts, GiveItemsAndHeroes)
{
    // The id alone decides the side: 999999 is an item, 1000000 a hero, wherever it stands in the
    // text. A factor other than maxstage is dropped, so 5*7 reads as 5, while a second equals sign
    // discards the entry.
    static constexpr struct
    {
        const char* text;
        const char* read;
    } cases[] = {{"", " | "}, {"none", " | "}, {"0", " | "}, {"None", "0=1 | "}, // only the lower-case word is special
        {"10001=500,10003=20*maxstage,1000010=2", "10001=500,10003=20*maxstage | 1000010=2"}, {"10022", "10022=1 | "},
        {"10001=5=6", " | "}, {"10001=5*MAXSTAGE", "10001=5*maxstage | "}, {"10001=5*x*y", "10001=5 | "},
        {"10001=5*7", "10001=5 | "}, {"10001=5,", "10001=5,0=1 | "}, {"10001= 2.9 ", "10001=2 | "},
        {"10001=-1", "10001=2147483647 | "}, {"10001=6000000000", "10001=6000000000 | "},
        {"999999=1,1000000=1", "999999=1 | 1000000=1"}};
    for (const auto& [text, read] : cases) EXPECT_EQ(AsUnderstood(text), read) << text;
}

TEST(RewardTexts, CountForEachStageOfTheTribe)
{
    const RewardList items = Items("10001=500,10003=20*maxstage");
    EXPECT_EQ(TableReward::MakeRewardCnt(items[0].value, 37), 500);
    EXPECT_EQ(TableReward::MakeRewardCnt(items[1].value, 37), 740);
    EXPECT_EQ(TableReward::MakeRewardCnt(items[1].value, 0), 20) << "who has cleared none gets it once";
    // The product is far beyond 32 bits, so the count has to be worked out in 64.
    EXPECT_EQ(TableReward::MakeRewardCnt(TableReward::Pack(eRewardMulti::maxstage, 2'000'000'000), 1'000), 2'000'000'000'000);
}

TEST(RewardLists, AreSummedAboveTheRangeOfACount)
{
    RewardList sum = Items("10001=3,10004=1");
    // The first list is added to the second: 3 + 5 = 8 for 10001, and the new id 10003 goes to the
    // end with its factor.
    TableReward::AddMakeRewardItem(Items("10001=5,10003=2*maxstage"), sum);
    EXPECT_EQ(TableReward::MakeString(sum), "10001=8,10004=1,10003=2");

    for (int i = 0; i < 3; i++) TableReward::AddMakeRewardItem(Items("10001=2147483647"), sum);
    EXPECT_EQ(TableReward::MakeRewardCnt(sum.FindKey(10001), 5), 3 * 2'147'483'647LL + 8);
}

TEST(RewardTexts, OfCardsThatWaitEndAtNone)
{
    RewardList heroes;
    // The empty text and the item are passed over, but "none" ends the reading, so 1000006 is not
    // taken.
    TableReward::MakeRewardHero({"1000004=2", "", "10001=5", "1000005", "none", "1000006"}, heroes);
    EXPECT_EQ(TableReward::MakeString(heroes), "1000004=2,1000005=1");
}

TEST(RewardTexts, NameTribes)
{
    std::vector<eTribeType> tribes;
    // An unknown name keeps its place as none instead of being skipped.
    TableReward::MakeTribe("Human,nature,bird", tribes);
    EXPECT_THAT(tribes, ElementsAre(eTribeType::human, eTribeType::nature, eTribeType::none));
}
