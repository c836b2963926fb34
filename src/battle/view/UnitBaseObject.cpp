/*
 * Turns what happens to a unit into what is seen: place, facing, animation, effects, layers and
 * the health bar. The methods that start an action first store what the animation will need, then
 * set the place and then play, because playing also starts effects. Between events OnFixedStep
 * advances the size and keeps the bar over the unit. Many calls are repeated on mUnitBaseObject,
 * an attached second view, so a change to them has to hold for both. Clear gives up effects, bar
 * and signs, and Remove runs it before the object is destroyed.
 */
#include "battle/view/UnitBaseObject.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/BattleUIManager.h"
#include "battle/screen/HpGage.h"
#include "battle/view/UnitBaseEffect.h"
#include "engine/drawing/Graphic.h"
#include "foundation/ToStringExtensions.h"

#include <algorithm>

// ---- life --------------------------------------------------------------------------------------------------------------

void UnitBaseObject::Create_Obj()
{
    if (!std::exchange(isReady_, true)) Init();
}

void UnitBaseObject::Init()
{
    RemoveBuffEffect();
    if (mUnitBaseObject) mUnitBaseObject->Init();
}

void UnitBaseObject::SetUnitBase(UnitBase* unitbase)
{
    mUnitBase = unitbase;
    Create();
    if (mUnitBaseObject) mUnitBaseObject->SetUnitBase(unitbase);
}

void UnitBaseObject::SetTarget(UnitBase* unitbase)
{
    mUnitBaseTarget = unitbase;
    if (mUnitBaseObject) mUnitBaseObject->SetTarget(unitbase);
}

void UnitBaseObject::SetSubUnitBaseObject(UnitBaseObject* unitbaseobject)
{
    mUnitBaseObject = unitbaseobject;
    if (!unitbaseobject) return;
    // The attached view is brought up to the present state here, since it has missed the calls
    // that came before it was attached.
    unitbaseobject->SetDirect(meDirect);
    unitbaseobject->SetScale(mScale);
    unitbaseobject->SetPosition(Owner()->WorldPosition());
    unitbaseobject->SetUnitBase(mUnitBase.Get());
}

void UnitBaseObject::Clear()
{
    ReleaseEffects();
    if (mHpGage) mHpGage->SetUnitBase(nullptr);
    mHpGage = nullptr;
    RemoveBuffEffect();
    if (mUnitBaseObject) mUnitBaseObject->Clear();
}

void UnitBaseObject::Remove()
{
    Clear();
    if (mUnitBaseObject) mUnitBaseObject->Remove();
    Owner()->Destroy();
}

void UnitBaseObject::Pause()
{
    if (mUnitBaseObject) mUnitBaseObject->Pause();
}

void UnitBaseObject::Resume()
{
    if (mUnitBaseObject) mUnitBaseObject->Resume();
}

void UnitBaseObject::SetEraseTime(float erasetime)
{
    mEraseTime = erasetime;
    if (mUnitBaseObject) mUnitBaseObject->SetEraseTime(erasetime);
}

// Counts down to 0 and tells whether the time is up: 0.05 left and a step of 0.1 give 0 and true.
// The attached view counts too, but its answer is not used.
bool UnitBaseObject::UpdateErase(float deltatime)
{
    if (mUnitBaseObject) mUnitBaseObject->UpdateErase(deltatime);
    mEraseTime = std::max(mEraseTime - deltatime, 0.0f);
    return mEraseTime <= 0;
}

void UnitBaseObject::SetActive(bool isactive)
{
    Owner()->SetActive(isactive);
    if (mUnitBaseObject) mUnitBaseObject->SetActive(isactive);
}

void UnitBaseObject::SetSpeed(float timescale)
{
    for (const auto& [name, sign] : mLstBuffEffect)
        if (sign.mUnitBaseEffect) sign.mUnitBaseEffect->SetSpeed(timescale);
    if (mUnitBaseObject) mUnitBaseObject->SetSpeed(timescale);
}

void UnitBaseObject::SetSkin(const std::string& skin)
{
    mSkin = skin;
    if (mUnitBaseObject) mUnitBaseObject->SetSkin(skin);
}

// ---- the bar over it ---------------------------------------------------------------------------------------------------

