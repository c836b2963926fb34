// Whom a unit goes for, and its plain attacks.
#include "battle/units/UnitBase.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBaseDamage.h"
#include "battle/view/UnitBaseObject.h"
#include "foundation/GUtil.h"

#include <algorithm>

namespace
{
// `Target` has the lane or a skill choose, then hands both target lists to the skills. `IsAttack`
// checks the main target `mUnitBaseTarget`, `Attack` gathers time until a blow is due, and
// `Strike` sends one hit to the lane for each entry of `mLstUnitBaseTarget`. This test for a
// living unit that may be aimed at is shared by the checks of the main target.
bool MayBeHit(const UnitBase* unit) { return unit && unit->IsAlive() && !unit->IsNonTarget(); }
}

// ---- choosing ----------------------------------------------------------------------------------------------------------

void UnitBase::Target()
{
    UnitBaseManager& lanes = UnitBaseManager::Instance();
    // Temptation comes first: the unit then goes for its own side, and its skills are not asked
    // for a target.
    if (IsDebuff(eBuff::temptation))
        mTargetPos = lanes.MakeTargetOwn(meTargetRange, mRangeMax, mTargetCnt, this, meNonTarget, mUnitBaseTarget);
    else if (!UnitBaseFromSkillTarget(mTargetPos))
        mTargetPos = lanes.MakeTargetEnemy(meTargetRange, mRangeMax, mTargetCnt, this, meNonTarget, mUnitBaseTarget);
    // A walker keeps its direction here; `IsMove` turns it.
    if (!mIsMove) meDirect = Direct(mTargetPos);
    if (mUnitBaseTarget) OnPos();
    UnitBaseToSkillTarget(*mLstUnitBaseTarget, mLstUnitBaseDistance);
}

void UnitBase::NonEmptyTargetDistance()
{
    UnitBaseManager::Instance().MakeNonEmptyTargetEnemyDistance(this);
    const auto nearest = std::ranges::find_if(mLstUnitBaseDistance, [](const auto& entry) { return MayBeHit(entry.key3.Get()); });
    // The front of the target list wins without a further check, so it may be a dead unit. The
    // other list is the fallback, and if that has nobody to hit either, the earlier main target
    // stays.
    if (!mLstUnitBaseTarget->empty()) mUnitBaseTarget = FirstTarget();
    else if (nearest != mLstUnitBaseDistance.end()) mUnitBaseTarget = nearest->key3;
    mTargetPos = mUnitBaseTarget ? mUnitBaseTarget->mPosition : mPosition;
    meDirect = Direct(mTargetPos);
}

void UnitBase::SetTargetHero(UnitBase* target)
{
    mUnitBaseTarget = target;
    KeepMainTarget(eNonTarget::off);
    if (UnitBaseObject* view = View()) view->ShareTargets(mLstUnitBaseTarget);
}

void UnitBase::KeepMainTarget(eNonTarget enontarget)
{
    // Emptied in place, because the list is shared with the view through its pointer.
    mLstUnitBaseTarget->clear();
    if (mUnitBaseTarget) mLstUnitBaseTarget->Add(enontarget, mUnitBaseTarget->mPosition, mUnitBaseTarget);
}

void UnitBase::RemoveTarget(UnitBase* unitbase)
{
    if (!unitbase) return;
    if (mUnitBaseTarget.Get() == unitbase) mUnitBaseTarget = nullptr;
    mLstUnitBaseTarget->DelKey3(unitbase);
    mLstUnitBaseDistance.DelKey3(unitbase);
    UnitBaseToSkillRemoveTarget(unitbase);
    // The place that the unit held around this one becomes free for another walker.
    FreePlaceOf(*unitbase);
}

void UnitBase::ClearTartget()
{
    mUnitBaseTarget = nullptr;
    mLstUnitBaseTarget->clear();
    mLstUnitBaseDistance.clear();
}

UnitBase* UnitBase::FirstTarget() const { return mLstUnitBaseTarget->empty() ? nullptr : mLstUnitBaseTarget->front().key3.Get(); }
bool UnitBase::IsTarget() const { return MayBeHit(mUnitBaseTarget.Get()); }
bool UnitBase::IsFarTarget(const UnitBase* target) const
{
    // False for anyone but the main target, however far away he is.
    return mUnitBaseTarget.Get() == target && IsRangeOut(target, mRangeMax);
}

bool UnitBase::IsFindTarget(const UnitBase* unitbase) const
{
    const auto isHe = [unitbase](const auto& entry) { return entry.key3.Get() == unitbase; };
    return mUnitBaseTarget.Get() == unitbase || std::ranges::any_of(*mLstUnitBaseTarget, isHe);
}

// ---- attacking ---------------------------------------------------------------------------------------------------------

bool UnitBase::IsSkillTarget() { return UnitBaseFromSkillAttack(); }

bool UnitBase::IsAttack()
{
    const UnitBase* target = mUnitBaseTarget.Get();
    if (mTimeAttack == 0 || !MayBeHit(target) || !IsRange(target, mRangeMax)) return false;
    SetDirect(target);
    return true;
}

void UnitBase::Attack()
{
    // Haste makes time count for more: at 1.5 an interval of 3 seconds is full after 2.
    mUpdateAttackTime += UPDATETIME() * HASTE();
    const float interval = BuffEffect(eBuff::attackhaste, mTimeAttack);
    if (mUpdateAttackTime < interval) return;
    // The surplus counts towards the next blow, and one call strikes at most once.
    mUpdateAttackTime -= interval;
    // Without targets from a skill, a unit that aims at one alone cuts its list down to the main
    // target before the hits go out.
    if (!UnitBaseFromSkillAttackTarget() && meTargetRange == eTargetRange::Only) KeepMainTarget(meNonTarget);
    GUtil::Rand(1000) < 500 ? MakeDamageType1() : MakeDamageType2();
}

void UnitBase::Strike(eDamageType type)
{
    mTargetPos = Center(*mLstUnitBaseTarget, mPosition);
    // The hits carry `mTimeArrouse` as their delay and go to the lane; no health is taken here.
    for (const auto& entry : *mLstUnitBaseTarget)
        UnitBaseManager::Instance().AddDamageHeros(
            this, UnitBaseDamage(type, TimeDamage(type), 0, this, meAttackType, entry.key3.Get(), 0, false));
    OnAttack(type);
}

float UnitBase::TimeAttackType(eAttackType eattacktype, Vector3 target) const
{
    // A target 3 away at a speed of 6 is reached after 0.5 seconds; other attack types have no
    // flight.
    return eattacktype == eAttackType::Long ? Time(mPosition, target, mAttackPerSec) : 0;
}

Vector3 UnitBase::Center(const UnitTargets& targets, Vector3 position)
{
    std::vector<Vector2> points;
    for (const auto& entry : targets)
        if (entry.key3) points.push_back(entry.key3->mPosition);
    // With nobody left to average, the given position comes back unchanged. Otherwise it lends
    // only its z.
    if (points.empty()) return position;
    const Vector2 middle = Polygon::CentroidOfPolygon(points);
    return {middle.x, middle.y, position.z};
}
