// What is asked about the units of a lane.
#include "battle/lane/Lane.h"

#include "battle/units/UnitBase.h"
#include "battle/view/UnitBaseObject.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"

#include <algorithm>

// ---- sides ----

template<class Test> int Lane::FirstSlot(int index, Test test) const
{
    // Returns the lowest slot that passes. Unit gives null for a side that doesn't exist, so that
    // ends in -1 too. Questions about a whole side search for a unit that contradicts them and
    // expect -1.
    for (int pos = 0; pos < UNITBASECNT; pos++)
        if (UnitBase* unit = Unit(index, pos); unit && !unit->IsEmptyHero() && test(*unit)) return pos;
    return -1;
}

// The list is a snapshot, so callers may empty slots while they go through it. The grid keeps
// ownership of the units.
std::vector<UnitBase*> Lane::Present(int index) const
{
    std::vector<UnitBase*> units;
    for (int pos = 0; pos < UNITBASECNT; pos++)
        if (UnitBase* unit = Unit(index, pos); unit && !unit->IsEmptyHero()) units.push_back(unit);
    return units;
}

bool Lane::IsAlive(int index) const
{
    return FirstSlot(index, [](UnitBase& unit) { return unit.IsAlive(); }) >= 0;
}

bool Lane::IsPlayNone(int index) const
{
    // Also true for an empty side, which is why IsWaiting asks IsAlive as well.
    return FirstSlot(index, [](UnitBase& unit) { return unit.mIsPlay; }) < 0;
}

bool Lane::IsStateNone(int index) const { return IsState(index, eState::None); }

bool Lane::IsState(int index, eState estate) const
{
    // Looks for a unit that contradicts: one whose state is neither none nor the one asked for.
    // Units without a state never do, and an empty side is therefore in every state.
    const auto differs = [estate](UnitBase& unit) { return !unit.IsStateNone() && !unit.IsState(estate); };
    // The side is tested separately, since FirstSlot gives -1 for a missing side too and that
    // would read as true.
    return IsSide(index) && FirstSlot(index, differs) < 0;
}

int Lane::FindAliveCnt(int index) const
{
    return int(std::ranges::count_if(Present(index), [](UnitBase* unit) { return unit->IsAlive(); }));
}

float Lane::CurHealth(int index) const
{
    float health = 0;
    for (UnitBase* unit : Present(index))
        if (unit->IsAlive()) health += unit->mHealth;
    return health;
}

float Lane::RateHealth(int index) const
{
    const std::vector<UnitBase*> units = Present(index);
    float sum = 0;
    // The fallen are in the sum and in the divisor, unlike in CurHealth: rates of 1, 0.5 and 0
    // give 0.5.
    for (UnitBase* unit : units) sum += unit->HealthRate();
    return units.empty() ? 0 : sum / float(units.size());
}

std::vector<int> Lane::FindEmpty(int index) const
{
    std::vector<int> slots;
    for (int pos = 0; pos < UNITBASECNT; pos++)
        if (const UnitBase* unit = Unit(index, pos); unit && unit->IsEmptyHero()) slots.push_back(pos);
    return slots;
}

int Lane::Total(int index) const
{
    // The index isn't checked; TotalHero and TotalEnemy pass 0 and 1.
    return int(std::ranges::count_if(mArrsStateMachine[size_t(index)], [](const auto& unit) { return unit->IsUnitBase(); }));
}

// ---- one unit ----

Lane::GridKey Lane::FindObjectHero(const UnitBase* unit) const
{
    // The unit's own side and slot are only believed if the grid holds this very unit there. A
    // monster that merely carries a slot number thus gives -1.
    return unit && Unit(unit->mIndex, unit->mPos) == unit ? GridKey(unit->mIndex, unit->mPos) : GridKey(-1);
}

Lane::GridKey Lane::FindObjectHero(const UnitBaseObject* view) const
{
    for (int index = 0; index < MANAGERCNT; index++)
        if (const int pos = FirstSlot(index, [view](UnitBase& unit) { return unit.mObjectHero.Get() == view; }); pos >= 0)
            return {index, pos};
    return GridKey(-1);
}

UnitBase* Lane::FindUnitBase(int64_t uid) const
{
    // If nobody matches, FirstSlot's -1 makes Unit return null. The data is tested first, because
    // a unit can have a view before it has data.
    return Unit(0, FirstSlot(0, [uid](UnitBase& unit) { return unit.mDataHero && unit.mDataHero->UID == uid; }));
}

UnitBase* Lane::FindMonster(int pos) const
{
    for (const auto& monster : mLstUnitBaseMonster)
        if (monster->mPos == pos) return monster.get();
    return nullptr;
}

// The deck only tells the slot, so the unit found there may be an empty one.
UnitBase* Lane::FindZOrnaHeroData(const Card& card) const { return Unit(0, UnitBaseData::Instance().FindMDeck(card, type_)); }

// ---- skills ----

bool Lane::IsSkillArouse(const UnitBase* unit) const
{
    return unit && std::ranges::any_of(mLstUnitBaseSkillArouse, [unit](const Ref<UnitBase>& own) { return own.Get() == unit; });
}

int Lane::FindApplySkillTimeArouse(int index) const
{
    return FirstSlot(index, [](UnitBase& unit) { return unit.IsAlive() && unit.IsApplySkillTimeArouse(); });
}

void Lane::SetApplySkillTimeArouse(int index)
{
    // Takes no turns: every living unit of the side is set at once.
    for (UnitBase* unit : Present(index))
        if (unit->IsAlive()) unit->SetApplySkillTimeArouse();
}

void Lane::SetApplySkillTimeArouse(int index, int pos)
{
    const int turn = FindApplySkillTimeArouse(index);
    // Passes if nobody has the turn or this slot has it already: while slot 2 has it, a call for
    // slot 3 does nothing.
    if (UnitBase* unit = Unit(index, pos); unit && (turn < 0 || turn == pos)) unit->SetApplySkillTimeArouse();
}

bool Lane::IsSkillCoolingTime(int index) const
{
    return FirstSlot(index, [](UnitBase& unit) { return unit.IsAlive() && unit.IsSkillCoolingTime(); }) >= 0;
}
