// Whom a skill is cast at, whom its hits reach, and the caster's walk into range.
#include "battle/skills/UnitBaseSkill.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/units/UnitBase.h"
#include "foundation/ListExtensions.h"

#include <algorithm>

namespace
{
UnitTargets OnlyTarget(UnitBase* unit, eNonTarget enontarget)
{
    UnitTargets one;
    one.Add(enontarget, unit->mPosition, unit);
    return one;
}

UnitTargets Shuffled(UnitTargets targets)
{
    ListExtensions::Shuffle(targets);
    return targets;
}

UnitTargets PreferUnweakened(UnitTargets targets)
{
    const auto isWeakened = [](const UnitTargets::Record& target) { return target.key3->IsDebuff(eBuff::weekness); };
    // When all are weakened the list stays whole, so the preference never leaves the skill without
    // a target that the search had found.
    if (!std::ranges::all_of(targets, isWeakened)) std::erase_if(targets, isWeakened);
    return targets;
}

template<class List> List& KeepFirst(List& list, int most) // all when that is 0
{
    // A negative limit, like 0, leaves the list as it is.
    if (most > 0 && int(list.size()) > most) list.resize(size_t(most));
    return list;
}
}

bool UnitBaseSkill::IsSelfTarget() const
{
    // Both settings have to agree. With another object type, a target type of self is searched by
    // range like an ordinary skill.
    return meArouseTargetType == eArouseTargetType::self && meArouseObjectType == eArouseObjectType::own;
}

void UnitBaseSkill::UnitBaseToSkillRemoveTarget(UnitBase* unitbase)
{
    const auto isHe = [lost = Ref(unitbase)](const auto& target) { return target.key3 == lost; };
    // The list is changed in place, since the pointer to it is const and is also handed to the
    // unit in OnSkillStart.
    std::erase_if(*mLstUnitBaseTarget, isHe);
    std::erase_if(mLstUnitBaseEffectTarget, isHe);
}

// ---- whom it is cast at ------------------------------------------------------------------------------------------------

// The kind of target only decides who may be one. Of these, the nearest are taken.
void UnitBaseSkill::MakeTarget()
{
    UnitBase* caster = mUnitBase.Get();
    if (!caster) return;
    const bool isTurned = meArouseObjectType == eArouseObjectType::enemy && caster->IsDebuff(eBuff::temptation);
    // Must be settled before the search, because IsOwnSide reads it. The search for the hits reads
    // it too, so a tempted caster's area also falls on his own side.
    meTargetArouseObjectType = isTurned ? eArouseObjectType::own : meArouseObjectType;

    // No value leaves the present list alone, for kinds that fill it themselves. An empty list is
    // a real answer and replaces it.
    if (std::optional<UnitTargets> found = SearchTargets()) *mLstUnitBaseTarget = std::move(*found);
    // Whatever order the search gave is lost here, save between targets at equal distance. Found
    // at 5, 1 and 3 with a limit of 2, those at 1 and 3 stay. The front of the list is therefore
    // the nearest, which FaceFirstTarget and AimWalk build on.
    std::ranges::stable_sort(
        *mLstUnitBaseTarget, {}, [caster](const auto& target) { return caster->Distance(target.key3.Get()); });
    KeepFirst(*mLstUnitBaseTarget, mSkillTargetCnt);
}

