/*
 * Runs one battle effect from its start to its return to the effect manager. The SetEffect forms
 * bind caster and target, choose layer, size and rotation, settle mDestroyTime and then start
 * through Play. From then on OnFrame either lets Age count the life down or lets Fly carry a
 * bullet to its target, and mDestroyTimeWithScale decides which. Both end by leaving the
 * follow-ups of mEffect and calling Release, which detaches the effect from the units' views and
 * runs the release callback.
 */
#include "battle/view/UnitBaseEffect.h"

#include "base/Random.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/view/EffectManager.h"
#include "battle/view/UnitBaseObject.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/Skeleton.h"

#include <algorithm>
#include <cmath>

COMPONENTS(UnitBaseEffect)

void UnitBaseEffect::Create_Obj()
{
    if (!std::exchange(isReady_, true)) Init();
}

void UnitBaseEffect::Init()
{
    mScale = mSpeed = 1;
    mUpdateDestroyTime = 0;
}

// ---- what it shows -----------------------------------------------------------------------------------------------------

void UnitBaseEffect::Bind(bool isscale, UnitBase* caster, UnitBase* target, int findskin)
{
    Create_Obj();
    mCaster = caster;
    mTarget = target;
    mIsScale = isscale;
    mFindSkin = findskin;
    mLstUnitBaseTarget = nullptr;
    mEffect.reset();
}

void UnitBaseEffect::SetEffect(bool isscale, UnitBase* caster, UnitBase* target, const SODataEffect::Effect& effect, int findskin)
{
    Bind(isscale, caster, target, findskin);
    mEffect = effect;
    // An attack speed of 0 becomes 1, as a bullet without speed would never arrive.
    if (caster) mAttackPerTime = caster->mAttackPerSec != 0 ? caster->mAttackPerSec : 1;

    UnitBaseObject *from = ViewOf(mCaster), *to = ViewOf(mTarget);
    const bool isBetween = effect.effecttype == eEffectType::bullet || effect.effecttype == eEffectType::wide;
    if (to)
    {
        // A bullet or wide effect goes by the view with the greater layer: a caster in Layer03 and
        // a target in Layer02 give the caster's.
        const bool isCasterInFront = from && to->GetSortingLayerID() <= from->GetSortingLayerID();
        const bool isAtCaster = effect.effecttype == eEffectType::arouse || (isBetween && isCasterInFront);
        const UnitBaseObject& at = from && isAtCaster ? *from : *to;
        SetSortingLayerID(SODataEffect::LayerName(
            at.GetSortingLayerID(), at.GetSortingLayerIDPrev(), effect.effectpos, effect.iseffectposprev));
    }

    mDestroyTime = effect.destorytime != 0 ? effect.destorytime : DESTROYTIME;
    // TurnByChance adds to the rotation, so what the last use left has to go first.
    Owner()->SetRotation(0);
    if (effect.effecttype == eEffectType::bullet)
    {
        // No timer: with 0 OnFrame takes the way to Fly, and arrival ends the bullet.
        mDestroyTime = 0;
        if (from && to) Aim();
    }
    else if (effect.effecttype == eEffectType::wide)
    {
        TakeCasterScale();
        if (mCaster) SetDirect(mCaster->meDirect);
    }
    else
    {
        if (isscale && mCaster) Owner()->SetScale(Vector3{1, 1, 1} * mCaster->mSkillScale);
        TurnByChance(effect);
    }
    Play();
}

void UnitBaseEffect::SetEffect(
    bool isscale, UnitBase* caster, const Targets& targets, const SODataEffect::Effect& effect, int findskin)
{
    if (!targets || targets->empty()) return;
    SetEffect(isscale, caster, targets->front().key3.Get(), effect, findskin);
    // Set last, because the call above goes through Bind, which empties the list.
    mLstUnitBaseTarget = targets;
}

void UnitBaseEffect::SetEffect(bool isscale, UnitBase* caster, UnitBase* target, const SODataEffect::Target& effect, int findskin)
{
    if (!target) return;
    Bind(isscale, caster, target, findskin);
    if (caster)
    {
        // The size comes first: SetDirect keeps it and settles only the sign of x, while copying
        // the scale later would bring back the caster's own facing.
        TakeCasterScale();
        SetDirect(caster->meDirect);
        TurnByChance(effect);
    }
    if (const UnitBaseObject* at = ViewOf(mTarget))
        SetSortingLayerID(SODataEffect::LayerName(
            at->GetSortingLayerID(), at->GetSortingLayerIDPrev(), effect.effectpos, effect.iseffectposprev));
    mDestroyTime = effect.destorytime != 0 ? effect.destorytime : DESTROYTIME;
    Play();
}

