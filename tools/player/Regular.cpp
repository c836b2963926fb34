/*
 * Plays a whole sitting: as long as minutes remain, the loop in Play follows the owl, runs the
 * first errand that is due, or else tends the board. Meanwhile Watch runs with the frames through
 * the player's onFrame, so time, losses, gold and news are noted even in the middle of an errand.
 * The two sides share state: doing_ names the source under which gold is booked, and the losses
 * counted here decide when a return is due. A std::runtime_error from an errand is caught and the
 * errand tried again later, until too many follow each other.
 */
#include "tools/player/Regular.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/Engine.h"
#include "features/tutorial/TutorialManager.h"
#include "rules/DataGlobal.h"
#include "rules/Recorder.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

#include <cstdio>
#include <numeric>

Regular::Regular(Player& player, Diary& diary) : player_(player), pupil_(player), diary_(diary)
{
    // The order is the priority, since RunErrand takes the first errand that is due. The number is
    // the pause in seconds after a success.
    errands_ = {
        {"team", 5, &Regular::HasBetterHero, &Regular::FieldHero},
        {"quests", 90, &Regular::HasQuests, &Regular::ClaimQuests},
        {"pass", 300, &Regular::HasPassReward, &Regular::ClaimPass},
        {"gift boxes", 20, &Regular::SeesBox, &Regular::CatchBox},
        {"gift cards", 20, &Regular::HasGift, &Regular::OpenGift},
        {"returns", 10, &Regular::IsStopped, &Regular::Return},
        {"buffs", 60, &Regular::CanBuyBuff, &Regular::BuyBuffs},
        {"training", 150, &Regular::CanTrain, &Regular::Train},
        {"taming", 3600, &Regular::CanTame, &Regular::Tame},
        {"dispatches", 1200, &Regular::CanDispatch, &Regular::Dispatch},
        {"catacomb", 3600, &Regular::CanEnterCatacomb, &Regular::EnterCatacomb},
        {"raid", 3600, &Regular::CanRaid, &Regular::Raid},
    };
    pupil_.reading = 2;
    // Starts from the present amount, so that gold owned before the sitting is not booked as a
    // gain on the first frame.
    gold_ = DataUserMgr::Instance().Gold();
    player_.onFrame = [this] { Watch(); };
}

// The handler holds this object's address, so it must go before the object does.
Regular::~Regular() { player_.onFrame = {}; }

void Regular::Play(double minutes)
{
    // Until the loop sets doing_, gold that does not come from waves is booked under "time away".
    player_.Wait(3); // for the greetings
    GoHome();
    // The minutes grow only in Watch, so whatever the loop does must let frames pass.
    while (diary_.days.back().minutes < minutes)
    {
        // Set anew in each round, or later gold would still be booked under the last errand.
        doing_ = "combos and lessons";
        if (pupil_.IsTakenByTheHand()) pupil_.FollowUntil([this] { return !pupil_.IsTakenByTheHand(); }, 600);
        else if (!RunErrand()) TendBoard();
    }
    CloseDay();
}

// ---- the diary ---------------------------------------------------------------------------------------------------------

void Regular::Watch()
{
    constexpr int FarBelow = 20; // stages
    const UnitBaseData& battle = UnitBaseData::Instance();
    Diary::Day& today = diary_.days.back();
    today.minutes += Time::RealDelta() / 60;
    // With a best stage of 130, time below stage 110 counts as replayed; stage 110 itself does
    // not.
    if (battle.CurStage() < battle.MaxStage() - FarBelow) today.replayed += Time::RealDelta() / 60;
    if (DataUserMgr::Instance().IsSpecialCard()) diary_.Reach("first special hero");
    WatchStages();
    WatchGold();
    WatchNews();
}

void Regular::WatchStages()
{
    Diary::Day& today = diary_.days.back();
    // Goes on only when the best stage has changed. A jump from 95 to 160 notes both 100 and 150,
    // and calls Reach again for the landmarks below.
    if (const int best = UnitBaseData::Instance().ArriveMaxStage(); std::exchange(today.best, best) != best)
        for (const int stage : {30, 50, 100, 150, 200, 300, 400, 500, 550, 600, 700, 800, 1000})
            if (best >= stage) diary_.Reach(Format("stage {0}", stage));

    if (UnitBaseData::Instance().CurStage() > wall_) lossesAtWall_ = 0;
    const UnitBaseManager& lane = UnitBaseManager::Instance();
    // A lost stage shows for more than one frame. Comparing with the frame before counts it once,
    // when it begins.
    const bool wasLosing = std::exchange(isLosing_, lane.mIsStageChange && lane.mIsFailStage);
    if (wasLosing || !isLosing_) return;
    diary_.Reach("first loss");
    diary_.losses.push_back(
        {lane.mFailStage, UnitBaseData::Instance().Chapters().HasBoss(lane.mFailStage - 1), diary_.Minutes()});
    today.losses++;
    // Must come before the wall is raised, as the comparison needs the old one. With the wall at
    // 50, a loss at 52 starts again at 1, and a second one there makes 2.
    lossesAtWall_ = lane.mFailStage > wall_ ? 1 : lossesAtWall_ + 1;
    wall_ = std::max(wall_, lane.mFailStage);
    Tell(Format("loses stage {0} with {1}", lane.mFailStage, Team()));
}

// The lane fights on during every errand: its gold is told from the errand's by the amount.
void Regular::WatchGold()
{
    const int64_t gold = DataUserMgr::Instance().Gold(), gain = gold - std::exchange(gold_, gold);
    const int64_t before = std::exchange(waveGold_, UnitBaseData::Instance().RewardGold());
    // A wave's pay may arrive as its amount moves on, so the amount of the frame before counts
    // too. If it went from 300 to 320, a gain of either is from the waves, and one of 500 from the
    // errand. Spending gives a negative gain and is not booked.
    if (gain > 0) diary_.Earn(gain == waveGold_ || gain == before ? "waves" : doing_, gain);
}

