// Whom a unit attacks next, chosen from its list of distances.
#include "battle/lane/UnitBaseManagerTarget.h"

#include "battle/units/UnitBase.h"
#include "state/UnitBaseData.h"

#include <algorithm>
#include <limits>

namespace
{
// Lives for one call and borrows all it holds. Collect adds to the list without clearing it, so
// the caller clears it first, and Finish comes last, since it trims the list and takes the main
// target from its front.
struct TargetChoice
{
    UnitBase& unit;
    eNonTarget enontarget;
    UnitTargets& targets;

    static UnitBase* Targetable(const UnitDistances::Record& record)
    {
        UnitBase* other = record.key3.Get();
        return other && other->IsAlive() && !other->IsNonTarget() ? other : nullptr;
    }

    // Lists those within `reach` that the kind of attack takes. `isFree` is asked by the attack on a single one.
    template<class IsFree> void Collect(eTargetRange etarget, float range, float reach, IsFree isFree)
    {
        if (etarget < eTargetRange::None || etarget > eTargetRange::All) return;
        for (const UnitDistances::Record& record : unit.mLstUnitBaseDistance) // already in the order that Angle asks for
        {
            UnitBase* other = Targetable(record);
            // One too far off is skipped instead of ending the loop, because the list is sorted by
            // elevation first and a nearer unit may still follow. For All the reach does not
            // count.
            if (!other || (etarget != eTargetRange::All && record.key2 > reach)) continue;
            if (etarget == eTargetRange::Only && !isFree(other)) continue;
            if (etarget == eTargetRange::Sector &&
                !UnitBaseManagerTarget::IsSector(UnitBaseManagerTarget::SECTORANGLE, range, &unit, other))
                continue;
            targets.Add(enontarget, other->mPosition, other);
            // These two kinds take a single target, so the first that passes in the list's order
            // is final.
            if (etarget == eTargetRange::None || etarget == eTargetRange::Only) return;
        }
    }

    // The main target is the first listed, or else the first that is worth walking to. Answers where it stands.
    template<class IsWorth> Vector3 Finish(int targetcnt, Ref<UnitBase>& main, IsWorth isWorth)
    {
        // A targetcnt of 0 or less is no limit. With 5 listed and a targetcnt of 3 the first three
        // stay, so the front one is not cut.
        if (targetcnt > 0 && int(targets.size()) > targetcnt) targets.resize(size_t(targetcnt));
        if (!targets.empty()) return (main = targets.front().key3)->mPosition;
        // Nobody was listed, so a main target is named here while `targets` stays empty. Neither
        // reach nor shape counts any more. If nobody passes, `main` keeps what it held.
        for (const UnitDistances::Record& record : unit.mLstUnitBaseDistance)
            if (UnitBase* other = Targetable(record); other && isWorth(other)) return (main = other)->mPosition;
        return unit.mPosition;
    }
};
}

Vector3 UnitBaseManagerTarget::MakeTargetEnemy(
    eTargetRange etarget, float range, int targetcnt, UnitBase* unit, eNonTarget enontarget, Ref<UnitBase>& unitbasetarget) const
{
    if (!unit) return {};
    return MakeTargetEnemy(etarget, range, targetcnt, unit, enontarget, *unit->mLstUnitBaseTarget, unitbasetarget);
}

Vector3 UnitBaseManagerTarget::MakeTargetEnemy(eTargetRange etarget, float range, int targetcnt, UnitBase* unit,
    eNonTarget enontarget, UnitTargets& lstunitbase, Ref<UnitBase>& unitbasetarget) const
{
    if (!unit) return {};
    MakeTargetEnemyDistance(unit);
    lstunitbase.clear();

    const UnitBaseData& battle = UnitBaseData::Instance();
    const auto hasRoom = [&](UnitBase* enemy) {
        // The count takes in the unit itself if it already aims at this enemy. With mMaxTargetCnt
        // 2 a count of 2 still passes and 3 does not. Outside an attack battle there is no limit.
        return !battle.IsAttack() || enemy->mMaxTargetCnt >= TargetUnitBaseCnt(unit, enemy);
    };
    const auto isFree = [&](UnitBase* enemy) { // where enemies stream past, each hero takes one of his own
        return battle.IsPass() || battle.IsIdles() ? TargetUnitBaseCnt(unit, enemy) == 0 : hasRoom(enemy);
    };

    TargetChoice choice{*unit, enontarget, lstunitbase};
    // The enemy in the same slot goes before range and kind of attack. When no living enemy has
    // that slot, the usual search takes over.
    UnitBase* opposite = battle.IsTOrvo() ? FindOppsiteSide(unit) : nullptr;
    if (opposite) lstunitbase.Add(enontarget, opposite->mPosition, opposite);
    else choice.Collect(etarget, range, range, isFree);
    return choice.Finish(targetcnt, unitbasetarget, hasRoom);
}

Vector3 UnitBaseManagerTarget::MakeTargetOwn(
    eTargetRange etarget, float range, int targetcnt, UnitBase* unit, eNonTarget enontarget, Ref<UnitBase>& unitbasetarget) const
{
    if (!unit) return {};
    return MakeTargetOwn(etarget, range, targetcnt, unit, enontarget, *unit->mLstUnitBaseTarget, unitbasetarget);
}

Vector3 UnitBaseManagerTarget::MakeTargetOwn(eTargetRange etarget, float range, int targetcnt, UnitBase* unit,
    eNonTarget enontarget, UnitTargets& lstunitbase, Ref<UnitBase>& unitbasetarget) const
{
    if (!unit) return {};
    MakeTargetOwnDistance(unit);
    lstunitbase.clear();

    const auto anybody = [](UnitBase*) { return true; };
    TargetChoice choice{*unit, enontarget, lstunitbase};
    // A range of 0 or less lifts the limit on distance.
    choice.Collect(etarget, range, range > 0 ? range : std::numeric_limits<float>::max(), anybody);
    return choice.Finish(targetcnt, unitbasetarget, anybody);
}
