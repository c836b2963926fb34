// The battle types that no screen starts. The timed ones, Stage to Boss2, have a clock and end with a winner.
#include "battle/lane/UnitBaseManager.h"

#include "battle/lane/OtherBattles.h"
#include "battle/lane/Walkers.h"
#include "battle/units/UnitBase.h"
#include "battle/view/UnitBaseObject.h"
#include "state/UnitBaseData.h"

#include <algorithm>

// ---- places ----

namespace
{
Lane::Points::value_type IdleColumn(float x)
{
    // The first three places stand 0.9 apart in y, and the last two fill the gaps between them:
    // -2.45 lies halfway between -2.0 and -2.9, and -3.35 halfway between -2.9 and -3.8.
    return {{{x, -2.0f, 0}, {x, -2.9f, 0}, {x, -3.8f, 0}, {x, -2.45f, 0}, {x, -3.35f, 0}}};
}
}

// In this pair of tables and the two below, each end has the y of its start and lies 4.5 from it
// in x, to the right for side 0 and to the left for side 1: -6.7 becomes -2.2, and 6.7 becomes
// 2.2. Everybody therefore walks the same distance, and moving one point means moving its partner.
const Lane::Points UnitBaseManager::mPositionIdleStart{IdleColumn(-6.7f), IdleColumn(6.7f)};
const Lane::Points UnitBaseManager::mPositionIdleEnd{IdleColumn(-2.2f), IdleColumn(2.2f)};
const Lane::Points UnitBaseManager::mPositionIdleHeroStart{{
    {{{-4.8f, -3.8f, 0}, {-6.4f, -3.8f, 0}, {-4.4f, -2.9f, 0}, {-5.6f, -2.0f, 0}, {-6.8f, -2.9f, 0}}},
    IdleColumn(5.6f),
}};
const Lane::Points UnitBaseManager::mPositionIdleHeroEnd{{
    {{{-0.3f, -3.8f, 0}, {-1.9f, -3.8f, 0}, {0.1f, -2.9f, 0}, {-1.1f, -2.0f, 0}, {-2.3f, -2.9f, 0}}},
    IdleColumn(1.1f),
}};
const Lane::Points UnitBaseManager::mPositionScrollStart{{
    {{{-4.5f, -0.5f, 0}, {-4.6f, -1.5f, 0}, {-5.3f, -1.0f, 0}, {-5.9f, -1.0f, 0}, {-6.93f, -1.25f, 0}}},
    {{{6.0f, -0.5f, 0}, {6.5f, -1.5f, 0}, {6.2f, -1.0f, 0}, {6.6f, -1.0f, 0}, {6.7f, -1.25f, 0}}},
}};
const Lane::Points UnitBaseManager::mPositionScrollEnd{{
    {{{0.0f, -0.5f, 0}, {-0.1f, -1.5f, 0}, {-0.8f, -1.0f, 0}, {-1.4f, -1.0f, 0}, {-2.43f, -1.25f, 0}}},
    {{{1.5f, -0.5f, 0}, {2.0f, -1.5f, 0}, {1.7f, -1.0f, 0}, {2.1f, -1.0f, 0}, {2.2f, -1.25f, 0}}},
}};

// These areas are made once, from the formation that the program starts with.
void UnitBaseManager::StartPosition()
{
    // The sums use place 0 as a side's inner edge, place 4 as its outer lower corner and place 3
    // as its upper edge. A formation in another order could give negative sizes.
    const auto& [heroes, enemies] = mPositionStart;
    const float width = enemies[0].x - heroes[0].x;
    mAreaStart = {enemies[0].x - 0.5f, enemies[4].y, enemies[4].x - enemies[0].x, enemies[3].y - enemies[4].y};
    mAreaEnd = {heroes[4].x, heroes[4].y, heroes[0].x - heroes[4].x, heroes[3].y - heroes[4].y};
    // Leaves 1.5 free at each end. With the front places at -3 and 3, the width is 6 and the area
    // runs from -1.5 to 1.5.
    mAreaIdle = {heroes[0].x + 1.5f, -4.6f, width - 3, 3.4f};
    mAreaScroll = {heroes[0].x + 1.5f, -1.8f, width - 3, 2.1f};
    mAreaBattle = {heroes[0].x + 2, heroes[4].y - 0.5f, width - 4, heroes[3].y - enemies[4].y + 1.5f};
}

