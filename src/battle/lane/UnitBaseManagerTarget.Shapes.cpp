// The searches of skills: who is inside a shape, and all in an order.
#include "battle/lane/UnitBaseManagerTarget.h"

#include "battle/units/UnitBase.h"
#include "scene/Vectors.h"

#include <algorithm>

namespace
{
using Queries = UnitBaseManagerTarget;
using GUtil::Dot;

// Those that a search has left so far, in the order of their side until they are sorted.
class Candidates
{
public:
    // Borrowed pointers: the field's lists own the units, so this must not outlive the call that
    // made it.
    Queries::Units units;

    // MakeHero has already left out the dead and the non-targets, and with a range those too far
    // from the unit. On its own side it lists the asking unit as well, which is erased here before
    // any shape or order is applied.
    Candidates(const Queries& lanes, bool isownorenemy, UnitBase* unit, float range = 0)
        : units(lanes.MakeHero(isownorenemy, unit, range))
    {
        std::erase(units, unit);
    }

    // Keeps those that pass and leaves their order alone, so it may come before or after SortedBy.
    template<class Test> Candidates& Where(Test test)
    {
        std::erase_if(units, [&](UnitBase* other) { return !test(*other); });
        return *this;
    }
    template<class Key> Candidates& SortedBy(bool isDescending, Key key)
    {
        // Equals stay in the order of their side, also when descending, because the arguments are
        // swapped and the result is not reversed. Health of 50, 80, 50 gives 80, then the first
        // 50, then the second. The key is read anew at each comparison, so it must not change
        // during the sort.
        std::ranges::stable_sort(
            units, [&](UnitBase* a, UnitBase* b) { return isDescending ? key(*b) < key(*a) : key(*a) < key(*b); });
        return *this;
    }

    Candidates& InSector(Vector3 tip, float range)
    {
        return Where([&](UnitBase& other) { return Queries::IsSector(Queries::SECTORANGLE, range, tip, other.mPosition); });
    }
    Candidates& InBand(Vector3 start, eDirect facing, float height)
    {
        // Left goes with the greater x here, as IsRight goes with the smaller x in FindFront. The
        // height is split evenly and the edges belong to the band: from y 1 with height 4 it spans
        // -1 to 3.
        return Where([&](UnitBase& other) {
            const Vector3 at = other.mPosition;
            return (UnitBase::IsLeft(facing) ? at.x >= start.x : at.x <= start.x) && start.y - height / 2 <= at.y &&
                at.y <= start.y + height / 2;
        });
    }
    Candidates& InBox(Vector3 centre, float height)
    {
        // The Rect starts at its low corner, hence the halves taken off. Centre (3, 1) with height
        // 4 gives x from 2 to 4 and y from -1 to 3.
        const Rect box{centre.x - Queries::UPDOWN / 2, centre.y - height / 2, Queries::UPDOWN, height};
        return Where([&](UnitBase& other) { return box.Contains(other.mPosition); });
    }
    Candidates& InCircle(Vector3 centre, float radius)
    {
        // A radius of 0 or less lets everyone through, in keeping with a range of 0 being no
        // limit.
        return Where([&](UnitBase& other) { return radius <= 0 || UnitBase::Distance(other.mPosition, centre) <= radius; });
    }

    UnitTargets Targets(eNonTarget enontarget) const
    {
        UnitTargets targets;
        for (UnitBase* other : units) targets.Add(enontarget, other->mPosition, other);
        return targets;
    }
    // Each entry also carries the one point the hit comes from, beside the target's own position.
    UnitEffectTargets HitFrom(Vector3 position, eNonTarget enontarget) const
    {
        UnitEffectTargets targets;
        for (UnitBase* other : units) targets.Add(enontarget, other->mPosition, other, position);
        return targets;
    }
};
}

// ---- whom a skill is meant for -----------------------------------------------------------------------------------------