// None for the kinds that get their targets in another way.
std::optional<UnitTargets> UnitBaseSkill::SearchTargets() const
{
    using enum eArouseTargetType;
    UnitBaseManager& lane = UnitBaseManager::Instance();
    UnitBase* caster = mUnitBase.Get();
    const bool side = IsOwnSide();
    const eNonTarget flag = meSkillNonTarget;
    // Shared by the kinds that search by distance. The range is passed in because some use the
    // attack range and others 0.
    const auto within = [&](float range) { return lane.FindDistance(side, caster, flag, range, false); };

    switch (meArouseTargetType)
    {
    case none:
    case all: return lane.MakeHeroAll(side, caster, flag);
    case attackmax:
    case attackmin: return lane.FindAttack(side, caster, flag, meArouseTargetType == attackmax);
    case distancemin:
    case distancemax: return lane.FindDistance(side, caster, flag, meArouseTargetType == distancemax);
    case hpmax:
    case hpmin: return lane.FindHealth(side, caster, flag, meArouseTargetType == hpmax);
    case area: return lane.FindArea(side, caster, flag);
    case frontrandom: return Shuffled(lane.FindFront(side, caster, flag));
    case narrowangle: return lane.FindAngle(side, caster, flag, false);
    case noinnersight: return PreferUnweakened(within(0));
    case piercing: return lane.FindPiercing(side, caster, flag, mSkillAttackRange);
    case positionfront: return lane.FindPositionFront(side, caster, flag, mSkillAttackRange);
    case sector: return lane.FindSector(side, caster, flag, mSkillAttackRange);
    case updown: return lane.FindUpDown(side, caster, flag, mSkillAttackRange);
    case self: return IsSelfTarget() ? OnlyTarget(caster, flag) : within(mSkillAttackRange);
    case opposite:
    {
        // Without a unit opposite, the search by distance steps in, so the skill can still find a
        // target.
        UnitBase* facing = lane.FindOppsiteSide(caster);
        return facing ? OnlyTarget(facing, flag) : within(0);
    }
    case random:
    {
        // Shuffled before the cut to one. The other way round, the first unit found would be drawn
        // each time.
        UnitTargets drawn = Shuffled(within(mSkillAttackRange));
        return KeepFirst(drawn, 1);
    }
    // Tells MakeTarget to keep the list it has, which an empty list would not do.
    default: return std::nullopt;
    }
}

// ---- whom its hits reach -----------------------------------------------------------------------------------------------

// Those that the first hit of a cast has found serve the later ones for as long as any is left.
void UnitBaseSkill::MakeTargetEffect()
{
    using enum eArouseEffectRangeType;
    UnitEffectTargets& reached = mLstUnitBaseEffectTarget;
    UnitBase* caster = mUnitBase.Get();
    // Later hits stop here while somebody is left. UnitBaseToSkillRemoveTarget takes units out,
    // and once the list is empty the next hit searches again.
    if (!caster || !reached.empty()) return;

    const eArouseEffectRangeType shape = meArouseEffectRangeType;
    // A shape of all searches the whole side afresh. If the skill was also cast at all and has
    // targets, the loop below takes those instead and can hold them to the effect range.
    if (shape == all && (meArouseTargetType != eArouseTargetType::all || mLstUnitBaseTarget->empty()))
        reached = UnitBaseManager::Instance().MakeHeroAllEffect(IsOwnSide(), caster, meSkillNonTarget);
    else
        for (const UnitTargets::Record& target : *mLstUnitBaseTarget)
        {
            UnitBase* unit = Living(target.key3);
            // The place where the target was found goes in twice, as the place of the target and
            // as that of the effect round it.
            const UnitEffectTargets::Record itself(target.key1, target.key2, target.key3, target.key2);
            if (shape == only || shape == all)
            {
                const bool isTooFar = shape == all && mSkillEffectRange > 0 && caster->Distance(unit) > mSkillEffectRange;
                if (unit && !isTooFar) reached.push_back(itself);
            }
            else if (!unit && target.key1 == eNonTarget::off) continue;
            else if (const std::optional<UnitEffectTargets> around = SearchAround(target))
            {
                for (const UnitEffectTargets::Record& other : *around) ListExtensions::TryAdd(reached, other);
                // The search round a place may not return the target himself, so he is put in here
                // if he is missing.
                if (!std::ranges::count(*around, target.key3, &UnitEffectTargets::Record::key3))
                    ListExtensions::TryAdd(reached, itself);
            }
        }
    // Cut after all areas are joined. The targets run from near to far, so the areas round the
    // nearest fill the places first: with a limit of 3 and three units round the first target, the
    // second adds nobody. A limit of 0 keeps everybody.
    KeepFirst(reached, mSkillEffectMaxCnt);
}