eManagerType UnitBaseManager::Formation() const
{
    // Read from the battle type on each call, with the catacomb asked first.
    const UnitBaseData& data = UnitBaseData::Instance();
    if (data.IsZOrna_Catacomb()) return eManagerType::catacomb;
    return data.IsZOrna_DarkCrack() ? eManagerType::darkcrack : eManagerType::none;
}

const Rect& UnitBaseManager::Area() const
{
    const UnitBaseData& data = UnitBaseData::Instance();
    // The order matters only in that the battle area is what remains, for every type not named
    // before it. The reference points to a member, so later changes to the area are seen through
    // it.
    if (data.IsZOrnas()) return mAreaZOrna;
    if (data.IsIdle()) return mAreaIdle;
    return data.IsScroll() ? mAreaScroll : mAreaBattle;
}

// ---- starts, spawns and outcomes, by type ----

void UnitBaseManager::SetDeckSetting(eBattleType ebattletype)
{
    UnitBaseData& data = UnitBaseData::Instance();
    // Init and the tests below come after this, so they meet the new type and not the last one.
    data.SetBattleType(ebattletype);
    Init();
    ClearHeroData();
    if (data.IsZOrna_Catacomb()) SetZOrnaCatacombDeckSetting();
    if (data.IsZOrna_DarkCrack()) SetZOrnaDarkCrackDeckSetting();
}

bool UnitBaseManager::JudgeOtherBattle(int index, bool isAlive)
{
    const UnitBaseData& data = UnitBaseData::Instance();
    // Types without a clock do not end here; they may bring in new enemies when side 1 is spent,
    // and the answer is false.
    if (!data.IsBattles())
    {
        if (index == 1 && data.IsScroll() && IsStateNone(1)) otherBattles_->ResetCreateScrollData();
        // An empty deck is excluded, so there is no refill when there was nobody to fall.
        if (index == 1 && data.IsTOrvo() && !data.IsEmptyDeckHero(1) && IsState(1, eState::Erase))
            otherBattles_->ResetCreateTOrvoData();
        return false;
    }
    // In Stage the fall of either side ends the fight. In other timed types only side 0's fall
    // does, and in Boss1 not even that, as its heroes are replaced by DeadHeroData.
    if (!isAlive && (data.IsStage() || (index == 0 && !data.IsBoss1()))) GameEnd(index);
    // Read after GameEnd, so a fight that ends in this very call is already reported as over.
    return !mIsStart;
}

void UnitBaseManager::StepOtherBattle(float deltatime, bool isMonsterAlive)
{
    const UnitBaseData& data = UnitBaseData::Instance();
    if (data.IsBoss2() && !isMonsterAlive) return GameEnd(1);
    mUpdateTickTime += deltatime;
    if (mUpdateTickTime >= TICKTIME)
    {
        // The remainder is kept, so ticks do not drift: if a tick were 1, a clock at 0.9 and a
        // step of 0.2 would fire once and carry 0.1 over. A long step still gives one tick per
        // call.
        mUpdateTickTime -= TICKTIME;
        if (data.IsIdle()) otherBattles_->JudgeCreateIdleData();
    }
    walkers_->SetSpawnTimerPass(deltatime);
    walkers_->SetSpawnTimerAttack(deltatime);
}