void UnitBaseObject::SetHpGage()
{
    // Without a unit or a battle screen there is no bar, so mHpGage may be null from here on.
    mHpGage = mUnitBase && BattleUIManager::_isCreated() ? BattleUIManager::Instance().GetHpGage(*mUnitBase) : nullptr;
    if (!mHpGage) return;
    mHpGage->SetUnitBase(UNITBASE());
    mHpGage->SetText(mUnitBase->MakeString());
    FeedGage();
}

void UnitBaseObject::SetSkill(bool isskill)
{
    if (mHpGage && IsActiveAndEnabled()) mHpGage->SetSkill(isskill);
}

// Needs both the unit and the bar, which SetHpGage and OnFixedStep test before they call it. The
// shield counts only under a health_inc buff.
void UnitBaseObject::FeedGage()
{
    const float shield = mUnitBase->IsBuff(eBuff::health_inc) ? mUnitBase->HealthShieldRate() : 0;
    mHpGage->SetGage(mUnitBase->HealthRate(), shield, mUnitBase->SkillTimeRate());
}

void UnitBaseObject::HideGage()
{
    if (mHpGage) mHpGage->Owner()->SetActive(false);
}

void UnitBaseObject::OnFixedStep()
{
    // Comes before the tests, as a change of size must also run on without a bar.
    StepScale();
    if (!mUnitBase || !mHpGage || !mHpGage->Owner()->IsActive()) return;
    mHpGage->SetWorldPosition(EffectPos(eEffectPos::hp));
    FeedGage();
}

// ---- layers ------------------------------------------------------------------------------------------------------------

void UnitBaseObject::SetSortingLayerIDOrder(int order)
{
    if (order == order_) return; // the lane says it in every step
    SetSortingLayerID(Format("Layer{0:00}", order));
    // Written after the call, because SetSortingLayerID resets it to -1.
    order_ = order;
}

void UnitBaseObject::SetSortingLayerID(SortingLayer layerid) { SetSortingLayerID(layerid.Name()); }

void UnitBaseObject::SetSortingLayerID(const std::string& layername)
{
    if (layername == mLayerName) return;
    // A layer set by name makes the remembered order void; otherwise SetSortingLayerIDOrder could
    // take an old order for the present one and skip it.
    order_ = -1;
    mLayerName = mLayerNamePrev = layername;
    const std::string_view text = layername;
    // The layer behind: Layer05 gives Layer04, Layer01 gives LayerBack, and a name without a
    // number stands for itself.
    if (const auto number = text.starts_with("Layer") ? ReadInt(text.substr(5)) : std::nullopt)
        mLayerNamePrev = *number < 2 ? "LayerBack" : Format("Layer{0:00}", *number - 1);
    if (Graphic* drawn = Owner()->Get<Graphic>()) drawn->sortingLayer = SortingLayer(layername);
    for (const auto& [name, sign] : mLstBuffEffect)
        if (sign.mUnitBaseEffect) sign.mUnitBaseEffect->SetSortingLayerID(layername);
}

void UnitBaseObject::SetSortingOrder(int sortorder)
{
    if (Graphic* drawn = Owner()->Get<Graphic>()) drawn->sortingOrder = sortorder;
}

void UnitBaseObject::SetSubLayer(const std::string& sublayer)
{
    if (mUnitBaseObject) mUnitBaseObject->mSubLayer = sublayer;
}

// ---- what the unit tells -----------------------------------------------------------------------------------------------

void UnitBaseObject::Act(eDirect edirect, Vector3 position)
{
    // An effect started by the animation may read place and scale from this view, as Aim does for
    // a bullet, so they are set first.
    OnPos(edirect, position);
    PlayAnimation();
}

void UnitBaseObject::OnShow(float time)
{
    if (mUnitBaseObject) mUnitBaseObject->OnShow(time);
}

void UnitBaseObject::OnHide(float time)
{
    RemoveBuffEffect();
    if (mUnitBaseObject) mUnitBaseObject->OnHide(time);
}

void UnitBaseObject::OnReset()
{
    SetSpeed(UnitBaseManager::Instance().TimeScales(UNITBASE()));
    if (mUnitBaseObject) mUnitBaseObject->OnReset();
}

void UnitBaseObject::OnResetAni()
{
    // Playing the same animation again would raise its event again and make its effects twice.
    if (!IsAniType()) PlayAnimation();
}

void UnitBaseObject::OnCheckIdleAni()
{
    if (mUnitBase && mUnitBase->meState == eState::Idle && meCurAniType != eAniType::idle) PlayAnimation();
}

