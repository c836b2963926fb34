// The main lane in the real game: waves, bosses, losses, returns and the board's edits in the midst of them.
#include "base/Random.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/BattleUIManager.h"
#include "battle/units/UnitBase.h"
#include "battle/view/UnitBaseObject.h"
#include "net/WebPacket.h"
#include "platform/local/EventLog.h"
#include "presentation/CameraManager.h"
#include "rules/DataGlobal.h"
#include "rules/battle/DataBattlePos.h"
#include "rules/merge/CardCreateInformation.h"
#include "rules/progress/StageRush.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"
#include "ui/popups/PopupManager.h"

#include <nlohmann/json.hpp>

namespace
{
UnitBaseManager& TheLane() { return UnitBaseManager::Instance(); }
UnitBaseData& Context() { return UnitBaseData::Instance(); }
int64_t Purse() { return DataUserMgr::Instance().Gold(); }

// Each call makes a new card, so two cards of one level are still different objects; lookups by
// card depend on that.
Lane::Card CardOfLevel(int level)
{
    auto card = std::make_shared<CardCreateInformation>();
    card->MakeFirst(1000000 + level, int64_t(-1));
    return card;
}

// Starts the lane anew with cards of these levels, whatever the board has put there.
void StartWith(const std::vector<int>& levels)
{
    // The old deck goes first, so slots beyond the given levels stay empty: {3, 2, 1} fills slots
    // 0 to 2. The deck has to be ready before SetStart, which begins the lane with it.
    Context().mMDeckBattle = {};
    for (size_t pos = 0; pos < levels.size(); pos++) Context().mMDeckBattle[pos] = CardOfLevel(levels[pos]);
    TheLane().SetStart(eBattleType::ZOrna);
}

// One striking hero is enough, and an empty side gives false. The stage change is ruled out as
// well, since a hero may still be in his Attack state when the lane has already begun to leave the
// stage.
bool IsEngaged()
{
    const auto strikes = [](UnitBase* unit) { return unit->IsState(eState::Attack); };
    return std::ranges::any_of(TheLane().Present(0), strikes) && !TheLane().mIsStageChange;
}

// Heroes who neither fall nor harm anybody in the time of a test.
void Stalemate(Player& player)
{
    // Both flags stay set after the return, so a test that wants the enemies to fall has to clear
    // mIsNoDeadOther itself. They don't hold back SetAllDead or SetStateDead, by which the tests
    // still fell these heroes.
    Context().mIsNoDeadOwn = Context().mIsNoDeadOther = true;
    StartWith({3, 2, 1});
    // ASSERT_TRUE returns from the function it stands in, so this helper must be void, and a
    // failure here ends the helper but not the test that called it.
    ASSERT_TRUE(player.WaitFor(IsEngaged));
}

// Counts every loss reported since the last ForgetReports, so a test with several losses has to
// forget the earlier ones first.
int LossesReported() { return int(std::ranges::count(LocalPlatform::Reported(), "stage_Fail", &ReportedEvent::name)); }

// Compares three counts: the units of both sides, the lane's list of views and the views really
// hanging in the scene. A view left behind by a removed unit, or a unit without a view, makes them
// differ.
void ExpectOneViewForEachUnit()
{
    const size_t units = TheLane().Present(0).size() + TheLane().Present(1).size();
    EXPECT_EQ(TheLane().mLstObjectHero.size(), units);
    size_t shown = 0;
    // The comparison adds 0 or 1, so children of the node that aren't unit views don't count.
    for (SceneObject* child : Engine::Find("Scene/Hero")->Children()) shown += child->Get<UnitBaseObject>() != nullptr;
    EXPECT_EQ(shown, units);
}
}

using MainLane = PlayTest;

