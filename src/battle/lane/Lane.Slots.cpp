// How units and their views come onto a lane, and how they leave it.
#include "battle/lane/Lane.h"

#include "battle/units/UnitBase.h"
#include "battle/units/UnitBaseDamage.h"
#include "battle/view/UnitBaseObject.h"
#include "rules/DataGlobal.h"
#include "rules/battle/DataBattlePos.h"

// ---- filling slots ----

UnitBase* Lane::Unit(int index, int pos) const
{
    // The constructor gives every slot its unit and an empty slot still has one, so null means
    // that the side or slot doesn't exist. The grid keeps ownership.
    return IsSide(index) && IsSlot(pos) ? mArrsStateMachine[size_t(index)][size_t(pos)].get() : nullptr;
}

// Refills the slot's own unit instead of making a new one, so a pointer kept from before now means
// the newcomer.
UnitBase* Lane::CreateHeroData(int index, int pos, const Hero& datahero, UnitBaseObject* view, Vector3 start, Vector3 end)
{
    UnitBase* unit = Unit(index, pos);
    if (!unit) return nullptr;
    RemoveHeroData(index, pos); // first, since whoever leaves empties the unit
    SetStartPosition(index, pos, start, end);
    SetDataHero(index, pos, datahero);
    SetObjectHero(index, pos, view);
    AddObjectHero({index, pos}, view);
    return unit;
}

UnitBase* Lane::CreateHeroData(int index, int row, int pos, const Hero& datahero, UnitBaseObject* view)
{
    // The row is tested here because it picks the points below; the index is left to the other
    // overload. The two may differ, which puts a unit at the other side's points.
    if (!IsSide(row) || !IsSlot(pos)) return nullptr;
    return CreateHeroData(
        index, pos, datahero, view, mPositionStart[size_t(row)][size_t(pos)], mPositionEnd[size_t(row)][size_t(pos)]);
}

UnitBase* Lane::ChangeHeroData(int index, int pos, const Hero& datahero, UnitBaseObject* view, Vector3 start, Vector3 end)
{
    SetStartPosition(index, pos, start, end);
    return ChangeHeroData(index, pos, datahero, view);
}

// The unit forgets its old view here without taking it off the lists, so a caller erases that view
// first, as RespawnHero does.
UnitBase* Lane::ChangeHeroData(int index, int pos, const Hero& datahero, UnitBaseObject* view)
{
    UnitBase* unit = Unit(index, pos);
    if (!unit) return nullptr;
    SetDataHero(index, pos, datahero);
    ChangeObjectHero(index, pos, view);
    AddObjectHero({index, pos}, view);
    return unit;
}

void Lane::ChangeHeroData(UnitBase* unit, std::string_view sprefabs)
{
    const GridKey key = FindObjectHero(unit);
    // A unit outside the grid, such as a monster, has no key and keeps its view.
    if (!IsSide(key.key1)) return;
    EraseHeroData(unit->mObjectHero.Get());
    RemoveDamageHero(unit);
    UnitBaseObject* view = CreateObjectHero(sprefabs);
    // The view may be null if none could be made. The unit is given that too, as its old view is
    // already gone, and AddObjectHero ignores it.
    ChangeObjectHero(key.key1, key.key2, view);
    if (view) view->Create_Obj();
    AddObjectHero(key, view);
}

void Lane::SetStartPosition(int index, int pos, Vector3 start, Vector3 end)
{
    if (UnitBase* unit = Unit(index, pos)) unit->SetStartPosition(start, end);
}

void Lane::SetDataHero(int index, int pos, const Hero& datahero)
{
    if (UnitBase* unit = Paced(index, pos)) unit->SetDataHero(datahero);
}

void Lane::SetDataHero(int index, int pos, int64_t uid, int id, int level)
{
    if (UnitBase* unit = Paced(index, pos)) unit->SetDataHero(uid, id, level);
}

void Lane::SetObjectHero(int index, int pos, UnitBaseObject* view)
{
    if (UnitBase* unit = Paced(index, pos)) unit->SetObjectHero(view);
}

void Lane::ChangeObjectHero(int index, int pos, UnitBaseObject* view)
{
    if (UnitBase* unit = Paced(index, pos)) unit->ChangeObjectHero(view);
}

UnitBase* Lane::Paced(int index, int pos)
{
    UnitBase* unit = Unit(index, pos);
    // Set anew whenever a slot gets data or a view, so a manager whose Formation() changes passes
    // on the new speed with its next hero.
    if (unit) unit->mStartMovePerSec = DataGlobal::BattlePos.GetStartMovePerSec(Formation());
    return unit;
}

