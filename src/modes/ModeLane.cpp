/*
 * Prepares the lane for editing a deck or for a fight, and steps it at its own speed.
 */
#include "modes/ModeLane.h"

#include "battle/screen/BattleUIManager.h"
#include "state/UnitBaseData.h"

void ModeLane::SetDeckSetting()
{
    Init();
    ClearHeroData();
    SetSpeed(1);
    MakeWave();
    UnitBaseData::Instance().MakeMDeckCombat(Formation());
    BattleUIManager::Instance().ClearAnimation();
    StandDeck();
}

void ModeLane::ResetStart()
{
    Init();
    ClearHeroData();
    // The speed must be back before the fight starts: the deck left it at 1, and Start divides the
    // heroes' way by it.
    ResumeSpeed();
    fight_.Start();
    BeginPlay();
}

void ModeLane::Close()
{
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

void ModeLane::FixedUpdateZOrna(float deltatime, float nontimescaledeltatime)
{
    Lane::FixedUpdateZOrna(deltatime, nontimescaledeltatime);
    // The fight gets the unscaled time, so a faster battle doesn't shorten the limit.
    fight_.Step(nontimescaledeltatime);
}