void UnitBaseManager::DeadHeroData(UnitBase* unit)
{
    if (!unit) return;
    // Removed first, so that the IsAlive questions below no longer find him.
    const GridKey key = RemoveHeroData(unit->mObjectHero.Get());
    // This may drop the last hold on the unit, so from here on only the key and side are used.
    std::erase_if(mLstUnitBaseMonster, [unit](const auto& monster) { return monster.get() == unit; }); // one without a view
    const int side = key.key1;
    const UnitBaseData& data = UnitBaseData::Instance();
    if (data.IsBoss1()) otherBattles_->NextCreateHeroData(key);
    // GameEnd takes the side that lost: 1 here makes side 0 the winner.
    if (data.IsStage() && IsSide(side) && !IsAlive(side)) GameEnd(side);
    if (data.IsBoss2() && !IsAlive(side)) GameEnd(IsSide(side) ? 0 : 1); // without a side, it is the boss who fell
}

// ---- the clock and the winner ----

bool UnitBaseManager::SetTimer(float deltatime)
{
    // The answer is whether the fight is running; for types without a clock that is just mIsStart.
    if (!UnitBaseData::Instance().IsBattles()) return mIsStart;
    if (mIsStart)
    {
        mTimeBattle -= deltatime;
        if (mTimeBattle > 0) return true;
        // When time runs out, side 1 wins. With 0.1 left, a step of 0.2 gives -0.1, and SetTimeEnd
        // then sets the clock to 0 and stops the fight. Later calls count down mTimerResult
        // instead.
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

std::string UnitBaseManager::MakeBattleTimeString() const
{
    // Fractions are cut off: 65.9 seconds read 01:05, and the last second reads 00:00.
    const int seconds = int(BattleTime());
    return Format("{0:00}:{1:00}", seconds / 60, seconds % 60);
}

void UnitBaseManager::SetTimeEnd()
{
    if (!UnitBaseData::Instance().IsBattles()) return;
    mTimeBattle = 0;
    mIsStart = false;
    mIsGameEnd = true;
}

void UnitBaseManager::GameEnd(int noaliveindex)
{
    // The exchange lets only the first call through, so a side that falls later cannot change the
    // winner.
    if (std::exchange(mIsStart, false)) SetWin(noaliveindex == 0 ? 1 : 0);
}

void UnitBaseManager::SetWin(int index)
{
    // An index that is no side leaves everything untouched, the end flag included.
    if (!IsSide(index)) return;
    mWinIndex = index;
    mIsGameEnd = true;

    const UnitBaseData& data = UnitBaseData::Instance();
    std::vector<UnitBase*> winners;
    // In Boss2 the winners on side 1 come from the monster list and not from its slots. Types
    // other than Boss2 and Stage have nobody pose, so only RESULTTIME applies.
    if (data.IsBoss2() && index == 1)
        for (const auto& monster : mLstUnitBaseMonster) winners.push_back(monster.get());
    else if (data.IsBoss2() || data.IsStage()) winners = Present(index);

    mTimerResult = std::max(mTimerResult, RESULTTIME);
    for (UnitBase* winner : winners)
    {
        if (!winner->IsAlive()) continue;
        winner->SetWin();
        // Read after SetWin, which may set it. The result waits for the longest pose: with a
        // RESULTTIME of 2 and poses of 1 and 3.5, it comes after 3.5.
        mTimerResult = std::max(mTimerResult, winner->mTimerWin);
    }
}

void UnitBaseManager::SetWinState(int index)
{
    // Only the poses; neither a winner nor a timer is recorded.
    for (UnitBase* unit : Present(index))
        if (unit->IsAlive()) unit->SetWin();
}

void UnitBaseManager::SetAllDead(int index)
{
    Lane::SetAllDead(index);
    // The side that was struck down is the loser, and the call has no effect if the fight was
    // already over.
    if (IsSide(index) && UnitBaseData::Instance().IsBattles()) GameEnd(index);
}

void UnitBaseManager::SetResult()
{
    mIsPlay = false;
    // At zero SetTimer's countdown is no longer entered, so the result is set once.
    mTimerResult = 0;
}

int UnitBaseManager::CountMarks(const Marks& marks, int mark, const UnitBase* unit)
{
    const int side = FindIndex(unit);
    return IsSide(side) ? int(std::ranges::count(marks[size_t(side)], mark)) : 0;
}
