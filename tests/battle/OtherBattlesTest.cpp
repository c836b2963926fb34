// The battle types that no screen starts, each fought in the real game to its end or its next wave; and the developer's battle.
#include "battle/lane/OtherBattles.h"
#include "battle/lane/TestBattle.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/lane/Walkers.h"
#include "battle/view/SODataEffect.h"
#include "battle/view/UnitBaseObject.h"
#include "engine/drawing/Graphic.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"
#include "tools/player/GivenBattle.h"

#include <set>

namespace
{
// The helpers are static, so the lambdas given to Play and WaitFor can call them without capturing
// the test.
class OtherBattle : public PlayTest
{
protected:
    static UnitBaseManager& Field() { return UnitBaseManager::Instance(); }
    static UnitBaseData& Given() { return UnitBaseData::Instance(); }
    static UnitBase& Monster(size_t place) { return *Field().mLstUnitBaseMonster.at(place); }
    static bool IsDecided() { return Field().IsGameEnd(); }
    // A new enemy may stand in the same unit object as the old one, so the UID tells them apart.
    // He must also be in play, not merely set up.
    static bool HasOtherEnemy(int64_t than) { return Field().Unit(1, 0)->UID() != than && Field().Unit(1, 0)->IsPlay(); }

    // High levels against stage 2 win, and low levels against stage 300 lose or hold out only
    // where the battle spares them. Each test picks the side it needs.
    const GivenAccount strong{.stage = 2, .lane = {9, 8, 7}}, weak{.stage = 300, .lane = {1, 2}};
};
}

TEST_F(OtherBattle, AStageEndsWhenASideIsDownOrTheTimeIsUp)
{
    Play(strong, [](Player& player) {
        StartGivenBattle(eBattleType::Stage);
        // The enemies don't fill the grid in order: the one at index 2 of the deck is unit 4, yet
        // walks to end position 2. Places 1 and 3 stay empty.
        EXPECT_EQ(Field().FindEmpty(1), (std::vector{1, 3}));
        EXPECT_EQ(Field().Unit(1, 4)->mEnd, Field().mPositionEnd[1][2]);
        EXPECT_EQ(Given().ArrsHeroID()[1][2], Field().Unit(1, 4)->ID());
        ASSERT_TRUE(player.WaitFor(IsDecided, 60));
        EXPECT_TRUE(Field().GetOtherBattles().IsWin());
        EXPECT_TRUE(player.WaitFor([] { return !Field().mIsPlay; }, 5));

        // The second start follows in the same game, so it also has to clear away the decided
        // battle before it.
        StartGivenBattle(eBattleType::Stage);
        // With a second to go, both sides are still standing. Time running out then counts as a
        // win for side 1, the enemies.
        Field().GetOtherBattles().mTimeBattle = 1;
        ASSERT_TRUE(player.WaitFor(IsDecided, 2));
        EXPECT_EQ(Field().GetOtherBattles().mWinIndex, 1);
    });
}

TEST_F(OtherBattle, AStartEndsAPauseOfAllGameTime)
{
    Play(strong, [](Player&) {
        // This kind of pause stops the engine's time and would last five seconds. A battle started
        // inside it would stand still from its first frame if the start didn't set the scale back
        // to 1.
        Field().SetPause(Field().Unit(0, 0), 5, true);
        ASSERT_EQ(Given().ENGINETIMESCALE(), 0);
        StartGivenBattle(eBattleType::Stage);
        EXPECT_EQ(Given().ENGINETIMESCALE(), 1);
    });
}

TEST_F(OtherBattle, ABigSkillHoldsTheFieldAndShowsItsEffectsOverItsCaster)
{
    Play({.stage = 300, .lane = {2103005}}, [](Player& player) {
        // Against stage 300 the hero might fall before his skill is ready.
        Given().mIsNoDeadOwn = true;
        StartGivenBattle(eBattleType::TestBattleMode);
        ASSERT_TRUE(player.WaitFor([] { return Field().GAMEPAUSE(); }, 30));
        // The layer is read while the field is held, because the caster's layer may be another one
        // then. The effect's layer, derived from it, must have the higher number to be drawn over
        // him.
        const std::string layer = Field().Unit(0, 0)->mObjectHero->GetSortingLayerID();
        EXPECT_GT(
            SortingLayer(SODataEffect::LayerName(layer, layer, eEffectPos::pivot, false)).number, SortingLayer(layer).number);
        EXPECT_TRUE(player.WaitFor([] { return !Field().GAMEPAUSE(); }, 10));
    });
}