void UnitBaseObject::OnWait(eDirect edirect, Vector3 position, const TimedNames& lstacttype, const TimedNames& lsteffect)
{
    // FindMotion takes the animation from this list, so it must be there before Act.
    mLstActType = lstacttype;
    Act(edirect, position);
    // Comes after Act, because PlayAnimation removes the sign of a stun from a unit that is not in
    // the Wait state.
    if (!lsteffect.empty()) AddBuffEffect(lsteffect[0].key, eBuff::wait, nullptr);
}

void UnitBaseObject::OnSkillStart(eSkillType eskilltype, eDirect edirect, Vector3 position, const Targets& lstunitbasetarget)
{
    // A copy: whoever dies of the skill leaves the skill's list, and would fall without anything being seen.
    mLstSkillTarget = lstunitbasetarget ? std::make_shared<UnitTargets>(*lstunitbasetarget) : nullptr;
    OnPos(edirect, position);
    if (eskilltype < eSkillType::Skill1 || eskilltype > eSkillType::Skill3) return;
    // Skill2 becomes skill_2 by its distance from the first, so both enums must run in the same
    // order. A view without that animation shows attack_1 instead.
    const auto skill = eAniType(int(eAniType::skill_1) + int(eskilltype) - int(eSkillType::Skill1));
    PlayAnimation(IsAnimation(NameOf(skill)) ? skill : eAniType::attack_1, false);
}

void UnitBaseObject::OnAttack(eDirect edirect, Vector3 position, const Targets& lstunitbasetarget)
{
    // Stored before Act, whose animation may start effects on these targets at once.
    mLstAttackTarget = lstunitbasetarget;
    Act(edirect, position);
}

void UnitBaseObject::OnDamage(
    eDirect edirect, Vector3 position, eDamageType edamagetype, float damage, bool iscritical, const UnitBase* attacker)
{
    OnPos(edirect, position);
    // An inactive view still takes the place and facing, but neither flinches nor shows a number.
    if (!mUnitBase || !IsActiveAndEnabled()) return;
    Flinch(iscritical);
    if (mUnitBaseObject) mUnitBaseObject->Flinch(iscritical);
    const bool isFelt = damage > 0.5f; // less would read "-0"
    if (!isFelt || !BattleUIManager::_isCreated()) return;
    const auto type = iscritical ? InGameTextIconType::CriticalDamage : InGameTextIconType::Normal;
    BattleUIManager::Instance().CreateDamageText(
        type, edamagetype, *mUnitBase, ToStringExtensions::DamageString(damage), attacker);
}

void UnitBaseObject::OnDead(eDirect edirect, Vector3 position)
{
    constexpr float fade = 2;
    Act(edirect, position);
    OnHide(fade);
    HideGage();
    ClearEffect();
}

void UnitBaseObject::OnDeadAlive(eDirect edirect, Vector3 position)
{
    Act(edirect, position);
    HideGage();
    ClearEffect();
}

void UnitBaseObject::OnStop(eDirect edirect, Vector3 position)
{
    // Unlike on death, the bar stays.
    Act(edirect, position);
    ClearEffect();
}

// ---- effects that hang on it -------------------------------------------------------------------------------------------

void UnitBaseObject::AddEffect(UnitBaseEffect* unitbaseeffect) { mLstUnitBaseEffect.push_back(unitbaseeffect); }
// Release calls this on the views of both target and caster; an effect that is not in the list is
// simply passed over.
void UnitBaseObject::RemoveEffect(UnitBaseEffect* unitbaseeffect) { std::erase(mLstUnitBaseEffect, Ref(unitbaseeffect)); }

void UnitBaseObject::ClearEffect()
{
    ReleaseEffects();
    RemoveBuffEffect();
    if (mUnitBaseObject) mUnitBaseObject->ClearEffect();
}

void UnitBaseObject::ReleaseEffects()
{
    // The list is taken out first, because Release calls RemoveEffect on the views and would
    // change it during the loop.
    for (const Ref<UnitBaseEffect>& effect : std::exchange(mLstUnitBaseEffect, {}))
    {
        if (!effect) continue;
        // Cleared before Release, so whoever waited for the end is not called when the view drops
        // its effects.
        effect->CallBackClear();
        effect->Release();
    }
}
