/*
 * Checks what cards and heroes derive from the digits of their ids, and how often a shining card
 * is drawn. The ids are taken apart and put together by DataHeroBase, while CardInformation works
 * out its kind, level and shine on construction.
 */
#include "base/Random.h"
#include "rules/DataBase.h"
#include "rules/merge/CardInformation.h"

#include <gtest/gtest.h>

namespace
{
// Fills in nothing but the id, so whatever a test reads from the card was derived from it.
CardInformation Card(int id) { return {id, 0, "", "", "", "", ""}; }
}

TEST(Cards, FollowFromTheirIds)
{
    // The ending 12 means level 10 and shining on a merged card, but nothing of the kind on
    // 4'101'012, which stays at level 1 without shine.
    static constexpr struct
    {
        int id;
        CardInformation::CARD_GRADE kind;
        int level;
        bool isShining;
    } cases[] = {{1'000'005, CardInformation::NORMAL, 5, false}, {1'000'010, CardInformation::NORMAL, 10, false},
        {1'000'012, CardInformation::NORMAL, 10, true}, {2'304'017, CardInformation::SPECIAL, 1, false},
        {4'101'012, CardInformation::NORMAL, 1, false}};
    for (const auto& [id, kind, level, isShining] : cases)
    {
        const CardInformation card = Card(id);
        EXPECT_EQ(card.cardGrade_, kind) << id;
        EXPECT_EQ(card.cardLevel_, level) << id;
        EXPECT_EQ(card.isHighLight, isShining) << id;
    }
}

// The merged card has level 7 by its id and still fights at 1.
TEST(Cards, FightAtTheLevelOfTheHeroOnlyWhenSpecial)
{
    CardInformation merged = Card(1'000'007), hero = Card(2'103'005);
    hero.cardLevel_ = 40;
    EXPECT_EQ(merged.GetLevel(), 1);
    EXPECT_EQ(hero.GetLevel(), 40);
}

TEST(HeroIds, SayKindTribeGradeAndFamily)
{
    // Read from the left: 2 is the kind, 1 the tribe, 5 the grade in the thousands, and 007 the
    // number. Leaving out the grade puts a 0 in its place.
    constexpr int legend = 2'105'007;
    EXPECT_EQ(DataHeroBase::GetIDToChar(legend), eCharacterType::HeroSpecial);
    EXPECT_EQ(DataHeroBase::GetIDToTribe(legend), eTribeType::human);
    EXPECT_EQ(DataHeroBase::GetIDToGrade(legend), eHeroGradeType::legendary);
    EXPECT_EQ(DataHeroBase::GetIDToNumber(legend), 7);
    EXPECT_EQ(DataHeroBase::MakeIDNoGrade(legend), 2'100'007);
    EXPECT_EQ(DataHeroBase::MakeID(eCharacterType::HeroSpecial, eTribeType::human, eHeroGradeType::epic, 7), 2'104'007);
    EXPECT_EQ(Card(2'304'017).CARDNOGRADE(), 2'300'017);
}

TEST(ShiningCards, ComeMoreOftenWithTheBuff)
{
    const DataBase base;
    const auto drawn = [&base](float buff) {
        // The same seed for every buff makes the counts repeatable.
        Random random(7);
        int count = 0;
        for (int i = 0; i < 100'000; i++) count += IsShiningDrawn(base, buff, random);
        return count;
    };
    EXPECT_NEAR(drawn(0), 510, 100);       // 51 in 10,000
    EXPECT_NEAR(drawn(0.9f), 510, 100);    // only whole levels count
    // The 10.5 counts as 10 levels, which add 450 to both sides: 51 + 450 = 501 and 10,000 + 450 =
    // 10,450. Of 100,000 draws that makes about 4,794.
    EXPECT_NEAR(drawn(10.5f), 4'794, 300); // 501 in 10,450
}
