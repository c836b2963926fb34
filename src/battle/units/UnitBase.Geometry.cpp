// Distances, directions and angles as a unit sees them.
#include "battle/units/UnitBase.h"

#include "scene/Vectors.h"

#include <algorithm>
#include <cmath>

namespace
{
// Gives 0 to 90 degrees from the level, whatever the quarter: (1, 1) and (-1, -1) both give 45,
// and (0, 2) gives 90.
float Steepness(Vector3 way) { return std::atan2(std::abs(way.y), std::abs(way.x)) / Degree; }
}

// ---- distances ---------------------------------------------------------------------------------------------------------

bool UnitBase::IsSamePlace(Vector3 pos1, Vector3 pos2) { return GUtil::Dot(pos1 - pos2, pos1 - pos2) < 1e-10f; }

// A way too short to divide by safely becomes the zero vector, so callers that scale the result
// stay where they are.
Vector3 UnitBase::Normal(Vector3 way)
{
    const float length = way.Length();
    return length > 0.00001f ? way * (1 / length) : Vector3();
}

// Works on x and y alone and stops at the goal instead of passing it. A negative length steps
// away: from (0, 0) towards (10, 0), 3 gives (3, 0) and -3 gives (-3, 0). The test for distance 0
// keeps the division sound in that case.
Vector3 UnitBase::MoveTowards(Vector3 from, Vector3 to, float length)
{
    const Vector2 way = to - from;
    const float distance = way.Length();
    return distance == 0 || distance <= length ? Vector2(to) : Vector2(from) + way * (length / distance);
}

// Measures to the level standing point beside the target, not to the target itself.
float UnitBase::RangeDistance(const UnitBase* target) const { return target ? Distance(LevelPoint(target->mPosition)) : 0; }

float UnitBase::DistanceRate(Vector3 point) const
{
    constexpr float close = 0.2f, distant = 4.2f;
    // 0 up to a distance of 0.2, 1 from 4.2 on, and evenly between: 2.2 gives 0.5.
    return std::clamp((Distance(point) - close) / (distant - close), 0.0f, 1.0f);
}

// ---- directions --------------------------------------------------------------------------------------------------------

eDirect UnitBase::Direct(Vector3 position, Vector3 target, eDirect edirectprev)
{
    // The name tells on which side of the target the position lies: a smaller x is Left. With
    // equal x the previous direction fills in, while equal y adds nothing.
    const eDirect across = position.x < target.x ? eDirect::Left : position.x > target.x ? eDirect::Right : edirectprev;
    const eDirect along = position.y < target.y ? eDirect::Top : position.y > target.y ? eDirect::Bottom : eDirect::None;
    return eDirect(int(across) | int(along));
}

void UnitBase::SetDirect(eDirect direct)
{
    meDirect = direct;
    OnPos();
}

void UnitBase::SetDirect(const UnitBase* target)
{
    if (target) SetDirect(Direct(target));
}

// ---- angles ------------------------------------------------------------------------------------------------------------

float UnitBase::Angle(Vector3 point) const
{
    const Vector3 way = point - mPosition;
    // Level length is taken over x and z, so this is the height angle of the point. Straight above
    // or below gives 0, not 90.
    const float level = Vector2{way.x, way.z}.Length();
    return level == 0 ? 0 : Steepness({level, way.y});
}

float UnitBase::TargetAngle(Vector3 position, Vector3 target)
{
    // Equal x gives 0 here, where Steepness alone would give 90.
    return position.x == target.x ? 0 : Steepness(target - position);
}
float UnitBase::TargetAngle(Vector3 point) const { return IsLeft(point) || IsRight(point) ? Steepness(point - mPosition) : 0; }
float UnitBase::TargetPosAngle(Vector3 point) const
{
    // Positive when left and top are both true or both false, negative otherwise.
    return IsLeft(point) == IsTop(point) ? TargetAngle(point) : -TargetAngle(point);
}

float UnitBase::JudgeAngle(Vector3 target1, Vector3 target2) const
{
    // Rounding can push the product of two unit vectors just past 1, where acos has no value;
    // hence the clamp.
    return std::acos(std::clamp(GUtil::Dot(DirectNormal(target1), DirectNormal(target2)), -1.0f, 1.0f)) / Degree;
}

int UnitBase::checkpoint(int h, int k, int x, int y, int a, int b)
{
    // Each term is a squared offset over a squared half axis, cut down to a whole number: offset 3
    // with half 2 gives 9 / 4 = 2. The squares are 64-bit so that they do not overflow, and a half
    // of 0 drops its term.
    const auto along = [](int64_t offset, int64_t half) { return half == 0 ? 0 : int(offset * offset / (half * half)); };
    return along(x - h, a) + along(y - k, b);
}

// ---- clashes -----------------------------------------------------------------------------------------------------------

const AABB& UnitBase::MakeAABB()
{
    mAABB.Set(mPosition, CLASHX, CLASHY);
    return mAABB;
}

// Only the other unit's box is renewed here. This unit's own box must be current, so MakeAABB has
// to be called on it after it moves.
bool UnitBase::IsClash(UnitBase* unitbase) const { return unitbase && mAABB.AABBvsAABB(unitbase->MakeAABB()); }
bool UnitBase::IsClashPosition(Vector3 position, float radius) const { return IsRange(position, mRadius + radius); }
