// The raid from its deck to its end, and both modes on the main lane's own grid.
#include "base/Text.h"
#include "battle/skills/UnitBaseSkill.h"
#include "modes/AdventureManager.h"
#include "net/WebPacket.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataUserMgr.h"
#include "tests/modes/ModePlay.h"

using namespace ModePlay;
using RaidFight = PlayTest;

namespace
{
// The boss is looked up anew at every call, in whichever lane is on the screen, so call this only
// once a run has put him there; nothing here checks for an empty lane.
UnitBase& RaidBoss() { return *Lanes().ShownLane().mLstUnitBaseMonster.at(0); }

// The ranking is fetched first because its answer brings the raid's state, such as the deck of the
// last run; the second of waiting lets it arrive before the deck screen opens. With 0 heroes
// nothing is picked and the deck stays as it came.
void OpenRaidDeck(Player& player, int heroes)
{
    WebPacket::Instance().Send_worldboss_ranking();
    player.Wait(1);
    AdventureManager::Instance().SetDarkCrackDeckSetting();
    Pick(player, heroes);
}

// Gold, stones and diamonds of the first boss's thresholds up to there.
std::string WonBelow(float damage)
{
    // A good that no threshold pays is created as 0 by the lookup in the text below, so it reads
    // "x0" and does not go missing.
    std::map<int, int64_t> goods;
    for (const auto& wave : *Battles().mZOrnaDarkCrackMgr.mLstDarkCrackWave.FindKey(1))
        for (const auto& [id, count] : wave->LstItem)
            if (wave->Damage <= damage) goods[id] += count;
    return Format("x{0}|x{1}|x{2}", goods[10001], goods[10016], goods[10002]);
}

// Skills for anyone but an enemy pass unasked, and so does an empty list. The search stops at the
// first skill whose target list stays empty.
bool FindTargets(const SkillList& skills) // all that are meant for an enemy
{
    return std::ranges::all_of(skills, [](const auto& skill) {
        if (skill.value->meArouseObjectType != eArouseObjectType::enemy) return true;
        // The list is filled here and now, so the answer belongs to the place where the hero
        // stands at this moment and not to an earlier strike.
        skill.value->MakeTarget();
        return !skill.value->mLstUnitBaseTarget->empty();
    });
}
}

TEST_F(RaidFight, TheBossNeverFallsAndTheClockEndsTheRun)
{
    Play(Veteran(), [](Player& player) {
        // With heroes who cannot die, only the clock is left to end the run.
        Battles().mIsNoDeadOwn = true;
        OpenRaidDeck(player, 5);
        Begin(player);
        EXPECT_EQ(player.Account()["raid"]["tries"], 1);
        // Whichever comes first ends the wait. If it is the damage, the clock still stands at 60
        // and the next check fails, which is how a blow before his arrival is caught.
        ASSERT_TRUE(player.WaitFor([] { return Lanes().DarkCrackTime() < 60 || Lanes().DamageCurDarkCrack() > 0; }));
        EXPECT_LT(Lanes().DarkCrackTime(), 60) << "he is hit before he has come";
        player.Wait(1);
        // About 14.3 seconds have now run off the clock: 60 - 14.3 = 45.7, shown in whole seconds
        // as 45.
        player.Wait(13.3);
        EXPECT_EQ(player.TextOf("DarkCrack/Clock"), "00:00:45");
        // His bar is still full after these seconds of fighting, though the damage is counted, as
        // the end of the test shows.
        EXPECT_EQ(RaidBoss().HealthRate(), 1);
        EXPECT_EQ(RaidBoss().mPosition, Lanes().ShownLane().mPositionEnd[1][0]);
        for (UnitBase* hero : Lanes().ShownLane().Present(0)) EXPECT_TRUE(hero->IsTarget()) << "all reach him";

        // The first Back pauses and the second resumes. The 3.3 seconds between them must add
        // neither damage nor playing time.
        player.Back();
        const float paused = Lanes().DamageCurDarkCrack();
        player.Wait(1);
        player.Wait(2.3);
        EXPECT_EQ(Lanes().DamageCurDarkCrack(), paused);
        player.Back();

        // 14.3 + 45 = 59.3 seconds played, just short of the end; the 3 seconds after it carry the
        // run past 60. Had the pause counted, the run would be over here already.
        player.Wait(45);
        EXPECT_FALSE(Lanes().ShownLane().IsGameEnd());
        player.Wait(3);
        EXPECT_GT(Lanes().DamageCurDarkCrack(), 0);
        // The lane counts in single precision, so the saved total is read as a float before the
        // two are compared.
        EXPECT_FLOAT_EQ(player.Account()["raid"]["total"].get<float>(), Lanes().DamageCurDarkCrack());
    });
}

