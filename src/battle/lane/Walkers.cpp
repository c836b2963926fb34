/*
 * Sends monsters walking through a lane in timed batches and clears them away at the end. A step's
 * time goes to SetSpawnTimerPass or SetSpawnTimerAttack; when a batch is due, Spawn picks the
 * data, Make gets a hero and a view, and the chosen maker hands a new walker to Enter, which
 * places it and gives it to the lane. The first batch takes a shorter way past the timers. Timers
 * and counters carry over from step to step until ClearHeroDataPass sets them back.
 */
#include "battle/lane/Walkers.h"

#include "base/Random.h"
#include "battle/lane/OtherBattles.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/units/WalkingMonsters.h"
#include "battle/view/UnitBaseObject.h"
#include "state/UnitBaseData.h"

#include <algorithm>

namespace
{
float AnywhereAlong(float edge, float length) { return edge + length * Random::Shared().Between(0.0f, 1.0f); }

// The list must not be empty, which the callers check. A count of 3 with only 2 monsters there
// picks between those 2.
const DataMonster& AnyOfTheFirst(size_t count, const std::vector<DataMonster>& monsters)
{
    return monsters[size_t(Random::Shared().Below(int32_t(std::min(count, monsters.size()))))];
}

// True at most once in a step; what is over counts for the next.
bool IsSpawnDue(float& elapsed, float interval, float deltatime)
{
    elapsed += deltatime;
    if (elapsed < interval) return false;
    // Taking off the interval instead of setting 0 keeps the rhythm: with an interval of 2, 1.5
    // elapsed and a step of 1, it is due and 0.5 stays.
    elapsed -= interval;
    return true;
}
}

// ---- when they come ----

void Walkers::CreatePassData() { FirstBatch(&Walkers::CreatePassData); }
// The name is overloaded; the parameter type Maker picks the one that takes a hero and a view, not
// this method.
void Walkers::CreateAttackData() { FirstBatch(&Walkers::CreateAttackData); }

void Walkers::FirstBatch(Maker make)
{
    const auto& monsters = UnitBaseData::Instance().mLstMonster;
    // Picks from the whole list, where later batches keep to its first three, and does not call
    // SetStart.
    for (int i = 0; i < mSpawnCnt && !monsters.empty(); i++) Make(make, AnyOfTheFirst(monsters.size(), monsters), false);
    mCurSpawnTimes++;
}

void Walkers::SetSpawnTimerPass(float deltatime)
{
    if (!UnitBaseData::Instance().IsPass()) return;
    StepBatches(deltatime, &Walkers::ReCreatePassData);
    if (!IsSpawnDue(mUpdateSpawnKingTime, mSpawnKingTime, deltatime)) return;
    ReCreateKingPassData();
    // Counts the turn even if there was no king to send.
    mMultiSpawnKingPass++;
}

void Walkers::SetSpawnTimerAttack(float deltatime)
{
    if (UnitBaseData::Instance().IsAttack()) StepBatches(deltatime, &Walkers::ReCreateAttackData);
}

void Walkers::StepBatches(float deltatime, void (Walkers::*spawn)())
{
    if (!IsSpawnDue(mUpdateSpawnTime, mSpawnTime, deltatime)) return;
    for (int i = 0; i < mSpawnCnt; i++) (this->*spawn)();
    // The first batch has already counted as one. With mSpawnTimes 3, the second timed batch ends
    // the first round and raises mMultiSpawnPass; later rounds take three timed ones.
    if (++mCurSpawnTimes < mSpawnTimes) return;
    mCurSpawnTimes = 0;
    mMultiSpawnPass++;
}

// ---- who comes ----

void Walkers::ReCreatePassData() { Spawn(&Walkers::CreatePassData, false); }
void Walkers::ReCreateKingPassData() { Spawn(&Walkers::CreateKingPassData, true); }
void Walkers::ReCreateAttackData() { Spawn(&Walkers::CreateAttackData, false); }
void Walkers::ReCreateKingAttackData() { Spawn(&Walkers::CreateKingAttackData, true); }

void Walkers::Spawn(Maker make, bool isKing)
{
    const UnitBaseData& data = UnitBaseData::Instance();
    const auto& monsters = isKing ? data.mLstKingMonster : data.mLstMonster;
    if (monsters.empty()) return;
    if (UnitBase* walker = Make(make, AnyOfTheFirst(3, monsters), isKing)) walker->SetStart(false);
}

