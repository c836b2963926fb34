// How the battles that no screen starts go on. The timed ones, Stage to Boss2, have a clock and end with a winner.
#include "battle/lane/OtherBattles.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/lane/Walkers.h"
#include "battle/units/UnitBase.h"
#include "state/UnitBaseData.h"

#include <algorithm>

// ---- places ----

namespace
{
// Slots 0 to 2 stand 0.9 apart in height, and slots 3 and 4 halfway between them, at -2.45 and
// -3.35.
Lane::Points::value_type IdleColumn(float x)
{
    return {{{x, -2.0f, 0}, {x, -2.9f, 0}, {x, -3.8f, 0}, {x, -2.45f, 0}, {x, -3.35f, 0}}};
}
}

const Lane::Points OtherBattles::mPositionIdleStart{IdleColumn(-6.7f), IdleColumn(6.7f)};
const Lane::Points OtherBattles::mPositionIdleEnd{IdleColumn(-2.2f), IdleColumn(2.2f)};
const Lane::Points OtherBattles::mPositionIdleHeroStart{{
    {{{-4.8f, -3.8f, 0}, {-6.4f, -3.8f, 0}, {-4.4f, -2.9f, 0}, {-5.6f, -2.0f, 0}, {-6.8f, -2.9f, 0}}},
    IdleColumn(5.6f),
}};
const Lane::Points OtherBattles::mPositionIdleHeroEnd{{
    {{{-0.3f, -3.8f, 0}, {-1.9f, -3.8f, 0}, {0.1f, -2.9f, 0}, {-1.1f, -2.0f, 0}, {-2.3f, -2.9f, 0}}},
    IdleColumn(1.1f),
}};
// Each end lies 4.5 from its start, to the right for heroes and to the left for monsters, so
// within a side the formation keeps its shape while it moves.
const Lane::Points OtherBattles::mPositionScrollStart{{
    {{{-4.5f, -0.5f, 0}, {-4.6f, -1.5f, 0}, {-5.3f, -1.0f, 0}, {-5.9f, -1.0f, 0}, {-6.93f, -1.25f, 0}}},
    {{{6.0f, -0.5f, 0}, {6.5f, -1.5f, 0}, {6.2f, -1.0f, 0}, {6.6f, -1.0f, 0}, {6.7f, -1.25f, 0}}},
}};
const Lane::Points OtherBattles::mPositionScrollEnd{{
    {{{0.0f, -0.5f, 0}, {-0.1f, -1.5f, 0}, {-0.8f, -1.0f, 0}, {-1.4f, -1.0f, 0}, {-2.43f, -1.25f, 0}}},
    {{{1.5f, -0.5f, 0}, {2.0f, -1.5f, 0}, {1.7f, -1.0f, 0}, {2.1f, -1.0f, 0}, {2.2f, -1.25f, 0}}},
}};

// These areas are made once, from the formation that the program starts with.
void OtherBattles::StartPosition()
{
    // Idle and Scroll lose 1.5 at either end of the gap between the two front places, and the
    // battle area loses 2. With a gap of 10, mAreaIdle is 7 wide and mAreaBattle 6. Places 3 and 4
    // give the upper and lower bounds of the start and end areas, so a changed formation must keep
    // them in those roles.
    const auto& [heroes, enemies] = lane_.mPositionStart;
    const float width = enemies[0].x - heroes[0].x;
    mAreaStart = {enemies[0].x - 0.5f, enemies[4].y, enemies[4].x - enemies[0].x, enemies[3].y - enemies[4].y};
    mAreaEnd = {heroes[4].x, heroes[4].y, heroes[0].x - heroes[4].x, heroes[3].y - heroes[4].y};
    mAreaIdle = {heroes[0].x + 1.5f, -4.6f, width - 3, 3.4f};
    mAreaScroll = {heroes[0].x + 1.5f, -1.8f, width - 3, 2.1f};
    mAreaBattle = {heroes[0].x + 2, heroes[4].y - 0.5f, width - 4, heroes[3].y - enemies[4].y + 1.5f};
}

const Rect& OtherBattles::Area() const
{
    const UnitBaseData& data = UnitBaseData::Instance();
    if (data.IsIdle()) return mAreaIdle;
    return data.IsScroll() ? mAreaScroll : mAreaBattle;
}

// ---- step by step ----

bool OtherBattles::JudgeSide(int index, bool isAlive)
{
    // Battles without a clock are refilled here and report false. In the timed ones a fallen side
    // ends a Stage whichever it is, while elsewhere only the loss of the heroes counts. Boss1 is
    // left out because HasLeft sends the next hero into the slot. The result is true once the
    // battle no longer runs.
    const UnitBaseData& data = UnitBaseData::Instance();
    if (!data.IsBattles())
    {
        if (index == 1 && data.IsScroll() && lane_.IsStateNone(1)) ResetCreateScrollData();
        if (index == 1 && data.IsTOrvo() && !data.IsEmptyDeckHero(1) && lane_.IsState(1, eState::Erase)) ResetCreateTOrvoData();
        return false;
    }
    if (!isAlive && (data.IsStage() || (index == 0 && !data.IsBoss1()))) GameEnd(index);
    return !lane_.mIsStart;
}

