/*
 * Takes a run from the heroes' walk through the timed fight to its settling, with Step counting
 * first the walk and then the clock, and the subclass supplying wave, sides, enemy and result.
 */
#include "modes/ModeFight.h"

#include "battle/lane/Lane.h"
#include "battle/screen/BattleUIManager.h"
#include "battle/units/UnitBase.h"

#include <algorithm>

bool ModeFight::IsOnMainLane() const { return lane_.Type() == eManagerType::none; }

void ModeFight::Start()
{
    StartWave();
    PlaceSides();
    limit_ = LimitTime();
    elapsed_ = walkTime_ = walked_ = 0;
    BattleUIManager::Instance().ClearAnimation();

    const float way = lane_.StartHeroes();
    if (way == 0) return StartDelay();
    // A way of 6 at scale 2 takes 3 seconds. The least is 0.1, because Step takes a walkTime_ of 0
    // to mean that the heroes have arrived.
    walkTime_ = std::max(0.1f, way / lane_.DivideTimeScale());
}

void ModeFight::StartDelay()
{
    StartEnemy();
    lane_.MoonWalkHeroes();
}

// The walk is counted in steps, not by a delayed call: a pause must hold it too.
void ModeFight::Step(float seconds)
{
    if (walkTime_ > 0)
    {
        if (Lane::RunsOut(walkTime_, walked_, seconds)) StartDelay();
    }
    else if (Lane::RunsOut(limit_, elapsed_, seconds)) GameEnd();
}

bool ModeFight::JudgeSide(int index, bool isAlive)
{
    if (index != 0 || isAlive) return false;
    GameEnd();
    return true;
}

void ModeFight::GameEnd()
{
    // mIsStart is cleared below, so a second call stops here and the run is settled once.
    if (!lane_.mIsStart) return;
    lane_.mIsGameEnd = true;
    lane_.mIsStart = lane_.mIsPlay = false;
    for (int index = 0; index < Lane::MANAGERCNT; index++)
        for (UnitBase* unit : lane_.Present(index))
            if (unit->IsAlive()) unit->ResetState(eState::Idle);
    for (const auto& monster : lane_.mLstUnitBaseMonster) monster->ResetState(eState::Idle);
    Settle();
}