TEST_F(OtherBattle, IdleAndScrollBringNewMonstersForTheFallen)
{
    Play(strong, [](Player& player) {
        for (const eBattleType type : {eBattleType::Idle, eBattleType::Scroll})
        {
            SCOPED_TRACE(NameOf(type));
            StartGivenBattle(type);
            std::set<int64_t> met;
            // WaitFor calls this again and again, so it gathers the UIDs over time and checks the
            // limit at each look. Nine different monsters with at most three alive at once can
            // only come from places filled anew.
            const auto isNineMet = [&] {
                for (const UnitBase* monster : Field().Present(1)) met.insert(monster->UID());
                EXPECT_LE(Field().FindAliveCnt(1), 3);
                return met.size() >= 9;
            };
            EXPECT_TRUE(player.WaitFor(isNineMet, 90));
            EXPECT_EQ(Field().FindAliveCnt(0), 3);
        }
    });
}

TEST_F(OtherBattle, InTheIdleBattlesHeroesAreStruckButNeverHurt)
{
    Play(weak, [](Player& player) {
        for (const eBattleType type : {eBattleType::Idle, eBattleType::Scroll, eBattleType::TestIdleMode})
        {
            SCOPED_TRACE(NameOf(type));
            StartGivenBattle(type);
            // Damage on the enemies proves that the fight is on, so the untouched health of the
            // weak heroes ten seconds later isn't due to a battle that never began.
            EXPECT_TRUE(player.WaitFor([] { return Field().RateHealth(1) < 1; }, 30));
            player.Wait(10);
            EXPECT_EQ(Field().FindAliveCnt(0), 2);
            EXPECT_EQ(Field().RateHealth(0), 1);
            EXPECT_FALSE(IsDecided());
        }
    });
}

TEST_F(OtherBattle, ThoseWhoPassGetTougherAndEachCostsAHundredthOfTheHealth)
{
    Play(weak, [](Player& player) {
        StartGivenBattle(eBattleType::Pass);
        Walkers& walkers = Field().GetWalkers();
        player.Wait(1.6);
        ASSERT_EQ(walkers.mPassCnt, 20);
        // Toughness rises in steps: the fifteenth walker still has the health of the first, and
        // the sixteenth has twice as much.
        EXPECT_FLOAT_EQ(Monster(14).mHealth, Monster(0).MAXHEALTH());
        EXPECT_FLOAT_EQ(Monster(15).mHealth, 2 * Monster(0).MAXHEALTH());

        // With no more ordinary walkers to come, the twenty-first must be a king.
        walkers.mSpawnCnt = 0;
        ASSERT_TRUE(player.WaitFor([&] { return walkers.mPassCnt == 21; }));
        EXPECT_EQ(Field().mLstUnitBaseMonster.back()->meUnitType, eUnitType::KingPass);
        // Puts the next king off for the length of a whole battle, so that the field can empty and
        // the count stays at 21.
        walkers.mSpawnKingTime = OtherBattles::BATTLETIME;
        ASSERT_TRUE(player.WaitFor([] { return Field().mLstUnitBaseMonster.empty(); }, 50));
        // Twenty-one have passed at a hundredth each: 1 - 0.21 = 0.79.
        EXPECT_NEAR(Field().RateHealth(0), 0.79f, 0.001f);

        // A loss of 0.8 is just more than the 0.79 left, so it decides the battle for side 1.
        walkers.SetHeroDecHealthPersent(0.8f);
        ASSERT_TRUE(player.WaitFor(IsDecided, 1));
        EXPECT_EQ(Field().GetOtherBattles().mWinIndex, 1);
    });
}

TEST_F(OtherBattle, ThoseWhoAttackOverrunTheHeroes)
{
    Play(weak, [](Player& player) {
        StartGivenBattle(eBattleType::Attack);
        Field().GetWalkers().ReCreateKingAttackData();
        EXPECT_EQ(Monster(5).mPos, 1); // kings are counted apart
        ASSERT_TRUE(player.WaitFor(IsDecided, 30));
        EXPECT_FALSE(Field().IsAlive(0));

        // Clearing takes the walkers' figures out of the list too, so only those of the heroes may
        // remain.
        Field().GetWalkers().ClearHeroDataAttack();
        EXPECT_EQ(Field().mLstObjectHero.size(), Field().Present(0).size());
    });
}