void UnitBaseEffect::DestoryTimer(Vector3 position, float destroytime, std::function<void()> released)
{
    Create_Obj();
    SetPosition(position);
    mReleaseCallback = std::move(released);
    Owner()->SetActive(true);
    // PlayBase is not called on this way, and without the flag OnFrame would not count.
    mIsPlay = true;
    SetDestroyTime(destroytime);
}

// A bullet looks to where it flies, and points there when its entry says so.
void UnitBaseEffect::Aim()
{
    const Vector3 start = ViewOf(mCaster)->EffectPos(mEffect->effectpos);
    mTargetPos = ViewOf(mTarget)->EffectPos(mEffect->targetpos);
    const eDirect direct = UnitBase::Direct(start, mTargetPos);
    TakeCasterScale();
    SetDirect(direct);
    if (!mEffect->isangle) return TurnByChance(*mEffect);
    const float angle = UnitBase::TargetAngle(start, mTargetPos);
    // The angle turns negative when exactly one of top and left holds: up to the right, or down to
    // the left.
    Owner()->SetRotation(UnitBase::IsTop(direct) != UnitBase::IsLeft(direct) ? -angle : angle);
}

void UnitBaseEffect::TakeCasterScale()
{
    if (const UnitBaseObject* from = ViewOf(mCaster))
        Owner()->SetScale(from->Owner()->Scale() * (mIsScale ? mCaster->mSkillScale : 1));
}

void UnitBaseEffect::TurnByChance(const SODataEffect::Shown& effect)
{
    // Equal ends mean no turn. Otherwise they may come in either order: 30 and -30 give a turn
    // between -30 and 30, added to the rotation at hand.
    if (effect.rotatestart == effect.rotateend) return;
    const auto [low, high] = std::minmax(effect.rotatestart, effect.rotateend);
    Owner()->SetRotation(Owner()->Rotation() + Random::Shared().Between(low, high));
}

// ---- playing -----------------------------------------------------------------------------------------------------------

void UnitBaseEffect::Play()
{
    mUpdateDestroyTime = 0;
    PlayBase();
}

void UnitBaseEffect::PlayBase()
{
    Create_Obj();
    for (ParticleSystem* particles : Owner()->GetAllBelow<ParticleSystem>()) particles->Play();
    SetSpeed(UnitBaseManager::Instance().TimeScales(mCaster.Get()));
    PlayEffectTimer();
    mIsPlay = true;
}

void UnitBaseEffect::ClearBase()
{
    for (ParticleSystem* particles : Owner()->GetAllBelow<ParticleSystem>()) particles->Clear();
    mIsPlay = false;
}

void UnitBaseEffect::SetDestroyTime(float destroytime)
{
    mDestroyTime = destroytime;
    PlayEffectTimer();
}

// Turns the life at normal speed into the time that Age counts: 3 seconds with a divisor of 2
// become 1.5. The divisor is read once, when the timer starts. A life of 0 or less gives 0, which
// OnFrame takes as no timer.
void UnitBaseEffect::PlayEffectTimer()
{
    mUpdateDestroyTime = 0;
    mDestroyTimeWithScale = mDestroyTime > 0 ? mDestroyTime / UnitBaseManager::Instance().DivideTimeScales(mCaster.Get()) : 0;
}

void UnitBaseEffect::Release()
{
    for (const Ref<UnitBase>& unit : {mTarget, mCaster})
        if (UnitBaseObject* view = ViewOf(unit)) view->RemoveEffect(this);
    ClearBase();
    mIsScale = false;
    mEffect.reset();
    mLstUnitBaseTarget = nullptr;
    mUpdateDestroyTime = -1;
    mDestroyTimeWithScale = 0;
    // Should the callback destroy this effect, self turns empty and nothing is handed back. The
    // callback is taken out before it runs, so a Release from inside it does not call it again.
    const Ref<UnitBaseEffect> self = this;
    if (const auto released = std::exchange(mReleaseCallback, nullptr)) released();
    if (self && EffectManager::_isCreated()) EffectManager::Instance().RemoveSkillEffect(this);
}

void UnitBaseEffect::OnFrame()
{
    if (mSpeed == 0 || !mIsPlay) return;
    // A running timer goes before flight, so a bullet that is given a life by SetDestroyTime ages
    // where it is.
    if (mDestroyTimeWithScale > 0) return Age();
    if (mEffect && mEffect->effecttype == eEffectType::bullet) Fly();
}

void UnitBaseEffect::Age()
{
    mUpdateDestroyTime += Time::Delta();
    if (mDestroyTimeWithScale <= mUpdateDestroyTime)
    {
        // Has to come before Release, which drops the entry and the list that the follow-ups are
        // taken from.
        LeaveFollowUps(0, [](bool isWide) { return !isWide; });
        return Release();
    }
    UnitBaseManager& lane = UnitBaseManager::Instance();
    if (mEffect && mEffect->effecttype == eEffectType::wide && lane.IsBGMoveTimes())
        Owner()->SetPosition(Owner()->Position() - Vector3{lane.BGMoveSizes(), 0}); // it stays on the land
}