TEST_F(MainLane, EachWavePaysOnceAndABossOnlyByTheServer)
{
    Play({.stage = 9}, [](Player& player) {
        StartWith({9, 9, 9});
        // The reward is read while the stage is still 9; its three waves must then bring exactly
        // three times that sum.
        const int64_t before = Purse(), wave = Context().RewardGold();
        ASSERT_TRUE(player.WaitFor([] { return Context().CurStage() == 10; }, 90));
        EXPECT_EQ(Purse() - before, 3 * wave);
        EXPECT_EQ(MusicHeard(), "bgm_stage_boss");

        // The boss is taken as soon as stage 10 begins, when he exists but is still hidden. The
        // camera's size is checked only once he is visible and the land has come to rest.
        UnitBase& boss = *TheLane().Present(1).at(0);
        EXPECT_FALSE(boss.IsActiveObjectHero());
        ASSERT_TRUE(player.WaitFor([&] { return boss.IsActiveObjectHero() && !TheLane().IsBGMoveTime(); }));
        EXPECT_FLOAT_EQ(CameraManager::Instance().mMainCamera->orthographicSize, Context().ZoomOut());

        ASSERT_TRUE(player.WaitFor([] { return Context().CurStage() == 11; }, 90));
        // The stage has already moved on to 11, yet the purse is unchanged: the boss's gold isn't
        // paid by the lane at the moment of his fall.
        EXPECT_EQ(Purse() - before, 3 * wave);
        EXPECT_EQ(MusicHeard(), "bgm_stage01");
        player.Wait(1.5); // before the next wave pays
        EXPECT_GT(Purse() - before, 3 * wave);
        // The purse in the game and the account's own record must agree once the boss's reward has
        // come in.
        EXPECT_EQ(player.Account()["gold"], Purse());
        EXPECT_TRUE(CameraManager::Instance().IsBaseOrthographicSize());
        ExpectOneViewForEachUnit();
    });
}

TEST_F(MainLane, ALossLeadsBackToTheChaptersFirstStage)
{
    // The lambdas capture nothing, so they convert to plain function pointers. Every cause must
    // lead to the same result: one report, no gold and a new start at stage 11.
    const std::pair<const char*, void (*)()> losses[] = {
        {"all heroes are down", [] { TheLane().SetAllDead(0); }},
        {"the time is up", [] { TheLane().mLimitTime = TheLane().mUpdateLimitTime + 1; }},
        {"the wave is gone in the same step",
            [] {
                // Both sides are emptied before the lane takes its next step. An enemy side
                // without anybody could pass for a beaten wave, but the fall of the heroes has to
                // come first.
                TheLane().SetAllDead(0);
                TheLane().ClearHeroData(1);
            }},
    };
    Play({.stage = 14}, [&](Player& player) {
        for (const auto& [cause, lose] : losses)
        {
            SCOPED_TRACE(cause);
            // The argument is one less than the stage: 13 gives stage 14. It is set anew for each
            // cause, because the previous loss has led back to stage 11.
            Context().SetChapter(13);
            Stalemate(player);
            // Forgotten only after the new fight stands, so that the count of one below belongs to
            // this loss alone.
            LocalPlatform::ForgetReports();
            const int64_t before = Purse();
            lose();
            // The beginning of the change has to be seen first. When only the time is up, the
            // heroes are still striking, and IsEngaged would be true at once, for the old fight.
            ASSERT_TRUE(player.WaitFor([] { return TheLane().mIsStageChange; }, 2));
            ASSERT_TRUE(player.WaitFor(IsEngaged));
            // The chapter that holds stage 14 begins at 11. All three heroes must be up again
            // there.
            EXPECT_EQ(Context().CurStage(), 11);
            EXPECT_EQ(TheLane().FindAliveCnt(0), 3);
            EXPECT_EQ(Purse(), before);
            ASSERT_EQ(LossesReported(), 1);
            EXPECT_EQ(std::ranges::find(LocalPlatform::Reported(), "stage_Fail", &ReportedEvent::name)->values.at("Stage"), "14");
            ExpectOneViewForEachUnit();
        }
    });
}

