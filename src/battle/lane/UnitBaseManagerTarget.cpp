/*
 * Finds who stands with and against a unit, sorts them by elevation and distance, and counts the
 * allies that aim at one target. Each search begins at FieldOf and gets a view into the field's
 * own lists, which still holds empty slots and the dead; the methods built on it filter those as
 * they need. The distances for enemies and for allies go into the same list of the unit, so one
 * must be read before the other is made.
 */
#include "battle/lane/UnitBaseManagerTarget.h"

#include "battle/units/UnitBase.h"
#include "scene/Vectors.h"

#include <algorithm>

namespace
{
// Compares pointers only, so a dead unit still stands on its side; null stands on none.
bool StandsOn(UnitBaseManagerTarget::Side side, const UnitBase* unit)
{
    return unit && std::ranges::any_of(side, [unit](const auto& other) { return other.get() == unit; });
}

UnitBase* LivingInSlot(UnitBaseManagerTarget::Side side, int pos)
{
    // Goes by mPos and not by the place in the list, and a dead unit in the slot does not hide a
    // living one behind it.
    for (const auto& other : side)
        if (other && other->mPos == pos && other->IsAlive()) return other.get();
    return nullptr;
}

// The lists are a handful long and made at every step: each record is put in its place, behind its equals.
template<class Before> void InsertInOrder(UnitDistances& list, const UnitDistances::Record& record, Before before)
{
    // The list must already be sorted by the same `before`, since the search for the place halves
    // it.
    list.insert(std::upper_bound(list.begin(), list.end(), record, before), record);
}

void AddDistance(UnitDistances& distances, UnitBase& unit, UnitBase* other)
{
    // Elevation decides first, and distance only between equal elevations. The pairs (10, 1), (0,
    // 5) and (0, 3) end up as (0, 3), (0, 5), (10, 1), with the nearest last.
    InsertInOrder(distances, {unit.RangeAngle(other), unit.Distance(other), other}, [&unit](const auto& a, const auto& b) {
        if (a.key1 != b.key1) return a.key1 < b.key1;
        if (a.key2 != b.key2) return a.key2 < b.key2;
        // On a full tie the one in the unit's own slot goes first. Two that both have it, or both
        // lack it, count as equal.
        return a.key3->mPos == unit.mPos && b.key3->mPos != unit.mPos;
    });
}
}

// ---- sides -------------------------------------------------------------------------------------------------------------

int UnitBaseManagerTarget::FindIndex(const UnitBase* unit) const
{
    const BattleField* field = FieldOf(unit);
    for (int row = 0; field && row < BattleField::MANAGERCNT; row++)
        if (StandsOn(field->mArrsStateMachine[size_t(row)], unit)) return row;
    return -1;
}

UnitBaseManagerTarget::Side UnitBaseManagerTarget::FindOwnTarget(const UnitBase* unit) const
{
    const BattleField* field = FieldOf(unit);
    if (!field) return {};
    if (const int row = FindIndex(unit); row >= 0) return field->mArrsStateMachine[size_t(row)];
    return StandsOn(field->mLstUnitBaseMonster, unit) ? Side(field->mLstUnitBaseMonster) : Side();
}

UnitBaseManagerTarget::Side UnitBaseManagerTarget::FindEnemyTarget(const UnitBase* unit) const
{
    const BattleField* field = FieldOf(unit);
    if (!field) return {};
    // The two names bind to the two rows, so a third row would not compile here.
    const auto& [heroes, enemies] = field->mArrsStateMachine;
    const Side monsters = field->mLstUnitBaseMonster;
    // What counts is whether the list has entries, not whether they live: a dead monster still in
    // it keeps the second row out.
    if (StandsOn(heroes, unit)) return monsters.empty() ? Side(enemies) : monsters;
    return StandsOn(enemies, unit) || StandsOn(monsters, unit) ? Side(heroes) : Side();
}

UnitBaseManagerTarget::Units UnitBaseManagerTarget::MakeOwnHero(UnitBase* unit) const { return MakeHero(true, unit); }
UnitBaseManagerTarget::Units UnitBaseManagerTarget::MakeEnemyHero(UnitBase* unit) const { return MakeHero(false, unit); }