TEST_F(OtherBattle, AFallenWalkerSlidesBackAndLeavesHisFigureToTheNext)
{
    Play(strong, [](Player& player) {
        // Set before the start, so that a single walker comes with it, and then to 0, so that no
        // other takes a place or a figure before the test asks for one.
        Field().GetWalkers().mSpawnCnt = 1;
        StartGivenBattle(eBattleType::Attack);
        Field().GetWalkers().mSpawnCnt = 0;
        // Kept to be compared with the figure of the next walker, who has to take over this one
        // and make it visible again.
        const Ref<UnitBaseObject> figure = Monster(0).mObjectHero;
        ASSERT_TRUE(player.WaitFor([] { return !Monster(0).IsAlive(); }));
        const Vector3 fell = Monster(0).mPosition;
        player.Wait(1);
        EXPECT_NEAR(Monster(0).Distance(fell), 1.5f, 0.15f);
        // The figure is free for another only after the fallen walker has finished with it; by now
        // two seconds have gone by since his death.
        player.Wait(1);
        Field().GetWalkers().ReCreateAttackData();
        EXPECT_EQ(Monster(0).mObjectHero, figure);
        EXPECT_TRUE(Monster(0).IsActiveObjectHero());
    });
}

TEST_F(OtherBattle, TheFirstBossOutlastsThreeHeroesOfEachSlot)
{
    Play(weak, [](Player& player) {
        StartGivenBattle(eBattleType::Boss1);
        // Takes one of the three heroes of slot 0 away, so two entries are to be counted below.
        Given().ClearDeckBoss(0, 1);
        int entries = 0;
        Ref<UnitBaseObject> last;
        // Counts a hero whenever the slot shows a figure other than the one last seen. The
        // exchange stores the new figure in the same step, so none is counted twice, and an empty
        // figure means that nobody is left to come.
        const auto isSlotSpent = [&] {
            const Ref<UnitBaseObject> now = Field().Unit(0, 0)->mObjectHero;
            if (now && now != std::exchange(last, now)) entries++;
            return !now;
        };
        ASSERT_TRUE(player.WaitFor(isSlotSpent, 80));
        EXPECT_EQ(entries, 2);
        // A blow of twice his whole health must leave him at full health, so this battle can end
        // only by the clock or by the heroes' fall.
        Monster(0).DecHealthPersent(2, nullptr);
        EXPECT_EQ(Monster(0).HealthRate(), 1);
        ASSERT_TRUE(player.WaitFor(IsDecided, 90));
        EXPECT_EQ(Field().GetOtherBattles().BattleTime(), 0);
    });
}

TEST_F(OtherBattle, TheSecondBossFallsOrWins)
{
    // Each account gets a game of its own, so the second battle takes nothing over from the first.
    for (const bool isStrong : {true, false})
        Play(isStrong ? strong : weak, [isStrong](Player& player) {
            StartGivenBattle(eBattleType::Boss2);
            ASSERT_TRUE(player.WaitFor(IsDecided, 80));
            EXPECT_EQ(Field().GetOtherBattles().IsWin(), isStrong);
        });
}

TEST_F(OtherBattle, StandingHeroesMeetWaveAfterWaveAndTheStagesGoOnAfterwards)
{
    Play(strong, [](Player& player) {
        const int stage = Given().CurStage();
        StartGivenBattle(eBattleType::TOrvo);
        const int64_t hero = Given().GetDeck(2), first = Field().Unit(1, 0)->UID();
        // The hero is taken out of both the deck and the field before he is added again; he then
        // has to return to place 2.
        Given().ClearDeck(2);
        Field().RemoveHeroData(0, 2);
        Field().GetOtherBattles().AddTOrvoHeroData(hero);
        // A fixed sum makes the result countable whatever the stage would pay: 14 once the next
        // enemy is in play.
        Given().mTOrvoChapterMgr.mCurGold = 7;
        ASSERT_TRUE(player.WaitFor([=] { return HasOtherEnemy(first); }, 60));
        EXPECT_EQ(Given().mTOrvoChapterMgr.mGold, 14);
        // Heroes stand in this battle, so the newcomer is exactly at his end position and doesn't
        // walk in.
        EXPECT_EQ(Field().Unit(0, 2)->mPosition, Field().mPositionEnd[0][2]);
        player.Wait(0.1);
        EXPECT_EQ(Field().mLstObjectHero.size(), 5u);

        // The stage reached before the other battle must have been kept, and the lane has to win
        // on from there.
        Field().SetStart(eBattleType::ZOrna);
        EXPECT_EQ(Given().CurStage(), stage);
        EXPECT_TRUE(player.WaitFor([=] { return Given().CurStage() > stage; }, 90));
    });
}