void Lane::SwapHeroData(int index, int pos1, int pos2)
{
    // Both slots are tested before anything moves, so a swap happens as a whole or not at all.
    if (!Unit(index, pos1) || !Unit(index, pos2)) return;
    const size_t side = size_t(index);
    // Swaps the pointers, not the contents: each unit keeps its health, its view and those who aim
    // at it.
    std::swap(mArrsStateMachine[side][size_t(pos1)], mArrsStateMachine[side][size_t(pos2)]);
    for (const int pos : {pos1, pos2})
    {
        // FindObjectHero compares this number with the grid, and would no longer find the unit if
        // it kept the old one.
        Unit(index, pos)->mPos = pos;
        Unit(index, pos)->ChangeStartEndPosition(mPositionStart[side][size_t(pos)], mPositionEnd[side][size_t(pos)]);
    }
}

// ---- hits ----

void Lane::AddDamageHero(const UnitBaseDamage& hit) { mLstUnitBaseDamage.push_back(hit); }

void Lane::DeadHeroDamageClear(UnitBase* unit)
{
    // The hits only lose their attacker and stay in the list, so the positions that UpdateHits
    // counts on don't shift.
    for (UnitBaseDamage& hit : mLstUnitBaseDamage) hit.RemoveAttack(unit);
}

void Lane::RemoveDamageHero(UnitBase* unit)
{
    if (!unit) return;
    // Slots are refilled with the same unit object, so a target that is left here would later mean
    // the next hero.
    for (UnitBaseDamage& hit : mLstUnitBaseDamage) hit.RemoveTarget(unit);
    for (const Side& side : mArrsStateMachine)
        for (const auto& other : side) other->RemoveTarget(unit);
}

// ---- leaving ----

void Lane::DeadHeroData(UnitBase* unit)
{
    // Goes by the view and not by the slot, so that it works for monsters as well.
    if (unit) RemoveHeroData(unit->mObjectHero.Get());
}

void Lane::SetAllDead(int index)
{
    for (UnitBase* unit : Present(index)) unit->SetStateDead();
}

Lane::GridKey Lane::RemoveHeroData(UnitBaseObject* view)
{
    // Looked up before RemoveHero empties the unit, after which the view would lead nowhere.
    const GridKey key = FindObjectHero(view);
    if (!view) return key;
    // Does nothing for a monster, whose key is no slot. The search that follows takes care of
    // those.
    RemoveHero(key);
    const auto shown = std::find_if(mLstUnitBaseMonster.begin(), mLstUnitBaseMonster.end(),
        [view](const auto& monster) { return monster->IsObjectHero(view); });
    if (shown != mLstUnitBaseMonster.end())
    {
        view->Clear(); // the pool may hand it to the next one
        // Comes before the erase, which may destroy the monster while hits and units still point
        // to it.
        RemoveDamageHero(shown->get());
        mLstUnitBaseMonster.erase(shown);
    }
    // Comes last, because it hands the view to the pool or removes it, and the steps above still
    // need it.
    EraseHeroData(view);
    return key;
}

void Lane::RemoveHeroData(int index, int pos)
{
    if (const UnitBase* unit = Unit(index, pos)) RemoveHeroData(unit->mObjectHero.Get());
}

void Lane::RemoveHero(int index, int pos)
{
    UnitBase* unit = Unit(index, pos);
    if (!unit) return;
    RemoveDamageHero(unit);
    unit->ClearHero();
}

void Lane::ClearHeroData(int index)
{
    for (int pos = 0; pos < UNITBASECNT; pos++)
    {
        RemoveHeroData(index, pos);
        RemoveHero(index, pos); // also one that never got a view
    }
}

void Lane::ClearHeroData()
{
    // Units leave in the usual way first. The loop after this removes the views that are still
    // listed, such as those of monsters.
    for (int index = 0; index < MANAGERCNT; index++) ClearHeroData(index);
    // The list is emptied before the views go, so nothing that happens in Remove can disturb this
    // loop.
    for (const Ref<UnitBaseObject>& view : std::exchange(mLstObjectHero, {}))
        if (view) view->Remove();
    mLstSubObjectHero.clear();
    mLstObjectHero_0.clear();
    mLstEraseObjectHero.clear();
    placedEnemies_ = 0;
    host_.CancelCalls(); // nobody is on his way in any more
    SetPlayEnd();
    ClearZOrna();
}