UnitTargets UnitBaseManagerTarget::MakeHeroAll(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const
{
    UnitTargets targets;
    // Taken straight from MakeHero, since Candidates would erase the asking unit.
    for (UnitBase* other : MakeHero(isownorenemy, unit, range)) targets.Add(enontarget, other->mPosition, other);
    return targets;
}

UnitTargets UnitBaseManagerTarget::FindFront(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const
{
    const auto isAhead = [unit](UnitBase& other) {
        // One at exactly the same x is not ahead, whereas InBand takes it in.
        return unit->IsRight() ? other.mPosition.x < unit->mPosition.x : other.mPosition.x > unit->mPosition.x;
    };
    return Candidates(*this, isownorenemy, unit, range).Where(isAhead).Targets(enontarget);
}

UnitTargets UnitBaseManagerTarget::FindSector(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const
{
    // The position below is read even when nobody is found, so the unit has to be checked first.
    if (!unit) return {};
    return Candidates(*this, isownorenemy, unit, range).InSector(unit->mPosition, range).Targets(enontarget);
}

UnitTargets UnitBaseManagerTarget::FindPositionFront(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const
{
    if (!unit) return {};
    // The range serves twice, as the farthest distance from the unit and as the band's whole
    // height. With 6, others may be 6 away but only 3 higher or lower.
    return Candidates(*this, isownorenemy, unit, range).InBand(unit->mPosition, unit->meDirect, range).Targets(enontarget);
}

UnitTargets UnitBaseManagerTarget::FindUpDown(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const
{
    if (!unit) return {};
    return Candidates(*this, isownorenemy, unit, range).InBox(unit->mPosition, range).Targets(enontarget);
}

UnitTargets UnitBaseManagerTarget::FindPiercing(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const
{
    Candidates found(*this, isownorenemy, unit, range);
    // front() needs at least one unit.
    if (found.units.empty()) return {};
    // The sort also settles the order of the answer: Where keeps it, so the targets run from the
    // farthest to the nearest. The pointer stays good while Where erases, because only the list's
    // pointers move and not the units.
    UnitBase* farthest = found.SortedBy(true, [unit](UnitBase& other) { return unit->Distance(&other); }).units.front();
    const auto isPierced = [&](UnitBase& other) {
        return &other == farthest // whose body may lie behind the line's end by a rounding
            || LineSegmentIntersectSphere(unit->CENTER(), farthest->CENTER(), other.CENTER(), other.mRadius);
    };
    return found.Where(isPierced).Targets(enontarget);
}

UnitTargets UnitBaseManagerTarget::FindArea(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range) const
{
    // The half depends on the asking unit's mIndex and not on the side searched. An x of exactly 0
    // belongs to both halves.
    const auto isOverThere = [unit](
                                 UnitBase& other) { return unit->mIndex == 0 ? other.mPosition.x >= 0 : other.mPosition.x <= 0; };
    return Candidates(*this, isownorenemy, unit, range).Where(isOverThere).Targets(enontarget);
}

// Only the type of the last argument tells this from the overload above: a bool chooses by crowd,
// a float is a range.
UnitTargets UnitBaseManagerTarget::FindArea(bool isownorenemy, UnitBase* unit, eNonTarget enontarget, bool ismaxormin) const
{
    Candidates found(*this, isownorenemy, unit);
    if (found.units.empty()) return {};
    // Numbers the quarters 0 to 3, with 0 counted as positive on both axes. (-2, 5) gives 1, (3,
    // -1) gives 2 and (3, 5) gives 3.
    const auto quarter = [](const UnitBase* other) { return (other->mPosition.x >= 0) * 2 + (other->mPosition.y >= 0); };
    const auto crowd = [&](const UnitBase* other) { return std::ranges::count(found.units, quarter(other), quarter); };
    // Settled before Where runs, since crowd counts in the very list that Where thins out. Only
    // quarters with somebody in them can win: units in quarters 1, 1 and 2 give 1 for the fullest
    // and 2 for the emptiest. On a tie the quarter of the first unit in the list wins.
    const int chosen = quarter(ismaxormin ? std::ranges::max(found.units, {}, crowd) : std::ranges::min(found.units, {}, crowd));
    return found.Where([&](UnitBase& other) { return quarter(&other) == chosen; }).Targets(enontarget);
}

UnitTargets UnitBaseManagerTarget::FindDistanceRange(
    bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range) const
{
    // The range is kept from Candidates, which would measure it from the unit instead of from the
    // position.
    return Candidates(*this, isownorenemy, unit).InCircle(position, range).Targets(enontarget);
}

UnitTargets UnitBaseManagerTarget::FindHealth(
    bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin) const
{
    // Compares the health itself, not its share of a full bar.
    const auto health = [](UnitBase& other) { return other.mHealth; };
    return Candidates(*this, isownorenemy, unit, range).SortedBy(ismaxormin, health).Targets(enontarget);
}

UnitTargets UnitBaseManagerTarget::FindDistance(
    bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin) const
{
    const auto distance = [unit](UnitBase& other) { return unit->Distance(&other); };
    return Candidates(*this, isownorenemy, unit, range).SortedBy(ismaxormin, distance).Targets(enontarget);
}

UnitTargets UnitBaseManagerTarget::FindAngle(
    bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin) const
{
    const auto elevation = [unit](UnitBase& other) { return unit->RangeAngle(&other); };
    return Candidates(*this, isownorenemy, unit, range).SortedBy(ismaxormin, elevation).Targets(enontarget);
}

UnitTargets UnitBaseManagerTarget::FindAttack(
    bool isownorenemy, UnitBase* unit, eNonTarget enontarget, float range, bool ismaxormin) const
{
    const auto attack = [](UnitBase& other) { return other.ATTACK(); };
    return Candidates(*this, isownorenemy, unit, range).SortedBy(ismaxormin, attack).Targets(enontarget);
}

// ---- whom a hit reaches ------------------------------------------------------------------------------------------------

UnitEffectTargets UnitBaseManagerTarget::MakeHeroAllEffect(bool isownorenemy, UnitBase* unit, eNonTarget enontarget) const
{
    UnitEffectTargets targets;
    // There is no common point of impact, so each is hit from where it stands.
    for (UnitBase* other : MakeHero(isownorenemy, unit)) targets.Add(enontarget, other->mPosition, other, other->mPosition);
    return targets;
}

UnitEffectTargets UnitBaseManagerTarget::FindDistanceRangeEffect(
    bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range) const
{
    return Candidates(*this, isownorenemy, unit).InCircle(position, range).HitFrom(position, enontarget);
}

UnitEffectTargets UnitBaseManagerTarget::FindSectorEffect(
    bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range) const
{
    return Candidates(*this, isownorenemy, unit).InSector(position, range).HitFrom(position, enontarget);
}

UnitEffectTargets UnitBaseManagerTarget::FindPositionFrontEffect(
    bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range) const
{
    if (!unit) return {};
    // The band begins at the hit, and its direction comes from the unit's Direct towards that
    // point, not from meDirect as in FindPositionFront.
    return Candidates(*this, isownorenemy, unit).InBand(position, unit->Direct(position), range).HitFrom(position, enontarget);
}

UnitEffectTargets UnitBaseManagerTarget::FindUpDownEffect(
    bool isownorenemy, UnitBase* unit, Vector3 position, eNonTarget enontarget, float range) const
{
    return Candidates(*this, isownorenemy, unit).InBox(position, range).HitFrom(position, enontarget);
}

// ---- shapes ------------------------------------------------------------------------------------------------------------

bool UnitBaseManagerTarget::IsSector(float angle, float range, Vector3 position, Vector3 target)
{
    const Vector3 way = target - position;
    // Compares squares and so needs no root; a target exactly at the range is inside.
    if (Dot(way, way) > range * range) return false;
    const float level = std::hypot(way.x, way.z); // none straight above and below, which count as inside
    // Taking y without its sign and x and z as a length makes the sector the same to both sides,
    // upwards and downwards. An angle of 45 allows 22.5 degrees each way: a way of (4, 1) rises
    // about 14 degrees and is inside, (2, 1) rises about 27 and is not.
    return level == 0 || std::atan2(std::abs(way.y), level) / Degree <= angle / 2;
}

bool UnitBaseManagerTarget::IsSector(float angle, float range, UnitBase* unit, UnitBase* target)
{
    return unit && target && IsSector(angle, range, unit->mPosition, target->mPosition);
}

bool UnitBaseManagerTarget::LineSegmentIntersectSphere(Vector3 start, Vector3 end, Vector3 center, float radius)
{
    const Vector3 offset = start - center;
    // The squared distance from start to centre less the squared radius. At 0 or below the start
    // already lies in the sphere.
    const float outside = Dot(offset, offset) - radius * radius;
    if (outside <= 0) return true;
    const float length = (end - start).Length();
    // Without a length there is no direction to divide out, and the start is known to be outside.
    if (length == 0) return false;
    const float ahead = -Dot(offset, (end - start) * (1 / length)); // where the line comes nearest to the centre
    const float depth = ahead * ahead - outside;
    // The line enters the sphere at ahead - sqrt(depth), which must not lie past its end; depth is
    // tested before its root is taken. From (0, 0) to (10, 0), a sphere at (4, 1) with radius 2
    // gives outside 13, ahead 4 and depth 3, so it enters at about 2.27 and is hit. One at (13, 0)
    // is entered at 11 and missed.
    return ahead >= 0 && depth >= 0 && ahead - std::sqrt(depth) <= length;
}

bool UnitBaseManagerTarget::LineIntersectSphere(Vector3 point, Vector3 direction, Vector3 center, float radius)
{
    const Vector3 offset = point - center;
    const float along = Dot(offset, direction);
    // The line runs endlessly both ways. Both sides grow with the square of the direction's
    // length, so it need not be 1. From (0, 0) along (2, 0), a sphere at (4, 1) with radius 1
    // gives 64 >= 4 * 16, a touch, which counts.
    return along * along >= Dot(direction, direction) * (Dot(offset, offset) - radius * radius);
}

bool UnitBaseManagerTarget::RayIntersectSphere(Vector3 origin, Vector3 direction, Vector3 center, float radius)
{
    const Vector3 offset = origin - center;
    if (Dot(offset, offset) <= radius * radius) return true;
    // The offset points from the centre to the origin, so a positive product means the ray leads
    // away. Without this test the endless line would also hit spheres behind the origin.
    return Dot(offset, direction) <= 0 && LineIntersectSphere(origin, direction, center, radius);
}