TEST_F(MainLane, ALossThatTheWayToTheTitleCutsShortIsNotToldFromThere)
{
    Play({.stage = 14}, [](Player& player) {
        Stalemate(player);
        TheLane().SetAllDead(0);
        // Half a second lets the loss get under way without finishing, so the way to the title
        // interrupts it.
        player.Wait(0.5);
        WebPacket::Instance().RoutineFailWebPacketPatch();
        ASSERT_TRUE(player.Reaches("Patch"));
        // Long enough for a report that was still pending to turn up.
        player.Wait(5);
        EXPECT_EQ(LossesReported(), 0); // nobody is signed in any more
    });
}

TEST_F(MainLane, TheFallenStayDownBetweenWavesAndRiseWithTheNextStage)
{
    Play({.stage = 3}, [](Player& player) {
        // The strong hero in the middle has to win the waves alone while the two beside him lie
        // fallen.
        StartWith({1, 9, 1});
        ASSERT_TRUE(player.WaitFor(IsEngaged));
        // Both references are kept through the whole test, even past a change of card in slot 2,
        // so the test relies on a slot keeping its unit object.
        UnitBase &fallen = *TheLane().Unit(0, 0), &merged = *TheLane().Unit(0, 2);
        fallen.SetStateDead();
        merged.SetStateDead();

        ASSERT_TRUE(player.WaitFor([] { return TheLane().IsBGMoveTime(); }, 60));
        // Positions are compared with a tolerance of two frames at 60 frames a second, which is a
        // thirtieth of the way covered in one second.
        const float speed = DataGlobal::BattlePos.StartMovePerSec, twoFrames = speed / 30;
        // Where the land will have carried him when it stops: his place now, less the speed times
        // the time left. At a speed of 6 with 2 seconds to go, that would be 12 units further
        // left.
        const float leftAt = fallen.mPosition.x - speed * TheLane().mBGMoveTime;
        ASSERT_TRUE(player.WaitFor([] { return !TheLane().IsBGMoveTime(); }));
        EXPECT_NEAR(fallen.mObjectHero->Owner()->WorldPosition().x, leftAt, twoFrames) << "he goes back with the land";

        // The fallen hero of slot 2 has gone back with the land too. His successor must not
        // inherit that place, or he would have a long walk to the fight.
        EXPECT_TRUE(TheLane().ChangeZOrnaHeroData(2, CardOfLevel(2)));
        EXPECT_FLOAT_EQ(merged.mPosition.x, TheLane().mAreaZOrna.x) << "a successor appears at the edge, not far behind it";

        // By the third wave the land has moved once more, which would have shifted the fallen hero
        // again if he still went along with it.
        ASSERT_TRUE(player.WaitFor([] { return Context().GetCurStageInWave() == 3 && !TheLane().IsBGMoveTime(); }, 60));
        EXPECT_FALSE(fallen.IsAlive());
        EXPECT_NEAR(fallen.mPosition.x, leftAt, twoFrames) << "out of sight he goes no further";
        ASSERT_TRUE(player.WaitFor([] { return Context().CurStage() == 4; }, 60));
        EXPECT_EQ(fallen.HealthRate(), 1);
        // Risen with the new stage, he comes from the left, so reaching the x of his end position
        // means that he is back in line.
        EXPECT_TRUE(player.WaitFor([&] { return fallen.mPosition.x >= TheLane().mPositionEnd[0][0].x; }, 2.5));
    });
}

TEST_F(MainLane, AWaveOfNobodyPaysNothingAndWaits)
{
    Play({.stage = 3}, [](Player& player) {
        StartWith({5});
        // With the list of waves cleared, the restart finds no enemies to set up. An empty side
        // must not count as a beaten one, or gold and stages would run on without a fight.
        Context().Chapters().mLstWave.clear();
        TheLane().ResetZOrnaStart();
        const int64_t before = Purse();
        player.Wait(10);
        EXPECT_EQ(Purse(), before);
        EXPECT_EQ(Context().CurStage(), 3);
        EXPECT_EQ(Context().GetCurStageInWave(), 1);
    });
}