// The heroes stand round him and never walk, so a skill that looks along the lane may miss him for good.
TEST_F(RaidFight, EveryHerosSkillsFindTheBossFromEveryPlace)
{
    Play(Veteran(), [](Player& player) {
        std::map<int, int> heroes; // one grade of each
        // The last three digits tell heroes apart: 2104005 gives 5 and 2204015 gives 15. A later
        // card with the same digits replaces the earlier one.
        for (const auto& card : DataUserMgr::Instance().cardInformationList_)
            if (card->cardGrade_ == CardInformation::SPECIAL) heroes[card->cardID_ % 1000] = card->cardID_;
        Battles().mIsNoDeadOwn = true;
        Lanes().SetSpeed(0);
        OpenRaidDeck(player, 0);
        for (const auto& [number, id] : heroes)
        {
            // Five cards of the same hero fill the deck, one object to a place, so a single run
            // tries him in every place.
            for (auto& card : Battles().mMDeckDarkCrack)
                (card = std::make_shared<CardCreateInformation>())->MakeFirst(id, int64_t(-1));
            // The run is started directly, without the start button, so the heroes can be tried
            // one after another without using up the day's tries on the deck screen.
            Lanes().SetStartManagerType(eBattleType::ZOrna_DarkCrack);
            // Damage proves that the boss has come and can be struck; before that a skill would
            // find nobody and the check would say nothing about places.
            ASSERT_TRUE(player.WaitFor([] { return Lanes().DamageCurDarkCrack() > 0; }));
            ASSERT_EQ(Lanes().ShownLane().TotalHero(), 5);
            // The skills a hero keeps in mLstRandom are a list apart from his own, so both must be
            // searched.
            for (UnitBase* hero : Lanes().ShownLane().Present(0))
                EXPECT_TRUE(FindTargets(*hero) && FindTargets(hero->mLstRandom)) << id << " at " << hero->mPos;
        }
    });
}

