/*
 * Describes the way between two points on the x-y plane: Direct as combined flags, TargetAngle as
 * a steepness in degrees.
 */
#include "battle/unitbase.h"

#include "base/log.h"

#include <cmath>
#include <numbers>

float UnitBase::HASTE() const
{
    NotBuilt("UnitBase::HASTE");
    return 1;
}

float UnitBase::BaseBuff(eBuff) const
{
    NotBuilt("UnitBase::BaseBuff");
    return 0;
}

eDirect UnitBase::Direct(Vector3 position, Vector3 target)
{
    const eDirect across = position.x < target.x ? eDirect::Left : position.x > target.x ? eDirect::Right : eDirect::None;
    const eDirect along = position.y < target.y ? eDirect::Top : position.y > target.y ? eDirect::Bottom : eDirect::None;
    return eDirect(int(across) | int(along));
}

float UnitBase::TargetAngle(Vector3 position, Vector3 target)
{
    const Vector3 way = target - position;
    // The absolute values fold all quadrants into 0 to 90: ways of (3, 3) and (-3, 3) both give
    // 45.
    return std::atan2(std::abs(way.y), std::abs(way.x)) * 180 / std::numbers::pi_v<float>;
}