void Regular::WatchNews()
{
    // The checks below walk through all heroes and card levels, so they run only when the whole
    // second has changed.
    if (const int second = int(Time::RealNow()); std::exchange(second_, second) == second) return;
    const DataUserMgr& user = DataUserMgr::Instance();
    const size_t before = diary_.news.size();
    for (const Hero& hero : user.spMergecardList_) diary_.Meet(Format("hero {0}", user.GetBaseGradeID(hero->cardInfo_->cardID_)));
    for (int level = 1; level <= CardInformation::HighLightLevel; level++)
        if (DataGlobal::Recorder.CntNormalCardLevel(level) > 0) diary_.Meet(Format("card {0}", level));
    if (TutorialManager::IsTutorial()) diary_.Meet(Format("lesson {0}", int(TutorialManager::GetCurrentID())));
    // Only the opening of the window counts, not each second that it stays open.
    const bool wasRewarded = std::exchange(isRewarded_, PopupManager::Instance().IsShowPopup("PopupRewards"));
    if (isRewarded_ && !wasRewarded) diary_.Receive();
    for (size_t i = before; i < diary_.news.size(); i++) Tell("    new: " + diary_.news[i].what);
}

void Regular::Tell(const std::string& what) const
{
    if (isTelling) std::printf("%8.1f min, stage %d: %s\n", diary_.Minutes(), UnitBaseData::Instance().CurStage(), what.c_str());
}

void Regular::CloseDay()
{
    const DataUserMgr& user = DataUserMgr::Instance();
    Diary::Day& today = diary_.days.back();
    today.heroes = user.SpecialCount();
    // Adds to the day's grades, so a day must be closed only once.
    for (const Hero& hero : user.spMergecardList_) today.grades += hero->dataHero_->GRADE();
    today.buffs = std::accumulate(user.Buff.Buff.begin(), user.Buff.Buff.end(), 0);
}

// ---- errands -----------------------------------------------------------------------------------------------------------

bool Regular::RunErrand()
{
    for (Errand& errand : errands_)
    {
        if (Time::RealNow() < errand.next) continue;
        // Set before the question, so an errand that is not due is asked about every five seconds
        // and not in each round.
        errand.next = Time::RealNow() + 5;
        if (!(this->*errand.isDue)()) continue;
        GoHome();
        // The way home may have brought up the owl. The errand then waits, yet true is returned,
        // so that Play turns to her next.
        if (!pupil_.IsTakenByTheHand()) Run(errand);
        return true;
    }
    return false;
}

// The owl, a reveal or a lost stage may interrupt an errand; it is then tried again a little later.
void Regular::Run(Errand& errand)
{
    constexpr int MostMishaps = 8;
    doing_ = errand.name;
    Tell(errand.name);
    try
    {
        (this->*errand.run)();
        // The pause counts from the end of the errand, not from its start.
        errand.next = Time::RealNow() + errand.pause;
        errand.mishaps = 0;
    }
    catch (const std::runtime_error& mishap)
    {
        Tell(Format("    {0}", mishap.what()));
        diary_.mishaps++;
        // Eight mishaps in a row are borne and the ninth ends the sitting; one success sets the
        // count back to 0.
        if (++errand.mishaps > MostMishaps) throw std::runtime_error(Format("{0}: {1}", errand.name, mishap.what()));
        errand.next = Time::RealNow() + 10;
    }
    // Runs after a mishap too, to close what the errand left open. It is outside the try block, so
    // getting stuck here ends the sitting.
    GoHome();
}

void Regular::TendBoard()
{
    if (pupil_.IsAway()) return GoHome();
    player_.Wait(pupil_.PlayBoard() ? Pupil::Glance : 2);
}

void Regular::GoHome()
{
    const auto isHome = [this] { return !pupil_.IsAway() && !TabManager::Instance().IsShowUIEffect(); };
    // Also stops when the owl takes over, so a caller cannot take it that the board is in front.
    for (int deeds = 0; !isHome() && !pupil_.IsTakenByTheHand(); deeds++)
    {
        // With a glance after each, 200 deeds take at least 50 seconds.
        if (deeds == 200) throw std::runtime_error("he does not get back to the board");
        const bool isLandChosen = TouchIfOn("mBtn_Entrance") || TouchIfOn("StageSelectListItem_1/Go"); // a return was broken off
        if (!isLandChosen && !TouchIfOn("attenButton_")) pupil_.TapThrough();
        player_.Wait(Pupil::Glance);
    }
}

// ---- the finger --------------------------------------------------------------------------------------------------------

void Regular::Touch(const std::string& node)
{
    // An alarm may open at any moment and cover the button, so it is dismissed first.
    TouchIfOn("PopupAlarm/mBtn_Cancel");
    player_.Touch(node);
}

bool Regular::TouchIfOn(const std::string& button)
{
    // Reads before looking for the button, so that a window which has just opened gets its reading
    // time.
    pupil_.Read();
    if (!player_.CanTouch(button) || !player_.IsUsable(button)) return false;
    player_.Touch(button);
    player_.Wait(0.5);
    return true;
}

void Regular::TouchInList(const std::string& node)
{
    TouchIfOn("PopupAlarm/mBtn_Cancel");
    player_.ScrollTo(node);
    player_.Touch(node);
}

void Regular::OpenFromMenu(const std::string& button)
{
    // The button may already be within reach; the menu is opened only when it is not.
    if (!player_.CanTouch(button)) Touch("HideButton");
    Touch(button);
    player_.Wait(1);
}