void OtherBattles::Step(float deltatime, bool isMonsterAlive)
{
    const UnitBaseData& data = UnitBaseData::Instance();
    // Side 1 is named as the fallen one, so the heroes win, and neither the tick nor the spawn
    // timers advance in this step.
    if (data.IsBoss2() && !isMonsterAlive) return GameEnd(1);
    mUpdateTickTime += deltatime;
    if (mUpdateTickTime >= TICKTIME)
    {
        // The remainder is carried over, so ticks don't drift. A step makes one tick at most:
        // after a step of 2.5 seconds from zero, 1.5 remain and the next step ticks again.
        mUpdateTickTime -= TICKTIME;
        if (data.IsIdle()) JudgeCreateIdleData();
    }
    lane_.GetWalkers().SetSpawnTimerPass(deltatime);
    lane_.GetWalkers().SetSpawnTimerAttack(deltatime);
}

void OtherBattles::HasLeft(Lane::GridKey key)
{
    // The boss is registered under {-1, -1} by EnterBoss, so its key names no side.
    const int side = key.key1;
    const UnitBaseData& data = UnitBaseData::Instance();
    if (data.IsBoss1()) NextCreateHeroData(key);
    if (data.IsStage() && Lane::IsSide(side) && !lane_.IsAlive(side)) GameEnd(side);
    if (data.IsBoss2() && !lane_.IsAlive(side)) GameEnd(Lane::IsSide(side) ? 0 : 1); // without a side, it is the boss who fell
}

// ---- the clock and the winner ----

bool OtherBattles::SetTimer(float deltatime)
{
    // Without a clock the battle runs just as long as the lane says. Otherwise this counts down
    // twice, first the time to fight and then, once mIsStart is false, the time to show the
    // result.
    if (!UnitBaseData::Instance().IsBattles()) return lane_.mIsStart;
    if (lane_.mIsStart)
    {
        mTimeBattle -= deltatime;
        if (mTimeBattle > 0) return true;
        // Running out of time is a defeat for the heroes. SetTimeEnd chooses no winner itself, so
        // side 1 is set here before it stops the battle.
        SetWin(1);
        SetTimeEnd();
    }
    else if (mTimerResult > 0)
    {
        mTimerResult -= deltatime;
        if (mTimerResult <= 0) SetResult();
    }
    return false;
}

std::string OtherBattles::MakeBattleTimeString() const
{
    // The fraction is cut off, so 89.9 seconds read "01:29", and a clock below zero shows as
    // "00:00".
    const int seconds = int(BattleTime());
    return Format("{0:00}:{1:00}", seconds / 60, seconds % 60);
}

void OtherBattles::SetTimeEnd()
{
    if (!UnitBaseData::Instance().IsBattles()) return;
    mTimeBattle = 0;
    lane_.mIsStart = false;
    lane_.mIsGameEnd = true;
}

void OtherBattles::GameEnd(int noaliveindex)
{
    // The argument is the side that fell, and the other one wins. JudgeSide, Step and HasLeft can
    // report the same end, so only the call that finds mIsStart still set picks a winner.
    if (std::exchange(lane_.mIsStart, false)) SetWin(noaliveindex == 0 ? 1 : 0);
}

void OtherBattles::SetWin(int index)
{
    if (!Lane::IsSide(index)) return;
    mWinIndex = index;
    lane_.mIsGameEnd = true;

    const UnitBaseData& data = UnitBaseData::Instance();
    std::vector<UnitBase*> winners;
    // The boss stands in no slot, so Present would not find it, and the winners come from the
    // separate monster list.
    if (data.IsBoss2() && index == 1)
        for (const auto& monster : lane_.mLstUnitBaseMonster) winners.push_back(monster.get());
    else if (data.IsBoss2() || data.IsStage()) winners = lane_.Present(index);

    // The result stays up for the longest mTimerWin among the living winners, but not under
    // RESULTTIME. Starting from 4, winners with 2 and 5.5 make it 5.5, while 2 and 3 leave it at
    // 4.
    mTimerResult = std::max(mTimerResult, RESULTTIME);
    for (UnitBase* winner : winners)
    {
        if (!winner->IsAlive()) continue;
        winner->SetWin();
        mTimerResult = std::max(mTimerResult, winner->mTimerWin);
    }
}

void OtherBattles::SetWinState(int index)
{
    // Unlike SetWin, this records no winner and leaves the result timer alone.
    for (UnitBase* unit : lane_.Present(index))
        if (unit->IsAlive()) unit->SetWin();
}

void OtherBattles::SetResult()
{
    lane_.mIsPlay = false;
    // At zero SetTimer no longer enters its result branch, so the result is closed once.
    mTimerResult = 0;
}

int OtherBattles::CountMarks(const Marks& marks, int mark, const UnitBase* unit)
{
    const int side = lane_.FindIndex(unit);
    return Lane::IsSide(side) ? int(std::ranges::count(marks[size_t(side)], mark)) : 0;
}