TEST_F(RaidFight, OneHitPaysEveryThresholdThatItPasses)
{
    Play(Veteran(), [](Player& player) {
        OpenRaidDeck(player, 1);
        Begin(player);
        ASSERT_TRUE(player.WaitFor([] { return RaidBoss().mIsPlay; }));
        // Both fighters are switched off only after the boss has begun to play, so that from here
        // on his health changes by the test's hand alone.
        Lanes().ShownLane().Unit(0, 0)->mIsPlay = RaidBoss().mIsPlay = false; // nobody strikes but the test
        player.Wait(1);                                                       // a blow may be under way
        RaidBoss().SetHealth(RaidBoss().mHealth + Lanes().DamageCurDarkCrack());
        // A positive number wounds him and a negative one heals him. The short wait lets the sheet
        // take up the new sum before it is read.
        const auto hit = [&](float damage) {
            RaidBoss().SetHealth(RaidBoss().mHealth - damage);
            player.Wait(0.1);
            return player.TextOf("DarkCrack/Sheet/Damage");
        };
        EXPECT_EQ(hit(999), "999");
        EXPECT_EQ(hit(-500), "999") << "what he is given back was harm all the same";
        // Losses add up and gains are ignored: 999, then 500 given back, then 1 more makes 1,000,
        // not 500.
        EXPECT_EQ(hit(1), "1,000");
        EXPECT_FALSE(player.Sees("DarkCrack/Rewards"));
        const float attack = RaidBoss().ATTACK();
        // 1,000 + 799,000 = 800,000 in one blow. He must strike harder afterwards, and the goods
        // shown must be the sum of every threshold up to and including 800,000, not just the
        // highest.
        EXPECT_EQ(hit(799'000), "800,000");
        EXPECT_GT(RaidBoss().ATTACK(), attack);
        EXPECT_EQ(player.TextOf("Won"), WonBelow(800'000));
        EXPECT_EQ(hit(99'200'000), "100,000,000");

        // With the only hero dead the run ends, and the wait gives the server time to book it.
        Wipe();
        player.Wait(3);
        EXPECT_EQ(player.Account()["raid"]["total"], 100'000'000);
        // The veteran starts with 100 diamonds, so the run has paid 20, once.
        EXPECT_EQ(player.Account()["dia"], 120);
    });
}

TEST_F(RaidFight, ARunThatOutlastsItsWeekIsPaidAndCountedOnce)
{
    Play(Veteran(), [](Player& player) {
        Battles().mIsNoDeadOwn = true;
        OpenRaidDeck(player, 2);
        Begin(player);
        player.Wait(10);
        const eTribeType tribe = RaidBoss().mDataHero->eTribe;
        Battles().mZOrnaDarkCrackMgr.mZOrnaDarkCrackBase.mCurPeriod = 7; // days
        // A reference on purpose: it follows the live wave, while the copy below keeps that of the
        // frame before.
        const int& wave = Battles().mZOrnaDarkCrackMgr.mDarkCrackWave;
        int reached = wave;
        // The exchange compares and remembers in one go, so a wave that falls back when the week
        // turns is caught in the very frame.
        player.onFrame = [&] { EXPECT_GE(wave, std::exchange(reached, wave)); };
        player.MoveClock(5 * 86400); // to Monday
        player.Wait(10);
        // The callback refers to locals of this test, so it must be gone before they are.
        player.onFrame = {};
        ASSERT_TRUE(player.WaitFor([] { return Lanes().ShownLane().IsGameEnd(); }, 60));
        EXPECT_EQ(RaidBoss().mDataHero->eTribe, tribe) << "the next week's boss waits for the next fight";
        const float damage = Lanes().DamageCurDarkCrack();
        player.Wait(2);
        const Json raid = player.Account()["raid"];
        // The new week's total and that of the last closed week must together make the run's
        // damage. How it is split does not matter, but damage booked in both weeks would make the
        // sum too large.
        EXPECT_FLOAT_EQ(raid["total"].get<float>() + raid["before"].back()["total"].get<float>(), damage);
        EXPECT_EQ(raid["deck"], Battles().MakeDarkCrackDeck());
        // Without this, two empty decks would pass the comparison above.
        EXPECT_NE(raid["deck"], "0,0,0,0,0");
    });
}

TEST_F(RaidFight, ARetryInTheNextWeekIsAgainstTheBossWhoPaysThen)
{
    Play(Veteran(), [](Player& player) {
        OpenRaidDeck(player, 2);
        Begin(player);
        // The week turns during the first fight, so the retry is the first start that falls into
        // the new one.
        player.MoveClock(5 * 86400); // to Monday
        player.Wait(3);
        player.Back();
        player.Touch("retryButton_");
        Begin(player);
        // Server and game must both have moved on to boss 2, or the player would fight one boss
        // and be paid for another.
        EXPECT_EQ(player.Account()["raid"]["boss"], 2);
        EXPECT_EQ(Battles().mZOrnaDarkCrackMgr.mZOrnaDarkCrackBase.mCurGrade, 2);
    });
}

TEST_F(RaidFight, AStartThatIsAnsweredAfterThePlayerHasLeftStartsNothing)
{
    Play(Veteran(), [](Player& player) {
        OpenRaidDeck(player, 1);
        player.Order("{'pg':'worldboss_start','delay':1000}");
        // Start and Back follow each other with no frame between, so the player has surely left
        // before the delayed answer comes. The wait then lets it arrive.
        AdventureManager::Instance().mDeckSetting->BattleStart();
        AdventureManager::Instance().BackButton();
        player.Wait(5);
        EXPECT_FALSE(Lanes().IsZOrna_DarkCrack());
        EXPECT_TRUE(player.CanTouch("btn_Contents_03"));
    });
}

TEST_F(RaidFight, ARetryTakesAnotherTryAndAThirdIsRefused)
{
    Play(Veteran(), [](Player& player) {
        OpenRaidDeck(player, 2);
        // The first round ends with a try left and goes on through the retry button; the second
        // finds that button unusable and leaves.
        for (const bool isTryLeft : {true, false})
        {
            Begin(player);
            EXPECT_EQ(Lanes().DamageCurDarkCrack(), 0);
            player.Wait(6);
            player.Back();
            EXPECT_EQ(player.IsUsable("retryButton_"), isTryLeft);
            player.Touch(isTryLeft ? "retryButton_" : "exitButton_");
        }
        player.Back();
        AdventureManager::Instance().SetDarkCrackDeckSetting(); // no screen leads there now
        player.Touch("gameStartButton_");
        player.Wait(3);
        // The deck screen still stands, so the third start was refused. Both runs before it were
        // broken off, and neither has booked any damage.
        EXPECT_TRUE(player.Sees("DeckSetting"));
        EXPECT_EQ(player.Account()["raid"]["total"], 0);
    });
}

TEST_F(RaidFight, TheMainLaneCanFightBothModesItselfWithTheirDecks)
{
    Play(Veteran(), [](Player& player) {
        Battles().mIsNoDeadOwn = true;
        // Two heroes in one deck and three in the other, so the head count alone tells whose deck
        // stands on the lane.
        Battles().MakeCatacombDeck(1, "2204015,2304028");
        Battles().MakeDarkCrackDeck("2204015,2304028,2404041");

        Lanes().SetDeckSetting(eBattleType::ZOrna_Catacomb);
        EXPECT_EQ(Lanes().FindAliveCnt(0), 2);
        Lanes().SetStart(eBattleType::ZOrna_Catacomb);
        // Still two: the start must take over the heroes that the deck setting has put up, not add
        // a second pair.
        EXPECT_EQ(Lanes().FindAliveCnt(0), 2);
        EXPECT_TRUE(player.WaitFor([] { return Battles().CurCatacombKill() == 2; }));
        EXPECT_LT(Lanes().CatacombTime(), 60);

        WebPacket::Instance().Send_worldboss_ranking();
        // No deck screen sends the start here, so the test does it itself; the server needs a
        // begun run to book the end against.
        WebPacket::Instance().Send_worldboss_start();
        Lanes().SetStart(eBattleType::ZOrna_DarkCrack);
        EXPECT_EQ(Lanes().FindAliveCnt(0), 3);
        EXPECT_TRUE(player.WaitFor([] { return Lanes().DamageCurDarkCrack() > 0; }));
        EXPECT_LT(Lanes().DarkCrackTime(), 60);
        Lanes().GameEndZOrnaDarkCrack();
        player.Wait(2);
        EXPECT_GT(player.Account()["raid"]["total"], 0);
    });
}

TEST_F(RaidFight, TheMainLaneLeavesTheStartToAnOpenMode)
{
    Play(Veteran(), [](Player& player) {
        OpenRaidDeck(player, 2);
        // While the raid's own deck is open, this start has to reach that mode; the lane shown
        // must begin and the main lane must not count as ended.
        Lanes().SetStart(eBattleType::ZOrna_DarkCrack);
        player.Wait(1);
        EXPECT_TRUE(Lanes().ShownLane().mIsStart);
        EXPECT_FALSE(Lanes().IsGameEnd());
    });
}