UnitBaseManagerTarget::Units UnitBaseManagerTarget::MakeHero(bool isownorenemy, UnitBase* unit, float range) const
{
    Units found;
    // The range is compared with 0 first, so no distance is worked out when there is no limit.
    for (const auto& other : isownorenemy ? FindOwnTarget(unit) : FindEnemyTarget(unit))
        if (other && other->IsAlive() && !other->IsNonTarget() && (range == 0 || unit->Distance(other.get()) <= range))
            found.push_back(other.get());
    return found;
}

UnitBase* UnitBaseManagerTarget::FindOppsiteSide(UnitBase* unit) const
{
    return unit ? LivingInSlot(FindEnemyTarget(unit), unit->mPos) : nullptr;
}

UnitBase* UnitBaseManagerTarget::FindCenter(UnitBase* unit) const { return LivingInSlot(FindEnemyTarget(unit), 3); }

// ---- distances ---------------------------------------------------------------------------------------------------------

int UnitBaseManagerTarget::MakeTargetDistance(Side candidates, UnitBase* unit, UnitDistances& distances)
{
    if (candidates.empty()) return 0;
    distances.clear();
    // Leaving out the unit matters for its own side, where it would otherwise be its own nearest
    // ally.
    for (const auto& other : candidates)
        if (other && other.get() != unit && other->IsAlive()) AddDistance(distances, *unit, other.get());
    return int(distances.size());
}

int UnitBaseManagerTarget::MakeTargetEnemyDistance(UnitBase* unit) const
{
    return unit ? MakeTargetDistance(FindEnemyTarget(unit), unit, unit->mLstUnitBaseDistance) : 0;
}

int UnitBaseManagerTarget::MakeTargetOwnDistance(UnitBase* unit) const
{
    return unit ? MakeTargetDistance(FindOwnTarget(unit), unit, unit->mLstUnitBaseDistance) : 0;
}

int UnitBaseManagerTarget::MakeNonEmptyTargetDistance(
    Side enemies, UnitBase* unit, eNonTarget enontarget, UnitTargets& targets, UnitDistances& distances)
{
    if (enemies.empty()) return 0;
    targets.clear();
    distances.clear();
    for (const auto& enemy : enemies)
    {
        // Asks for an empty hero instead of a living one, which is how the dead stay in. The
        // targets keep the order of the side while the distances are sorted, so an index into one
        // does not fit the other.
        if (!enemy || enemy->IsEmptyHero()) continue;
        targets.Add(enontarget, enemy->mPosition, enemy.get());
        AddDistance(distances, *unit, enemy.get());
    }
    return int(distances.size());
}

int UnitBaseManagerTarget::MakeNonEmptyTargetEnemyDistance(UnitBase* unit) const
{
    if (!unit) return 0;
    return MakeNonEmptyTargetDistance(
        FindEnemyTarget(unit), unit, unit->meNonTarget, *unit->mLstUnitBaseTarget, unit->mLstUnitBaseDistance);
}

// ---- allies on one target ----------------------------------------------------------------------------------------------

UnitDistances UnitBaseManagerTarget::TargetUnitBase(
    eAttackType attackType, UnitBase* unit, UnitBase* target, bool isfartarget) const
{
    UnitDistances found;
    if (!target) return found;
    for (const auto& ally : FindOwnTarget(unit))
    {
        // None stands for every kind of attack.
        if (!ally || (attackType != eAttackType::None && attackType != ally->meAttackType)) continue;
        if (!ally->IsFindTarget(target) || (isfartarget && ally->IsFarTarget(target))) continue;
        // Here key2 is a bearing and key3 the ally, unlike in a unit's own list of distances. Only
        // the elevation sorts, so allies at the same one keep the order of their side.
        InsertInOrder(found, {ally->RangeAngle(target), GUtil::GetAngle360(target->mPosition, ally->mPosition), ally.get()},
            [](const auto& a, const auto& b) { return a.key1 < b.key1; });
    }
    return found;
}

UnitDistances UnitBaseManagerTarget::TargetUnitBase(eAttackType attackType, UnitBase* unit, const Units& targets) const
{
    // Only the first of the targets is looked at.
    return targets.empty() ? UnitDistances() : TargetUnitBase(attackType, unit, targets.front(), false);
}

int UnitBaseManagerTarget::TargetUnitBaseCnt(UnitBase* unit, UnitBase* target) const
{
    // The unit belongs to its own side and is counted too when it aims at the target, which the
    // limits in MakeTargetEnemy have to reckon with.
    return int(
        std::ranges::count_if(FindOwnTarget(unit), [target](const auto& ally) { return ally && ally->IsFindTarget(target); }));
}
