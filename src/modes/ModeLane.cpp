#include "modes/ModeLane.h"

#include "battle/UnitBaseData.h"
#include "battle/screen/BattleUIManager.h"

void ModeLane::SetDeckSetting()
{
    CancelCalls();
    Init();
    ClearHeroData();
    SetSpeed(1);
    MakeWave();
    UnitBaseData::Instance().MakeMDeckCombat(Formation());
    BattleUIManager::Instance().ClearAnimation();
    StandDeck();
}

void ModeLane::Close()
{
    CancelCalls();
    ShowRoot(false);
    ClearHeroData();
}

void ModeLane::SetSpeed(float speed)
{
    mTimeScale = speed;
    ShowSpeed();
}

void ModeLane::OnFixedStep()
{
    if (!IsRunning()) return;
    const float deltatime = Engine::FixedStepSeconds * mTimeScale;
    if (!StepSides(deltatime)) return;
    StepMonsters(deltatime);
    EndStep(deltatime);
}