TEST_F(MainLane, CardsComeChangeAndGoAtAnyMoment)
{
    // Each function brings the lane to one moment with levels 3, 2 and 1 in slots 0 to 2; the same
    // edits then follow. Stalemate already has the right signature and stands in the table as it
    // is.
    const std::pair<const char*, void (*)(Player&)> moments[] = {
        {"while the heroes walk in",
            [](Player& player) {
                StartWith({3, 2, 1}), player.Wait(0.3);
            }},
        {"while the wave comes",
            [](Player& player) {
                StartWith({3, 2, 1}), player.Wait(1.5);
            }},
        {"in the fight", Stalemate},
        {"while they are down",
            [](Player& player) {
                Stalemate(player);
                // These are the very slots that are edited next, one by a merge and one by a
                // removal. Slot 2 stays up, so the stage isn't lost.
                for (const int pos : {0, 1}) TheLane().Unit(0, pos)->SetStateDead();
                player.Wait(0.5);
            }},
    };
    Play({.stage = 5}, [&](Player& player) {
        for (const auto& [moment, reach] : moments)
        {
            SCOPED_TRACE(moment);
            reach(player);
            // The slots go from 3, 2, 1 to 8, 2, 1 by the merge, to 8, none, 1 by the removal, and
            // to 8, 7, 1 as the added card takes the first free slot. The swap of 1 and 4 then
            // leaves 8 in slot 0, 1 in slot 2 and 7 in slot 4, with 1 and 3 empty.
            const Lane::Card merged = CardOfLevel(8), added = CardOfLevel(7);
            EXPECT_TRUE(TheLane().ChangeZOrnaHeroData(0, merged));
            TheLane().RemoveZOrnaHeroData(Context().GetMDeck(1));
            EXPECT_TRUE(TheLane().AddZOrnaHeroData(added));
            EXPECT_FALSE(TheLane().SetZOrnaHeroData(2, CardOfLevel(1))) << "the slot is taken";
            EXPECT_TRUE(TheLane().SwapZOrnaHeroData(1, 4));
            EXPECT_FALSE(TheLane().SwapZOrnaHeroData(1, 3)) << "both are empty";
            ExpectOneViewForEachUnit();

            // From here on the enemies can fall, and the gold that comes in shows that the edited
            // lane is able to win a wave.
            Context().mIsNoDeadOther = false;
            const int64_t before = Purse();
            ASSERT_TRUE(player.WaitFor([&] { return Purse() > before; }, 30));
            player.Wait(1.2);
            EXPECT_EQ(TheLane().FindAliveCnt(0), 3);
            EXPECT_EQ(TheLane().Unit(0, 0)->mDataHero, merged->dataHero_);
            // The lookup by card has to follow the swap, and the unit must have walked to the
            // height of its new slot, not only changed its index.
            EXPECT_EQ(TheLane().FindZOrnaHeroDatas(added), TheLane().Unit(0, 4));
            EXPECT_NEAR(TheLane().Unit(0, 4)->mPosition.y, TheLane().mPositionEnd[0][4].y, 0.1);
        }

        TheLane().SetAllDead(0);
        EXPECT_FALSE(TheLane().AddZOrnaHeroData(CardOfLevel(1))) << "the stage is lost";
        // The refused card must not have slipped into the deck either: it still holds the three
        // from the last round.
        EXPECT_EQ(Context().TotalMDeck(), 3);
    });
}

