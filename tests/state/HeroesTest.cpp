/*
 * Checks how heroes grow, what levels and grades cost, how they are sorted and how cards and
 * rewards are made from ids. The tests use the small tables and the Own helper of PlayerTest, and
 * many change one value at a time to show which condition decides. Cards are shared objects, so a
 * card got from Own shows later changes made through the user, and the other way round.
 */
#include "rules/heroes/HeroAlbum.h"
#include "rules/progress/TableBuff.h"
#include "rules/shop/ShopLevels.h"
#include "tests/support/PlayerTest.h"

using testing::ElementsAre;

namespace
{
class Heroes : public PlayerTest
{
protected:
    // Puts in a table row of level 1 and gives the user that level, as a buff works only with
    // both.
    void AddBuff(eDataBuff edatabuff, float value)
    {
        const auto row = std::make_shared<TableBuff>();
        row->level = 1;
        row->value = value;
        DataGlobal::LstTableBuff.Add(edatabuff, row);
        user.Buff.SetBuffValue(edatabuff, 1);
    }
    // An album that asks for the Knight alone, so whoever owns him has it complete. The size of
    // the list serves as its key, which keeps a second album from colliding with the first.
    void AddAlbum(float health)
    {
        const auto album = std::make_shared<HeroAlbum>();
        HeroAlbum::Album set;
        set.AddHero(Knight);
        set.AddStat(eDataBuff::none, eStat::health, health, 0);
        album->LstAlbum.Add(1, set);
        DataGlobal::LstHeroAlbum.Add(int(DataGlobal::LstHeroAlbum.size()), album);
    }
};
}

TEST_F(Heroes, GrowByLevelBuffsAndAlbums)
{
    const auto knight = Own(Knight, 1);
    const auto health = [&] {
        // The stats are worked out here and then kept, so without this call a new buff or album
        // would not show.
        knight->dataHero_->ResetState();
        return knight->dataHero_->Health;
    };
    EXPECT_EQ(health(), 200); // 100 + 50 x 2
    AddBuff(eDataBuff::humanhealth, 10);
    EXPECT_FLOAT_EQ(health(), 220);
    AddAlbum(0.05f);
    EXPECT_FLOAT_EQ(health(), 231);
    // Albums multiply one after another: 220 x 1.05 x 1.05 is 242.55, where adding the two would
    // give 242.
    AddAlbum(0.05f);
    EXPECT_FLOAT_EQ(health(), 242.55f);
}

TEST_F(Heroes, MonstersGrowByTheirOwnTable)
{
    EXPECT_EQ(DataMonster(Wolf, 7).MakeHero()->Health, 600); // x 3 x 2
    EXPECT_EQ(DataMonster(Wolf, 7).MakeHero()->Attack, -20); // its factor is the table's default
    // One level further the growth no longer applies and the plain 100 is left.
    EXPECT_EQ(DataMonster(Wolf, 8).MakeHero()->Health, 100);
    EXPECT_EQ(DataMonster("").MakeHero(), nullptr);
    EXPECT_EQ(DataMonster("3300001,40").Level, 40);
}

TEST_F(Heroes, AreLevelledAsFarAsTheGoldReaches)
{
    const DataHero& knight = *Own(KnightEpic, 1)->dataHero_;
    static constexpr struct
    {
        int64_t gold;
        int levels;
        int64_t price;
    } cases[] = {{9, 0, 0}, {10, 1, 10}, {29, 1, 10}, {30, 2, 30}, {999, 2, 30}};
    for (const auto& [gold, levels, price] : cases)
    {
        user.Gold() = gold;
        // No real price, so a call that left it untouched would be noticed even where 0 is
        // expected.
        int64_t asked = -1;
        EXPECT_EQ(knight.EnableSpecialLevel(asked), levels) << gold;
        EXPECT_EQ(asked, price) << gold;
        EXPECT_EQ(knight.IsLevelUp(), levels > 0) << gold;
    }
    EXPECT_EQ(knight.SpecialAddLevelGold(2), 30);
    EXPECT_EQ(knight.SpecialAddLevelGold(3), 0); // above the grade's limit
    EXPECT_EQ(knight.SpecialAddLevelGold(0), 0);
}

TEST_F(Heroes, RiseWithEnoughCopiesAndStones)
{
    const auto knight = Own(Knight, 1);
    // A rise takes 30 stones and two copies. First the copies are missing, then one stone.
    user.DataItem.HuStone = 30;
    EXPECT_FALSE(knight->IsUpgrade());
    EXPECT_FALSE(knight->IsUpgradeCardCount());
    knight->cardCount_ = 2;
    EXPECT_TRUE(knight->IsUpgrade());
    user.DataItem.HuStone = 29;
    EXPECT_FALSE(knight->IsUpgrade());

    knight->SetLevelUp(2);
    // The same card object turns into the higher grade: it keeps its UID and level and can no
    // longer be found under the old id.
    knight->SetGradeUp(eHeroGradeType::epic);
    EXPECT_EQ(knight->cardInfo_->cardID_, KnightEpic);
    EXPECT_EQ(knight->cardInfo_->GetLevel(), 2); // the level stays
    EXPECT_EQ(user.FindSpecialCard(Knight), nullptr);
    EXPECT_EQ(user.FindSpecialCardUID(1), knight);
}