UnitBase* Walkers::Make(Maker make, const DataMonster& monster, bool isKing)
{
    const Lane::Hero hero = monster.MakeHero();
    // Without a hero no view is fetched, and mPassCnt does not move.
    if (!hero) return nullptr;
    mPassCnt++;
    // Common walkers take their view from the pool, kings get one created for them.
    return (this->*make)(hero, isKing ? lane_.CreateObjectHero(hero) : lane_.PopPoolObjectHero(hero));
}

UnitBase* Walkers::CreatePassData(const Lane::Hero& datahero, UnitBaseObject* view)
{
    return Enter(std::make_shared<UnitBaseMonsterPass>(++mMonsterID), datahero, view, false);
}

UnitBase* Walkers::CreateKingPassData(const Lane::Hero& datahero, UnitBaseObject* view)
{
    // Kings are numbered apart from the common ones, so the same number can occur once in each.
    // Both begin at 1.
    return Enter(std::make_shared<UnitBaseMonsterKingPass>(++mKingMonsterID), datahero, view, true);
}

UnitBase* Walkers::CreateAttackData(const Lane::Hero& datahero, UnitBaseObject* view)
{
    return Enter(std::make_shared<UnitBaseMonsterAttack>(++mMonsterID), datahero, view, false);
}

UnitBase* Walkers::CreateKingAttackData(const Lane::Hero& datahero, UnitBaseObject* view)
{
    return Enter(std::make_shared<UnitBaseMonsterKingAttack>(++mKingMonsterID), datahero, view, true);
}

UnitBase* Walkers::Enter(std::shared_ptr<WalkingMonster> walker, const Lane::Hero& datahero, UnitBaseObject* view, bool isKing)
{
    constexpr float commonScale = 0.75f;
    const Vector3 start = StartPositionPass();
    walker->SetStartPosition(start, {PASSSTARTPOSX, start.y, start.z});
    walker->SetMoveEndPos(EndPositionPass(start));
    walker->SetDataHero(datahero);
    walker->SetMovePerSec(isKing ? mKingMovePerSec : mMovePerSec);
    // Only common walkers are scaled, and the view may be null.
    if (view && !isKing) view->SetScale(commonScale);
    walker->SetObjectHero(view);
    lane_.AddObjectHero({-1, -1}, view);
    // The lane's list owns the walker, and the pointer answered is good only while it stays there.
    // From this entry on the list is no longer empty, so the monsters stand in for the second row.
    return lane_.mLstUnitBaseMonster.emplace_back(std::move(walker)).get();
}

Vector3 Walkers::StartPositionPass() const
{
    const Rect& area = lane_.GetOtherBattles().mAreaStart;
    return {AnywhereAlong(area.x, area.width), AnywhereAlong(area.y, area.height), 0};
}

Vector3 Walkers::EndPositionPass(Vector3 start) const
{
    const Rect& area = lane_.GetOtherBattles().mAreaEnd;
    // Keeps the height of the start, so the walker's path is level; only x is drawn anew.
    return {AnywhereAlong(area.x, area.width), start.y, 0};
}

// ---- getting through, and the end ----

void Walkers::SetHeroDecHealthPersent(float persent)
{
    for (UnitBase* hero : lane_.Present(0))
        if (hero->IsAlive()) hero->DecHealthPersent(persent, nullptr);
}

void Walkers::ClearHeroDataPass()
{
    // The numbering of walkers starts over too, so this belongs between battles and not within
    // one.
    mPassCnt = mCurSpawnTimes = mMultiSpawnPass = mMultiSpawnKingPass = mMonsterID = mKingMonsterID = 0;
    mUpdateSpawnTime = mUpdateSpawnKingTime = 0;
    lane_.GetOtherBattles().mTimeBattle = OtherBattles::BATTLETIME;
}

void Walkers::ClearHeroDataAttack()
{
    // The lane's list is emptied before the first view is erased, and the walkers live on in the
    // exchanged list until the loop ends.
    for (const auto& walker : std::exchange(lane_.mLstUnitBaseMonster, {})) lane_.EraseHeroData(walker->mObjectHero.Get());
    lane_.mOPMObjectHero.RemovePool();
    ClearHeroDataPass();
}