TEST_F(MainLane, AReturnWaitsForTheTribeEvenWhenItCutsALossShort)
{
    Play({.stage = 64}, [](Player& player) {
        // -1 means a return without any loss; the other values are the seconds between the loss
        // and the return, so that the return cuts in at different points of the loss's course.
        for (const double sinceTheLoss : {-1.0, 0.5, 1.9, 2.6, 3.4})
        {
            SCOPED_TRACE(sinceTheLoss);
            Context().SetChapter(63);
            Stalemate(player);
            if (sinceTheLoss >= 0) TheLane().SetAllDead(0), player.Wait(sinceTheLoss);
            Context().SetStartStage(1);
            BattleUIManager::Instance().HidePopupAlarm(); // as the return's button does
            TheLane().ReturnZOrnaData(true, false);
            player.Wait(10);
            // Ten seconds on, the lane must still be waiting with its heroes out of sight, even if
            // the interrupted loss would long since have begun a new fight.
            EXPECT_TRUE(TheLane().mIsStageChange && TheLane().mIsReturnAndImmediate);
            for (UnitBase* hero : TheLane().Present(0)) EXPECT_FALSE(TheLane().IsScreenArea(hero->mPosition));

            // Only the player's choice of a stage and the entrance button end the wait.
            player.Touch("StageSelectListItem_1/Go");
            player.Touch("mBtn_Entrance");
            ASSERT_TRUE(player.WaitFor(IsEngaged));
            EXPECT_EQ(Context().CurStage(), 1);
            ExpectOneViewForEachUnit();
        }
    });
}

TEST_F(MainLane, ABossWhoFallsAsThePlayerReturnsHasBeenBeaten)
{
    Play({.stage = 60}, [](Player& player) {
        StartWith({10, 10});
        ASSERT_TRUE(player.WaitFor(IsEngaged, 30));
        TheLane().SetAllDead(1);
        // The return is sent a tenth of a second after the boss's fall, while the win is still
        // being played out.
        player.Wait(0.1);
        WebPacket::Instance().Send_stage_stagereturn(0, {}, {}, {});
        ASSERT_TRUE(player.WaitFor([] { return TheLane().mIsMoveEnd; }));
        player.Wait(0.6);
        // The win has to be on record on both sides, in the account and in the game's own state,
        // although the player has left the stage.
        EXPECT_EQ(player.Account()["best"][0], 60);
        EXPECT_EQ(Context().ArriveMaxStage(), 60);
        for (const SceneObject* coin : Engine::Find("Scene/Coins")->Children()) EXPECT_FALSE(coin->IsActive());
    });
}

TEST_F(MainLane, ABossWhoFallsInTheLastSecondIsBeaten)
{
    Play({.stage = 60}, [](Player& player) {
        Context().SetChapter(9);
        StartWith({10, 10});
        ASSERT_TRUE(player.WaitFor(IsEngaged, 30));
        // Half a second is left when the boss falls. If the clock could still decide the stage
        // while he goes down, the loss would lead back to stage 1 and never to 11.
        TheLane().mUpdateLimitTime = TheLane().mLimitTime - 0.5f;
        TheLane().SetAllDead(1);
        EXPECT_TRUE(player.WaitFor([] { return Context().CurStage() == 11; }, 3));
    });
}

TEST_F(MainLane, ARushGoesOnByItselfAndASecondOneIsIgnored)
{
    Play({.stage = 64}, [](Player& player) {
        Context().SetChapter(9);
        StartWith({3});
        // Stage 10 has been reached here by SetChapter and not by winning stage 9.
        EXPECT_EQ(MusicHeard(), "bgm_stage01") << "a boss's music follows a won stage alone";
        Context().SetChapter(2);
        Stalemate(player);
        // Worked out before the rush is sent, from stage 3, since the current stage changes on the
        // way.
        const int target = Context().CurStage() + StageRush::Reach(DataGlobal::Base, 0);
        WebPacket::Instance().Send_stage_stagerush(0, Context().CurStage(), {}, {}, {});
        ASSERT_TRUE(player.WaitFor([] { return TheLane().mIsMoveEnd; }));
        // Taken as an ordinary return, this call would leave the lane waiting for the player to
        // choose a stage. That a fight begins with no touch, and at the rush's target, shows that
        // it was ignored.
        TheLane().ReturnZOrnaData(true, false);
        ASSERT_TRUE(player.WaitFor(IsEngaged));
        EXPECT_EQ(Context().CurStage(), target);
    });
}