TEST_F(Heroes, StandByPowerThenGradeThenTribe)
{
    // The Carp comes first here, so the Knight's place before it is the work of sorting.
    Own(Carp, 1), Own(Knight, 2), Own(Eel, 3);
    EXPECT_THAT(user.SpecialHeroIds(), ElementsAre(Knight, Carp, Eel)); // equal power of the first two
    user.FindSpecialCard(Carp)->SetLevelUp(2);
    EXPECT_THAT(user.SpecialHeroIds(), ElementsAre(Carp, Knight, Eel));
}

TEST_F(Heroes, TheCatalogueKnowsTheLowestGradeOfAFamily)
{
    EXPECT_EQ(user.GetBaseGrade(Eel), eHeroGradeType::magic);
    EXPECT_EQ(user.GetBaseGrade(KnightEpic), eHeroGradeType::unique);
    EXPECT_EQ(user.GetBaseGrade(2'405'099), eHeroGradeType::legendary); // of an unknown one its own
    EXPECT_EQ(user.cardSpecialInformationList_.size(), 5u);
    EXPECT_EQ(user.GetCardInformation(10, CardInformation::NORMAL, true)->cardID_, Shining);
    EXPECT_EQ(user.GetCardInformation(1, CardInformation::NORMAL, true)->cardID_, Level1); // below 10 nobody shines
}

TEST_F(Heroes, UnknownCardsAreNotMade)
{
    CardCreateInformation card;
    // A card that cannot be made keeps UID 0, which is how a caller can tell.
    card.MakeFirst(1'000'099, int64_t{5});
    card.MakeFirst(11, CardInformation::NORMAL, false);
    EXPECT_EQ(card.CardUID_, 0);
    card.MakeFirst(1, CardInformation::NORMAL, true);
    EXPECT_NE(card.CardUID_, 0);
    // The card is Level1 already, so there is nothing to change.
    EXPECT_FALSE(card.ChangeID(Level1));
    EXPECT_EQ(card.slotIndex_, -1);

    // A negative slot of whatever size becomes -1, the value for no slot.
    card.MakeCardCreateInformation(17, Knight, 12, 3, -3);
    EXPECT_EQ(card.dataHero_->Level, 12);
    EXPECT_EQ(card.cardCount_, 3);
    EXPECT_EQ(card.slotIndex_, -1);
}

TEST_F(Heroes, ComeAsRewardsInOneCardOrInMany)
{
    RewardList heroes;
    TableReward::MakeRewardHero("1000001=3,2103004=5,3300001=2,1000099=4", heroes);
    const auto cards = TableReward::MakeCardCreate(heroes);
    // Three single cards of Level1 and one Knight who carries his 5 as copies make four.
    ASSERT_EQ(cards.size(), 4u); // neither monsters nor unknown cards
    EXPECT_EQ(cards[2]->cardInfo_->cardID_, Level1);
    EXPECT_EQ(cards[3]->cardInfo_->cardID_, Knight);
    EXPECT_EQ(cards[3]->cardCount_, 5);
    // Here the copies are cards of their own and the monsters count too: 3 + 5 + 2 = 10, without
    // the unknown id.
    EXPECT_EQ(TableReward::MakeCard(heroes).size(), 10u);
}

TEST_F(Heroes, VipRewardsWaitForTheirLevel)
{
    for (const int id : {1, 2, 3})
    {
        DataGlobal::LstShopVip.Add(id, std::make_shared<ShopVip>());
        DataGlobal::LstShopVip.back().value->ID = id;
        // These are the points from one level to the next, not totals: 100 + 200 = 300 reaches
        // level 2, and level 3 ends the list at 600.
        DataGlobal::LstShopVip.back().value->Exp = id * 100;
    }
    user.VIPPoint() = 300;
    DataGlobal::InitVipLevel();
    EXPECT_EQ(DataGlobal::FindShopVip()->ID, 2);
    EXPECT_TRUE(DataGlobal::IsShopVipReward(2));
    EXPECT_FALSE(DataGlobal::IsShopVipReward(3));
    DataGlobal::FindShopVip()->IsReward = true;
    EXPECT_FALSE(DataGlobal::IsShopVipReward(2));
    EXPECT_FALSE(DataGlobal::IsEndShoVip());
    user.VIPPoint() = 600;
    EXPECT_TRUE(DataGlobal::IsEndShoVip());
}
