/*
 * Follows a dispatch from offer to reward: heroes are put into places by tribe, the offer is set
 * under way with a remaining time, and the clock carries it to its end. The offers sit in a shared
 * list, through which one offer learns that a hero is prepared or away in another. The clock is
 * held at a fixed moment and moved by hand, so remaining times are exact.
 */
#include "base/DateTime.h"
#include "rules/DataGlobal.h"
#include "rules/modes/ExplorationTable.h"
#include "tests/rules/SomeHeroes.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class Dispatches : public testing::Test
{
protected:
    void SetUp() override { Clock::Hold(DateTime::From(2024, 5, 10)); }

    // The tribes and the grade are filled in before ClearTable is called, and the offer goes into
    // the shared list because the checks across offers look there. The caller and the list hold
    // the same object, so later changes to it count in both.
    std::shared_ptr<ExplorationTable> Offer(int id, std::vector<eTribeType> tribes, eHeroGradeType grade = eHeroGradeType::rare)
    {
        auto offer = std::make_shared<ExplorationTable>();
        offer->ID = id;
        offer->LstTribe = std::move(tribes);
        offer->eGrade = grade;
        offer->Time = 3725;
        offer->ClearTable();
        DataGlobal::LstMakeExploration.Add(id, offer);
        return offer;
    }
};
constexpr auto Fish = eTribeType::fish, Human = eTribeType::human;
}

TEST_F(Dispatches, ThatWantThreeFishFindNoneForTwo)
{
    const auto offer = Offer(1, {Fish, Fish, Fish});
    // Eel and Carp are fish, Knight is not: two for three places gives no one at all, not a
    // half-filled team.
    EXPECT_THAT(offer->FindAutoDispach({Eel, Knight, Carp}), IsEmpty());
    EXPECT_THAT(offer->FindAutoDispach({Eel, Knight, Carp, Shark}), ElementsAre(Eel, Carp, Shark));

    offer->eGrade = eHeroGradeType::unique;
    // The higher grade rules out Eel, which leaves two fish for three places.
    EXPECT_THAT(offer->FindAutoDispach({Eel, Carp, Shark}), IsEmpty());
}

TEST_F(Dispatches, TakeHeroesWhereTheirTribeIsWanted)
{
    const auto offer = Offer(1, {Fish, Human, Fish}, eHeroGradeType::unique);
    EXPECT_FALSE(offer->AddHero(Eel)); // below the grade
    EXPECT_TRUE(offer->AddHero(Knight));
    EXPECT_TRUE(offer->AddHero(Carp));
    // Each hero takes the first free place of its tribe, whatever the order of adding, and 0 marks
    // a free one.
    EXPECT_THAT(offer->LstTribeHero, ElementsAre(Carp, Knight, 0));
    EXPECT_TRUE(offer->RemoveHero(Carp));
    // Shark gets the place that Carp left, so Carp then returns to the last one.
    EXPECT_TRUE(offer->AddHero(Shark));
    EXPECT_TRUE(offer->AddHero(Carp));
    EXPECT_FALSE(offer->AddHero(Carp)); // full
}

TEST_F(Dispatches, KeepTheirHeroesAwayAlsoWhenTheyRiseInGrade)
{
    const auto first = Offer(1, {Fish}), second = Offer(2, {Fish}), third = Offer(3, {Fish});
    EXPECT_TRUE(first->AddHero(Carp));
    // While nothing is under way, AddHero lets two offers prepare the same hero; AddEnableHero is
    // the stricter call and refuses.
    EXPECT_TRUE(second->AddHero(Carp));
    EXPECT_FALSE(third->AddEnableHero(Carp)); // prepared elsewhere

    first->eFind = eFind::find;
    first->SetTime(60);
    EXPECT_FALSE(third->AddHero(Carp));
    // An id 1'000 higher is the same hero in another grade, so it counts as away too.
    EXPECT_FALSE(third->AddHero(Carp + 1'000));
    EXPECT_THAT(third->FindAutoDispach({Carp + 1'000}), IsEmpty());
    // Once the dispatch is under way, its team can't be changed.
    EXPECT_FALSE(first->RemoveHero(Carp));
}

TEST_F(Dispatches, EndOnTheClock)
{
    const auto offer = Offer(1, {Fish});
    EXPECT_EQ(offer->DiffTime(), "01:02:05");
    offer->AddHero(Carp);
    offer->eFind = eFind::find;
    offer->SetTime(3725);
    Clock::Move(745);
    // The remaining time follows the clock and not the 0.02 passed in: 3725 - 745 = 2980, and 745
    // / 3725 is a rate of 0.2.
    offer->Update(0.02f);
    EXPECT_EQ(offer->CurTime, 2980);
    EXPECT_FLOAT_EQ(offer->Rate(), 0.2f);
    Clock::Move(2980);
    offer->Update(0.02f);
    EXPECT_TRUE(offer->IsEnableReward());
    EXPECT_FALSE(offer->IsHero(Carp)); // free before the reward is taken

    offer->AddHero(Carp);
    offer->eFind = eFind::find;
    // A remaining time of 0 opens the reward at once, without Update. The hero stays listed in the
    // offer here, but no longer counts as away.
    offer->SetTime(0); // told by the server
    EXPECT_TRUE(offer->IsEnableReward());
    EXPECT_TRUE(offer->IsHero(Carp));
    EXPECT_FALSE(DataGlobal::IsExplorationHero(Carp));
}

TEST_F(Dispatches, AreOverWhenEveryRewardIsTaken)
{
    // Needs a shared list without open offers at the start.
    EXPECT_TRUE(DataGlobal::IsEndExploration());
    const auto offer = Offer(1, {Fish});
    EXPECT_FALSE(DataGlobal::IsEndExploration());
    offer->SetReward();
    EXPECT_TRUE(DataGlobal::IsEndExploration());
}

TEST_F(Dispatches, FillTheirGaugeWhileTheyAreUnderWay)
{
    const auto offer = Offer(1, {Fish});
    offer->Time = 400;
    EXPECT_EQ(offer->Rate(), 0);
    offer->eFind = eFind::find;
    offer->SetTime(300);
    // SetTime gives what is left, so 400 - 300 = 100 of 400 seconds have passed.
    EXPECT_FLOAT_EQ(offer->Rate(), 0.25f);
    Clock::Move(500);
    // The clock is now 200 seconds past the end; the rate stops at 1, and without a call of
    // Update.
    EXPECT_EQ(offer->Rate(), 1);
}
