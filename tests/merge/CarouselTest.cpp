/*
 * Follows the carousel of special heroes from its first showing to the moment when one of them
 * takes a place in the lane. The tab has to be clicked before there are cards to look at; after
 * that a drag or a call picks the middle card, and ChangeSpecialCard puts a hero into the deck.
 */
#include "merge/special/SpecialMergeCardItem.h"
#include "merge/special/Tab_SpecialPanel.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"
#include "ui/main/TabManager.h"

using Carousel = PlayTest;

TEST_F(Carousel, IsBuiltWhenShownSnapsToACardAndSendsItsHeroIntoTheLane)
{
    Play({.stage = 22, .lane = {9}, .heroes = {{2103005}, {2104005}, {2204015}, {2201014}, {2103011}, {2101003}}},
        [](Player& player) {
            TabManager& tabs = TabManager::Instance();
            Tab_SpecialPanel& carousel = *tabs.Owner()->GetBelow<Tab_2>()->GetSpecialPanel();
            const auto& cards = carousel.GetSpecialCardList();
            EXPECT_TRUE(cards.empty());
            // After a second to settle, the chosen card must be the last child and stand at 270,
            // half of a screen 540 wide.
            const auto expectInTheMiddle = [&](size_t index) {
                player.Wait(1);
                EXPECT_EQ(carousel.CurrentCardIndex(), int(index));
                EXPECT_EQ(carousel.specialContent_->Children().back(), cards.at(index)->Owner());
                EXPECT_NEAR(cards[index]->Owner()->WorldRect().Center().x, 270, 1);
            };
            tabs.ClickTab(4);
            expectInTheMiddle(0);
            player.Drag("Tab_2/Carousel", Vector2{-130, 0});
            expectInTheMiddle(1);
            carousel.OnSelectCardScroll(2, true);
            expectInTheMiddle(2);

            tabs.TabSpecialHero(0);
            const auto hero = cards[1]->GetCardInformation();
            // The lane holds a single 9 in place 0. A hero can replace it, but place 3 has nobody
            // to replace.
            EXPECT_FALSE(carousel.ChangeSpecialCard(3, hero)); // nobody stands there
            EXPECT_TRUE(carousel.ChangeSpecialCard(0, hero));
            EXPECT_EQ(UnitBaseData::Instance().FindMDeck(hero), 0);
            player.Wait(0.5);
            EXPECT_FALSE(player.Sees("Tab_2"));
        });
}
