/*
 * Checks what the user holds after items, diamonds, heroes and cards are granted. The fixture
 * registers the item ids that may be granted; Reward then sends a text of id=amount pairs the way
 * of real rewards, through TableReward into RewardItem. Hero grants go straight to the user, where
 * ordinary cards wait for the board and special ones join their family.
 */
#include "foundation/ConstClass.h"
#include "rules/DataBase.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayerTest.h"

namespace
{
class Items : public PlayerTest
{
protected:
    Items()
    {
        std::vector<std::string> rows;
        // The ids follow one another without gaps, so counting from the first to the last
        // registers them all; 20001 lies outside and is added alone.
        for (int id = ConstClass::ITEM_GOLD; id <= ConstClass::ITEM_DIA_DAY; id++) rows.push_back(std::to_string(id));
        rows.push_back("20001");
        tables.Set("item_table", "id", rows);
        JsonTableMgr::Instance().InitTableItem();
    }

    void Reward(std::string_view reward)
    {
        RewardList items;
        TableReward::MakeRewardItem(reward, items);
        user.RewardItem(items);
    }
};
}

TEST_F(Items, AreGrantedEachInItsOwnWay)
{
    // Must come before the reward, as 20*maxstage is worked out from it: 20 x 37 = 740 stones.
    UnitBaseData::Instance().SetMaxStage(37);
    Reward("10001=6000000000,10001=5,10002=1,10023=2,10024=3,10003=20*maxstage,10013=4,10019=7,10020=9,10021=5,10022=2,20001=8,"
           "99=9");
    // An id named twice adds up, and the sum is more than 32 bits can hold. Id 99 is not in the
    // table and is passed over.
    EXPECT_EQ(user.Gold(), 6'000'000'005);
    EXPECT_EQ(user.Dia(), 6);
    EXPECT_EQ(user.Stone(), 740);
    EXPECT_EQ(UnitBaseData::Instance().mZOrnaCatacombMgr.CurTicketCnt(2), 4);
    EXPECT_EQ(user.NaStone(), 7);
    EXPECT_TRUE(user.DataTime.IsAutoPlay);
    EXPECT_EQ(user.DataTime.CardChargeTime, 3600);
    EXPECT_EQ(user.DataTime.HeroCardCnt, 2);

    user.SetItem(ConstClass::ITEM_REFRESHTICKET, 5'000'000'000);
    EXPECT_EQ(user.RefreshTicket(), 2'147'483'647); // all that fits
    // One more on a full count must leave it full and not wrap round to a negative number.
    user.AddItem(ConstClass::ITEM_REFRESHTICKET, 1);
    EXPECT_EQ(user.RefreshTicket(), 2'147'483'647);
    user.SetItem(ConstClass::ITEM_GOLD, 12);
    EXPECT_EQ(user.Gold(), 12);
}

TEST_F(Items, AReturnCostsMoreDiamondsOnHighStages)
{
    DataGlobal::Base.return_cooltime_dia = 0; // takes the built-in divisor
    static constexpr struct
    {
        int stage, price;
    } cases[] = {{1, 0}, {2, 1}, {100, 55}};
    for (const auto& [stage, price] : cases)
    {
        UnitBaseData::Instance().Chapters().mCurStage = stage - 1;
        // Exactly the price is enough and one diamond less is not. On stage 1 the price is 0, so
        // the second check runs with -1.
        user.Dia() = price;
        EXPECT_EQ(user.ReturnDia(), price) << stage;
        EXPECT_TRUE(user.IsReturnDia());
        user.Dia()--;
        EXPECT_FALSE(user.IsReturnDia());
    }
}

TEST_F(Items, HeroesJoinTheOnesOfTheirFamilyAndCardsWaitForTheBoard)
{
    user.AddHero(Level10, 0, 2, 0);
    user.AddHero(Level1, 0, 1, 0);
    user.AddHero(Level10, 0, 1, 0);
    user.AddHero(Wolf, 0, 5, 0);
    user.AddHero(1'000'099, 0, 5, 0); // no such card
    // The two grants of Level10 are one entry of 3. The Wolf and the unknown id are left out.
    EXPECT_EQ(user.MakeStringRestoreCardLst(), "1000010=3,1000001=1");

    user.AddHero(Knight, 17, 4, 4);
    ASSERT_EQ(user.SpecialCount(), 1);
    const auto knight = user.spMergecardList_[0];
    EXPECT_EQ(knight->CardUID_, 17);
    EXPECT_EQ(knight->cardCount_, 4);
    EXPECT_TRUE(user.IsNewSpecialCard(Knight));

    // A level that a fresh card would not have, so losing it in the change of grade would show.
    knight->SetLevelUp(3);
    user.AddSpecialCard(KnightEpic, 17, -1);
    EXPECT_EQ(user.SpecialCount(), 1);
    EXPECT_EQ(knight->cardInfo_->cardID_, KnightEpic);
    EXPECT_EQ(knight->dataHero_->Level, 3);
    // A count of -1 stands for one more copy, 4 to 5, while the 9 below becomes the new total and
    // is not added.
    EXPECT_EQ(knight->cardCount_, 5);
    user.AddSpecialCard(Knight, 17, 9); // a lower grade only adds copies
    EXPECT_EQ(knight->cardInfo_->cardID_, KnightEpic);
    EXPECT_EQ(knight->cardCount_, 9);

    EXPECT_TRUE(user.IsSpecialCardBelowGrade(Knight));
    EXPECT_TRUE(user.HaveUpgradeCard());
    std::vector<int> missing;
    for (const auto& card : user.FindNoGetList()) missing.push_back(card->cardID_);
    // The Knight's family is absent, since owning one of its grades is enough.
    EXPECT_THAT(missing, testing::ElementsAre(EelMagic, Carp));
}