TEST_F(MainLane, FightsOnUnseenWhileAModeIsOpen)
{
    Play({.stage = 8}, [](Player& player) {
        StartWith({9, 9});
        // From here the shown lane is the mode's own, while the main lane goes on with its fight.
        // Calls on TheLane() still reach the main one.
        TheLane().SetDeckSettingManagerType(eBattleType::ZOrna_DarkCrack);
        const Lane::Card raider = CardOfLevel(4);
        EXPECT_TRUE(TheLane().ShownLane().AddZOrnaDeckHeroData(raider));
        EXPECT_FALSE(TheLane().ShownLane().AddZOrnaDeckHeroData(raider));
        EXPECT_EQ(TheLane().LaneOf(TheLane().FindZOrnaHeroDatas(raider)), &TheLane().ShownLane());
        EXPECT_TRUE(TheLane().ChangeZOrnaHeroData(1, CardOfLevel(10))) << "the board merges on by itself";
        // The total speaks for the deck of the open mode, which holds the raider alone; after the
        // change back to ZOrna it is 2 again.
        EXPECT_EQ(Context().TotalMDeck(), 1);

        // Stage 10 would bring the boss's wider view if it were seen. The camera belongs to the
        // open mode now and has to keep its base size.
        ASSERT_TRUE(player.WaitFor([] { return Context().CurStage() == 10 && !TheLane().IsBGMoveTime(); }, 120));
        EXPECT_TRUE(CameraManager::Instance().IsBaseOrthographicSize());
        TheLane().SetAllDead(0);
        player.Wait(0.1);
        // A tenth of a second is enough: unseen, the lane goes straight back to the first stage of
        // its chapter, and the loss isn't reported.
        EXPECT_EQ(Context().CurStage(), 1) << "without a curtain";
        player.Wait(2);
        EXPECT_EQ(LossesReported(), 0);

        TheLane().SetStartManagerType(eBattleType::ZOrna);
        EXPECT_EQ(&TheLane().ShownLane(), &TheLane());
        EXPECT_EQ(Context().TotalMDeck(), 2);
        EXPECT_TRUE(TheLane().Unit(0, 0)->IsActiveObjectHero());
    });
}

TEST_F(MainLane, AStageTakesItsTimeAtAnySpeedAndFrameRate)
{
    Play({.stage = 16}, [](Player&) {
        // Gives the game time of four fights together: frames divided by the frame rate, times the
        // time scale. At 60 frames a second, 3600 frames at scale 1 make 60 seconds, and so would
        // 1800 frames at scale 2.
        const auto battleSeconds = [](bool isBoosted, float framesASecond) {
            int frames = 0;
            // The same four seeds are used for each setting, and their sum evens out the luck of a
            // single fight.
            for (const uint64_t luck : {5, 6, 7, 8})
            {
                Context().SetSpeed(isBoosted);
                Context().SetChapter(15);
                // Seeded before the start, so that the first draws of the fight come from the seed
                // too.
                Random::Shared().Seed(luck);
                StartWith({7, 6, 6});
                // The count runs on over all four fights, and so does the limit of 90000, which
                // ends the loop if a stage never finishes; the check below then fails.
                for (; Context().CurStage() == 16 && frames < 90000; frames++) Engine::Step(1, 1 / framesASecond);
                EXPECT_EQ(Context().CurStage(), 17);
            }
            return float(frames) / framesASecond * Context().TIMESCALE();
        };
        const float usual = battleSeconds(false, 60);
        EXPECT_NEAR(battleSeconds(true, 60), usual, usual / 10);
        // Frame rates far apart on either side of 60 may differ by no more than a tenth of the
        // usual time.
        EXPECT_NEAR(battleSeconds(false, 30), battleSeconds(false, 144), usual / 10);
    });
}

