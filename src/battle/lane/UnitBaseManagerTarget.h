// Whom a unit can reach: who stands on its side and against it, who is inside a shape, who comes first, and whom it attacks
// next. Units and skills ask through UnitBaseManager, which knows their lane.
#pragma once

#include "battle/lane/BattleField.h"
#include "battle/units/UnitTypes.h"

#include <memory>
#include <span>
#include <vector>

class UnitBaseManagerTarget
{
public:
    using Field = const BattleField&;
    using Side = std::span<const std::shared_ptr<UnitBase>>; // a look into the field's own list
    using Units = std::vector<UnitBase*>;                    // for use at once, not for keeping

    static constexpr float SECTORANGLE = 45; // a sector's whole opening
    static constexpr float UPDOWN = 2;       // the width of the box above and below a point

    // ---- sides ----
    //
    // While there are monsters without a slot, they stand against the player in place of the second row. A unit is part of its
    // own side, for which `isownorenemy` is true; one that is not on the field finds nobody. A range of 0 is no limit.

    static int FindIndex(Field field, const UnitBase* unit);      // its row; -1 also for one of the monsters
    static Side FindOwnTarget(Field field, const UnitBase* unit); // with empty slots and the dead
    static Side FindEnemyTarget(Field field, const UnitBase* unit);
    static Units MakeOwnHero(Field field, UnitBase* unit); // those that live and may be targeted
    static Units MakeEnemyHero(Field field, UnitBase* unit);
    static Units MakeHero(Field field, bool isownorenemy, UnitBase* unit, float range = 0);

    static UnitBase* FindOppsiteSide(Field field, UnitBase* unit); // the living enemy in the same slot
    static UnitBase* FindCenter(Field field, UnitBase* unit);

    // ---- a unit's list of distances: the most level first, then the nearest; each answers the list's length ----

    static int MakeTargetDistance(Side candidates, UnitBase* unit, UnitDistances& distances); // the living
    static int MakeTargetEnemyDistance(Field field, UnitBase* unit);
    static int MakeTargetOwnDistance(Field field, UnitBase* unit);
    // With the dead that still lie there, and with a list of targets in the order of their side.
    static int MakeNonEmptyTargetDistance(
        Side enemies, UnitBase* unit, eNonTarget enontarget, UnitTargets& targets, UnitDistances& distances);
    static int MakeNonEmptyTargetEnemyDistance(Field field, UnitBase* unit);

    // ---- whom a unit attacks: fills its targets, names the main one if there is any, and answers the point to face ----

    static Vector3 MakeTargetEnemy(Field field, eTargetRange etarget, float range, int targetcnt, UnitBase* unit,
        eNonTarget enontarget, Ref<UnitBase>& unitbasetarget);
    static Vector3 MakeTargetEnemy(Field field, eTargetRange etarget, float range, int targetcnt, UnitBase* unit,
        eNonTarget enontarget, UnitTargets& lstunitbase, Ref<UnitBase>& unitbasetarget);
    // For a unit that has been turned against its own side.
    static Vector3 MakeTargetOwn(Field field, eTargetRange etarget, float range, int targetcnt, UnitBase* unit,
        eNonTarget enontarget, Ref<UnitBase>& unitbasetarget);
    static Vector3 MakeTargetOwn(Field field, eTargetRange etarget, float range, int targetcnt, UnitBase* unit,
        eNonTarget enontarget, UnitTargets& lstunitbase, Ref<UnitBase>& unitbasetarget);

    // ---- who of the unit's side aims at a target: elevation, bearing from the target and unit, the most level first ----

    static UnitDistances TargetUnitBase(Field field, eAttackType attackType, UnitBase* unit, UnitBase* target, bool isfartarget);
    static UnitDistances TargetUnitBase(Field field, eAttackType attackType, UnitBase* unit, const Units& targets);
    static int TargetUnitBaseCnt(Field field, UnitBase* unit, UnitBase* target);

    // ---- whom a skill is meant for; only MakeHeroAll and MakeHeroAllEffect find the asking unit too ----

    static UnitTargets MakeHeroAll(Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range = 0);
    static UnitTargets FindFront(Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range = 0);
    static UnitTargets FindSector(Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range);
    static UnitTargets FindPositionFront( // in a band as high as the range
        Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range);
    static UnitTargets FindUpDown(Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range);
    static UnitTargets FindPiercing( // on the line to the farthest, who comes first
        Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range);
    static UnitTargets FindArea( // in the other side's half of the field
        Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range = 0);
    static UnitTargets FindArea( // in the fullest (true) or the emptiest quarter of the field
        Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin);
    static UnitTargets FindDistanceRange(
        Field field, bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range);

    // All in an order; `ismaxormin` is true for the largest first.
    static UnitTargets FindHealth(Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin)
    {
        return FindHealth(field, isownorenemy, unit, enontarget, 0, ismaxormin);
    }
    static UnitTargets FindHealth(
        Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin);
    static UnitTargets FindDistance(Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin)
    {
        return FindDistance(field, isownorenemy, unit, enontarget, 0, ismaxormin);
    }
    static UnitTargets FindDistance(
        Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin);
    static UnitTargets FindAngle(Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin)
    {
        return FindAngle(field, isownorenemy, unit, enontarget, 0, ismaxormin);
    }
    static UnitTargets FindAngle(
        Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin);
    static UnitTargets FindAttack(Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin)
    {
        return FindAttack(field, isownorenemy, unit, enontarget, 0, ismaxormin);
    }
    static UnitTargets FindAttack(
        Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin);

    // ---- whom a skill's hit at a position reaches ----

    static UnitEffectTargets MakeHeroAllEffect(Field field, bool isownorenemy, UnitBase* unit, eNonTarget enontarget);
    static UnitEffectTargets FindDistanceRangeEffect(
        Field field, bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range);
    static UnitEffectTargets FindSectorEffect(
        Field field, bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range);
    static UnitEffectTargets FindPositionFrontEffect(
        Field field, bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range);
    static UnitEffectTargets FindUpDownEffect(
        Field field, bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range);

    // ---- shapes ----

    static bool IsSector(float angle, float range, Vector3 position, Vector3 target); // open to the left and to the right
    static bool IsSector(float angle, float range, UnitBase* unit, UnitBase* target);
    static bool LineSegmentIntersectSphere(Vector3 start, Vector3 end, Vector3 center, float radius);
    static bool LineIntersectSphere(Vector3 point, Vector3 direction, Vector3 center, float radius);
    static bool RayIntersectSphere(Vector3 origin, Vector3 direction, Vector3 center, float radius); // of length 1
};
