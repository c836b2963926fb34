/*
 * Builds a unit's skills from its hero's table rows and sorts them into the fixed list, which is
 * the manager itself, or the random pool. A rebuild empties both lists, adds the rows and then
 * draws whose turn it is.
 */
#include "battle/skills/UnitBaseSkillManager.h"

#include "battle/skills/UnitBaseSkill.h"
#include "battle/units/UnitBase.h"
#include "foundation/GUtil.h"
#include "state/DataHero.h"

UnitBase& UnitBaseSkillManager::Unit() { return static_cast<UnitBase&>(*this); }
const UnitBase& UnitBaseSkillManager::Unit() const { return static_cast<const UnitBase&>(*this); }

bool UnitBaseSkillManager::MakeTableToSkillManager()
{
    const DataHero* hero = Unit().mDataHero.get();
    if (!hero) return false;
    const UnitBaseSkillTableDatas* skills = UnitBaseSkillTableDatasManager::Instance().GetUnitBaseSkillTableData(*hero);
    if (!skills) return false;

    // Comes after both checks, so a failed call keeps the old skills.
    RemoveSkill();
    for (const UnitBaseSkillTableData* row : skills->FindLstUnitBaseSkillTableData(hero->Level)) AddSkill(*row);
    // Draws last, since the range of the draw is the finished pool's size.
    OnUnitBaseSkillEnd();
    return true;
}

void UnitBaseSkillManager::AddSkill(const UnitBaseSkillTableData& row)
{
    const std::shared_ptr<UnitBaseSkill> skill = MakeUnitBaseSkill(row.meSkillEffectType, row.meSkillType, &Unit());
    if (!skill) return;
    // Set before the row is handed over; the active type that picks the list is read only
    // afterwards.
    skill->mUnitBaseSkillManager = this;
    skill->SetUnitBaseSkillTableData(row);
    (skill->meSkillActiveType == eSkillActiveType::random ? mLstRandom : *this).Add(row.meSkillType, skill);
}

void UnitBaseSkillManager::RemoveSkill()
{
    clear();
    mLstRandom.clear();
}

int UnitBaseSkillManager::FindSkillLevel(eSkillType eskilltype) const
{
    const std::shared_ptr<UnitBaseSkill>& skill = FindKey(eskilltype);
    return skill ? skill->mSkillLevel : 0;
}

void UnitBaseSkillManager::OnUnitBaseSkillEnd()
{
    if (!mLstRandom.empty()) mRandSelect = GUtil::Rand(int(mLstRandom.size()));
}

// Doesn't look for duplicates: a unit added twice is told twice, but one removal erases both
// entries.
void UnitBaseSkillManager::AddSkillObserver(UnitBase* unitbase) { mLstUnitBaseObserver.emplace_back(unitbase); }
void UnitBaseSkillManager::RemoveSkillObserver(UnitBase* unitbase) { std::erase(mLstUnitBaseObserver, Ref(unitbase)); }
