// Whom a unit can reach: who stands on its side and against it, who is inside a shape, who comes first, and whom it attacks
// next. UnitBaseManager answers them all, since it knows each unit's field; a unit without one finds nobody.
#pragma once

#include "battle/lane/BattleField.h"
#include "battle/units/UnitTypes.h"

#include <memory>
#include <span>
#include <vector>

class UnitBaseManagerTarget
{
public:
    using Side = std::span<const std::shared_ptr<UnitBase>>; // a look into the field's own list
    using Units = std::vector<UnitBase*>;                    // for use at once, not for keeping

    static constexpr float SECTORANGLE = 45; // a sector's whole opening
    static constexpr float UPDOWN = 2;       // the width of the box above and below a point

    // ---- sides ----
    //
    // While there are monsters without a slot, they stand against the player in place of the second row. A unit is part of its
    // own side, for which `isownorenemy` is true; one that is not on the field finds nobody. A range of 0 is no limit.

    int FindIndex(const UnitBase* unit) const;      // its row; -1 also for one of the monsters
    Side FindOwnTarget(const UnitBase* unit) const; // with empty slots and the dead
    Side FindEnemyTarget(const UnitBase* unit) const;
    Units MakeOwnHero(UnitBase* unit) const; // those that live and may be targeted
    Units MakeEnemyHero(UnitBase* unit) const;
    Units MakeHero(bool isownorenemy, UnitBase* unit, float range = 0) const;

    UnitBase* FindOppsiteSide(UnitBase* unit) const; // the living enemy in the same slot
    UnitBase* FindCenter(UnitBase* unit) const;

    // ---- a unit's list of distances: the most level first, then the nearest; each answers the list's length ----

    static int MakeTargetDistance(Side candidates, UnitBase* unit, UnitDistances& distances); // the living
    int MakeTargetEnemyDistance(UnitBase* unit) const;
    int MakeTargetOwnDistance(UnitBase* unit) const;
    // With the dead that still lie there, and with a list of targets in the order of their side.
    static int MakeNonEmptyTargetDistance(
        Side enemies, UnitBase* unit, eNonTarget enontarget, UnitTargets& targets, UnitDistances& distances);
    int MakeNonEmptyTargetEnemyDistance(UnitBase* unit) const;

    // ---- whom a unit attacks: fills its targets, names the main one if there is any, and answers the point to face ----

    Vector3 MakeTargetEnemy(eTargetRange etarget, float range, int targetcnt, UnitBase* unit, eNonTarget enontarget,
        Ref<UnitBase>& unitbasetarget) const;
    Vector3 MakeTargetEnemy(eTargetRange etarget, float range, int targetcnt, UnitBase* unit, eNonTarget enontarget,
        UnitTargets& lstunitbase, Ref<UnitBase>& unitbasetarget) const;
    // For a unit that has been turned against its own side.
    Vector3 MakeTargetOwn(eTargetRange etarget, float range, int targetcnt, UnitBase* unit, eNonTarget enontarget,
        Ref<UnitBase>& unitbasetarget) const;
    Vector3 MakeTargetOwn(eTargetRange etarget, float range, int targetcnt, UnitBase* unit, eNonTarget enontarget,
        UnitTargets& lstunitbase, Ref<UnitBase>& unitbasetarget) const;

    // ---- who of the unit's side aims at a target: elevation, bearing from the target and unit, the most level first ----

    UnitDistances TargetUnitBase(eAttackType attackType, UnitBase* unit, UnitBase* target, bool isfartarget) const;
    UnitDistances TargetUnitBase(eAttackType attackType, UnitBase* unit, const Units& targets) const;
    int TargetUnitBaseCnt(UnitBase* unit, UnitBase* target) const;

    // ---- whom a skill is meant for; only MakeHeroAll and MakeHeroAllEffect find the asking unit too ----

    UnitTargets MakeHeroAll(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range = 0) const;
    UnitTargets FindFront(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range = 0) const;
    UnitTargets FindSector(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const;
    UnitTargets FindPositionFront( // in a band as high as the range
        bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const;
    UnitTargets FindUpDown(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const;
    UnitTargets FindPiercing( // on the line to the farthest, who comes first
        bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const;
    UnitTargets FindArea( // in the other side's half of the field
        bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range = 0) const;
    UnitTargets FindArea( // in the fullest (true) or the emptiest quarter of the field
        bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin) const;
    UnitTargets FindDistanceRange(bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range) const;

    // All in an order; `ismaxormin` is true for the largest first.
    UnitTargets FindHealth(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin) const
    {
        return FindHealth(isownorenemy, unit, enontarget, 0, ismaxormin);
    }
    UnitTargets FindHealth(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin) const;
    UnitTargets FindDistance(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin) const
    {
        return FindDistance(isownorenemy, unit, enontarget, 0, ismaxormin);
    }
    UnitTargets FindDistance(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin) const;
    UnitTargets FindAngle(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin) const
    {
        return FindAngle(isownorenemy, unit, enontarget, 0, ismaxormin);
    }
    UnitTargets FindAngle(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin) const;
    UnitTargets FindAttack(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin) const
    {
        return FindAttack(isownorenemy, unit, enontarget, 0, ismaxormin);
    }
    UnitTargets FindAttack(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin) const;

    // ---- whom a skill's hit at a position reaches ----

    UnitEffectTargets MakeHeroAllEffect(bool isownorenemy, UnitBase* unit, eNonTarget enontarget) const;
    UnitEffectTargets FindDistanceRangeEffect(
        bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range) const;
    UnitEffectTargets FindSectorEffect(
        bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range) const;
    UnitEffectTargets FindPositionFrontEffect(
        bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range) const;
    UnitEffectTargets FindUpDownEffect(
        bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range) const;

    // ---- shapes ----

    static bool IsSector(float angle, float range, Vector3 position, Vector3 target); // open to the left and to the right
    static bool IsSector(float angle, float range, UnitBase* unit, UnitBase* target);
    static bool LineSegmentIntersectSphere(Vector3 start, Vector3 end, Vector3 center, float radius);
    static bool LineIntersectSphere(Vector3 point, Vector3 direction, Vector3 center, float radius);
    static bool RayIntersectSphere(Vector3 origin, Vector3 direction, Vector3 center, float radius); // of length 1

protected:
    virtual const BattleField* FieldOf(const UnitBase* unit) const = 0; // none when its lane is gone
    ~UnitBaseManagerTarget() = default;
};
