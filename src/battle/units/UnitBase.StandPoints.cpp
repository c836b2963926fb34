// Where a unit stands to fight: just inside its range, and not where the others stand who go for the same target.
#include "battle/units/UnitBase.h"

#include "battle/lane/UnitBaseManager.h"
#include "scene/Vectors.h"

#include <cmath>

// The point lies on the line between the two, RANGEDIFF inside the full range so that small errors
// do not put the target out of reach. With range 3 and a difference of 0.2, going from (0, 0) to a
// target at (10, 0) gives (7.2, 0).
Vector3 UnitBase::StraightPoint(Vector3 from, Vector3 target) const
{
    return target - Normal(target - from) * (mRangeMax - RANGEDIFF);
}

// Keeps the same distance as StraightPoint, but at the target's own height and on the side where
// this unit already is. With equal x it takes the side of the smaller x.
Vector3 UnitBase::LevelPoint(Vector3 target) const
{
    return target + Vector3(IsRight(target) ? 1 : -1, 0) * (mRangeMax - RANGEDIFF);
}

Vector3 UnitBase::MovePos(eMovePos& emovepos)
{
    // Long-range units, and all units in a raid, go straight and take no row. The caller's
    // emovepos is then set to None, so JudgeMovePos leaves them out.
    const bool isStraight = !IsShort() || IsInRaid();
    if (isStraight) emovepos = eMovePos::None;
    const Vector3 point = isStraight ? StraightPoint(mPosition, mTargetPos) : PointInCrowd(eAttackType::None, false, emovepos);
    return UnitBaseManager::Instance().ClipAreas(this, point);
}

Vector3 UnitBase::MovePosOld(eMovePos emovepos)
{
    // emovepos is a copy here, so the row found is not passed back to the caller.
    const Vector3 point = PointInCrowd(IsShort() ? eAttackType::None : meAttackType, !IsShort(), emovepos);
    return UnitBaseManager::Instance().ClipAreas(this, point);
}

// Who is most level with the target stands level with it. Each of the others keeps to the quarter that he is in, one row further
// out than those who come before him there.
Vector3 UnitBase::PointInCrowd(eAttackType attackers, bool isfartarget, eMovePos& emovepos)
{
    const Vector3 target = mTargetPos;
    const UnitDistances crowd = UnitBaseManager::Instance().TargetUnitBase(attackers, this, mUnitBaseTarget.Get(), isfartarget);
    // Alone at the target there is no row to keep. A short-range unit that is nearly level moves
    // fully level; the others come straight in.
    if (crowd.size() < 2)
    {
        const bool isLevel = IsShort() && TargetAngle(target) < TARGETANGLE;
        emovepos = isLevel ? eMovePos::Middle : eMovePos::None;
        return isLevel ? LevelPoint(target) : StraightPoint(mPosition, target);
    }

    const bool isRight = IsRight(target), isTop = IsTop(target);
    int row = 0;
    // The order of the crowd sets the rows, and the count stops at this unit. The first entry
    // always counts, because it holds the level place; later ones count only from the same
    // quarter. Third in line, this unit gets row 2 if the second shares its quarter, and row 1 if
    // not.
    for (const auto& entry : crowd)
    {
        const UnitBase* other = entry.key3.Get();
        if (other == this) break;
        if (row == 0 || (other && other->IsRight(target) == isRight && other->IsTop(target) == isTop)) row++;
    }
    emovepos = row == 0 ? eMovePos::Middle : isTop ? eMovePos::Top : eMovePos::Bottom;
    // A unit at the top has the smaller y, so its rows go towards smaller y and never cross the
    // target's level.
    const Vector3 aside(0, (isTop ? -ROWDISTANCE : ROWDISTANCE) * float(row));
    // Moving aside lengthens the distance, so the point is drawn back to fighting range along its
    // line to the target.
    return row == 0 ? LevelPoint(target) : StraightPoint(LevelPoint(target) + aside, target);
}

// Counts the other moving units by row. None has no slot, so the values after it are shifted down
// by one. Without a list all three counts are 0.
std::array<int, 3> UnitBase::JudgeMovePos(const KeyPairOfList<float, Ref<UnitBase>>* units) const
{
    std::array<int, 3> rows{};
    if (!units) return rows;
    for (const auto& [key, unit] : *units)
        if (unit && unit.Get() != this && unit->mIsMove && unit->meMovePos != eMovePos::None) rows[size_t(unit->meMovePos) - 1]++;
    return rows;
}

// ---- the places for walkers: a fan on the side of the smaller x ----------------------------------------------------------

float UnitBase::RangeAngleOf(int place) const
{
    constexpr float first = 135, spread = 90;
    // Five places lie 22.5 degrees apart, from 135 to 225. A single place takes 135, which avoids
    // dividing by 0.
    return mPosAngle.size() < 2 ? first : first + spread / float(mPosAngle.size() - 1) * float(place);
}

// On a tie the lower place wins, and a fan without places gives -1.
int UnitBase::FindAngle(float angle) const
{
    int nearest = -1;
    for (int place = 0; place < int(mPosAngle.size()); place++)
        if (nearest < 0 || std::abs(RangeAngleOf(place) - angle) < std::abs(RangeAngleOf(nearest) - angle)) nearest = place;
    return nearest;
}

void UnitBase::FreePlaceOf(const UnitBase& attacker)
{
    // The stored place may be -1 or may come from a fan of another size, so both ends are tested.
    if (attacker.mFindAngle >= 0 && attacker.mFindAngle < int(mPosAngle.size())) mPosAngle[size_t(attacker.mFindAngle)] = 0;
}

Vector3 UnitBase::FindPosAngle(UnitBase& attacker)
{
    // The old place is freed before the search, so the attacker can keep it if it is still the
    // nearest.
    FreePlaceOf(attacker);
    const int wanted = FindAngle(GUtil::GetAngle360(mPosition, attacker.mPosition)), count = int(mPosAngle.size());
    // Searches outwards from the wanted place, trying the higher neighbour before the lower. If
    // place 2 is taken, 3 comes next, then 1.
    for (int away = 0; away < count; away++)
        for (const int place : {wanted + away, wanted - away})
        {
            if (place < 0 || place >= count || mPosAngle[size_t(place)] != 0) continue;
            mPosAngle[size_t(place)] = attacker.mPos;
            attacker.mFindAngle = place;
            // The angle comes from this unit's fan, but the distance from the attacker's range.
            return mPosition + GUtil::AngleVector(RangeAngleOf(place)) * (attacker.mRangeMax - RANGEDIFF);
        }
    return attacker.StraightPoint(attacker.mPosition, mPosition);
}