// Who stands in the skill's area round the place where a target was found; none when the skill has no area.
std::optional<UnitEffectTargets> UnitBaseSkill::SearchAround(const UnitTargets::Record& target) const
{
    using enum eArouseEffectRangeType;
    UnitBaseManager& lane = UnitBaseManager::Instance();
    UnitBase* caster = mUnitBase.Get();
    switch (meArouseEffectRangeType)
    {
    case range: return lane.FindDistanceRangeEffect(IsOwnSide(), caster, target.key2, target.key1, mSkillEffectRange);
    case sector: return lane.FindSectorEffect(IsOwnSide(), caster, target.key2, target.key1, mSkillEffectRange);
    case updown: return lane.FindUpDownEffect(IsOwnSide(), caster, target.key2, target.key1, mSkillEffectRange);
    case positionfront: return lane.FindPositionFrontEffect(IsOwnSide(), caster, target.key2, target.key1, mSkillEffectRange);
    // Not the same as an empty list. With an empty one MakeTargetEffect still adds the target
    // himself, with no value it adds nobody.
    default: return std::nullopt;
    }
}

// ---- the walk into range -----------------------------------------------------------------------------------------------

bool UnitBaseSkill::CheckSkillMove()
{
    const UnitBase* caster = LivingCaster();
    // AimWalk comes last because it uses the caster unchecked and writes the positions of the
    // walk. A range of 0 means that the skill is cast from where the caster stands. The targets
    // must have been made before.
    return mIsSkillMove = caster && !caster->mIsNonMove && mSkillAttackRange != 0 && AimWalk();
}

// Takes the first target other than the caster; true when that is out of range.
bool UnitBaseSkill::AimWalk()
{
    for (const UnitTargets::Record& target : *mLstUnitBaseTarget)
    {
        if (!Living(target.key3) || target.key3 == mUnitBase) continue;
        // Has to be set before SkillMovePos, which works from it.
        mTargetPos = target.key3->mPosition;
        if (mUnitBase->IsRange(mTargetPos, mSkillAttackRange)) return false;
        mMovePos = SkillMovePos();
        return true;
    }
    // With nobody to walk to there is no walk, and ApplySkillArouse starts the cast on the spot,
    // as for a skill cast at the caster himself.
    return false;
}

Vector3 UnitBaseSkill::SkillMovePos() const
{
    const UnitBase* caster = LivingCaster();
    // A point on the line to the target, RANGEDIFF inside the attack range, so that the range test
    // holds on arrival. With the caster at 0, the target at 10 and a range of 3, he stops at 7
    // plus RANGEDIFF.
    return caster ? mTargetPos - caster->DirectNormal(mTargetPos) * (mSkillAttackRange - UnitBase::RANGEDIFF) : Vector3();
}

void UnitBaseSkill::FaceFirstTarget()
{
    // The caster keeps his direction when he is his own target, as there is none from him to
    // himself.
    if (mLstUnitBaseTarget->empty() || mLstUnitBaseTarget->front().key3 == mUnitBase) return;
    mUnitBase->SetDirect(mLstUnitBaseTarget->front().key3.Get());
}

bool UnitBaseSkill::SetSkillMove()
{
    FaceFirstTarget();
    mUnitBase->OnSkillMove();
    // Counts as success, so ApplySkillArouse reports a walk just as it does a cast.
    return true;
}

bool UnitBaseSkill::IsSkillMove()
{
    if (!mIsSkillMove || mSkillStating != eStating::None || mSkillAttackRange == 0) return false;
    // Searched anew at each step, since units move and die during the walk, so the caster may
    // change whom he heads for.
    MakeTarget();
    mIsSkillArouseTime = !mLstUnitBaseTarget->empty();
    // Worked out before either branch, so both see whether the walk is over. With no target it is
    // false as well, and the walk is called off while the skill stays ready. On arrival the cast
    // starts in this same step, and the false answer lets SkillUpdate go on to its hits and
    // timers.
    mIsSkillMove = AimWalk();
    if (!mIsSkillArouseTime) mUnitBase->OnSkillMoveCancel();
    else if (!mIsSkillMove) SetSkillArouse();
    return mIsSkillMove;
}

void UnitBaseSkill::SkillMove(float deltatime)
{
    // The speed is per second: 4 with a step of 0.05 moves him by 0.2.
    if (UnitBase* caster = LivingCaster()) caster->SkillMove(mMovePos, mSkillMovePerSec * deltatime);
}
