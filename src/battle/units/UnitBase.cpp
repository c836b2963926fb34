#include "battle/units/UnitBase.h"

#include "base/Log.h"

#include <cmath>
#include <numbers>

namespace
{
template<class T> T Later(const char* operation, T meanwhile)
{
    NotBuilt(operation);
    return meanwhile;
}
}

bool UnitBase::IsAlive() const { return Later("UnitBase::IsAlive", true); }
float UnitBase::HealthRate() const { return Later("UnitBase::HealthRate", 1.0f); }
float UnitBase::HealthShieldRate() const { return Later("UnitBase::HealthShieldRate", 0.0f); }
float UnitBase::SkillTimeRate() const { return Later("UnitBase::SkillTimeRate", 0.0f); }
float UnitBase::HASTE() const { return Later("UnitBase::HASTE", 1.0f); }
bool UnitBase::IsBuff(eBuff) const { return Later("UnitBase::IsBuff", false); }
float UnitBase::BaseBuff(eBuff) const { return Later("UnitBase::BaseBuff", 0.0f); }

eDirect UnitBase::Direct(Vector3 position, Vector3 target)
{
    const eDirect across = position.x < target.x ? eDirect::Left : position.x > target.x ? eDirect::Right : eDirect::None;
    const eDirect along = position.y < target.y ? eDirect::Top : position.y > target.y ? eDirect::Bottom : eDirect::None;
    return eDirect(int(across) | int(along));
}

float UnitBase::TargetAngle(Vector3 position, Vector3 target)
{
    const Vector3 way = target - position;
    return std::atan2(std::abs(way.y), std::abs(way.x)) * 180 / std::numbers::pi_v<float>;
}
