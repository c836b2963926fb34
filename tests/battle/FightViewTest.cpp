// How a fight reads: who can be seen, and what is seen of a skill.
#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/TxtDamage.h"
#include "battle/units/UnitBase.h"
#include "battle/view/UnitBaseObject.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"

using FightView = PlayTest;

TEST_F(FightView, UnitsOnOneSpotAreShownApartAndTheirNumbersToo)
{
    Play({.stage = 128, .cards = {1, 2, 4, 5, 7}, .lane = {1, 2, 4, 5, 7}}, [](Player& player) {
        UnitBaseManager& lane = UnitBaseManager::Instance();
        UnitBaseData::Instance().mIsNoDeadOwn = UnitBaseData::Instance().mIsNoDeadOther = true;
        ASSERT_TRUE(player.WaitFor([&] { return lane.Unit(0, 0)->IsState(eState::Attack); }));
        const Vector3 spot{-2, 1.4f};
        for (UnitBase* hero : lane.Present(0))
        {
            hero->mIsNonMove = true;
            hero->SetPos(spot);
        }
        player.Wait(3);
        for (const UnitBase* hero : lane.Present(0))
        {
            EXPECT_EQ(hero->mPosition, spot);
            const Vector3 shown = hero->mObjectHero->Owner()->WorldPosition();
            for (const UnitBase* other : lane.Present(0))
                EXPECT_TRUE(other == hero || Vector2(shown - other->mObjectHero->Owner()->WorldPosition()).Length() > 1);
        }

        for (int hit = 0; hit < 3; hit++) lane.Unit(0, 0)->OnDamage(eDamageType::Attack1, 1000, false, nullptr);
        const auto numbers = Engine::Find("Damage")->GetAllBelow<TxtDamage>(false);
        ASSERT_GE(numbers.size(), 3);
        for (const TxtDamage* number : numbers)
            for (const TxtDamage* other : numbers)
                EXPECT_TRUE(other == number || (number->Owner()->Position() - other->Owner()->Position()).Length() > 30);
    });
}

TEST_F(FightView, ASkillIsSeenOnThoseWhomItKills)
{
    constexpr int pete = 2'403'043; // he burns all enemies
    Play({.stage = 1, .lane = {pete}, .heroes = {{pete, 1}}}, [](Player& player) {
        UnitBaseManager& lane = UnitBaseManager::Instance();
        UnitBaseData::Instance().mIsNoDeadOther = true;
        ASSERT_TRUE(player.WaitFor([&] { return lane.Unit(0, 0)->IsState(eState::SkillAttack); }, 30));
        UnitBaseData::Instance().mIsNoDeadOther = false;
        ASSERT_TRUE(player.WaitFor([&] { return !lane.IsAlive(1); }, 0.45));
        EXPECT_TRUE(player.WaitFor("inferno", 0.3));
    });
}
