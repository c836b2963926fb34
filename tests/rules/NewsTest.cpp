/*
 * Checks what DataGlobal does with notices, banned words, mail and timers, and how StageRanking
 * limits its requests. The News fixture holds the clock at noon and files three notices that end
 * at 13:00, so a test decides by moving the clock whether they still run. Notices, mail and
 * products live in static lists of DataGlobal, which the tests fill directly before they call its
 * functions.
 */
#include "base/DateTime.h"
#include "rules/DataGlobal.h"
#include "rules/modes/DarkCrackRanking.h"
#include "rules/news/Notice.h"
#include "rules/news/Post.h"
#include "rules/packets/Rewards.h"
#include "rules/progress/StageRanking.h"
#include "rules/shop/ShopProduct.h"

#include <gtest/gtest.h>

namespace
{
class News : public testing::Test
{
protected:
    void SetUp() override
    {
        Clock::Hold(DateTime::From(2024, 5, 10, 12));
        for (const char* id : {"1", "2", "3"}) DataGlobal::mLstNotice.Add(std::stoi(id), std::make_shared<Notice>(Told(id)));
    }

    static cnotice Told(std::string id, std::string update = "2024-05-01 00:00:00")
    {
        return {id, "1", "0", "0", "0", "notice " + id, "2024-05-01 00:00:00", "2024-05-10 13:00:00", update, "0"};
    }
};
}

TEST_F(News, ComeOneAfterTheOtherAndThenAgain)
{
    // The turn goes on from the notice shown last and starts again after 3. With 2 withdrawn
    // below, the one after 1 is therefore 3.
    for (const int id : {1, 2, 3, 1}) EXPECT_EQ(DataGlobal::FindShowNotice()->ID, id);
    DataGlobal::mLstNotice.FindKey(2)->State = 1; // withdrawn
    EXPECT_EQ(DataGlobal::FindShowNotice()->ID, 3);
    // An hour later it is exactly 13:00, and a notice no longer runs at its end time.
    Clock::Move(3'600);
    EXPECT_EQ(DataGlobal::FindShowNotice(), nullptr);
    EXPECT_EQ(DataGlobal::ToStringNotice(), "");
}

TEST_F(News, AreTakenAnewOnlyWhenTheyAreNewer)
{
    Notice& first = *DataGlobal::mLstNotice.FindKey(1);
    first.SetShow();
    first.CheckNotice(Told("1"));
    EXPECT_EQ(first.CurRepeatTime, 1);
    // Only a later update time takes the notice anew and sets its repeat count back to 0; the same
    // time above left it at 1.
    first.CheckNotice(Told("1", "2024-05-02 00:00:00"));
    EXPECT_EQ(first.CurRepeatTime, 0);
    // Two entries of 21 characters and a comma make 43, so notice 3 is cut off. Notice 1 still
    // shows 05-01 after the update of 05-02, so the date written isn't the update time.
    EXPECT_EQ(DataGlobal::ToStringNotice().substr(0, 43), "1=2024-05-01 00:00:00,2=2024-05-01 00:00:00");
}

TEST_F(News, BannedWordsHoldInEveryLanguage)
{
    DataGlobal::LstBannedString.Add(SystemLanguage::English, "rude");
    DataGlobal::LstBannedString.Add(SystemLanguage::Korean, "");
    EXPECT_TRUE(DataGlobal::IsBannaedString("very rude name"));
    // The comparison is exact about case.
    EXPECT_FALSE(DataGlobal::IsBannaedString("Rude"));
}

TEST_F(News, MailBringsTheProductItNames)
{
    auto product = std::make_shared<ShopProduct>();
    // The product's ID differs from its key 200 in the list, so mail must find it by ID.
    product->ID = 201;
    TableReward::MakeReward("10002=500", product->LstItem, product->LstHero);
    DataGlobal::LstShopProduct.Add(200, product);

    for (const char* productid : {"201", "999"})
    {
        auto post = std::make_shared<Post>();
        post->SetPost({productid, "0", "", "", "1", "10001=5,2103005=1", productid, "0", "1.5"});
        DataGlobal::LstPost.Add(post->Seq, post);
    }
    RewardList items, heroes;
    DataGlobal::PostRewardAll(items, heroes);
    // Mail 201 pays its product instead of its own list, and mail 999, which has no product, pays
    // its own. Had both paid their own lists, there would be 10001=10 and two heroes.
    EXPECT_EQ(TableReward::MakeString(items), "10002=500,10001=5");
    EXPECT_EQ(TableReward::MakeString(heroes), "2103005=1");

    DataGlobal::SetPostReward(201);
    // True as long as some mail is still untaken, here 999.
    EXPECT_TRUE(DataGlobal::IsPostRead());
    DataGlobal::SetPostReward(999);
    EXPECT_FALSE(DataGlobal::IsPostRead());
    DataGlobal::Update(2);
    // 1.5 less 2 stops at 0 and doesn't go negative.
    EXPECT_EQ(DataGlobal::LstPost[0].value->Expire_Time, 0);
}

TEST(DaysLeft, PassAsFastAsTheClock)
{
    DataGlobal::LstPost.Add(1, std::make_shared<Post>());
    // These have to be doubles. Near 500'000 a float moves in steps of 1/32, so taking off 1/60
    // would round to a whole step each frame, and the 216'000 frames would cost 6'750 seconds
    // instead of 3'600.
    double& ofMail = DataGlobal::LstPost.FindKey(1)->Expire_Time;
    double& ofRaid = DataGlobal::mMyDarkCrackRanking.RemainSecond;
    ofMail = ofRaid = 500'000;
    for (int frame = 0; frame < 3600 * 60; frame++) DataGlobal::Update(1 / 60.0f);
    EXPECT_NEAR(ofMail, 496'400, 1);
    EXPECT_NEAR(ofRaid, 496'400, 1);
}

TEST(StageRankings, AreAskedForOnceAMinute)
{
    StageRanking ranking;
    EXPECT_TRUE(ranking.CanRefreshTime(2, 1));
    ranking.SetRefreshSendTime(2, 1);
    // 59 seconds after the request at 1 is too soon, and 60 is enough. Number 3 has a time of its
    // own and isn't held back by 2.
    EXPECT_FALSE(ranking.CanRefreshTime(2, 60));
    EXPECT_TRUE(ranking.CanRefreshTime(2, 61));
    EXPECT_TRUE(ranking.CanRefreshTime(3, 2));
    EXPECT_FALSE(ranking.SetRequestTribe(5));

    // Without data the count is 1 and not 0.
    EXPECT_EQ(ranking.GetTotalUserCount(2), 1);
    // The reply doesn't say whom it is for, so it is filed under the number requested last. This
    // call must come before the data.
    ranking.SetRequestTribe(2);
    ranking.AddDataWithLastRequestTribe({});
    EXPECT_NE(ranking.GetRanker(2, 0), nullptr);
    EXPECT_EQ(ranking.GetRanker(2, 1), nullptr);
    EXPECT_EQ(ranking.GetRanker(3, 0), nullptr);
}