TEST_F(OtherBattle, ADeveloperSetsTwoFiguresFaceToFaceAndOrdersBlows)
{
    Play(strong, [](Player& player) {
        StartGivenBattle(eBattleType::Boss1);
        TestBattle test;
        const UnitBase& hero = *Field().Unit(0, 0);
        const SceneObject &figure = *new SceneObject(hero.ResName()), &unknown = *new SceneObject("nobody at all");
        // One unknown name makes the whole call fail, and it must do so before anything changes:
        // the battle's own hero is still visible.
        EXPECT_FALSE(test.CreateTestData(figure, "", &unknown, "", 0, 0, 1, 1, 1));
        EXPECT_TRUE(hero.IsActiveObjectHero());

        // Without a target figure the caster's is used for both, so their IDs agree. The place 9
        // is beyond the grid and ends up as the last one, 4.
        ASSERT_TRUE(test.CreateTestData(figure, "", nullptr, "", -1, 9, 1, 2, 3));
        EXPECT_FALSE(hero.IsActiveObjectHero());
        EXPECT_EQ(test.mUnitBaseTarget.ID(), test.mUnitBaseCaster.ID());
        EXPECT_EQ(test.mUnitBaseTarget.mPosition, Field().mPositionEnd[1][4]);
        const Ref<UnitBaseObject> first = test.mUnitBaseCaster.mObjectHero;
        // A second call without clearing in between has to replace the figures of the first, which
        // is why one of each pair is kept for the check below.
        ASSERT_TRUE(test.CreateTestData(figure, "", &figure, "", 0, 0, 1, 2, 3));
        test.SetSubUnitBaseObject(true, true);
        const Ref<UnitBaseObject> second = test.mUnitBaseTarget.mObjectHero;
        player.Wait(0.5);
        test.ClearTestData();
        player.Wait(0.1);
        // The references turn empty once their objects are destroyed, so this shows that neither
        // pair of figures stayed in the scene.
        EXPECT_FALSE(first || second);
        EXPECT_TRUE(hero.IsActiveObjectHero());
        EXPECT_EQ(Field().TimeScale(), 1);

        Given().SetBattleType(eBattleType::TestBattleMode);
        test.SetStartTestMode();
        test.CreateTestData(true);
        test.CreateHeroData(figure.Name(), eAttackType::Long, true, 1);
        test.CreateAllyHeroData(figure.Name(), true, 1);
        EXPECT_EQ(Field().mLstObjectHero.size(), 4u);
        test.OnAttack1();
        test.OnSkill1(false);
        test.OnSkill(5, eSkillType::Skill1, false);
        // The ally, too, must have somebody to aim at after the ordered skill.
        EXPECT_TRUE(Field().Unit(0, 1)->mUnitBaseTarget);
        player.Wait(1);
    });
}

TEST_F(OtherBattle, TheDevelopersOverlayKnowsTheStageAndLaysOutItsCells)
{
    Play({.stage = 23, .lane = {1}}, [](Player& player) {
        TestBattle test;
        test.ShowTool(true);
        EXPECT_TRUE(test.GUIISSHOW());
        // Both numbers count from zero: for stage 23, 22 / 10 gives chapter 2 and the remainder
        // gives stage 2.
        EXPECT_EQ(std::pair(test.chapter, test.stage), std::pair(2, 2));
        player.Wait(2);

        // The numbers fit cells that start at 180, 100 and lie 170 and 65 apart. Column 2, row 1
        // gives 520, 165; column 0, row 3 gives 180, 295, which the offset of 5, -5 turns into
        // 185, 290.
        EXPECT_EQ(test.GetArea(2, 1), (Rect{520, 165, 150, 50}));
        EXPECT_EQ(test.GetArea(0, 3, {5, -5}, {40, 30}), (Rect{185, 290, 40, 30}));
        EXPECT_EQ(TestBattle::MakeTex(2, 3, {1, 1, 1, 0.5f}).Size(), Vector2(2, 3));
    });
}