TEST_F(MainLane, StandsUntilTheLastWindowThatHoldsItHasGone)
{
    Play({.stage = 5}, [](Player& player) {
        PopupManager::Instance().ShowPopupReturn();
        PopupManager::Instance().ShowPopup1010SMerge();
        // The values are those before each step back: with two windows open the game stands, with
        // one left it still stands, and with none it runs.
        for (const bool stands : {true, true, false})
        {
            player.Wait(0.5);
            EXPECT_EQ(Context().TIMESCALE() == 0, stands);
            player.Back();
        }
    });
}

TEST_F(MainLane, StandsStillAtSpeedZeroAndUntilTheLastCasterIsDone)
{
    Play({.stage = 5}, [](Player& player) {
        StartWith({3, 2, 1});
        // While the land moves, the enemy's place changes with it, so an unchanged x is proof of a
        // standstill.
        ASSERT_TRUE(player.WaitFor([] { return TheLane().IsBGMoveTime(); }));
        const UnitBase& enemy = *TheLane().Present(1).at(0);
        const auto standsFor = [&](double seconds) {
            const float x = enemy.mPosition.x;
            player.Wait(seconds);
            // The exact comparison is intended: a lane that stands must not move him by even the
            // smallest step.
            return enemy.mPosition.x == x;
        };
        TheLane().SetSpeed(0);
        EXPECT_TRUE(standsFor(1));
        TheLane().ResetSpeed();
        EXPECT_FALSE(standsFor(0.1));

        // The two pauses overlap and aren't added up. After 1.9 seconds the first has run out but
        // the second still holds; at 2.1 the lane must be moving.
        TheLane().SetGamePause(TheLane().Unit(0, 0), 1);
        TheLane().SetGamePause(TheLane().Unit(0, 1), 2);
        EXPECT_TRUE(standsFor(1.9));
        // The first caster's own second is over, so he has to stand still like the others for the
        // rest of the second caster's pause.
        EXPECT_TRUE(TheLane().Unit(0, 0)->GAMEPAUSE());
        EXPECT_EQ(TheLane().Unit(0, 1)->mObjectHero->GetSortingLayerID(), "OverScreenSFXCurtain1");
        EXPECT_FALSE(standsFor(0.2));

        TheLane().SetGamePause(TheLane().Unit(0, 2), 9);
        // His pause has nearly nine seconds to go, but it must end with him, or his death would
        // leave the lane standing.
        TheLane().Unit(0, 2)->SetStateDead();
        EXPECT_FALSE(standsFor(0.1));
    });
}

TEST_F(MainLane, WhoStandsLowerIsDrawnInFrontAlsoInACrowd)
{
    Play({.stage = 5}, [](Player&) {
        StartWith({1});
        const UnitBaseObject& hero = *TheLane().Unit(0, 0)->mObjectHero;
        EXPECT_EQ(hero.GetSortingLayerID(), "Layer02") << "one of the two enemies stands behind him";

        TheLane().ClearHeroData(1);
        // Twenty figures stand a tenth of a unit apart, from 0.95 below the hero's height to 0.95
        // above it. The offset of 9.5 keeps any of them from sharing his height, so ten are behind
        // him and ten in front.
        for (int i = 0; i < 20; i++)
        {
            UnitBaseObject* walker = TheLane().CreateObjectHero(Context().mArrsDeckHero[0][0]);
            walker->SetPosition({3, TheLane().mPositionEnd[0][0].y + 0.1f * (float(i) - 9.5f), 0});
            TheLane().AddObjectHero(Lane::GridKey(-1), walker);
        }
        TheLane().ResetLayer();
        std::vector<std::string> layers;
        for (const Ref<UnitBaseObject>& view : TheLane().mLstObjectHero) layers.push_back(view->GetSortingLayerID());
        // The names carry two digits, so their order as text is also their order as numbers.
        EXPECT_TRUE(std::ranges::is_sorted(layers));
        EXPECT_EQ(hero.GetSortingLayerID(), "Layer07");
        EXPECT_EQ(std::ranges::count(layers, "Layer07"), 1);
        // Twenty-one figures have to fit without going past Layer16, so some must share a layer;
        // the hero is not among those.
        EXPECT_LE(layers.back(), "Layer16");
    });
}