// Moves the bullet by one step and ends it when less than 0.05 is left. At distance 1 and step
// 0.25 it goes a quarter of the way; at 0.3 and 0.26 only 0.04 would remain, so it counts as
// arrived.
void UnitBaseEffect::Fly()
{
    constexpr float near = 0.05f;
    // When the target has no view any more, the bullet flies on to the last place that was seen.
    if (UnitBaseObject* to = ViewOf(mTarget)) mTargetPos = to->EffectPos(mEffect->targetpos);
    const float step = mAttackPerTime * Time::Delta() * UnitBaseManager::Instance().TimeScales(mCaster.Get());

    const Vector2 place = Owner()->WorldPosition(), way = Vector2(mTargetPos) - place;
    const float distance = way.Length();
    // Going straight to the target when the step reaches it prevents overshooting, and also a
    // division by a distance of 0.
    SetPosition(distance <= step ? Vector2(mTargetPos) : place + way * (step / distance));
    if (distance - step >= near) return;
    LeaveFollowUps(mFindSkin, [this](bool isWide) { return !isWide && mLstUnitBaseTarget; });
    Release();
}

// What its entry leaves behind: on each listed target, or once on its own.
template<class IsForEach> void UnitBaseEffect::LeaveFollowUps(int findskin, IsForEach isForEach)
{
    if (!mEffect) return;
    EffectManager& effects = EffectManager::Instance();
    for (const SODataEffect::Target& next : mEffect->lsttarget)
    {
        if (isForEach(SODataEffect::IsWideTarget(next.effectpos)))
            effects.MakeEffectTarget(mIsScale, mCaster.Get(), mLstUnitBaseTarget, next, findskin);
        else effects.MakeEffectTarget(mIsScale, mCaster.Get(), mTarget.Get(), next, findskin);
    }
}

// ---- how ---------------------------------------------------------------------------------------------------------------

void UnitBaseEffect::SetParent(SceneObject* parent) { Owner()->SetParent(parent ? parent : EffectManager::Instance().Owner()); }

void UnitBaseEffect::SetPosition(Vector3 position) { Owner()->SetWorldPosition(position); }

void UnitBaseEffect::SetScale(float scale)
{
    if (scale == mScale) return;
    // The scale may already hold the caster's size and a facing, so only the ratio to the last
    // value is applied: from 1 to 2 doubles it, from 2 to 3 multiplies it by 1.5.
    Owner()->SetScale(Owner()->Scale() * (scale / mScale));
    mScale = scale;
}

Vector3 UnitBaseEffect::Size() const
{
    const Vector3 scale = Owner()->Scale();
    Skeleton* figure = Owner()->Get<Skeleton>();
    return figure ? Vector3(figure->PreferredSize() * Vector2(scale)) : scale;
}

bool UnitBaseEffect::IsLeft() const { return Owner()->Scale().x < 0; }
bool UnitBaseEffect::IsRight() const { return Owner()->Scale().x > 0; }

void UnitBaseEffect::SetDirect(eDirect direct)
{
    const Vector3 scale = Owner()->Scale();
    // Dropping the sign first lets calls repeat: -2 turned right is 2, and stays 2 the next time.
    const float width = std::abs(scale.x);
    Owner()->SetScale({UnitBase::IsRight(direct) ? width : -width, scale.y, scale.z});
}

void UnitBaseEffect::SetSortingLayerID(const std::string& layername)
{
    const SortingLayer layer{layername};
    for (Graphic* drawn : Owner()->GetAllBelow<Graphic>()) drawn->sortingLayer = layer;
}

void UnitBaseEffect::SetUseUnscaledTime(bool value)
{
    for (ParticleSystem* particles : Owner()->GetAllBelow<ParticleSystem>()) particles->isUnscaled = value;
    for (Animator* animator : Owner()->GetAllBelow<Animator>(false)) animator->isUnscaled = value;
}

// At 0 OnFrame returns at once, so life and flight stand still as well.
void UnitBaseEffect::SetSpeed(float value)
{
    mSpeed = value;
    for (ParticleSystem* particles : Owner()->GetAllBelow<ParticleSystem>()) particles->speed = value;
    for (Animator* animator : Owner()->GetAllBelow<Animator>(false)) animator->speed = value;
}

float UnitBaseEffect::LifeTime() const
{
    float longest = 0;
    for (ParticleSystem* particles : Owner()->GetAllBelow<ParticleSystem>(false))
        longest = std::max(longest, particles->LongestLife());
    return longest;
}
