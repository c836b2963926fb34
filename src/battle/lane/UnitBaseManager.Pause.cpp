// A hero's big skill holds the field: everybody else stands still while the casters act in front of the scene.
#include "battle/lane/UnitBaseManager.h"

#include "battle/units/UnitBase.h"
#include "battle/view/UnitBaseObject.h"
#include "state/UnitBaseData.h"

#include <algorithm>

bool UnitBaseManager::IsSkillPause(const UnitBase* unitbase) const
{
    // The null test is needed because a reference whose caster is gone also gives null, and would
    // otherwise match a null unit.
    return unitbase &&
        std::ranges::any_of(mLstUnitBasePause, [=](const Ref<UnitBase>& caster) { return caster.Get() == unitbase; });
}

bool UnitBaseManager::IsLayerKept(const UnitBaseObject& view) const { return IsSkillPause(view.UNITBASE()); }

void UnitBaseManager::SetGamePause(UnitBase* unitbase, float skilltime)
{
    // A second call for the same caster replaces his remaining time; it neither adds to it nor
    // lists him twice.
    if (unitbase) unitbase->mUpdateReserved = skilltime;
    if (unitbase && !IsSkillPause(unitbase)) mLstUnitBasePause.push_back(unitbase);
    HoldField();
}

void UnitBaseManager::SetGameResume(UnitBase* unitbase)
{
    if (unitbase) unitbase->mUpdateReserved = 0;
    // Also drops references whose caster is gone, which is all that a null unit does here.
    std::erase_if(mLstUnitBasePause, [=](const Ref<UnitBase>& caster) { return !caster || caster.Get() == unitbase; });
    HoldField();
}

// For as long as there is a caster; one whose skill is over is held like the rest.
void UnitBaseManager::HoldField()
{
    // Set before the loop, which hands this state on to each unit. In TOrvo the field keeps
    // moving, though its casters are still listed and drawn in front.
    SetGAMEPAUSE(!mLstUnitBasePause.empty() && !UnitBaseData::Instance().IsTOrvo());
    for (int index = 0; index < MANAGERCNT; index++)
        for (UnitBase* unit : Present(index))
        {
            if (IsSkillPause(unit)) continue;
            unit->mIsPlaySkill = false;
            unit->SetGamePause(GAMEPAUSE());
        }
    // Layers go back to normal first and the casters are lifted afterwards, so one whose skill is
    // over drops back among the rest.
    ResetLayer();
    for (const Ref<UnitBase>& caster : mLstUnitBasePause)
        if (caster && caster->mObjectHero) caster->mObjectHero->SetSortingLayerID("OverScreenSFXCurtain1");
}

void UnitBaseManager::StepPausedField(float deltatime)
{
    for (const auto& side : mArrsStateMachine)
        for (const auto& unit : side)
            if (IsStepped(*unit)) unit->FixedUpdate(deltatime);

    // Works on a copy, because SetGameResume erases from the list itself. With 0.03 left, a step
    // of 0.05 gives -0.02 and the caster is released; two can be released in the same step.
    for (const Ref<UnitBase>& caster : std::vector(mLstUnitBasePause))
    {
        if (caster) caster->mUpdateReserved -= deltatime;
        if (!caster || caster->mUpdateReserved <= 0) SetGameResume(caster.Get());
    }
}

void UnitBaseManager::AddSkillArouse(UnitBase* unitbase)
{
    if (!unitbase) return;
    // Applied at once when the field is not held or the setting allows skills together; otherwise
    // it waits in the list, once per unit.
    if (UnitBaseData::Instance().mIsSkillSame || !GAMEPAUSE()) unitbase->ApplySkillArouse();
    else if (!IsSkillArouse(unitbase)) mLstUnitBaseSkillArouse.push_back(unitbase);
}

// ---- without a caster ----

void UnitBaseManager::SetGamePause()
{
    // Holds everybody, casters included, and leaves the list of casters alone. A later HoldField
    // sets the state anew from that list.
    SetGAMEPAUSE(true);
    for (int index = 0; index < MANAGERCNT; index++)
        for (UnitBase* unit : Present(index)) unit->SetGamePause(GAMEPAUSE());
}

void UnitBaseManager::SetGameResume()
{
    // The list stays here too, so casters still in it go on counting for IsSkillPause.
    SetGAMEPAUSE(false);
    for (int index = 0; index < MANAGERCNT; index++)
        for (UnitBase* unit : Present(index))
        {
            unit->mIsPlaySkill = false;
            unit->SetGamePause(false);
        }
    ResetLayer();
}

void UnitBaseManager::SetPause(UnitBase* unitbaseskill, float skilltime, bool ispause)
{
    SetPAUSE(ispause);
    // On release the caster and the time are cleared, whatever was passed in.
    mUnitBaseSkill = ispause ? unitbaseskill : nullptr;
    mUpdatePauseTime = ispause ? skilltime : 0;
}
